using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// The key that seals one session. Both services derive it from the ticket and their shared secret, so it never travels
/// between them; the client gets it with the ticket.
/// </summary>
public static class SessionKey
{
    public const int Length = PacketCrypto.KeyLength;
    public const string Label = "zor/session/v1";

    public static byte[] Derive(byte[] ticketSecret, GameTicket ticket)
    {
        ArgumentNullException.ThrowIfNull(ticketSecret);
        ArgumentNullException.ThrowIfNull(ticket);
        if (ticketSecret.Length == 0) throw new ArgumentException("bí mật chung rỗng", nameof(ticketSecret));
        if (string.IsNullOrEmpty(ticket.Nonce))
            throw new ArgumentException(
                "ticket không có nonce — mọi phiên của nhân vật này sẽ dùng chung một khoá", nameof(ticket));

        var info = string.Join(
            '|',
            Label,
            ticket.AccountId.ToString(CultureInfo.InvariantCulture),
            ticket.CharacterId.ToString(CultureInfo.InvariantCulture),
            ticket.ServerId,
            ticket.Nonce);
        return HKDF.DeriveKey(HashAlgorithmName.SHA256, ticketSecret, Length, info: Encoding.UTF8.GetBytes(info));
    }
}
