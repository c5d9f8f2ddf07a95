namespace Zor.Client;

/// <summary>The log: its lines in the colours of their channels, with the badges of VIPs.</summary>
public sealed partial class ChatPanel
{
    const float ItemRowHeight = 26, BadgeSize = 20;

    /// <summary>What wraps is moved in, or it could be worded like the beginning of somebody else's line.</summary>
    const float WrapIndent = 20;

    readonly List<ChatLog.Line> _shown = [];
    readonly List<Row> _rows = [];

    ScrollNode _scroll = null!;
    Node _bar = null!;
    bool _jumpToBottom = true;

    /// <summary>What the rows were written from.</summary>
    (ChatLog? Log, int Lines, int Language, ChatChannel? Filter, string Target, string MyName, Vector2 View) _written;

    /// <summary>What else decides how a line is written.</summary>
    (ChatLog? Log, int Language, string MyName, float Width) _look;

    void BuildLog(Node parent)
    {
        (_scroll, _bar) = ScrollView(parent, "Log");
        _rows.Clear();
        (_written, _jumpToBottom) = (default, true);
    }

    static (ScrollNode View, Node Bar) ScrollView(Node parent, string name)
    {
        var bar = UiControls.Panel(parent, "Scrollbar", null, ScrollTrack, true);
        UiControls.Panel(bar, "Thumb", null, ScrollThumb, false);
        return (new ScrollNode(name, parent) { WheelStep = RowHeight, Bar = bar }, bar);
    }

    void LayOutLog(ChatLog log, Rect view)
    {
        if (Filter == ChatChannel.Private && PrivateTarget.Length == 0
            && (log.LastUnreadFrom(_myName) is { Length: > 0 } unread ? unread : log.LastWhisperFrom(_myName)) is { Length: > 0 } last)
        {
            (PrivateTarget, _jumpToBottom) = (last, true);
            log.MarkReadFrom(last);
        }

        var wanted = (log, log.Revision, Loc.Revision, Filter, PrivateTarget, _myName, view.Size);
        if (wanted == _written) return;
        _written = wanted;
        // Whoever reads older lines isn't torn away from them.
        var readsOlder = !_jumpToBottom && _scroll.Position * (_scroll.ContentHeight - _scroll.CanvasRect.Height) > RowHeight;
        _jumpToBottom = false;
        UiPlace.At(_scroll, view with { Width = view.Width - ScrollbarWidth - 2 });
        UiPlace.At(_bar, view with { X = view.Right - ScrollbarWidth, Width = ScrollbarWidth });
        log.CopyTo(_shown, Filter, PrivateTarget, _myName);
        var risen = ReuseRows();
        _scroll.ContentHeight = Math.Max(view.Height, WriteRows(view.Width - ScrollbarWidth - 2 - 4) + 4);
        if (readsOlder) _scroll.Content.Offset.Y -= risen;
        else _scroll.Position = 0;
    }

    /// <summary>The rows of lines that are gone come last, where the new ones take them.</summary>
    /// <returns>How much higher the others stand then.</returns>
    float ReuseRows()
    {
        var gone = _shown.Count == 0 ? 0 : _rows.FindIndex(row => row.Line == _shown[0].Number);
        if (gone <= 0) return 0;
        var free = _rows.GetRange(0, gone);
        _rows.RemoveRange(0, gone);
        _rows.AddRange(free);
        return free.Sum(static row => row.Height);
    }

    /// <summary>A new line is the only one that is written; the others just move.</summary>
    /// <returns>Where the last row ends.</returns>
    float WriteRows(float width)
    {
        var look = (_written.Log, Loc.Revision, _myName, width);
        if (look != _look) _rows.ForEach(static row => row.Forget());
        _look = look;

        var y = 0f;
        for (var i = 0; i < _shown.Count; i++)
        {
            if (i == _rows.Count) _rows.Add(new Row(_scroll.Content, OnRow));
            y += _rows[i].Show(i, _shown[i], _myName, y, width);
        }

        for (var i = _shown.Count; i < _rows.Count; i++) _rows[i].Text.Active = false;
        return y;
    }

    void PulseBadges()
    {
        var alpha = (MathF.Sin((float)(3.5 * Clock.Unscaled % Math.Tau)) * 0.5f + 0.5f) * 0.3f + 0.35f;
        for (var i = 0; i < _shown.Count && i < _rows.Count; i++) _rows[i].Glow(alpha);
    }

    sealed class Row
    {
        readonly TextNode _badge;
        readonly UiClick _click;
        int _vip;

        public Row(Node parent, Action<int> clicked)
        {
            Text = UiText.Make(parent, "Row", 14, Color.White, TextAnchor.UpperLeft);
            (Text.Wrap, Text.Indent, Text.Rich, Text.Sprites) = (true, WrapIndent, true, UiText.Emotes);
            _click = new UiClick(Text) { Clicked = clicked };
            _badge = UiText.Make(Text, "Vip", 14, Color.White);
            _badge.Text = "V";
        }

        public TextNode Text { get; }

        /// <summary>The number of the line that is written here; 0 for none.</summary>
        public int Line { get; private set; }

        public float Height { get; private set; }

        public void Forget() => Line = 0;

        /// <returns>The row's height.</returns>
        public float Show(int index, ChatLog.Line line, string myName, float y, float width)
        {
            Text.Active = true;
            _click.Index = index;
            if (Line == line.Number) UiPlace.At(Text, new Rect(2, y, width, Height));
            else (Line, Height) = (line.Number, Write(line, myName, y, width));
            return Height;
        }

        float Write(ChatLog.Line line, string myName, float y, float width)
        {
            var color = ColorOf(line.Channel);
            if (ChatLog.IsMine(line, myName)) color = Brighten(color);
            var vipAt = line.Vip != 0 && line.Channel != ChatChannel.System ? ChatLog.TagOf(line).Length : -1;
            var item = line.HasItem ? Hex(ItemView.QualityColor(ItemSlot(line))) : null;
            Text.Text = ChatRichText.Build(ChatLog.Format(line), Hex(color), vipAt, item);
            var height = Math.Max(line.HasItem ? ItemRowHeight : RowHeight, Text.PreferredHeight(Text.Text, width));
            UiPlace.At(Text, new Rect(2, y, width, height));
            PlaceBadge(line.Vip, vipAt);
            return height;
        }

        /// <summary>A glow around the badge, which comes and goes.</summary>
        public void Glow(float alpha)
        {
            if (_badge.Active) _badge.Outline = new Outline(VipColor(_vip).WithAlpha(alpha), 0.5f, 0.25f);
        }

        /// <summary>Where the shown item's name stands on the screen; the whole row when it has none.</summary>
        public Rect ItemAnchor()
        {
            var (row, info) = (Text.CanvasRect, Text.Info);
            if (info.Links.Count == 0 || info.Links[0] is not { Length: > 0 } link || link.First + link.Length > info.Characters.Count) return row;
            var (first, last) = (info.Characters[link.First], info.Characters[link.First + link.Length - 1]);
            var width = (first.Line == last.Line ? last.Box.Right : row.Width) - first.Box.X;
            return new Rect(row.X + first.Box.X, row.Y + first.Box.Y, Math.Max(8, width), RowHeight);
        }

        /// <summary>Over the unseen letter that the text keeps free for it.</summary>
        void PlaceBadge(int vip, int vipAt)
        {
            _vip = vip;
            _badge.Active = false;
            if (vipAt < 0) return;
            var letters = Text.Info.Characters;
            var index = ChatRichText.VipCharIndex(vipAt);
            if (index >= letters.Count) return;
            _badge.Active = true;
            _badge.Color = Color.Lerp(VipColor(vip), Color.White, 0.25f);
            UiPlace.At(_badge, new Rect(letters[index].Box.Center - new Vector2(BadgeSize / 2), new Vector2(BadgeSize)));
        }
    }
}
