namespace Zor.Client;

/// <summary>What the window says. The texts are put together when something changes, not in every frame.</summary>
public sealed partial class PetPanel
{
    const int LevelCap = 60;
    const float SkillLine = 18, SkillWidth = Width - ListWidth - 42;

    readonly List<string> _petLabels = [], _fragmentTexts = [];

    /// <summary>The skills of the pet or species, with the height that each text takes.</summary>
    readonly List<(string Text, float Height)> _skills = [];
    float _skillsHeight;
    readonly List<(string Label, PetAction Action, PetFood Food)> _actions = [];
    readonly (string Name, string Effect)[] _abilities = new (string, string)[3];

    /// <summary>What the texts were made for; the default when they are out of date.</summary>
    (PetCatalog? Catalog, int Language, uint Pet, byte Species) _told;
    string _bookText = "", _name = "", _subtitle = "", _fragmentText = "", _about = "";
    string _feeding = "", _growth = "", _strength = "", _points = "";

    void Tell()
    {
        var now = (Catalog, Loc.Revision, SelectedId, _selectedSpecies);
        if (_told != default && _told == now) return;
        _told = now;
        TellAll();
    }

    void TellAll()
    {
        _bookText = Loc.T("Sổ Dị Thú (") + _pets.Count + "/" + (Catalog?.Rules.RosterSize ?? 0) + ")";
        _petLabels.Clear();
        _petLabels.AddRange(_pets.Select(LabelOf));
        _fragmentTexts.Clear();
        _skills.Clear();
        _skillsHeight = 0;
        _actions.Clear();
        if (Catalog is not { } catalog) return;
        _fragmentTexts.AddRange(catalog.Species.Select(species => FragmentsOf(species.Id, catalog)));
        if (Selected is { } pet) TellPet(pet, catalog);
        else if (catalog.TryGetSpecies(_selectedSpecies, out var species)) TellSpecies(species, catalog);
    }

    static string LabelOf(PetRecord pet) => pet switch
    {
        { IsEgg: true } => Loc.T("Trứng"),
        { Fainted: true } => Loc.T("Ngất"),
        { Stage: PetStage.Child } => Loc.T("Con"),
        _ => Loc.T("Cấp ") + pet.Level,
    };

    string FragmentsOf(byte species, PetCatalog catalog) => _fragments.GetValueOrDefault(species) + "/" + catalog.FusionCost(species);

    void TellSpecies(PetSpecies species, PetCatalog catalog)
    {
        var count = _pets.Count(pet => !pet.IsEgg && pet.Species == species.Id);
        _subtitle = count == 0 ? Loc.T("Chưa có") : Loc.T("Đã có ") + count + Loc.T(" con");
        _fragmentText = FragmentsOf(species.Id, catalog);
        var (quality, cost) = (catalog.SpeciesQuality(species.Id), catalog.FusionCost(species.Id));
        _about = Loc.T("Phẩm ") + PetText.Quality(quality)
            + (cost <= 0 ? Loc.T(". Chỉ có từ sự kiện, không bán.")
                : Loc.T(". Có từ Hỗn Độn Hư Không: tìm ra nguyên con, hoặc gom đủ ") + cost + Loc.T(" mảnh rồi Dung Hợp. Không bán."))
            + "\n" + PetText.Power(catalog.Quality(quality));
        foreach (var levels in catalog.SkillsOf(species.Id).GroupBy(skill => skill.Name))
            TellSkill(PetText.Skill(levels.MaxBy(skill => skill.Level)!, catalog.Rules) + Loc.T(" (mở từ cấp ") + levels.Min(skill => skill.NeedLevel) + ")");
    }

    void TellSkill(string text)
    {
        text = "· " + text;
        _skills.Add((text, Math.Max(SkillLine, _small!.Height(text, SkillWidth))));
        _skillsHeight += _skills[^1].Height;
    }

    void TellPet(PetRecord pet, PetCatalog catalog)
    {
        var rules = catalog.Rules;
        _name = PetText.Name(pet);
        var kind = pet.IsEgg ? Loc.T("Loài: chưa rõ") : catalog.TryGetSpecies(pet.Species, out var species) ? species.Name : "";
        _subtitle = kind + " · " + PetText.Quality(pet.Quality) + " · " + PetText.Stage(pet);
        _fragmentText = FragmentsOf(pet.Species, catalog);
        _feeding = pet.IsEgg
            ? Loc.T("Ấp: ") + pet.HatchMinutes + "/" + rules.HatchMinutes + Loc.T(" phút online")
            : Loc.T("No: ") + pet.Feeding + "/" + rules.FeedMax + (pet.Fainted ? Loc.T(" — ngất") : HungerNote(pet, rules));
        if (pet.Stage == PetStage.Adult) TellAdult(pet, catalog);
        else _growth = Loc.T("Tăng trưởng: ") + pet.GrowthPoints + "/" + rules.GrowthPointsToEvolve;
        TellActions(pet, rules);
    }

    void TellAdult(PetRecord pet, PetCatalog catalog)
    {
        var rules = catalog.Rules;
        _growth = Loc.T("Cấp ") + pet.Level + " — " + pet.LevelMinutes + "/" + PetLogic.MinutesForNextLevel(pet.Level) + Loc.T(" phút")
            + (pet.Level >= _ownerLevel ? Loc.T(" (bằng cấp chủ)") : "");
        _strength = Loc.T("Sức đánh: ") + PetText.Fmt(Math.Round(PetLogic.DamagePercent(catalog, pet.Quality, pet.Level, LevelCap), 1))
            + Loc.T("% công của chủ");
        _points = Loc.T("Điểm chiến đấu ") + pet.FightPoints + Loc.T(" · tiến hoá ") + PetLogic.EvolvePoints(pet, rules)
            + Loc.T(" (còn ") + PetLogic.FreePoints(pet, rules) + ")";
        for (var i = 0; i < _abilities.Length; i++)
        {
            var (ability, points) = ((PetAbility)i, pet.Ability((PetAbility)i));
            _abilities[i] = (PetText.AbilityName(ability) + " " + points + "/" + rules.AbilityMax, PetText.AbilityEffect(ability, points, rules));
        }

        foreach (var id in pet.Skills) TellSkill(catalog.TryGetSkill(id, out var skill) ? PetText.Skill(skill, rules) : "#" + id);
    }

    /// <summary>A hungry pet strikes weaker.</summary>
    static string HungerNote(PetRecord pet, PetRules rules)
    {
        if (pet.Stage != PetStage.Adult) return "";
        var percent = (int)Math.Round(PetLogic.HungerFactor(rules, pet.Feeding) * 100);
        return percent < 100 ? Loc.T(" — đánh ") + percent + "%" : "";
    }

    void TellActions(PetRecord pet, PetRules rules)
    {
        if (pet.Fainted)
        {
            Add(Loc.T("Phục sinh ("), _supplies.Revives, PetAction.Revive);
            return;
        }

        _actions.Add(pet.Carried ? (Loc.T("Thu về"), PetAction.Uncarry, default) : (Loc.T("Mang theo"), PetAction.Carry, default));
        if (pet.Stage == PetStage.Adult)
        {
            Add(Loc.T("Cho ăn ("), _supplies.Essence, PetAction.Feed, PetFood.Essence);
            Add(Loc.T("Linh Đan ("), _supplies.ExpPills, PetAction.UseExp);
            Add(Loc.T("Học sách ("), _supplies.Books, PetAction.LearnBook);
            if (pet.AbilityTotal > 0) Add(Loc.T("Tẩy điểm ("), _supplies.Resets, PetAction.ResetPoints);
        }
        else if (pet.Stage == PetStage.Child)
        {
            // Only growth food helps a child that is more than half full.
            if (pet.Feeding > rules.FeedMax / 2 || _supplies.NormalFood == 0) Add(Loc.T("Cho ăn ("), _supplies.GrowthFood, PetAction.Feed, PetFood.Growth);
            else Add(Loc.T("Cho ăn ("), _supplies.NormalFood, PetAction.Feed);
            if (PetLogic.CanEvolve(pet, rules)) _actions.Add((Loc.T("Tiến hoá"), PetAction.Evolve, default));
        }

        void Add(string label, int count, PetAction action, PetFood food = PetFood.Normal) => _actions.Add((label + count + ")", action, food));
    }
}
