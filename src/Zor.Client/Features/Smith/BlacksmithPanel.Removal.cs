/*
 * Guards the removal of a gem with a question and routes the window's keys. AskRemoval sets
 * _removing and builds the texts from the quote; while _removing is 0 or more, Draw puts
 * DrawRemoval over the shielded body. The button and Enter both end in Remove, which sends the
 * work and closes the question. Without a question, Enter carries out the current plan instead.
 */
namespace Zor.Client;

/// <summary>The question before a good gem is removed, and the keys that work in the window.</summary>
public sealed partial class BlacksmithPanel
{
    const float AskWidth = 360, AskHeight = 150;

    static readonly Color FocusColor = new(1, 0.9f, 0.45f), BodyColor = new(0.72f, 0.72f, 0.76f);

    static GuiStyle? _askTitleStyle, _askBodyStyle;

    /// <summary>The hole that the question is about; -1 for none.</summary>
    int _removing = -1;

    /// <summary>Enter would remove the gem.</summary>
    bool _removeFocused;
    string _askTitle = "", _askBody = "";

    /// <summary>
    /// Needs a quote, since the gem's name and the price come from it, and a hole that is an index
    /// into its Holes. The focus starts on cancelling, so an Enter pressed at once only closes the
    /// question.
    /// </summary>
    void AskRemoval(int hole)
    {
        if (_quote is not { } quote) return;
        (_removing, _removeFocused) = (hole, false);
        _askTitle = Loc.T("Tháo ngọc ") + NpcFunctionText.GemName(quote.Holes[hole].Level).ToUpperInvariant() + Loc.T(" ở lỗ ") + (hole + 1) + "?";
        _askBody = Loc.T("Viên đá sẽ MẤT — chỉ còn lại lỗ trống. Tốn ") + Money.Format(quote.Holes[hole].RemoveCost) + Loc.T(" vàng. Không hoàn tác được.");
    }

    /// <summary>Moves between the buttons of the question.</summary>
    public void KeyMove() => _removeFocused ^= _removing >= 0;

    /// <inheritdoc/>
    public bool KeyEscape()
    {
        var open = _removing >= 0 || _listMenu >= 0 || _placeMenu != 0;
        _removing = -1;
        CloseMenus();
        return open;
    }

    /// <summary>True when the key was used.</summary>
    public bool KeyEnter()
    {
        if (!Visible) return false;
        if (_removing >= 0)
        {
            if (_removeFocused) Remove();
            _removing = -1;
            return true;
        }

        if (_mode != Mode.Enchant) return false;
        // In this mode the key counts as used even when there is no plan, it can't be done or the
        // last work is too recent.
        if (_plan is { } plan && CanDo(plan) && !Resting) Do(plan);
        return true;
    }

    void Remove()
    {
        Work(BlacksmithAction.Remove, _removing);
        _removing = -1;
    }

    void DrawRemoval(Rect window)
    {
        var box = new Rect(window.Center.X - AskWidth / 2, window.Center.Y - AskHeight / 2, AskWidth, AskHeight);
        PanelText.QuestionBox(box);
        var line = new Rect(box.X + 16, box.Y + 16, box.Width - 32, 24);
        Gui.Label(line, _askTitle, _askTitleStyle ??= PanelText.Make(14, PanelText.OnDark));
        Gui.Label(line with { Y = box.Y + 42, Height = 40 }, _askBody, _askBodyStyle ??= PanelText.Make(13, BodyColor, wrap: true));
        var (remove, cancel) = (new Rect(line.X, box.Y + 104, 120, 30), new Rect(box.Right - 136, box.Y + 104, 120, 30));
        // The pointer overrides the keys while it lies on a button; beside both, their choice
        // stays.
        if (Gui.Hovers(remove)) _removeFocused = true;
        else if (Gui.Hovers(cancel)) _removeFocused = false;
        Outline((_removeFocused ? remove : cancel).Grown(3), 2, FocusColor);
        if (UiButton.Danger(remove, Loc.T("Tháo"))) Remove();
        if (UiButton.Draw(cancel, Loc.T("Huỷ"))) _removing = -1;
    }
}
