namespace Zor.Client;

/// <summary>What the player reads about trades.</summary>
public static class TradeText
{
    public static string Closed(TradeCloseReason reason, TradeRejection detail, string partner) => reason.ToString();

    public static string Rejected(TradeRejection reason, string subject) => reason.ToString();
}
