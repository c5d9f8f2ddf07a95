namespace Zor.Engine;

/// <summary>
/// Who has the keyboard: of the world and the open questions the one that the player has turned to last, and in it one field or none.
/// A question takes it when it opens; when it closes, whoever had it before has it again.
/// </summary>
public static partial class Gui
{
    /// <summary>A question, or the world for all that is drawn outside of them.</summary>
    sealed class Listener(object? owner)
    {
        public readonly object? Owner = owner;
        /// <summary>Its field that has the keyboard whenever it has it; 0 = none.</summary>
        public int Field;
        public bool Seen;
        /// <summary>It was asked just now, and takes the keyboard when it shows.</summary>
        public bool Opens = true;
    }

    static readonly Listener World = new(null);

    /// <summary>In the order in which the player has turned to them: the last one has the keyboard.</summary>
    static readonly List<Listener> Listeners = [World];

    /// <summary>Who hears the keys of this event.</summary>
    static Listener _listener = World;

    /// <summary>From whom the last press took the keyboard, and the world's field then: if it opens a question, that is no farewell.</summary>
    static (Listener? Who, int Field) _left;

    /// <summary>The one that opens in this event.</summary>
    static Listener? _opened;

    /// <summary>The question that is being drawn has just been asked.</summary>
    public static bool OpensQuestion => _opened != null && _opened == _now.Question;

    /// <summary>What is being drawn hears the keys, and may take the keyboard by itself.</summary>
    public static bool HearsKeys => (_now.Question ?? World) == _listener;

    /// <summary>A field or a question has the keyboard.</summary>
    internal static bool HasKeyboard => Listeners[^1] is not { Owner: null, Field: 0 };

    /// <summary>The world's field that has the keyboard, also while a question is answered.</summary>
    internal static int WorldField => World.Field;

    /// <summary>Draws a question.</summary>
    /// <param name="owner">Tells it from others.</param>
    public static void Ask<T>(T owner, Action<T> draw) where T : class
    {
        var outer = _now.Question;
        _now.Question = Opened(owner) ?? outer;
        draw(owner);
        _now.Question = outer;
    }

    /// <summary>Whoever asks by a deed of the player says so: a question that is open already takes the keyboard again.</summary>
    public static void AskAnew(object owner)
    {
        if (Known(owner) is { } question) question.Opens = true;
    }

    /// <summary>Whoever was answered, and only waits for what comes of it, gives the keyboard back already.</summary>
    public static void AskNoMore(object owner)
    {
        if (Known(owner) is not { } question) return;
        var before = KeyboardControl;
        Listeners.Remove(question);
        Listeners.Insert(0, question);
        ChangeField(before);
    }

    static Listener? Known(object owner)
    {
        foreach (var known in Listeners) if (known.Owner == owner) return known;
        return null;
    }

    static Listener? Opened(object owner)
    {
        var question = Known(owner);
        // An event may open it, but the keyboard is taken when it shows.
        if (Current is not { RawType: EventType.Layout or EventType.Repaint } e) return question;
        question ??= new Listener(owner);
        if (question.Opens && !EventPump.WaitsForWord())
        {
            TurnTo(_opened = _listener = question, 0);
            question.Opens = false;
        }

        question.Seen |= e.RawType == EventType.Repaint;
        return question;
    }

    static void TurnTo(Listener listener, int field)
    {
        var before = KeyboardControl;
        if (listener != World && _left.Who is { } left)
        {
            World.Field = _left.Field;
            Raise(left);
        }

        Raise(listener);
        listener.Field = field;
        _left = default;
        ChangeField(before);
    }

    static void Raise(Listener listener)
    {
        Listeners.Remove(listener);
        Listeners.Add(listener);
    }

    /// <summary>The player turns to the question that he presses. Whatever else it is but a field, he leaves the one that he was in.</summary>
    static void EndPress()
    {
        if (_owner?.Question is { } question) Enter(question, question.Field);
        else if ((_owner != null || _listener != World) && (KeyboardControl == 0 || HotControl != KeyboardControl)) LeaveKeyboard();
    }

    /// <summary>A press beside it, or a window over it, takes the keyboard from a field or a question.</summary>
    public static void LeaveKeyboard()
    {
        if (!HasKeyboard || EventPump.WaitsForWord()) return;
        var left = (Listeners[^1], World.Field);
        TurnTo(World, 0);
        _left = left;
    }

    /// <summary>Whoever goes on with something else doesn't come back to what he left.</summary>
    internal static void ForgetLeft() => _left = default;

    static void EndQuestions()
    {
        if (_failed) return;
        var before = KeyboardControl;
        Listeners.RemoveAll(static listener => listener is { Owner: not null, Seen: false });
        foreach (var listener in Listeners) listener.Seen = false;
        ChangeField(before);
    }
}
