namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Zones Zones = new();
    }

    /// <summary>The zones of the map, as far as they were asked for.</summary>
    internal sealed class Zones
    {
        public readonly ZoneBoard Board = new();
        public readonly ZonePanel Panel = new();

        public void Forget()
        {
            Board.Forget();
            Panel.Visible = false;
        }
    }

    /// <summary>The map's name while the character is in one of its zones.</summary>
    string ZoneLabel => _connection.Place.ZoneIndex > 0 ? _connection.Place.MapName : "";

    void TickZonePanel()
    {
        var picked = _connection.Zones.Panel.Tick();
        if (picked > 0) SendChangeZone(picked);
        if (_connection.Zones.Panel.Visible && MyEntityId != 0 && _connection.Zones.Board.NeedsRefresh(Clock.Now)) SendRequestZoneList();
    }

    /// <summary>Escape closes one thing at a time, and at last takes the keyboard from its field.</summary>
    void ClosePanels()
    {
        if (ClosePrompt() || _connection.Smith.KeyEscape()) return;
        if (_connection.Journey.Ask != null) _connection.Journey.Ask = null;
        else if (!_panels.CloseTopmost()) _releaseKeyboardFocus = true;
    }
}
