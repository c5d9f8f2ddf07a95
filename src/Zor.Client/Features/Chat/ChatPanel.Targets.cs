/*
 * Lets the player choose PrivateTarget from a list above the input line. On each layout while the
 * list is open, ListTargets gathers the names that match _search, and LayOutTargets writes them
 * into pooled rows. A click on a row and Enter in the search field both end in Choose, which sets
 * the target, closes the list and asks for the keyboard in the input line. BuildTargets must come
 * before any of this, for it makes the nodes and drops the rows of an earlier build.
 */
namespace Zor.Client;

/// <summary>Whom a whisper goes to: friends and latest partners, or any name typed into the search line.</summary>
public sealed partial class ChatPanel
{
    const int MaxPartners = 8;

    /// <summary>More of them scroll: above lie the plates of the party.</summary>
    const float MostTargetsHeight = 320;

    readonly List<string> _partners = [];
    /// <summary>
    /// Entry i is shown by _targetRows[i], so the order here is also what a click's index refers
    /// to.
    /// </summary>
    readonly List<(string Name, bool IsFriend)> _targets = [];
    readonly List<TargetRow> _targetRows = [];
    readonly Wording<bool> _noTargetText = new(searched => searched
        ? Loc.T("Người này không tồn tại.")
        : Loc.T("Chưa có bạn nào và chưa nhắn riêng với ai. Gõ tên rồi Enter."));

    ImageNode _targetList = null!;
    ScrollNode _targetScroll = null!;
    Node _targetBar = null!;
    InputNode _searchField = null!;
    TextNode _noTarget = null!;
    string _search = "";
    bool _targetsOpen, _wantsSearch;

    void BuildTargets(Node parent)
    {
        _targetRows.Clear();
        _targetList = UiControls.Panel(parent, "Targets", UiSprites.Box, Color.White, true);
        UiControls.Panel(_targetList, "Back", UiSprites.Box, Color.White, true);
        (_targetScroll, _targetBar) = ScrollView(_targetList, "Rows");
        _searchField = UiControls.Input(_targetList, "Search", 14, ChatMessagePacket.MaxTargetLength, 10);
        (_searchField.Form, _searchField.Changed) = (_root, text => _search = text);
        // Enter takes the typed name itself, not the first match, so somebody who isn't listed can
        // be reached. Choose clears _targetsOpen, which sends the keyboard to the input line;
        // after a blank name the list is still open and the search goes on.
        _searchField.Submitted = text =>
        {
            if (_log != null && text.Trim() is { Length: > 0 } name) Choose(_log, name);
            (_targetsOpen ? _searchField : _input).StartEditing();
        };
        _searchField.Cancelled = () =>
        {
            _targetsOpen = false;
            _input.StartEditing();
        };
        _noTarget = UiText.Make(_targetList, "Hint", 12, DimText, TextAnchor.MiddleLeft, bold: false);
        _noTarget.Wrap = true;
    }

    /// <summary>
    /// Each opening starts afresh: no search, the keyboard asked for, and the list at its top,
    /// which is position 1 as 0 is the bottom.
    /// </summary>
    void ToggleTargets()
    {
        _targetsOpen = !_targetsOpen;
        if (!_targetsOpen) return;
        (_emotesOpen, _search, _wantsSearch, _targetScroll.Position) = (false, "", true, 1);
    }

    void LayOutTargets(ChatLog log, Rect anchor, bool whispers)
    {
        _targetList.Active = whispers && _targetsOpen;
        if (!_targetList.Active) return;
        ListTargets(log);
        var (rowHeight, margin) = Big ? (32f, 12f) : (20f, 4f);
        var width = Math.Max(anchor.Width, 200);
        _noTarget.Text = _noTargetText.For(_search.Length > 0);
        // Without names the hint sets the height, as it may wrap. Five names make 100 on a desktop
        // and 160 on touch screens; the view stops at 320, which is 16 or 10 rows.
        var rows = _targets.Count > 0 ? rowHeight * _targets.Count : Math.Max(rowHeight, _noTarget.PreferredHeight(_noTarget.Text, width - 12));
        // The room for the search field plus 6 below the rows: 40 on a desktop. The rows begin 6
        // earlier, at 34, just where the field ends, since Fit makes it 32 high around the middle
        // of its row.
        var head = margin + InputHeight + 12;
        var view = new Rect(6, head - 6, width - 12, Math.Min(rows, MostTargetsHeight));
        UiPlace.At(_targetList, new Rect(anchor.X, anchor.Y - head - view.Height - 2, width, head + view.Height));
        UiPlace.At(_searchField, Fit(new Rect(6, 6, width - 12, InputHeight)));
        Sync(_searchField, _search, ref _wantsSearch);
        _noTarget.Active = _targets.Count == 0;
        UiPlace.At(_noTarget, view);

        // Rows give up width for the scrollbar only when they don't all fit.
        var row = new Rect(0, 0, view.Width - (rows > view.Height ? ScrollbarWidth + 2 : 0), rowHeight - 2);
        UiPlace.At(_targetScroll, view with { Width = row.Width });
        UiPlace.At(_targetBar, view with { X = view.Right - ScrollbarWidth, Width = ScrollbarWidth });
        _targetScroll.ContentHeight = rows;
        for (var i = 0; i < _targets.Count; i++)
        {
            // A row keeps the index that it was made with, so rows may only be added at the end
            // and never reordered.
            if (i == _targetRows.Count) _targetRows.Add(new TargetRow(_targetScroll.Content, i, PickTarget));
            var (name, isFriend) = _targets[i];
            _targetRows[i].Show(row with { Y = rowHeight * i }, name, isFriend, log.UnreadFrom(name));
        }

        for (var i = _targets.Count; i < _targetRows.Count; i++) _targetRows[i].Hide();
    }

    /// <summary>Friends first, then those with whom the player whispered last.</summary>
    void ListTargets(ChatLog log)
    {
        _targets.Clear();
        // Without _social the comparison with null is false, and the loop doesn't run.
        for (var i = 0; i < _social?.Friends.Count; i++)
            if (_social.Friends[i].Name is var friend && friend != _myName && Matches(friend)) _targets.Add((friend, true));
        log.CopyWhisperPartners(_partners, _myName, MaxPartners);
        // A friend who was also a whisper partner is already listed, and stays there once, with
        // the star.
        foreach (var name in _partners)
            if (Matches(name) && !IsListed(name)) _targets.Add((name, false));
    }

    /// <summary>
    /// An empty search matches every name; otherwise any part will do, so "an" finds "Lan".
    /// </summary>
    bool Matches(string name) => name.Contains(_search, StringComparison.OrdinalIgnoreCase);

    bool IsListed(string name)
    {
        foreach (var target in _targets)
            if (CharacterNameRules.Same(target.Name, name)) return true;
        return false;
    }

    void PickTarget(int index)
    {
        // The list may have become shorter since the row was laid out, hence the check of the
        // index.
        if (_log != null && index < _targets.Count) Choose(_log, _targets[index].Name);
    }

    /// <summary>
    /// The log follows on its next layout: a new PrivateTarget differs from what _written holds, so
    /// the lines are copied again and _jumpToBottom shows the latest.
    /// </summary>
    void Choose(ChatLog log, string name)
    {
        (PrivateTarget, _jumpToBottom, _targetsOpen, _search, _wantsInput) = (name, true, false, "", true);
        log.MarkReadFrom(name);
    }

    sealed class TargetRow(Node parent, int index, Action<int> picked)
    {
        readonly UiButtonParts _button = UiControls.Button(parent, "Target" + index, "", 12, () => picked(index));
        /// <summary>
        /// A friend with two unread lines reads "★ Lan  (2)"; without unread lines the brackets are
        /// left out.
        /// </summary>
        readonly Wording<(string Name, bool IsFriend, int Unread)> _text = new(told =>
            (told.IsFriend ? "★ " : "") + told.Name + (told.Unread > 0 ? "  (" + told.Unread + ")" : ""));

        public void Show(Rect place, string name, bool isFriend, int unread)
        {
            _button.Root.Active = true;
            UiPlace.At(_button.Root, place);
            (_button.Label.Text, _button.Label.Size, _button.Label.Overflow) = (_text.For((name, isFriend, unread)), SmallFont, TextOverflow.Ellipsis);
            // White has to be set again, or a pooled row would keep the last blink colour after
            // its whispers were read.
            _button.Image.Color = unread > 0 ? Blink(0.7f) : Color.White;
        }

        public void Hide() => _button.Root.Active = false;
    }
}
