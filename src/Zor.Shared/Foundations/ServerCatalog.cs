/*
 * Reads the list of game servers from JSON and answers lookups by id. LoadFromDirectory fetches
 * the file text and passes it to Parse, which turns each record into a ServerDefinition by way of
 * a Row. The first bad record throws, so a catalog exists only when the whole list was accepted.
 * The finished catalog holds the list in file order and an index over the same records, and its
 * own members change neither afterwards.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Zor.Shared;

public enum ServerStatus : byte
{
    Offline = 0,
    Online = 1,
    Full = 2,
    Maintenance = 3,
}

/// <summary>One game server of an installation as its configuration describes it.</summary>
public sealed record ServerDefinition(
    string ServerId,
    string DisplayName,
    string Region,
    string Host,
    int Port,
    int MaxPlayers,
    ServerStatus InitialStatus,
    string Version)
{
    public string Endpoint => string.Create(CultureInfo.InvariantCulture, $"quic://{Host}:{Port}");

    public override string ToString() => ServerId;
}

/// <summary>A server as a server list shows it, with its live player count.</summary>
public sealed record ServerInfo
{
    public string ServerId { get; set; } = "";
    public string DisplayName { get; set; } = "";
    public string Region { get; set; } = "";
    /// <summary>
    /// Zero is Offline, so a server whose status was never set shows as offline.
    /// </summary>
    public ServerStatus Status { get; set; }
    public int MaxPlayers { get; set; }
    public int CurrentPlayers { get; set; }
    public string Endpoint { get; set; } = "";
    public string Version { get; set; } = "";
}

/// <summary>The game servers of one installation. Whoever loads it keeps it; there is no current one.</summary>
public sealed class ServerCatalog
{
    public const string FileName = "config/servers.json";

    readonly Dictionary<string, ServerDefinition> _byId;

    ServerCatalog(List<ServerDefinition> servers)
    {
        All = servers;
        // ToDictionary throws on two equal ids, so they must be distinct by now. Ids that differ
        // only in case are two servers.
        _byId = servers.ToDictionary(server => server.ServerId, StringComparer.Ordinal);
    }

    public int Count => All.Count;
    public IReadOnlyList<ServerDefinition> All { get; }

    public bool TryGet(string? serverId, [NotNullWhen(true)] out ServerDefinition? server)
    {
        server = null;
        // The null test comes first because a dictionary lookup throws on a null key.
        return serverId is not null && _byId.TryGetValue(serverId, out server);
    }

    public static ServerCatalog LoadFromDirectory(string configDirectory) =>
        Parse(ConfigReader.ReadFile(FileName, Path.Combine(configDirectory, "servers.json")));

    public static ServerCatalog Parse(string json, string origin = FileName)
    {
        var root = ConfigReader.ParseObject(origin, json);
        var servers = new List<ServerDefinition>();
        var keys = new HashSet<string>(StringComparer.Ordinal);
        var addresses = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(origin, root, "servers").Items)
        {
            var row = Row.Keyed(origin, element, "servers", keys);
            var server = new ServerDefinition(
                row.Owner,
                row.Text("name"),
                row.Text("region"),
                row.Text("host"),
                row.Int("port", 1, ushort.MaxValue),
                row.Int("maxPlayers", 1, int.MaxValue),
                Version: row.Text("version"),
                InitialStatus: ReadStatus(row));
            // The host is compared as written: "a" and "A" with the same port count as two
            // addresses.
            var address = string.Create(CultureInfo.InvariantCulture, $"{server.Host}:{server.Port}");
            // TryAdd leaves the first owner in place when the address is taken, which lets the
            // error name both servers.
            if (!addresses.TryAdd(address, row.Owner))
                throw row.Fault(
                    $"\"{row.Owner}\" dùng chung địa chỉ {address} với \"{addresses[address]}\"", "port");
            servers.Add(server);
        }

        return new(servers);
    }

    static ServerStatus ReadStatus(Row row)
    {
        var status = row.Text("status");
        // Case is ignored, so "Online" passes, while a number such as "1" is refused. The error
        // quotes the text as the file has it.
        return status.ToLowerInvariant() switch
        {
            "offline" => ServerStatus.Offline,
            "online" => ServerStatus.Online,
            "full" => ServerStatus.Full,
            "maintenance" => ServerStatus.Maintenance,
            _ => throw row.Fault(
                $"\"status\" của \"{row.Owner}\" là \"{status}\"; chỉ nhận offline/online/full/maintenance", "status"),
        };
    }
}
