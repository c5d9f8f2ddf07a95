namespace Zor.Client;

/// <summary>The language of the interface and the data.</summary>
public static class ClientLanguage
{
    public static event Action? Changed;

    public static void Init()
    {
    }

    public static void Set(string code) => Changed?.Invoke();
}
