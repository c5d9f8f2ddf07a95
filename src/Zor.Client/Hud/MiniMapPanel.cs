/*
 * Paints the corner map anew at each Draw into two bands: the content in coordinates from the
 * square's own corner, the frame in those of the screen. Draw first sets the size, unit and view
 * that its helpers read, then goes from backdrop and ground over players, gates and NPCs to the
 * own mark and the frame. SetMap supplies the ground picture and the NPCs beforehand; without it
 * the ground is skipped and no NPC appears.
 */
namespace Zor.Client;

/// <summary>The small map in the corner: the ground around the player, gates, people with their quest signs, and other players.</summary>
public sealed class MiniMapPanel
{
    /// <summary>All sizes below are meant for a map of this size.</summary>
    const float PlainSize = 120;
    /// <summary>
    /// Most are multiplied by the unit when drawn: on a map 180 wide the unit is 1.5, so a gate
    /// mark of 8 becomes 12.
    /// </summary>
    const float RimInset = 7, GateMark = 8, NpcMark = 6, MeMark = 4, MeNose = 2.5f, MeNoseOut = 8, PlayerMark = 3, SignSize = 16, SignFont = 14;

    static readonly Color GateColor = new(0.35f, 0.8f, 0.95f), GateLockedColor = new(0.85f, 0.35f, 0.3f, 0.75f);
    static readonly Color NpcColor = new(0.95f, 0.8f, 0.35f), PlayerColor = new(0.25f, 0.6f, 0.9f), DeadColor = new(0.4f, 0.4f, 0.42f);
    static readonly Color SignColor = new(1, 0.85f, 0.1f), SignGray = new(0.7f, 0.7f, 0.72f);
    static readonly Color Backdrop = new(0.06f, 0.07f, 0.09f, 0.72f), BackdropSafe = new(0.08f, 0.14f, 0.09f, 0.72f);
    static readonly Color FrameColor = UiSkin.Gold, FrameOutline = new(0.1f, 0.05f, 0.02f);

    Texture? _ground;
    Vector2 _groundSize;
    IReadOnlyList<NpcDefinition> _npcs = [];

    /// <summary>
    /// Draw sets these before it calls a helper, since Square, Disc and DrawGround read them.
    /// </summary>
    float _size, _unit;
    MiniMapView _view;

    public static Rect Bounds => HudLayout.MiniMap(HudLayout.Safe);

    /// <param name="ground">The picture of the whole map; its size is given in tiles.</param>
    public void SetMap(Texture? ground, float width, float height, IReadOnlyList<NpcDefinition> npcs) =>
        (_ground, _groundSize, _npcs) = (ground, new Vector2(width, height), npcs);

    /// <param name="inside">Cut to the map's square, whose corner is its origin.</param>
    /// <param name="frame">Covers the screen.</param>
    public void Draw(
        WorldBand inside, WorldBand frame, MapDefinition map, Vector3 me, Vector3 facing, int myLevel, List<EntityView> entities, int myEntityId,
        Func<NpcDefinition, NpcQuestMark> markOf)
    {
        var square = Bounds;
        (_size, _unit) = (square.Width, square.Width / PlainSize);
        // The map's own size comes first, each side for itself; a side of 0 falls back to that of
        // the ground picture.
        var size = new Vector2(map.Width > 0 ? map.Width : _groundSize.X, map.Height > 0 ? map.Height : _groundSize.Y);
        _view = MiniMapView.Fit(size, me.X, me.Z, _size / 2, RimInset * _unit);

        inside.Fill(new Rect(0, 0, _size, _size), map is { PkRule: PkRule.Duel, Contested: false } ? BackdropSafe : Backdrop);
        DrawGround(inside);
        // The own character is left out because DrawMe marks it, and players beyond the view are
        // skipped. Gates and NPCs have no such test and go through PlaceInside.
        foreach (var view in entities)
            if (view is { Kind: EntityKind.Player, Body.Position: var at } && view.EntityId != myEntityId && _view.Reaches(at.X, at.Z))
                Disc(inside, _view.Place(at.X, at.Z), PlayerMark, view.IsAlive ? PlayerColor : DeadColor);
        // Counted, since a foreach over these lists makes an enumerator in every frame.
        for (var i = 0; i < map.Gates.Count; i++)
        {
            var gate = map.Gates[i];
            inside.Fill(Square(_view.PlaceInside((float)gate.X, (float)gate.Y), GateMark), myLevel < gate.NeedLevel ? GateLockedColor : GateColor);
        }

        for (var i = 0; i < _npcs.Count; i++)
            DrawNpc(inside, Square(_view.PlaceInside((float)_npcs[i].X, (float)_npcs[i].Y), NpcMark), markOf(_npcs[i]));
        // World Z grows towards the top of the map but screen Y towards the bottom, so the sign is
        // turned.
        DrawMe(inside, _view.Place(me.X, me.Z), new Vector2(facing.X, -facing.Z));
        DrawFrame(frame, square);
    }

    void DrawGround(WorldBand band)
    {
        if (_ground == null || _groundSize.X <= 0 || _groundSize.Y <= 0) return;
        // Half the map's side in tiles: 120 wide at a scale of 2 reaches 30 tiles each way.
        var reach = new Vector2(_size / 2 / _view.Scale);
        var middle = new Vector2(_view.X, _view.Y);
        // Cut to the ground's edges, so nothing outside the picture is sampled. On a ground of 200
        // by 200, a middle of (10, 100) and a reach of 30 give (0, 70) to (40, 130): 40 by 60
        // tiles, drawn 80 by 120 at a scale of 2.
        var (from, to) = (Vector2.Max(Vector2.Zero, middle - reach), Vector2.Min(_groundSize, middle + reach));
        var seen = to - from;
        if (seen.X <= 0 || seen.Y <= 0) return;
        // The upper left corner has the least X but the greatest Y. Place counts from the middle
        // of the map and the band from its corner, hence the added half side.
        var corner = _view.Place(from.X, to.Y) + new Vector2(_size / 2);
        band.Raw(new Rect(corner, seen * _view.Scale), _ground, new Rect(from / _groundSize, seen / _groundSize), Color.White.WithAlpha(0.9f));
    }

    void DrawNpc(WorldBand band, Rect mark, NpcQuestMark quest)
    {
        band.Fill(mark, NpcColor);
        if (quest == NpcQuestMark.None) return;
        var size = SignSize * _unit;
        var above = new Rect(mark.Center.X - size / 2, mark.Y - 1 - size, size, size);
        var font = MathF.Round(SignFont * _unit);
        // The dark copy, moved by one unit, goes first to lie as a shadow under the sign.
        band.Text(above.Moved(1, 1), QuestLog.Sign(quest), font, Color.Black.WithAlpha(0.8f), TextAnchor.MiddleCenter);
        band.Text(above, QuestLog.Sign(quest), font, QuestLog.Bright(quest) ? SignColor : SignGray, TextAnchor.MiddleCenter);
    }

    /// <summary>The small disc before the big one tells where the player looks.</summary>
    void DrawMe(WorldBand band, Vector2 place, Vector2 facing)
    {
        Disc(band, place, MeMark, Color.White);
        // A zero vector can't be normalized, so a facing with hardly any level part draws no small
        // disc.
        if (facing.LengthSquared() >= 0.0001f) Disc(band, place + Vector2.Normalize(facing) * MeNoseOut * _unit, MeNose, Color.White);
    }

    static void DrawFrame(WorldBand band, Rect square)
    {
        // Three rings inside one another, starting 0, 1 and 3 units in, take up 4 units of the
        // edge.
        Border(square, 1, FrameOutline);
        Border(square.Grown(-1), 2, FrameColor);
        Border(square.Grown(-3), 1, FrameOutline);

        void Border(Rect rect, float thickness, Color color)
        {
            band.Fill(rect with { Height = thickness }, color);
            band.Fill(rect with { Y = rect.Bottom - thickness, Height = thickness }, color);
            band.Fill(rect with { Width = thickness }, color);
            band.Fill(rect with { X = rect.Right - thickness, Width = thickness }, color);
        }
    }

    void Disc(WorldBand band, Vector2 place, float radius, Color color) => band.Raw(Square(place, 2 * radius), RoundButton.DiscTexture, Rect.Whole, color);

    /// <param name="place">From the middle of the map.</param>
    Rect Square(Vector2 place, float side) => new(place + new Vector2((_size - side * _unit) / 2), new Vector2(side * _unit));
}
