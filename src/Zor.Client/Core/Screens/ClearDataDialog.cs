/*
 * Puts a question over the whole screen and hands on the answer by polling. Open raises a flag,
 * Draw paints the box while it is up, and both buttons lower it through Answer, which files a
 * request only for the confirming one. The owner calls Draw on each GUI pass and asks
 * TakeConfirmed for a yes; nothing is deleted here.
 */
namespace Zor.Client;

/// <summary>Asks before the downloaded data are thrown away.</summary>
public static class ClearDataDialog
{
    const float Width = 400, ButtonWidth = 150, FooterHeight = 56;

    static Request _confirmed;
    static GuiStyle? _bodyStyle;

    public static bool IsOpen { get; private set; }

    public static void Open() => IsOpen = true;

    public static bool TakeConfirmed() => _confirmed.Take();

    public static void Draw()
    {
        if (!IsOpen) return;
        UiScale.Apply();
        if (_bodyStyle == null)
        {
            _bodyStyle = new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.MiddleCenter, FontSize = 15, WordWrap = true };
            _bodyStyle.SetTextColor(UiSkin.Cream);
        }

        var screen = new Rect(0, 0, UiScale.Width, UiScale.Height);
        UiShape.Rounded(screen, Color.Black.WithAlpha(0.6f));
        var text = Loc.T("Xoá bảng dữ liệu, gói hình ảnh và nền thành trì đã lưu trên máy. Bạn sẽ thoát khỏi game và tải lại từ đầu. "
            + "Tài khoản, nhân vật không mất.");
        // The text decides the height, with 44 as its least: a one-line text gives 44 + 59 + 56 =
        // 159.
        var height = Math.Max(_bodyStyle.Height(text, Width - 36), 44) + 59 + FooterHeight;
        var center = UiScale.SafeArea.Center;
        var box = new Rect(center.X - Width / 2, center.Y - height / 2, Width, height);
        UiZoom.Begin(box);
        UiFrame.PaintDark(box, Loc.T("Xoá dữ liệu đã tải về?"), FooterHeight);
        Gui.Label(UiFrame.Body(box, FooterHeight).Grown(-6), text, _bodyStyle);

        var footer = UiFrame.Footer(box, FooterHeight);
        // The left button ends 8 before the middle; moving it by 150 + 16 starts the right one 8
        // after it.
        var button = new Rect(footer.Center.X - 8 - ButtonWidth, footer.Y + 11, ButtonWidth, 34);
        if (UiButton.Danger(button, Loc.T("Xoá & tải lại"))) Answer(true);
        if (UiButton.Draw(button.Moved(ButtonWidth + 16, 0), Loc.T("Thôi"))) Answer(false);
        UiZoom.End();
        Gui.HitArea(screen);
    }

    static void Answer(bool confirmed)
    {
        IsOpen = false;
        if (confirmed) _confirmed.Ask();
    }
}
