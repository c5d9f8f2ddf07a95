using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// Who may strike, help and see whom. Whatever hurts or heals asks here: blows, skills, pets, poison and what armour gives back.
/// The client's answer is in <c>ZorClient.Foes.cs</c>. It marks everybody who might be struck, for it doesn't know whom an escort
/// may strike back; the realm then refuses the blow and says why.
/// </summary>
static class Relations
{
    /// <summary>Whether the two are at war with each other, wherever the second one stands.</summary>
    public static bool AreFoes(Entity one, Entity other)
    {
        if (one is Monster || other is Monster) return one is Monster != other is Monster;
        var (player, stranger) = (LeaderOf(one), LeaderOf(other));
        if (AreDuelling(one, other)) return true;
        var map = other.Zone.Map;
        if (map.PkRule == PkRule.GuildWar) return !GuildWarFeature.IsPreparing(other.Zone) && player.Guild != stranger.Guild;
        return !AreMates(player, stranger)
            && ((map.FactionsFight && player.Data.Faction != stranger.Data.Faction)
                || HasRobbed(player, stranger) || HasRobbed(stranger, player));
    }

    /// <summary>
    /// Why somebody may not strike another. Everybody may strike foes, and lay hands on an escort and on whoever brings it
    /// somewhere: he may then strike back, but not begin.
    /// </summary>
    public static PkRejection Refusal(Entity attacker, Entity target)
    {
        if (AreFoes(attacker, target)) return PkRejection.None;
        if (target is Monster) return PkRejection.ForbiddenHere;
        var (player, other) = (LeaderOf(attacker), LeaderOf(target));
        if (target.Zone.Map.PkRule == PkRule.GuildWar)
            return GuildWarFeature.IsPreparing(target.Zone) ? PkRejection.ForbiddenHere : PkRejection.SameGuild;
        if (AreMates(player, other)) return target is Escort ? PkRejection.OwnEscort : PkRejection.SameFaction;
        return other.Escort != null ? PkRejection.None
            : other.Data.Faction == player.Data.Faction ? PkRejection.SameFaction
            : PkRejection.ForbiddenHere;
    }

    public static bool MayStrike(Entity attacker, Entity target) => Refusal(attacker, target) == PkRejection.None;

    /// <summary>
    /// Whether a skill that is aimed at somebody strikes another one nearby, too. Escorts and those who bring them somewhere are hit
    /// only when the skill was meant for such.
    /// </summary>
    public static bool IsCaught(Entity attacker, Entity aim, Entity other) =>
        AreFoes(attacker, other) || (!AreFoes(attacker, aim) && MayStrike(attacker, other));

    /// <summary>A duel is fought without others: who is in one has only himself to help him.</summary>
    public static bool MayHelp(Player player, Entity other) =>
        other is Player { Duel: var duel } && (other == player || duel == null) && !AreFoes(player, other);

    /// <summary>Foes don't see the hidden; monsters are foes of everybody.</summary>
    public static bool Sees(Entity viewer, Entity other) => !other.Effects.Hidden || !AreFoes(viewer, other);

    public static bool AreMates(Player one, Player other) => one == other || (one.Party != null && one.Party == other.Party);

    public static bool AreDuelling(Entity one, Entity other) =>
        one != other && one is Player { Duel: { } duel } && other is Player opponent && opponent.Duel == duel;

    static bool HasRobbed(Player robber, Player player) => player.Escort?.Robbers.Contains(robber) == true;

    static Player LeaderOf(Entity entity) => entity is Escort escort ? escort.Owner : (Player)entity;
}
