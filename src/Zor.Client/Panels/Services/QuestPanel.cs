/*
 * Keeps which quest window is open and carries the player's wishes to the owner. Quest tells the
 * two modes apart: null while visible means the log, otherwise that one quest. The owner collects
 * wishes through TakeAction and TakeGoTo, whose out values count only when they return true.
 */
namespace Zor.Client;

/// <summary>The window of one quest, or of the quest log.</summary>
public sealed class QuestPanel : IFramedPanel
{
    Request<(QuestAction Action, ushort QuestId, byte Choice)> _action;
    Request<(QuestDefinition Quest, string NpcKey)> _goTo;

    public string Name => "quest";
    public bool Visible { get; private set; }
    public Rect Bounds => default;

    /// <summary>The quest whose NPC follows the player; 0 for none.</summary>
    public ushort EscortingQuestId { get; set; }
    public QuestDefinition? Quest { get; private set; }

    public void OpenLog(QuestLog log, int level) => (Quest, Visible) = (null, true);

    public void OpenQuest(QuestDefinition quest, QuestLog log, int level, string npcKey) => (Quest, Visible) = (quest, true);

    public void Refresh()
    {
    }

    public bool TakeAction(out QuestAction action, out ushort questId, out byte choice)
    {
        var taken = _action.Take(out var asked);
        (action, questId, choice) = asked;
        return taken;
    }

    /// <summary>An empty key asks to track the quest.</summary>
    public bool TakeGoTo(out QuestDefinition? quest, out string npcKey)
    {
        var taken = _goTo.Take(out var asked);
        (quest, npcKey) = (asked.Quest, asked.NpcKey ?? "");
        return taken;
    }

    public void Close()
    {
        Visible = false;
        // An action chosen in the closed window must not be carried out later.
        _action.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
