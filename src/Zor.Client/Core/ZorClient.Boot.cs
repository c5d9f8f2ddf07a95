namespace Zor.Client;

public sealed partial class ZorClient
{
    const float ConfigTimeoutSeconds = 15;
    const float BootArtFrom = 0.1f, BootCatalogsFrom = 0.8f, BootBackdropFrom = 0.9f;

    /// <summary>Synchronises and loads the game's data; at most one runs at a time.</summary>
    IEnumerator Boot()
    {
        yield break;
    }

    void TickSplash()
    {
    }

    void ClearDownloadedData()
    {
    }
}
