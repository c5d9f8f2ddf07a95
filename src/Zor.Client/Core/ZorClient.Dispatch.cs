/*
 * Turns messages of the game server into changes of the client's state. PollTransport hands
 * HandlePacket to the transport; it reads the opcode byte, then lets one case read the rest
 * through the same reader and pass the result to an Apply, Read or Show method, or straight to
 * state held by _connection or _character. Nothing is caught here: an exception leaves
 * HandlePacket, and PollTransport gives it to ReportPacketFailure, which logs or only shows it.
 * ReadRows is the shared way to fill a list from a counted run of rows.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>
    /// Func can't carry a ref parameter, so rows need a delegate of their own. The ref lets each
    /// row begin where the one before it stopped reading.
    /// </summary>
    delegate T RowReader<out T>(ref PacketReader reader);

    /// <summary>Kinds of broken messages that the log knows of.</summary>
    readonly HashSet<string> _reportedFailures = [];

    /// <summary>
    /// Every message of the game server comes in here, in order. While the handshake is open anybody could send an unsealed
    /// message, so only its answer is believed without a seal. Unknown kinds are ignored.
    /// </summary>
    void HandlePacket(ArraySegment<byte> packet, bool isSealed)
    {
        // One reader serves the whole message and goes on by ref, so whatever is read here is
        // already consumed for the method that gets it next. The order of reads has to match the
        // order in the message.
        var reader = new PacketReader(packet);
        // The first byte names the kind and must be read before any body. The cast accepts a byte
        // that no member of the enum has; such a value simply matches no case below.
        var opcode = (ServerOpcode)reader.ReadByte();
        // Checked before any of the body is read. An unsealed Kick, for example, ends here: no
        // reason is parsed, no case runs, and the purchases at the end of the method don't hear of
        // it either.
        if (!isSealed && opcode != ServerOpcode.HandshakeResult) return;
        // There is no default case, so an opcode without an entry changes nothing in the switch
        // but still reaches the purchase check below it. A new kind of message needs its own line
        // here to have an effect.
        switch (opcode)
        {
            // Session.
            case ServerOpcode.HandshakeResult: ApplyHandshakeResult(HandshakeResultPacket.Read(ref reader)); break;
            // Nothing is read after the opcode: the arrival itself is all that ApplyPong gets.
            case ServerOpcode.Pong: ApplyPong(); break;
            case ServerOpcode.Kick: ApplyKick(KickPacket.Read(ref reader).Reason); break;
            // The text is read straight from the reader without a packet type. It only replaces
            // the status line, after a translated prefix; this case doesn't touch the connection
            // or the screen.
            case ServerOpcode.Error: _status = Loc.T("server báo lỗi: ") + reader.ReadString(); break;

            // World.
            case ServerOpcode.EntitySpawn: ApplySpawn(EntitySpawnPacket.Read(ref reader)); break;
            case ServerOpcode.EntityDespawn: ApplyDespawn(EntityDespawnPacket.Read(ref reader)); break;
            case ServerOpcode.EntityState: ApplyEntityState(EntityStatePacket.Read(ref reader)); break;
            // Methods that take the reader by ref parse the body themselves instead of getting a
            // finished packet. They must read header and rows in the order of the message, since
            // nothing here checks how much they consumed.
            case ServerOpcode.EntityStateBatch: ReadEntityStates(ref reader); break;
            case ServerOpcode.EntityMount: ApplyEntityMount(EntityMountPacket.Read(ref reader)); break;
            case ServerOpcode.EntityPet: ApplyEntityPet(EntityPetPacket.Read(ref reader)); break;
            case ServerOpcode.EntityTitle: ApplyEntityTitle(EntityTitlePacket.Read(ref reader)); break;
            case ServerOpcode.ZoneList: ReadZoneList(ref reader); break;
            case ServerOpcode.ZoneChanged: ApplyZoneChanged(ZoneChangedPacket.Read(ref reader)); break;
            case ServerOpcode.TravelRejected: ApplyTravelRejected(TravelRejectedPacket.Read(ref reader)); break;
            case ServerOpcode.LootPile: ReadLootPile(ref reader); break;
            // The pile is taken out of the connection's ground loot directly by its id; no other
            // field of the message is used.
            case ServerOpcode.LootPileGone: _connection.GroundLoot.Piles.Remove(LootPileGonePacket.Read(ref reader).PileId); break;
            // Refusals like this one are only turned into a text for the player. This line takes
            // back nothing that the client may have shown or changed when it sent the request.
            case ServerOpcode.PickupRejected: ShowNotice(DescribePickup(PickupRejectedPacket.Read(ref reader).Reason)); break;
            case ServerOpcode.LootGained: ShowLootGained(LootGainedPacket.Read(ref reader)); break;
            case ServerOpcode.DungeonNotice: ApplyDungeonNotice(DungeonNoticePacket.Read(ref reader)); break;

            // Fighting.
            case ServerOpcode.AttackResult: ApplyAttack(AttackResultPacket.Read(ref reader)); break;
            case ServerOpcode.AttackRejected: ShowNotice(Describe(AttackRejectedPacket.Read(ref reader).Reason)); break;
            case ServerOpcode.SkillResult: ReadSkillResult(ref reader); break;
            case ServerOpcode.SkillCast: OnSkillCast(SkillCastPacket.Read(ref reader)); break;
            case ServerOpcode.SkillRejected: ApplySkillRejected(SkillRejectedPacket.Read(ref reader)); break;
            case ServerOpcode.StatChanged: ApplyStats(StatChangedPacket.Read(ref reader)); break;
            case ServerOpcode.StatChangedBatch: ReadStats(ref reader); break;
            case ServerOpcode.EffectDamage: ApplyEffectDamage(EffectDamagePacket.Read(ref reader)); break;
            case ServerOpcode.PetStrike: ApplyPetStrike(PetStrikePacket.Read(ref reader)); break;
            // Goes straight to the connection's effects, whereas TargetEffects below passes
            // through a method of the client. To follow a change of state, start from the object
            // named in the case, as not every kind has an Apply method in this class.
            case ServerOpcode.EffectChanged: _connection.Effects.Apply(EffectListPacket.Read(ref reader)); break;
            case ServerOpcode.TargetEffects: ApplyTargetEffects(TargetEffectsPacket.Read(ref reader)); break;
            case ServerOpcode.ExpBoost: ApplyExpBoost(ExpBoostPacket.Read(ref reader)); break;
            case ServerOpcode.DamageBoost: ApplyDamageBoost(DamageBoostPacket.Read(ref reader)); break;
            case ServerOpcode.ReviveResult: ApplyReviveResult(ReviveResultPacket.Read(ref reader)); break;

            // The own character.
            case ServerOpcode.ExperienceChanged: ApplyExperience(ExperienceChangedPacket.Read(ref reader)); break;
            case ServerOpcode.CharacterStats: ApplyCharacterStats(CharacterStatsPacket.Read(ref reader)); break;
            case ServerOpcode.SkillList: ReadSkillList(ref reader); break;
            // Only the ids are handed on, so ApplySkillBar has to find everything else about a
            // skill from other state.
            case ServerOpcode.SkillBar: ApplySkillBar(SkillBarPacket.Read(ref reader).SkillIds); break;
            case ServerOpcode.ClassAdvanceRejected: ApplyClassAdvanceRejected(ClassAdvanceRejectedPacket.Read(ref reader).Reason); break;
            case ServerOpcode.ClassChangeResult: ApplyClassChange(ClassChangeResultPacket.Read(ref reader)); break;
            case ServerOpcode.ScriptureState: ApplyScriptureState(ScriptureStatePacket.Read(ref reader)); break;
            case ServerOpcode.BookSlots: ApplyBooks(BookSlotsPacket.Read(ref reader)); break;
            case ServerOpcode.MountState: ApplyMountState(MountStatePacket.Read(ref reader)); break;
            case ServerOpcode.PetState: ApplyPetState(PetStatePacket.Read(ref reader)); break;
            case ServerOpcode.TitleState: ApplyTitleState(TitleStatePacket.Read(ref reader)); break;
            case ServerOpcode.ChaosState: ApplyChaosState(ChaosStatePacket.Read(ref reader)); break;
            case ServerOpcode.VipState: ApplyVipState(VipStatePacket.Read(ref reader)); break;
            case ServerOpcode.RenameResult: ApplyRenameResult(RenameResultPacket.Read(ref reader)); break;

            // Items and NPC services.
            case ServerOpcode.InventorySnapshot: ReadInventory(ref reader); break;
            case ServerOpcode.EquipRejected: ShowNotice(Describe(EquipRejectedPacket.Read(ref reader).Reason)); break;
            case ServerOpcode.ItemUsed: ApplyItemUsed(ItemUsedPacket.Read(ref reader)); break;
            case ServerOpcode.ItemUseRejected: ApplyItemUseRejected(ItemUseRejectedPacket.Read(ref reader)); break;
            case ServerOpcode.ItemDetail: ApplyItemDetail(ItemDetailPacket.Read(ref reader)); break;
            case ServerOpcode.ShopContents: ApplyShopContents(ShopContentsPacket.Read(ref reader)); break;
            case ServerOpcode.ShopRejected: ShowNotice(NpcFunctionText.ShopRejected(ShopRejectedPacket.Read(ref reader).Reason)); break;
            // Fills the same Shop object of the connection that other shop code works with, but
            // through SetBuyback, and with the entries alone.
            case ServerOpcode.BuybackList: _connection.Shop.SetBuyback(BuybackListPacket.Read(ref reader).Entries); break;
            case ServerOpcode.BlacksmithQuote: _connection.Smith.Apply(BlacksmithQuotePacket.Read(ref reader)); break;
            case ServerOpcode.BlacksmithResult: ApplyBlacksmithResult(BlacksmithResultPacket.Read(ref reader)); break;
            case ServerOpcode.StorageSnapshot: ReadStorage(ref reader); break;
            case ServerOpcode.BagLockState: ApplyBagLockState(BagLockStatePacket.Read(ref reader)); break;
            // The filter sits on _character, not on _connection, and is taken from the server's
            // message, so what the server last sent is what this state is given.
            case ServerOpcode.LootFilterState: _character.LootFilter.Apply(LootFilterStatePacket.Read(ref reader).Filter); break;

            // People.
            case ServerOpcode.Chat: ApplyChat(ChatBroadcastPacket.Read(ref reader)); break;
            case ServerOpcode.ChatRejected: ApplyChatRejected(ChatRejectedPacket.Read(ref reader)); break;
            case ServerOpcode.Notice: AddNotice(NoticePacket.Read(ref reader)); break;
            case ServerOpcode.PlayerInfo: ReadPlayerInfo(ref reader); break;
            case ServerOpcode.PlayerInfoMissing: ApplyPlayerInfoMissing(PlayerInfoMissingPacket.Read(ref reader).Name); break;
            case ServerOpcode.PartyState: ReadParty(ref reader); break;
            case ServerOpcode.PartyInvite: ApplyPartyInvite(PartyInvitePacket.Read(ref reader).FromName); break;
            case ServerOpcode.PartyRejected: ApplyPartyRejected(PartyRejectedPacket.Read(ref reader).Reason); break;
            case ServerOpcode.PartyApplications: ReadPartyApplications(ref reader); break;
            case ServerOpcode.GuildState: ApplyGuildState(GuildStatePacket.Read(ref reader)); break;
            case ServerOpcode.GuildInvite: ApplyGuildInvite(GuildInvitePacket.Read(ref reader)); break;
            case ServerOpcode.GuildRejected: ShowNotice(SocialText.Describe(GuildRejectedPacket.Read(ref reader).Reason)); break;
            case ServerOpcode.GuildRoster: ReadGuildRoster(ref reader); break;
            case ServerOpcode.GuildList: ReadGuildList(ref reader); break;
            case ServerOpcode.GuildApplication: ApplyGuildApplication(GuildApplicationPacket.Read(ref reader)); break;
            case ServerOpcode.GuildApplications: ReadGuildApplications(ref reader); break;
            case ServerOpcode.GuildProfile: ReadGuildProfile(ref reader); break;
            case ServerOpcode.GuildLog: ReadGuildLog(ref reader); break;
            case ServerOpcode.GuildShop: _character.Social.ApplyGuildShop(GuildShopPacket.Read(ref reader)); break;
            // Clock.Now is read while the message is applied, so the war state gets the client's
            // own time of arrival together with the packet. A message that waited for a later
            // frame is stamped with that later time.
            case ServerOpcode.GuildWarState: _character.Social.ApplyWarState(GuildWarStatePacket.Read(ref reader), Clock.Now); break;
            case ServerOpcode.GuildWarScore: ApplyWarScore(GuildWarScorePacket.Read(ref reader)); break;
            case ServerOpcode.FriendList: ReadFriendList(ref reader); break;
            case ServerOpcode.FriendRequests: ReadFriendRequests(ref reader); break;
            case ServerOpcode.FriendRejected: ShowNotice(DescribeFriend(FriendRejectedPacket.Read(ref reader).Reason)); break;
            case ServerOpcode.EnemyList: ReadEnemyList(ref reader); break;
            case ServerOpcode.BlockList: ReadBlockList(ref reader); break;
            case ServerOpcode.DuelInvite: ApplyDuelInvite(DuelInvitePacket.Read(ref reader).FromName); break;
            case ServerOpcode.DuelStarted: ApplyDuelStarted(DuelStartedPacket.Read(ref reader)); break;
            case ServerOpcode.DuelEnded: ApplyDuelEnded(DuelEndedPacket.Read(ref reader)); break;
            case ServerOpcode.DuelRejected: ApplyDuelRejected(DuelRejectedPacket.Read(ref reader)); break;
            case ServerOpcode.TradeInvite: ApplyTradeInvite(TradeInvitePacket.Read(ref reader).FromName); break;
            // The running trade is updated directly, while invitation, end and refusal go through
            // methods of the client.
            case ServerOpcode.TradeState: _connection.Trade.Apply(TradeStatePacket.Read(ref reader)); break;
            case ServerOpcode.TradeClosed: ApplyTradeClosed(TradeClosedPacket.Read(ref reader)); break;
            case ServerOpcode.TradeRejected: ApplyTradeRejected(TradeRejectedPacket.Read(ref reader)); break;

            // Quests, events and services.
            case ServerOpcode.QuestState: ApplyQuestState(QuestStatePacket.Read(ref reader)); break;
            case ServerOpcode.QuestRejected: ApplyQuestRejected(QuestRejectedPacket.Read(ref reader)); break;
            case ServerOpcode.Leaderboard: _connection.Leaderboard.Apply(LeaderboardPacket.Read(ref reader)); break;
            case ServerOpcode.GiftcodeResult: ApplyGiftcodeResult(GiftcodeResultPacket.Read(ref reader)); break;
            case ServerOpcode.ExchangeResult: ApplyExchangeResult(ExchangeResultPacket.Read(ref reader)); break;
            // List and detail go directly to the connection's mail state through two separate
            // methods; the result of a mail action and the badge go through the client instead.
            case ServerOpcode.MailList: _connection.Mail.ApplyList(MailListPacket.Read(ref reader)); break;
            case ServerOpcode.MailDetail: _connection.Mail.ApplyDetail(MailDetailPacket.Read(ref reader)); break;
            case ServerOpcode.MailResult: ApplyMailResult(MailResultPacket.Read(ref reader)); break;
            case ServerOpcode.MailBadge: ApplyMailBadge(MailBadgePacket.Read(ref reader)); break;
            case ServerOpcode.LiveEvents: ApplyLiveEvents(LiveEventsPacket.Read(ref reader)); break;
            case ServerOpcode.QuizState: ApplyQuizState(QuizStatePacket.Read(ref reader)); break;
            case ServerOpcode.DailyGiftState: ApplyDailyGifts(DailyGiftStatePacket.Read(ref reader)); break;

            case ServerOpcode.EscortState: ApplyEscort(EscortStatePacket.Read(ref reader)); break;
            case ServerOpcode.EventDetail: ApplyEventDetail(EventDetailPacket.Read(ref reader)); break;
            case ServerOpcode.EventResult: ApplyEventResult(EventResultPacket.Read(ref reader)); break;
            case ServerOpcode.EventRanking: _connection.Events.Panel.Apply(EventRankingPacket.Read(ref reader)); break;
            // Both top-up details go to an Apply on the character's events, where the type of the
            // packet tells them apart. The ranking above goes to the event panel of the connection
            // instead.
            case ServerOpcode.TopUpGiftDetail: _character.Events.Apply(TopUpGiftDetailPacket.Read(ref reader)); break;
            case ServerOpcode.TopUpStreakDetail: _character.Events.Apply(TopUpStreakDetailPacket.Read(ref reader)); break;
        }

        // Runs after the switch, so EndPurchases sees the state with this message already applied.
        // While a purchase is pending it is told the opcode of each message that gets this far,
        // even one without a case; it isn't reached when a case throws. With no purchase pending
        // the call is left out.
        if (_connection.Purchases.Count > 0) EndPurchases(opcode);
    }

    /// <summary>Reads rows into a list that is used again for each message.</summary>
    static List<T> ReadRows<T>(List<T> rows, int count, ref PacketReader reader, RowReader<T> read)
    {
        // Clearing first is what makes the reuse work: with five old rows and a count of 3, the
        // list ends up with the three new ones. A count of zero or less leaves it empty.
        rows.Clear();
        // If a row can't be read, the exception leaves the list with the rows read so far; the
        // next call for that list clears them.
        for (var i = 0; i < count; i++) rows.Add(read(ref reader));
        // This is the caller's own list, not a copy. Whoever keeps the result sees it change with
        // the next message read into the same list, so rows that must last have to be copied.
        return rows;
    }

    /// <summary>A broken message doesn't end the game. Each kind is logged once, repeats only show in the status line.</summary>
    void ReportPacketFailure(Exception e)
    {
        // StackTrace is null for an exception that was never thrown; the empty text keeps the next
        // steps from failing on it.
        var trace = e.StackTrace ?? "";
        // The first line of a trace is the innermost frame, the place where the exception was
        // thrown. IndexOf gives -1 when there is only one line or none, and then the whole text is
        // used.
        var line = trace.IndexOf('\n');
        // The key is the exception's type name, a bar and that first line, and Add returns false
        // when the set already has it. The same type thrown from two different methods makes two
        // keys and two log entries; the same failure frame after frame makes one.
        if (!_reportedFailures.Add(e.GetType().Name + "|" + (line < 0 ? trace : trace[..line])))
        {
            // A repeat replaces the status line and leaves, so a message that breaks again and
            // again can't flood the log.
            _status = Loc.T("có gói hỏng — xem console");
            return;
        }

        // _world and _camera may still be null when a message breaks, so they are written as NULL
        // instead of being used blindly; a report that threw here would leave PollTransport's
        // catch. The exception itself goes last, with its whole trace.
        Log.Error($"[Zor] Gói hỏng — màn={_flow.Screen} world={_world?.Count.ToString() ?? "NULL"} camera={(_camera == null ? "NULL" : "ok")} "
            + $"myEntity={MyEntityId} target={TargetId} zone={_connection.Place.ZoneIndex}\n{e}");
    }
}
