/*
 * Takes a duel between two players of one faction from the invitation to the result. Each intent
 * goes to a method that answers with a DuelRejection, and anything but None is sent back to
 * whoever asked. Accept makes one Duel and hangs it on both fighters, who share it until End takes
 * it off both. Surrender, departure, defeat, the time limit and the calling off all lead to End,
 * which settles both sides in one go. Since it clears both, a second look at the same duel finds
 * nothing left to end.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Duels: the only fights between players where the map allows none. Nobody dies of one.</summary>
sealed class DuelFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) => on.On<DuelIntentPacket>((player, intent) =>
    {
        // Surrendering without a duel fails the guard and falls to NotInDuel, as does an unknown
        // action. End returns a DuelRejection only to fit in here.
        var refusal = intent.Action switch
        {
            DuelAction.Invite => Invite(player, intent.TargetName),
            DuelAction.Accept => Accept(player, intent.TargetName),
            DuelAction.Decline => Decline(player, intent.TargetName),
            DuelAction.Surrender when player.Duel != null => End(player.Duel, player, DuelEndReason.Surrendered),
            _ => DuelRejection.NotInDuel,
        };
        if (refusal != DuelRejection.None)
            player.Send(new DuelRejectedPacket { Reason = refusal, Subject = intent.TargetName });
    });

    /// <summary>Whoever comes back in the middle of a duel fights on.</summary>
    public override void Enter(Player player)
    {
        if (player.Duel != null) Tell(player, player.Duel);
    }

    public override void Leave(Player player) => Depart(player);

    public override void Depart(Player player)
    {
        if (player.Duel != null) End(player.Duel, player, DuelEndReason.Left);
    }

    /// <summary>When the realm ends, nobody has left and nobody has won.</summary>
    public void CallOff()
    {
        // The first of a pair ends it for both, so the second is passed over when the loop gets
        // there. Without a loser it is a draw.
        foreach (var player in World.Players)
            if (player.Duel != null) End(player.Duel, null, DuelEndReason.Left);
    }

    /// <summary>Nobody gets well by a duel in the middle of another fight.</summary>
    public static void NoteBlow(Entity source, Entity target)
    {
        // Blows between the two themselves do not count. Any other blow marks the duel of whoever
        // dealt it and of whoever took it, for these can be two different duels. The mark holds
        // for both fighters: End then gives neither of them life or cooldowns back.
        if (Relations.AreDuelling(source, target)) return;
        foreach (var fighter in (ReadOnlySpan<Entity>)[source, target])
            if (fighter is Player { Duel: { } duel }) duel.HasOtherFoes = true;
    }

    /// <summary>Whether this blow ended a duel; the loser is back on his feet at once.</summary>
    public bool IsDecided(Entity victim, Entity? killer)
    {
        // Only a death by the opponent's hand counts here. Any other killer, or none, leaves the
        // duel as it is for Killed to end.
        if (victim is not Player { Duel: { } duel } loser || duel.Other(loser) != killer) return false;
        // End raises the fighters only if no outsider was involved, so without this a loser in a
        // disturbed duel would stay dead.
        World.Revive.Raise(loser, 0);
        End(duel, loser, DuelEndReason.Defeated);
        return true;
    }

    /// <summary>Somebody else has got in the way.</summary>
    public override void Killed(Entity victim, Entity? killer)
    {
        // The opponent is given the victory although another has struck the last blow. After
        // IsDecided has ended the duel the pattern no longer matches, so nothing is counted twice.
        if (victim is Player { Duel: { } duel } loser) End(duel, loser, DuelEndReason.Defeated);
    }

    public override void Tick(double now)
    {
        foreach (var player in World.Players)
            if (player.Duel is { } duel && now >= duel.EndsAt) End(duel, null, DuelEndReason.TimeUp);
    }

    DuelRejection Invite(Player player, string name)
    {
        if (World.PlayerNamed(name) is not { IsAway: false } other) return DuelRejection.TargetNotFound;
        // The first reason that applies is the answer. The player himself has to be ruled out
        // before Obstacle, which would find nothing wrong with him. The wait between invitations
        // begins only below, so a refused one costs no time.
        var refusal = other == player ? DuelRejection.TargetIsSelf
            : Obstacle(player, other) is var obstacle and not DuelRejection.None ? obstacle
            : other.Data.Blocked.Contains(player.Name) ? DuelRejection.Blocked
            : World.Now < player.NextDuelInviteAt ? DuelRejection.TooFrequent
            : DuelRejection.None;
        if (refusal != DuelRejection.None) return refusal;
        player.NextDuelInviteAt = World.Now + DuelRules.InviteCooldownSeconds;
        other.DuelInvitations.Add(player.Name, player, World.Now + DuelRules.InviteSeconds);
        other.Send(new DuelInvitePacket { FromName = player.Name });
        return DuelRejection.None;
    }

    /// <summary>What keeps the two from fighting now, asked again when the invitation is accepted.</summary>
    DuelRejection Obstacle(Player player, Player other) =>
        other.Data.Faction != player.Data.Faction ? DuelRejection.OtherFaction
        : !player.Alive || !other.Alive ? DuelRejection.Dead
        : player.Duel != null ? DuelRejection.AlreadyInDuel
        : other.Duel != null ? DuelRejection.TargetBusy
        : other.Zone != player.Zone || player.DistanceTo(other) > DuelRules.InviteRange ? DuelRejection.TooFar
        : World.Roads.IsFighting(player) || World.Roads.IsFighting(other) ? DuelRejection.InCombat
        : DuelRejection.None;

    DuelRejection Accept(Player player, string from)
    {
        // An inviter whose Cell is negative is treated as if there were no invitation.
        if (player.DuelInvitations.Take(from, World.Now) is not { Cell: >= 0 } inviter) return DuelRejection.NoInvite;
        // Seen from the one who accepts: AlreadyInDuel means himself, TargetBusy the inviter.
        if (Obstacle(player, inviter) is var obstacle and not DuelRejection.None) return obstacle;
        var duel = new Duel(inviter, player, World.Now + DuelRules.DurationSeconds);
        foreach (var fighter in new[] { inviter, player })
        {
            fighter.Duel = duel;
            Tell(fighter, duel);
        }

        return DuelRejection.None;
    }

    /// <summary>
    /// Sends the time that is left, so it also fits a player who comes back. It is rounded up and
    /// never negative: 0.2 seconds become 1, and a time already past becomes 0.
    /// </summary>
    void Tell(Player player, Duel duel) => player.Send(new DuelStartedPacket
    {
        OpponentEntityId = duel.Other(player).Id,
        OpponentName = duel.Other(player).Name,
        Seconds = (ushort)Math.Ceiling(Math.Max(0, duel.EndsAt - World.Now)),
    });

    /// <summary>
    /// The inviter learns of it through the same packet as a refusal, while the one who declines
    /// hears something only if there was no invitation.
    /// </summary>
    DuelRejection Decline(Player player, string from)
    {
        var inviter = player.DuelInvitations.Take(from, World.Now);
        inviter?.Send(new DuelRejectedPacket { Reason = DuelRejection.Declined, Subject = player.Name });
        return inviter == null ? DuelRejection.NoInvite : DuelRejection.None;
    }

    /// <summary>Over the same opponent once a day, or a friend who surrenders again and again would make a champion.</summary>
    static void CountVictory(Player winner, Player loser)
    {
        // The key holds the loser's id, such as "duel 42". The first victory of the day over 42
        // finds a count of 0 and raises DuelsWon; the next finds 1 and does not. So the count has
        // to be read before it is added to.
        var opponent = $"duel {loser.Data.Id}";
        if (winner.Data.Today.Of(opponent) == 0) winner.Data.DuelsWon++;
        winner.Data.Today.Add(opponent);
    }

    /// <summary>
    /// Without a loser it is a draw: both are told so and no victory is counted. With one, the
    /// other fighter is the winner.
    /// </summary>
    DuelRejection End(Duel duel, Player? loser, DuelEndReason reason)
    {
        foreach (var fighter in new[] { duel.First, duel.Second })
        {
            fighter.Duel = null;
            // What the opponent has inflicted would otherwise go on working after the duel. Buffs
            // stay, and so does whatever comes from others.
            fighter.Effects.RemoveAll(active => active.Source == duel.Other(fighter) && !active.Effect.IsBuff);
            if (!duel.HasOtherFoes)
            {
                fighter.ForgetCooldowns();
                World.Revive.Raise(fighter, 1);
            }

            if (loser != null && fighter != loser) CountVictory(fighter, loser);
            fighter.Send(new DuelEndedPacket
            {
                Result = loser == null ? DuelResult.Draw : fighter == loser ? DuelResult.Lost : DuelResult.Won,
                Reason = reason,
                OpponentName = duel.Other(fighter).Name,
                Refilled = !duel.HasOtherFoes,
            });
        }

        return DuelRejection.None;
    }
}

/// <summary>
/// EndsAt is a moment on the clock of World.Now, not a length of time.
/// </summary>
sealed record Duel(Player First, Player Second, double EndsAt)
{
    /// <summary>One of them has fought with somebody else, too.</summary>
    public bool HasOtherFoes { get; set; }

    /// <summary>
    /// Whoever is not First gets First as the answer, so it may be asked only about one of the two.
    /// </summary>
    public Player Other(Player player) => player == First ? Second : First;
}

sealed partial class Player
{
    /// <summary>
    /// Null outside a duel. Accept sets it and End clears it, for both fighters together; setting
    /// it on one alone would break that pairing.
    /// </summary>
    public Duel? Duel { get; set; }
    public Invitations<Player> DuelInvitations { get; } = new();
    public double NextDuelInviteAt { get; set; }
}
