/*
 * Keeps the latest figures and item details of the player and passes the player's wishes on to its
 * owner. Data comes in through the Apply methods and replaces what was held. Wishes leave in two
 * ways: through the callbacks stored by Connect, and through request fields that the owner polls
 * with the Take methods. Item details are kept by slot and not by item, so they hold only until
 * InvalidateDetail empties them.
 */
namespace Zor.Client;

/// <summary>The window of equipment, bag and statistics.</summary>
public sealed class CharacterSheet : IPanel, IDisposable
{
    /// <summary>
    /// Bag and worn slots share this map; Key keeps them apart.
    /// </summary>
    readonly Dictionary<int, ItemDetailPacket> _details = [];
    Request<bool> _skillPanel, _bookPanel, _buy, _sort, _lock;
    Request<int> _vip, _deposit;
    Request<(int Slot, int Count)> _split;
    Request<(int From, int To)> _swap;

    Action<int>? _equip, _unequip, _drop;
    Action<byte, bool>? _requestDetail;
    Action<byte>? _showOffBag, _showOffWorn;
    Action<string>? _notice;

    public string Name => "character";
    public bool Visible { get; set; }

    public Action<int>? UseItem { get; set; }

    /// <summary>Bag slot, and the shards that it should give.</summary>
    public Action<int, int>? Dismantle { get; set; }
    public Func<SlotView, bool>? AutoSellMark { get; set; }

    public CharacterStatsPacket Stats { get; private set; }
    public long Gold { get; private set; }
    public long Gems { get; private set; }
    public bool BagDepositMode { get; set; }
    public string? BagLockLabel { get; set; }
    public int VipLevel { get; set; }

    /// <summary>The window's place, its scale, and the room kept free for a window beside it.</summary>
    public Rect WindowRect { get; set; }
    public float WindowScale { get; private set; } = 1;
    public float CompanionWidth { get; set; }

    /// <summary>
    /// Sets all seven callbacks together. They are null until this has run, so code that invokes
    /// them has to allow for that.
    /// </summary>
    public void Connect(
        Action<int> equip,
        Action<int> unequip,
        Action<int> drop,
        Action<byte, bool> requestDetail,
        Action<byte> showOffBag,
        Action<byte> showOffWorn,
        Action<string> notice)
    {
        (_equip, _unequip, _drop, _requestDetail) = (equip, unequip, drop, requestDetail);
        (_showOffBag, _showOffWorn, _notice) = (showOffBag, showOffWorn, notice);
    }

    public void Tick()
    {
    }

    /// <summary>
    /// A second detail for the same slot overwrites the first.
    /// </summary>
    public void ApplyDetail(ItemDetailPacket detail) => _details[Key(detail.Slot, detail.Equipped)] = detail;

    /// <summary>
    /// False means that no detail is held for the slot, and the detail is then only a default
    /// value.
    /// </summary>
    public bool TryDetail(int slot, bool equipped, out ItemDetailPacket detail) => _details.TryGetValue(Key(slot, equipped), out detail);

    /// <summary>All items changed: their details are asked for again.</summary>
    public void InvalidateDetail() => _details.Clear();

    public void ApplyStats(CharacterStatsPacket stats) => Stats = stats;
    public void ApplyGold(long gold) => Gold = gold;
    public void ApplyGems(long gems) => Gems = gems;

    /// <summary>Centres the window the first time it is shown.</summary>
    public void PlaceOnce()
    {
    }

    /// <summary>
    /// The value is thrown away here and in the next four methods: that a request was waiting is
    /// the whole message.
    /// </summary>
    public bool TakeSkillPanelRequest() => _skillPanel.Take(out _);
    public bool TakeBookPanelRequest() => _bookPanel.Take(out _);
    public bool TakeBagBuyRequest() => _buy.Take(out _);
    public bool TakeBagSortRequest() => _sort.Take(out _);
    public bool TakeBagLockRequest() => _lock.Take(out _);

    /// <summary>1 storage, 2 shop, 3 blacksmith; 0 when none.</summary>
    public int TakeBagVipRequest() => _vip.Take(out var which) ? which : 0;

    /// <summary>Negative when none.</summary>
    public int TakeBagDeposit() => _deposit.Take(out var slot) ? slot : -1;

    public bool TakeBagSplitRequest(out int slot, out int count)
    {
        // Both outs are filled whatever Take returned, because C# demands it; read them only when
        // the result is true.
        var taken = _split.Take(out var split);
        (slot, count) = split;
        return taken;
    }

    public bool TakeBagSwapRequest(out int from, out int to)
    {
        var taken = _swap.Take(out var swap);
        (from, to) = swap;
        return taken;
    }

    public void RenderPortrait(EntityView? view)
    {
    }

    /// <summary>
    /// Only hides the window. Stats, cached details and waiting requests stay as they are.
    /// </summary>
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }

    public void Dispose()
    {
    }

    /// <summary>
    /// Worn slots are moved up by 256: worn slot 3 becomes 259 while bag slot 3 stays 3. The two
    /// ranges stay apart as long as bag slots are below 256.
    /// </summary>
    static int Key(int slot, bool equipped) => equipped ? 256 + slot : slot;
}
