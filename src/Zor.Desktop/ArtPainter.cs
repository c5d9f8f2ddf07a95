using System.Diagnostics;
using System.Globalization;
using System.Text;
using Zor.Engine;

namespace Zor.Desktop;

/// <summary>
/// Has the world's art painted by the program that lies beside the game: painting takes a gigabyte, which the system gets back
/// when that program ends. It never outlives the game, and what it leaves unfinished is painted from the beginning next time.
/// </summary>
static class ArtPainter
{
    const string Program = "Zor.Content";

    /// <param name="progress">Told the share that is done, 0 to 1.</param>
    public static void Paint(string content, Action<float> progress)
    {
        // A game that was started by the runtime's own program may have no other way to find the runtime.
        var host = Environment.ProcessPath;
        var isHosted = Path.GetFileNameWithoutExtension(host) == "dotnet";
        var program = Path.Combine(AppContext.BaseDirectory, Program);
        var start = new ProcessStartInfo(isHosted ? host! : OperatingSystem.IsWindows() ? program + ".exe" : program)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            StandardOutputEncoding = Encoding.UTF8,
            CreateNoWindow = true,
        };
        if (isHosted) start.ArgumentList.Add(program + ".dll");
        foreach (var argument in (ReadOnlySpan<string>)["paint", content, "--for-game"]) start.ArgumentList.Add(argument);

        // A program that starts meanwhile holds on to pipes for which the window library waits.
        GameHost.Opened.Wait();
        using var painter = Process.Start(start)!;
        var problem = "";
        while (painter.StandardOutput.ReadLine() is { } line)
            if (int.TryParse(line, CultureInfo.InvariantCulture, out var percent)) progress(percent / 100f);
            else problem = line;
        painter.WaitForExit();
        if (painter.ExitCode != 0)
            throw new IOException(problem.Length > 0 ? problem : $"{Program} could not paint {content} (exit code {painter.ExitCode})");
    }
}
