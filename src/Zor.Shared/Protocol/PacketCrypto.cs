using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Zor.Shared;

/// <summary>
/// Seals and opens the game messages of one session with AES-256-GCM. Client and game server use the same code with
/// opposite directions. A sealed datagram is the counter (8 bytes, big-endian), the ciphertext and the tag (16 bytes).
/// </summary>
public sealed class PacketCrypto : IDisposable
{
    public const int KeyLength = 32;
    public const int CounterLength = 8;
    public const int TagLength = 16;
    public const int NonceLength = 12;
    public const int Overhead = CounterLength + TagLength;

    /// <summary>Set in the counter of every message on the reliable channel, so that the channels never share a nonce.</summary>
    public const ulong ReliableBit = 1UL << 63;

    const byte DirectionFromServer = 1;
    const byte DirectionFromClient = 2;

    readonly AesGcm _aead;
    readonly byte _outgoingDirection;
    readonly byte _incomingDirection;
    readonly Lock _sendLock = new();

    ulong _outgoingCounter;
    ulong _outgoingReliableCounter;
    ReplayWindow _incoming;
    ReplayWindow _incomingReliable;

    public PacketCrypto(byte[] key, bool isServer)
    {
        ArgumentNullException.ThrowIfNull(key);
        if (key.Length != KeyLength) throw new ArgumentException("khoá phiên phải dài 32 byte", nameof(key));

        _aead = new AesGcm(key, TagLength);
        _outgoingDirection = isServer ? DirectionFromServer : DirectionFromClient;
        _incomingDirection = isServer ? DirectionFromClient : DirectionFromServer;
    }

    /// <summary>Writes one sealed datagram to the start of <paramref name="destination"/> and returns its length.</summary>
    public int Seal(ReadOnlySpan<byte> plaintext, Span<byte> destination, bool reliable)
    {
        var length = plaintext.Length + Overhead;
        if (destination.Length < length)
            throw new ArgumentException($"bộ đệm đích cần {length} byte, chỉ có {destination.Length}", nameof(destination));

        Span<byte> nonce = stackalloc byte[NonceLength];
        lock (_sendLock)
        {
            var counter = reliable ? ++_outgoingReliableCounter | ReliableBit : ++_outgoingCounter;
            BinaryPrimitives.WriteUInt64BigEndian(destination, counter);
            FillNonce(nonce, _outgoingDirection, counter);
            _aead.Encrypt(
                nonce,
                plaintext,
                destination.Slice(CounterLength, plaintext.Length),
                destination.Slice(CounterLength + plaintext.Length, TagLength));
        }

        return length;
    }

    /// <summary>
    /// Opens one datagram into <paramref name="destination"/> and returns the message's length, or −1 when it is refused:
    /// too short, damaged, forged or seen before. A datagram may be opened in place, onto its own ciphertext.
    /// </summary>
    public int Open(ReadOnlySpan<byte> frame, Span<byte> destination)
    {
        var length = frame.Length - Overhead;
        if (length < 0 || destination.Length < length) return -1;

        var ciphertext = frame.Slice(CounterLength, length);
        destination = destination[..length];
        if (ciphertext.Overlaps(destination, out var shift) && shift != 0)
            throw new ArgumentException(
                "không giải mã được vào chính mảng nguồn ở vị trí khác — hai vùng sẽ chồng lệch nhau", nameof(destination));

        var counter = BinaryPrimitives.ReadUInt64BigEndian(frame);
        var sequence = counter & ~ReliableBit;
        if (sequence == 0) return -1;

        Span<byte> nonce = stackalloc byte[NonceLength];
        FillNonce(nonce, _incomingDirection, counter);
        try
        {
            _aead.Decrypt(nonce, ciphertext, frame[^TagLength..], destination);
        }
        catch (AuthenticationTagMismatchException)
        {
            return -1;
        }

        // Only an authentic datagram may move a window.
        lock (_sendLock)
        {
            var accepted = sequence == counter ? _incoming.Accept(sequence) : _incomingReliable.Accept(sequence);
            return accepted ? length : -1;
        }
    }

    public void Dispose() => _aead.Dispose();

    static void FillNonce(Span<byte> nonce, byte direction, ulong counter)
    {
        nonce.Clear();
        nonce[0] = direction;
        BinaryPrimitives.WriteUInt64BigEndian(nonce[4..], counter);
    }
}
