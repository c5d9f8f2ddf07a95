namespace Zor.Client;

public sealed partial class ZorClient
{
    GuildWarScorePacket? _warScore;
    EscortStatePacket _escort;
    readonly List<string> _blockPage = [];
    readonly List<GuildLogView> _guildLogPage = [];

    /// <summary>Messages of single features; each is read whole.</summary>
    void HandleFeaturePacket(ServerOpcode opcode, ref PacketReader reader)
    {
        if (HandleEventPacket(opcode, ref reader)) return;
        switch (opcode)
        {
            case ServerOpcode.BlockList:
                var blocked = BlockListPacket.ReadHeader(ref reader);
                _blockPage.Clear();
                for (var i = 0; i < blocked.Count; i++) _blockPage.Add(BlockListPacket.ReadName(ref reader).Name);
                _social.ApplyBlockPage(blocked.Page, _blockPage);
                break;
            case ServerOpcode.ItemUsed:
                var used = ItemUsedPacket.Read(ref reader);
                if (used is { CooldownGroup.Length: > 0, CooldownSeconds: > 0 })
                    _itemCooldownEnds[used.CooldownGroup] = Clock.Now + used.CooldownSeconds;
                ShowBoxGain(used.GoldGained, used.GemsGained);
                _boxItems = "";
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

                _social.ApplyGuildLogPage(log.Page, _guildLogPage);
                break;
            case ServerOpcode.GuildShop:
                _social.ApplyGuildShop(GuildShopPacket.Read(ref reader));
                break;
            case ServerOpcode.GuildWarState:
                _social.ApplyWarState(GuildWarStatePacket.Read(ref reader), Clock.Now);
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
        _escort = escort;
        var running = escort.Outcome == EscortOutcome.Running;
        _questPanel.SetEscort(escort.QuestId, escort.SecondsLeft, running, Clock.Now);
        if (running) return;
        var name = QuestCatalog.IsLoaded && QuestCatalog.Current.TryGetById(escort.QuestId, out var quest) ? quest.TargetName : "NPC";
        ShowNotice(NpcFunctionText.EscortOutcomeText(escort.Outcome, name));
    }

    void ResetFeatures()
    {
        _itemCooldownEnds.Clear();
        _speakerBanner?.Clear();
        while (ClosePrompt())
        {
        }

        (_warScore, _escort) = (null, default);
        _renameWaiting = false;
        (_bagLock, _bagLockWaiting) = (null, false);
        (_autoTravel, _travelMap, _travelNpc) = (false, "", null);
        _ask = null;
    }
}
