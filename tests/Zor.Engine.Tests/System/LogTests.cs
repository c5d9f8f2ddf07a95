/*
 * Checks that the log file keeps lines when the sink throws, and that an earlier run's file and a
 * file in use are both preserved. The sink is static, so Dispose puts back the one found at the
 * start.
 */
namespace Zor.Engine.Tests;

public sealed class LogTests : IDisposable
{
    readonly Action<string, string> _sink = Log.Sink;
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        Log.Sink = _sink;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_line_that_the_terminal_refuses_is_kept_and_harms_nobody()
    {
        var path = Path.Combine(_folder, "log.txt");
        File.WriteAllText(path, "how the last run ended");
        Log.KeepIn(path);
        Log.Sink = (_, _) => throw new IOException("the terminal was closed");
        Log.Info("played on");

        // KeepIn has moved the earlier text aside before the new run wrote its first line.
        Assert.Equal("how the last run ended", File.ReadAllText(Path.Combine(_folder, "log.last.txt")));
        var kept = new FileInfo(path).Length;
        Assert.True(kept > 0);

        // A second game beside the first leaves its lines alone.
        Log.KeepIn(path);
        Log.Info("another game");
        Assert.Equal(kept, new FileInfo(path).Length);
        Assert.True(new FileInfo(Path.Combine(_folder, "log.2.txt")).Length > 0);
    }
}
