/*
 * Dims the screen behind a box with the caller's reason and one button, whose press is only
 * recorded, for the owner to collect through TakeAcknowledge and act on.
 */
namespace Zor.Client;

/// <summary>Why the session ended, and the way back.</summary>
public sealed class DisconnectedScreen
{
    const float Width = 420, Height = 168;

    Request _acknowledge;
    GuiStyle? _titleStyle, _bodyStyle;

    public bool TakeAcknowledge() => _acknowledge.Take();

    public void Draw(string message)
    {
        UiScale.Apply();
        // Made on the first draw and then reused, so that later passes create no styles.
        _titleStyle ??= new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.UpperCenter, FontSize = 19 };
        _bodyStyle ??= new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.UpperCenter, WordWrap = true };
        Gui.Fill(new Rect(0, 0, UiScale.Width, UiScale.Height), Color.Black.WithAlpha(0.65f));

        var center = UiScale.SafeArea.Center;
        var box = new Rect(center.X - Width / 2, center.Y - Height / 2, Width, Height);
        Gui.Box(box);
        var (x, width) = (box.X + 16, Width - 32);
        Gui.Label(new Rect(x, box.Y + 14, width, 28), Loc.T("Mất kết nối"), _titleStyle);
        // An empty message gives way to a general sentence; null is not allowed, since its length
        // is read.
        Gui.Label(new Rect(x, box.Y + 50, width, 60), message.Length > 0 ? message : Loc.T("Mất kết nối tới máy chủ."), _bodyStyle);
        if (Gui.Button(new Rect(x, box.Y + 122, width, 34), Loc.T("Về màn đăng nhập"))) _acknowledge.Ask();
    }
}
