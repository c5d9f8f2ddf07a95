namespace Zor.Client;

/// <summary>Opponent and time left of a running duel.</summary>
public sealed class DuelBar
{
}
