using System.Numerics;

namespace Zor.Engine;

/// <summary>Single-line text input on the canvas.</summary>
public sealed class InputNode : Node
{
    /// <summary>The one that was edited last; the GUI knows who has the keyboard now.</summary>
    static InputNode? _edited;
    static int _made;

    readonly int _id = --_made;
    readonly TextEditor _editor = new();
    readonly Node _area;
    float _shift;
    double _blinkStart;

    public InputNode(string name, Node? parent = null) : base(name, parent)
    {
        ClickTarget = true;
        _area = new Node("Text Area", this) { Masks = true };
        Placeholder = new TextNode("Placeholder", _area) { Color = Color.White.WithAlpha(0.35f), Alignment = TextAnchor.MiddleLeft };
        _ = new Marks(this, false);
        Label = new TextNode("Text", _area) { Alignment = TextAnchor.MiddleLeft };
        _ = new Marks(this, true);
        SwitchedOff += KeepWord;
    }

    /// <summary>True while any input field of any canvas is edited.</summary>
    public static bool AnyFocused => Focused != null;

    internal static InputNode? Focused => _edited is { Alive: true, ActiveInTree: true } line && Gui.KeyboardControl == line._id ? line : null;

    /// <summary>The part that shows the text; inset it to leave room for a frame.</summary>
    public Node TextArea => _area;
    public TextNode Label { get; }
    public TextNode Placeholder { get; }

    /// <summary>Setting another text raises <see cref="Changed"/>.</summary>
    public string Text
    {
        get => _editor.Text;
        set
        {
            if (value == _editor.Text) return;
            SetSilently(value);
            Changed?.Invoke(Text);
        }
    }

    /// <summary>What the field belongs to: presses on it leave the keyboard where it is.</summary>
    public Node? Form;
    /// <summary>Most UTF-16 units; 0 = any.</summary>
    public int Limit = 0;
    /// <summary>(text, position, character) → the character to insert, '\0' drops it.</summary>
    public Func<string, int, char, char>? Filter;
    public Action<string>? Changed, Submitted;
    /// <summary>Escape was pressed in it.</summary>
    public Action? Cancelled;

    public bool Editing => Focused == this;

    /// <summary>It is edited, or will be again as soon as an open question is answered.</summary>
    public bool InUse => Gui.WorldField == _id;

    public void SetSilently(string text) => _editor.Sync(text ?? "");

    /// <summary>Takes the keyboard from every other field, those of the GUI included.</summary>
    public void StartEditing()
    {
        if (Editing) return;
        _edited = this;
        Gui.KeyboardControl = _id;
        _blinkStart = Clock.Unscaled;
    }

    public void StopEditing()
    {
        if (Gui.KeyboardControl == _id) Gui.KeyboardControl = 0;
    }

    /// <summary>Whoever is interrupted finds the word that was being composed when he writes on.</summary>
    void KeepWord()
    {
        if (Gui.KeyboardControl != _id) return;
        foreach (var character in Device.CompositionText) Press(Key.None, character, default);
        if (Device.CompositionText.Length > 0) Device.RestartComposition();
        StopEditing();
    }

    public void CaretToEnd() => _editor.MoveToEnd();

    /// <summary>The next letter replaces the text.</summary>
    public void SelectAll() => _editor.SelectAll();

    internal void Press(Key key, char character, KeyModifiers modifiers)
    {
        var before = Text;
        var limit = Limit > 0 ? Limit : int.MaxValue;
        _blinkStart = Clock.Unscaled;
        if (character != '\0') _editor.Type(character, limit, Filter);
        else if (key is Key.Return or Key.KeypadEnter)
        {
            StopEditing();
            Submitted?.Invoke(Text);
            return;
        }
        else if (key == Key.Escape)
        {
            StopEditing();
            Cancelled?.Invoke();
        }
        else _editor.Press(key, modifiers, limit, false);
        if (Text != before) Changed?.Invoke(Text);
    }

    /// <summary>A press in the field starts editing at the letter under the pointer.</summary>
    internal void PlaceCaret(Vector2 screen, bool select)
    {
        StartEditing();
        var area = _area.CanvasRect;
        var layout = Layout(Text);
        _editor.PlaceCaret(layout.IndexAt(screen / ScreenScale, Gui.TextBox(layout, area, _shift), Label.Alignment), select);
        _blinkStart = Clock.Unscaled;
    }

    internal override void Settle()
    {
        Label.Text = Editing ? _editor.ComposedText : Text;
        Placeholder.Visible = Label.Text.Length == 0;
        var layout = Layout(Label.Text);
        var area = _area.CanvasRect;
        var caret = Math.Min(_editor.ComposedCaret, layout.Text.Length);
        _shift = Editing ? Gui.Shift(layout, area.Width, _shift, layout.CaretX(caret)) : 0;
        var box = Gui.TextBox(layout, new Rect(Vector2.Zero, area.Size), _shift);
        Label.PlaceAt(box);
    }

    TextLayout Layout(string text) => TextLayout.Get(text, Label.Font, Label.Style, Label.Size);

    /// <summary>The selection below the text, or the caret above it.</summary>
    sealed class Marks(InputNode field, bool caret) : Node(caret ? "Caret" : "Selection", field._area)
    {
        internal override void Paint(QuadList quads, in Matrix3x2 matrix, Rect rect, float alpha)
        {
            if (!field.Editing) return;
            var layout = field.Layout(field.Label.Text);
            var box = Gui.TextBox(layout, rect, field._shift);
            if (caret) Gui.PaintCaret(quads, matrix, layout, box, field.Label.Alignment, field._editor.ComposedCaret, field._blinkStart, alpha);
            else Gui.PaintMarks(quads, matrix, layout, box, field.Label.Alignment, field._editor, Device.CompositionText.Length, alpha);
        }
    }
}
