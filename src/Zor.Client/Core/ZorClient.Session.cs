namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public long Id;
        public string Name = "", RoleKey = "";
    }

    partial class ConnectionScope
    {
        /// <summary>The own character in the world; 0 until the server has let it in.</summary>
        public int MyEntityId;
    }

    const double ConnectSeconds = 5;
    const int KeyBytes = 32;
    public const int DefaultViewRadius = 22;

    /// <summary>
    /// Counts the sessions. Whatever ends one raises it; a routine that waits compares it after each wait and ends quietly
    /// when it belongs to an older session.
    /// </summary>
    int _session;

    /// <summary>0 while there is no answer, 1 accepted, -1 rejected.</summary>
    int _handshakeOutcome;
    DisconnectReason _handshakeRejection;
    float _graceSeconds = ReconnectPolicy.DefaultGraceSeconds;

    /// <summary>Makes the connection of the next session; tests give their own.</summary>
    public Func<IGameTransport> MakeTransport { get; init; } = () => new UdpGameTransport();

    /// <summary>
    /// Opens a session with the ticket and waits for the server's answer, which is then in <see cref="_handshakeOutcome"/>:
    /// 0 when there was none. Unless it was accepted, no connection is left behind.
    /// </summary>
    /// <param name="connected">Called when the server is reached, before it has answered.</param>
    IEnumerator OpenSession(TicketResponseDto ticket, long characterId, double answerSeconds, Action? connected = null)
    {
        var session = _session;
        DropTransport();
        _handshakeOutcome = 0;
        if (!TryReadKey(ticket.SessionKey, out var key)) yield break;
        var transport = MakeTransport();
        try
        {
            _character.Id = characterId;
            transport.Connect(ticket.Endpoint, ticket.Ticket, ServerId, characterId);
            for (var until = Clock.Now + ConnectSeconds; !transport.IsConnected && Clock.Now < until;)
            {
                yield return null;
                if (session != _session) yield break;
            }

            if (!transport.IsConnected) yield break;
            connected?.Invoke();
            transport.UseSessionKey(key);
            _transport = transport;
            SendHandshake(ticket.Ticket);
            for (var until = Clock.Now + answerSeconds; _handshakeOutcome == 0 && Clock.Now < until;)
            {
                yield return null;
                if (session != _session) yield break;
            }
        }
        finally
        {
            if (_transport != transport) transport.Dispose();
            else if (_handshakeOutcome != 1) DropTransport();
        }
    }

    /// <summary>False for a key that can't be one; the account service is not to be trusted with the client's life.</summary>
    static bool TryReadKey(string? text, [NotNullWhen(true)] out byte[]? key)
    {
        key = new byte[KeyBytes];
        return !string.IsNullOrEmpty(text) && Convert.TryFromBase64String(text, key, out var length) && length == KeyBytes;
    }

    void DropTransport()
    {
        _transport?.Dispose();
        _transport = null;
    }

    void SendHandshake(string ticket)
    {
        var writer = new PacketWriter(_sendBuffer);
        new HandshakePacket
        {
            Ticket = ticket,
            ServerId = ServerId,
            CharacterId = _character.Id,
            ViewRadius = (ushort)Math.Clamp(ViewRadius, 0, ushort.MaxValue),
        }.Write(ref writer);
        _transport!.AcceptPlaintext = true;
        _transport.SendHandshake(writer.Written);
    }

    void ApplyHandshakeResult(HandshakeResultPacket result)
    {
        if (_transport != null) _transport.AcceptPlaintext = false;
        if (!result.Accepted)
        {
            (_handshakeRejection, _handshakeOutcome) = (result.Rejection, -1);
            _status = Loc.T("server từ chối: ") + result.Rejection;
            return;
        }

        // The server shows the world from here on, so what was there before must go now and not later.
        BeginConnection();
        _connection.MyEntityId = result.EntityId;
        RequestAccountNews();
        _status = Loc.T("đang chơi trên ") + result.ServerDisplayName + " (" + result.ServerId + ")";
        (_connection.Place.MapKey, _connection.Place.MapName, _connection.Place.ZoneIndex) = (result.MapKey, result.MapDisplayName, result.ZoneIndex);
        (_handshakeOutcome, _graceSeconds) = (1, result.ReconnectGraceSeconds);
        RefreshGates();
    }

    /// <summary>VIP level and first top-up may have changed.</summary>
    void RequestAccountNews()
    {
        _character.Vip.Wanted = true;
        if (_character.FirstTopUp.Gift is not { Granted: true }) _character.FirstTopUp.Wanted = true;
    }

    public int ViewRadius { get; set; } = DefaultViewRadius;
}
