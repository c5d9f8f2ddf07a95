namespace Zor.Realm;

/// <summary>Where a local realm finds its content, keeps its data and listens. A port of 0 takes any free one.</summary>
public sealed class RealmOptions
{
    /// <summary>Holds "config" with the configuration files and "assets" with the art packs.</summary>
    public required string ContentFolder { get; init => field = Path.GetFullPath(value); }

    /// <summary>The realm's one file lives here.</summary>
    public required string DataFolder { get; init => field = Path.GetFullPath(value); }

    public int AccountPort { get; init; }
    public int GamePort { get; init; }

    public string ServerId { get; init; } = "s1";
    public string ServerName { get; init; } = "Cụm 1 - Khai Sơn";
    public string Region { get; init; } = "Nội bộ";
    public int MaxPlayers { get; init; } = 300;

    /// <summary>Also those of clients that have yet to say who they are.</summary>
    public int MaxConnections { get; init; } = 1000;
    public int MaxRegistrationsPerHour { get; init; } = 60;

    /// <summary>How long a character stays in the world after its connection is lost.</summary>
    public TimeSpan ReconnectGrace { get; init; } = TimeSpan.FromSeconds(45);

    public Action<string> Log { get; init; } = text => Console.Error.WriteLine("[Realm] " + text);

    internal FaultLog Faults => field ??= new FaultLog(Log);

    public RealmSwitches Switches { get; init; } = new();
}
