/*
 * Turns pet records, rules, skills and server answers into text for the player. The methods keep
 * no state and pass their fixed words through Loc.T at each call, while numbers with decimals go
 * through Fmt. Skill is the largest: it joins pieces from Element, Stat, ClassStatsNote and
 * Percent. Rejection and Notice return an empty string when there is nothing to say, which
 * ApplyPetState hands on to ShowNoticeUnlessEmpty.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>What the player reads about pets.</summary>
public static class PetText
{
    /// <summary>
    /// The position is the quality number, so the order must not change. Quality translates the
    /// entry when it is read.
    /// </summary>
    static readonly string[] QualityNamesVi =
    [
        Loc.N("Phổ Thông"), Loc.N("Ưu Tú"), Loc.N("Tinh Xảo"), Loc.N("Sử Thi"), Loc.N("Hoàng Kim"), Loc.N("Truyền Thuyết"),
    ];

    /// <summary>
    /// Keys are the stat keys that skills carry in Stat and ClassStats; Stat shows a key that is
    /// missing here as it is.
    /// </summary>
    static readonly Dictionary<string, string> StatNamesVi = new()
    {
        ["Hit"] = Loc.N("Chính xác"),
        ["Luck"] = Loc.N("May mắn"),
        ["MaxMp"] = Loc.N("Mana tối đa"),
        ["Spirit"] = Loc.N("Tinh thần"),
        ["Agility"] = Loc.N("Nhanh nhẹn"),
        ["Strength"] = Loc.N("Sức mạnh"),
        ["MagicCrit"] = Loc.N("Chí mạng phép"),
        ["MagicAttack"] = Loc.N("Công phép"),
        ["Intelligence"] = Loc.N("Trí tuệ"),
        ["PhysicalCrit"] = Loc.N("Chí mạng"),
        [AttackInterval] = Loc.N("Đánh"),
        ["PhysicalAttack"] = Loc.N("Công vật lý"),
        ["MaxHp"] = Loc.N("HP tối đa"),
        ["Defence"] = Loc.N("Phòng thủ"),
    };

    /// <summary>
    /// Being a constant, it can serve as a key in the initializer above. Percent compares with it
    /// too, to turn the sign round for this stat.
    /// </summary>
    const string AttackInterval = "AttackInterval";

    /// <summary>
    /// The index is clamped: -1 gives the first name and 9 the sixth, so an unexpected quality does
    /// not throw.
    /// </summary>
    public static string Quality(int index) => Loc.T(QualityNamesVi[Math.Clamp(index, 0, QualityNamesVi.Length - 1)]);

    /// <summary>
    /// An egg is named by its quality, whatever else the record holds. For other pets
    /// PetLogic.DisplayName decides, and it gets null in place of the catalog until that is loaded.
    /// </summary>
    public static string Name(PetRecord? pet) => pet switch
    {
        null => "",
        { IsEgg: true } => Loc.T("Trứng ") + Quality(pet.Quality),
        _ => PetLogic.DisplayName(pet, PetCatalog.IsLoaded ? PetCatalog.Current : null),
    };

    /// <summary>
    /// The order ranks the states: an egg comes before fainting, and fainting before age, so a
    /// fainted child reads as fainted. The last arm takes what is neither egg, fainted nor child.
    /// </summary>
    public static string Stage(PetRecord pet) => pet switch
    {
        { IsEgg: true } => Loc.T("Trứng"),
        { Fainted: true } => Loc.T("Ngất"),
        { Stage: PetStage.Child } => Loc.T("Pet con"),
        _ => Loc.T("Pet chiến"),
    };

    /// <summary>At most two decimals, after a comma or, in Chinese, a point.</summary>
    public static string Fmt(double value) => Math.Round(value, 2).ToString("0.##", CultureInfo.InvariantCulture).Replace('.', Loc.Active ? '.' : ',');

    public static string Power(PetQualityRule rule) =>
        Loc.T("Đánh ") + Fmt(rule.PercentAtFirst) + Loc.T("% (cấp 1) tới ") + Fmt(rule.PercentAtCap)
        + Loc.T("% (cấp trần) công của chủ. Mang theo: +") + rule.AttributeBonus + Loc.T(" mọi thuộc tính.");

    public static string AbilityName(PetAbility ability) => ability switch
    {
        PetAbility.Rage => Loc.T("Nộ"),
        PetAbility.Wit => Loc.T("Trí"),
        _ => Loc.T("Mẫn"),
    };

    /// <summary>
    /// The rule holds the percentage for one point, which is multiplied by the points: a WitPercent
    /// of 1.5 with 4 points shows +6%. The last arm shows a minus because this ability shortens the
    /// time between attacks and the cooldown.
    /// </summary>
    public static string AbilityEffect(PetAbility ability, int points, PetRules rules) => ability switch
    {
        PetAbility.Rage => "+" + Fmt(rules.RagePercent * points) + Loc.T("% sức đánh"),
        PetAbility.Wit => "+" + Fmt(rules.WitPercent * points) + Loc.T("% sức kỹ năng"),
        _ => "−" + Fmt(rules.AgilePercent * points) + Loc.T("% nhịp đánh, hồi chiêu"),
    };

    /// <summary>
    /// All foods but Normal and Growth share the last name, the same grouping by which
    /// PetSupplies.With counts them as Essence.
    /// </summary>
    public static string FoodName(PetFood food) => food switch
    {
        PetFood.Normal => Loc.T("Thức Ăn Thường"),
        PetFood.Growth => Loc.T("Thức Ăn Tăng Trưởng"),
        _ => Loc.T("Đại Địa Tinh Hoa"),
    };

    /// <summary>
    /// Builds one line from name, level, effect and cooldown. A physical skill with Multiply 1.5,
    /// Value 20, no radius and 8 seconds of cooldown ends in "×1,5 +20 · hồi 8s" in Vietnamese.
    /// Passive skills get no cooldown.
    /// </summary>
    public static string Skill(PetSkillDefinition skill, PetRules rules)
    {
        var area = Loc.T(" vùng ") + Fmt(skill.Radius) + Loc.T(" ô");
        // Magic skills show the factor that PetLogic works out, whereas physical ones show
        // Multiply itself and Value apart.
        var power = " ×" + Fmt(PetLogic.MagicFactor(skill));
        var rest = Loc.T(" · hồi ") + Fmt(skill.CooldownSeconds) + "s";
        // The switch binds tighter than the plus signs, so it applies to skill.Kind alone and its
        // result is added to name and level.
        return skill.Name + " " + skill.Level + skill.Kind switch
        {
            PetSkillKind.Physical => Loc.T(": đòn") + (skill.Radius > 0 ? area : "") + " ×" + Fmt(skill.Multiply) + (skill.Value > 0 ? " +" + skill.Value : "") + rest,
            PetSkillKind.Magic => Loc.T(": phép ") + Element(skill.Element) + power + rest,
            PetSkillKind.MagicArea => Loc.T(": phép ") + Element(skill.Element) + area + power + rest,
            PetSkillKind.HealHp => Loc.T(": hồi ") + Fmt(PetLogic.HealPercent(skill, rules)) + Loc.T("% máu chủ") + rest,
            PetSkillKind.HealMp => Loc.T(": hồi ") + Fmt(PetLogic.HealPercent(skill, rules)) + Loc.T("% mana chủ") + rest,
            _ => Loc.T(" (bị động): ") + Stat(skill.Stat) + ClassStatsNote(skill) + " " + Percent(skill),
        };
    }

    /// <summary>
    /// An unknown element adds no word to the line, unlike an unknown stat, whose key is shown.
    /// </summary>
    static string Element(string key) => key switch
    {
        "Holy" => Loc.T("Thánh"),
        "Shadow" => Loc.T("Ám"),
        "Ice" => Loc.T("Băng"),
        "Fire" => Loc.T("Hoả"),
        "Nature" => Loc.T("Thổ"),
        _ => "",
    };

    static string Stat(string key) => StatNamesVi.TryGetValue(key, out var name) ? Loc.T(name) : key;

    /// <summary>The classes for which a passive skill raises another stat.</summary>
    static string ClassStatsNote(PetSkillDefinition skill) => skill.ClassStats.Count == 0 ? ""
        : " (" + string.Join(", ", skill.ClassStats.Select(entry => ClassName(entry.Key) + ": " + Stat(entry.Value))) + ")";

    /// <summary>
    /// The bare key stands in while the catalog is not loaded or does not know the class.
    /// </summary>
    static string ClassName(string key) =>
        IdCatalog.IsLoaded && IdCatalog.Current.BaseClasses.TryByKey(key, out var entry) ? entry.DisplayName : key;

    /// <summary>A shorter interval is a gain.</summary>
    static string Percent(PetSkillDefinition skill)
    {
        // A Multiply of 1.2 gives +20%. For the attack interval 0.9 gives a gain of -10, shown as
        // 10% faster. Only the plus is added by hand, since Fmt writes the minus of a negative
        // number itself.
        var gain = (skill.Multiply - 1) * 100;
        return skill.Stat == AttackInterval ? Loc.T("nhanh hơn ") + Fmt(-gain) + "%" : (gain >= 0 ? "+" : "") + Fmt(gain) + "%";
    }

    /// <summary>
    /// None gives an empty text. A reason without an arm of its own falls to the general refusal at
    /// the end, so a new one still tells the player something.
    /// </summary>
    public static string Rejection(PetRejection reason) => reason switch
    {
        PetRejection.None => "",
        PetRejection.NotFound => Loc.T("Không còn con pet dị thú."),
        PetRejection.RosterFull => Loc.T("Sổ dị thú đã đầy."),
        PetRejection.CarryFull => Loc.T("Hai ô mang theo đã đầy — thu về một con (hay một trứng) trước."),
        PetRejection.Fainted => Loc.T("dị thú đang ngất vì đói — dùng Cuộn Phục Sinh Dị Thú."),
        PetRejection.NotHungry => Loc.T("dị thú đang no (trên 200) — chưa ăn được."),
        PetRejection.WrongFood => Loc.T("dị thú con ăn Thức Ăn Thường / Tăng Trưởng; dị thú chiến chỉ ăn Đại Địa Tinh Hoa."),
        PetRejection.NeedGrowthFood => Loc.T("dị thú con no 151–200 chỉ ăn Thức Ăn Tăng Trưởng."),
        PetRejection.Egg => Loc.T("Trứng chưa nở."),
        PetRejection.NotAdult => Loc.T("Chỉ dị thú chiến mới làm được việc này."),
        PetRejection.CannotEvolve => Loc.T("Chưa đủ 3 điểm tăng trưởng để tiến hoá."),
        PetRejection.NoPoints => Loc.T("Hết điểm tiến hoá — cho dị thú ăn Đại Địa Tinh Hoa và giữ no để tích điểm chiến đấu."),
        PetRejection.AbilityFull => Loc.T("Ô năng lực này đã đầy."),
        PetRejection.NothingToReset => Loc.T("Chưa cộng điểm nào để tẩy."),
        PetRejection.NoBookSkill => Loc.T("dị thú chưa có kỹ năng nào học được bằng sách lúc này (sách còn nguyên)."),
        PetRejection.LevelTooLow => Loc.T("dị thú chưa đủ cấp mặc món này."),
        PetRejection.BagFull => Loc.T("Túi đầy."),
        PetRejection.WrongItem => Loc.T("Món ấy không dùng được cho việc này."),
        PetRejection.BadName => Loc.T("Tên dị thú 2–12 ký tự, chỉ chữ, số và dấu cách."),
        PetRejection.HasEquipment => Loc.T("Tháo hết đồ của dị thú trước khi thả."),
        PetRejection.NotFainted => Loc.T("dị thú không ngất — chưa cần phục sinh."),
        PetRejection.Dead => Loc.T("Đang nằm xuống thì không làm được."),
        PetRejection.LevelCapped => Loc.T("Dị thú đã bằng cấp của chủ — Linh Đan còn nguyên."),
        _ => Loc.T("Không làm được."),
    };

    /// <summary>
    /// The arms for AutoFed and OutOfFood that ask for a child must stay above the plain ones. A
    /// grown pet, or none at all, gets the text about essence.
    /// </summary>
    public static string Notice(PetNotice notice, PetRecord? pet)
    {
        // Name would give an empty string for null, which would leave a sentence without a
        // subject.
        var name = pet == null ? Loc.T("Dị Thú") : Name(pet);
        return notice switch
        {
            PetNotice.Hatched => Loc.T("Trứng đã nở: ") + name + Loc.T("!"),
            PetNotice.Fainted => name + Loc.T(" đói ngất và về sổ — dùng Cuộn Phục Sinh Dị Thú."),
            PetNotice.LevelUp => name + Loc.T(" lên cấp ") + (pet?.Level ?? 0) + Loc.T("."),
            PetNotice.Learned => name + Loc.T(" vừa học kỹ năng mới."),
            PetNotice.Evolved => name + Loc.T(" đã tiến hoá thành dị thú chiến!"),
            PetNotice.Obtained => Loc.T("Đã thêm một trứng dị thú vào sổ — mở bảng Dị Thú (bảng nhân vật → Dị Thú)."),
            PetNotice.AutoFed when pet is { Stage: PetStage.Child } => name + Loc.T(" đói nên tự ăn thức ăn trong túi tới no (đặc quyền VIP)."),
            PetNotice.OutOfFood when pet is { Stage: PetStage.Child } => name + Loc.T(" đang đói mà túi hết thức ăn cho dị thú con — no về 0 sẽ ngất."),
            PetNotice.AutoFed => name + Loc.T(" đói nên tự ăn Đại Địa Tinh Hoa trong túi tới no (đặc quyền VIP)."),
            PetNotice.OutOfFood => name + Loc.T(" đang đói mà túi hết Đại Địa Tinh Hoa — no về 0 sẽ ngất."),
            _ => "",
        };
    }
}
