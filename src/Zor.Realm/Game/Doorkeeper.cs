/*
 * Decides whether a handshake may open a session, going from the cheapest checks to the store
 * lookups, and derives the session key only once all have passed. The game server calls it on its
 * world thread, so the record of used nonces needs no lock.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Checks handshakes. Each ticket opens one session: a second use would seal with the same key and counters again.</summary>
sealed class Doorkeeper(RealmOptions options, Stores stores, byte[] ticketSecret)
{
    readonly Dictionary<string, long> _usedNonces = [];

    public readonly record struct Admission(CharacterData? Character, byte[] Key, DisconnectReason Refusal)
    {
        /// <summary>
        /// Lets Check return a bare reason; the null Character is what tells the caller of a
        /// refusal.
        /// </summary>
        public static implicit operator Admission(DisconnectReason refusal) => new(null, [], refusal);
    }

    public Admission Check(HandshakePacket handshake, Func<long, bool> isInWorld, int players)
    {
        if (options.Switches.RefuseHandshake is { } forced) return forced;
        if (handshake.ProtocolVersion != ProtocolInfo.Version) return DisconnectReason.ProtocolMismatch;
        switch (GameTicket.Validate(handshake.Ticket, ticketSecret, options.ServerId, out var ticket))
        {
            case TicketValidation.Valid:
                break;
            case TicketValidation.Expired:
                return DisconnectReason.TicketExpired;
            case TicketValidation.WrongServer:
                return DisconnectReason.WrongServer;
            default:
                return DisconnectReason.InvalidTicket;
        }

        // UseOnce stands last, so mismatched ids don't spend the ticket; a refusal further down
        // does.
        if (ticket!.CharacterId != handshake.CharacterId || ticket.ServerId != handshake.ServerId || !UseOnce(ticket))
            return DisconnectReason.InvalidTicket;

        var character = stores.Characters.ById(ticket.CharacterId);
        if (character == null || character.AccountId != ticket.AccountId) return DisconnectReason.UnknownCharacter;
        // A missing account yields null, which also counts as banned.
        if (stores.Accounts.ById(ticket.AccountId)?.Banned != false) return DisconnectReason.Banned;
        // With 300 of 300 players, a newcomer is refused but a character still in the world may
        // come back.
        if (players >= options.MaxPlayers && !isInWorld(character.Id)) return DisconnectReason.ServerFull;
        return new Admission(character, SessionKey.Derive(ticketSecret, ticket), DisconnectReason.Unknown);
    }

    bool UseOnce(GameTicket ticket)
    {
        var now = GameTicket.UtcNow;
        // Removing entries during enumeration is allowed for a Dictionary in modern .NET.
        foreach (var (nonce, expires) in _usedNonces)
            if (expires < now) _usedNonces.Remove(nonce);
        return _usedNonces.TryAdd(ticket.Nonce, ticket.ExpiresUnix);
    }
}
