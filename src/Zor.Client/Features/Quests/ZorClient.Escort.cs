/*
 * Keeps the escort state last received and turns it into a HUD line with the NPC's name, health
 * and time left. ApplyEscort stores the packet on the connection and passes its seconds to the
 * quest panel, which runs the countdown. The drawing then joins both with the NPC's entity in the
 * world.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public EscortStatePacket Escort;
    }

    static readonly Color EscortFill = new(0, 0.15f, 0.05f, 0.65f), EscortText = new(0.7f, 1, 0.7f);

    readonly Wording<(string Name, int Health, int Seconds)> _escortText = new(told =>
        Loc.T("Hộ tống ") + told.Name + (told.Health < 0 ? "" : Loc.T(" · máu ") + told.Health + "%") + Loc.T(" · còn ") + Minutes(told.Seconds));

    void ApplyEscort(EscortStatePacket escort)
    {
        _connection.Escort = escort;
        var running = escort.Outcome == EscortOutcome.Running;
        _connection.QuestPanel.SetEscort(escort.QuestId, escort.SecondsLeft, running, Clock.Now);
        if (running) return;
        // An outcome must be told even when the catalog is missing or lacks the quest, so the name
        // falls back to "NPC".
        var name = QuestCatalog.IsLoaded && QuestCatalog.Current.TryGetById(escort.QuestId, out var quest) ? quest.TargetName : "NPC";
        ShowNotice(NpcFunctionText.EscortOutcomeText(escort.Outcome, name));
    }

    bool IsMyEscort(int entityId) => _connection.Escort.Outcome == EscortOutcome.Running && _connection.Escort.NpcEntityId == entityId;

    bool EscortShowing => _connection.QuestPanel.EscortSecondsLeft(Clock.Now) >= 0 && _connection.Escort is { Outcome: EscortOutcome.Running, NpcEntityId: not 0 };

    /// <summary>In the middle; below the buttons where they reach so far, and below a duel's plate.</summary>
    Rect EscortRect(Rect safe)
    {
        var line = new Rect(safe.Center.X - 180, safe.Y + 78, 360, 24);
        // Only a line that reaches past the left edge of the top row has to move below its
        // buttons.
        if (line.Right > _topRowPlace.X) line.Y = Math.Max(line.Y, BottomOfTopButtons(line.Right) + 4);
        return _connection.Duel.Running ? line with { Y = Math.Max(line.Y, DuelBar.Bounds.Bottom + 4) } : line;
    }

    void DrawEscortLine(WorldBand band, UiHits hits, Rect safe)
    {
        if (!EscortShowing) return;
        var npc = _world?.Get(_connection.Escort.NpcEntityId);
        // 30 of 120 HP gives 25; -1 stands for an NPC that is absent or has no maximum, and leaves
        // the health out of the text.
        var health = npc is { MaxHp: > 0 } ? (int)MathF.Round(npc.Hp * 100f / npc.MaxHp) : -1;
        var line = EscortRect(safe);
        hits.Cover(line);
        band.Fill(line, EscortFill);
        band.Text(line, _escortText.For((npc?.Name ?? "NPC", health, (int)_connection.QuestPanel.EscortSecondsLeft(Clock.Now))), 14, EscortText, TextAnchor.MiddleCenter);
    }
}
