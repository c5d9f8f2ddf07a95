/*
 * Applies messages of single features, keeps the escort's state and puts feature state back to its
 * start. HandleFeaturePacket first offers a message to HandleEventPacket and reads it here only
 * when that declines. Paged lists are collected in reused buffers and then handed to the
 * connection's social state; ApplyEscort updates the quest panel and announces the end.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>
    /// Cleared and refilled for each page, so its content lasts only until the next block list
    /// message.
    /// </summary>
    readonly List<string> _blockPage = [];
    readonly List<GuildLogView> _guildLogPage = [];

    /// <summary>Messages of single features; each is read whole.</summary>
    void HandleFeaturePacket(ServerOpcode opcode, ref PacketReader reader)
    {
        // True means the message was handled there, so the reader must not be used again for it.
        if (HandleEventPacket(opcode, ref reader)) return;
        switch (opcode)
        {
            case ServerOpcode.BlockList:
                var blocked = BlockListPacket.ReadHeader(ref reader);
                _blockPage.Clear();
                for (var i = 0; i < blocked.Count; i++) _blockPage.Add(BlockListPacket.ReadName(ref reader).Name);
                _connection.Social.ApplyBlockPage(blocked.Page, _blockPage);
                break;
            case ServerOpcode.ItemUsed:
                var used = ItemUsedPacket.Read(ref reader);
                // Stored as an end time on the client's clock: 30 seconds at time 100 gives 130.
                // Without a group or a positive duration an earlier entry stays.
                if (used is { CooldownGroup.Length: > 0, CooldownSeconds: > 0 })
                    _character.CooldownEnds[used.CooldownGroup] = Clock.Now + used.CooldownSeconds;
                ShowBoxGain(used.GoldGained, used.GemsGained);
                _character.Box.Items = "";
                break;
            case ServerOpcode.ItemUseRejected:
                var refused = ItemUseRejectedPacket.Read(ref reader);
                ShowNotice(NpcFunctionText.ItemUseRejected(refused.Reason, refused.SecondsLeft));
                break;
            case ServerOpcode.GuildLog:
                var log = GuildLogPacket.ReadHeader(ref reader);
                _guildLogPage.Clear();
                for (var i = 0; i < log.Count; i++)
                {
                    var row = GuildLogPacket.ReadRow(ref reader);
                    _guildLogPage.Add(new GuildLogView(row.Kind, row.Actor, row.Amount, row.Detail, row.MinutesAgo));
                }

                _connection.Social.ApplyGuildLogPage(log.Page, _guildLogPage);
                break;
            case ServerOpcode.GuildShop:
                _connection.Social.ApplyGuildShop(GuildShopPacket.Read(ref reader));
                break;
            case ServerOpcode.GuildWarState:
                _connection.Social.ApplyWarState(GuildWarStatePacket.Read(ref reader), Clock.Now);
                break;
            case ServerOpcode.GuildWarScore:
                ApplyWarScore(GuildWarScorePacket.Read(ref reader));
                break;
            case ServerOpcode.EscortState:
                ApplyEscort(EscortStatePacket.Read(ref reader));
                break;
        }
    }

    void ApplyEscort(EscortStatePacket escort)
    {
        _connection.Escort = escort;
        var running = escort.Outcome == EscortOutcome.Running;
        _connection.QuestPanel.SetEscort(escort.QuestId, escort.SecondsLeft, running, Clock.Now);
        // While the escort runs only the panel is refreshed; the notice below is for an outcome.
        if (running) return;
        // IsLoaded is asked before Current is touched. Without the catalog or the quest, the
        // notice says "NPC".
        var name = QuestCatalog.IsLoaded && QuestCatalog.Current.TryGetById(escort.QuestId, out var quest) ? quest.TargetName : "NPC";
        ShowNotice(NpcFunctionText.EscortOutcomeText(escort.Outcome, name));
    }

    void ResetFeatures()
    {
        _character.CooldownEnds.Clear();
        _speakerBanner?.Clear();
        // ClosePrompt does its work in the condition; the loop goes on until it returns false, so
        // it must do so once nothing is open.
        while (ClosePrompt())
        {
        }

        (_connection.GuildWar.Score, _connection.Escort) = (null, default);
        _character.Rename.Waiting = false;
        (_character.BagLock.State, _character.BagLock.Waiting) = (null, false);
        (_connection.Journey.Active, _connection.Journey.MapKey, _connection.Journey.Npc) = (false, "", null);
        _connection.Journey.Ask = null;
    }
}
