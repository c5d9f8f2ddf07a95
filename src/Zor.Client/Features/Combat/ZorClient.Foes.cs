namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>
    /// A player or an escorted NPC that may be attacked. Monsters are foes anyway; callers ask for their kind. The realm decides, in
    /// its <c>Relations</c>: it also knows whom an escort may strike back, and refuses a blow at others whom this marks.
    /// </summary>
    bool IsDuelOpponent(int entityId)
    {
        if (entityId == 0 || entityId == MyEntityId || _world == null) return false;
        if (entityId == _connection.Duel.OpponentId) return true;
        if (_world.Get(entityId) is not { } other) return false;
        return other.Kind switch
        {
            EntityKind.Monster => false,
            EntityKind.Escort => !IsMyEscort(entityId),
            _ => IsGuildWarFoe(other) || ((other.Escorting || IsFactionFoe(other)) && !_character.Social.IsPartyMate(other.Name)),
        };
    }

    bool IsFactionFoe(EntityView other) =>
        Me is { } me && (me.Escorting || (!other.Faction.IsNone && other.Faction != me.Faction && CurrentMap is { FactionsFight: true }));

    /// <summary>On a guild war's map, but not while the guilds prepare.</summary>
    bool IsGuildWarFoe(EntityView other) =>
        CurrentMap is { PkRule: PkRule.GuildWar } && _connection.GuildWar.Score is not { Preparing: true, Ended: false }
        && !_character.Social.IsMyGuild(other.GuildName);
}
