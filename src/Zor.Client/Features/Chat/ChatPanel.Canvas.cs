/*
 * Builds the chat window's nodes for a canvas and lays them out every frame. BuildCanvas has to
 * run first, since TickCanvas returns while there is no root. TickCanvas settles whether the
 * window shows, divides it from the bottom up into input, tabs and log, and gives each area to its
 * own method. Tabs are placed again only when their row, the font or a label changes; _tabsLaid
 * remembers the first two, and Tab.Tell reports the last.
 */
namespace Zor.Client;

/// <summary>The window's frame, its tabs and the button that changes its size.</summary>
public sealed partial class ChatPanel
{
    const float SmallestTabFont = 11;

    /// <summary>
    /// Null is the tab for all channels. Speaker has no tab because ChatLog counts and filters its
    /// lines with those of World.
    /// </summary>
    static readonly ChatChannel?[] TabChannels =
        [null, ChatChannel.Zone, ChatChannel.World, ChatChannel.Party, ChatChannel.Guild, ChatChannel.Private, ChatChannel.System];

    Node? _root;
    ImageNode _rule = null!, _toggleBar = null!;
    Tab[] _tabs = [];
    UiParallelogram _toggle = null!;
    UiTriangle _toggleArrow = null!;

    /// <summary>Where the tabs were laid out last.</summary>
    (Rect Row, float Font) _tabsLaid;

    /// <summary>For each new canvas; what is made later lies above.</summary>
    public void BuildCanvas(Node layer)
    {
        _root = UiControls.Panel(layer, "Chat", UiSprites.Box, Color.White, true);
        // Whoever just misses the upper edge, or the button for answers above it, doesn't want to walk there.
        _root.ClickSlop = new Border(0, 0, ReplyHeight + ReplyGap, 0);
        BuildLog(_root);
        _rule = UiControls.Panel(_root, "Rule", null, RuleColor, false);
        _tabs = [.. TabChannels.Select(channel => new Tab(_root, channel, () => OnTab(channel)))];
        _toggle = new UiParallelogram(_root, "Toggle");
        _toggle.Face.Color = TabFill;
        _toggleArrow = new UiTriangle(_toggle.Face, "Arrow");
        _toggleArrow.Face.Color = TabText;
        _toggleBar = UiControls.Panel(_toggle.Face, "Bar", null, TabText, false);
        // Steps through the sizes and wraps from 2 to 0, so it relies on Size having the values 0
        // to 2.
        UiControls.HitArea(_toggle.Face, "Hit", () => _size = (Size)(((int)_size + 1) % 3)).Repeats = true;
        BuildInput(_root);
        BuildEmotes(_root);
        BuildTargets(_root);
        _root.Active = false;
        // Forgets the last layout; otherwise new tabs in an unchanged row could pass for placed
        // ones.
        _tabsLaid = default;
    }

    /// <summary>Once a frame.</summary>
    public void TickCanvas(ChatLog? log, string? myName, bool show)
    {
        if (_root == null) return;
        (_log, _myName) = (log, myName ?? "");
        _root.Active = show && log != null && Visible;
        if (log == null || !_root.Active)
        {
            // Whoever opens the chat under a window must not find his keys in it when the window closes.
            _wantsInput = false;
            return;
        }

        var bounds = Bounds;
        UiPlace.At(_root, bounds);
        // Starts at zero, not at the window's position, because the areas below are placed inside
        // the root.
        var inside = new Rect(Vector2.Zero, bounds.Size).Grown(-Pad);
        var body = !BodyHidden;
        var input = inside with { Y = inside.Bottom - InputHeight, Height = InputHeight };
        // Folded away, the window has no input line, and the tabs move down to its inner bottom
        // edge.
        var tabs = inside with { Y = (body ? input.Y - TabGap : inside.Bottom) - TabHeight, Height = TabHeight };
        _scroll.Active = _rule.Active = body;
        if (body)
        {
            LayOutLog(log, inside with { Height = tabs.Y - Pad - inside.Y });
            UiPlace.At(_rule, new Rect(inside.X, tabs.Y - 3, inside.Width, 1));
        }
        else _bar.Active = false;

        LayOutTabs(log, tabs);
        LayOutToggle(tabs);
        LayOutReply(log, bounds.Size);
        LayOutInput(log, input, body);
        PulseBadges();
    }

    void LayOutTabs(ChatLog log, Rect row)
    {
        var changed = _tabsLaid != (row, SmallFont);
        // Every tab must be told, because Tell also sets the colours; a short-circuiting || would
        // skip the tabs after the first change.
        foreach (var tab in _tabs) changed |= tab.Tell(log, tab.Channel == Filter);
        if (!changed) return;
        _tabsLaid = (row, SmallFont);
        // The slant is kept free at the end because Place draws each face wider than its share of
        // the row.
        var room = row.Width - ToggleWidth - 4 - TabSlant;
        var (size, wanted) = (SmallFont, 0f);
        while ((wanted = WantedWidth(size)) > room && size > SmallestTabFont) size--;
        // Spare room is shared out equally, and missing room is taken in proportion. With seven
        // tabs and room for 400, a wanted 330 gives each 10 more, while a wanted 500 scales each
        // by 0.8.
        var (extra, squeeze) = (Math.Max(0, room - wanted) / _tabs.Length, Math.Min(1, room / wanted));
        var x = row.X;
        foreach (var tab in _tabs)
        {
            var width = tab.WantedWidth * squeeze + extra;
            tab.Place(row with { X = x, Width = width });
            x += width;
        }
    }

    float WantedWidth(float size)
    {
        var sum = 0f;
        foreach (var tab in _tabs) sum += tab.Measure(size);
        return sum;
    }

    /// <summary>The arrow tells what the next press does; folded away, the window shows a bar.</summary>
    void LayOutToggle(Rect row)
    {
        _toggle.Slant = TabSlant;
        UiPlace.At(_toggle.Face, row with { X = row.Right - ToggleWidth, Width = ToggleWidth });
        _toggleArrow.Face.Active = _size != Size.Minimised;
        _toggleBar.Active = _size == Size.Minimised;
        var direction = _size == Size.Normal ? 0 : 1;
        if (_toggleArrow.Direction != direction) _toggleArrow.Direction = direction;
        var centre = new Vector2(ToggleWidth, row.Height) / 2;
        UiPlace.At(_toggleArrow.Face, new Rect(centre.X - Sized(10) / 2, centre.Y - Sized(8) / 2, Sized(10), Sized(8)));
        UiPlace.At(_toggleBar, new Rect(centre.X - Sized(10) / 2, centre.Y - 1.5f, Sized(10), 3));
    }

    /// <summary>A slanted tab with its channel's name and how much is unread.</summary>
    sealed class Tab
    {
        readonly UiParallelogram _face;
        readonly TextNode _label;
        readonly Node _hit;
        readonly Wording<int> _text;

        public Tab(Node parent, ChatChannel? channel, Action click)
        {
            Channel = channel;
            _face = new UiParallelogram(parent, "Tab");
            _label = UiText.Make(_face.Face, "Label", 12, TabText);
            _hit = UiControls.HitArea(_face.Face, "Hit", click).Node;
            // No number at zero, the exact one up to 99, and 99+ from 100 on, which limits the
            // label's width.
            _text = new(unread => (channel is { } one ? ChatLog.ChannelName(one) : Loc.T("Tất cả")) + (unread == 0 ? "" : unread > 99 ? " 99+" : " " + unread));
        }

        public ChatChannel? Channel { get; }
        public float WantedWidth { get; private set; }

        /// <summary>The open tab counts nothing; unread words to the player's own circle blink. True when the label changed.</summary>
        public bool Tell(ChatLog log, bool isOpen)
        {
            var unread = isOpen ? 0 : Channel is { } channel ? log.Unread(channel) : log.UnreadTotal;
            // The or belongs to the pattern, so unread > 0 is required for all three channels. The
            // tab for all channels has null here and doesn't blink.
            var nudges = unread > 0 && Channel is ChatChannel.Guild or ChatChannel.Party or ChatChannel.Private;
            _face.Face.Color = isOpen ? TabActive : nudges ? Blink(0.55f) * TabFill : TabFill;
            _label.Color = isOpen ? TabActiveText : TabText;
            var text = _text.For(unread);
            // Compares references, not characters: getting back the very string the label holds
            // means that nothing has to be measured again.
            if (ReferenceEquals(text, _label.Text)) return false;
            _label.Text = text;
            return true;
        }

        public float Measure(float size)
        {
            _label.Size = size;
            return WantedWidth = _label.PreferredWidth(_label.Text) + 10;
        }

        public void Place(Rect rect)
        {
            _face.Slant = TabSlant;
            // The face reaches into the next tab's share so that the slanted edges lie side by
            // side. For a share of 60 and a slant of 12 it is 70 wide; the hit area runs from 6 to
            // 64, and the next tab's begins at 66, so the two don't overlap.
            UiPlace.At(_face.Face, rect with { Width = rect.Width + TabSlant - 2 });
            UiPlace.At(_hit, new Rect(TabSlant / 2, 0, rect.Width - 2, rect.Height));
        }
    }
}
