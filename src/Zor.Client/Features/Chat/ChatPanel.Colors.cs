/*
 * Gives the window its colours by channel, VIP level and time. A row of the log starts from
 * ColorOf, goes through Brighten when the line is the player's own, and reaches the rich text as
 * the digits of Hex. Blink reads the clock at each call, so a pulse goes on only while its caller
 * keeps setting the colour.
 */
namespace Zor.Client;

public sealed partial class ChatPanel
{
    static readonly Color ScrollTrack = new(0.08f, 0.05f, 0.03f, 0.85f), ScrollThumb = new(0.93f, 0.66f, 0.24f, 0.9f);
    static readonly Color RuleColor = new(1, 1, 1, 0.12f), DimText = new(0.72f, 0.72f, 0.76f);
    static readonly Color TabFill = new(0.4f, 0.28f, 0.16f, 0.96f), TabActive = new(0.2f, 0.13f, 0.06f, 0.98f);
    static readonly Color TabText = UiSkin.Cream, TabActiveText = new(1, 0.82f, 0.38f);

    public static Color ColorOf(ChatChannel channel) => channel switch
    {
        ChatChannel.System => new(1, 0.85f, 0.35f),
        ChatChannel.World => new(0.55f, 0.8f, 1),
        ChatChannel.Guild => new(0.45f, 0.9f, 0.55f),
        ChatChannel.Party => new(0.4f, 0.85f, 0.85f),
        ChatChannel.Private => new(0.9f, 0.6f, 0.95f),
        ChatChannel.Speaker => new(1, 0.6f, 0.2f),
        _ => new(0.88f, 0.88f, 0.9f),
    };

    public static Color VipColor(int level) => level switch
    {
        5 => new(0.45f, 0.95f, 0.5f),
        6 => new(0.82f, 1, 0.2f),
        7 => new(0.45f, 0.6f, 1),
        8 => new(0.75f, 0.5f, 1),
        9 => new(1, 0.5f, 0.85f),
        10 => new(1, 0.65f, 0.25f),
        11 => new(1, 0.38f, 0.32f),
        _ => new(1, 0.86f, 0.3f),
    };

    /// <summary>For the player's own lines.</summary>
    public static Color Brighten(Color color) => Color.Lerp(color, Color.White, 0.55f);

    /// <summary>What a line shows off.</summary>
    public static SlotView ItemSlot(ChatLog.Line line) => new(line.Item.Kind, line.Item.ItemId, 1, line.Item.Durability, 0);

    /// <summary>From dim grey to bright gold and back, once a second.</summary>
    static Color Blink(float low)
    {
        // A triangle wave: k is 0 at a full second, 0.5 a quarter later and 1 at the half. With
        // low at 0.65 the grey (0.65, 0.65, 0.65) turns into (1, 0.86, 0.35), so blue falls while
        // red rises.
        var k = 1 - (float)Math.Abs(2 * Clock.RealTime % 2 - 1);
        return new Color(low + (1 - low) * k, low + (0.86f - low) * k, low + (0.35f - low) * k);
    }

    internal static string Hex(Color color) => $"{Channel(color.R):X2}{Channel(color.G):X2}{Channel(color.B):X2}";

    /// <summary>
    /// The clamp keeps a channel within two hex digits; 0.85 gives 217, which Hex writes as D9.
    /// </summary>
    static int Channel(float value) => (int)Math.Clamp(MathF.Round(value * 255), 0, 255);
}
