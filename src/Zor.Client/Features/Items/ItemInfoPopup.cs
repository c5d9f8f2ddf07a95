namespace Zor.Client;

/// <summary>Finds what the player wears where a candidate would go; false when that place is empty or there is none.</summary>
/// <param name="detail">None until the server has told it.</param>
public delegate bool WornLookup(SlotView candidate, out SlotView worn, out ItemDetailPacket? detail);

/// <summary>
/// The one tooltip of all item panels. A panel asks for it while it draws and goes on asking as long as it shall stay; the last
/// one to ask in a frame gets it. It is drawn above all panels, beside the cell that it belongs to.
/// </summary>
public static partial class ItemInfoPopup
{
    const int WindowId = 9110, ButtonsPerRow = 3;
    const float Width = 300, Pad = 8, ButtonGap = 6, ExtraHeight = 38;
    const float TouchHeight = 400, LeastHeight = 60, ScreenMargin = 4, BarRoom = 16;
    const double GraceSeconds = 0.15;

    /// <summary>Unlike the windows it isn't magnified on touch screens: its texts need the room.</summary>
    static float ButtonHeight => TouchInput.Wanted ? 42 : 28;

    static readonly Color Back = new(0.09f, 0.09f, 0.11f, 0.98f);
    static readonly Color DangerTint = new(0.95f, 0.4f, 0.4f);
    static readonly object Owner = new();

    /// <summary>What a panel asked for.</summary>
    /// <param name="Anchor">The item's cell on the screen.</param>
    /// <param name="Key">Tells pinned tooltips apart whose cell moves.</param>
    readonly record struct Request(Rect Anchor, SlotView Slot, ItemDetailPacket? Detail, bool Inspect, bool Compare, string? Warning, bool Beside, int Key)
    {
        public IReadOnlyList<string> Actions { get; init; } = [];
        public int Danger { get; init; } = -1;
        public int Disabled { get; init; } = -1;
        public Action<int>? OnAction { get; init; }
        public Action<Rect>? Extra { get; init; }
    }

    /// <summary>Only the server can tell an item's combat power; without it the line is left out.</summary>
    public const int UnknownPower = int.MinValue;

    /// <summary>No pinned tooltip's key.</summary>
    const int Unpinned = int.MinValue;

    static Request? _request;
    static int _requestFrame = -1, _layerFrame = -1;
    static Rect _layerRect, _hovered;
    static double _graceUntil;
    static Action<int>? _drawWindow;

    /// <summary>Set by whoever knows what the player wears; without it nothing is compared.</summary>
    public static WornLookup? Worn { get; set; }

    /// <summary>A pointer can hover: panels whose tooltips follow it show them only then.</summary>
    public static bool HoverOpens => !TouchInput.Wanted;

    /// <summary>Where it lies on the screen; empty when there is none.</summary>
    public static Rect LayerRect => Clock.Frame - _layerFrame <= 1 ? _layerRect : default;

    /// <summary>Asks for the tooltip of an item. The anchor is its cell, in the coordinates of the panel being drawn.</summary>
    /// <param name="detail">None until the server has told it; see <see cref="Pristine"/> and <see cref="Seen"/>.</param>
    /// <param name="inspect">The item is somebody else's.</param>
    /// <param name="compare">Tells the differences to what the player wears.</param>
    /// <param name="beside">Leaves the whole anchor free.</param>
    public static void Show(
        Rect anchor, SlotView slot, ItemDetailPacket? detail, bool inspect = false, bool compare = false, string? warning = null, bool beside = false)
    {
        if (!slot.IsEmpty) Ask(new(OnScreen(anchor), slot, detail, inspect, compare, warning, beside, Unpinned));
    }

    /// <summary>The same with buttons. Keep the delegates and the list: panels ask in every event.</summary>
    /// <param name="key">Stays the same while the same item is meant.</param>
    /// <param name="danger">The button that is drawn red.</param>
    /// <param name="extra">Draws a row of the panel's own above the buttons.</param>
    public static void ShowPinned(
        Rect anchor, int key, SlotView slot, ItemDetailPacket? detail, IReadOnlyList<string> actions, Action<int> onAction,
        int danger = -1, int disabled = -1, Action<Rect>? extra = null, bool inspect = false, bool compare = false, string? warning = null)
    {
        if (slot.IsEmpty) return;
        Ask(new(OnScreen(anchor), slot, detail, inspect, compare, warning, false, key)
        {
            Actions = actions,
            OnAction = onAction,
            Danger = danger,
            Disabled = disabled,
            Extra = extra,
        });
    }

    /// <summary>The details of an item as a shop sells it or a quest gives it.</summary>
    public static ItemDetailPacket Pristine(SlotView slot) => new()
    {
        Found = true,
        Kind = slot.Kind,
        ItemId = slot.Id,
        Durability = (ushort)slot.Durability,
        MaxDurability = (ushort)slot.Durability,
        CombatPower = UnknownPower,
    };

    /// <summary>What is known of an item that the server tells no details of, as one in the storage.</summary>
    public static ItemDetailPacket Seen(SlotView slot) => Pristine(slot) with
    {
        MaxDurability = ItemStatsText.Durability(slot.Kind, slot.Id),
        Flags = slot.LooksBroken ? ItemDetailFlags.Broken : default,
    };

    /// <summary>
    /// The pointer is on a cell, also under the tooltip of another one; or it was there last, and is still near or has moved on to the
    /// cell's own tooltip.
    /// </summary>
    public static bool Hovering(Rect cell)
    {
        if (Gui.Current is not { } e) return false;
        var anchor = OnScreen(cell);
        if (Gui.Hovers(cell))
        {
            (_hovered, _graceUntil) = (anchor, Clock.Unscaled + GraceSeconds);
            return true;
        }

        if (!Same(anchor, _hovered)) return false;
        return LayerRect.Contains(UiScale.ToGui(e.ScreenMouse))
            ? _request is { } shown && Same(shown.Anchor, anchor)
            : !Gui.PointerCovered && Clock.Unscaled < _graceUntil;
    }

    /// <summary>Draws what was asked for; once an event, after all panels.</summary>
    public static void DrawLayer()
    {
        // A request holds for its own frame and the next one.
        if (Clock.Frame - _requestFrame > 1) _request = null;
        if (_request is not { } request) return;
        EnsureStyles();
        Tell(request);
        var footer = FooterHeight(request);
        var room = UiScale.Height - 2 * ScreenMargin;
        if (TouchInput.Wanted) room = Math.Min(room, TouchHeight);
        room = Math.Max(room - footer, LeastHeight);
        var height = Measure(Width - 2 * Pad);
        if (height > room) height = Measure(Width - 2 * Pad - BarRoom);
        (_total, _visible) = (height, Math.Min(height, room));
        _layerRect = Place(request.Anchor, new Rect(0, 0, UiScale.Width, UiScale.Height), new Vector2(Width, footer + _visible), request.Beside);
        _layerFrame = Clock.Frame;
        Gui.Window(WindowId, Owner, _layerRect, _drawWindow ??= static _ => DrawWindow(), open: OpenPart(request));
    }

    /// <summary>While it has no buttons, pointer and presses go to what it covers.</summary>
    static Rect OpenPart(Request request) => HoverOpens && request.Key == Unpinned ? _layerRect : default;

    /// <summary>Below and right of the anchor, or beside it; on its other side where the screen ends.</summary>
    internal static Rect Place(Rect anchor, Rect screen, Vector2 size, bool beside)
    {
        var room = screen.Grown(-ScreenMargin);
        var x = beside ? anchor.Right + ScreenMargin : anchor.X + 0.75f * anchor.Width;
        if (x + size.X > room.Right) x = (beside ? anchor.X - ScreenMargin : anchor.X + 0.25f * anchor.Width) - size.X;
        var y = beside ? anchor.Y : anchor.Y + 0.75f * anchor.Height;
        return new Rect(Math.Max(x, room.X), Math.Max(Math.Min(y, room.Bottom - size.Y), room.Y), size.X, size.Y);
    }

    /// <summary>Not for a cell that lies below another panel: its tooltip would hide what the player has opened since.</summary>
    static void Ask(Request request)
    {
        if (!PanelStack.IsBelowAnother(request.Anchor.Center)) (_request, _requestFrame) = (request, Clock.Frame);
    }

    /// <summary>In GUI units, wherever the panel is drawn and however it is magnified.</summary>
    static Rect OnScreen(Rect local)
    {
        var pixels = Gui.ToScreen(local);
        return new Rect(UiScale.ToGui(pixels.Position), UiScale.ToGui(pixels.Size));
    }

    static bool Same(Rect a, Rect b) =>
        Math.Abs(a.X - b.X) < 0.5f && Math.Abs(a.Y - b.Y) < 0.5f && Math.Abs(a.Width - b.Width) < 0.5f && Math.Abs(a.Height - b.Height) < 0.5f;

    static float FooterHeight(Request request)
    {
        var rows = (request.Actions.Count + ButtonsPerRow - 1) / ButtonsPerRow;
        var height = rows * (ButtonHeight + ButtonGap) + (request.Extra != null ? ExtraHeight : 0);
        return height > 0 ? height + 2 : 0;
    }

    static void DrawWindow()
    {
        if (_request is not { } request) return;
        Gui.Skin = UiSkin.Get();
        var box = new Rect(Vector2.Zero, _layerRect.Size);
        UiShape.Rounded(box, Back);
        Gui.Box(box);
        DrawContent(box with { Height = _visible }, request);
        var y = _visible;
        if (request.Extra != null)
        {
            request.Extra(new Rect(Pad, y, Width - 2 * Pad, ExtraHeight));
            y += ExtraHeight;
        }

        var pressed = DrawButtons(request, y);
        if (pressed >= 0) request.OnAction?.Invoke(pressed);
    }

    static int DrawButtons(Request request, float y)
    {
        var (count, pressed) = (request.Actions.Count, -1);
        for (var i = 0; i < count; i++)
        {
            var (row, column) = Math.DivRem(i, ButtonsPerRow);
            var inRow = Math.Min(ButtonsPerRow, count - row * ButtonsPerRow);
            var width = (Width - 2 * Pad - (inRow - 1) * ButtonGap) / inRow;
            var place = new Rect(Pad + column * (width + ButtonGap), y + row * (ButtonHeight + ButtonGap), width, ButtonHeight);
            var enabled = i != request.Disabled;
            Gui.Color = i == request.Danger ? DangerTint : Color.White;
            // The first one is what Return in the row's field means.
            if (i == 0 ? UiButton.Submit(place, request.Actions[i], enabled) : UiButton.Exact(place, request.Actions[i], enabled)) pressed = i;
        }

        Gui.Color = Color.White;
        return pressed;
    }
}
