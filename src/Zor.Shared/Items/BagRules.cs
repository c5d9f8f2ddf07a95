namespace Zor.Shared;

/// <summary>How many slots a bag has and what each further one costs in gems. Slots count from 1.</summary>
public static class BagRules
{
    public const int DefaultSlots = 30;
    public const int MaxSlots = 100;

    /// <summary>The price of each slot of the first block of ten, and what every later block adds.</summary>
    public const int FirstCost = 40;
    public const int StepCost = 22;

    /// <summary>0 for a slot that is free or cannot be bought.</summary>
    public static int GemCost(int slotNumber) => slotNumber is > DefaultSlots and <= MaxSlots
        ? FirstCost + StepCost * ((slotNumber - DefaultSlots - 1) / 10)
        : 0;

    public static long GemCostBetween(int have, int want)
    {
        long total = 0;
        for (var slot = Math.Max(have, DefaultSlots) + 1; slot <= Math.Min(want, MaxSlots); slot++)
            total += GemCost(slot);
        return total;
    }

    public static int Clamp(int slots) => Math.Clamp(slots, DefaultSlots, MaxSlots);
}

/// <summary>The same for the storage, at half the price.</summary>
public static class StorageRules
{
    public const int DefaultSlots = 50;
    public const int MaxSlots = 100;

    public static int GemCost(int slotNumber) => slotNumber > DefaultSlots ? BagRules.GemCost(slotNumber) / 2 : 0;

    public static int Clamp(int slots) => Math.Clamp(slots, DefaultSlots, MaxSlots);
}
