namespace Zor.Shared;

public enum PetFeedResult : byte
{
    Ok = 0,
    Egg = 1,
    Fainted = 2,
    NotHungry = 3,
    WrongFood = 4,
    NeedGrowthFood = 5,
}

/// <summary>What a minute brought to a pet.</summary>
[Flags]
public enum PetMinuteEvents : byte
{
    None = 0,
    Hatched = 1,
    Fainted = 2,
    LevelUp = 4,
    Learned = 8,
    FightPoint = 16,
}

/// <summary>A pet's life: hatching, feeding, levels, evolving, abilities, skills, and what it is worth in a fight.</summary>
public static class PetLogic
{
    public const int NameMinLength = 2;
    public const int NameMaxLength = 12;

    /// <summary>From this level on, levels take ever longer.</summary>
    public const int SlowFromLevel = 20;

    public static int MinutesForNextLevel(int level)
    {
        if (level < SlowFromLevel) return 2 * Math.Max(0, level) + 3;
        long slow = level - SlowFromLevel + 1;
        return Num.Saturate(2L * level + 9 * slow * slow / 5 + 3);
    }

    /// <summary>A pet outgrows neither its owner nor the level cap.</summary>
    public static int LevelCeiling(int ownerLevel, int levelCap) => Math.Min(Math.Max(1, ownerLevel), Math.Max(1, levelCap));

    /// <summary>A speed of w and a half gives w and w + 1 by turns.</summary>
    public static int LevelMinutesPerMinute(PetRecord pet, PetCatalog catalog)
    {
        var speed = catalog.Quality(pet.Quality).LevelSpeed;
        var whole = (int)speed;
        return speed > whole && pet.LevelMinutes % (2 * whole + 1) == whole ? whole + 1 : whole;
    }

    public static int MinutesToCeiling(PetRecord pet, int ceiling)
    {
        long minutes = -pet.LevelMinutes;
        for (var level = pet.Level; level < ceiling; level++) minutes += MinutesForNextLevel(level);
        return Num.Saturate(Math.Max(0, minutes));
    }

    public static PetMinuteEvents AddLevelMinutes(PetRecord pet, int minutes, int ceiling, PetCatalog catalog)
    {
        var events = PetMinuteEvents.None;
        pet.LevelMinutes = Num.Saturate((long)pet.LevelMinutes + minutes);
        while (pet.Level < ceiling && pet.LevelMinutes >= MinutesForNextLevel(pet.Level))
        {
            pet.LevelMinutes -= MinutesForNextLevel(pet.Level);
            pet.Level++;
            events |= PetMinuteEvents.LevelUp;
            if (LearnAuto(pet, catalog).Count > 0) events |= PetMinuteEvents.Learned;
        }

        if (pet.Level >= ceiling) pet.LevelMinutes = 0;
        return events;
    }

    /// <summary>One minute in the life of a pet; only carried pets live.</summary>
    public static PetMinuteEvents Minute(PetRecord pet, int ownerLevel, int levelCap, PetRules rules, PetCatalog catalog)
    {
        if (!pet.Carried) return PetMinuteEvents.None;
        if (pet.IsEgg) return Incubate(pet, rules);
        pet.Feeding = Math.Max(0, pet.Feeding - rules.FeedDecayPerMinute);
        if (pet.Feeding == 0)
        {
            pet.Carried = false;
            pet.HealthyMinutes = 0;
            return PetMinuteEvents.Fainted;
        }

        if (pet.Stage == PetStage.Child) return PetMinuteEvents.None;

        var events = PetMinuteEvents.None;
        pet.HealthyMinutes = pet.Feeding > rules.HealthyAbove ? pet.HealthyMinutes + 1 : 0;
        if (pet.HealthyMinutes >= rules.HealthyMinutesPerFightPoint)
        {
            pet.HealthyMinutes = 0;
            pet.FightPoints++;
            events = PetMinuteEvents.FightPoint;
        }

        var minutes = LevelMinutesPerMinute(pet, catalog);
        return events | AddLevelMinutes(pet, minutes, LevelCeiling(ownerLevel, levelCap), catalog);
    }

    static PetMinuteEvents Incubate(PetRecord egg, PetRules rules)
    {
        if (++egg.HatchMinutes < rules.HatchMinutes) return PetMinuteEvents.None;
        egg.Stage = PetStage.Child;
        egg.Level = 1;
        egg.Feeding = rules.HatchFeeding;
        return PetMinuteEvents.Hatched;
    }

    public static PetFeedResult Feed(PetRecord pet, PetFood food, PetRules rules)
    {
        int full = rules.FeedMax, twoThirds = full * 2 / 3, half = full / 2, third = full / 3, sixth = full / 6;
        if (pet.IsEgg) return PetFeedResult.Egg;
        if (pet.Feeding <= 0) return PetFeedResult.Fainted;
        if (pet.Feeding > twoThirds) return PetFeedResult.NotHungry;
        if (pet.Stage == PetStage.Adult != (food == PetFood.Essence)) return PetFeedResult.WrongFood;

        if (pet.Stage == PetStage.Adult)
        {
            pet.Feeding = pet.Feeding > half ? full : pet.Feeding > third ? twoThirds : pet.Feeding > sixth ? half : third;
            pet.FightPoints++;
            return PetFeedResult.Ok;
        }

        var growth = food == PetFood.Growth;
        if (pet.Feeding > half)
        {
            if (!growth) return PetFeedResult.NeedGrowthFood;
            pet.Feeding = full;
            pet.GrowthPoints = Math.Min(pet.GrowthPoints + 1, rules.GrowthPointsToEvolve);
        }
        else if (pet.Feeding >= third) pet.Feeding = twoThirds; // At a third exactly, plain food would be eaten for nothing.
        else if (pet.Feeding > sixth) pet.Feeding = growth ? twoThirds : third;
        else pet.Feeding = growth ? half : third;
        return PetFeedResult.Ok;
    }

    public static int AutoFeedBelow(PetRules rules) => rules.FeedMax / 5;

    public static bool WantsAutoFeed(PetRecord pet, PetRules rules) =>
        pet.Carried && !pet.IsEgg && pet.Feeding > 0 && pet.Feeding < AutoFeedBelow(rules);

    /// <summary>The share of its damage that a pet so well fed deals.</summary>
    public static double HungerFactor(PetRules rules, int feeding)
    {
        foreach (var (above, factor) in rules.Hunger)
            if (feeding > above) return factor;
        return 0;
    }

    public static bool CanEvolve(PetRecord pet, PetRules rules) =>
        pet is { Stage: PetStage.Child, Feeding: > 0 } && pet.GrowthPoints >= rules.GrowthPointsToEvolve;

    public static bool Evolve(PetRecord pet, PetRules rules, PetCatalog catalog)
    {
        if (!CanEvolve(pet, rules)) return false;
        pet.HealthyMinutes = 0;
        GrowUp(pet, rules, catalog);
        return true;
    }

    public static bool Revive(PetRecord pet, PetRules rules)
    {
        if (!pet.Fainted) return false;
        pet.HealthyMinutes = 0;
        pet.Feeding = rules.ReviveFeeding;
        return true;
    }

    public static PetRecord NewAdult(byte species, int quality, PetCatalog catalog)
    {
        var pet = new PetRecord { Species = species, Quality = (byte)Math.Max(0, quality) };
        GrowUp(pet, catalog.Rules, catalog);
        return pet;
    }

    /// <summary>
    /// Makes every egg and child of a book an adult: for a game that has neither, not for every load of a book.
    /// </summary>
    public static bool Normalize(PetBook book, PetCatalog catalog)
    {
        var changed = false;
        foreach (var pet in book.All)
        {
            if (pet.Stage == PetStage.Adult) continue;
            pet.HatchMinutes = 0;
            pet.Carried = false;
            GrowUp(pet, catalog.Rules, catalog);
            changed = true;
        }

        return changed;
    }

    static void GrowUp(PetRecord pet, PetRules rules, PetCatalog catalog)
    {
        pet.Stage = PetStage.Adult;
        pet.Level = 1;
        pet.LevelMinutes = 0;
        pet.GrowthPoints = 0;
        pet.Feeding = rules.EvolveFeeding;
        LearnAuto(pet, catalog);
    }

    public static int EvolvePoints(PetRecord pet, PetRules rules) =>
        Math.Min(rules.MaxEvolvePoints, pet.FightPoints / Math.Max(1, rules.FightPointsPerEvolvePoint));

    public static int FreePoints(PetRecord pet, PetRules rules) =>
        Math.Max(0, EvolvePoints(pet, rules) - pet.AbilityTotal);

    public static bool AddPoint(PetRecord pet, PetAbility ability, PetRules rules)
    {
        if (pet.Stage != PetStage.Adult || FreePoints(pet, rules) == 0 || pet.Ability(ability) >= rules.AbilityMax)
            return false;
        pet.SetAbility(ability, pet.Ability(ability) + 1);
        return true;
    }

    public static bool ResetPoints(PetRecord pet)
    {
        if (pet.AbilityTotal == 0) return false;
        pet.Rage = pet.Wit = pet.Agile = 0;
        return true;
    }

    /// <summary>The level at which the pet has this skill, and where; 0 and −1 when it has not.</summary>
    public static int OwnedLevel(PetRecord pet, PetSkillDefinition skill, PetCatalog catalog, out int index)
    {
        for (index = 0; index < pet.Skills.Count; index++)
            if (catalog.TryGetSkill(pet.Skills[index], out var owned)
                && owned.Species == skill.Species && owned.Name == skill.Name)
                return owned.Level;
        index = -1;
        return 0;
    }

    /// <summary>Levels are learnt one after the other.</summary>
    public static bool CanLearn(PetRecord pet, PetSkillDefinition skill, PetCatalog catalog) =>
        skill.Level == OwnedLevel(pet, skill, catalog, out _) + 1;

    public static bool TryLearn(PetRecord pet, PetSkillDefinition skill, PetCatalog catalog)
    {
        if (skill.Level != OwnedLevel(pet, skill, catalog, out var index) + 1) return false;
        if (index < 0) pet.Skills.Add(skill.Id);
        else pet.Skills[index] = skill.Id;
        return true;
    }

    /// <summary>Learns what an adult of its level knows by itself.</summary>
    public static List<ushort> LearnAuto(PetRecord pet, PetCatalog catalog)
    {
        var learnt = new List<ushort>();
        if (pet.Stage != PetStage.Adult) return learnt;
        foreach (var skill in catalog.SkillsOf(pet.Species))
            if (!skill.Book && skill.NeedLevel <= pet.Level && TryLearn(pet, skill, catalog)) learnt.Add(skill.Id);
        return learnt;
    }

    /// <summary>What the next skill book would teach; 0 when nothing.</summary>
    public static ushort NextBookSkill(PetRecord pet, PetCatalog catalog)
    {
        if (pet.Stage == PetStage.Adult)
            foreach (var skill in catalog.SkillsOf(pet.Species))
                if (skill.Book && skill.NeedLevel <= pet.Level && CanLearn(pet, skill, catalog)) return skill.Id;
        return 0;
    }

    public static bool Learn(PetRecord pet, ushort skillId, PetCatalog catalog) =>
        catalog.TryGetSkill(skillId, out var skill) && skill.Species == catalog.SkillSpecies(pet.Species)
        && skill.NeedLevel <= pet.Level && TryLearn(pet, skill, catalog);

    /// <summary>A pet's damage in percent of its owner's attack, growing evenly from level 1 to the cap.</summary>
    public static double DamagePercent(PetCatalog catalog, int quality, int level, int levelCap)
    {
        var rule = catalog.Quality(quality);
        int cap = Math.Max(2, levelCap), at = Math.Max(1, Math.Min(cap, level));
        return rule.PercentAtFirst + (double)(at - 1) / (cap - 1) * (rule.PercentAtCap - rule.PercentAtFirst);
    }

    public static double Attack(PetCatalog catalog, PetRecord pet, double ownerAttack, int levelCap, double clawPercent) =>
        (1 + clawPercent / 100)
        * (DamagePercent(catalog, pet.Quality, pet.Level, levelCap) * ownerAttack / 100
            * HungerFactor(catalog.Rules, pet.Feeding)
            * (1 + catalog.Rules.RagePercent * pet.Rage / 100));

    public static double SkillPower(PetRules rules, PetRecord pet) => 1 + rules.WitPercent * pet.Wit / 100;

    /// <summary>By how much a magic skill is stronger than the pet's plain attack: the window says it, and the realm does it.</summary>
    public static double MagicFactor(PetSkillDefinition skill) => skill.Value / 100.0 + 1;

    /// <summary>What a heal gives back, in percent of the owner's health or mana.</summary>
    public static double HealPercent(PetSkillDefinition skill, PetRules rules) =>
        skill.Value / (skill.Kind == PetSkillKind.HealHp ? rules.HealHpDivisor : rules.HealMpDivisor);

    /// <summary>The attack of a skill that builds on the pet's own.</summary>
    public static double SkillAttack(PetRules rules, PetRecord pet, PetSkillDefinition skill, double attack) =>
        (skill.Kind == PetSkillKind.Physical ? attack * skill.Multiply + skill.Value : attack * MagicFactor(skill)) * SkillPower(rules, pet);

    public static double Cooldown(PetRules rules, PetRecord pet, PetSkillDefinition skill) => skill.CooldownSeconds * AgileFactor(rules, pet);

    /// <summary>Shortens the time between attacks, and that between two uses of a skill.</summary>
    public static double AgileFactor(PetRules rules, PetRecord pet) =>
        Math.Max(0.1, 1 - rules.AgilePercent * pet.Agile / 100);

    /// <summary>What the pet's passive skills make of one of its owner's stats.</summary>
    public static double PassiveMultiplier(PetRecord pet, PetCatalog catalog, string stat, string? baseClass)
    {
        double product = 1;
        foreach (var id in pet.Skills)
            if (catalog.TryGetSkill(id, out var skill) && !skill.Active && skill.StatFor(baseClass) == stat)
                product *= skill.Multiply;
        return product;
    }

    /// <summary>What a book's follower adds to its owner: the same to every attribute, and its equipment's share.</summary>
    public static Attributes OwnerBonus(PetBook? book, PetCatalog? catalog, GoodsCatalog? goods)
    {
        if (catalog is null || book?.Fighter is not { } pet) return Attributes.Zero;
        var each = catalog.Quality(pet.Quality).AttributeBonus;
        var bonus = new Attributes(each, each, each, each, each, each);
        foreach (var id in pet.Equip) bonus += GearOf(id, goods)?.Attributes ?? Attributes.Zero;
        return bonus;
    }

    public static double ClawPercent(PetRecord? pet, GoodsCatalog? goods)
    {
        double percent = 0;
        if (pet is not null)
            foreach (var id in pet.Equip) percent += GearOf(id, goods)?.ClawPercent ?? 0;
        return percent;
    }

    static GoodsPetUse? GearOf(ushort goodsId, GoodsCatalog? goods) =>
        goods is not null && goods.TryGetById(goodsId, out var gear) ? gear.Use?.Pet : null;

    public static string DisplayName(PetRecord pet, PetCatalog? catalog)
    {
        if (pet.Name.Length > 0) return pet.Name;
        return catalog is not null && catalog.TryGetSpecies(pet.Species, out var species) ? species.Name : "Pet";
    }

    public static bool ValidName(string? name) =>
        name is { Length: >= NameMinLength and <= NameMaxLength } && CharacterNameRules.AreWords(name);

    /// <summary>The sheet that shows the pet; 0 when there is none, as for an egg.</summary>
    public static ushort Sprite(PetRecord? pet, PetCatalog? catalog)
    {
        if (pet is null || pet.IsEgg || catalog is null || !catalog.TryGetSpecies(pet.Species, out var species))
            return 0;
        return pet.Stage == PetStage.Adult ? species.AdultSprite : species.ChildSprite;
    }
}
