namespace Zor.Client;

/// <summary>The list of game servers.</summary>
public sealed class ServerSelectScreen
{
    public bool Loading { get; set; }
    public string Error { get; set; } = "";

    public void SetServers(ServerSummaryDto[]? servers, string lastServerId)
    {
    }

    public bool TakeChoice(out ServerSummaryDto? server)
    {
        server = null;
        return false;
    }

    public bool TakeRefresh() => false;

    public void Draw()
    {
    }
}
