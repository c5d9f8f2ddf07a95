namespace Zor.Engine;

/// <summary>Text, caret and selection of the field that has the keyboard; used by the GUI's fields and the canvas's.</summary>
public sealed class TextEditor
{
    char _highSurrogate;

    public string Text { get; set; } = "";
    public int Caret { get; set; }
    /// <summary>The other end of the selection; equal to the caret when nothing is selected.</summary>
    public int Anchor { get; set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);

    /// <summary>With the word that an input method is composing, in the place that it will have.</summary>
    public string ComposedText => Device.CompositionText is { Length: > 0 } word ? string.Concat(Text.AsSpan(0, SelectionStart), word, Text.AsSpan(SelectionEnd)) : Text;
    internal int ComposedCaret => Device.CompositionText.Length > 0 ? SelectionStart + Device.CompositionCaret : Caret;

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);
    public void MoveToEnd() => Anchor = Caret = Text.Length;

    /// <summary>Takes over a text that the field's owner may have changed; the caret stays where it was as far as it can, or at the end, and all stays selected.</summary>
    internal void Sync(string text)
    {
        text = TextLayout.Compose(text);
        if (string.Equals(Text, text, StringComparison.Ordinal)) return;
        var (atEnd, all) = (Caret == Text.Length && Caret == Anchor, SelectionStart == 0 && SelectionEnd == Text.Length);
        Text = text;
        if (atEnd) MoveToEnd();
        else if (all) SelectAll();
        Caret = Math.Clamp(Caret, 0, Text.Length);
        Anchor = Math.Clamp(Anchor, 0, Text.Length);
    }

    internal void PlaceCaret(int index, bool select)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        if (!select) Anchor = Caret;
    }

    /// <summary>A typed character. Halves of a surrogate pair arrive one by one and go in together or not at all.</summary>
    /// <returns>Whether the text changed.</returns>
    internal bool Type(char character, int limit, Func<string, int, char, char>? filter = null)
    {
        if (char.IsControl(character)) return false;
        if (char.IsHighSurrogate(character))
        {
            _highSurrogate = character;
            return false;
        }

        if (char.IsLowSurrogate(character))
        {
            var high = _highSurrogate;
            _highSurrogate = '\0';
            return high != '\0' && Insert(new string([high, character]), limit);
        }

        if (filter != null && (character = filter(Text, SelectionStart, character)) == '\0') return false;
        return Insert(character.ToString(), limit);
    }

    /// <summary>
    /// Replaces the selection by as much of the text as the limit allows, without splitting a surrogate pair. An accent that arrives
    /// by itself joins the letter before it and takes no room.
    /// </summary>
    internal bool Insert(string text, int limit)
    {
        string head = Text[..SelectionStart], tail = Text[SelectionEnd..], joined = TextLayout.Compose(head + text);
        var room = Math.Max(limit - tail.Length, head.Length);
        if (joined.Length > room) joined = joined[..(room > 0 && char.IsHighSurrogate(joined[room - 1]) ? room - 1 : room)];
        if (joined == head) return false;
        Text = joined + tail;
        Anchor = Caret = joined.Length;
        return true;
    }

    /// <summary>
    /// Editing keys. Return, keypad Enter, Tab and Escape are never handled: forms read them after their fields.
    /// </summary>
    /// <returns>Whether the key was one of the editor's.</returns>
    internal bool Press(Key key, KeyModifiers modifiers, int limit, bool secret)
    {
        var shift = modifiers.HasFlag(KeyModifiers.Shift);
        if (modifiers.HasFlag(KeyModifiers.Control) && !modifiers.HasFlag(KeyModifiers.Alt)) return PressControl(key, limit, secret);
        switch (key)
        {
            case Key.Left: PlaceCaret(Caret != Anchor && !shift ? SelectionStart : Step(Caret, -1), shift); return true;
            case Key.Right: PlaceCaret(Caret != Anchor && !shift ? SelectionEnd : Step(Caret, 1), shift); return true;
            case Key.Home or Key.Up: PlaceCaret(0, shift); return true;
            case Key.End or Key.Down: PlaceCaret(Text.Length, shift); return true;
            case Key.Backspace: Remove(-1); return true;
            case Key.Delete: Remove(1); return true;
            default: return false;
        }
    }

    bool PressControl(Key key, int limit, bool secret)
    {
        switch (key)
        {
            case Key.A: SelectAll(); return true;
            case Key.C or Key.X:
                if (secret || Caret == Anchor) return true;
                App.Clipboard = Text[SelectionStart..SelectionEnd];
                if (key == Key.X) Remove(0);
                return true;
            case Key.V: Insert(SingleLine(App.Clipboard), limit); return true;
            default: return false;
        }
    }

    /// <summary>Deletes the selection, or the character before (−1) or behind (1) the caret.</summary>
    void Remove(int direction)
    {
        if (Caret == Anchor) Anchor = Step(Caret, direction);
        var at = SelectionStart;
        if (SelectionEnd > at) Text = Text.Remove(at, SelectionEnd - at);
        Anchor = Caret = at;
    }

    int Step(int from, int direction)
    {
        var to = Math.Clamp(from + direction, 0, Text.Length);
        return to > 0 && to < Text.Length && char.IsLowSurrogate(Text[to]) && char.IsHighSurrogate(Text[to - 1]) ? to + direction : to;
    }

    static string SingleLine(string? text)
        => string.Concat((text ?? "").ReplaceLineEndings(" ").Where(c => !char.IsControl(c)));
}
