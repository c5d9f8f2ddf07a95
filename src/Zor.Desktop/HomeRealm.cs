using System.Diagnostics;
using System.Net.Sockets;
using Zor.Client;
using Zor.Content;
using Zor.Engine;
using Zor.Realm;
using Zor.Shared;

namespace Zor.Desktop;

/// <summary>
/// The realm that runs inside the game: its world is painted at the first start, unless it came along. Several games that share
/// a data folder meet in the realm of the first one, since the accounts must have one owner.
/// </summary>
sealed class HomeRealm(string dataFolder) : IDisposable
{
    /// <summary>What players get brings its world along, perhaps in a folder that can't be written.</summary>
    static readonly string Finished = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>How long a game may take to close before whoever waits for it hears of it.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    readonly Lock _ending = new();
    readonly string _content = WorldArt.IsBuilt(Finished) ? Finished : Path.Combine(dataFolder, "content");
    readonly string _home = Path.Combine(dataFolder, "realm");
    FileStream? _owner;
    RealmHost? _host;

    /// <summary>Lies there from the moment in which the realm can be reached until the game has closed; empty while it closes.</summary>
    string AddressFile => Path.Combine(_home, "address");

    public string Resources => Path.Combine(_content, "resources");

    /// <summary>Paints what the first screen shows.</summary>
    public void PrepareScreen()
    {
        try
        {
            WorldArt.BuildResources(_content);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or AggregateException)
        {
            Log.Error("The built-in pictures can't be written", fault);
        }
    }

    /// <summary>Gives the account service's address. Slow: meant for a worker.</summary>
    public string Start(Action<float> progress)
    {
        if (_host != null) return _host.AccountUrl;
        MakeHome();
        var waiting = Stopwatch.StartNew();
        while (!TryOwn())
        {
            var running = ReadAddress();
            if (running == null) waiting.Restart(); // The other game still prepares the world.
            else if (Answers(running)) return running;
            else if (waiting.Elapsed > Patience)
                throw new IOException(Loc.T("Lần chơi trước vẫn chưa lưu xong, ổ đĩa không trả lời: ") + _home);

            Thread.Sleep(100);
        }

        try
        {
            return Open(progress);
        }
        catch
        {
            Interlocked.Exchange(ref _owner, null)?.Dispose(); // Another game may have more luck.
            throw;
        }
    }

    /// <summary>Others on the machine could hold the lock, or listen where a crashed game did.</summary>
    void MakeHome()
    {
        Directory.CreateDirectory(_home);
        if (OperatingSystem.IsWindows()) return;
        try
        {
            File.SetUnixFileMode(_home, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The realm's folder can't be closed to others: {fault.Message}"); // Some disks know no modes.
        }
    }

    string Open(Action<float> progress)
    {
        AssetCache.Retry(() => File.Delete(AddressFile));
        if (_content != Finished) SampleConfig.WriteTo(Path.Combine(_content, "config"));
        if (!WorldArt.IsBuilt(_content)) ArtPainter.Paint(_content, progress);
        _host = RealmHost.Start(new RealmOptions { ContentFolder = _content, DataFolder = _home, Log = text => Log.Info("[Realm] " + text) });
        Announce(_host.AccountUrl);
        return _host.AccountUrl;
    }

    /// <summary>
    /// Saves the world, however long the disk takes. The end of the program may come from several sides at once, and none of
    /// them may go on before that is done.
    /// </summary>
    public void Dispose()
    {
        lock (_ending)
        {
            if (Interlocked.Exchange(ref _owner, null) is not { } owner) return;
            Announce("");
            _host?.DisposeAsync().AsTask().Wait();
            owner.Dispose();
        }
    }

    /// <summary>Where games that share the folder find the realm. Without it one can still play alone.</summary>
    void Announce(string address)
    {
        try
        {
            File.WriteAllText(AddressFile + ".tmp", address);
            AssetCache.Retry(() => File.Move(AddressFile + ".tmp", AddressFile, overwrite: true));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error("Other games won't find the realm", fault);
        }
    }

    string? ReadAddress()
    {
        try
        {
            return File.ReadAllText(AddressFile);
        }
        catch (IOException)
        {
            return null;
        }
    }

    /// <summary>The address may be left from a game that is just closing.</summary>
    static bool Answers(string address)
    {
        try
        {
            var uri = new Uri(address);
            using var probe = new TcpClient(uri.Host, uri.Port);
            return true;
        }
        catch (Exception fault) when (fault is SocketException or UriFormatException)
        {
            return false;
        }
    }

    bool TryOwn()
    {
        try
        {
            _owner ??= new FileStream(Path.Combine(_home, "owner"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException fault) when (IsHeldByAnother(fault))
        {
            return false;
        }
    }

    /// <summary>By the system's own number; anything else would be the same at every further try.</summary>
    static bool IsHeldByAnother(IOException fault) => fault.HResult ==
        (OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsMacOS() ? 35 : 11);
}
