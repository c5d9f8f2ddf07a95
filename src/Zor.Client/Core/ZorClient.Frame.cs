namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Makes the next frame apply its pacing anew.</summary>
    const int Unpaced = int.MinValue;

    int _pacedRate = Unpaced;

    public void FrameTick()
    {
    }
}
