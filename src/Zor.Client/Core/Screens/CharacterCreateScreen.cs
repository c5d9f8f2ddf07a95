namespace Zor.Client;

/// <summary>A new character: its name, faction, sex and class, with a portrait of what it may become.</summary>
public sealed class CharacterCreateScreen
{
    const float Width = 640, Height = 430, FailureHeight = 40, Row = 30, RowStep = 42, Pad = 14, Preview = 200, DescriptionHeight = 112;
    const float LabelWidth = 84, ValueX = 90, ArrowWidth = 30, PortraitScale = 2, FootMargin = 30;
    const string NameField = "CharacterName", Pictures = "Ui/Login";

    static readonly Color Chosen = new(1, 0.85f, 0.45f);

    readonly CharacterChoice _choice = new();
    readonly PortraitShelf _portraits = new();
    readonly FieldFocus _focus = new(NameField);

    string _name = "";
    ChoiceRow _row;
    bool _nameWasFocused, _randomised;
    Request _submit, _reload, _cancel;
    GuiStyle? _titleStyle, _errorStyle, _rowStyle, _valueStyle, _countStyle, _textStyle;

    /// <summary>The character is being made, or the tables are being loaded again.</summary>
    public bool Busy { get; set; }

    public string CharacterName => CharacterNameRules.Normalize(_name);
    public string FactionKey => _choice.Faction?.Key ?? "";
    public string BaseClassKey => _choice.BaseClass?.Key ?? "";
    public string SexKey => SexNames.Key(_choice.Sex);

    public bool TakeSubmit() => _submit.Take();
    public bool TakeReload() => _reload.Take();
    public bool TakeCancel() => _cancel.Take();

    /// <summary>The next draw chooses at random again.</summary>
    public void Reset()
    {
        _focus.Reset();
        (Busy, _row, _nameWasFocused, _randomised) = (false, ChoiceRow.Name, false, false);
    }

    /// <summary>Frees the baked portraits.</summary>
    public void Release() => _portraits.Clear();

    public void Draw(string failure)
    {
        EnsureStyles();
        _choice.Fill();
        var height = Height + (failure.Length > 0 ? FailureHeight : 0);
        var safe = UiScale.SafeArea;
        // On low screens everything is drawn smaller.
        var shrink = Math.Min(1, (safe.Height - 8) / height);
        Gui.Matrix = Matrix3x2.CreateScale(UiScale.Factor * shrink);
        safe = new Rect(safe.Position / shrink, safe.Size / shrink);
        var width = Math.Min(safe.Width - 20, Width);
        var panel = new Rect(safe.Center.X - width / 2, safe.Y + Math.Max(0, (safe.Height - height) / 2), width, height);

        GuiShield.Draw(Busy, (Screen: this, panel, failure), static part => part.Screen.DrawPanel(part.panel, part.failure));
        if (!Busy) return;
        var whole = new Rect(Vector2.Zero, new Vector2(UiScale.Width, UiScale.Height) / shrink);
        LoadingSpinner.DrawOverlay(whole, Loc.T("Đang tạo nhân vật..."), true);
    }

    void DrawPanel(Rect panel, string failure)
    {
        Gui.Box(panel);
        var (x, width, top) = (panel.X + Pad, panel.Width - 2 * Pad, panel.Y + 46);
        Gui.Label(new Rect(x, panel.Y + Pad, width, 28), Loc.T("Tạo nhân vật"), _titleStyle);
        if (failure.Length > 0)
        {
            Gui.Label(new Rect(x, top, width, 36), failure, _errorStyle);
            top += FailureHeight;
        }

        if (_choice.IsEmpty)
        {
            DrawMissingTables(panel, x, top, width);
            return;
        }

        if (!_randomised) _choice.Randomise();
        _randomised = true;
        DrawPortrait(new Rect(x, top, Preview, Preview));
        DrawRows(x + Preview + 16, top, width - Preview - 16);
        Gui.Box(new Rect(x, top + 210, width, DescriptionHeight));
        Gui.Label(new Rect(x + 10, top + 216, width - 20, DescriptionHeight - 12), _choice.Describe(_row), _textStyle);

        var half = (width - 10) / 2;
        var ready = !Busy && CharacterNameRules.IsValid(CharacterName);
        if (Button(new Rect(x, top + 334, half, Row), Loc.T("Tạo nhân vật"), ready)) _submit.Ask();
        if (Gui.Button(new Rect(x + half + 10, top + 334, half, Row), Loc.T("Quay lại"))) _cancel.Ask();
    }

    void DrawMissingTables(Rect panel, float x, float top, float width)
    {
        Gui.Label(new Rect(x, top, width, 60), Loc.T("Chưa nạp được bảng nghề từ máy chủ."), _errorStyle);
        if (Gui.Button(new Rect(x, top + 66, width, Row), Loc.T(Busy ? "Đang kết nối lại..." : "Thử kết nối lại"))) _reload.Ask();
        if (Gui.Button(new Rect(x, panel.Bottom - 44, width, Row), Loc.T("Quay lại"))) _cancel.Ask();
    }

    void DrawPortrait(Rect box)
    {
        Gui.Box(box);
        Gui.DrawSprite(new Rect(box.X + 20, box.Y + 144, 160, 46), ArtLibrary.Bundled(Pictures, "mirror"), Fit.Inside);
        _portraits.Draw(_choice, box, PortraitScale, FootMargin);
    }

    void DrawRows(float x, float y, float width)
    {
        DrawName(x, y, width);
        var (factions, classes) = (_choice.Factions, _choice.BaseClasses);
        _choice.FactionIndex = Cycle(ChoiceRow.Faction, new Rect(x, y + RowStep, width, Row), "Phe", _choice.Faction!.DisplayName, _choice.FactionIndex, factions.Count);
        var sex = _choice.Sex == Sex.Male ? 0 : 1;
        sex = Cycle(ChoiceRow.Sex, new Rect(x, y + 2 * RowStep, width, Row), "Giới tính", SexNames.DisplayName(_choice.Sex), sex, 2);
        _choice.Sex = sex == 0 ? Sex.Male : Sex.Female;
        _choice.BaseClassIndex = Cycle(ChoiceRow.Class, new Rect(x, y + 3 * RowStep, width, Row), "Nghề", _choice.BaseClass!.DisplayName, _choice.BaseClassIndex, classes.Count);
        if (Gui.Button(new Rect(x + ValueX, y + 4 * RowStep, width - ValueX, 24), Loc.T("Ngẫu nhiên"))) _choice.Randomise();
    }

    void DrawName(float x, float y, float width)
    {
        RowLabel(ChoiceRow.Name, x, y, "Tên");
        var field = new Rect(x + ValueX, y, width - ValueX, Row);
        if (Gui.Current is { Type: EventType.MouseDown } && Gui.PointerIn(field)) _row = ChoiceRow.Name;
        _focus.Begin();
        Gui.SetNextName(NameField);
        _name = UiInput.Text(field, _name, CharacterNameRules.MaxLength);
        _focus.End();

        var focused = Gui.FocusedName == NameField;
        if (focused && !_nameWasFocused) _row = ChoiceRow.Name;
        _nameWasFocused = focused;
    }

    /// <summary>A row with arrows that go around a list; gives the new place in it.</summary>
    int Cycle(ChoiceRow row, Rect area, string label, string value, int index, int count)
    {
        RowLabel(row, area.X, area.Y, label);
        var step = 0;
        if (Arrow(new Rect(area.X + ValueX, area.Y, ArrowWidth, area.Height), right: false)) step = count - 1;
        if (Arrow(new Rect(area.Right - ArrowWidth, area.Y, ArrowWidth, area.Height), right: true)) step = 1;

        var box = new Rect(area.X + ValueX + ArrowWidth + 4, area.Y, area.Width - ValueX - 2 * ArrowWidth - 8, area.Height);
        Gui.Box(box);
        if (Gui.Button(box, value, _valueStyle) || step != 0) _row = row;
        Gui.Label(new Rect(box.Right - 40, area.Y, 36, area.Height), index + 1 + "/" + count, _countStyle);
        return (index + step) % count;
    }

    void RowLabel(ChoiceRow row, float x, float y, string text)
    {
        var tint = Gui.Color;
        if (_row == row) Gui.Color = tint * Chosen;
        if (Gui.Button(new Rect(x, y, LabelWidth, Row), Loc.T(text), _rowStyle)) _row = row;
        Gui.Color = tint;
    }

    static bool Arrow(Rect rect, bool right)
    {
        var picture = ArtLibrary.Bundled(Pictures, "triangle")?.Texture;
        var pressed = Gui.Button(rect, picture != null ? "" : right ? ">" : "<");
        var place = new Rect(rect.Center - new Vector2(5, 8), new Vector2(10, 16));
        if (picture != null) Gui.DrawUv(place, picture, right ? new Rect(1, 0, -1, 1) : new Rect(0, 0, 1, 1));
        return pressed;
    }

    static bool Button(Rect rect, string text, bool enabled)
    {
        var before = Gui.Enabled;
        Gui.Enabled = before && enabled;
        var pressed = Gui.Button(rect, text);
        Gui.Enabled = before;
        return pressed;
    }

    void EnsureStyles()
    {
        if (_titleStyle != null) return;
        _titleStyle = Style(20, TextAnchor.UpperCenter, new Color(1, 0.86f, 0.5f), bold: true);
        _errorStyle = Style(0, TextAnchor.UpperLeft, new Color(1, 0.55f, 0.5f));
        _rowStyle = Style(0, TextAnchor.MiddleLeft, new Color(0.9f, 0.78f, 0.55f), bold: true);
        _rowStyle.Hover.Text = Color.White;
        _valueStyle = Style(0, TextAnchor.MiddleCenter, Color.White, bold: true);
        _countStyle = Style(12, TextAnchor.MiddleRight, new Color(0.8f, 0.75f, 0.65f));
        _textStyle = Style(14, TextAnchor.UpperLeft, new Color(0.95f, 0.9f, 0.8f));
        _errorStyle.WordWrap = _textStyle.WordWrap = true;
    }

    static GuiStyle Style(int size, TextAnchor anchor, Color color, bool bold = false)
    {
        var style = new GuiStyle(Gui.Skin.Label) { Alignment = anchor };
        if (size > 0) style.FontSize = size;
        if (bold) style.FontStyle = FontStyle.Bold;
        style.SetTextColor(color);
        return style;
    }
}
