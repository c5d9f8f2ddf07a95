/*
 * Words a quest for the player: its tags, its objective with progress, its place, its rewards and
 * the result of an escort. Names are looked up in the catalogs by key, and a catalog that isn't
 * loaded or lacks the key yields the key itself, so these texts can be asked for at an early
 * stage. Where picks the most exact source for things to collect: the spots on the ground first,
 * then the monsters that drop them, then the general hint. A null quest gives an empty text in
 * Tags, Objective and Where.
 */
namespace Zor.Client;

public static partial class NpcFunctionText
{
    public static string CategoryName(QuestCategory category) => category switch
    {
        QuestCategory.Main => Loc.T("Chính tuyến"),
        QuestCategory.Side => Loc.T("Nhánh"),
        QuestCategory.Daily => Loc.T("Hằng ngày"),
        QuestCategory.Event => Loc.T("Sự kiện"),
        _ => "",
    };

    /// <summary>Day and month of a day number: 20251225 is 25/12.</summary>
    public static string ShortDate(int day) => day <= 0 ? "" : $"{day % 100:00}/{day / 100 % 100:00}";

    /// <summary>The quest's category, and how often and when it can be done.</summary>
    public static string Tags(QuestDefinition? quest, int timesToday)
    {
        if (quest == null) return "";
        var tags = CategoryName(quest.Category);
        if (quest.Repeatable) tags += Loc.T(" · hôm nay ") + timesToday + "/" + quest.RepeatPerDay + Loc.T(" lượt");
        // One set bound is enough to show the window. ShortDate turns a bound of 0 into nothing,
        // so that side of the dash stays blank.
        if (quest.WindowFrom != 0 || quest.WindowTo != 0) tags += " · " + ShortDate(quest.WindowFrom) + " – " + ShortDate(quest.WindowTo);
        return tags;
    }

    /// <summary>
    /// A kind that is neither weapon nor goods is looked up among the items. IsLoaded is tested
    /// before Current in each case, so an unloaded catalog is not touched.
    /// </summary>
    public static string RewardName(QuestRewardItem? reward)
    {
        if (reward == null) return "";
        var name = reward.Kind switch
        {
            ItemKind.Weapon => WeaponCatalog.IsLoaded && WeaponCatalog.Current.TryGet(reward.Key, out var weapon) ? weapon.DisplayName : reward.Key,
            ItemKind.Goods => GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGet(reward.Key, out var goods) ? goods.DisplayName : reward.Key,
            _ => ItemCatalog.IsLoaded && ItemCatalog.Current.TryGet(reward.Key, out var item) ? item.DisplayName : reward.Key,
        };
        // A single piece gets no number; three read as "name ×3".
        return reward.Count >= 2 ? name + " ×" + reward.Count : name;
    }

    /// <summary>Empty while the escort goes on.</summary>
    public static string EscortOutcomeText(EscortOutcome outcome, string npcName) => outcome switch
    {
        EscortOutcome.Arrived => npcName + Loc.T(" đã tới nơi an toàn — về trả nhiệm vụ."),
        EscortOutcome.NpcDied => Loc.T("Hộ tống thất bại: ") + npcName + Loc.T(" đã ngã xuống."),
        EscortOutcome.TimeUp => Loc.T("Hộ tống thất bại: quá giờ."),
        EscortOutcome.TooFar => Loc.T("Hộ tống thất bại: bạn bỏ ") + npcName + Loc.T(" lại quá xa."),
        EscortOutcome.OwnerDied => Loc.T("Hộ tống thất bại: bạn đã ngã xuống."),
        EscortOutcome.Abandoned => Loc.T("Đã bỏ hộ tống."),
        EscortOutcome.Left => Loc.T("Hộ tống thất bại: bạn đã rời đi."),
        _ => "",
    };

    /// <summary>What is to be done, and how much of it is.</summary>
    public static string Objective(QuestDefinition? quest, int progress)
    {
        if (quest == null) return "";
        // Progress may run past the target: 12 of 10 is shown as 10/10.
        var shown = Math.Min(progress, quest.TargetCount);
        // Escort and Explore read progress as a yes or no, where anything above 0 means arrived,
        // and Talk ignores it. The kinds without a case of their own are worded as a hunt with a
        // count.
        return quest.Kind switch
        {
            QuestKind.Collect => Loc.T("Nhặt ") + quest.TargetName + " " + shown + "/" + quest.TargetCount,
            QuestKind.Escort when shown > 0 => Loc.T("Đã hộ tống ") + quest.TargetName + Loc.T(" tới nơi"),
            QuestKind.Escort => Loc.T("Hộ tống ") + quest.TargetName + " (" + quest.EscortMinutes + Loc.T(" phút)"),
            QuestKind.Talk => Loc.T("Gặp ") + NpcName(quest.SubmitKey),
            QuestKind.Explore => (shown > 0 ? Loc.T("Đã tới ") : Loc.T("Tới ")) + quest.TargetName,
            _ => Loc.T("Giết ") + quest.TargetName + " " + shown + "/" + quest.TargetCount,
        };
    }

    /// <summary>
    /// The key stands in for a name that can't be found, so the player still reads something.
    /// </summary>
    public static string NpcName(string key) => NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(key, out var npc) ? npc.DisplayName : key;

    /// <summary>
    /// A missing key gives an empty text, unlike an unknown one, which is shown as it is.
    /// </summary>
    public static string MapName(string? key) =>
        string.IsNullOrEmpty(key) ? "" : MapCatalog.IsLoaded && MapCatalog.Current.TryGet(key, out var map) ? map.DisplayName : key;

    public static string At(string mapKey, double x, double y) => MapName(mapKey) + " " + Point(x, y);

    /// <summary>Where the quest is done; empty when nobody says.</summary>
    public static string Where(QuestDefinition? quest) => quest?.Kind switch
    {
        null => "",
        QuestKind.Collect when quest.Spots.Count > 0 => Spots(quest),
        QuestKind.Collect when quest.Drops.Count > 0 => Loc.T("Đánh quái") + Hint(quest, Loc.T(" ở ")) + Loc.T(" để rơi ") + quest.TargetName
            + Loc.T(" (tỉ lệ rơi ") + Math.Round(quest.Drops[0].Odds * 100) + "%)",
        QuestKind.Collect => Hint(quest, Loc.T("Nhặt ở ")),
        QuestKind.Escort => quest.EscortMap.Length == 0 ? "" : Loc.T("Đưa tới ") + At(quest.EscortMap, quest.EscortX, quest.EscortY),
        QuestKind.Talk => NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(quest.SubmitKey, out var npc)
            ? Loc.T("Gặp ") + npc.DisplayName + Loc.T(" ở ") + At(npc.MapKey, npc.X, npc.Y)
            : "",
        QuestKind.Explore => Hint(quest, Loc.T("Đi tới ")),
        _ => Hint(quest, Loc.T("Bãi quái ở ")),
    };

    /// <summary>
    /// The casts cut off the fraction instead of rounding: 12.9 becomes 12 and -3.7 becomes -3.
    /// </summary>
    static string Point(double x, double y) => $"({(int)x}, {(int)y})";

    /// <summary>
    /// The lead belongs to the hint, so it is dropped along with it and no half sentence remains.
    /// </summary>
    static string Hint(QuestDefinition quest, string lead) => quest.HasHint ? lead + At(quest.HintMap, quest.HintX, quest.HintY) : "";

    /// <summary>Every place to pick something up; their map is named once when it is the same.</summary>
    static string Spots(QuestDefinition quest)
    {
        // There must be at least one spot, as the first one names the map below; Where checks the
        // count before it calls this.
        var spots = quest.Spots;
        var oneMap = spots.All(spot => spot.MapKey == spots[0].MapKey);
        // With the map already named in front, a spot needs only its point, such as "(10, 20)". If
        // the maps differ, each spot carries its own map name.
        var places = spots.Select(spot => oneMap ? Point(spot.X, spot.Y) : At(spot.MapKey, spot.X, spot.Y));
        // The respawn note appears only for a time above 0.
        return Loc.T("Nhặt dưới đất") + (oneMap ? Loc.T(" ở ") + MapName(spots[0].MapKey) : "")
            + " — " + spots.Count + Loc.T(" chỗ: ") + string.Join(" · ", places)
            + (quest.SpotRespawnSeconds > 0 ? Loc.T(" (nhặt xong ") + quest.SpotRespawnSeconds + Loc.T(" giây mọc lại)") : "");
    }
}
