namespace Zor.Client;

/// <summary>Looks an item up among the details that the character sheet has received.</summary>
public delegate bool ItemDetailLookup(int slot, bool equipped, out ItemDetailPacket detail);
