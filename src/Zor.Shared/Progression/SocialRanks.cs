/*
 * Higher numbers mean more authority; GuildRules and PartyRules compare them.
 */
namespace Zor.Shared;

public enum GuildRank : byte
{
    Member = 1,
    Officer = 2,
    President = 3,
}

public enum PartyRank : byte
{
    Member = 1,
    Assistant = 2,
    Leader = 3,
}
