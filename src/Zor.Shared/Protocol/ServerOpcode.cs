namespace Zor.Shared;

/// <summary>
/// The kinds of message that the server sends. The values overlap with <see cref="ClientOpcode"/>: the direction
/// decides.
/// </summary>
public enum ServerOpcode : byte
{
    None, HandshakeResult, Pong, JoinWorld,
    EntitySpawn = 10, EntityDespawn, EntityState, EntityStateBatch,
    AttackResult = 20, SkillResult, StatChanged, ExperienceChanged, CharacterStats, AttackRejected, SkillList,
    SkillRejected, EffectChanged, StatChangedBatch,
    Chat = 40, ChatRejected,
    InventorySnapshot = 50, EquipRejected, ItemDetail,
    ZoneList = 60, ZoneChanged, TravelRejected,
    PartyState = 70, PartyInvite, PartyRejected, GuildState, GuildInvite, GuildRejected, GuildRoster, LootPile,
    LootPileGone, PickupRejected, ClassAdvanceRejected, PlayerInfo, GuildList, GuildApplication,
    GuildApplications, PartyApplications, FriendList, FriendRequests, FriendRejected, GuildProfile, Notice,
    PlayerInfoMissing, DuelInvite, DuelStarted, DuelEnded, DuelRejected, TradeInvite, TradeState, TradeClosed,
    TradeRejected, ShopContents, ShopRejected, BlacksmithQuote, BlacksmithResult, QuestState, QuestRejected,
    BlockList, ItemUsed, ItemUseRejected, GuildLog, GuildShop, GuildWarState, GuildWarScore, EscortState,
    Leaderboard, GiftcodeResult, BookSlots, DungeonNotice, ExchangeResult, EnemyList, MailList, MailDetail,
    MailResult, MailBadge, LiveEvents, QuizState, LootGained, EventDetail, EventResult, EventRanking,
    BuybackList, ExpBoost, DamageBoost, TopUpGiftDetail, StorageSnapshot, ReviveResult, SkillBar, MountState,
    EntityMount, DailyGiftState, TargetEffects, VipState, SkillCast, LootFilterState, TopUpStreakDetail,
    RenameResult, PetState, EntityPet, PetStrike, ChaosState, EffectDamage, BagLockState, ClassChangeResult,
    ScriptureState, TitleState, EntityTitle,
    Kick = 250,
    Error = 255,
}
