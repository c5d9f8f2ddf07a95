namespace Zor.Client;

/// <summary>What the player reads when the server refuses something about party or guild.</summary>
public static class SocialText
{
    public static string Describe(PartyRejection reason, PartyAction action, bool inParty) => reason.ToString();

    public static string Describe(GuildRejection reason) => reason.ToString();

    public static string EventLocked(int minutes) => Math.Max(1, minutes).ToString();
}
