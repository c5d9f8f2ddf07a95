namespace Zor.Client;

/// <summary>A new character.</summary>
public sealed class CharacterCreateScreen
{
    public bool Busy { get; set; }

    public void Reset() => Busy = false;

    /// <summary>Frees the baked portraits.</summary>
    public void Release()
    {
    }

    public void Draw(string failure)
    {
    }
}
