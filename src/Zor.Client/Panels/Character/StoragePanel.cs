/*
 * Shows the storage slots and lets the owner poll for deposits, withdrawals, a new slot and
 * sorting. Apply both opens the window and refreshes it, so each new list of slots makes it
 * visible; Close hides it and drops the four kinds of request.
 */
namespace Zor.Client;

/// <summary>The window of the storage; opened from the bag it docks beside the character sheet.</summary>
public sealed class StoragePanel : IAnchoredZoom
{
    Request<int> _deposit, _withdraw;
    Request<bool> _buySlot, _sort;

    public string Name => "storage";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public IReadOnlyList<SlotView> Slots { get; private set; } = [];
    public string NpcName { get; private set; } = "";
    public bool Docked { get; set; }
    public Rect DockRect { get; set; }
    public float DockScale { get; set; } = 1;

    public void Apply(SlotView[] slots, string npcName)
    {
        Slots = slots;
        // The name is taken only when the window opens, and a refresh keeps it. This has to come
        // before Visible is set, or the name would never change.
        if (!Visible) NpcName = npcName;
        Visible = true;
    }

    public void Bind(SlotView[] bag, long gems, ItemDetailLookup details)
    {
    }

    public bool TakeDeposit(out int bagSlot) => _deposit.Take(out bagSlot);
    public bool TakeWithdraw(out int storageSlot) => _withdraw.Take(out storageSlot);
    public bool TakeBuySlot() => _buySlot.Take(out _);
    public bool TakeSort() => _sort.Take(out _);

    public bool TryZoom(out Rect to, out float scale)
    {
        (to, scale) = (default, 1);
        return false;
    }

    public void Close()
    {
        Visible = false;
        // Without the drops, a deposit asked just before closing could still be taken later.
        _deposit.Drop();
        _withdraw.Drop();
        _buySlot.Drop();
        _sort.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
