namespace Zor.Client;

/// <summary>The colours of quality, for what the data give none.</summary>
static class QualityColors
{
    public static readonly Color
        Common = Color.FromBytes(128, 128, 128), Fine = Color.FromBytes(9, 131, 12), Rare = Color.FromBytes(0, 112, 192),
        Epic = Color.FromBytes(200, 0, 200), Golden = Color.FromBytes(240, 154, 0), Legendary = Color.FromBytes(211, 14, 23);
}
