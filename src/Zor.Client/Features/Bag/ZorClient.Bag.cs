namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Bag Bag = new();
    }

    /// <summary>What the character carries and wears.</summary>
    internal sealed class Bag
    {
        public SlotView[] Slots = [];
        public SlotView[] Worn = [];
        public long Gold;
        public long Gems;

        /// <summary>The first message about the bag is no gain.</summary>
        public bool GoldKnown;
    }
}
