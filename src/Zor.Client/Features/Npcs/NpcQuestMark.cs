namespace Zor.Client;

/// <summary>The mark over an NPC's head, the stronger the later.</summary>
public enum NpcQuestMark : byte { None, OfferLocked, InProgress, Offer, Ready }
