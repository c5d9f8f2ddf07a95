/*
 * Shows the state of a trade and lets the owner poll for actions, offers and a cancel. The two
 * ways to end differ: Close asks for a cancel, ServerClosed asks for nothing and drops what is
 * waiting.
 */
namespace Zor.Client;

/// <summary>The window of a trade with another player.</summary>
public sealed class TradePanel : IFramedPanel
{
    Request<TradeAction> _action;
    Request<bool> _cancel;
    Request<(byte[] Slots, ushort[] Quantities, long Gold)> _offer;

    public string Name => "trade";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public TradeStatePacket State { get; private set; }

    public void Apply(TradeStatePacket state) => (State, Visible) = (state, true);

    public void Rejected()
    {
    }

    public void ServerClosed()
    {
        Visible = false;
        _action.Drop();
        _cancel.Drop();
        _offer.Drop();
    }

    /// <summary>
    /// None stands for no waiting action.
    /// </summary>
    public TradeAction TakeAction() => _action.Take(out var action) ? action : TradeAction.None;
    public bool TakeCancel() => _cancel.Take(out _);

    public bool TakeOffer(out byte[] slots, out ushort[] quantities, out long gold)
    {
        // A default offer has null arrays; they become empty ones below, so callers can loop over
        // them.
        var taken = _offer.Take(out var offer);
        (slots, quantities, gold) = (offer.Slots ?? [], offer.Quantities ?? [], offer.Gold);
        return taken;
    }

    /// <summary>Closing the window ends the trade.</summary>
    public void Close()
    {
        // Checked before hiding, so closing a hidden window asks for no cancel.
        if (Visible) _cancel.Ask(true);
        Visible = false;
    }

    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
