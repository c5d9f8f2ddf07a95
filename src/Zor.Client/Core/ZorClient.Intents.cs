/*
 * Turns what the panels ask for into packets: each method fills one and hands it to Send, or to
 * SendConnected for the zone requests. No method waits for an answer. Several drop a request that
 * would carry nothing, such as an id of 0, an empty text or a move onto the same slot, without
 * telling the caller. Local state changes in three places: the quest reward label, the last party
 * action and the time of the zone list request.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    // What the panels ask for, as messages. The panels themselves never send anything.

    string ServiceNpcKey => _connection.Npc.Host?.Key ?? "";

    /// <summary>
    /// Omitted or null arrays go out as empty ones, so callers name just what their action needs.
    /// </summary>
    void SendTradeIntent(TradeAction action, string target = "", byte[]? slots = null, long gold = 0, ushort[]? quantities = null) =>
        Send(new TradeIntentPacket { Action = action, TargetName = target, Gold = gold, Slots = slots ?? [], Quantities = quantities ?? [] });

    /// <summary>
    /// The NPC key is read at the moment of sending, and is empty when no NPC is hosting.
    /// </summary>
    void SendStorageIntent(StorageAction action, int slot = 0) =>
        Send(new StorageIntentPacket { Action = action, Slot = (byte)slot, NpcKey = ServiceNpcKey });

    /// <summary>
    /// The quantity is clamped before it is narrowed: 70000 goes out as 65535 and -3 as 0, where a
    /// bare cast would wrap 70000 to 4464.
    /// </summary>
    void SendShopIntent(
        ShopAction action, ItemKind kind = ItemKind.Armor, int itemId = 0, int bagSlot = 0, int quantity = 1, ShopCurrency payWith = ShopCurrency.Gold) =>
        Send(new ShopIntentPacket
        {
            Action = action,
            Kind = kind,
            ItemId = (ushort)itemId,
            BagSlot = (byte)bagSlot,
            Quantity = (ushort)Math.Clamp(quantity, 0, ushort.MaxValue),
            PayWith = payWith,
            NpcKey = ServiceNpcKey,
        });

    void SendDungeonIntent(ushort dungeonId, bool hard) => Send(new DungeonIntentPacket { DungeonId = dungeonId, Hard = hard });

    void SendQuizIntent(QuizAction action, string npcKey, byte choice, byte index) =>
        Send(new QuizIntentPacket { Action = action, NpcKey = npcKey, Choice = choice, Index = index });

    void SendQuestIntent(QuestAction action, ushort questId, byte choice)
    {
        // Only a submit made while the character has an entity opens the reward label's time
        // window, which starts at sending and not at the server's answer.
        if (MyEntityId != 0 && action == QuestAction.Submit) _character.Experience.QuestUntil = Clock.Now + RewardLabelSeconds;
        Send(new QuestIntentPacket { Action = action, QuestId = questId, Choice = choice });
    }

    void SendLeaderboardIntent(LeaderboardBoard board, byte page) => Send(new LeaderboardIntentPacket { Board = board, Page = page });

    void SendGiftcodeIntent(string code, bool confirm) => Send(new GiftcodeIntentPacket { Code = code, Confirm = confirm });

    void SendMailIntent(MailAction action, long mailId) => Send(new MailIntentPacket { Action = action, MailId = mailId });

    void SendExchangeIntent(int gems) => Send(new ExchangeIntentPacket { Gems = gems });

    void SendBookIntent(int slot, int bagSlot) => Send(new BookIntentPacket { Slot = (byte)slot, BagSlot = (byte)bagSlot });

    void SendRequestPlayerInfo(int entityId)
    {
        if (entityId != 0) Send(new RequestPlayerInfoPacket { EntityId = entityId });
    }

    void SendRequestPlayerInfoByName(string name)
    {
        if (name.Length > 0) Send(new RequestPlayerInfoPacket { Name = name });
    }

    void SendPartyIntent(PartyAction action, string? target = "")
    {
        // Noted before the packet leaves, and only with an entity in the world; the packet itself
        // is sent either way.
        if (MyEntityId != 0) _connection.LastPartyAction = action;
        Send(new PartyIntentPacket { Action = action, Target = target ?? "" });
    }

    void SendGuildIntent(GuildAction action, string? target = "") => Send(new GuildIntentPacket { Action = action, Target = target ?? "" });

    void SendFriendIntent(FriendAction action, string? target = "") => Send(new FriendIntentPacket { Action = action, Target = target ?? "" });

    void SendDuelIntent(DuelAction action, string? target = "") => Send(new DuelIntentPacket { Action = action, TargetName = target ?? "" });

    void SendClassAdvance(RoleId role)
    {
        if (!role.IsNone) Send(new ClassAdvanceIntentPacket { Role = role });
    }

    void SendBuyBagSlot() => Send(ClientOpcode.BuyBagSlotIntent);

    void SendSortBag() => Send(ClientOpcode.SortBagIntent);

    void SendLootFilter(LootFilter filter) => Send(new LootFilterIntentPacket { Filter = filter });

    void SendSplitBag(int slot, int quantity)
    {
        // Zero or less sends nothing; a larger amount is capped at 65535 so that the cast can't
        // wrap.
        if (quantity > 0) Send(new SplitBagIntentPacket { Slot = (byte)slot, Quantity = (ushort)Math.Min(quantity, ushort.MaxValue) });
    }

    void SendSwapBag(int from, int to)
    {
        if (from != to) Send(new SwapBagIntentPacket { From = (byte)from, To = (byte)to });
    }

    /// <summary>
    /// Sends the whole bar as it stands now, so change the bar first and call this afterwards.
    /// </summary>
    void SendSkillBar() => Send(new SkillBarIntentPacket { SkillIds = _character.Skills.Bar.Export() });

    void SendLearnSkill(int skillId)
    {
        if (skillId != 0) Send(new LearnSkillIntentPacket { SkillId = skillId });
    }

    void SendChat(string text)
    {
        // Channel and private target come from the chat panel at the moment of sending, not from
        // the caller.
        if (text.Length > 0) Send(new ChatMessagePacket { Channel = _character.Chat.Panel.SendChannel, Target = _character.Chat.Panel.PrivateTarget, Text = text });
    }

    // Zones are asked for as soon as there is a connection.

    void SendChangeZone(int zoneIndex) => SendConnected(new ChangeZoneIntentPacket { ZoneIndex = (ushort)zoneIndex });

    void SendRequestZoneList()
    {
        // The board is marked only if the request really went out, so a failed attempt doesn't
        // count as asked.
        if (SendConnected(new RequestZoneListPacket())) _connection.Zones.Board.MarkRequested(Clock.Now);
    }
}
