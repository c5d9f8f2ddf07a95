/*
 * Puts together the strings of the pet window for the left column, the page of a pet and the page
 * of a species. The draw methods ask a Wording with a key, and its Tell method makes the texts
 * from what the key holds. TellPet writes what the stages share, and TellAdult lays the adult's
 * texts over that. ActionsFor also decides which buttons a pet gets, pairing each label with the
 * request it stands for, so that DrawActions needs no rules of its own.
 */
namespace Zor.Client;

/// <summary>What the window says. The texts are put together when something changes, not in every frame.</summary>
public sealed partial class PetPanel
{
    /// <summary>
    /// Comes to 650 - 200 - 42 = 408, just inside the 410 that are left of the page's 420 when the
    /// skills scroll.
    /// </summary>
    const float SkillLine = 18, SkillWidth = Width - ListWidth - 42;

    /// <summary>
    /// Falls back to 60 while no experience table is there. It goes into the strength shown for an
    /// adult.
    /// </summary>
    static int LevelCap => QuestExperienceTable.Current?.LevelCap ?? 60;

    /// <summary>The texts of the left column.</summary>
    sealed record BookTexts(string Title, string[] Pets, string[] Fragments);

    /// <summary>The texts of a page, be it of a pet or of a species; what it doesn't show is empty.</summary>
    sealed record PageTexts(string Name, string Subtitle, string Fragments)
    {
        public string About { get; init; } = "";
        public string Feeding { get; init; } = "";
        public string Growth { get; init; } = "";
        public string Strength { get; init; } = "";
        public string Points { get; init; } = "";
        public (string Name, string Effect)[] Abilities { get; init; } = [];
        public string[] Skills { get; init; } = [];
        public (string Label, PetAction Action, PetFood Food)[] Actions { get; init; } = [];
    }

    /// <summary>
    /// Holding compares its lists by reference, so a list altered in place would leave the key
    /// equal to the last one. New texts therefore depend on Bind being given new lists after a
    /// change.
    /// </summary>
    readonly Wording<(Holding Held, PetCatalog? Catalog), BookTexts> _book = new(told => TellBook(told.Held, told.Catalog));
    readonly Wording<(Holding Held, PetCatalog Catalog, PetRecord Pet), PageTexts> _petPage = new(told => TellPet(told.Pet, told.Held, told.Catalog));
    readonly Wording<(Holding Held, PetCatalog Catalog, PetSpecies Species), PageTexts> _speciesPage =
        new(told => TellSpecies(told.Species, told.Held, told.Catalog));

    /// <summary>
    /// Both arrays keep the order of their source lists, because DrawBook reads them by the same
    /// index. Without a catalog the size reads 0 and there are no fragment texts.
    /// </summary>
    static BookTexts TellBook(Holding held, PetCatalog? catalog) => new(
        Loc.T("Sổ Dị Thú (") + held.Pets.Count + "/" + (catalog?.Rules.RosterSize ?? 0) + ")", [.. held.Pets.Select(LabelOf)],
        [.. catalog?.Species.Select(species => FragmentsOf(species.Id, held, catalog)) ?? []]);

    /// <summary>
    /// The first match wins, so the order matters: a fainted adult of level 12 is labelled as
    /// fainted, not by its level, and a fainted child likewise.
    /// </summary>
    static string LabelOf(PetRecord pet) => pet switch
    {
        { IsEgg: true } => Loc.T("Trứng"),
        { Fainted: true } => Loc.T("Ngất"),
        { Stage: PetStage.Child } => Loc.T("Con"),
        _ => Loc.T("Cấp ") + pet.Level,
    };

    /// <summary>
    /// A species without an entry counts as 0 fragments, giving for example "0/50".
    /// </summary>
    static string FragmentsOf(byte species, Holding held, PetCatalog catalog) =>
        held.Fragments.GetValueOrDefault(species) + "/" + catalog.FusionCost(species);

    /// <summary>
    /// Levels of a skill are grouped by name into one line, with the text of the highest level and
    /// the lowest pet level needed. Three levels needing 10, 20 and 30 show the third level's
    /// effect, open from 10.
    /// </summary>
    static PageTexts TellSpecies(PetSpecies species, Holding held, PetCatalog catalog)
    {
        // Eggs aren't counted, just as Owns passes over them.
        var count = held.Pets.Count(pet => !pet.IsEgg && pet.Species == species.Id);
        var (quality, cost) = (catalog.SpeciesQuality(species.Id), catalog.FusionCost(species.Id));
        return new PageTexts(species.Name, count == 0 ? Loc.T("Chưa có") : Loc.T("Đã có ") + count + Loc.T(" con"), FragmentsOf(species.Id, held, catalog))
        {
            About = Loc.T("Phẩm ") + PetText.Quality(quality)
                + (cost <= 0 ? Loc.T(". Chỉ có từ sự kiện, không bán.")
                    : Loc.T(". Có từ Hỗn Độn Hư Không: tìm ra nguyên con, hoặc gom đủ ") + cost + Loc.T(" mảnh rồi Dung Hợp. Không bán."))
                + "\n" + PetText.Power(catalog.Quality(quality)),
            Skills = [.. catalog.SkillsOf(species.Id).GroupBy(skill => skill.Name).Select(levels =>
                "· " + PetText.Skill(levels.MaxBy(skill => skill.Level)!, catalog.Rules) + Loc.T(" (mở từ cấp ") + levels.Min(skill => skill.NeedLevel) + ")")],
        };
    }

    static PageTexts TellPet(PetRecord pet, Holding held, PetCatalog catalog)
    {
        var rules = catalog.Rules;
        // An egg keeps its species to itself, though the record has one. A species that the
        // catalog doesn't know leaves the name empty.
        var kind = pet.IsEgg ? Loc.T("Loài: chưa rõ") : catalog.TryGetSpecies(pet.Species, out var species) ? species.Name : "";
        var page = new PageTexts(
            PetText.Name(pet), kind + " · " + PetText.Quality(pet.Quality) + " · " + PetText.Stage(pet), FragmentsOf(pet.Species, held, catalog))
        {
            Feeding = pet.IsEgg
                ? Loc.T("Ấp: ") + pet.HatchMinutes + "/" + rules.HatchMinutes + Loc.T(" phút online")
                : Loc.T("No: ") + pet.Feeding + "/" + rules.FeedMax + (pet.Fainted ? Loc.T(" — ngất") : HungerNote(pet, rules)),
            Growth = Loc.T("Tăng trưởng: ") + pet.GrowthPoints + "/" + rules.GrowthPointsToEvolve,
            Actions = [.. ActionsFor(pet, held.Supplies, rules)],
        };
        // An egg or a child goes out as it is, with strength, points, abilities and skills left
        // empty.
        return pet.Stage == PetStage.Adult ? TellAdult(page, pet, held.OwnerLevel, catalog) : page;
    }

    static PageTexts TellAdult(PageTexts page, PetRecord pet, int ownerLevel, PetCatalog catalog)
    {
        var rules = catalog.Rules;
        // Copies the page and replaces Growth, which for an adult tells the minutes towards the
        // next level instead of growth points. A skill id missing from the catalog is shown as its
        // number.
        return page with
        {
            Growth = Loc.T("Cấp ") + pet.Level + " — " + pet.LevelMinutes + "/" + PetLogic.MinutesForNextLevel(pet.Level) + Loc.T(" phút")
                + (pet.Level >= ownerLevel ? Loc.T(" (bằng cấp chủ)") : ""),
            Strength = Loc.T("Sức đánh: ") + PetText.Fmt(Math.Round(PetLogic.DamagePercent(catalog, pet.Quality, pet.Level, LevelCap), 1))
                + Loc.T("% công của chủ"),
            Points = Loc.T("Điểm chiến đấu ") + pet.FightPoints + Loc.T(" · tiến hoá ") + PetLogic.EvolvePoints(pet, rules)
                + Loc.T(" (còn ") + PetLogic.FreePoints(pet, rules) + ")",
            Abilities = [.. Enum.GetValues<PetAbility>().Select(ability => (
                PetText.AbilityName(ability) + " " + pet.Ability(ability) + "/" + rules.AbilityMax, PetText.AbilityEffect(ability, pet.Ability(ability), rules)))],
            Skills = [.. pet.Skills.Select(id => "· " + (catalog.TryGetSkill(id, out var skill) ? PetText.Skill(skill, rules) : "#" + id))],
        };
    }

    /// <summary>A hungry pet strikes weaker.</summary>
    static string HungerNote(PetRecord pet, PetRules rules)
    {
        if (pet.Stage != PetStage.Adult) return "";
        // Rounded before the test, so a factor of 0.996 counts as 100 and gives no note, while 0.8
        // gives one of 80%.
        var percent = (int)Math.Round(PetLogic.HungerFactor(rules, pet.Feeding) * 100);
        return percent < 100 ? Loc.T(" — đánh ") + percent + "%" : "";
    }

    /// <summary>
    /// Yields the buttons in the order they are drawn. For a child with a FeedMax of 200, feeding
    /// of 120 offers growth food, and 80 offers normal food, or growth food again if no normal food
    /// is left.
    /// </summary>
    static IEnumerable<(string Label, PetAction Action, PetFood Food)> ActionsFor(PetRecord pet, PetSupplies supplies, PetRules rules)
    {
        // Reviving is the only action for a fainted pet, so the sequence ends here; DrawActions
        // still adds the release by itself.
        if (pet.Fainted)
        {
            yield return With(Loc.T("Phục sinh ("), supplies.Revives, PetAction.Revive);
            yield break;
        }

        yield return pet.Carried ? (Loc.T("Thu về"), PetAction.Uncarry, default) : (Loc.T("Mang theo"), PetAction.Carry, default);
        if (pet.Stage == PetStage.Adult)
        {
            yield return With(Loc.T("Cho ăn ("), supplies.Essence, PetAction.Feed, PetFood.Essence);
            yield return With(Loc.T("Linh Đan ("), supplies.ExpPills, PetAction.UseExp);
            yield return With(Loc.T("Học sách ("), supplies.Books, PetAction.LearnBook);
            // Offered only if points were spent on abilities, as there is nothing to take back
            // otherwise.
            if (pet.AbilityTotal > 0) yield return With(Loc.T("Tẩy điểm ("), supplies.Resets, PetAction.ResetPoints);
        }
        else if (pet.Stage == PetStage.Child)
        {
            // Only growth food helps a child that is more than half full.
            yield return pet.Feeding > rules.FeedMax / 2 || supplies.NormalFood == 0
                ? With(Loc.T("Cho ăn ("), supplies.GrowthFood, PetAction.Feed, PetFood.Growth)
                : With(Loc.T("Cho ăn ("), supplies.NormalFood, PetAction.Feed);
            if (PetLogic.CanEvolve(pet, rules)) yield return (Loc.T("Tiến hoá"), PetAction.Evolve, default);
        }

        // Closes the bracket that the label leaves open: "Cho ăn (" with 3 becomes "Cho ăn (3)". A
        // count of 0 is shown as well, and the button stays.
        static (string, PetAction, PetFood) With(string label, int count, PetAction action, PetFood food = PetFood.Normal) => (label + count + ")", action, food);
    }
}
