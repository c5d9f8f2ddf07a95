namespace Zor.Client;

/// <summary>The blacksmith's window: repair, holes, gems and fusion.</summary>
public sealed class BlacksmithPanel : IFramedPanel
{
    Request<BlacksmithIntentPacket> _request;

    public string Name => "blacksmith";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public bool ShowTabs { get; set; }
    public int VipLevel { get; set; }

    /// <summary>Works on one item by itself; the arrow keys belong to it then.</summary>
    public bool Enchanting { get; private set; }
    public bool Repair { get; private set; }
    public BlacksmithQuotePacket? Quote { get; private set; }

    public void Open(bool repair) => (Repair, Quote, Visible) = (repair, null, true);

    public void Apply(BlacksmithQuotePacket quote)
    {
        if (Visible) Quote = quote;
    }

    public void Bind(SlotView[] bag, SlotView[] worn, long gold, ItemDetailLookup details, Action<byte, bool> requestDetail)
    {
    }

    public void InventoryChanged()
    {
    }

    public bool TakeRequest(out BlacksmithIntentPacket request) => _request.Take(out request);

    /// <summary>Moves between the buttons of an open confirmation.</summary>
    public void KeyMove()
    {
    }

    public void KeyEscape()
    {
    }

    /// <summary>True when the key was used.</summary>
    public bool KeyEnter() => false;

    public void Close()
    {
        Visible = false;
        _request.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
