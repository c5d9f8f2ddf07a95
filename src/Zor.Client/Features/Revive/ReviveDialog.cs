/*
 * Offers a fallen character the ways to revive and holds the choice until it is taken. Apply opens
 * or hides the dialog by the server's outcome and takes over a new price. Draw puts a click into a
 * request that TakeChoice hands out; the caller then calls Wait, which turns both buttons off
 * until Apply, Close or the time limit ends the waiting.
 */
namespace Zor.Client;

/// <summary>Asks a fallen character whether to get up where it lies, for gems, or in the nearest town.</summary>
public sealed class ReviveDialog
{
    const float Width = 420, Height = 167, Footer = 56;

    /// <summary>The buttons wait so long for the server's answer.</summary>
    const double AnswerSeconds = 4;

    static GuiStyle? _style;

    /// <summary>
    /// Free revivals go before gems: with 2 left the text counts those 2 and names no price; with 0
    /// it tells the price and the gems held.
    /// </summary>
    readonly Wording<(int Free, int Cost, long Gems)> _text = new(told => told.Free > 0
        ? Loc.T("Hồi sinh tại chỗ miễn phí (VIP — hôm nay còn ") + told.Free + Loc.T(" lượt), hoặc về thành gần nhất.")
        : Loc.T("Hồi sinh tại chỗ tốn ") + told.Cost + Loc.T(" ngọc (đang có ") + told.Gems + Loc.T("), hoặc về thành gần nhất miễn phí."));
    readonly Wording<int> _hereText = new(cost => Loc.T("Hồi sinh tại chỗ (") + cost + Loc.T(" ngọc") + ")");
    Request<ReviveChoice> _choice;
    Awaited _answer;

    public bool Visible { get; private set; }

    /// <summary>For getting up on the spot.</summary>
    public int GemCost { get; private set; } = ReviveRules.InPlaceGemCost;

    public bool TakeChoice(out ReviveChoice choice) => _choice.Take(out choice);

    /// <summary>The choice was sent.</summary>
    public void Wait() => _answer.Ask(AnswerSeconds);

    public void Apply(ReviveResultPacket result)
    {
        // A result that carries no price, 0, leaves the last known one in place.
        if (result.InPlaceGemCost > 0) GemCost = result.InPlaceGemCost;
        _answer.Answered();
        // These outcomes still need a choice from the player; all others hide the dialog.
        Visible = result.Outcome is ReviveOutcome.Waiting or ReviveOutcome.NotEnoughGems or ReviveOutcome.Failed;
    }

    public void Close()
    {
        Visible = false;
        _answer.Answered();
    }

    /// <param name="free">How often it costs nothing today.</param>
    /// <param name="inPlace">False where only the way home is open.</param>
    public void Draw(int free, long gems, bool inPlace)
    {
        if (!Visible) return;
        var box = new Rect(HudLayout.Safe.Center - new Vector2(Width, Height) / 2, new Vector2(Width, Height));
        UiZoom.Begin(box);
        Gui.Claim(box);
        UiFrame.PaintDark(box, Loc.T("Bạn đã gục"), Footer);
        _style ??= new GuiStyle(PanelText.Make(15, UiSkin.Cream, TextAnchor.MiddleCenter, wrap: true)) { Clip = false };
        var text = inPlace ? _text.For((free, GemCost, gems)) : Loc.T("Giữa bang chiến không hồi sinh tại chỗ được.");
        Gui.Label(UiFrame.Body(box, Footer).Grown(-6), text, _style);

        var footer = UiFrame.Footer(box, Footer);
        // The left button ends 8 before the centre and the right one begins 8 after it, a gap of
        // 16.
        var button = new Rect(footer.Center.X - 188, footer.Y + 11, 180, 34);
        var ready = !_answer.Waiting;
        var here = free > 0 ? Loc.T("Hồi sinh tại chỗ (miễn phí)") : _hereText.For(GemCost);
        var size = UiButton.SharedSize(button.Width, here);
        // Where inPlace is false only this button is off; the way to town stays open.
        if (UiButton.Draw(button, here, ready && inPlace, size)) _choice.Ask(ReviveChoice.InPlace);
        if (UiButton.Draw(button with { X = footer.Center.X + 8 }, Loc.T("Về thành"), ready, size)) _choice.Ask(ReviveChoice.Town);
        UiZoom.End();
    }
}
