/*
 * Holds the open NPC and its service rows, and passes the player's choice on. Pick stores a row,
 * and the owner collects it with TakeChoice, which also leaves the full row in Picked.
 */
namespace Zor.Client;

/// <summary>An NPC's dialogue: a row for each service.</summary>
public sealed class NpcDialogPanel : IPanel
{
    readonly List<NpcDialogRow> _rows = [];
    Request<NpcDialogRow> _choice;

    public string Name => "npc";
    public bool Visible { get; private set; }
    public NpcDefinition? Npc { get; private set; }
    public IReadOnlyList<NpcDialogRow> Rows => _rows;

    /// <summary>The row that <see cref="TakeChoice"/> gave last.</summary>
    public NpcDialogRow Picked { get; private set; }

    public void Open(NpcDefinition? npc, IReadOnlyList<NpcDialogRow> rows)
    {
        (Npc, Visible) = (npc, npc != null);
        // A row picked at the former NPC must not be taken as a choice at this one.
        _choice.Drop();
        Refresh(rows);
    }

    public void Refresh(IReadOnlyList<NpcDialogRow> rows)
    {
        _rows.Clear();
        // Reads Visible, so Open sets that first; without an open NPC the list stays empty
        // whatever rows are passed.
        if (Visible) _rows.AddRange(rows);
    }

    public void Pick(NpcDialogRow row) => _choice.Ask(row);

    public NpcFunction TakeChoice()
    {
        if (!_choice.Take(out var row)) return NpcFunction.None;
        Picked = row;
        return row.Function;
    }

    public void Close()
    {
        (Visible, Npc) = (false, null);
        _rows.Clear();
        _choice.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
