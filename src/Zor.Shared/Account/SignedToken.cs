/*
 * Encode signs the version and the encoded payload, and Decode checks shape, version, encoding and
 * signature in that order, handing out the payload only once all of them hold. Expired and
 * WrongServer do not arise here: GameTicket.Validate finds them by reading the payload afterwards.
 * The payload is encoded, not encrypted, so the holder of a token can read it.
 */
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Zor.Shared;

public enum TicketValidation
{
    Valid = 0,
    Malformed = 1,
    VersionMismatch = 2,
    BadSignature = 3,
    Expired = 4,
    WrongServer = 5,
}

/// <summary>A text that its reader can trust: version, payload and HMAC-SHA256 of both, joined by dots.</summary>
public static class SignedToken
{
    public const char Separator = '.';

    public static string Encode(string version, string payload, byte[] key)
    {
        // Base64Url text has no dots, so the payload may contain them, but a dot in the version
        // would make Decode count four parts.
        var signed = version + Separator + Base64Url(Encoding.UTF8.GetBytes(payload));
        return signed + Separator + Base64Url(Sign(key, signed));
    }

    public static TicketValidation Decode(string? token, string version, byte[] key, out string? payload)
    {
        payload = null;
        var parts = (token ?? "").Split(Separator);
        if (parts.Length != 3) return TicketValidation.Malformed;
        if (parts[0] != version) return TicketValidation.VersionMismatch;

        byte[] content, signature;
        try
        {
            signature = FromBase64Url(parts[2]);
            content = FromBase64Url(parts[1]);
        }
        catch (FormatException)
        {
            return TicketValidation.Malformed;
        }

        // The signature is recomputed over the text as received, the same string that Encode
        // signed, not over the decoded bytes.
        if (!FixedTimeEquals(Sign(key, parts[0] + Separator + parts[1]), signature))
            return TicketValidation.BadSignature;
        payload = Encoding.UTF8.GetString(content);
        return TicketValidation.Valid;
    }

    public static byte[] Sign(byte[] key, string signed) => HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(signed));

    public static string Base64Url(ReadOnlySpan<byte> bytes) => System.Buffers.Text.Base64Url.EncodeToString(bytes);

    public static byte[] FromBase64Url(string text) => System.Buffers.Text.Base64Url.DecodeFromChars(text);

    public static bool FixedTimeEquals(byte[]? a, byte[]? b) =>
        a != null && b != null && CryptographicOperations.FixedTimeEquals(a, b);
}
