namespace Zor.Client;

public sealed partial class ZorClient
{
    const double ReconnectAnswerSeconds = 5;

    int _reconnectAttempts;
    double _reconnectReadyAt;

    void BeginReconnect()
    {
        _connection.AutoFight.Stop();
        _connection.Duel.AutoAttackTarget = 0;
        _flow.ToConnecting();
        _reconnectAttempts = ReconnectPolicy.AttemptsToCover(_graceSeconds);
        _status = Loc.T("Mất kết nối");
        _connection.Target.EntityId = 0;
        CommandMove(null);
        Routines.Start(ToItsEnd(ReconnectFlow(_character.Chat.Panel.Typing), _flow.ToDisconnected));
    }

    /// <summary>Tries to take the character up again as long as the server keeps it. A kick or log-out ends it quietly.</summary>
    /// <param name="writes">The player was writing in the chat, and goes on.</param>
    IEnumerator ReconnectFlow(bool writes)
    {
        var session = _session;
        _handshakeOutcome = 0;
        for (var attempt = 0; attempt < _reconnectAttempts; attempt++)
        {
            _reconnectReadyAt = Clock.Now + ReconnectPolicy.DelayBefore(attempt);
            while (Clock.Now < _reconnectReadyAt)
            {
                yield return null;
                if (session != _session) yield break;
            }

            yield return AttemptReconnect();
            if (session != _session) yield break;
            if (_handshakeOutcome == 1)
            {
                ResumeAfterReconnect();
                if (writes) OpenChat();
                yield break;
            }

            if (_handshakeOutcome == -1 && !WorthRetrying(_handshakeRejection)) break;
        }

        DropTransport();
        _flow.ToDisconnected(_handshakeOutcome == -1
            ? ScreenFlow.Describe(_handshakeRejection)
            : Loc.T("Mất kết nối và không nối lại được. Đăng nhập lại để chơi tiếp."));
    }

    /// <summary>Fetches a fresh ticket and opens a session with it. The server may have been away to get another world.</summary>
    /// <param name="updated">The world's data are those of this moment.</param>
    IEnumerator AttemptReconnect(bool updated = false)
    {
        var session = _session;
        DropTransport();
        _handshakeOutcome = 0;
        EnterResponseDto? entered = null;
        AuthError? error = null;
        yield return Within(AccountCallSeconds, HomeService.Await());
        yield return Within(AccountCallSeconds, AuthApi.Enter(AuthUrl, _loginToken, ServerId, reply => entered = reply, failure => error = failure));
        if (session != _session) yield break;
        if (error?.Is("banned") == true) RejectReconnect(DisconnectReason.Banned);
        else if (error?.Is("invalid_token") == true) RejectReconnect(DisconnectReason.InvalidTicket);
        else if (entered != null && !updated && Clock.RealTime >= _staleFrom)
        {
            yield return Boot();
            if (session == _session) yield return AttemptReconnect(updated: true); // The ticket may have run out meanwhile.
        }
        else if (entered?.Ticket is { } ticket)
            yield return OpenSession(ticket, entered.Character?.CharacterId ?? _character.Id, ReconnectAnswerSeconds);
    }

    void RejectReconnect(DisconnectReason reason) => (_loginToken, _handshakeRejection, _handshakeOutcome) = ("", reason, -1);

    static bool WorthRetrying(DisconnectReason reason) =>
        reason is DisconnectReason.TicketExpired or DisconnectReason.AlreadyOnline or DisconnectReason.ServerFull;

    /// <summary>The accepted handshake has made everything anew already.</summary>
    void ResumeAfterReconnect()
    {
        ShowWorld();
        ShowNotice(Loc.T("Đã nối lại — ") + ZoneLabel);
    }

    /// <summary>Runs a call to the account service, but not longer than that; then neither of its answers comes.</summary>
    static IEnumerator Within(double seconds, IEnumerator call)
    {
        using var ending = call as IDisposable;
        for (var until = Clock.RealTime + seconds; Clock.RealTime < until && call.MoveNext();) yield return call.Current;
    }
}
