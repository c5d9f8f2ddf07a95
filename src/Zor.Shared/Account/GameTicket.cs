using System.Globalization;
using System.Security.Cryptography;

namespace Zor.Shared;

/// <summary>
/// The pass into a game server. The account service signs it, the client carries it unread, and the game server checks it
/// with the secret that both services share.
/// </summary>
public sealed record GameTicket(
    long AccountId, long CharacterId, string ServerId, long IssuedUnix, long ExpiresUnix, string Nonce)
{
    public const string Version = "v1";

    const char FieldSeparator = '|';
    const int NonceBytes = 12;

    public static long UtcNow => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public string PayloadString => string.Join(
        FieldSeparator,
        AccountId.ToString(CultureInfo.InvariantCulture),
        CharacterId.ToString(CultureInfo.InvariantCulture),
        ServerId,
        IssuedUnix.ToString(CultureInfo.InvariantCulture),
        ExpiresUnix.ToString(CultureInfo.InvariantCulture),
        Nonce);

    public static GameTicket Create(long accountId, long characterId, string serverId, int lifetimeSeconds)
    {
        var now = UtcNow;
        return new GameTicket(accountId, characterId, serverId, now, now + lifetimeSeconds, NewNonce());
    }

    public static string NewNonce() => SignedToken.Base64Url(RandomNumberGenerator.GetBytes(NonceBytes));

    public string Encode(byte[] secret) => SignedToken.Encode(Version, PayloadString, secret);

    /// <summary>Checks a ticket text. An expired or misdirected ticket is handed out all the same, for the log.</summary>
    public static TicketValidation Validate(string? text, byte[] secret, string? expectedServerId, out GameTicket? ticket)
    {
        ticket = null;
        var result = SignedToken.Decode(text, Version, secret, out var payload);
        if (result != TicketValidation.Valid) return result;

        var fields = payload!.Split(FieldSeparator);
        if (fields.Length != 6
            || !TryNumber(fields[0], out var accountId)
            || !TryNumber(fields[1], out var characterId)
            || !TryNumber(fields[3], out var issued)
            || !TryNumber(fields[4], out var expires))
            return TicketValidation.Malformed;

        ticket = new GameTicket(accountId, characterId, fields[2], issued, expires, fields[5]);
        if (UtcNow >= expires) return TicketValidation.Expired;
        return string.IsNullOrEmpty(expectedServerId) || expectedServerId == ticket.ServerId
            ? TicketValidation.Valid
            : TicketValidation.WrongServer;
    }

    static bool TryNumber(string text, out long value) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
}
