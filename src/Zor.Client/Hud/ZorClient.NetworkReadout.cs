/*
 * Shows the link's figures on the HUD: round trip and byte rate at the upper right, and a line of
 * connection state at the lower left.
 */
using System.Globalization;

namespace Zor.Client;

public sealed partial class ZorClient
{
    static GuiStyle? _rightAligned;

    void DrawNetworkReadout(Rect safe)
    {
        // A negative figure is left out here, and the dot appears only between two figures; the
        // state line below prints the round trip even when negative.
        var text = _connection.Link.RoundTripMs >= 0 ? _connection.Link.RoundTripMs + " ms" : "";
        if (_connection.Link.BytesPerSecond >= 0) text += (text.Length > 0 ? "  ·  " : "") + FormatRate((float)_connection.Link.BytesPerSecond);
        _rightAligned ??= new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.UpperRight };
        Gui.Label(new Rect(safe.Right - 222, safe.Y + 2, 220, 22), text, _rightAligned);
        var state = Loc.F(
            "entity: {0} · của tôi: {1} · mục tiêu: {2} · nối: {3} · rtt: {4}ms · hoà giải: {5}",
            _world?.Count ?? 0, MyEntityId, TargetId, _transport is { IsConnected: true }, _connection.Link.RoundTripMs, _connection.Walk.Corrections);
        Gui.Label(new Rect(12, UiScale.Height - 26, 900, 22), state);
    }

    public static string FormatRate(float bytesPerSecond)
    {
        var kilobytes = bytesPerSecond / 1024;
        // 1536 bytes give "1.5 KB/s"; 3145728 bytes are 3072 KB, so they are divided once more and
        // give "3.00 MB/s".
        return kilobytes < 1024
            ? kilobytes.ToString("F1", CultureInfo.InvariantCulture) + " KB/s"
            : (kilobytes / 1024).ToString("F2", CultureInfo.InvariantCulture) + " MB/s";
    }
}
