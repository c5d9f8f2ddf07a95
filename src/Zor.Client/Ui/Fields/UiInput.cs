using System.Buffers;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Zor.Client;

/// <summary>
/// The single-line fields of all forms. Where the screen keyboard can't edit in place, a field of our own shows what is typed
/// on it; everywhere else the GUI's own fields do.
/// </summary>
public static class UiInput
{
    const float BaseHeight = 32, BaseFont = 14, PadX = 10, PadY = 7, LeastScale = 0.5f;

    static readonly Func<string, int, char, char> KeepDigit = static (_, _, letter) => char.IsAsciiDigit(letter) ? letter : '\0';
    static readonly SearchValues<char> NumberLetters = SearchValues.Create("0123456789.,");

    static float _scale = 1;
    static readonly Styles Usual = new(), Scaled = new();

    /// <summary>Copies of the skin's styles for one scale.</summary>
    sealed class Styles
    {
        float _scale;

        public GuiStyle Field { get; private set; } = null!;
        public GuiStyle Label { get; private set; } = null!;

        public Styles For(float scale)
        {
            if (_scale == scale) return this;
            _scale = scale;
            var (x, y) = (MathF.Round(PadX * scale), MathF.Round(PadY * scale));
            Field = new GuiStyle(Gui.Skin.TextField) { Padding = new Border(x, x, y, y), Clip = true };
            Label = new GuiStyle(Gui.Skin.Label) { Padding = default };
            foreach (var style in (GuiStyle[])[Field, Label])
            {
                (style.Alignment, style.WordWrap, style.Margin) = (TextAnchor.MiddleLeft, false, default);
                if (scale != 1) style.FontSize = FontSize;
            }

            return this;
        }
    }

    /// <summary>Height of a field at the current scale.</summary>
    public static int Height => (int)MathF.Round(BaseHeight * _scale);

    public static int FontSize => (int)MathF.Round(BaseFont * _scale);

    /// <summary>The platform shows a keyboard whose text flows back to us.</summary>
    public static bool UsesScreenKeyboard => ScreenKeyboard.Current is { Supported: true, EditsInPlace: false };

    /// <summary>Sets the size of the fields that follow, until <see cref="End"/> or the next event.</summary>
    public static void Begin(float scale) => _scale = Math.Max(LeastScale, scale);

    public static void End() => _scale = 1;

    /// <summary>A field in the middle of a form's row.</summary>
    public static Rect Fit(Rect row) => new(row.X, row.Center.Y - Height / 2f, row.Width, Height);

    /// <param name="focus">Of a form that has this field only.</param>
    /// <param name="place">Tells the fields of a window apart, which come and go.</param>
    public static string Text(Rect row, string? value, int maxLength = int.MaxValue, FieldFocus? focus = null, [CallerMemberName] string place = "") =>
        Text(row, value, maxLength, false, false, focus, place);

    /// <summary>For names and codes without accents, which an input method would put on.</summary>
    /// <inheritdoc cref="Text(Rect, string, int, FieldFocus, string)" path="/param"/>
    public static string Code(Rect row, string? value, int maxLength, FieldFocus? focus = null, [CallerMemberName] string place = "") =>
        Text(row, value, maxLength, false, true, focus, place);

    public static string Password(Rect row, string? value, char mask, int maxLength) => UsesScreenKeyboard
        ? KeyboardField.Draw(Fit(row), value ?? "", maxLength, Style.Field, mask)
        : Gui.PasswordField(Fit(row), value ?? "", mask, maxLength, Style.Field);

    /// <summary>Of what is typed, takes the characters 0 to 9; what the form puts there may be grouped.</summary>
    /// <inheritdoc cref="Text(Rect, string, int, FieldFocus, string)" path="/param"/>
    public static string Number(Rect row, string? value, int maxLength, FieldFocus? focus = null, [CallerMemberName] string place = "") =>
        Text(row, value, maxLength, true, true, focus, place);

    /// <summary>Keeps the characters 0 to 9.</summary>
    /// <inheritdoc cref="Text(Rect, string, int, FieldFocus, string)" path="/param"/>
    public static string Digits(Rect row, string? value, int maxLength, FieldFocus? focus = null, [CallerMemberName] string place = "")
    {
        var text = Number(row, value, maxLength, focus, place);
        foreach (var character in text)
            if (!char.IsAsciiDigit(character)) return string.Concat(text.Where(char.IsAsciiDigit));
        return text;
    }

    /// <summary>The number typed, within its limits. A text that is too large is rewritten, since more digits can't mend it.</summary>
    public static int ClampNumber(ref string text, int min, int max)
    {
        if (!int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)) return min;
        if (number > max) text = max.ToString(CultureInfo.InvariantCulture);
        return Math.Max(min, Math.Min(number, max));
    }

    public static void Label(Rect row, string text)
    {
        var style = Style.Label;
        style.SetTextColor(Gui.Skin.Label.Normal.Text);
        Gui.Label(Fit(row), text, style);
    }

    /// <summary>Puts the screen keyboard away.</summary>
    public static void Release() => KeyboardField.Release();

    static string Text(Rect row, string? value, int maxLength, bool numeric, bool literal, FieldFocus? focus, string place)
    {
        value ??= "";
        focus?.Begin();
        // A word is gone on with, a number replaced.
        var replaced = focus is { Selects: true } || numeric || !value.AsSpan().ContainsAnyExcept(NumberLetters);
        var text = UsesScreenKeyboard
            ? KeyboardField.Draw(Fit(row), value, maxLength, Style.Field, numeric: numeric, place: place)
            : Gui.TextField(Fit(row), value, maxLength, Style.Field, literal, replaced, numeric ? KeepDigit : null, place);
        focus?.End();
        // Nobody writes where he can't see it. A press has raised its window until this is painted.
        if (Gui.Painting && Gui.InLastField && PanelStack.IsBelowAnother(UiScale.ToGui(Gui.ToScreen(Fit(row).Center)))) Gui.LeaveKeyboard();
        return text;
    }

    static Styles Style => (_scale == 1 ? Usual : Scaled).For(_scale);

    /// <summary>Return was pressed, for the form or the question that is being drawn.</summary>
    public static bool TakeEnter() => Take(Key.Return) || Take(Key.KeypadEnter);

    /// <summary>The same in the field that was drawn last. The keyboard is free again.</summary>
    public static bool TakeSubmit()
    {
        if (!Gui.InLastField || !Gui.Enabled || !TakeEnter()) return false;
        Gui.KeyboardControl = 0;
        return true;
    }

    /// <inheritdoc cref="TakeEnter"/>
    public static bool TakeEscape() => Take(Key.Escape);

    static bool Take(Key key)
    {
        if (Gui.Current is not { Type: EventType.KeyDown } e || e.Key != key) return false;
        e.Use();
        return true;
    }
}
