namespace Zor.Shared;

/// <summary>The eight facings, from south by way of east.</summary>
public enum Direction8 : byte
{
    S = 0,
    SE = 1,
    E = 2,
    NE = 3,
    N = 4,
    NW = 5,
    W = 6,
    SW = 7,
}
