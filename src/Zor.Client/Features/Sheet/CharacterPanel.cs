/*
 * Shows worn equipment as a ring of slots around a portrait, with level, set name, main numbers
 * and buttons for other windows. Observe and ApplyStats store the newest data and prepare texts
 * from it; Draw stores the height of its area, from which the ring's centre and thus the slot
 * rectangles for drawing and hit tests follow. Clicks on buttons and on the portrait become
 * requests that the owner takes later, while the item menu calls the Unequip and ShowOff
 * delegates. The ring's geometry is static, so it can also be drawn for somebody else's equipment.
 */
namespace Zor.Client;

/// <summary>
/// The left half of the character sheet: what the player wears, in a ring around the portrait, the main numbers, and the way to the
/// windows of progression. Like the bag it sends nothing.
/// </summary>
public sealed partial class CharacterPanel : IDisposable
{
    public enum Button { None, Skills, Books, Mounts, Pets, Scriptures, Titles }

    public const float Width = 320, NaturalHeight = 442, RingHalfHeight = Radius + SlotSize / 2;

    const string WeaponSlotKey = "VuKhi";
    const int PinKeyBase = 100000;
    const float Radius = 108, SlotSize = 46, HeaderTop = 24, HeaderRow = 24, Left = 12;
    const float ButtonBand = 40, FooterHeight = 68, SetRow = 18, RowHeight = 20, FooterColumn = 148;
    const float PortraitBox = 200, PortraitHit = 146, PortraitFeet = 44, PortraitScale = 2;
    static readonly Color SeamColor = new(0.35f, 0.2f, 0.05f);

    static readonly (string Label, Button Opens)[] WindowButtons =
    [
        (Loc.N("Kỹ năng"), Button.Skills), (Loc.N("Thiên Thư"), Button.Books), (Loc.N("Toạ Kỵ"), Button.Mounts),
        (Loc.N("Dị Thú"), Button.Pets), (Loc.N("Kinh Mạch"), Button.Scriptures),
    ];

    static GuiStyle? _header, _error, _role, _set;

    readonly CharacterPortrait _portrait = new(remember: false);
    readonly List<string> _numbers = [];
    SlotView[] _worn = [];
    CharacterIdentity _who;
    CharacterStatsPacket? _stats;
    string _setName = "";
    readonly Wording<int> _level = new(level => Loc.T("Cấp ") + level), _hp = new(hp => "HP  " + hp), _mp = new(mp => "MP  " + mp);
    float _height = NaturalHeight;
    Request<Button> _opens;
    Request _detail;

    internal SlotDetails Details { get; } = new(true);

    public Action<int>? Unequip { get; set; }
    public Action<int>? ShowOff { get; set; }
    public Action<byte, bool>? RequestDetail { get; set; }

    /// <inheritdoc cref="BagPanel.DragSlot"/>
    public int DragSlot { get; set; } = -1;
    public int DropSlot { get; set; } = -1;

    /// <summary>Of headings inside the sheet.</summary>
    public static GuiStyle HeaderStyle
    {
        get
        {
            // Made apart from EnsureStyles because this style is public and may be asked for
            // before a panel has been drawn.
            if (_header != null) return _header;
            _header = new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.MiddleLeft, WordWrap = false, Padding = default };
            _header.SetTextColor(UiInk.Text);
            return _header;
        }
    }

    static IReadOnlyList<EquipmentSlot> Slots => ItemCatalog.IsLoaded ? ItemCatalog.Current.Slots : [];

    /// <summary>
    /// Centres the ring between the top and the set's line, pushed down by half a slot. At the
    /// natural height that is (442 - 68 - 40 - 18 + 46) / 2 = 181. The lower bound, 24 + 24 + 131 -
    /// 2 = 177, takes over below a height of 434 and keeps the top slot from rising over the header
    /// row.
    /// </summary>
    Vector2 Center => new(Width / 2, Math.Max(HeaderTop + HeaderRow + RingHalfHeight - 2, (_height - FooterHeight - ButtonBand - SetRow + SlotSize) / 2));

    /// <summary>Takes what the player wears and is, as the server told it last.</summary>
    public void Observe(SlotView[] worn, CharacterIdentity who)
    {
        // Arrays are compared by reference, so changed equipment must arrive in a new array; a
        // change made inside the old one would go unnoticed here.
        if (!ReferenceEquals(worn, _worn))
        {
            // Renew needs the old and the new array, so it runs before _worn is replaced. TellSet
            // reads both Details and _worn and therefore comes last.
            Details.Renew(_worn, worn);
            _worn = worn;
            if (!_menu.LiesIn(worn)) CloseMenu();
            TellSet();
        }

        _who = who;
    }

    public void ApplyStats(CharacterStatsPacket stats)
    {
        if (_stats == stats) return;
        _stats = stats;
        _numbers.Clear();
        _numbers.Add(Loc.T("Công  ") + stats.MinPhysicalAttack + "–" + stats.MaxPhysicalAttack);
        _numbers.Add(Loc.T("Thủ    ") + stats.Defense);
        _numbers.Add(Loc.T("Phép  ") + stats.MagicAttack);
    }

    public void ApplyDetail(ItemDetailPacket detail)
    {
        // A detail can tell that an item is broken, which TellSet takes into account, so the set's
        // name is worked out anew when Apply reports true.
        if (Details.Apply(detail)) TellSet();
    }

    public void Opened() => Details.Want();

    /// <param name="visible">The picture is only made for an open window.</param>
    public void RenderPortrait(EntityView? who, bool visible) => _portrait.Render(who == null ? null : AvatarLook.Of(who), visible);

    public void Dispose() => _portrait.Dispose();

    /// <summary>The window that the player asked for.</summary>
    public Button TakeButton() => _opens.Take(out var opens) ? opens : Button.None;

    /// <summary>The portrait was clicked.</summary>
    public bool TakeDetailRequest() => _detail.Take();

    /// <inheritdoc cref="BagPanel.SlotAt"/>
    public int SlotAt(Vector2 point, bool needItem)
    {
        // The touch menu covers some slots, so a point on it belongs to none of them.
        if (TouchMenuRect.Contains(point)) return -1;
        for (var i = 0; i < Slots.Count; i++)
            if (SlotRect(i).Contains(point)) return needItem && !Holds(i) ? -1 : i;
        return -1;
    }

    /// <summary>
    /// The cast turns a negative index into a huge one, so a single comparison rejects both -1 and
    /// an index past the end.
    /// </summary>
    public static string SlotName(int index) => (uint)index < (uint)Slots.Count ? Slots[index].DisplayName : "";

    /// <summary>Whether an item is worn in that slot.</summary>
    public static bool Accepts(int index, SlotView item)
    {
        if (item.IsEmpty || (uint)index >= (uint)Slots.Count) return false;
        // Armour names its slot through the catalogue and a weapon goes by the fixed key; other
        // kinds, and armour that isn't found, give null.
        var key = item.Kind switch
        {
            ItemKind.Armor => ItemStatsText.Armor(item.Id)?.Slot.Key,
            ItemKind.Weapon => WeaponSlotKey,
            _ => null,
        };
        return key == Slots[index].Key;
    }

    /// <summary>The first slot lies at the top, the others follow clockwise.</summary>
    public static Rect WornSlotRect(int index, Vector2 center)
    {
        // Index 0 gives sin 0 and cos 1, an offset of (0, -108), which is up because y grows
        // downwards. A quarter of the way round, such as index 3 of 12, gives (108, 0), to the
        // right. The Max keeps the divisor from being zero while no slots are loaded.
        var (sin, cos) = MathF.SinCos(2 * MathF.PI * index / Math.Max(1, Slots.Count));
        return new Rect(center + new Vector2(sin, -cos) * Radius - new Vector2(SlotSize / 2), new Vector2(SlotSize));
    }

    /// <summary>A ring of anybody's equipment; the clicked slot that holds an item, or -1.</summary>
    public static int DrawWornRing(SlotView[] worn, Vector2 center, bool clickable)
    {
        var clicked = -1;
        for (var i = 0; i < Slots.Count; i++)
        {
            // The array may be shorter than the catalogue's list of slots; the rest are drawn as
            // empty.
            var item = i < worn.Length ? worn[i] : default;
            if (ItemView.DrawCell(WornSlotRect(i, center), item, clickable, emptyLabel: Slots[i].DisplayName) && !item.IsEmpty) clicked = i;
        }

        return clicked;
    }

    public static void DrawRingPortrait(CharacterPortrait portrait, Vector2 center) =>
        portrait.DrawAnchored(Around(center, PortraitBox), PortraitScale, PortraitFeet);

    /// <summary>The line between the two halves of a sheet.</summary>
    public static void DrawSeam(float height) => Gui.Fill(new Rect(Width, HeaderTop, 1, height - 30), SeamColor.WithAlpha(0.3f));

    public void Draw(Rect area)
    {
        // Stored before anything is drawn, because the positions below depend on it. SlotAt and
        // SlotRect use the height of the latest Draw, or the natural one before the first.
        _height = area.Height;
        EnsureStyles();
        Gui.BeginGroup(area);
        if (Slots.Count == 0) Gui.Label(new Rect(14, HeaderTop, Width - 28, RowHeight), Loc.T("Lỗi. Xoá bộ nhớ cache rồi thử lại."), _error);
        else
        {
            Details.Ask(_worn, RequestDetail);
            DrawBody();
        }

        Gui.EndGroup();
    }

    void DrawBody()
    {
        Gui.Label(new Rect(Left, HeaderTop, 200, HeaderRow), _level.For(_who.Level), HeaderStyle);
        if (UiButton.Draw(new Rect(224, HeaderTop + 2, 84, 20), Loc.T("Danh Hiệu"))) _opens.Ask(Button.Titles);
        DrawRing(TouchMenuRect);
        if (_setName.Length > 0) Gui.Label(new Rect(Left, _height - FooterHeight - ButtonBand - SetRow, Width - 2 * Left, SetRow), _setName, _set);
        DrawFooter();
        DrawWindowButtons();
        // Drawn last so that the menu lies over the ring and the buttons.
        DrawMenu();
    }

    /// <summary>Cells under the menu's box are painted only.</summary>
    void DrawRing(Rect menu)
    {
        for (var i = 0; i < Slots.Count; i++)
        {
            var (cell, item) = (SlotRect(i), i < _worn.Length ? _worn[i] : default);
            var clicked = ItemView.DrawCell(
                cell, item, !menu.Overlaps(cell), i == DropSlot && DragSlot >= 0, Slots[i].DisplayName, i == DragSlot ? 0.35f : 1);
            if (!clicked || item.IsEmpty) continue;
            // A second click on the slot whose menu is open closes it; a click on another worn
            // item moves the menu there.
            if (MenuOpen && i == _menu.Slot) CloseMenu();
            else OpenMenu(i);
        }

        var portrait = Around(Center, PortraitHit);
        // Left out while the touch menu overlaps the portrait, so that a tap on the menu doesn't
        // also ask for the table of numbers.
        if (!menu.Overlaps(portrait) && Gui.HitArea(portrait)) _detail.Ask();
        DrawRingPortrait(_portrait, Center);
    }

    void DrawFooter()
    {
        var y = _height - FooterHeight - ButtonBand + 4;
        if (_stats == null) Line(FooterColumn, y, Loc.T("Đang chờ chỉ số..."));
        for (var i = 0; i < _numbers.Count; i++) Line(FooterColumn, y + i * RowHeight, _numbers[i]);
        // The numbers on the right are already placed, so moving y affects only HP and MP. Without
        // a role they move up and leave no empty row.
        if (_who.RoleName.Length > 0)
        {
            Line(Left, y, _who.RoleName, _role);
            y += RowHeight;
        }

        Line(Left, y, _hp.For(_who.MaxHp));
        Line(Left, y + RowHeight, _mp.For(_who.MaxMp));

        static void Line(float x, float y, string text, GuiStyle? style = null) => Gui.Label(new Rect(x, y, 160, RowHeight), text, style);
    }

    void DrawWindowButtons()
    {
        const float Gap = 4;
        const int Size = 11;
        // Letters of one size and with the same room around them, so a longer word has a wider button.
        var room = Width - 2 * Left - (WindowButtons.Length - 1) * Gap;
        // What the words leave free is shared equally. Five buttons start with 320 - 24 - 16 =
        // 280; if the words take 200, each button gets 16 more than its word, and the row ends at
        // 308. Measuring and drawing must use the same Size, or the words won't fit their buttons.
        foreach (var (label, _) in WindowButtons) room -= UiButton.LabelWidth(Loc.T(label), Size);
        var place = new Rect(Left, _height - ButtonBand + 2, 0, 28);
        foreach (var (label, opens) in WindowButtons)
        {
            place.Width = UiButton.LabelWidth(Loc.T(label), Size) + room / WindowButtons.Length;
            if (UiButton.Draw(place, Loc.T(label), UiButton.Kind.Gold, Size)) _opens.Ask(opens);
            place.X += place.Width + Gap;
        }
    }

    /// <summary>
    /// The callback tells which slots hold an item whose detail is known and broken. Without an
    /// active set the name is empty, and DrawBody leaves its line out.
    /// </summary>
    void TellSet() =>
        _setName = SetText.ActiveOf(SetText.Catalog, _worn, slot => Details[slot] is { Found: true, Broken: true })?.DisplayName ?? "";

    /// <summary>
    /// Bounded by the shorter of the two lists, since either the worn array or the catalogue may
    /// have fewer entries.
    /// </summary>
    bool Holds(int index) => (uint)index < (uint)Math.Min(_worn.Length, Slots.Count) && !_worn[index].IsEmpty;

    internal Rect SlotRect(int index) => WornSlotRect(index, Center);

    static Rect Around(Vector2 center, float size) => new(center - new Vector2(size / 2), new Vector2(size));

    static void EnsureStyles()
    {
        // _set is assigned last, so it stands for all three. It is built from _role and takes over
        // its bold gold look, so _role has to be finished first.
        if (_set != null) return;
        _error = new GuiStyle(Gui.Skin.Label) { WordWrap = true };
        _error.SetTextColor(UiInk.Bad);
        _role = new GuiStyle(Gui.Skin.Label) { FontStyle = FontStyle.Bold };
        _role.SetTextColor(UiInk.Gold);
        _set = new GuiStyle(_role) { Alignment = TextAnchor.MiddleCenter };
    }
}
