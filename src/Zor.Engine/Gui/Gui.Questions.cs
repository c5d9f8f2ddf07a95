namespace Zor.Engine;

/// <summary>
/// Questions: parts of the GUI that take the keyboard when they open. They have it until they close or the player presses something
/// else; what is drawn outside hears no key meanwhile.
/// </summary>
public static partial class Gui
{
    /// <summary>An open question, and who had the keyboard before it: a field of the GUI or the canvas, or another question.</summary>
    sealed class Question(object owner)
    {
        public readonly object Owner = owner;
        public int Field;
        public InputNode? Line;
        public Question? Before;
        /// <summary>Its own field that had the keyboard last.</summary>
        public int Answer;
        public bool Seen;
    }

    static readonly List<Question> Questions = [];

    /// <summary>The question that has the keyboard while none of its fields does.</summary>
    static Question? _asker;

    /// <summary>The question whose field has lost the keyboard by the last press.</summary>
    static Question? _left;

    /// <summary>Where the field is drawn that has the keyboard.</summary>
    static Question? _fieldQuestion;

    /// <summary>Who hears the keys of this event; none for all that is drawn outside of questions.</summary>
    static Question? _listener;

    internal static bool HearsKeys => _now.Question == _listener;

    /// <summary>No question that opened later waits for its answer: what is drawn may take the keyboard by itself.</summary>
    public static bool MayTakeKeyboard => _now.Question == Questions.LastOrDefault();

    /// <summary>A field or a question has the keyboard.</summary>
    internal static bool HasKeyboard => _keyboardControl != 0 || _asker != null;

    /// <summary>For a field of a canvas.</summary>
    internal static void GiveUpKeyboard()
    {
        KeyboardControl = 0;
        _asker = null;
    }

    /// <summary>Who has the keyboard now.</summary>
    static Question? Listener => _keyboardControl != 0 ? _fieldQuestion : _asker;

    /// <summary>Draws a question. When it is drawn no more, the keyboard goes back to whoever had it.</summary>
    /// <param name="owner">Tells it from others.</param>
    public static void Ask<T>(T owner, Action<T> draw) where T : class
    {
        var outer = _now.Question;
        _now.Question = Opened(owner) ?? outer;
        draw(owner);
        _now.Question = outer;
    }

    static Question? Opened(object owner)
    {
        Question? question = null;
        foreach (var known in Questions) if (known.Owner == owner) question = known;
        // An event may open it, but the keyboard is taken when it shows.
        if (Current is not { RawType: EventType.Layout or EventType.Repaint } e) return question;
        if (question == null)
        {
            question = new Question(owner);
            Questions.Add(question);
            TakeKeyboard(question);
            KeyboardControl = 0;
            InputNode.StopAny();
        }

        question.Seen |= e.RawType == EventType.Repaint;
        return question;
    }

    static void TakeKeyboard(Question question)
    {
        if (_left != null && _left != question && !HasKeyboard && Questions.Contains(_left)) (question.Field, question.Before) = (_left.Answer, _left);
        else (question.Field, question.Before) = (_keyboardControl, _listener);
        question.Line = question.Field == 0 ? InputNode.Focused ?? InputNode.LeftByPress : null;
        _asker = question;
    }

    static void LeaveQuestion(Question question)
    {
        KeyboardControl = 0;
        _left = question;
    }

    /// <summary>The player has turned to it again, and to the field that he was in.</summary>
    static void Press(Question question)
    {
        // Going to and fro between questions doesn't change who had the keyboard before them.
        if (_listener == null) TakeKeyboard(question);
        _asker = question;
        if (question != _listener) KeyboardControl = question.Answer;
    }

    /// <param name="listener">Who has had the keyboard in the repaint that ends.</param>
    static void EndQuestions(Question? listener)
    {
        for (var i = Questions.Count - 1; i >= 0; i--)
        {
            var question = Questions[i];
            (var seen, question.Seen) = (question.Seen, false);
            if (seen || _failed) continue;
            Questions.RemoveAt(i);
            if (_asker == question) _asker = null;
            foreach (var other in Questions) Skip(question, other);
            Skip(question, listener);
        }

        if (listener != null && !Questions.Contains(listener)) GiveBack(listener);
    }

    /// <summary>What the other one would give back to a question that is gone goes to whoever had it before that.</summary>
    static void Skip(Question gone, Question? other)
    {
        if (other?.Before == gone) (other.Field, other.Line, other.Before) = (gone.Field, gone.Line, gone.Before);
    }

    static void GiveBack(Question question)
    {
        _asker = _fieldQuestion = question.Before;
        if (Keyboard.InField) return;
        if (question.Line is { Alive: true } line) line.StartEditing();
        else KeyboardControl = question.Field;
    }
}
