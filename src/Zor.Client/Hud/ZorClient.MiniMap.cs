namespace Zor.Client;

public sealed partial class ZorClient
{
    readonly Wording<(int X, int Y)> _coordsText = new(told => told.X + ", " + told.Y);
    readonly Wording<long> _goldText = new(Money.Short), _gemText = new(Money.Format);

    MiniMapHud? _miniHud;

    /// <summary>The first zone of a map goes without its name.</summary>
    string ZoneBadge => _zoneIndex != 0 ? _mapName : "";

    void BuildMiniMapHud(Node layer)
    {
        _miniHud = new MiniMapHud(layer, ToggleWorldMap, row =>
        {
            if (row == 0) _exchange.Toggle();
            else _topUp.Toggle();
        });
        BuildTopButtons(_miniHud.Root);
    }

    void ToggleWorldMap()
    {
        if (_worldMap.Visible) _worldMap.Close();
        else _worldMap.Open(_mapKey, TicketCount(), _vipFreeTeleports);
    }

    void TickMiniMapHud(bool hud)
    {
        if (_miniHud is not { } mini) return;
        var (me, map) = hud ? (Me, CurrentMap) : default;
        mini.SetVisible(me != null && map != null);
        if (me == null || map == null) return;

        var (safe, square, touch) = (HudLayout.Safe, MiniMapPanel.Bounds, TouchMenu.Wanted);
        if (_worldMap.Visible) _worldMap.SetTickets(TicketCount(), _vipFreeTeleports);
        mini.Begin(square);
        _miniMap.Draw(
            mini.Inside, mini.Frame, map, _intendedPosition, PetFollower.DirectionVector(_facing), me.Level, _world!.All, _myEntityId, _questSign ??= QuestSignFor);
        if (ZoneBadge.Length > 0) mini.Zone(HudLayout.ZoneLabel(safe), ZoneBadge, ZoneLabelColor, touch ? 12 : 11);
        var (x, y) = WorldView.ToServer(_intendedPosition);
        var badge = touch ? 20 : 26;
        mini.Coords(
            new Rect(square.X, square.Bottom - badge - 2, square.Width, badge),
            _coordsText.For(((int)MathF.Round(x), (int)MathF.Round(y))), touch ? 15 : 20);
        mini.MoneyRow(0, HudLayout.MoneyRow(safe, 0), UiMoney.GoldIcon, _goldText.For(_myGold), MoneyGold, touch ? 15 : 12);
        mini.MoneyRow(1, HudLayout.MoneyRow(safe, 1), UiMoney.GemIcon, _gemText.For(_myGems), MoneyGem, touch ? 15 : 12);
        mini.End();
        TickTopButtons(safe);
    }
}
