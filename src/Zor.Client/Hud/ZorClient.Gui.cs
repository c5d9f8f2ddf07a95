namespace Zor.Client;

public sealed partial class ZorClient
{
    public void DrawGui()
    {
    }
}
