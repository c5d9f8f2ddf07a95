namespace Zor.Shared;

/// <summary>
/// The kinds of message that the client sends. The record of each names it as its <c>Opcode</c>; the few without a
/// body have none.
/// </summary>
public enum ClientOpcode : byte
{
    None, Handshake, Ping, Leave,
    MoveInput = 10,
    AttackIntent = 20, UseSkillIntent, LearnSkillIntent,
    InteractIntent = 30,
    ChatMessage = 40,
    EquipIntent = 50, UnequipIntent, RequestItemDetail, DropItemIntent,
    RequestZoneList = 60, ChangeZoneIntent,
    PartyIntent = 70, GuildIntent, PickupIntent, ClassAdvanceIntent, RequestPlayerInfo, FriendIntent,
    BuyBagSlotIntent, DuelIntent, TradeIntent, ShopIntent, BlacksmithIntent, QuestIntent, SortBagIntent,
    SwapBagIntent, UseItemIntent, LeaderboardIntent, GiftcodeIntent, BookIntent, DungeonIntent,
    WorldTravelIntent, ExchangeIntent, MailIntent, QuizIntent, EventIntent, EventRankingIntent, StorageIntent,
    ReviveIntent, SkillBarIntent, SplitBagIntent, MountIntent, DailyGiftIntent, WatchEffectsIntent,
    LootFilterIntent, RenameIntent, PetIntent, ChaosIntent, BagLockIntent, ClassChangeIntent, ScriptureIntent,
    TitleIntent,
}
