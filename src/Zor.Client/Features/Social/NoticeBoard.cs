/*
 * Keeps a short list of notices, oldest first, and draws them as a row of buttons, a tip and an
 * answer box. Add and the Drop and Keep methods change the list, then call CloseOrphan so that the
 * box never shows a notice that has gone. Pressing a button sets _opened, and DrawBox shows it. An
 * answer to an invitation is stored in _answer until TakeAnswer fetches it, while a plain message
 * is only dismissed.
 */
namespace Zor.Client;

/// <summary>
/// The notices that wait for the player: messages, and invitations that want an answer. Each is a button above the chat;
/// pressing it opens a box over the whole screen. The core takes the answer and sends it.
/// </summary>
public sealed class NoticeBoard
{
    public enum Action { None, PartyInvite, GuildInvite, DuelInvite, TradeInvite, GuildApplication, PartyApplication }

    /// <param name="Until">When the server forgets an invitation, on <see cref="Clock.Now"/>.</param>
    public sealed record Notice(string Title, string Body, Action Kind, string From, double Until);

    /// <summary>
    /// The skip label appears above SkipFrom, so with the eleventh notice.
    /// </summary>
    const int Capacity = 20, SkipFrom = 10;
    const float ButtonSize = 40, SmallestButton = 22, ButtonGap = 8, SkipHeight = 20;
    const float LiftDesktop = 10, LiftTouch = 38;
    const float BoxWidth = 380, BoxHeight = 168;
    const float TipWidth = 260;
    const int FaceSize = 80, IconId = 19;

    static readonly Color FaceCentre = Color.FromBytes(166, 103, 0);
    static readonly Color FaceRim = Color.FromBytes(243, 218, 151);
    static readonly Color FaceBorder = Color.FromBytes(208, 159, 4);
    static readonly Color Dim = new(0, 0, 0, 0.55f);
    static readonly Color SkipColor = new(1, 0.9f, 0.6f), TipTitleColor = new(1, 0.82f, 0.38f);

    static Texture? _face;
    static GuiStyle? _titleStyle, _bodyStyle, _skipStyle, _tipTitleStyle;

    readonly List<Notice> _notices = new(Capacity);
    readonly Wording<int> _closeText = new(more => more > 0 ? Loc.T("Đóng  (còn ") + more + ")" : Loc.T("Đóng"));
    Request<(Action Kind, bool Accepted, string From)> _answer;

    /// <summary>The one in the answer box, wherever it lies in the list; the box closes with it.</summary>
    Notice? _opened;

    /// <summary>The answer box is shown.</summary>
    public bool Open
    {
        get => _opened != null;
        // Opening keeps a notice that is already in the box and otherwise takes the oldest; with
        // an empty list the box stays closed.
        set => _opened = value ? _opened ?? _notices.FirstOrDefault() : null;
    }

    public bool Any => _notices.Count > 0;

    /// <summary>The whole screen while the box is open.</summary>
    public Rect BoxBounds => Open ? new Rect(0, 0, UiScale.Width, UiScale.Height) : default;

    public void Add(string title, string body) => Add(title, body, Action.None, "");

    /// <summary>A repeated invitation replaces the older one. When too many wait, the oldest goes.</summary>
    public void Add(string title, string? body, Action kind, string? from, double seconds = double.PositiveInfinity)
    {
        if (string.IsNullOrEmpty(title)) return;
        // The default of endless seconds gives an endless Until, so DropEnded never removes such a
        // notice.
        var added = new Notice(title, body ?? "", kind, from ?? "", Clock.Now + seconds);
        // Plain messages are never merged, even from the same sender; only an invitation of the
        // same kind replaces another.
        var older = kind == Action.None ? null : _notices.Find(notice => notice.Kind == kind && IsSameSender(notice, added));
        if (older != null)
        {
            _notices.Remove(older);
            // An open box moves on to the renewed invitation; otherwise CloseOrphan would shut it
            // under the player's hand.
            if (_opened == older) _opened = added;
        }

        // Checked after the older invitation is out, so a replacement in a full list pushes nobody
        // else away.
        if (_notices.Count == Capacity) _notices.RemoveAt(0);
        _notices.Add(added);
        CloseOrphan();
    }

    static bool IsSameSender(Notice one, Notice other) => string.Equals(one.From, other.From, StringComparison.OrdinalIgnoreCase);

    void CloseOrphan()
    {
        if (_opened != null && !_notices.Contains(_opened)) _opened = null;
    }

    public bool TakeAnswer(out Action kind, out bool accepted, out string from)
    {
        // Without an answer From may be null, as in a default tuple, so the caller gets an empty
        // string instead.
        var taken = _answer.Take(out var answer);
        (kind, accepted, from) = (answer.Kind, answer.Accepted, answer.From ?? "");
        return taken;
    }

    /// <param name="from">None for those of all players.</param>
    public void DropInvites(Action kind, string? from = null)
    {
        _notices.RemoveAll(notice => notice.Kind == kind && (from == null || notice.From == from));
        CloseOrphan();
    }

    /// <summary>Leaves only those whose senders still wait; others have had their answer elsewhere.</summary>
    public void KeepInvites(Action kind, Predicate<string> isWaiting)
    {
        _notices.RemoveAll(notice => notice.Kind == kind && !isWaiting(notice.From));
        CloseOrphan();
    }

    /// <summary>Called every frame.</summary>
    public void DropEnded()
    {
        // Runs backwards, because RemoveAt shifts the later entries down and a forward loop would
        // skip one.
        for (var i = _notices.Count - 1; i >= 0; i--)
            if (Clock.Now > _notices[i].Until) _notices.RemoveAt(i);
        CloseOrphan();
    }

    public void Clear()
    {
        _notices.Clear();
        Open = false;
    }

    public Rect ButtonBounds(Rect chat)
    {
        if (!Any) return default;
        var size = SizeOfButtons();
        // There is one gap fewer than there are buttons: three of size 40 take 3 * 48 - 8 = 136.
        var width = _notices.Count * (size + ButtonGap) - ButtonGap;
        var height = size + (_notices.Count > SkipFrom ? SkipHeight : 0);
        var lift = TouchMenu.Wanted ? LiftTouch : LiftDesktop;
        return new Rect((UiScale.Width - width) / 2, chat.Y - lift - height, width, height);
    }

    public void DrawButton(Rect chat)
    {
        if (!Any) return;
        var bounds = ButtonBounds(chat);
        var size = SizeOfButtons();
        var hovered = -1;
        Gui.Claim(bounds);
        for (var i = 0; i < _notices.Count; i++)
        {
            var button = new Rect(bounds.X + (size + ButtonGap) * i, bounds.Y, size, size);
            // A second press on the same button closes the box. The comparison is by reference
            // because Notice is a record, and two messages with the same words would be equal by
            // value.
            if (Gui.HitArea(button)) _opened = ReferenceEquals(_opened, _notices[i]) ? null : _notices[i];
            if (!TouchMenu.Wanted && Gui.Hovers(button)) hovered = i;
            Gui.Draw(button, _face ??= PaintFace());
            ItemView.DrawIcon(button, ArtLibrary.Sprite(ArtFolder.IconSystem, IconId), 0.22f * size);
        }

        var skip = new Rect(bounds.Center.X - 40, bounds.Y + size + 2, 80, 18);
        if (_notices.Count > SkipFrom) WorldLabel.Outlined(skip, Loc.T("Bỏ qua"), SkipStyle, Gui.Hovers(skip) ? Color.White : SkipColor);
        // Stands after the loop, so the list isn't emptied while it is walked. The tip is in the
        // else branch because after Clear the hovered index would point past the end.
        if (_notices.Count > SkipFrom && Gui.HitArea(skip)) Clear();
        else if (hovered >= 0 && !Open && Gui.Painting) DrawTip(_notices[hovered], bounds.X + (size + ButtonGap) * hovered + size / 2, bounds.Y);
    }

    /// <summary>What the notice says, above its button.</summary>
    static void DrawTip(Notice notice, float centre, float bottom)
    {
        // Measured at the width at which the body is drawn below, so the wrapped lines fit.
        var height = notice.Body.Length > 0 ? BodyStyle.Height(notice.Body, TipWidth - 16) : 0;
        // The box ends 6 above the button: a body 40 high makes it 78 high, starting 84 above. The
        // clamp keeps it 4 away from the screen's sides.
        var box = new Rect(Math.Clamp(centre - TipWidth / 2, 4, UiScale.Width - TipWidth - 4), bottom - height - 44, TipWidth, height + 38);
        Gui.Box(box);
        Gui.Label(new Rect(box.X + 8, box.Y + 8, TipWidth - 16, 22), notice.Title, TipTitleStyle);
        if (height > 0) Gui.Label(new Rect(box.X + 8, box.Y + 30, TipWidth - 16, height), notice.Body, BodyStyle);
    }

    public void DrawBox()
    {
        if (_opened != null) Gui.Ask(this, static board => board.DrawOpened(board._opened!));
    }

    void DrawOpened(Notice notice)
    {
        // Whatever lies below gets none of the clicks, not even beside the box.
        Gui.Claim(BoxBounds);
        Gui.Fill(BoxBounds, Dim);
        var box = new Rect((UiScale.Width - BoxWidth) / 2, (UiScale.Height - BoxHeight) / 2, BoxWidth, BoxHeight);
        UiZoom.Begin(box);
        PanelText.DarkBox(box);
        Gui.Label(new Rect(box.X + 16, box.Y + 12, 348, 24), notice.Title, TitleStyle);
        Gui.Label(new Rect(box.X + 16, box.Y + 42, 348, 72), notice.Body, BodyStyle);
        // A press on one notice's button never answers the next.
        Gui.BeginGroup(box, notice);
        DrawAnswers(notice, box.Size);
        Gui.EndGroup();
        UiZoom.End();
        // An invitation goes on waiting.
        if (UiInput.TakeEscape()) Open = false;
    }

    /// <summary>
    /// Positions are relative to the group that DrawOpened has begun, not to the screen. With a box
    /// 168 high the buttons start at 124 and end 12 above its edge.
    /// </summary>
    void DrawAnswers(Notice notice, Vector2 box)
    {
        var y = box.Y - 44;
        if (notice.Kind == Action.None)
        {
            // Counts the others only: with three notices waiting the button tells of two more.
            var more = _closeText.For(_notices.Count - 1);
            if (Gui.Button(new Rect(16, y, 348, 32), more)) Dismiss(notice);
            return;
        }

        var accepted = Gui.Button(new Rect(16, y, 170, 32), Loc.T("Đồng ý"));
        // The refusing button comes first in the condition so that it is drawn on every pass;
        // behind a test of accepted it could be skipped. Past this line, accepted alone tells
        // which button was pressed.
        if (!Gui.Button(new Rect(194, y, 170, 32), Loc.T("Từ chối")) && !accepted) return;
        _answer.Ask((notice.Kind, accepted, notice.From));
        Dismiss(notice);
    }

    /// <summary>The next notice takes the place of the one answered.</summary>
    void Dismiss(Notice notice)
    {
        // Taken before the removal, since afterwards the same index holds the next notice. Of A, B
        // and C, dismissing B opens C; dismissing C leaves index 2 beyond the end and opens A.
        // When none is left, null closes the box.
        var index = _notices.IndexOf(notice);
        _notices.Remove(notice);
        _opened = index < _notices.Count ? _notices[index] : _notices.FirstOrDefault();
    }

    /// <summary>
    /// Shares the screen's width, less a margin of 24 and the gaps, among the buttons. On a width
    /// of 800, ten would get 70.4 and are held to 40, while twenty get (776 - 152) / 20 = 31.2. Max
    /// keeps an empty list from dividing by zero.
    /// </summary>
    float SizeOfButtons() =>
        Math.Clamp((UiScale.Width - 24 - ButtonGap * (_notices.Count - 1)) / Math.Max(1, _notices.Count), SmallestButton, ButtonSize);

    static GuiStyle SkipStyle => _skipStyle ??= WorldLabel.Style(TextAnchor.MiddleCenter, 13);

    static GuiStyle TipTitleStyle => _tipTitleStyle ??= TipTitle();

    static GuiStyle TitleStyle => _titleStyle ??= new GuiStyle(Gui.Skin.Label) { FontSize = 16, FontStyle = FontStyle.Bold };

    static GuiStyle BodyStyle => _bodyStyle ??= new GuiStyle(Gui.Skin.Label) { WordWrap = true };

    static GuiStyle TipTitle()
    {
        var style = new GuiStyle(Gui.Skin.Label) { FontStyle = FontStyle.Bold, Clip = true };
        style.SetTextColor(TipTitleColor);
        return style;
    }

    /// <summary>A golden disc with a soft edge.</summary>
    static Texture PaintFace()
    {
        // Colours each pixel by the distance of its middle from the disc's centre. Up to 37 the
        // colour runs from centre to rim, eased at both ends by t * t * (3 - 2 * t); at 18.5, t is
        // 0.5 and the mix is half and half. Beyond 37 lies the border.
        const float radius = FaceSize / 2f, inner = radius - 3;
        var rows = new uint[FaceSize * FaceSize];
        for (var i = 0; i < rows.Length; i++)
        {
            var distance = Vector2.Distance(new Vector2(i % FaceSize + 0.5f, i / FaceSize + 0.5f), new Vector2(radius));
            var t = Math.Min(distance / inner, 1);
            var color = distance > inner ? FaceBorder : Color.Lerp(FaceCentre, FaceRim, t * t * (3 - 2 * t));
            // The last pixel's width fades out: alpha is 1 up to a distance of 39, 0.5 at 39.5 and
            // 0 from 40 on, which leaves the corners clear.
            rows[i] = color.WithAlpha(Math.Clamp(radius - distance, 0, 1)).ToRgba();
        }

        return Texture.FromRgba(FaceSize, FaceSize, rows);
    }
}
