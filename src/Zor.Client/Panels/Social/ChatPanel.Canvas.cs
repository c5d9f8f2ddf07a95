/*
 * Builds the chat window's nodes once and lays them out in each frame that shows it. BuildCanvas
 * must run first; until then TickCanvas returns at once. TickCanvas works out the window's
 * rectangle from _size and Filter, then places tabs and toggle, and the log and input line when
 * the body is shown. Clicks change state such as _size and Filter, which the next tick turns into
 * places and texts. The log's rows are rewritten only when _written no longer matches what they
 * depend on.
 */
namespace Zor.Client;

/// <summary>The chat window's elements on the HUD's canvas and their places.</summary>
public sealed partial class ChatPanel
{
    /// <summary>
    /// The toggle steps through these by number, from Normal to Expanded to Minimised and round
    /// again, with the count of 3 written into its click handler. A new value needs that changed
    /// too.
    /// </summary>
    enum Size { Normal, Expanded, Minimised }

    const float Pad = 6, RowHeight = 18, LogRows = 4, InputHeight = 24, TabHeight = 22, TabGap = 6, TabSlant = 7;
    const float Width = 420, ToggleWidth = 28, ChannelWidth = 62, ScrollbarWidth = 8, SmallestTabFont = 9;

    /// <summary>
    /// From left to right; null is the tab for all channels.
    /// </summary>
    static readonly ChatChannel?[] TabChannels =
        [null, ChatChannel.Zone, ChatChannel.World, ChatChannel.Party, ChatChannel.Guild, ChatChannel.Private, ChatChannel.System];

    static readonly Color ScrollTrack = new(0.08f, 0.05f, 0.03f, 0.85f), ScrollThumb = new(0.93f, 0.66f, 0.24f, 0.9f);
    static readonly Color TabFill = new(0.4f, 0.28f, 0.16f, 0.96f), TabActive = new(0.2f, 0.13f, 0.06f, 0.98f);
    static readonly Color TabText = new(1, 0.93f, 0.78f), TabActiveText = new(1, 0.82f, 0.38f);

    readonly List<ChatLog.Line> _shown = [];
    readonly List<TextNode> _rows = [];
    readonly Wording<(ChatChannel Channel, string Target)> _channelText =
        new(told => told.Channel == ChatChannel.Private && told.Target.Length > 0 ? told.Target + " ▸" : ChatLog.ChannelName(told.Channel) + " ▸");

    Node? _root;
    ScrollNode _scroll = null!;
    ImageNode _bar = null!, _rule = null!;
    Tab[] _tabs = [];
    UiParallelogram _toggle = null!;
    UiTriangle _toggleArrow = null!;
    ImageNode _toggleBar = null!;
    TextNode _channel = null!;
    InputNode _input = null!;

    Size _size;
    bool _jumpToBottom = true;

    /// <summary>What the rows were written from.</summary>
    (int Log, int Language, ChatChannel? Filter, string Target, string MyName, Vector2 View) _written;

    /// <summary>The log and the input line are folded away.</summary>
    bool BodyHidden => _size == Size.Minimised || Filter == ChatChannel.System;

    public Rect Bounds
    {
        // The lower edge is fixed, so a taller window grows upward. On a safe area 700 wide the
        // window gets 350, from 840 on the full 420.
        get
        {
            var safe = HudLayout.Safe;
            var height = Height(safe);
            return new Rect(safe.X + 2, HudLayout.BottomOfContent(safe) - height, Math.Min(Width, safe.Width / 2), height);
        }
    }

    public void BuildCanvas(Node layer, ChatLog log)
    {
        _root = UiControls.Panel(layer, "Chat", UiSprites.Box, Color.White, true);
        _scroll = new ScrollNode("Log", _root) { WheelStep = RowHeight };
        _bar = UiControls.Panel(_root, "Scrollbar", null, ScrollTrack, true);
        UiControls.Panel(_bar, "Thumb", null, ScrollThumb, false);
        _scroll.Bar = _bar;
        _rule = UiControls.Panel(_root, "Rule", null, Color.White.WithAlpha(0.12f), false);
        // The click closures keep this log, so TickCanvas has to be given the same one, or a click
        // would mark the wrong log as read.
        _tabs = [.. TabChannels.Select(channel => new Tab(_root, channel, () => OnTab(channel, log)))];
        _toggle = new UiParallelogram(_root, "Toggle") { Slant = TabSlant };
        _toggle.Face.Color = TabFill;
        _toggleArrow = new UiTriangle(_toggle.Face, "Arrow");
        _toggleBar = UiControls.Panel(_toggle.Face, "Bar", null, TabText, false);
        _toggleArrow.Face.Color = TabText;
        UiControls.HitArea(_toggle.Face, "Hit", () => _size = (Size)(((int)_size + 1) % 3));
        _channel = UiText.Make(_root, "Channel", 14, UiSkin.Cream, TextAnchor.MiddleLeft);
        _channel.Overflow = TextOverflow.Ellipsis;
        _input = UiControls.Input(_root, "Input", 14, ChatMessagePacket.MaxTypedLength, 10);
        _input.Filter = (_, _, typed) => Swallow(typed);
        _input.Changed = text => _draft = text;
        _input.Submitted = _ => Submit();
        _root.Active = false;
    }

    /// <summary>Once a frame.</summary>
    public void TickCanvas(ChatLog log, string myName, bool show)
    {
        if (_root == null) return;
        _root.Active = show && Visible;
        if (!_root.Active)
        {
            // RequestSend goes by this, so a key pressed while the window is hidden asks for
            // nothing new.
            _wasEditing = false;
            return;
        }

        var bounds = Bounds;
        UiPlace.At(_root, bounds);
        var inside = new Rect(Vector2.Zero, bounds.Size).Grown(-Pad);
        var body = !BodyHidden;
        // Stacked from the bottom up. At the normal height of 142 the inside ends at 136: the
        // input line takes 112 to 136, the tabs 84 to 106, and the log is left with 6 to 78, just
        // four rows of 18. Folded, the tabs move to the bottom.
        var tabs = inside with { Y = inside.Bottom - TabHeight - (body ? InputHeight + TabGap : 0), Height = TabHeight };
        _scroll.Active = _rule.Active = _channel.Active = _input.Active = body;
        LayOutTabs(log, tabs);
        LayOutToggle(tabs);
        if (body)
        {
            LayOutLog(log, myName, inside with { Height = tabs.Y - TabGap - inside.Y });
            UiPlace.At(_rule, new Rect(inside.X, tabs.Y - 3, inside.Width, 1));
            LayOutInput(inside with { Y = inside.Bottom - InputHeight, Height = InputHeight });
        }
        else _bar.Active = false;

        _wasEditing = _input.Editing;
    }

    float Height(Rect safe)
    {
        if (_size == Size.Expanded) return Math.Max(140, 0.4f * safe.Height);
        // Folded comes to 12 + 22 + 6 = 40; the normal size adds four rows, a gap and the input
        // line, 40 + 72 + 6 + 24 = 142. These sums must match the stacking in TickCanvas.
        const float folded = 2 * Pad + TabHeight + TabGap;
        return BodyHidden ? folded : folded + LogRows * RowHeight + Pad + InputHeight;
    }

    void OnTab(ChatChannel? channel, ChatLog log)
    {
        (Filter, _jumpToBottom) = (channel, true);
        log.MarkRead(channel);
        // The tab for all channels names none to send to, so it leaves SendChannel as it was, and
        // so does the system tab.
        if (channel is { } one and not ChatChannel.System) SendChannel = one;
    }

    void LayOutTabs(ChatLog log, Rect row)
    {
        var room = row.Width - ToggleWidth - 4 - TabSlant;
        var (size, wanted) = (12f, 0f);
        // The texts come first, since an unread count widens a label and the measuring below goes
        // by it.
        foreach (var tab in _tabs) tab.Tell(log, tab.Channel == Filter);
        while ((wanted = WantedWidth(size)) > room && size > SmallestTabFont) size--;
        // Either extra is above 0 or squeeze is below 1, never both. With 369 of room, a wanted
        // 299 gives each of the seven tabs 10 more; a wanted 410 at the smallest font shrinks them
        // to 0.9.
        var (extra, squeeze) = (Math.Max(0, room - wanted) / _tabs.Length, Math.Min(1, room / wanted));
        var x = row.X;
        foreach (var tab in _tabs)
        {
            var width = tab.WantedWidth * squeeze + extra;
            tab.Place(new Rect(x, row.Y, width, row.Height));
            x += width;
        }
    }

    /// <summary>
    /// Not a mere query: it sets each label's font size and each tab's WantedWidth, so the last
    /// call in LayOutTabs leaves the values that the placing uses.
    /// </summary>
    float WantedWidth(float size)
    {
        var sum = 0f;
        foreach (var tab in _tabs) sum += tab.Measure(size);
        return sum;
    }

    void LayOutToggle(Rect row)
    {
        UiPlace.At(_toggle.Face, new Rect(row.Right - ToggleWidth, row.Y, ToggleWidth, row.Height));
        _toggleArrow.Face.Active = _size != Size.Minimised;
        _toggleBar.Active = _size == Size.Minimised;
        if (_toggleArrow.Face.Active) _toggleArrow.Direction = _size == Size.Normal ? 0 : 1;
        UiPlace.At(_toggleArrow.Face, new Rect(ToggleWidth / 2 - 5, row.Height / 2 - 4, 10, 8));
        UiPlace.At(_toggleBar, new Rect(ToggleWidth / 2 - 5, row.Height / 2 - 1.5f, 10, 3));
    }

    void LayOutInput(Rect row)
    {
        _channel.Text = _channelText.For((SendChannel, PrivateTarget));
        UiPlace.At(_channel, row with { Width = ChannelWidth - 4 });
        UiPlace.At(_input, row with { X = row.X + ChannelWidth, Width = row.Width - ChannelWidth });
        // They differ after TakeDraft has emptied the draft or RestoreDraft has put one back;
        // typing keeps them equal through Changed.
        if (_input.Text != _draft)
        {
            _input.SetSilently(_draft);
            _input.CaretToEnd();
        }

        // The wish for focus is used up once, and waits while the body is folded, since this
        // method isn't called then.
        if (!_wantsFocus) return;
        _wantsFocus = false;
        _input.StartEditing();
        _input.CaretToEnd();
    }

    void LayOutLog(ChatLog log, string myName, Rect view)
    {
        UiPlace.At(_scroll, view with { Width = view.Width - ScrollbarWidth - 2 });
        UiPlace.At(_bar, new Rect(view.Right - ScrollbarWidth, view.Y, ScrollbarWidth, view.Height));
        // Everything the rows depend on has to be in here, or they go stale: the wrapping depends
        // on the view's size, the tint on the player's name.
        var wanted = (log.Revision, Loc.Revision, Filter, PrivateTarget, myName, view.Size);
        if (wanted == _written) return;
        _written = wanted;
        // Whoever reads older lines isn't torn away from them.
        var readsOlder = !_jumpToBottom && _scroll.Position * (_scroll.ContentHeight - view.Height) > RowHeight;
        log.CopyTo(_shown, Filter, PrivateTarget, myName);
        var (y, width) = (0f, view.Width - ScrollbarWidth - 6);
        for (var i = 0; i < _shown.Count; i++)
        {
            var row = Row(i);
            var color = ColorOf(_shown[i].Channel);
            row.Color = ChatLog.IsMine(_shown[i], myName) ? Color.Lerp(color, Color.White, 0.55f) : color;
            row.Text = ChatRichText.Build(ChatLog.Format(_shown[i]));
            var height = Math.Max(RowHeight, row.PreferredHeight(row.Text, width));
            UiPlace.At(row, new Rect(2, y, width, height));
            y += height;
        }

        for (var i = _shown.Count; i < _rows.Count; i++) _rows[i].Active = false;
        _scroll.ContentHeight = Math.Max(view.Height, y + 4);
        // Position 0 is the bottom, and larger values are a share of the hidden height. With 200
        // hidden, 0.1 is 20, more than a row, so the view stays; 0.05 is 10, so it drops to the
        // newest line.
        if (!readsOlder) _scroll.Position = 0;
        _jumpToBottom = false;
    }

    /// <summary>
    /// Rows are reused and the pool only grows, by at most one a call. Indices must therefore come
    /// in order from 0; one beyond the count would throw.
    /// </summary>
    TextNode Row(int index)
    {
        if (index == _rows.Count)
        {
            var row = UiText.Make(_scroll.Content, "Row" + index, 14, Color.White, TextAnchor.UpperLeft);
            (row.Wrap, row.Rich, row.Sprites) = (true, true, UiText.Emotes);
            _rows.Add(row);
        }

        _rows[index].Active = true;
        return _rows[index];
    }

    static Color ColorOf(ChatChannel channel) => channel switch
    {
        ChatChannel.System => new(1, 0.85f, 0.35f),
        ChatChannel.World => new(0.55f, 0.8f, 1),
        ChatChannel.Guild => new(0.45f, 0.9f, 0.55f),
        ChatChannel.Party => new(0.4f, 0.85f, 0.85f),
        ChatChannel.Private => new(0.9f, 0.6f, 0.95f),
        ChatChannel.Speaker => new(1, 0.6f, 0.2f),
        _ => new(0.88f, 0.88f, 0.9f),
    };

    /// <summary>A slanted tab with its channel's name and how much is unread.</summary>
    sealed class Tab
    {
        readonly UiParallelogram _face;
        readonly TextNode _label;
        readonly Wording<int> _text;

        public Tab(Node parent, ChatChannel? channel, Action click)
        {
            Channel = channel;
            _face = new UiParallelogram(parent, "Tab") { Slant = TabSlant };
            _label = UiText.Make(_face.Face, "Label", 12, TabText);
            UiControls.HitArea(_face.Face, "Hit", click);
            _text = new(unread => (channel is { } one ? ChatLog.ChannelName(one) : Loc.T("Tất cả")) + (unread == 0 ? "" : unread > 99 ? " 99+" : " " + unread));
        }

        public ChatChannel? Channel { get; }
        public float WantedWidth { get; private set; }

        /// <summary>The open tab has nothing unread; unread words to the player alone blink.</summary>
        public void Tell(ChatLog log, bool isOpen)
        {
            var unread = isOpen ? 0 : Channel is { } channel ? log.Unread(channel) : log.UnreadTotal;
            _label.Text = _text.For(unread);
            _label.Color = isOpen ? TabActiveText : TabText;
            var nudges = unread > 0 && Channel is ChatChannel.Guild or ChatChannel.Party or ChatChannel.Private;
            _face.Face.Color = isOpen ? TabActive : nudges ? Blink(0.55f) * TabFill : TabFill;
        }

        public float Measure(float size)
        {
            _label.Size = size;
            return WantedWidth = _label.PreferredWidth(_label.Text) + 10;
        }

        /// <summary>
        /// The face is 5 wider than its slot, 2 less than the slant, so neighbouring rectangles
        /// overlap. The last one still ends 6 short of the toggle, because LayOutTabs keeps 4 +
        /// TabSlant free.
        /// </summary>
        public void Place(Rect rect) => UiPlace.At(_face.Face, rect with { Width = rect.Width + TabSlant - 2 });

        /// <summary>From dim grey to bright gold and back, once a second.</summary>
        static Color Blink(float low)
        {
            // k is 0, 1 and 0 again at 0, 0.5 and 1 second. With low at 0.55 the tint goes from
            // (0.55, 0.55, 0.55) to (1, 0.86, 0.35).
            var k = 1 - (float)Math.Abs(2 * Clock.RealTime % 2 - 1);
            return new Color(low + (1 - low) * k, low + (0.86f - low) * k, low + (0.35f - low) * k);
        }
    }
}
