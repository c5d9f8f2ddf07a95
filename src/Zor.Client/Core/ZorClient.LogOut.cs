namespace Zor.Client;

/// <summary>The end of a session, wanted or not.</summary>
public sealed partial class ZorClient
{
    readonly DisconnectedScreen _disconnectedScreen = new();

    internal void ReturnToLogin()
    {
        SendLeave();
        CleanUpSession();
        _loginToken = "";
        _loginScreen.Prefill(Username, "");
        OfferSavedAccount();
        _flow.Acknowledge();
    }

    /// <summary>Tells the server before the connection ends. Nothing may keep log-out and shutdown from going on.</summary>
    void SendLeave()
    {
        try
        {
            if (MyEntityId == 0 || _transport is not { IsConnected: true }) return;
            Send(ClientOpcode.Leave);
            _transport.Flush();
        }
        catch (Exception e)
        {
            Log.Warn($"[Zor] Không gửi được lời chào: {e.Message}");
        }
    }

    /// <summary>Ends the session: the next character or account begins as after the start of the program.</summary>
    void CleanUpSession()
    {
        _session++;
        DropTransport();
        BeginCharacter();
    }

    void ApplyKick(DisconnectReason reason)
    {
        _session++;
        _connection.AutoFight.Stop();
        _status = Loc.T("bị ngắt: ") + reason;
        _flow.Kicked(reason);
        if (_flow.Screen == AppScreen.Login)
        {
            CleanUpSession();
            return;
        }

        // The rest of the session stays until the player has read why it ended.
        (_connection.MyEntityId, _connection.Place.ZoneIndex) = (0, 0);
        _connection.Zones.Forget();
        _transport?.Disconnect();
    }
}
