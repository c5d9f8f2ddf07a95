using System.Security.Cryptography;
using System.Text;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The secret that signs tickets and login tokens: made at random on the first start and kept with the realm's data.</summary>
static class TicketSecret
{
    public static byte[] LoadOrCreate(string dataFolder)
    {
        var path = Path.Combine(dataFolder, "ticket-secret");
        if (!File.Exists(path))
        {
            SafeFile.Write(path, Encoding.ASCII.GetBytes(Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32))));
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }

        var secret = File.ReadAllText(path).Trim();
        return TicketSecretRules.Problem(secret) is { } problem
            ? throw new InvalidDataException($"{path}: {problem}")
            : Encoding.UTF8.GetBytes(secret);
    }
}
