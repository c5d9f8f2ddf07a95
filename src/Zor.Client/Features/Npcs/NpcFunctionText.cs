/*
 * Maps results about shops, smiths, quests, item use and dungeons to the sentence the player
 * reads. Each method is a lookup by enum value that changes no state, and its last arm catches the
 * values without a sentence of their own, so a new enum member compiles but shows the general text
 * until it gets an arm. Fixed phrases pass through Loc.T in pieces, with names and numbers joined
 * between them. Quests and dungeons can be unknown to the client, and those methods then fall back
 * to wording without their data.
 */
namespace Zor.Client;

/// <summary>What the player reads about NPC services, quests and the use of items.</summary>
public static partial class NpcFunctionText
{
    /// <summary>
    /// The daily limit is read from ShopRules.ExpPillsPerDay, so the sentence follows when that
    /// rule changes. The item's name beside it is plain text and doesn't.
    /// </summary>
    public static string ShopRejected(ShopRejection reason) => reason switch
    {
        ShopRejection.NotNearNpc => Loc.T("Phải đứng trước người bán hàng."),
        ShopRejection.NotSold => Loc.T("Người này không bán món ấy."),
        ShopRejection.NotEnoughGold => Loc.T("Không đủ vàng."),
        ShopRejection.BagFull => Loc.T("Túi không còn chỗ."),
        ShopRejection.NoItem => Loc.T("Ô ấy trống."),
        ShopRejection.BadQuantity => Loc.T("Số lượng không hợp lệ."),
        ShopRejection.Dead => Loc.T("Đang nằm xuống thì không mua bán được."),
        ShopRejection.NotEnoughGems => Loc.T("Không đủ ngọc — ngọc chỉ có khi nạp."),
        ShopRejection.QuestItem => Loc.T("Vật phẩm nhiệm vụ không bán được."),
        ShopRejection.BuybackGone => Loc.T("Món ấy đã quá hạn mua lại."),
        ShopRejection.NotEnoughMaterial => Loc.T("Không đủ nguyên liệu để đổi món này."),
        ShopRejection.DailyLimit => Loc.T("Hôm nay đã mua đủ ") + ShopRules.ExpPillsPerDay + Loc.T(" viên Linh Đan Dị Thú — mai quay lại nhé."),
        ShopRejection.BagLocked => Loc.T("Rương đang khoá — nhập mật khẩu rương để bán / đổi đồ."),
        _ => Loc.T("Không mua bán được."),
    };

    /// <summary>
    /// A reason that also exists for shops, such as a full bag or too little material, has its own
    /// wording here, so a change to one sentence doesn't reach the other. The lowest level for
    /// forging comes from ThanBinhForge.MinLevel and is shown with a plus, as in "60+" for a value
    /// of 60.
    /// </summary>
    public static string BlacksmithRejected(BlacksmithRejection reason) => reason switch
    {
        BlacksmithRejection.NoItem => Loc.T("Ô ấy không có trang bị."),
        BlacksmithRejection.NoStone => Loc.T("Trong túi không có viên đá ấy."),
        BlacksmithRejection.WrongStone => Loc.T("Viên đá này không dùng được cho lỗ ấy."),
        BlacksmithRejection.NotEnoughGold => Loc.T("Không đủ vàng."),
        BlacksmithRejection.NoMoreHoles => Loc.T("Món này đã đục hết lỗ."),
        BlacksmithRejection.HoleNotDrilled => Loc.T("Lỗ ấy chưa đục."),
        BlacksmithRejection.HoleOccupied => Loc.T("Lỗ ấy đã có ngọc — tháo ra trước."),
        BlacksmithRejection.HoleEmpty => Loc.T("Lỗ ấy đang trống, không có gì để tháo."),
        BlacksmithRejection.NothingToRepair => Loc.T("Món này còn nguyên, không cần sửa."),
        BlacksmithRejection.GemLocked => Loc.T("Ngọc lấp lánh đã gắn chặt, không tháo được."),
        BlacksmithRejection.CannotForge => Loc.T("Chỉ ghép được đồ Truyền Thuyết cấp ") + ThanBinhForge.MinLevel + Loc.T("+ ở bậc kề cao nhất."),
        BlacksmithRejection.NotEnoughMaterial => Loc.T("Không đủ Mảnh Thần Binh."),
        BlacksmithRejection.CannotDismantle => Loc.T("Chỉ phân giải được trang bị Truyền Thuyết hoặc rương trang bị Truyền Thuyết trong túi."),
        BlacksmithRejection.BagFull => Loc.T("Túi đầy, không còn chỗ cho Mảnh Vỡ Địa Cầu."),
        BlacksmithRejection.NotNearNpc => Loc.T("Phải đứng trước thợ rèn."),
        BlacksmithRejection.Dead => Loc.T("Đang nằm xuống thì không rèn được."),
        BlacksmithRejection.BagLocked => Loc.T("Túi đang khoá — mở khoá túi trước khi phân giải."),
        _ => Loc.T("Thợ rèn không làm được."),
    };

    /// <summary>
    /// The gem level is read for Inlay alone, where GemName words it; for the other actions its
    /// value has no effect on the text.
    /// </summary>
    public static string BlacksmithDone(BlacksmithAction action, int gemLevel) => action switch
    {
        BlacksmithAction.Repair => Loc.T("Đã sửa xong."),
        BlacksmithAction.RepairAllWorn => Loc.T("Đã sửa hết đồ đang mặc."),
        BlacksmithAction.Drill => Loc.T("Đã đục thêm một lỗ."),
        BlacksmithAction.Inlay => Loc.T("Phụ ma xong: ngọc ") + GemName(gemLevel) + Loc.T("."),
        BlacksmithAction.Remove => Loc.T("Đã tháo ngọc."),
        BlacksmithAction.ThanBinh => Loc.T("Ghép Thần Binh xong: món đã lên bậc chỉ số cao nhất."),
        BlacksmithAction.Dismantle => Loc.T("Phân giải xong, nhận Mảnh Vỡ Địa Cầu."),
        _ => "Xong.",
    };

    /// <summary>
    /// Level 0 stands for no gem and reads as empty, 1 to 3 are the grades from lowest to highest,
    /// and a number outside that range gives a question mark instead of failing.
    /// </summary>
    public static string GemName(int level) => level switch
    {
        0 => Loc.T("trống"),
        1 => Loc.T("mẻ"),
        2 => Loc.T("thường"),
        3 => Loc.T("lấp lánh"),
        _ => "?",
    };

    /// <summary>
    /// The quest may be null, for instance when its id is not known here. The arms that need its
    /// level, target or daily count then use a shorter sentence without numbers.
    /// </summary>
    public static string QuestRejected(QuestRejection reason, QuestDefinition? quest)
    {
        // The general word for a quest takes the place of the title, so the arms that join the
        // name in still form a whole sentence.
        var name = quest?.DisplayName ?? Loc.T("Nhiệm vụ");
        // RequiresPrevious has two ways to lack a name: no quest at all, or a quest without a
        // forerunner. The pattern covers both and leads to the general sentence. The limit on
        // active quests is read from QuestRules.MaxActive rather than written into the text.
        return reason switch
        {
            QuestRejection.UnknownQuest => Loc.T("Không có nhiệm vụ ấy."),
            QuestRejection.NotNearNpc => Loc.T("Phải đứng trước đúng người giao / nhận nhiệm vụ."),
            QuestRejection.LevelTooLow => quest == null ? Loc.T("Chưa đủ cấp.") : Loc.T("Cần đạt cấp ") + quest.NeedLevel + Loc.T("."),
            QuestRejection.RequiresPrevious => quest?.Requires is { } before
                ? Loc.T("Phải xong \"") + before.DisplayName + Loc.T("\" trước.")
                : Loc.T("Phải xong nhiệm vụ trước đã."),
            QuestRejection.AlreadyActive => name + Loc.T(" đang làm rồi."),
            QuestRejection.AlreadyCompleted => name + Loc.T(" đã xong rồi."),
            QuestRejection.NotActive => Loc.T("Bạn chưa nhận ") + name + Loc.T("."),
            QuestRejection.NotFinished => quest == null ? Loc.T("Chưa đủ số.") : Loc.T("Chưa đủ: cần ") + quest.TargetCount + " " + quest.TargetName + Loc.T("."),
            QuestRejection.TooManyActive => Loc.T("Đang làm quá nhiều nhiệm vụ (") + QuestRules.MaxActive + Loc.T("). Trả hoặc bỏ bớt."),
            QuestRejection.Dead => Loc.T("Đang nằm xuống thì không nhận trả nhiệm vụ được."),
            QuestRejection.BagFull => Loc.T("Túi không đủ chỗ cho phần thưởng — dọn túi rồi trả lại."),
            QuestRejection.NotOpen => Loc.T("Sự kiện chưa mở hoặc đã kết thúc."),
            QuestRejection.DailyLimit => quest == null
                ? Loc.T("Hôm nay đã làm đủ lượt.")
                : Loc.T("Hôm nay đã làm đủ ") + quest.RepeatPerDay + Loc.T(" lượt ") + name + Loc.T("."),
            QuestRejection.EscortBusy => Loc.T("Đang hộ tống người khác — mỗi lúc chỉ hộ tống một người."),
            QuestRejection.ChoiceInvalid => Loc.T("Chọn một món thưởng trước đã."),
            QuestRejection.WrongFaction => Loc.T("Nhiệm vụ của phe khác."),
            QuestRejection.NotHere => Loc.T("Đứng sát vật cần nhặt hơn."),
            QuestRejection.SpotEmpty => Loc.T("Chỗ này vừa nhặt — chờ một lát."),
            QuestRejection.Outgrown => name + Loc.T(" đã quá thấp so với cấp của bạn."),
            _ => Loc.T("Không làm được."),
        };
    }

    /// <summary>
    /// The seconds matter for Cooldown only. They are rounded up, so 0.2 left reads as 1 and 4.0 as
    /// 4; cutting the fraction off would announce 0 seconds while the item still has to wait.
    /// </summary>
    public static string ItemUseRejected(ItemUseRejection reason, float secondsLeft) => reason switch
    {
        ItemUseRejection.SlotChanged => Loc.T("Món ấy không còn ở chỗ cũ."),
        ItemUseRejection.NotUsable => Loc.T("Món này không dùng được."),
        ItemUseRejection.LevelTooLow => Loc.T("Chưa đủ cấp để dùng món này."),
        ItemUseRejection.Dead => Loc.T("Đang nằm xuống thì không dùng được."),
        ItemUseRejection.Cooldown => Loc.T("Còn ") + (int)MathF.Ceiling(secondsLeft) + Loc.T(" giây nữa mới dùng lại được."),
        ItemUseRejection.AlreadyFull => Loc.T("Máu và mana đang đầy."),
        ItemUseRejection.LevelCapped => Loc.T("Đã đạt cấp tối đa — đan không cộng thêm được."),
        ItemUseRejection.BagFull => Loc.T("Túi không đủ ô — dọn túi rồi mở lại (rương vẫn còn nguyên)."),
        ItemUseRejection.NothingToReset => Loc.T("Bạn chưa học chiêu nào — không có gì để tẩy."),
        ItemUseRejection.Stunned => Loc.T("Đang bị choáng — không uống bình được."),
        ItemUseRejection.Silenced => Loc.T("Đang bị câm lặng — không uống bình được."),
        ItemUseRejection.PetRosterFull => Loc.T("Sổ Pet đã đầy — thả bớt một con rồi mở trứng (trứng vẫn còn nguyên)."),
        ItemUseRejection.LevelRaceRunning => Loc.T("Đang có sự kiện đua top cấp — tạm không dùng được Kinh Nghiệm Đan."),
        ItemUseRejection.MountBookFull => Loc.T("Sổ toạ kỵ đã đầy — không nhận thêm con mới được (thẻ vẫn còn nguyên)."),
        _ => Loc.T("Không dùng được."),
    };

    /// <summary>Empty when there is nothing to say.</summary>
    public static string Dungeon(DungeonNotice notice, ushort dungeonId, int seconds)
    {
        // The name is settled before the switch because many arms use it. An id that isn't found,
        // or a catalog not yet loaded, gives the general word for a dungeon.
        var name = DungeonCatalog.IsLoaded && DungeonCatalog.Current.TryGetById(dungeonId, out var dungeon) ? dungeon.DisplayName : Loc.T("phó bản");
        // The meaning of the number in seconds depends on the notice. LeavingSoon shows it as
        // seconds, Cleared as the runs left today, and Cooldown turns it into minutes, rounded up
        // by adding 59 before the whole division: 60 gives 119 / 60 = 1, and 61 gives 120 / 60 =
        // 2. The daily limits in the Locked sentence are part of its text, so a change of those
        // limits has to be made here as well. A notice without an arm gives an empty text, which
        // callers must treat as nothing to show.
        return notice switch
        {
            DungeonNotice.UnknownDungeon => Loc.T("Dữ liệu phó bản lỗi."),
            DungeonNotice.NotNearNpc => Loc.T("Đứng gần người đưa vào phó bản hơn."),
            DungeonNotice.LevelTooLow => Loc.T("Chưa đủ cấp để vào ") + name + Loc.T("."),
            DungeonNotice.NeedParty => Loc.T("Cần tổ đội để vào phó bản."),
            DungeonNotice.Full => name + Loc.T(" của đội đã đủ người."),
            DungeonNotice.OtherMode => Loc.T("Đội đang có người trong ") + name + Loc.T(" ở độ khó kia."),
            DungeonNotice.Locked => Loc.T("Hôm nay bạn đã hết lượt ") + name + Loc.T(" ở độ khó này (bản dễ 5 lượt, bản khó 3 lượt mỗi ngày)."),
            DungeonNotice.Dead => Loc.T("Đang nằm xuống thì không vào phó bản được."),
            DungeonNotice.Escorting => Loc.T("Đang hộ tống thì không vào phó bản được."),
            DungeonNotice.LeavingSoon => seconds + Loc.T(" giây sau rời khỏi phó bản."),
            DungeonNotice.GateSealed => Loc.T("Cổng còn đóng — hạ quái giữ cổng trước."),
            DungeonNotice.NoHardMode => name + Loc.T(" không có bản khó."),
            DungeonNotice.Cleared => name + Loc.T(": đã hạ hết quái — nhận thưởng. Hôm nay còn ") + seconds + Loc.T(" lượt ở độ khó này."),
            DungeonNotice.Cooldown => name + Loc.T(": vừa xong một lượt — chờ ") + (seconds + 59) / 60 + Loc.T(" phút nữa mới vào lượt kế ở độ khó này."),
            _ => "",
        };
    }
}
