namespace Zor.Client;

/// <summary>Who serves the player in a window.</summary>
/// <param name="Key">The NPC's; empty when the service belongs to nobody.</param>
/// <param name="Remote">He was called from the bag, so the player may walk away.</param>
public readonly record struct Keeper(string Key, bool Remote = false);
