using System.Numerics;
using System.Runtime.CompilerServices;

namespace Zor.Engine;

/// <summary>Single-line text and password fields. They return their text in every event.</summary>
public static partial class Gui
{
    const char NoMask = '\0';
    static readonly Color SelectionColor = new(0.93f, 0.66f, 0.24f, 0.45f);
    static readonly Dictionary<(char, int), string> Masks = [];
    /// <summary>How far the focused text is shifted to the left to show its caret.</summary>
    static float _textShift;
    static double _blinkStart;
    static Rect _caretArea;

    /// <param name="place">Tells the fields of a window apart, so that the keyboard doesn't pass from one that is gone to one that came.</param>
    /// <param name="literal">Letters stay as they are typed: no input method composes others of them.</param>
    /// <param name="replaced">Whoever comes into the field finds its text selected: the first key replaces it.</param>
    /// <param name="filter">(text, position, character) → the character to insert, '\0' drops it.</param>
    public static string TextField(Rect rect, string text, int maxLength = int.MaxValue, GuiStyle? style = null, bool literal = false, bool replaced = false,
        Func<string, int, char, char>? filter = null, [CallerMemberName] string place = "")
        => Field(rect, text, NoMask, literal, replaced, filter, maxLength, style ?? Skin.TextField, place);

    public static string PasswordField(Rect rect, string text, char mask = '*', int maxLength = int.MaxValue, GuiStyle? style = null)
        => Field(rect, text, mask, true, false, null, maxLength, style ?? Skin.TextField, "secret");

    static string Field(Rect rect, string text, char mask, bool literal, bool replaced, Func<string, int, char, char>? filter, int maxLength, GuiStyle style, string place)
    {
        text ??= "";
        var id = GetId(place, rect, focusable: true);
        if (Current is not { } e) return text;
        if (id == KeyboardControl)
        {
            Editor.Sync(text);
            if (replaced && _entered) Editor.SelectAll();
            (Device.Literal, _entered) = (literal, false);
        }

        switch (e.Type)
        {
            // A double click that has opened the field leaves what is selected in it.
            case EventType.MouseDown when e.Button == 0 && Enabled && PointerIn(rect) && !ClickSeries.Take(id, ToScreen(rect), ClickSeries.Knows(id)):
                e.Use();
                break;
            case EventType.MouseDown when e.Button == 0 && Enabled && PointerIn(rect):
                HotControl = id;
                KeyboardControl = id;
                Editor.Sync(text);
                PlaceCaret(e, rect, mask, style, e.Modifiers.HasFlag(KeyModifiers.Shift));
                break;
            case EventType.MouseDrag when HotControl == id:
                if (id == KeyboardControl) PlaceCaret(e, rect, mask, style, true);
                break;
            case EventType.MouseUp when HotControl == id:
                HotControl = 0;
                e.Use();
                break;
            case EventType.KeyDown when id == KeyboardControl && Enabled:
                return Type(e, text, mask, filter, maxLength);
            case EventType.Repaint:
                PaintField(rect, text, id, mask, style);
                break;
        }

        return text;
    }

    static string Type(GuiEvent e, string text, char mask, Func<string, int, char, char>? filter, int maxLength)
    {
        var before = Editor.Text;
        var handled = e.Character != '\0' ? !char.IsControl(e.Character) : Editor.Press(e.Key, e.Modifiers, maxLength, mask != NoMask);
        if (handled && e.Character != '\0') Editor.Type(e.Character, maxLength, filter);
        if (!handled) return text;
        _blinkStart = Clock.Unscaled;
        e.Use();
        return Editor.Text == before ? text : Editor.Text;
    }

    static void PlaceCaret(GuiEvent e, Rect rect, char mask, GuiStyle style, bool select)
    {
        var layout = style.Layout(Shown(Editor.Text, mask), float.PositiveInfinity);
        var box = TextBox(layout, style.Inner(rect), _textShift);
        Editor.PlaceCaret(layout.IndexAt(e.Mouse, box, style.Alignment), select);
        _blinkStart = Clock.Unscaled;
        e.Use();
    }

    static void PaintField(Rect rect, string text, int id, char mask, GuiStyle style)
    {
        var focused = id == KeyboardControl;
        var color = GuiStyle.TextColor(style.DrawBackground(rect, id, false));
        var inner = style.Inner(rect);
        var quads = ClippedQuads;
        quads.Clip = quads.Clip.Intersect(ToScreen(style.TextWindow(rect)));
        if (!focused)
        {
            var plain = style.Layout(Shown(text, mask), float.PositiveInfinity);
            plain.Draw(quads, LocalMatrix, TextBox(plain, inner, 0), style.Alignment, color);
            return;
        }

        var open = mask == NoMask;
        var layout = style.Layout(open ? Editor.ComposedText : Shown(Editor.Text, mask), float.PositiveInfinity);
        var caret = Math.Min(open ? Editor.ComposedCaret : Editor.Caret, layout.Text.Length);
        _textShift = Shift(layout, inner.Width, _textShift, layout.CaretX(caret));
        var matrix = LocalMatrix;
        var box = TextBox(layout, inner, _textShift);
        PaintMarks(quads, matrix, layout, box, style.Alignment, Editor, open ? Device.CompositionText.Length : 0, Color.A);
        layout.Draw(quads, matrix, box, style.Alignment, color);
        if (Enabled) PaintCaret(quads, matrix, layout, box, style.Alignment, caret, _blinkStart, Color.A);
    }

    /// <summary>The selection, and a line under what an input method is still composing.</summary>
    internal static void PaintMarks(QuadList quads, in Matrix3x2 matrix, TextLayout layout, Rect box, TextAnchor anchor, TextEditor editor, int composed, float alpha)
    {
        var start = layout.LineStart(0, box, anchor);
        if (composed > 0)
        {
            float from = layout.CaretX(editor.SelectionStart), to = layout.CaretX(Math.Min(editor.SelectionStart + composed, layout.Text.Length));
            quads.Add(Texture.White, matrix, new Rect(start.X + from, start.Y + layout.LineHeight - 1, to - from, 1), Color.White.WithAlpha(alpha));
        }
        else if (editor.Caret != editor.Anchor)
        {
            float from = layout.CaretX(editor.SelectionStart), to = layout.CaretX(editor.SelectionEnd);
            quads.Add(Texture.White, matrix, new Rect(start.X + from, start.Y, to - from, layout.LineHeight), SelectionColor.WithAlpha(SelectionColor.A * alpha));
        }
    }

    /// <summary>Also tells input methods where to open their list.</summary>
    internal static void PaintCaret(QuadList quads, in Matrix3x2 matrix, TextLayout layout, Rect box, TextAnchor anchor, int index, double blinkStart, float alpha)
    {
        var start = layout.LineStart(0, box, anchor);
        Rect caret = new(start.X + layout.CaretX(Math.Min(index, layout.Text.Length)), start.Y, 1, layout.LineHeight);
        if ((Clock.Unscaled - blinkStart) % 1 < 0.5) quads.Add(Texture.White, matrix, caret, Color.White.WithAlpha(alpha));
        Rect area = new(Vector2.Transform(caret.Position, matrix), Vector2.TransformNormal(caret.Size, matrix));
        if (area != _caretArea) Device.CompositionArea = _caretArea = area;
    }

    /// <summary>The smallest change of a shift that brings the caret into view and leaves no gap at the text's end.</summary>
    internal static float Shift(TextLayout layout, float room, float shift, float caret)
    {
        if (layout.Size.X + 1 <= room) return 0;
        shift = Math.Clamp(shift, caret + 1 - room, caret);
        return Math.Clamp(shift, 0, layout.Size.X + 1 - room);
    }

    /// <summary>Text that fits is aligned in its field; longer text starts at the left, less its shift.</summary>
    internal static Rect TextBox(TextLayout layout, Rect inner, float shift)
        => layout.Size.X + 1 <= inner.Width ? inner : new Rect(inner.X - shift, inner.Y, layout.Size.X, inner.Height);

    static string Shown(string text, char mask)
    {
        if (mask == NoMask) return text;
        if (!Masks.TryGetValue((mask, text.Length), out var masked)) Masks[(mask, text.Length)] = masked = new string(mask, text.Length);
        return masked;
    }
}
