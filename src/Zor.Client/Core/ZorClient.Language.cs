namespace Zor.Client;

public sealed partial class ZorClient
{
    IEnumerator ReloadForLanguage()
    {
        yield break;
    }
}
