namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>The map's name while the character is in one of its zones.</summary>
    string ZoneLabel => _zoneIndex > 0 ? _mapName : "";

    void TickZonePanel()
    {
        if (_zoneLabelPressed)
        {
            _zoneLabelPressed = false;
            if (_zoneIndex > 0) _zonePanel.Visible = false;
        }

        var picked = _zonePanel.Tick();
        if (picked > 0) SendChangeZone(picked);
        if (_zonePanel.Visible && _myEntityId != 0 && _zoneBoard.NeedsRefresh(Clock.Now)) SendRequestZoneList();
    }

    /// <summary>Escape closes one thing at a time, and at last takes the keyboard from its field.</summary>
    void ClosePanels()
    {
        if (ClosePrompt() || _smith.KeyEscape()) return;
        if (_ask != null) _ask = null;
        else if (!_panels.CloseTopmost()) _releaseKeyboardFocus = true;
    }
}
