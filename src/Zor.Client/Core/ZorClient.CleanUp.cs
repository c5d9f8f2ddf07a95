namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Kinds of broken messages that the log knows of.</summary>
    readonly HashSet<string> _reportedFailures = [];

    /// <summary>Ends the session: the next character or account begins as after the start of the program.</summary>
    void CleanUpSession()
    {
        _session++;
        DropTransport();
        BeginCharacter();
    }

    /// <summary>A broken message doesn't end the game. Each kind is logged once, repeats only show in the status line.</summary>
    void ReportPacketFailure(Exception e)
    {
        var trace = e.StackTrace ?? "";
        var line = trace.IndexOf('\n');
        if (!_reportedFailures.Add(e.GetType().Name + "|" + (line < 0 ? trace : trace[..line])))
        {
            _status = Loc.T("có gói hỏng — xem console");
            return;
        }

        Log.Error($"[Zor] Gói hỏng — màn={_flow.Screen} world={_world?.Count.ToString() ?? "NULL"} camera={(_camera == null ? "NULL" : "ok")} "
            + $"myEntity={MyEntityId} target={TargetId} zone={_connection.Place.ZoneIndex}\n{e}");
    }
}
