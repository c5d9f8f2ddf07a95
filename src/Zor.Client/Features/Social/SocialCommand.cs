namespace Zor.Client;

/// <summary>What a social window asks the core to send; exactly one of the three flags is set.</summary>
public readonly record struct SocialCommand(
    bool HasParty, PartyAction PartyAction, bool HasGuild, GuildAction GuildAction, bool HasFriend, FriendAction FriendAction, string? Target)
{
    public static SocialCommand Of(PartyAction action, string target = "") => new(true, action, false, default, false, default, target);

    public static SocialCommand Of(GuildAction action, string target = "") => new(false, default, true, action, false, default, target);

    public static SocialCommand Of(FriendAction action, string target = "") => new(false, default, false, default, true, action, target);
}
