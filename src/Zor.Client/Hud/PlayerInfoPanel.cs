/*
 * Keeps track of which player's sheet is open and whether its data has come. Open stores whom to
 * expect and starts the wait, Apply takes the matching answer and ends it, and Close puts
 * everything back to the start.
 */
namespace Zor.Client;

public readonly record struct WornView(byte Slot, ItemKind Kind, ushort ItemId);

/// <summary>The sheet of another player.</summary>
public sealed class PlayerInfoPanel : IPanel, IDisposable
{
    string _name = "";
    bool _waiting;

    public string Name => "player info";
    public bool Visible { get; private set; }

    /// <summary>The player inspected; 0 until known.</summary>
    public int EntityId { get; private set; }
    public PlayerInfoPacket? Info { get; private set; }

    public void Open(int entityId, string name) => (EntityId, _name, _waiting, Info, Visible) = (entityId, name, true, null, true);

    public bool WaitingFor(string name) => Visible && _waiting && Same(name);

    public void Apply(PlayerInfoPacket info, IReadOnlyList<WornView> worn)
    {
        // An answer for somebody else is dropped. Opened with id 0 and the name "An", the panel
        // takes an answer named "an" with id 7; from then on EntityId is 7 and only that id
        // matches, whatever the name.
        if (!Visible || (EntityId != 0 ? info.EntityId != EntityId : !Same(info.Name))) return;
        (EntityId, Info, _waiting) = (info.EntityId, info, false);
    }

    public void ApplyDetail(ItemDetailPacket detail)
    {
    }

    /// <summary>Carries out a close asked for while drawing.</summary>
    public void Tick()
    {
    }

    public void RenderPortrait(EntityView? view)
    {
    }

    public void Close() => (Visible, EntityId, _name, _waiting, Info) = (false, 0, "", false, null);
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }

    public void Dispose()
    {
    }

    bool Same(string name) => string.Equals(_name, name, StringComparison.OrdinalIgnoreCase);
}
