using System.Net.Sockets;
using Zor.Content;
using Zor.Engine;
using Zor.Realm;

namespace Zor.Desktop;

/// <summary>
/// The realm that runs inside the game: its world is painted at the first start. Several games that share a data folder
/// meet in the realm of the first one, since the accounts must have one owner.
/// </summary>
sealed class HomeRealm(string dataFolder) : IDisposable
{
    readonly string _content = Path.Combine(dataFolder, "content");
    readonly string _home = Path.Combine(dataFolder, "realm");
    FileStream? _owner;
    RealmHost? _host;

    string AddressFile => Path.Combine(_home, "address");

    public string Resources => Path.Combine(_content, "resources");

    /// <summary>Paints what the first screen shows.</summary>
    public void PrepareScreen()
    {
        try
        {
            WorldArt.BuildResources(_content);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error("The built-in pictures can't be written", fault);
        }
    }

    /// <summary>Gives the account service's address. Slow: meant for a worker.</summary>
    public string Start(Action<float> progress)
    {
        if (_host != null) return _host.AccountUrl;
        Directory.CreateDirectory(_home);
        while (!TryOwn())
        {
            if (File.Exists(AddressFile) && File.ReadAllText(AddressFile) is var running && Answers(running)) return running;
            Thread.Sleep(100);
        }

        File.Delete(AddressFile);
        SampleConfig.WriteTo(Path.Combine(_content, "config"));
        if (!WorldArt.IsBuilt(_content)) ArtPainter.Paint(_content, progress);
        _host = RealmHost.Start(new RealmOptions { ContentFolder = _content, DataFolder = _home, Log = text => Log.Info("[Realm] " + text) });
        var address = AddressFile + ".tmp";
        File.WriteAllText(address, _host.AccountUrl);
        File.Move(address, AddressFile, overwrite: true);
        return _host.AccountUrl;
    }

    /// <summary>Saves the world. The end of the program may come from two sides at once.</summary>
    public void Dispose()
    {
        if (Interlocked.Exchange(ref _owner, null) is not { } owner) return;
        File.Delete(AddressFile);
        _host?.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(5));
        owner.Dispose();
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
        catch (IOException)
        {
            return false;
        }
    }
}
