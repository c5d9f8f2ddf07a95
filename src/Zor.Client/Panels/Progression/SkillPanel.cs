/*
 * Carries the player's wishes from the skill window to its owner. Closing, putting a skill into a
 * slot and learning are each kept as a request, which the matching Take method hands out; the
 * panel does not carry them out itself.
 */
namespace Zor.Client;

/// <summary>The skill window.</summary>
public sealed class SkillPanel : IPanel
{
    Request<bool> _close;
    Request<(int SkillId, int Slot)> _assign;
    Request<int> _learn;

    public string Name => "skills";
    public bool Visible { get; set; }

    public void PlaceOnce()
    {
    }

    public void CloseMenu()
    {
    }

    public bool TakeCloseRequest() => _close.Take(out _);

    /// <summary>
    /// The skill and slot mean something only when this returns true.
    /// </summary>
    public bool TakeAssignRequest(out int skillId, out int slot)
    {
        var taken = _assign.Take(out var assign);
        (skillId, slot) = assign;
        return taken;
    }

    /// <summary>0 when none.</summary>
    public int TakeLearnRequest() => _learn.Take(out var skillId) ? skillId : 0;

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
