namespace Zor.Client;

/// <summary>The layered sprite of a player.</summary>
public sealed class PlayerAvatar
{
    /// <summary>Prepares the frames of standing and walking.</summary>
    public void WarmUp()
    {
    }
}
