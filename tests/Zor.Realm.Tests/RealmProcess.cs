using System.Diagnostics;

namespace Zor.Realm.Tests;

/// <summary>
/// A realm in a process of its own, which can be killed like any program. The test assembly is that program: started with a
/// content and a data folder, it runs a realm and writes the address of its account service.
/// </summary>
sealed class RealmProcess : IDisposable
{
    readonly Process _process;

    RealmProcess(Process process, string url)
    {
        _process = process;
        Url = url;
    }

    public string Url { get; }

    public static async Task Main(string[] folders)
    {
        await using var realm = RealmHost.Start(new RealmOptions
        {
            ContentFolder = folders[0],
            DataFolder = folders[1],
            MaxRegistrationsPerHour = int.MaxValue,
        });
        Console.WriteLine(realm.AccountUrl);
        await Console.In.ReadToEndAsync(); // Whoever started it has gone.
    }

    public static async Task<RealmProcess> Start(string content, string data)
    {
        var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(RealmProcess).Assembly.Location, content, data])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        return await process.StandardOutput.ReadLineAsync() is { } url
            ? new RealmProcess(process, url)
            : throw new InvalidOperationException("the realm has not started");
    }

    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        if (!_process.HasExited) Kill();
        _process.Dispose();
    }
}
