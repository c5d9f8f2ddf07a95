namespace Zor.Shared;

/// <summary>
/// The kinds of message that the client sends. The record of each names it as its <c>Opcode</c>; the few without a
/// body have none.
/// </summary>
public enum ClientOpcode : byte
{
    None = 0, Handshake = 1, Ping = 2, Leave = 3,
    MoveInput = 10,
    AttackIntent = 20, UseSkillIntent = 21, LearnSkillIntent = 22,
    InteractIntent = 30,
    ChatMessage = 40,
    EquipIntent = 50, UnequipIntent = 51, RequestItemDetail = 52, DropItemIntent = 53,
    RequestZoneList = 60, ChangeZoneIntent = 61,
    PartyIntent = 70, GuildIntent = 71, PickupIntent = 72, ClassAdvanceIntent = 73, RequestPlayerInfo = 74,
    FriendIntent = 75, BuyBagSlotIntent = 76, DuelIntent = 77, TradeIntent = 78, ShopIntent = 79,
    BlacksmithIntent = 80, QuestIntent = 81, SortBagIntent = 82, SwapBagIntent = 83, UseItemIntent = 84,
    LeaderboardIntent = 85, GiftcodeIntent = 86, BookIntent = 87, DungeonIntent = 88, WorldTravelIntent = 89,
    ExchangeIntent = 90, MailIntent = 91, QuizIntent = 92, EventIntent = 93, EventRankingIntent = 94,
    StorageIntent = 95, ReviveIntent = 96, SkillBarIntent = 97, SplitBagIntent = 98, MountIntent = 99,
    DailyGiftIntent = 100, WatchEffectsIntent = 101, LootFilterIntent = 102, RenameIntent = 103, PetIntent = 104,
    ChaosIntent = 105, BagLockIntent = 106, ClassChangeIntent = 107, ScriptureIntent = 108, TitleIntent = 109,
}
