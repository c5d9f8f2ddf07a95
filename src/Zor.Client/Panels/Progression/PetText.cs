/*
 * Turns pet records, refusals and notices into text for the player. Name is the common source of a
 * pet's name, and Notice builds its sentences around it. The methods keep no state and read the
 * pet catalogue only when it is loaded. An empty string means that there is nothing to say.
 */
namespace Zor.Client;

/// <summary>What the player reads about pets.</summary>
public static class PetText
{
    /// <summary>
    /// No pet gives an empty name. While the catalogue is not loaded, DisplayName gets null in its
    /// place and has only the record to go by.
    /// </summary>
    public static string Name(PetRecord? pet) => pet == null ? "" : PetLogic.DisplayName(pet, PetCatalog.IsLoaded ? PetCatalog.Current : null);

    /// <summary>
    /// None is the one reason with an empty text. A reason without a case still gets a general
    /// refusal, so a failed action is not passed over in silence.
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
        PetRejection.HasEquipment => Loc.T("Tháo hết đồ của dị thútrước khi thả."),
        PetRejection.NotFainted => Loc.T("dị thú không ngất — chưa cần phục sinh."),
        PetRejection.Dead => Loc.T("Đang nằm xuống thì không làm được."),
        PetRejection.NotEnoughFragments => Loc.T("Không làm được."),
        PetRejection.FusionLevelTooLow => Loc.T("Không làm được."),
        PetRejection.LevelCapped => Loc.T("Dị thú đã bằng cấp của chủ — Linh Đan còn nguyên."),
        _ => Loc.T("Không làm được."),
    };

    /// <summary>
    /// Unlike Rejection, a notice without a case yields an empty string, since there is no failure
    /// to report.
    /// </summary>
    public static string Notice(PetNotice notice, PetRecord? pet)
    {
        // A notice may come without its record. The general word for a pet then fills the gap,
        // because Name would return an empty string and leave the sentence without a subject.
        var name = pet == null ? Loc.T("Dị Thú") : Name(pet);
        // In the LevelUp case the brackets around the level are needed, because ?? binds more
        // weakly than +. A pet of level 12 gives its name, the phrase and "12."; without a record
        // the number is 0.
        return notice switch
        {
            PetNotice.Hatched => Loc.T("Trứng đã nở: ") + name + "!",
            PetNotice.Fainted => name + Loc.T(" đói ngất và về sổ — dùng Cuộn Phục Sinh Dị Thú."),
            PetNotice.LevelUp => name + Loc.T(" lên cấp ") + (pet?.Level ?? 0) + ".",
            PetNotice.Learned => name + Loc.T(" vừa học kỹ năng mới."),
            PetNotice.Evolved => name + Loc.T(" đã tiến hoá thành dị thú chiến!"),
            PetNotice.Obtained => Loc.T("Đã thêm một trứng dị thú vào sổ — mở bảng Dị Thú (bảng nhân vật → Dị Thú)."),
            PetNotice.AutoFed => name + Loc.T(" đói nên tự ăn Đại Địa Tinh Hoa trong túi tới no (đặc quyền VIP)."),
            PetNotice.OutOfFood => name + Loc.T(" đang đói mà túi hết Đại Địa Tinh Hoa — no về 0 sẽ ngất."),
            _ => "",
        };
    }
}
