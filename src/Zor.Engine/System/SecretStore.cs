using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.Versioning;
using System.Security.Cryptography;
using System.Text;

namespace Zor.Engine;

/// <summary>
/// Secrets in the platform's protected store (DPAPI, a keyring). Where there is none, nothing is stored. Calls may take long:
/// they belong on a worker.
/// </summary>
public static class SecretStore
{
    const string Service = "zor";
    /// <summary>So long a keyring may take, which asks the player for its password first.</summary>
    const int MostMilliseconds = 60_000;

    /// <summary>Null when it is missing or can't be read.</summary>
    public static string? Get(string key)
    {
        if (OperatingSystem.IsWindows()) return ReadProtected(key);
        var text = OperatingSystem.IsMacOS()
            ? Ask("security", ["find-generic-password", "-a", Service, "-s", key, "-w"])
            : Ask("secret-tool", ["lookup", "application", Service, "key", key]);
        return Decode(text);
    }

    public static void Set(string key, string value)
    {
        if (OperatingSystem.IsWindows()) WriteProtected(key, value);
        // The value goes through standard input: command lines can be read by everyone on the machine.
        var encoded = Convert.ToBase64String(Encoding.UTF8.GetBytes(value));
        if (OperatingSystem.IsMacOS()) Ask("security", ["-i"], $"add-generic-password -U -a {Service} -s {key} -w {encoded}\n");
        else if (OperatingSystem.IsLinux()) Ask("secret-tool", ["store", "--label", $"{Service} {key}", "application", Service, "key", key], encoded);
    }

    public static void Delete(string key)
    {
        if (OperatingSystem.IsWindows()) DeleteProtected(key);
        else if (OperatingSystem.IsMacOS()) Ask("security", ["delete-generic-password", "-a", Service, "-s", key]);
        else Ask("secret-tool", ["clear", "application", Service, "key", key]);
    }

    static string? Decode(string? text)
    {
        var bytes = new byte[text?.Length ?? 0];
        return !string.IsNullOrWhiteSpace(text) && Convert.TryFromBase64String(text.Trim(), bytes, out var length) ? Encoding.UTF8.GetString(bytes, 0, length) : null;
    }

    /// <summary>What the program prints; null when it is not installed, fails or hangs.</summary>
    static string? Ask(string program, string[] arguments, string input = "")
    {
        try
        {
            // By its bare name a program of the current folder would be started first, whoever has put it there.
            var start = new ProcessStartInfo("/usr/bin/env", [program, .. arguments]) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
            using var process = Process.Start(start);
            if (process == null) return null;
            process.StandardInput.Write(input);
            process.StandardInput.Close();
            var output = process.StandardOutput.ReadToEndAsync();
            if (process.WaitForExit(MostMilliseconds)) return process.ExitCode == 0 ? output.Result : null;
            process.Kill();
            return null;
        }
        catch (Exception e) when (e is Win32Exception or IOException or InvalidOperationException)
        {
            return null;
        }
    }

    static string ProtectedFile(string key) => Path.Combine(App.DataFolder, key + ".secret");

    [SupportedOSPlatform("windows")]
    static string? ReadProtected(string key)
    {
        try
        {
            return File.Exists(ProtectedFile(key)) ? Encoding.UTF8.GetString(ProtectedData.Unprotect(File.ReadAllBytes(ProtectedFile(key)), null, DataProtectionScope.CurrentUser)) : null;
        }
        catch (Exception e) when (e is CryptographicException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    [SupportedOSPlatform("windows")]
    static void WriteProtected(string key, string value)
    {
        try
        {
            Directory.CreateDirectory(App.DataFolder);
            File.WriteAllBytes(ProtectedFile(key), ProtectedData.Protect(Encoding.UTF8.GetBytes(value), null, DataProtectionScope.CurrentUser));
        }
        catch (Exception e) when (e is CryptographicException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"A secret can't be stored: {e.Message}");
        }
    }

    static void DeleteProtected(string key)
    {
        try
        {
            if (File.Exists(ProtectedFile(key))) File.Delete(ProtectedFile(key));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"A secret can't be deleted: {e.Message}");
        }
    }
}
