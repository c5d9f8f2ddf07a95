/*
 * Builds and refreshes the corner with the mini map, zone name, coordinates and two money rows.
 * BuildMiniMapHud must run first; until then the tick does nothing. Each tick hides the corner or
 * fills it between Begin and End, and then places the top buttons.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    static readonly Color MoneyGem = new(0.55f, 0.85f, 1), ZoneLabelColor = new(1, 0.86f, 0.55f);

    /// <summary>The floor of a dungeon stands in a line of its own.</summary>
    readonly Wording<string> _zoneText = new(name => name.Replace(" – ", " –\n", StringComparison.Ordinal));
    readonly Wording<(int X, int Y)> _coordsText = new(told => told.X + ", " + told.Y);
    readonly Wording<long> _goldText = new(Money.Short), _gemText = new(Money.Format);
    MiniMapHud? _miniHud;
    readonly MiniMapPanel _miniMap = new();

    void BuildMiniMapHud(Node layer)
    {
        // The row numbers are those given to MoneyRow in the tick: 0 is gold and opens the
        // exchange, 1 is gems and opens the top-up panel.
        _miniHud = new MiniMapHud(layer, ToggleWorldMap, row =>
        {
            if (row == 0) Turn(_connection.Exchange, _connection.Exchange.Toggle);
            else Turn(_character.TopUp.Panel, _character.TopUp.Panel.Toggle);
        });
        // The top buttons hang on the mini map's root, so they come and go with it.
        BuildTopButtons(_miniHud.Root);
    }

    void TickMiniMapHud(bool hud)
    {
        if (_miniHud is not { } mini) return;
        // A hidden HUD makes both values null, so the one check below covers it together with a
        // missing character or map.
        var (me, map) = hud ? (Me, CurrentMap) : default;
        mini.SetVisible(me != null && map != null);
        if (me == null || map == null) return;

        var (safe, square, touch) = (HudLayout.Safe, MiniMapPanel.Bounds, TouchMenu.Wanted);
        // The world map needs its position and tickets only while it is open.
        if (_character.WorldMap.Visible)
        {
            _character.WorldMap.Here = MapKey;
            _character.WorldMap.SetTickets(TicketCount(), _character.Vip.FreeTeleports);
        }

        mini.Begin(square);
        _miniMap.Draw(
            mini.Inside, mini.Frame, map, Here, PetFollower.DirectionVector(_connection.Walk.Facing), me.Level, _world!.All, MyEntityId, _questSign ??= QuestSignFor);
        if (ZoneLabel.Length > 0) mini.Zone(HudLayout.ZoneLabel(safe), _zoneText.For(ZoneLabel), ZoneLabelColor, touch ? 12 : 11);
        // The player reads server coordinates, not those of the scene, rounded to whole numbers.
        var (x, y) = WorldView.ToServer(Here);
        // The badge's height also sets its place, 2 above the lower edge of the map: a bottom of
        // 200 and a badge of 20 give a top of 178.
        var badge = touch ? 20 : 26;
        mini.Coords(
            new Rect(square.X, square.Bottom - badge - 2, square.Width, badge),
            _coordsText.For(((int)MathF.Round(x), (int)MathF.Round(y))), touch ? 15 : 20);
        mini.MoneyRow(0, HudLayout.MoneyRow(safe, 0), UiMoney.GoldIcon, _goldText.For(_character.Bag.Gold), UiSkin.LightGold, touch ? 15 : 12);
        mini.MoneyRow(1, HudLayout.MoneyRow(safe, 1), UiMoney.GemIcon, _gemText.For(_character.Bag.Gems), MoneyGem, touch ? 15 : 12);
        mini.End();
        TickTopButtons(safe);
    }
}
