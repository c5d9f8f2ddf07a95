/*
 * Times 2000 rounds of sealing a message on a client PacketCrypto and opening it on a server one
 * with the same key, then 2000 encryptions and decryptions with AesGcm alone. All buffers are made
 * before the timing and reused, so the reported bytes come from the work itself and not from the
 * set-up.
 */
using System.Security.Cryptography;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>Sealing and opening messages of 200 bytes, beside the bare cipher.</summary>
static class SealBench
{
    const int Messages = 2000;

    public static void Run()
    {
        var key = RandomNumberGenerator.GetBytes(PacketCrypto.KeyLength);
        var message = RandomNumberGenerator.GetBytes(200);
        var frame = new byte[message.Length + PacketCrypto.Overhead];
        var opened = new byte[message.Length];
        using var client = new PacketCrypto(key, isServer: false);
        using var server = new PacketCrypto(key, isServer: true);
        using var bare = new AesGcm(key, PacketCrypto.TagLength);
        var nonce = new byte[PacketCrypto.NonceLength];
        var tag = new byte[PacketCrypto.TagLength];

        var (sealing, bytes) = Measure.Median(
            () =>
            {
                for (var i = 0; i < Messages; i++)
                {
                    client.Seal(message, frame, reliable: true);
                    server.Open(frame, opened);
                }
            },
            runs: 50);
        var (cipher, _) = Measure.Median(
            () =>
            {
                for (var i = 0; i < Messages; i++)
                {
                    bare.Encrypt(nonce, message, opened, tag);
                    // The roles of the buffers turn here: opened holds the ciphertext, and the
                    // plaintext goes back into the first 200 bytes of frame.
                    bare.Decrypt(nonce, opened, tag, frame.AsSpan(0, message.Length));
                }
            },
            runs: 50);
        // Time divided by time gives the rate: 7 ms bare against 10 ms sealed prints 70 %.
        Console.WriteLine(
            $"seal: {cipher / sealing:P0} of the bare cipher's rate (at least 70 %), {bytes} bytes allocated for {Messages} messages");
    }
}
