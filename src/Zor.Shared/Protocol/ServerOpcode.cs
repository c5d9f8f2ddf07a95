/*
 * Gives each server message the number that travels as its first byte: ServerPacket.Write and
 * ServerHeader.WriteHeader cast the opcode to a byte and put it in front of the fields. Both ends
 * must therefore hold the same numbers, and renumbering a member changes what the other end
 * understands. The compiler accepts two names with one value, so a new member needs a number that
 * is still free here.
 */
namespace Zor.Shared;

/// <summary>
/// The kinds of message that the server sends. The values overlap with <see cref="ClientOpcode"/>: the direction
/// decides.
/// </summary>
public enum ServerOpcode : byte
{
    None = 0, HandshakeResult = 1, Pong = 2, JoinWorld = 3,
    /// <summary>
    /// The groups up to 62 start at a multiple of ten and leave numbers free behind them, such as
    /// 14 to 19.
    /// </summary>
    EntitySpawn = 10, EntityDespawn = 11, EntityState = 12, EntityStateBatch = 13,
    AttackResult = 20, SkillResult = 21, StatChanged = 22, ExperienceChanged = 23, CharacterStats = 24,
    AttackRejected = 25, SkillList = 26, SkillRejected = 27, EffectChanged = 28, StatChangedBatch = 29,
    Chat = 40, ChatRejected = 41,
    InventorySnapshot = 50, EquipRejected = 51, ItemDetail = 52,
    ZoneList = 60, ZoneChanged = 61, TravelRejected = 62,
    /// <summary>
    /// From 70 to 155 the numbers run without a gap, so related messages can stand far apart:
    /// GuildState is 73, GuildLog 109.
    /// </summary>
    PartyState = 70, PartyInvite = 71, PartyRejected = 72, GuildState = 73, GuildInvite = 74, GuildRejected = 75,
    GuildRoster = 76, LootPile = 77, LootPileGone = 78, PickupRejected = 79, ClassAdvanceRejected = 80,
    PlayerInfo = 81, GuildList = 82, GuildApplication = 83, GuildApplications = 84, PartyApplications = 85,
    FriendList = 86, FriendRequests = 87, FriendRejected = 88, GuildProfile = 89, Notice = 90, PlayerInfoMissing = 91,
    DuelInvite = 92, DuelStarted = 93, DuelEnded = 94, DuelRejected = 95, TradeInvite = 96, TradeState = 97,
    TradeClosed = 98, TradeRejected = 99, ShopContents = 100, ShopRejected = 101, BlacksmithQuote = 102,
    BlacksmithResult = 103, QuestState = 104, QuestRejected = 105, BlockList = 106, ItemUsed = 107,
    ItemUseRejected = 108, GuildLog = 109, GuildShop = 110, GuildWarState = 111, GuildWarScore = 112,
    EscortState = 113, Leaderboard = 114, GiftcodeResult = 115, BookSlots = 116, DungeonNotice = 117,
    ExchangeResult = 118, EnemyList = 119, MailList = 120, MailDetail = 121, MailResult = 122, MailBadge = 123,
    LiveEvents = 124, QuizState = 125, LootGained = 126, EventDetail = 127, EventResult = 128, EventRanking = 129,
    BuybackList = 130, ExpBoost = 131, DamageBoost = 132, TopUpGiftDetail = 133, StorageSnapshot = 134,
    ReviveResult = 135, SkillBar = 136, MountState = 137, EntityMount = 138, DailyGiftState = 139,
    TargetEffects = 140, VipState = 141, SkillCast = 142, LootFilterState = 143, TopUpStreakDetail = 144,
    RenameResult = 145, PetState = 146, EntityPet = 147, PetStrike = 148, ChaosState = 149, EffectDamage = 150,
    BagLockState = 151, ClassChangeResult = 152, ScriptureState = 153, TitleState = 154, EntityTitle = 155,
    /// <summary>
    /// 156 to 249 are unassigned.
    /// </summary>
    Kick = 250,
    Error = 255,
}
