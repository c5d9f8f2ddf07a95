namespace Zor.Client;

/// <summary>The list of game servers.</summary>
public sealed class ServerSelectScreen
{
    readonly List<ServerSummaryDto> _servers = [];
    ServerSummaryDto? _last;
    Request<ServerSummaryDto> _chosen;
    Request _refresh;

    public bool Loading { get; set; }
    public string Error { get; set; } = "";

    /// <summary>The server played last comes first.</summary>
    public void SetServers(ServerSummaryDto[]? servers, string lastServerId)
    {
        _servers.Clear();
        _servers.AddRange(servers ?? []);
        _last = lastServerId.Length == 0 ? null : _servers.Find(server => server.ServerId == lastServerId);
        if (_last == null) return;
        _servers.Remove(_last);
        _servers.Insert(0, _last);
    }

    public bool TakeChoice([NotNullWhen(true)] out ServerSummaryDto? server) => _chosen.Take(out server);

    public bool TakeRefresh() => _refresh.Take();

    public static bool IsOpen(ServerSummaryDto? server) => string.Equals(server?.Status, "online", StringComparison.OrdinalIgnoreCase);

    public void Draw()
    {
        UiScale.Apply();
        var safe = UiScale.SafeArea;
        BuildInfo.Draw(safe);
        Gui.Label(new Rect(safe.X + 20, safe.Y + 20, 600, 30), Loading ? Loc.T("Đang tải danh sách máy chủ...") : Error);
        for (var i = 0; i < _servers.Count; i++)
            if (Gui.Button(new Rect(safe.Center.X - 150, safe.Y + 200 + 40 * i, 300, 32), Loc.T(_servers[i].DisplayName)) && IsOpen(_servers[i]))
                _chosen.Ask(_servers[i]);
        if (Gui.Button(new Rect(safe.Center.X - 60, safe.Bottom - 120, 120, 28), Loc.T("Làm mới"))) _refresh.Ask();
    }
}
