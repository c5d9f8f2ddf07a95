namespace Zor.Engine;

/// <summary>
/// Questions: parts of the GUI that take the keyboard when they open. What is drawn outside hears no key until they close, or the
/// player presses a field there.
/// </summary>
public static partial class Gui
{
    /// <summary>An open question, and the field that had the keyboard before it.</summary>
    sealed class Question(object owner, int field, InputNode? line)
    {
        public readonly object Owner = owner;
        public readonly int Field = field;
        public readonly InputNode? Line = line;
        public bool Seen;
    }

    /// <summary>In the order of painting: the last one lies on top.</summary>
    static readonly List<Question> Questions = [];

    /// <summary>Where the field is drawn that has the keyboard.</summary>
    static Question? _fieldQuestion;

    /// <summary>Who hears the keys of this event; none for all that is drawn outside of questions.</summary>
    static Question? _listener;

    internal static bool HearsKeys => _now.Question == _listener;

    /// <summary>Draws a question. When it is drawn no more, the keyboard goes back to the field that had it.</summary>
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
            // One that takes another's place gives the keyboard back to where that one had it from.
            var before = _keyboardControl != 0 ? _fieldQuestion : null;
            question = new Question(owner, before?.Field ?? _keyboardControl, before?.Line ?? InputNode.Focused);
            KeyboardControl = 0;
            InputNode.StopAny();
        }

        question.Seen |= e.RawType == EventType.Repaint;
        Questions.Remove(question);
        Questions.Add(question);
        return question;
    }

    static void BeginKeys() => _listener = _keyboardControl != 0 ? _fieldQuestion : Questions.LastOrDefault();

    /// <summary>After a repaint.</summary>
    static void EndQuestions()
    {
        for (var i = Questions.Count - 1; i >= 0; i--)
        {
            var question = Questions[i];
            (var seen, question.Seen) = (question.Seen, false);
            if (seen || _failed) continue;
            Questions.RemoveAt(i);
            if (Keyboard.Typing) continue;
            if (question.Line is { Alive: true } line) line.StartEditing();
            else KeyboardControl = question.Field;
        }
    }
}
