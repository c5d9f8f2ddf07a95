namespace Zor.Engine;

/// <summary>The keyboard that phones show on the screen. Desktops have none.</summary>
public class ScreenKeyboard
{
    /// <summary>Replaced on platforms that have one, and by tests.</summary>
    public static ScreenKeyboard Current { get; set; } = new();

    public virtual bool Supported => false;
    /// <summary>The system shows no text box of its own: the field on our screen is edited.</summary>
    public virtual bool EditsInPlace => false;
    public virtual bool Visible => false;
    public virtual string Text { get => ""; set { } }
    public virtual void Open(string text, bool numberPad, bool correction, bool secure, string placeholder, int limit) { }
    public virtual void Hide() { }
}
