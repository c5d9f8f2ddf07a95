namespace Zor.Shared;

/// <summary>The numbers of the chaos void, the daily search for pets.</summary>
public sealed class ChaosRules
{
    /// <summary>Free searches a day.</summary>
    public int Turns { get; private set; } = 5;

    public int MinLevel { get; private set; } = 1;

    /// <summary>Free searches a day from a VIP level on.</summary>
    public IReadOnlyList<(int Vip, int Turns)> VipTurns { get; private set; } = [];

    public int MaxBought { get; private set; } = 20;
    public int BuyFirst { get; private set; } = 40;
    public int BuyStep { get; private set; } = 20;

    /// <summary>Gems that a search paid with gems costs.</summary>
    public int GemCost { get; private set; } = 20;

    /// <summary>How much more easily such a search finds gold quality.</summary>
    public double GemGoldFactor { get; private set; } = 3;

    public int InviteMax { get; private set; } = 3;
    public int InviteReceiveMax { get; private set; } = 5;

    /// <summary>Fragments that make a whole pet, by pet quality.</summary>
    public IReadOnlyDictionary<string, int> FusionCosts { get; private set; } = new Dictionary<string, int>();

    public int FragmentWeight { get; private set; } = 70;
    public int PetWeight { get; private set; } = 8;
    public int EquipWeight { get; private set; } = 22;
    public int FragmentMin { get; private set; } = 1;
    public int FragmentMax { get; private set; } = 3;
    public IReadOnlyDictionary<string, int> QualityWeights { get; private set; } = new Dictionary<string, int>();

    /// <summary>The weights when the find is a whole pet.</summary>
    public IReadOnlyDictionary<string, int> PetQualityWeights { get; private set; } = new Dictionary<string, int>();

    public IReadOnlyList<(int Level, int Weight)> EquipLevels { get; private set; } = [];

    public int TurnsFor(int vipLevel)
    {
        var turns = Turns;
        foreach (var (vip, vipTurns) in VipTurns)
            if (vip <= vipLevel) turns = Math.Max(turns, vipTurns);
        return turns;
    }

    /// <summary>The gem price of the next turn when so many were bought today; 0 when no more can be bought.</summary>
    public int BuyPrice(int bought) => bought < MaxBought ? BuyFirst + bought * BuyStep : 0;

    public int FusionCostFor(string? quality) => quality is null ? 0 : FusionCosts.GetValueOrDefault(quality);

    /// <summary>Initializers run in the order written, which is the order in which faults are reported.</summary>
    internal static ChaosRules Read(string file, JsonValue chaos)
    {
        var row = new Row(file, chaos, "chaos", "");
        var rules = new ChaosRules
        {
            Turns = row.Int("turns", 0, 1000),
            MaxBought = row.Int("maxBought", 0, 1000),
            BuyFirst = row.Int("buyFirst", 0, 1000000),
            BuyStep = row.Int("buyStep", 0, 1000000),
            GemCost = row.Int("gemCost", 0, 1000000),
            GemGoldFactor = row.Number("gemGoldFactor", 1, 100),
            InviteMax = row.Int("inviteMax", 0, 10),
            InviteReceiveMax = row.OptionalInt("inviteReceiveMax", 1, 1000, absent: 5),
            FragmentMin = row.Int("fragmentMin", 1, 1000),
            FragmentMax = row.Int("fragmentMax", 1, 1000),
            MinLevel = row.OptionalInt("minLevel", 1, 200, absent: 1),
            VipTurns = ReadPairs(row, "vipTurns", ("vip", 0, 100), ("turns", 0, 1000)),
        };
        var rewards = row.Inside(row.Required("rewards"));
        rules.FragmentWeight = rewards.Int("fragment", 0, 1000000);
        rules.PetWeight = rewards.Int("pet", 0, 1000000);
        rules.EquipWeight = rewards.Int("equip", 0, 1000000);
        if (rules.FragmentWeight + rules.PetWeight + rules.EquipWeight < 1)
            throw rewards.Fault("\"chaos.rewards\" toàn số 0");
        if (rules.FragmentMax < rules.FragmentMin) throw row.Fault("\"chaos.fragmentMax\" nhỏ hơn fragmentMin");
        rules.QualityWeights = ReadTable(row, "qualityWeights");
        rules.PetQualityWeights =
            row.Has("petQualityWeights") ? ReadTable(row, "petQualityWeights") : rules.QualityWeights;
        rules.FusionCosts = ReadTable(row, "fusionCost");
        rules.EquipLevels = ReadPairs(row, "equipLevels", ("level", 1, 200), ("weight", 0, 1000000));
        return rules;
    }

    static List<(int, int)> ReadPairs(
        Row chaos, string table, (string Name, int Min, int Max) first, (string Name, int Min, int Max) second)
    {
        var pairs = new List<(int, int)>();
        foreach (var row in chaos.Objects(table))
            pairs.Add((row.Int(first.Name, first.Min, first.Max), row.Int(second.Name, second.Min, second.Max)));
        return pairs;
    }

    static Dictionary<string, int> ReadTable(Row chaos, string field) => chaos.Required(field).Members
        .ToDictionary(member => member.Key, member => Num.Saturate(member.Value.AsInteger));
}
