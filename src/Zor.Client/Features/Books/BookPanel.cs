/*
 * Lets the player choose a socket and a book from the bag, and keeps the resulting wish until
 * TakeRequest fetches it. Bind must run before Draw, as it supplies the sockets and the bag and
 * rebuilds the list of books. A click on a book asks at once for an empty socket, while a full one
 * opens a question that has to be confirmed. After a wish the other books stay disabled until
 * Apply gets an answer.
 */
namespace Zor.Client;

/// <summary>
/// The window of the heavenly books: the sockets, and the books of the bag that may go into them. A book in a socket can't be
/// taken out, only overwritten, and is lost then; so that is asked first. It sends nothing.
/// </summary>
public sealed class BookPanel : IPanel
{
    public readonly record struct Asked(int Socket, int BagSlot);

    /// <summary>Keeps the books themselves in mind: the bag may be sorted while the question is open.</summary>
    readonly record struct Overwriting(int Socket, ushort Old, ushort New);

    /// <summary>
    /// Automatic stands for no socket chosen by hand; Target then looks for the first empty one.
    /// </summary>
    const int WindowId = 9111, Sockets = SkillBookRules.SlotCount, PerRow = 7, Automatic = -1;
    const float Width = 440, Pad = 10, Inner = Width - 2 * Pad, Line = 22, ScreenMargin = 81;
    /// <summary>
    /// Spreads the width left over by the sockets evenly between them, so the last one ends at the
    /// right edge of the inner width.
    /// </summary>
    const float SocketTop = 52, SocketSize = 76, SocketPitch = SocketSize + (Inner - Sockets * SocketSize) / (Sockets - 1);
    const float BooksTop = 166, BookWidth = 52, BookHeight = 41.6f, BookPitch = 60, BookRow = 61.6f, NoBooks = 30;
    const float QuestionHeight = 62, FootHeight = 70, ButtonWidth = 140, ButtonHeight = 28;

    readonly UiWindow _window = new(WindowId, Width, 300);
    readonly Action<int> _body;
    /// <summary>
    /// The goods id of the book in each socket, 0 for an empty one.
    /// </summary>
    ushort[] _sockets = new ushort[Sockets];

    /// <summary>The slots of the bag that hold a book.</summary>
    readonly List<int> _books = [];
    readonly Wording<int> _bonusText = new(points => Loc.T("Điểm kỹ năng từ Thiên Thư: +") + points);
    readonly Wording<int> _targetText = new(socket => socket < 0
        ? Loc.T("Thiên Thư trong túi — bấm một ô để chọn chỗ khảm:")
        : Loc.T("Thiên Thư trong túi — khảm vào ô ") + (socket + 1) + ":");
    readonly Wordings<int> _socketTexts = new(socket => Loc.T("Ô ") + (socket + 1));
    readonly Wordings<int> _pointTexts = new(points => "+" + points + Loc.T(" điểm"));
    readonly Wording<Overwriting> _questionText = new(question =>
        Loc.T("Ô ") + (question.Socket + 1) + Loc.T(" đang có ") + (ItemView.NameOf(ItemKind.Goods, question.Old) ?? Loc.T("Thiên Thư"))
        + Loc.T(" — khảm đè thì cuốn cũ MẤT."));
    readonly Wording<(BookResult Result, int Bonus)> _answerText = new(told => told.Result switch
    {
        BookResult.State => "",
        BookResult.Ok => Loc.T("Đã khảm. Điểm kỹ năng từ Thiên Thư: +") + told.Bonus + Loc.T("."),
        BookResult.BadSlot => Loc.T("Ô Thiên Thư không hợp lệ."),
        _ => Loc.T("Không khảm được — Thiên Thư không còn trong túi (hoặc đang giao dịch)."),
    });

    SlotView[] _bag = [];
    int _bonus, _chosen = Automatic;
    Overwriting? _question;
    Awaited _waiting;

    /// <summary>The last answer, with the bonus at that time; <see cref="BookResult.State"/> for none.</summary>
    (BookResult Result, int Bonus) _answer = (BookResult.State, 0);
    Vector2 _scroll;
    /// <summary>
    /// Holds the id of the book and not its slot, because the bag may be rearranged before the wish
    /// is taken.
    /// </summary>
    Request<(int Socket, ushort Book)> _request;
    GuiStyle? _text, _tinted, _help, _points;

    public BookPanel() => _body = _ => DrawBody();

    public string Name => Loc.T("thiên thư");
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>The chosen socket, else the first empty one; -1 when all are full.</summary>
    int Target => _chosen != Automatic ? _chosen : Array.IndexOf(_sockets, (ushort)0);

    /// <summary>
    /// Rounds up to full rows: 9 books at 7 in a row need 2, which gives 2 * 61.6 + 4 = 127.2.
    /// </summary>
    float BooksHeight => _books.Count == 0 ? NoBooks : (_books.Count + PerRow - 1) / PerRow * BookRow + 4;

    /// <summary>
    /// Clears an old question and answer, so the window opens without them. Close leaves them, and
    /// this is where they go.
    /// </summary>
    public void Toggle() => (_window.Visible, _question, _answer) = (!Visible, null, (BookResult.State, 0));

    public void Close() => _window.Visible = false;

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public bool TakeRequest(out Asked asked)
    {
        // The slot is looked up at this moment. It is -1 if the book has left the bag, so the
        // caller has to check it even when this returns true.
        var taken = _request.Take(out var wanted);
        asked = new Asked(wanted.Socket, SlotOf(wanted.Book));
        return taken;
    }

    public void Apply(BookSlotsPacket slots)
    {
        // A plain report of the state answers no wish, so it must not end the waiting or replace
        // the last answer.
        if (slots.Result == BookResult.State) return;
        _waiting.Answered();
        _answer = (slots.Result, slots.BonusPoints);
        // After a success the choice goes back to automatic, so the next book goes to the first
        // empty socket and not onto the one just filled.
        if (slots.Result == BookResult.Ok) _chosen = Automatic;
    }

    /// <summary>Called every frame.</summary>
    public void Bind(BookSlotsPacket slots, SlotView[] bag)
    {
        (_sockets, _bonus, _bag) = (slots.GoodsIds, slots.BonusPoints, bag);
        // Comes after _bag is set, because BookIn reads it.
        _books.Clear();
        for (var i = 0; i < bag.Length; i++)
            if (BookIn(i) != null) _books.Add(i);
        // The question lapses when its socket no longer holds the book it names or the new book is
        // gone. SlotOf searches _books, so the list must be complete by now.
        if (_question is { } question && (_sockets[question.Socket] != question.Old || SlotOf(question.New) < 0)) _question = null;
    }

    public void Draw()
    {
        if (!Visible) return;
        EnsureStyles();
        // The parts with a fixed height: 166 + 70 = 236, or 298 with a question.
        var rest = BooksTop + (_question != null ? QuestionHeight : 0) + FootHeight;
        // The window grows with the books up to the screen height less a margin, but keeps room
        // for one row. What doesn't fit is scrolled.
        _window.Resize(Width, Math.Min(rest + BooksHeight, Math.Max(rest + BookRow, UiScale.Height - ScreenMargin)));
        if (_window.DrawCentred(Loc.T("Thiên Thư"), _body)) Close();
    }

    GoodsDefinition? BookIn(int slot) =>
        _bag[slot] is { Kind: ItemKind.Goods, Quantity: > 0 } item && ItemStatsText.Goods(item.Id) is { Book: not null } goods ? goods : null;

    /// <summary>
    /// Finds the first slot with this book. Copies in other slots are equal for this purpose, as
    /// the id is what counts.
    /// </summary>
    int SlotOf(ushort book)
    {
        foreach (var slot in _books)
            if (_bag[slot].Id == book) return slot;
        return -1;
    }

    void Ask(int socket, ushort book)
    {
        _request.Ask((socket, book));
        _waiting.Ask();
        (_question, _answer) = (null, (BookResult.State, 0));
    }

    void DrawBody()
    {
        Gui.Label(new Rect(Pad, 26, Inner, Line), _bonusText.For(_bonus), _tinted);
        DrawSockets();
        Gui.Label(new Rect(Pad, 144, Inner, Line), _targetText.For(Target), _text);
        // The books get the height that the fixed parts leave over in the window as Draw sized it.
        var view = new Rect(Pad, BooksTop, Inner, _window.Height - BooksTop - FootHeight - (_question != null ? QuestionHeight : 0));
        if (_books.Count == 0) Gui.Label(view with { X = Pad + 8 }, Loc.T("Không có Thiên Thư nào trong túi. Thiên Thư là phần thưởng sự kiện."), _help);
        else DrawBooks(view);
        var y = view.Bottom;
        if (_question is { } question)
        {
            DrawQuestion(question, y);
            y += QuestionHeight;
        }

        Gui.Label(
            new Rect(Pad, y + 6, Inner, 40),
            Loc.T("Mỗi cuốn cộng điểm kỹ năng; khảm đủ 5 ô được thưởng thêm theo cuốn thấp nhất. Thiên Thư đã khảm không tháo ra được."), _help);
        PanelText.Label(new Rect(Pad, y + 46, Inner, Line), _answerText.For(_answer), _points!, _answer.Result == BookResult.Ok ? UiInk.Good : UiInk.Bad);
        UiWindow.DragBar();
    }

    void DrawSockets()
    {
        for (var i = 0; i < Sockets; i++)
        {
            var book = _sockets[i] == 0 ? default : new SlotView { Kind = ItemKind.Goods, Id = _sockets[i], Quantity = 1 };
            // A click picks the socket, and a second click on it returns to the automatic choice.
            // Either way an open question is dropped, since it named a fixed socket.
            if (!ItemView.DrawCell(new Rect(Pad + SocketPitch * i, SocketTop, SocketSize, SocketSize), book, selected: i == Target, emptyLabel: _socketTexts.For(i, i))) continue;
            (_chosen, _question) = (_chosen == i ? Automatic : i, null);
        }
    }

    void DrawBooks(Rect view)
    {
        // The half unit keeps rounding differences from starting a scroll when the books just fit.
        var scrolls = BooksHeight > view.Height + 0.5f;
        if (scrolls) _scroll = TouchScroll.Begin(view, _scroll, view with { Width = Inner - 10, Height = BooksHeight });
        // Books can be clicked while there is a target, no answer is awaited and no question is
        // open. The enabled state is kept so that each cell can restore it.
        var (enabled, target) = (Gui.Enabled, Target);
        var asked = _question is { } question ? SlotOf(question.New) : -1;
        for (var i = 0; i < _books.Count; i++)
        {
            var slot = _books[i];
            var cell = new Rect(view.X + i % PerRow * BookPitch, view.Y + i / PerRow * BookRow, BookWidth, BookHeight);
            // The one that the question is about stays bright.
            Gui.Enabled = enabled && (slot == asked || (!_waiting.Waiting && target >= 0 && _question == null));
            var clicked = ItemView.DrawCell(cell, _bag[slot], selected: slot == asked);
            Gui.Enabled = enabled;
            PanelText.Label(new Rect(cell.X - 4, cell.Bottom + 1, BookPitch, 16), _pointTexts.For(i, BookIn(slot)?.Book?.Points ?? 0), PanelText.Tinted, UiInk.Gold);
            if (!clicked || slot == asked) continue;
            // The target isn't -1 here, because without one the cell was disabled. A full socket
            // leads to the question, an empty one straight to the wish.
            if (_sockets[target] != 0) _question = new Overwriting(target, _sockets[target], _bag[slot].Id);
            else Ask(target, _bag[slot].Id);
        }

        if (scrolls) TouchScroll.End(claim: true);
    }

    /// <inheritdoc/>
    public bool KeyEscape()
    {
        // True if there was a question to drop, which tells the caller that the key has been used.
        var asked = _question != null;
        _question = null;
        return asked;
    }

    void DrawQuestion(Overwriting question, float y)
    {
        PanelText.Label(new Rect(Pad, y + 4, Inner, Line), _questionText.For(question), _points!, UiInk.Bad);
        var button = new Rect(Pad, y + 30, ButtonWidth, ButtonHeight);
        // Uses the socket and book stored in the question, not the current choice, so what is
        // confirmed is what the text named.
        if (UiButton.Danger(button, Loc.T("Khảm đè"))) Ask(question.Socket, question.New);
        if (UiButton.Draw(button with { X = Pad + Inner - ButtonWidth }, Loc.T("Thôi"))) _question = null;
    }

    void EnsureStyles()
    {
        // The four styles are made together, so the first one stands for all of them.
        if (_text != null) return;
        _text = PanelText.Make(14, UiInk.Text);
        _tinted = PanelText.Make(15, UiInk.Gold);
        _help = PanelText.Make(13, UiInk.Dim, wrap: true);
        _points = PanelText.Make(13, Color.White);
    }
}
