using System.Text.Json.Serialization;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Some goods, or one piece of equipment with all that has happened to it.</summary>
sealed class ItemStack
{
    public ItemKind Kind { get; init; }
    public ushort Id { get; set; }
    public int Quantity { get; set; } = 1;

    /// <summary>Equipment only; at 0 it is broken and gives nothing.</summary>
    public int Durability { get; set; }

    public int MaxDurability { get; init; }
    public sbyte[] Holes { get; set; } = [];

    /// <summary>Equipment only, so that the same goods always stack.</summary>
    public bool Bound
    {
        get => field && Kind != ItemKind.Goods;
        set;
    }

    public int PveKills { get; set; }
    public int PvpKills { get; set; }

    /// <summary>What the piece was before its owner first changed class; 0 when it never was anything else.</summary>
    public ushort OriginalId { get; set; }

    [JsonIgnore]
    public bool Broken => Kind != ItemKind.Goods && Durability <= 0;

    /// <summary>Makes another piece of it, which keeps its gems, its wear, its binding and its kills.</summary>
    public void TurnInto(ushort id)
    {
        if (id == Id) return;
        if (OriginalId == 0) OriginalId = Id;
        Id = id;
    }

    public ItemStack Copy(int quantity)
    {
        var copy = (ItemStack)MemberwiseClone();
        copy.Holes = [.. Holes];
        copy.Quantity = quantity;
        return copy;
    }

    /// <summary>Whether they are the same to whoever looks at them, however many there are.</summary>
    public bool LooksLike(ItemStack other) =>
        Kind == other.Kind && Id == other.Id && Durability == other.Durability && Bound == other.Bound
        && PveKills == other.PveKills && PvpKills == other.PvpKills && Holes.AsSpan().SequenceEqual(other.Holes);

    public bool StacksWith(ItemStack other) =>
        Kind == ItemKind.Goods && other.Kind == Kind && other.Id == Id;
}
