using System.Globalization;

namespace Zor.Client;

/// <summary>
/// What the skill window lists: every skill the character may learn, with the price of its next level and what stands in the
/// way. It shows the state of its last rebuild.
/// </summary>
public sealed class SkillBoard
{
    public record struct Row
    {
        public string Key;
        public int Id;
        public string Name;
        public bool Active;
        public int Rank;

        /// <summary>0 when it isn't learned.</summary>
        public int Level;
        public int MaxLevel;
        public bool CanLearn;

        /// <summary>Why the next level can't be learned; for a scripture's skill, what opens it.</summary>
        public string Blocked;

        /// <summary>The price of the next level.</summary>
        public int NeedSkillPoint, NeedMoney;

        /// <summary>It is opened in the scripture library instead of being bought.</summary>
        public bool Scripture;

        /// <summary>The breakthrough of its meridian that opens it, from 1; 0 when no meridian has it.</summary>
        public int MeridianTier;
    }

    List<Row> _rows = [];

    public IReadOnlyList<Row> Rows => _rows;
    public int Count => _rows.Count;
    public int SkillPoints { get; private set; }

    /// <summary>The meridian of the scripture skills on the board; empty without any.</summary>
    public string MeridianName { get; private set; } = "";

    /// <summary>Rises whenever the board changes.</summary>
    public int Revision { get; private set; }

    void Clear()
    {
        _rows.Clear();
        (MeridianName, SkillPoints) = ("", 0);
        Revision++;
    }

    public void Rebuild(
        SkillCatalog? skills,
        RoleId role,
        BaseClassId baseClass,
        IReadOnlyDictionary<int, int>? learned,
        int skillPoints,
        long money,
        ScriptureCatalog? scriptures)
    {
        Clear();
        SkillPoints = skillPoints;
        if (skills == null) return;
        foreach (var skill in skills.For(role, baseClass))
        {
            var row = new Row
            {
                Key = skill.Key,
                Id = skill.Id,
                Name = skill.DisplayName,
                Active = skill.Active,
                Rank = skill.Rank,
                Level = LevelOf(learned, skill.Id),
                MaxLevel = skill.MaxLevel,
                Blocked = "",
            };
            if (skill.IsScripture) TellScripture(ref row, scriptures);
            else if (skill.CostToLearnNext(row.Level) is not { } next) row.Blocked = Loc.T("đã tối đa");
            else
            {
                (row.NeedSkillPoint, row.NeedMoney) = (next.NeedSkillPoint, next.NeedMoney);
                row.Blocked = WhyBlocked(skills, skill, learned, skillPoints, money, next);
                row.CanLearn = row.Blocked.Length == 0;
            }

            _rows.Add(row);
        }

        if (MeridianName.Length > 0) _rows = [.. _rows.OrderBy(Order)];
    }

    void TellScripture(ref Row row, ScriptureCatalog? scriptures)
    {
        row.Scripture = true;
        row.MeridianTier = TierOf(scriptures, row.Id, out var meridian);
        if (meridian.Length > 0) MeridianName = meridian;
        row.Blocked = row.Level > 0 ? Loc.T("đã mở")
            : row.MeridianTier > 0 ? Loc.T("mở ở huyệt đột phá cấp mạch ") + row.MeridianTier
            : Loc.T("mở ở Tàng Kinh Các");
    }

    /// <summary>Ordinary skills, then those of the scriptures by tier, then those that no meridian has.</summary>
    public static int Order(Row row) => !row.Scripture ? 0 : row.MeridianTier > 0 ? row.MeridianTier : row.Id % 1000 + 1000;

    /// <summary>The breakthrough that opens a skill, from 1; 0 when no meridian has it.</summary>
    public static int TierOf(ScriptureCatalog? scriptures, int skillId, out string meridianName)
    {
        foreach (var meridian in scriptures?.Meridians ?? [])
            for (var i = 0; i < meridian.Skills.Count; i++)
                if (meridian.Skills[i] == skillId)
                {
                    meridianName = meridian.Name;
                    return i + 1;
                }

        meridianName = "";
        return 0;
    }

    /// <summary>Empty when nothing stands in the way.</summary>
    public static string WhyBlocked(
        SkillCatalog skills, SkillDefinition skill, IReadOnlyDictionary<int, int>? learned, int skillPoints, long money, SkillLevel next)
    {
        var required = skill.RequiresSkillId;
        if (required != 0 && LevelOf(learned, required) < skill.RequiresSkillLevel)
        {
            var name = skills.TryGet(required, out var other) ? other.DisplayName : Loc.T("chiêu ") + required;
            return Loc.T("cần ") + name + Loc.T(" cấp ") + skill.RequiresSkillLevel;
        }

        if (skillPoints < next.NeedSkillPoint) return Loc.T("thiếu ") + (next.NeedSkillPoint - skillPoints) + Loc.T(" điểm kỹ năng");
        return money < next.NeedMoney ? Loc.T("thiếu ") + (next.NeedMoney - money) + Loc.T(" tiền") : "";
    }

    /// <summary>A level's numbers in one line.</summary>
    public static string Describe(SkillDefinition? skill, int level)
    {
        if (skill?.At(level) is not { Unlearned: false } at) return "";
        var untold = at.Description.Length == 0;
        var parts = new List<string>();
        if (at.ManaCost > 0) parts.Add(Round(at.ManaCost) + " MP");
        if (at.CooldownSeconds > 0) parts.Add(Loc.T("hồi ") + Round(at.CooldownSeconds) + "s");
        if (at.Distance > 0) parts.Add(Loc.T("tầm ") + Round(at.Distance));
        if (untold && at.WeaponDamageMultiplier > 0) parts.Add(Round(at.WeaponDamageMultiplier) + Loc.T("× sát thương vũ khí"));
        if (untold && at.HealHp > 0) parts.Add(Loc.T("hồi ") + Round(at.HealHp) + " HP");
        if (at.AreaOfEffect) parts.Add(Loc.T("diện rộng"));
        return string.Join(" · ", parts);
    }

    /// <summary>What a level does, in words.</summary>
    public static string Effect(SkillDefinition? skill, int level) =>
        level >= 1 && skill?.At(level) is { Unlearned: false } at ? at.Description : "";

    public static string Round(double number) => number.ToString("0.##", CultureInfo.InvariantCulture);

    static int LevelOf(IReadOnlyDictionary<int, int>? learned, int skillId) => learned?.GetValueOrDefault(skillId) ?? 0;
}
