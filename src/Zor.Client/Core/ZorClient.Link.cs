using System.Globalization;

namespace Zor.Client;

/// <summary>Pings, the bandwidth and the silence of the server.</summary>
public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Link Link = new();
    }

    /// <summary>How good the line to the server is. Times are real ones, but for the next ping.</summary>
    internal sealed class Link
    {
        public double NextPingAt;
        public double PingSentAt = -1;
        public int RoundTripMs = -1;
        public long BytesAtMark;
        public double MarkedAt;
        public double BytesPerSecond = -1;
    }

    const double PingInterval = 1, BandwidthSampleSeconds = 1;
    const double ForegroundSilenceSeconds = 8;

    static GuiStyle? _rightAligned;

    /// <summary>Real time of the last resume or focus gain.</summary>
    double _resumedAt;

    void SendPingIfDue()
    {
        var link = _connection.Link;
        if (Clock.Now < link.NextPingAt || _transport is not { } transport) return;
        link.NextPingAt = Clock.Now + PingInterval;
        var writer = new PacketWriter(_sendBuffer);
        writer.WriteByte((byte)ClientOpcode.Ping);
        writer.WriteLong(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
        link.PingSentAt = Clock.RealTime;
        transport.SendUnreliable(writer.Written);
    }

    void ApplyPong()
    {
        var link = _connection.Link;
        // The answer to a ping that already has one.
        if (link.PingSentAt < 0) return;
        var before = link.RoundTripMs;
        link.RoundTripMs = (int)Math.Round((Clock.RealTime - link.PingSentAt) * 1000);
        // An answer that a lost datagram has held up seems quick, since the next ping is out by then.
        _connection.Walk.Trail.SetRoundTrip(Math.Max(link.RoundTripMs, before));
        link.PingSentAt = -1;
    }

    void SampleBandwidth()
    {
        var link = _connection.Link;
        if (_transport is not { } transport) return;
        var total = transport.BytesReceived + transport.BytesSent;
        var now = Clock.RealTime;
        var elapsed = now - link.MarkedAt;
        if (link.MarkedAt > 0)
        {
            if (elapsed < BandwidthSampleSeconds) return;
            link.BytesPerSecond = (total - link.BytesAtMark) / elapsed;
        }

        (link.MarkedAt, link.BytesAtMark) = (now, total);
    }

    bool ConnectionLost() => _flow.Screen == AppScreen.Playing && MyEntityId != 0 && (_transport is not { IsConnected: true } || SilentTooLong());

    /// <summary>After the program was in the background, the server gets its time to be heard again.</summary>
    bool SilentTooLong() =>
        Clock.RealTime - _resumedAt >= ForegroundSilenceSeconds && _transport is { SecondsSilent: > (float)ForegroundSilenceSeconds };

    void DrawNetworkReadout(Rect safe)
    {
        var link = _connection.Link;
        var text = link.RoundTripMs >= 0 ? link.RoundTripMs + " ms" : "";
        if (link.BytesPerSecond >= 0) text += (text.Length > 0 ? "  ·  " : "") + FormatRate((float)link.BytesPerSecond);
        _rightAligned ??= new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.UpperRight };
        Gui.Label(new Rect(safe.Right - 222, safe.Y + 2, 220, 22), text, _rightAligned);
        var state = Loc.F(
            "entity: {0} · của tôi: {1} · mục tiêu: {2} · nối: {3} · rtt: {4}ms · hoà giải: {5}",
            _world?.Count ?? 0, MyEntityId, TargetId, _transport is { IsConnected: true }, link.RoundTripMs, _connection.Walk.Corrections);
        Gui.Label(new Rect(12, UiScale.Height - 26, 900, 22), state);
    }

    public static string FormatRate(float bytesPerSecond)
    {
        var kilobytes = bytesPerSecond / 1024;
        return kilobytes < 1024
            ? kilobytes.ToString("F1", CultureInfo.InvariantCulture) + " KB/s"
            : (kilobytes / 1024).ToString("F2", CultureInfo.InvariantCulture) + " MB/s";
    }

    /// <summary>Shows the network read-out.</summary>
    public bool ShowDebug { get; set; }
}
