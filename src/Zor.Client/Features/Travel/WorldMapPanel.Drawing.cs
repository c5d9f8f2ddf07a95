/*
 * Draws the world map and turns presses into calls on the panel's state. Draw lays out frame,
 * realm tabs, picture and places, then the one dialog that is open: a press on a place sets _node,
 * which brings up the question, and _choosesNpc swaps that for the list of people. An answer goes
 * through Walk or Travel, which store a request and close the panel. All sizes derive from the
 * largest realm, so the panel keeps its size when the realm changes.
 */
namespace Zor.Client;

public sealed partial class WorldMapPanel
{
    const float Pad = 12, TabHeight = 28, TabGap = 8, TabInset = 10, CardPad = 5, Header = 30, Footer = 30;
    const float NodeRadius = 6, HereRadius = 8, FlagUnit = 16;
    const double FlagSeconds = 0.15;
    const float AskWidth = 380, AskHeight = 100, NpcListWidth = 340, NpcRow = 28;
    const string Pictures = ArtFolder.UiInGame;

    /// <summary>
    /// Full side of the square around a place that takes presses, far wider than the drawn dot and
    /// wider still for touch.
    /// </summary>
    static float HotArea => TouchInput.Wanted ? 56 : 24;

    static readonly Color HereColor = new(1, 0.85f, 0.2f), NodeColor = new(0.35f, 0.85f, 1, 0.95f);

    static GuiStyle? _tag, _question, _foot;
    static Texture? _dot;

    /// <summary>
    /// Any nonzero Free adds the second part, since a negative number stands for unlimited
    /// teleports.
    /// </summary>
    readonly Wording<(int Tickets, int Free)> _footText = new(told => Loc.T("Đá dịch chuyển: ") + told.Tickets
        + (told.Free != 0 ? Loc.T("     Miễn phí hôm nay (VIP): ") + FreeText(told.Free) : ""));
    readonly Wording<(string Name, string MapKey)> _tagText = new(told => told.Name + (MonsterLevels(told.MapKey) is { Length: > 0 } levels ? " · " + levels : ""));
    readonly Wording<(string Place, string MapKey, string Npc, bool IsHere, bool IsNear, int Tickets, int Free)> _questionText = new(Question);

    (WorldMapRealm? Realm, int Art, Sprite? Sprite) _picture;

    /// <summary>As large as the largest realm needs it, shrunk to the screen.</summary>
    public Rect Bounds
    {
        get
        {
            // Without a loaded catalog LargestRealm is zero, and a fixed 400 by 200 stands in.
            var (safe, largest, scale) = (HudLayout.Safe, LargestRealm, Scale);
            var size = largest.X > 0 ? largest * scale + Around : new Vector2(400, 200);
            return new Rect(safe.Center - size / 2, size);
        }
    }

    /// <summary>
    /// What the panel needs beyond the picture: 2 * (12 + 5) = 34 across, and 34 + 30 + 28 + 30 =
    /// 122 down. Scale subtracts it and Bounds adds it back, so a new strip in the layout must be
    /// counted here.
    /// </summary>
    static Vector2 Around => new(2 * (Pad + CardPad), 2 * (Pad + CardPad) + Header + TabHeight + Footer);

    static Vector2 LargestRealm
    {
        get
        {
            // Width and height are maximized separately: realms of 800 x 600 and 700 x 900 give
            // 800 x 900, which need not be the size of any one realm.
            var largest = Vector2.Zero;
            if (!WorldMapCatalog.IsLoaded) return largest;
            var realms = WorldMapCatalog.Current.Realms;
            for (var i = 0; i < realms.Count; i++) largest = Vector2.Max(largest, new Vector2(realms[i].Width, realms[i].Height));
            return largest;
        }
    }

    static float Scale
    {
        get
        {
            var largest = LargestRealm;
            if (largest.X <= 0) return 1;
            // On a safe area of 1280 x 720, a largest realm of 1000 x 800 has room for 1206 / 1000
            // = 1.206 across and 558 / 800 = 0.6975 down; the smaller one counts. The 40 leaves 20
            // on each side of the centred panel.
            var room = (HudLayout.Safe.Size - new Vector2(40) - Around) / largest;
            return Math.Clamp(Math.Min(room.X, room.Y), 0.3f, 1.4f);
        }
    }

    static GuiStyle Tag => _tag ??= UiButton.PlainLabel(14, color: UiSkin.Cream);

    public void Draw()
    {
        if (!Visible || Realm is not { } realm) return;
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Bản đồ thế giới"), Footer);
        // Closing hides the panel and clears the question, so the rest of this pass is skipped.
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        // A pressed tab changes _realm during this call, while the local realm stays the old one
        // until the next Draw. ShowRealm also clears _node, so no question about the new realm's
        // index is asked of the old realm.
        DrawTabs(new Rect(box.X + Pad + TabInset, box.Y + Pad + Header, box.Width - 2 * (Pad + TabInset), TabHeight));
        var card = new Rect(new Vector2(box.X + Pad, box.Y + Pad + Header + TabHeight), LargestRealm * Scale + new Vector2(2 * CardPad));
        UiShape.Rounded(card, UiFrame.TabOn, new Vector4(6));
        var size = new Vector2(realm.Width, realm.Height);
        var room = (card.Size - new Vector2(2 * CardPad)) / size;
        // The smaller ratio keeps the picture undistorted inside the card. With 800 x 600 inside
        // and a realm of 400 x 600 the ratios are 2 and 1, so it is drawn at 400 x 600 in the
        // middle.
        var scale = Math.Min(room.X, room.Y);
        var picture = new Rect(card.Center - size * scale / 2, size * scale);
        if (PictureOf(realm) is { } sprite) Gui.DrawSprite(picture, sprite);
        DrawNodes(realm, picture, scale, card);

        _foot ??= new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.MiddleLeft, Padding = default };
        PanelText.Label(new Rect(card.X, box.Bottom - Footer - 4, card.Width, Footer), _footText.For((_tickets, _free)), _foot, UiInk.Text);
        // The index is checked against the realm drawn now before it is used to look up the place.
        if (_node == None || _node >= realm.Nodes.Count) return;
        if (_choosesNpc) DrawNpcs(realm.Nodes[_node], picture);
        else DrawQuestion(realm.Nodes[_node], picture);
    }

    void DrawTabs(Rect row)
    {
        var realms = WorldMapCatalog.Current.Realms;
        // Gaps lie only between tabs: three tabs in 500 get (500 - 16) / 3, about 161 each. With
        // no realms the divisor stays 1 and the loop doesn't run.
        var width = (row.Width - (realms.Count - 1) * TabGap) / Math.Max(1, realms.Count);
        for (var i = 0; i < realms.Count; i++)
            if (UiFrame.Tab(new Rect(row.X + (width + TabGap) * i, row.Y, width, row.Height), realms[i].DisplayName, i == _realm)) ShowRealm(i);
    }

    /// <summary>While something is asked, the places only show their names.</summary>
    void DrawNodes(WorldMapRealm realm, Rect picture, float scale, Rect card)
    {
        // Remembered rather than drawn at once, so that the name is painted after all dots and
        // lies above them. Where hot areas overlap, the later place wins.
        var hovered = None;
        for (var i = 0; i < realm.Nodes.Count; i++)
        {
            var node = realm.Nodes[i];
            // Places are stored in the realm's own units from the picture's top left corner, hence
            // the same scale as the picture.
            var place = picture.Position + new Vector2(node.X, node.Y) * scale;
            var hot = new Rect(place - new Vector2(HotArea / 2), new Vector2(HotArea));
            if (Gui.Hovers(hot)) hovered = i;
            if (_node == None && Gui.HitArea(hot)) Ask(i);
            var isHere = node.MapKey == Here;
            var radius = isHere ? HereRadius : NodeRadius;
            UiShape.PaintExact(new Rect(place - new Vector2(radius), new Vector2(2 * radius)), isHere ? HereColor : NodeColor, Dot, Rect.Whole);
            if (isHere) DrawFlag(place);
        }

        // No finger hovers over a place to learn its name.
        if (_node == None && TouchInput.Wanted)
            for (var i = 0; i < realm.Nodes.Count; i++) DrawTag(realm.Nodes[i], realm.Nodes[i].DisplayName, below: true, picture, scale, card);
        if (_node != None && _node < realm.Nodes.Count) DrawName(realm.Nodes[_node], picture, scale, card);
        // The place asked about already has its name drawn, so hovering it adds no second tag.
        if (hovered != None && hovered != _node) DrawName(realm.Nodes[hovered], picture, scale, card);
    }

    void DrawName(WorldMapNode node, Rect picture, float scale, Rect card) =>
        DrawTag(node, _tagText.For((node.DisplayName, node.MapKey)), below: false, picture, scale, card);

    static void DrawTag(WorldMapNode node, string text, bool below, Rect picture, float scale, Rect card)
    {
        // The tag takes no input, so passes other than painting can skip the measuring.
        if (!Gui.Painting) return;
        var place = picture.Position + new Vector2(node.X, node.Y) * scale;
        var size = Tag.Size(text) + new Vector2(16, 4);
        // Centres the tag on the place but keeps it 2 inside the card. The inner Max matters for a
        // tag wider than the card: Clamp throws when its upper bound lies below the lower one, and
        // this way the tag starts at the left edge.
        var x = Math.Clamp(place.X - size.X / 2, card.X + 2, Math.Max(card.X + 2, card.Right - 2 - size.X));
        // The tag moves below the place when it would cross the card's top. With the card at 100,
        // a tag 20 high and a place at 130, above is 98, less than 102, so it is drawn at 142.
        var above = place.Y - 12 - size.Y;
        var tag = new Rect(new Vector2(x, below || above < card.Y + 2 ? place.Y + 12 : above), size);
        Gui.Fill(tag, Color.Black.WithAlpha(0.75f));
        PanelText.Label(tag, text, Tag, Color.White);
    }

    void DrawFlag(Vector2 place)
    {
        if (!Gui.Painting) return;
        if (SheetSource.Load(Pictures, "flag", "flag") is not { AnimationCount: > 0 } flag) return;
        // The frame follows the unscaled clock. With four frames, one second gives 1 / 0.15 =
        // 6.67, modulo 4 is 2.67, so frame 2.
        var step = (int)(Clock.Unscaled / FlagSeconds % Math.Max(1, flag.Sheet.Animations[0].FrameCount));
        if (flag.Frame(flag.Sheet.FrameOf(0, step)) is not { } sprite) return;
        var bounds = sprite.Bounds;
        // The sprite's y axis is turned over for the screen. Bounds from 0 to 2 in y put the top
        // edge 32 above the place and the foot right on it.
        Gui.DrawSprite(new Rect(place + new Vector2(bounds.X, -bounds.Bottom) * FlagUnit, bounds.Size * FlagUnit), sprite);
    }

    void DrawQuestion(WorldMapNode node, Rect picture)
    {
        var box = new Rect(picture.Center - new Vector2(AskWidth, AskHeight) / 2, new Vector2(AskWidth, AskHeight));
        Gui.Claim(box);
        Gui.Fill(box, UiFrame.PaperFill);
        Gui.Box(box);
        var isHere = node.MapKey == Here;
        // Near means that the player's own map is in the realm shown, which is what makes walking
        // an offer. The current place itself is neither near nor a goal for teleporting.
        var isNear = !isHere && Realm?.Shows(Here) == true;
        _question ??= new GuiStyle(Gui.Skin.Label) { FontSize = 14, Alignment = TextAnchor.MiddleCenter, WordWrap = true, Padding = default };
        var text = _questionText.For((node.DisplayName, node.MapKey, _npc?.DisplayName ?? "", isHere, isNear, _tickets, _free));
        PanelText.Label(new Rect(box.X + 10, box.Y + 8, AskWidth - 20, 44), text, _question, UiInk.Text);

        var (width, count) = isNear ? (84f, 4) : (110f, 3);
        // Spreads the buttons evenly, with a gap at both ends too: four of 84 leave (380 - 336) /
        // 5 = 8.8, three of 110 leave 12.5.
        var gap = (AskWidth - count * width) / (count + 1);
        var button = new Rect(box.X + gap, box.Bottom - 38, width, 28);
        if (isNear)
        {
            // _npc is null unless someone was picked from the list, and then the walk leads to the
            // map's entry.
            if (UiButton.Exact(button, Loc.T("Tới"))) Walk(node.MapKey, _npc);
            button.X += width + gap;
        }

        // The label names a free teleport whenever one is left, even if the player also has
        // stones. The request carries no such choice, only realm, place and NPC.
        if (UiButton.Exact(button, _free != 0 ? Loc.T("Miễn phí") : Loc.T("Dùng đá"), !isHere && CanTeleport)) Travel();
        button.X += width + gap;
        if (UiButton.Exact(button, Loc.T("Tìm NPC"))) ListNpcs(node);
        button.X += width + gap;
        if (UiButton.Exact(button, Loc.T("Thôi"))) Ask(None);
    }

    void DrawNpcs(WorldMapNode node, Rect picture)
    {
        // Leaves 20 above and below within the picture, and grows no higher than 360.
        var box = new Rect(picture.Center.X - NpcListWidth / 2, picture.Y + 20, NpcListWidth, Math.Min(picture.Height - 40, 360));
        Gui.Claim(box);
        UiFrame.Paint(box, Loc.T("NPC ở ") + node.DisplayName, 18);
        if (UiFrame.Close(box)) _choosesNpc = false;
        var view = new Rect(box.X + 8, box.Y + 42, NpcListWidth - 16, box.Height - 54);
        // Counted from the top of the scrolled content, not from the screen. Two less than the row
        // pitch leaves a small gap between buttons.
        var row = new Rect(0, 0, view.Width - 16, NpcRow - 2);
        // Five people need 5 * 28 = 140. An empty list still gets one row, for the message below.
        _npcScroll = TouchScroll.Begin(view, _npcScroll, row with { Height = NpcRow * Math.Max(1, _people.Count) });
        if (_people.Count == 0) Gui.Label(row, Loc.T("Không có NPC nào."));
        for (var i = 0; i < _people.Count; i++)
        {
            // Choose either starts the walk or returns to the question; it leaves _people alone,
            // so the loop can go on after a press and End still matches Begin.
            if (UiButton.Exact(row, _people[i].DisplayName)) Choose(node, _people[i]);
            row.Y += NpcRow;
        }

        TouchScroll.End();
    }

    Sprite? PictureOf(WorldMapRealm realm)
    {
        // Loads again when the realm changes, the art has a new generation or the kept sprite is
        // no longer alive. A failed load is kept as null too, so a missing picture isn't looked
        // for on each pass.
        if (_picture.Realm != realm || _picture.Art != SheetSource.Generation || _picture.Sprite is { Alive: false })
            _picture = (realm, SheetSource.Generation, SheetSource.Load(Pictures, realm.Png, realm.Anu)?.FirstFrame(0));
        return _picture.Sprite;
    }

    /// <summary>White with a soft dark rim.</summary>
    static Texture Dot => TexelArt.Keep(ref _dot, () => TexelArt.Make(16, 16, (x, y) =>
    {
        // Distances run from 7.5, the middle of 16 texels. Up to 5 is white and beyond is black;
        // alpha is full up to 7, half at 7.5 and gone at 8, which softens the edge.
        var distance = Vector2.Distance(new Vector2(x, y), new Vector2(7.5f));
        return (distance <= 5 ? Color.White : Color.Black).WithAlpha(TexelArt.Clamp01(8 - distance));
    }));

    static string FreeText(int free) => free < 0 ? Loc.T("không giới hạn") : free + Loc.T(" lượt");

    /// <summary>
    /// Empty when the map is unknown or its highest monster level is 0, and callers then leave out
    /// the separator. Levels 10 to 15 read "10-15", while 15 to 15 reads "15".
    /// </summary>
    static string MonsterLevels(string mapKey) =>
        !MapCatalog.IsLoaded || !MapCatalog.Current.TryGet(mapKey, out var map) || map.MonsterMaxLevel == 0 ? ""
        : Loc.T("Quái cấp ") + (map.MonsterMinLevel < map.MonsterMaxLevel ? map.MonsterMinLevel + "-" : "") + map.MonsterMaxLevel;

    static string Question((string Place, string MapKey, string Npc, bool IsHere, bool IsNear, int Tickets, int Free) told)
    {
        if (told.IsHere) return Loc.T("Bạn đang ở ") + told.Place + Loc.T(".");
        // The levels stand in the middle of a sentence here, so their capital goes.
        var levels = MonsterLevels(told.MapKey).ToLowerInvariant();
        var place = levels.Length > 0 ? told.Place + ", " + levels : told.Place;
        // A chosen NPC comes first and the place moves into brackets, as in "name (place,
        // levels)".
        if (told.Npc.Length > 0) place = told.Npc + " (" + place + ")";
        // The first matching arm wins, so free teleports go before stones. Not near, none free and
        // 3 stones gives (false, false, true), the question about using one stone.
        return (told.IsNear, told.Free != 0, told.Tickets > 0) switch
        {
            (true, true, _) => Loc.T("Chạy bộ tới ") + place + Loc.T(", hay dịch chuyển miễn phí (còn ") + FreeText(told.Free) + ")?",
            (true, _, true) => Loc.T("Chạy bộ tới ") + place + Loc.T(", hay dùng 1 Đá dịch chuyển?"),
            (true, _, _) => Loc.T("Chạy bộ tới ") + place + Loc.T("? Muốn dịch chuyển thì cần Đá dịch chuyển (mua ở Thần Y các thành trấn)."),
            (_, true, _) => Loc.T("Dịch chuyển miễn phí tới ") + place + Loc.T("? Hôm nay còn ") + FreeText(told.Free) + Loc.T("."),
            (_, _, true) => Loc.T("Dùng 1 Đá dịch chuyển để tới ") + place + "?",
            _ => Loc.T("Cần Đá dịch chuyển (mua ở Thần Y các thành trấn) để tới ") + place + Loc.T("."),
        };
    }
}
