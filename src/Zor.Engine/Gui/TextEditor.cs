namespace Zor.Engine;

/// <summary>The one live editor: that of the text field with the keyboard.</summary>
public sealed class TextEditor
{
    public string Text { get; set; } = "";
    public int Caret { get; set; }
    /// <summary>The other end of the selection; equal to the caret when nothing is selected.</summary>
    public int Anchor { get; set; }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);
    public void MoveToEnd() => Anchor = Caret = Text.Length;
}
