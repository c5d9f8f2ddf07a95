namespace Zor.Engine;

/// <summary>Secrets in the platform's protected store (DPAPI, a keyring). Where there is none, nothing is stored.</summary>
public static class SecretStore
{
    public static string? Get(string key) => throw new NotImplementedException();
    public static void Set(string key, string value) => throw new NotImplementedException();
    public static void Delete(string key) => throw new NotImplementedException();
}
