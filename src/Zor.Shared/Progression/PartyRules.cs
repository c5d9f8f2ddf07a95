/*
 * Sets party sizes and rank rights: ranks above Member invite, but only the leader kicks.
 */
namespace Zor.Shared;

public static class PartyRules
{
    public const int MaxMembers = 10;
    public const int MaxAssistants = 2;
    public const int MembersPerSubGroup = 10;

    public static bool CanInvite(PartyRank rank) => rank > PartyRank.Member;
    public static bool CanKick(PartyRank rank) => rank == PartyRank.Leader;
}
