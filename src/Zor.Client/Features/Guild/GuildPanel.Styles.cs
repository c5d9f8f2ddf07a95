/*
 * Builds the window's text styles once and shares them among all panels through static fields.
 * They are null until EnsureStyles has run, so it must come before any drawing that uses them.
 */
namespace Zor.Client;

/// <summary>The text styles of the whole window.</summary>
public sealed partial class GuildPanel
{
    static GuiStyle _title = null!, _dim = null!, _centred = null!, _motto = null!, _warning = null!, _line = null!, _lineDim = null!;
    static GuiStyle _gold = null!, _won = null!, _lost = null!;

    static void EnsureStyles()
    {
        // The title also marks that all is built, hence it is set last: a failure midway leaves it
        // null, and the next call starts over.
        if (_title != null) return;
        _dim = PanelText.Make(13, UiInk.Dim, wrap: true);
        // The order matters from here: each of these copies starts from a style built just before
        // it.
        _centred = new GuiStyle(_dim) { Alignment = TextAnchor.UpperCenter };
        _warning = new GuiStyle(_centred);
        _warning.SetTextColor(UiInk.Gold);
        _motto = new GuiStyle(_warning);
        _motto.FontStyle |= FontStyle.Italic;
        _line = PanelText.Make(0, UiInk.Text, TextAnchor.MiddleLeft);
        _lineDim = PanelText.Make(13, UiInk.Dim, TextAnchor.MiddleLeft);
        _gold = PanelText.Make(0, UiInk.Gold, TextAnchor.UpperCenter, wrap: true);
        _won = PanelText.Make(0, UiInk.Good, TextAnchor.MiddleLeft);
        _lost = PanelText.Make(0, UiInk.Bad, TextAnchor.MiddleLeft);
        _title = PanelText.Make(0, UiInk.Text, TextAnchor.UpperCenter, wrap: true);
    }
}
