/*
 * Lays out and draws the character form, and turns presses into new indices or into requests that
 * the Take methods hand over. DrawPanel sets the skin and calls DrawForm, which shows either the
 * missing-tables notice or the preview, choices, description and buttons. _focusRow ties these
 * together: labels, arrows and the name field set it, and the description follows it. Draw must
 * have run EnsureStyles and ReadCatalog and set _panel beforehand.
 */
namespace Zor.Client;

public sealed partial class CharacterCreateScreen
{
    /// <summary>
    /// The negative width runs the horizontal coordinate from 1 back to 0, which turns the left
    /// arrow into a right one.
    /// </summary>
    static readonly Rect WholePicture = new(0, 0, 1, 1), MirroredPicture = new(1, 0, -1, 1);

    Rect _panel;
    GuiStyle? _errorStyle, _labelStyle, _valueStyle, _countStyle, _textStyle;

    void DrawPanel()
    {
        var scroll = Rect.FromEdges(_panel.X - ScrollSide, _panel.Y - ScrollTop, _panel.Right + ScrollSide, _panel.Bottom + ScrollBottom);
        var skin = Gui.Skin;
        // The skin is shared by all drawing, so it is put back even if the form throws.
        try
        {
            if (UiScroll.Paint(scroll, Loc.T("Tạo nhân vật"))) Gui.Skin = UiSkin.Paper();
            DrawForm();
        }
        finally
        {
            Gui.Skin = skin;
        }
    }

    void DrawForm()
    {
        var (x, top, width) = (_panel.X + Pad, _panel.Y + 46, _panel.Width - 2 * Pad);
        // Draw makes the panel taller by the same FailureRow, so the rows pushed down still fit.
        if (_failure.Length > 0)
        {
            Gui.Label(new Rect(x, top, width, 36), _failure, _errorStyle);
            top += FailureRow;
        }

        // Everything below indexes the faction and class lists, and Cycle divides by their counts,
        // so empty lists must stop here.
        if (!HasTables)
        {
            DrawMissingTables(x, top, width);
            return;
        }

        // Waits for the tables, as a draw from empty lists would set the flag and leave every
        // index at 0.
        if (!_randomised) Randomise();
        DrawPreview(new Rect(x, top, Preview, Preview));
        DrawChoices(x + Preview + 16, top, width - Preview - 16);
        // The offsets rely on the constants: the preview ends at 200 and the random button at 4 *
        // 42 + 24 = 192, both above 210; the box ends at 322, before the buttons at 334.
        Gui.Box(new Rect(x, top + 210, width, DescriptionHeight));
        Gui.Label(new Rect(x + 10, top + 216, width - 20, DescriptionHeight - 12), Description(), _textStyle);
        DrawButtons(x, top + 334, width);
    }

    void DrawMissingTables(float x, float top, float width)
    {
        Gui.Label(new Rect(x, top, width, 60), Loc.T("Chưa nạp được bảng nghề từ máy chủ."), _errorStyle);
        // Only the retry is disabled while busy; going back stays possible during a reload.
        if (UiButton.Exact(new Rect(x, top + 66, width, Row), Loc.T(Busy ? "Đang kết nối lại..." : "Thử kết nối lại"), !Busy)) _reload.Ask();
        if (UiButton.Exact(new Rect(x, _panel.Bottom - 44, width, Row), Loc.T("Quay lại"))) _cancel.Ask();
    }

    void DrawPreview(Rect area)
    {
        Gui.Box(area);
        Gui.DrawSprite(new Rect(area.X + 20, area.Y + 144, 160, 46), ArtLibrary.Bundled(ArtFolder.UiLogin, "mirror"), Fit.Inside);
        // Portrait work is kept to paint passes, and PrebakeNext starts at most one further
        // picture in each.
        if (!Gui.Painting) return;
        _portrait.Render(LookOf(_faction, _sex, _class), active: true);
        _portrait.DrawAnchored(area, PreviewScale, FootMargin);
        PrebakeNext();
    }

    void DrawChoices(float x, float y, float width)
    {
        DrawName(new Rect(x, y, width, Row));
        _faction = Cycle(new Rect(x, y + RowStep, width, Row), Field.Faction, Loc.T("Phe"), _faction, _factions.Count, _factions[_faction].DisplayName);
        _sex = Cycle(new Rect(x, y + 2 * RowStep, width, Row), Field.Sex, Loc.T("Giới tính"), _sex, Sexes.Length, SexNames.DisplayName(Sex));
        _class = Cycle(new Rect(x, y + 3 * RowStep, width, Row), Field.Class, Loc.T("Nghề"), _class, _classes.Count, _classes[_class].DisplayName);
        if (UiButton.Exact(new Rect(x + ValueX, y + 4 * RowStep, width - ValueX, 24), Loc.T("Ngẫu nhiên"))) Randomise();
    }

    void DrawName(Rect row)
    {
        RowLabel(row, Field.Name, Loc.T("Tên"));
        var field = new Rect(row.X + ValueX, row.Y, row.Width - ValueX, Row);
        // Needed besides the focus test below: if the field already has focus while another row is
        // explained, a press in it brings the name's text back.
        if (Gui.Current is { Type: EventType.MouseDown } && Gui.PointerIn(field)) _focusRow = Field.Name;
        _name = UiInput.Text(field, _name, CharacterNameRules.MaxLength, _focus);
        // Reacts only to gaining focus. Without _nameFocused, a field that keeps focus would take
        // the description back from the other rows on every pass.
        if (Gui.InLastField && !_nameFocused) _focusRow = Field.Name;
        _nameFocused = Gui.InLastField;
    }

    void DrawButtons(float x, float y, float width)
    {
        var button = new Rect(x, y, (width - 10) / 2, Row);
        // With the word that is still being composed: the press on the button settles it.
        var name = _nameFocused && Gui.FocusedEditor is { } editor ? editor.ComposedText : _name;
        var valid = CharacterNameRules.IsValid(CharacterNameRules.Normalize(name));
        if (UiButton.Exact(button, Loc.T("Tạo nhân vật"), !Busy && valid)) _submit.Ask();
        if (UiButton.Exact(button.Moved(button.Width + 10, 0), Loc.T("Quay lại"), !Busy)) _cancel.Ask();
    }

    /// <summary>The row's name; a press shows what the row is about.</summary>
    void RowLabel(Rect row, Field field, string text)
    {
        // The rows share one style, so the colour has to be set before each label.
        _labelStyle!.SetTextColor(_focusRow == field ? UiInk.Gold : UiInk.Text);
        if (Gui.Button(row with { Width = LabelWidth }, text, _labelStyle)) _focusRow = field;
    }

    /// <summary>A value between two arrows that lead around a list; returns the new index.</summary>
    int Cycle(Rect row, Field field, string caption, int index, int count, string value)
    {
        RowLabel(row, field, caption);
        var box = new Rect(row.X + ValueX + ArrowWidth + 4, row.Y, row.Width - ValueX - 2 * ArrowWidth - 8, row.Height);
        var step = 0;
        // Going back is a step of count - 1, which keeps the sum from turning negative: index 0 of
        // 5 gives (0 + 4) % 5 = 4. With a single entry the step is 0 and the index stays.
        if (Arrow(new Rect(row.X + ValueX, row.Y, ArrowWidth, row.Height), pointsRight: false)) step = count - 1;
        if (Arrow(new Rect(row.Right - ArrowWidth, row.Y, ArrowWidth, row.Height), pointsRight: true)) step = 1;
        Gui.Box(box);
        if (Gui.Button(box, value, _valueStyle) || step > 0) _focusRow = field;
        if (Gui.Painting) Gui.Label(new Rect(box.Right - 40, row.Y, 36, row.Height), $"{index + 1}/{count}", _countStyle);
        return (index + step) % count;
    }

    static bool Arrow(Rect rect, bool pointsRight)
    {
        if (ArtLibrary.Bundled(ArtFolder.UiLogin, "triangle") is not { } arrow) return UiButton.Step(rect, pointsRight ? ">" : "<");
        var pressed = UiButton.Step(rect, "");
        var picture = new Rect(rect.Center.X - 5, rect.Center.Y - 8, 10, 16);
        Gui.DrawUv(picture, arrow.Texture, pointsRight ? MirroredPicture : WholePicture);
        return pressed;
    }

    void EnsureStyles()
    {
        // _errorStyle stands for all five, so they must be made together. Draw calls this before
        // DrawPanel can switch to the paper skin, so they derive from the skin in force outside
        // the scroll.
        if (_errorStyle != null) return;
        _errorStyle = Style(0, TextAnchor.UpperLeft, UiInk.Bad, FontStyle.Bold, wrap: true);
        _labelStyle = Style(0, TextAnchor.MiddleLeft, UiInk.Text, FontStyle.Bold);
        _valueStyle = Style(0, TextAnchor.MiddleCenter, UiInk.Text, FontStyle.Bold);
        _countStyle = Style(12, TextAnchor.MiddleRight, UiInk.Dim, FontStyle.Normal);
        _textStyle = Style(14, TextAnchor.UpperLeft, UiInk.Text, FontStyle.Normal, wrap: true);
    }

    /// <param name="size">0 leaves the skin's.</param>
    static GuiStyle Style(int size, TextAnchor alignment, Color color, FontStyle weight, bool wrap = false)
    {
        var style = new GuiStyle(Gui.Skin.Label) { Alignment = alignment, FontStyle = weight, WordWrap = wrap };
        if (size > 0) style.FontSize = size;
        style.SetTextColor(color);
        return style;
    }
}
