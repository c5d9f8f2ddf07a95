namespace Zor.Client;

/// <summary>What the player reads about duels.</summary>
public static class DuelText
{
    public static string Ended(DuelResult result, DuelEndReason reason, string opponent) => result.ToString();

    public static string Rejected(DuelRejection reason, string subject) => reason.ToString();
}
