namespace Zor.Client;

/// <summary>The window of the pets.</summary>
public sealed class PetPanel : IPanel
{
    /// <summary>By the quality of a pet.</summary>
    static readonly Color[] QualityColors =
    [
        Color.FromBytes(128, 128, 128), Color.FromBytes(9, 131, 12), Color.FromBytes(0, 112, 192),
        Color.FromBytes(200, 0, 200), Color.FromBytes(240, 154, 0), Color.FromBytes(211, 14, 23),
    ];

    public static Color QualityColor(int quality) => QualityColors[Math.Clamp(quality, 0, QualityColors.Length - 1)];

    public string Name => "pets";
    public bool Visible { get; private set; }

    /// <summary>The pet that is looked at; 0 for none.</summary>
    public uint SelectedId { get; private set; }

    public void Toggle() => Visible = !Visible;

    /// <summary>Opens the page of a species.</summary>
    public void ShowSpecies(byte species) => Visible = true;

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
