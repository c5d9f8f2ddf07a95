namespace Zor.Client;

public sealed partial class CharacterCreateScreen
{
    static readonly Rect WholePicture = new(0, 0, 1, 1), MirroredPicture = new(1, 0, -1, 1);

    Rect _panel;
    GuiStyle? _titleStyle, _errorStyle, _labelStyle, _valueStyle, _countStyle, _textStyle;

    void DrawPanel()
    {
        Gui.Box(_panel);
        var (x, top, width) = (_panel.X + Pad, _panel.Y + 46, _panel.Width - 2 * Pad);
        Gui.Label(new Rect(x, _panel.Y + 14, width, 28), Loc.T("Tạo nhân vật"), _titleStyle);
        if (_failure.Length > 0)
        {
            Gui.Label(new Rect(x, top, width, 36), _failure, _errorStyle);
            top += FailureRow;
        }

        if (!HasTables)
        {
            DrawMissingTables(x, top, width);
            return;
        }

        if (!_randomised) Randomise();
        DrawPreview(new Rect(x, top, Preview, Preview));
        DrawChoices(x + Preview + 16, top, width - Preview - 16);
        Gui.Box(new Rect(x, top + 210, width, DescriptionHeight));
        Gui.Label(new Rect(x + 10, top + 216, width - 20, DescriptionHeight - 12), Description(), _textStyle);
        DrawButtons(x, top + 334, width);
    }

    void DrawMissingTables(float x, float top, float width)
    {
        Gui.Label(new Rect(x, top, width, 60), Loc.T("Chưa nạp được bảng nghề từ máy chủ."), _errorStyle);
        if (Button(new Rect(x, top + 66, width, Row), Loc.T(Busy ? "Đang kết nối lại..." : "Thử kết nối lại"), !Busy)) _reload.Ask();
        if (Gui.Button(new Rect(x, _panel.Bottom - 44, width, Row), Loc.T("Quay lại"))) _cancel.Ask();
    }

    void DrawPreview(Rect area)
    {
        Gui.Box(area);
        Gui.DrawSprite(new Rect(area.X + 20, area.Y + 144, 160, 46), ArtLibrary.Bundled(ArtFolder.UiLogin, "mirror"), Fit.Inside);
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
        if (Gui.Button(new Rect(x + ValueX, y + 4 * RowStep, width - ValueX, 24), Loc.T("Ngẫu nhiên"))) Randomise();
    }

    void DrawName(Rect row)
    {
        RowLabel(row, Field.Name, Loc.T("Tên"));
        var field = new Rect(row.X + ValueX, row.Y, row.Width - ValueX, Row);
        if (Gui.Current is { Type: EventType.MouseDown } && Gui.PointerIn(field)) _focusRow = Field.Name;
        _focus.Begin();
        Gui.SetNextName(NameField);
        _name = UiInput.Text(field, _name, CharacterNameRules.MaxLength);
        _focus.End();
        var focused = Gui.FocusedName == NameField;
        if (focused && !_nameFocused) _focusRow = Field.Name;
        _nameFocused = focused;
    }

    void DrawButtons(float x, float y, float width)
    {
        var button = new Rect(x, y, (width - 10) / 2, Row);
        var valid = CharacterNameRules.IsValid(CharacterNameRules.Normalize(_name));
        if (Button(button, Loc.T("Tạo nhân vật"), !Busy && valid)) _submit.Ask();
        if (Button(button.Moved(button.Width + 10, 0), Loc.T("Quay lại"), !Busy)) _cancel.Ask();
    }

    static bool Button(Rect rect, string text, bool enabled)
    {
        var before = Gui.Enabled;
        Gui.Enabled = before && enabled;
        var pressed = Gui.Button(rect, text);
        Gui.Enabled = before;
        return pressed;
    }

    /// <summary>The row's name; a press shows what the row is about.</summary>
    void RowLabel(Rect row, Field field, string text)
    {
        var tint = Gui.Color;
        if (_focusRow == field) Gui.Color = FocusTint;
        if (Gui.Button(row with { Width = LabelWidth }, text, _labelStyle)) _focusRow = field;
        Gui.Color = tint;
    }

    /// <summary>A value between two arrows that lead around a list; returns the new index.</summary>
    int Cycle(Rect row, Field field, string caption, int index, int count, string value)
    {
        RowLabel(row, field, caption);
        var box = new Rect(row.X + ValueX + ArrowWidth + 4, row.Y, row.Width - ValueX - 2 * ArrowWidth - 8, row.Height);
        var step = 0;
        if (Arrow(new Rect(row.X + ValueX, row.Y, ArrowWidth, row.Height), pointsRight: false)) step = count - 1;
        if (Arrow(new Rect(row.Right - ArrowWidth, row.Y, ArrowWidth, row.Height), pointsRight: true)) step = 1;
        Gui.Box(box);
        if (Gui.Button(box, value, _valueStyle) || step > 0) _focusRow = field;
        if (Gui.Painting) Gui.Label(new Rect(box.Right - 40, row.Y, 36, row.Height), $"{index + 1}/{count}", _countStyle);
        return (index + step) % count;
    }

    static bool Arrow(Rect rect, bool pointsRight)
    {
        if (ArtLibrary.Bundled(ArtFolder.UiLogin, "triangle") is not { } arrow) return Gui.Button(rect, pointsRight ? ">" : "<");
        var pressed = Gui.Button(rect, "");
        var picture = new Rect(rect.Center.X - 5, rect.Center.Y - 8, 10, 16);
        Gui.DrawUv(picture, arrow.Texture, pointsRight ? MirroredPicture : WholePicture);
        return pressed;
    }

    void EnsureStyles()
    {
        if (_titleStyle != null) return;
        _titleStyle = Style(20, TextAnchor.MiddleCenter, new Color(1, 0.86f, 0.5f), FontStyle.Bold);
        _errorStyle = Style(0, TextAnchor.UpperLeft, new Color(1, 0.55f, 0.5f), FontStyle.Normal, wrap: true);
        _labelStyle = Style(0, TextAnchor.MiddleLeft, new Color(0.9f, 0.78f, 0.55f), FontStyle.Bold);
        _labelStyle.Hover.Text = Color.White;
        _valueStyle = Style(0, TextAnchor.MiddleCenter, Color.White, FontStyle.Bold);
        _countStyle = Style(12, TextAnchor.MiddleRight, new Color(0.8f, 0.75f, 0.65f), FontStyle.Normal);
        _textStyle = Style(14, TextAnchor.UpperLeft, new Color(0.95f, 0.9f, 0.8f), FontStyle.Normal, wrap: true);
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
