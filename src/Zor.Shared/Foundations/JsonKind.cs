namespace Zor.Shared;

/// <summary>The kinds of JSON node. The names appear in error texts.</summary>
public enum JsonKind : byte
{
    Null = 0,
    Bool = 1,
    Number = 2,
    String = 3,
    Array = 4,
    Object = 5,
}
