/*
 * Seals messages at a client end and opens them at a server end that holds the same key. Open
 * returns the message length, or -1 for a frame it refuses, and a replay window lets each counter
 * through once. xUnit builds a new instance for each test case, so counters start afresh and the
 * expected bytes don't depend on test order.
 */
using Xunit;

namespace Zor.Shared.Tests;

public sealed class PacketCryptoTests : IDisposable
{
    static readonly byte[] Key = [.. Enumerable.Range(1, 32).Select(i => (byte)i)];
    static readonly byte[] Message = "xin chào"u8.ToArray();

    readonly PacketCrypto _client = new(Key, isServer: false);
    readonly PacketCrypto _server = new(Key, isServer: true);
    readonly byte[] _opened = new byte[64];

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void EveryMessageOpensOnceInAnyOrderAndOnlyAtTheOtherEnd()
    {
        var frames = Enumerable.Range(0, 6).Select(i => Seal(reliable: i % 2 == 0)).ToList();

        foreach (var frame in Enumerable.Reverse(frames))
        {
            // Sharing the key is not enough: an end refuses the frames it sealed itself.
            Assert.Equal(-1, _client.Open(frame, _opened));
            Assert.Equal(Message.Length, _server.Open(frame, _opened));
            Assert.Equal(Message, _opened[..Message.Length]);
            Assert.Equal(-1, _server.Open(frame, _opened));
        }
    }

    [Fact]
    public void DamagedOrForgedDatagramsAreRefusedAndMoveNoWindow()
    {
        var frame = Seal(reliable: true);
        for (var i = 0; i < frame.Length; i++)
        {
            var damaged = frame.ToArray();
            damaged[i] ^= 0x40;
            Assert.Equal(-1, _server.Open(damaged, _opened));
        }

        for (var length = 0; length < frame.Length; length++)
            Assert.Equal(-1, _server.Open(frame.AsSpan(0, length), _opened));
        Assert.Equal(-1, _server.Open(new byte[40], _opened));

        // Succeeds only if none of the refused copies used up this frame's counter or pushed the
        // window past it, as a flipped high bit in the counter could.
        Assert.Equal(Message.Length, _server.Open(frame, _opened));
    }

    [Fact]
    public void SealedBytesStayTheSame()
    {
        // Another build must be able to open what this one sealed.
        Assert.Equal("80000000000000015F496C160425050CE5", Convert.ToHexString(Seal(reliable: true))[..34]);
        // Reliable and unreliable messages are counted separately: both sealed here carry number
        // 1, and the top bit tells them apart.
        Assert.Equal("0000000000000001", Convert.ToHexString(Seal(reliable: false))[..16]);
    }

    /// <summary>
    /// A counter may lag the highest one by up to 4095: after 10000, 5905 passes once and 5904 is
    /// too old. Counter 0 is refused even by a fresh window.
    /// </summary>
    [Theory]
    [InlineData(new ulong[] { 0 }, new[] { false })]
    [InlineData(new ulong[] { 10000, 5905, 5905, 5904 }, new[] { true, true, false, false })]
    [InlineData(new ulong[] { 100, 6000, 2000, 100 }, new[] { true, true, true, false })]
    [InlineData(new ulong[] { 1, 4097, 2, 4096, 1 }, new[] { true, true, true, true, false })]
    public void TheWindowTakesEachCounterOnceWithin4096(ulong[] counters, bool[] accepted)
    {
        var window = new ReplayWindow();
        Assert.Equal(accepted, counters.Select(c => window.Accept(c)));
    }

    byte[] Seal(bool reliable)
    {
        var frame = new byte[Message.Length + PacketCrypto.Overhead];
        Assert.Equal(frame.Length, _client.Seal(Message, frame, reliable));
        return frame;
    }
}
