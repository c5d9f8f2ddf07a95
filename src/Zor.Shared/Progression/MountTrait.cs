using System.Globalization;

namespace Zor.Shared;

/// <summary>One refine line of a mount; a value of 0 is an empty line.</summary>
public readonly record struct MountTrait(byte Attribute, byte Quality, ushort Value)
{
    public bool IsEmpty => Value == 0;

    public string Describe() => IsEmpty || Attribute >= MountRefine.AttributeNamesVi.Length
        ? ""
        : string.Create(CultureInfo.InvariantCulture, $"{Loc.T(MountRefine.AttributeNamesVi[Attribute])} +{Value}");

    public override int GetHashCode() => Attribute << 24 | Quality << 16 | Value;
}
