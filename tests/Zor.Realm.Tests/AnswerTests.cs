/*
 * Holds a table of client messages with the opcodes that have to come back for each, and plays it
 * against a running realm with a single player. The test first waits for the state that a player
 * is told on entering. Then it goes through the table from top to bottom, forgetting older
 * messages before each question. At the end it compares the opcodes that were sent with the whole
 * ClientOpcode enum, so the table can't fall behind the protocol unnoticed.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>Windows of the client wait for these answers; a message that goes unanswered leaves one waiting for ever.</summary>
public class AnswerTests
{
    /// <summary>
    /// The rows share one player and one world, so their order is part of the test. The swap moves
    /// slot 0 to slot 5 before the split asks for slot 5, /go comes before the shop is opened, and
    /// the confirmed gift code, which is answered with a MailBadge, comes before mail 1 is opened
    /// and claimed. Put a new row where the state left by the rows above still gives the expected
    /// answer, and think of the rows below. Many rows ask for something impossible on purpose, such
    /// as bag slot 99, because a refusal is an answer too.
    /// </summary>
    static readonly (Action<TestPlayer> Ask, ServerOpcode[] Answers)[] Contract =
    [
        (p => p.Send(new RequestZoneListPacket()), [ServerOpcode.ZoneList]),
        (p => p.Send(new ChangeZoneIntentPacket { ZoneIndex = 9 }), [ServerOpcode.TravelRejected]),
        (p => p.Send(new WorldTravelIntentPacket()), [ServerOpcode.TravelRejected]),
        (p => p.Send(new DungeonIntentPacket { DungeonId = 9 }), [ServerOpcode.DungeonNotice]),
        (p => p.Send(new ChatMessagePacket { Text = "xin chào" }), [ServerOpcode.Chat]),
        (p => p.Send(new ChatMessagePacket { Channel = ChatChannel.System, Text = "lừa" }), [ServerOpcode.ChatRejected]),
        (p => p.Send(new LearnSkillIntentPacket { SkillId = 2001 }), [ServerOpcode.SkillRejected]),
        (p => p.Send(new UseSkillIntentPacket { SkillId = 1001 }), [ServerOpcode.SkillRejected]),
        (p => p.Send(new EquipIntentPacket { BagSlot = 99 }), [ServerOpcode.EquipRejected]),
        (p => p.Send(new UnequipIntentPacket { EquipSlot = 4 }), [ServerOpcode.InventorySnapshot, ServerOpcode.CharacterStats]),
        (p => p.Send(new RequestItemDetailPacket { Slot = 200 }), [ServerOpcode.ItemDetail]),
        (p => p.Send(new DropItemIntentPacket { BagSlot = 0, Quantity = 1 }), [ServerOpcode.InventorySnapshot]),
        (p => p.Send(new SwapBagIntentPacket { From = 0, To = 5 }), [ServerOpcode.InventorySnapshot]),
        (p => p.Send(new SplitBagIntentPacket { Slot = 5, Quantity = 1 }), [ServerOpcode.InventorySnapshot]),
        (p => p.Send(ClientOpcode.SortBagIntent), [ServerOpcode.InventorySnapshot]),
        (p => p.Send(ClientOpcode.BuyBagSlotIntent), [ServerOpcode.EquipRejected]),
        (p => p.Send(new PickupIntentPacket { PileId = 7 }), [ServerOpcode.PickupRejected]),
        (p => p.Send(new PartyIntentPacket { Action = PartyAction.Leave }), [ServerOpcode.PartyRejected]),
        (p => p.Send(new GuildIntentPacket { Action = GuildAction.RequestList }), [ServerOpcode.GuildList]),
        (p => p.Send(new GuildIntentPacket { Action = GuildAction.Create, Target = "Bang" }), [ServerOpcode.GuildRejected]),
        (p => p.Send(new FriendIntentPacket { Action = FriendAction.RequestPending }), [ServerOpcode.FriendRequests]),
        (p => p.Send(new FriendIntentPacket { Action = FriendAction.RequestEnemies }), [ServerOpcode.EnemyList]),
        (p => p.Send(new RequestPlayerInfoPacket { EntityId = p.EntityId }), [ServerOpcode.PlayerInfo]),
        (p => p.Send(new RequestPlayerInfoPacket { Name = "Không Có" }), [ServerOpcode.PlayerInfoMissing]),
        (p => p.Send(new ClassAdvanceIntentPacket()), [ServerOpcode.ClassAdvanceRejected]),
        (p => p.Send(new ClassChangeIntentPacket()), [ServerOpcode.ClassChangeResult]),
        (p => p.Send(new DuelIntentPacket { Action = DuelAction.Surrender }), [ServerOpcode.DuelRejected]),
        (p => p.Send(new TradeIntentPacket { Action = TradeAction.Confirm }), [ServerOpcode.TradeRejected]),
        (p => p.Say("/go ManTocThon 21 27"), [ServerOpcode.ZoneChanged, ServerOpcode.EntitySpawn]),
        (p => p.Send(new ShopIntentPacket { Action = ShopAction.Open, NpcKey = "ThanYMan" }), [ServerOpcode.ShopContents, ServerOpcode.BuybackList]),
        (p => p.Send(new ShopIntentPacket { Action = ShopAction.Buy, NpcKey = "X" }), [ServerOpcode.ShopRejected]),
        (p => p.Send(new BlacksmithIntentPacket { Action = BlacksmithAction.Quote, Slot = 99 }), [ServerOpcode.BlacksmithQuote]),
        (p => p.Send(new BlacksmithIntentPacket { Action = BlacksmithAction.Drill }), [ServerOpcode.BlacksmithResult]),
        (p => p.Send(new QuestIntentPacket { Action = QuestAction.Accept, QuestId = 99 }), [ServerOpcode.QuestRejected]),
        (p => p.Send(new UseItemIntentPacket { GoodsId = 99 }), [ServerOpcode.ItemUseRejected]),
        (p => p.Send(new LeaderboardIntentPacket()), [ServerOpcode.Leaderboard]),
        (p => p.Send(new GiftcodeIntentPacket { Code = "mirkol" }), [ServerOpcode.GiftcodeResult]),
        (p => p.Send(new GiftcodeIntentPacket { Code = "mirkol", Confirm = true }), [ServerOpcode.GiftcodeResult, ServerOpcode.MailBadge]),
        (p => p.Send(new MailIntentPacket { Action = MailAction.List }), [ServerOpcode.MailList]),
        (p => p.Send(new MailIntentPacket { Action = MailAction.Open, MailId = 1 }), [ServerOpcode.MailDetail]),
        (p => p.Send(new MailIntentPacket { Action = MailAction.Claim, MailId = 1 }), [ServerOpcode.MailResult, ServerOpcode.InventorySnapshot]),
        (p => p.Send(new BookIntentPacket { BagSlot = 99 }), [ServerOpcode.BookSlots]),
        (p => p.Send(new ExchangeIntentPacket { Gems = 1 }), [ServerOpcode.ExchangeResult, ServerOpcode.InventorySnapshot]),
        (p => p.Send(new QuizIntentPacket { Action = QuizAction.Start, NpcKey = "OngDoLong" }), [ServerOpcode.QuizState]),
        (p => p.Send(new EventIntentPacket()), [ServerOpcode.EventResult]),
        (p => p.Send(new EventRankingIntentPacket()), [ServerOpcode.EventRanking]),
        (p => p.Send(new StorageIntentPacket { NpcKey = "ThuKhoLong" }), [ServerOpcode.StorageSnapshot]),
        (p => p.Send(new ReviveIntentPacket { Choice = ReviveChoice.Town }), [ServerOpcode.ReviveResult]),
        (p => p.Send(new MountIntentPacket { Action = MountAction.Ride }), [ServerOpcode.MountState]),
        (p => p.Send(new DailyGiftIntentPacket { Kind = DailyGiftKind.Attendance }), [ServerOpcode.DailyGiftState, ServerOpcode.MailBadge]),
        (p => p.Send(new WatchEffectsIntentPacket { EntityId = p.EntityId }), [ServerOpcode.TargetEffects]),
        (p => p.Send(new LootFilterIntentPacket()), [ServerOpcode.LootFilterState]),
        (p => p.Send(new RenameIntentPacket { Name = "Tên Khác" }), [ServerOpcode.RenameResult]),
        (p => p.Send(new PetIntentPacket { Action = PetAction.Carry }), [ServerOpcode.PetState]),
        (p => p.Send(new ChaosIntentPacket { Action = ChaosAction.Search }), [ServerOpcode.ChaosState]),
        (p => p.Send(new BagLockIntentPacket { Action = BagLockAction.Query }), [ServerOpcode.BagLockState]),
        (p => p.Send(new ScriptureIntentPacket()), [ServerOpcode.ScriptureState]),
        (p => p.Send(new TitleIntentPacket { Action = TitleAction.Select, Title = 1 }), [ServerOpcode.TitleState]),
        (p => p.Send(new AttackIntentPacket { TargetEntityId = p.EntityId }), []),
        (p => p.Send(new SkillBarIntentPacket { SkillIds = [1001] }), []),
    ];

    /// <summary>
    /// What a player has to be told on entering, before asking for anything. Several of these
    /// opcodes, such as InventorySnapshot and MailBadge, are also answers in the table, so they are
    /// waited for here first and can't be mistaken for answers later.
    /// </summary>
    static readonly ServerOpcode[] InitialState =
    [
        ServerOpcode.EntitySpawn, ServerOpcode.StatChanged, ServerOpcode.CharacterStats, ServerOpcode.ExperienceChanged,
        ServerOpcode.SkillBar, ServerOpcode.SkillList, ServerOpcode.InventorySnapshot, ServerOpcode.EffectChanged,
        ServerOpcode.QuestState, ServerOpcode.PartyState, ServerOpcode.GuildState, ServerOpcode.GuildWarState,
        ServerOpcode.FriendList, ServerOpcode.FriendRequests, ServerOpcode.BlockList, ServerOpcode.MountState,
        ServerOpcode.PetState, ServerOpcode.TitleState, ServerOpcode.ScriptureState, ServerOpcode.ChaosState,
        ServerOpcode.BookSlots, ServerOpcode.LootFilterState, ServerOpcode.BagLockState, ServerOpcode.VipState,
        ServerOpcode.DailyGiftState, ServerOpcode.MailBadge, ServerOpcode.LiveEvents, ServerOpcode.EventDetail,
        ServerOpcode.TopUpGiftDetail, ServerOpcode.TopUpStreakDetail,
    ];

    /// <summary>
    /// One test covers both entering and asking, because the check at its end needs the opcodes
    /// sent over the whole run by the same player.
    /// </summary>
    [Fact]
    public async Task EnteringTellsEverythingAndEveryMessageIsAnswered()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Hỏi");
        // The opcodes are awaited one after another, so a missing one stops the test here, before
        // the table is begun.
        foreach (var opcode in InitialState) await player.Next(opcode);

        foreach (var (ask, answers) in Contract)
        {
            // Without this an old message could pass for the answer. Drop, swap, split and sort
            // stand in a row and are each answered by an InventorySnapshot, so one left over from
            // the drop might satisfy the swap.
            player.Forget();
            ask(player);
            // A row with several answers waits for them in turn. A row with an empty list, like
            // the attack and the skill bar, waits for nothing and stands in the table only so that
            // its opcode counts as sent.
            foreach (var answer in answers) await player.Next(answer);
        }

        // Every kind of message that a client sends must be in the table; movement has a test of its own.
        var asked = player.SentOpcodes;
        // Except keeps the order of the enum, so the expected opcodes are listed in that order.
        // The comparison is exact in both directions: a new ClientOpcode without a row turns up as
        // an extra element and fails the test, and a row added for one of these five, say Ping,
        // fails it until that opcode is taken off this list.
        Assert.Equal(
            [ClientOpcode.None, ClientOpcode.Ping, ClientOpcode.Leave, ClientOpcode.MoveInput, ClientOpcode.InteractIntent],
            Enum.GetValues<ClientOpcode>().Except(asked));
        // The realm's log has to be empty after the whole run, so a question that was answered but
        // also left a line in the log still fails the test.
        Assert.Equal("", realm.Log);
    }
}
