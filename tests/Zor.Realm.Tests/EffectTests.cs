/*
 * Checks the arithmetic of effects directly on the world: what a blow gives back, what it costs
 * the striker, what a shield takes, and which level of an effect counts. Apply takes the bearer
 * first, then the effect's id, then whoever it comes from. The results are read from the players'
 * own numbers, from their Effects, or from the EffectListPacket that follows a Tick.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class EffectTests : WorldTests
{
    const int ThirstForBlood = 1555, PoisonousSkin = 2665, HeavensFavour = 4465, LikeAMountain = 1125, Stun = 1065, Blessing1 = 4031, Blessing5 = 4035;

    [Fact]
    public void ABlowFeedsStingsAndIsAbsorbed()
    {
        var (attacker, target) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Tick();
        attacker.Duel = target.Duel = new Duel(attacker, target, double.PositiveInfinity);
        foreach (var player in new[] { attacker, target })
        {
            // Half the Hp leaves room for gains as well as losses, and Mp starts at zero so that
            // whatever is there later was gained.
            _world.Sheet.Reach(player, 40);
            (player.Hp, player.Mp) = (player.MaxHp / 2, 0);
        }

        // Three hundredths of MaxHp in whole numbers: 1234 would give 37. That is the most one
        // blow may feed.
        var (hungry, hp) = (attacker.MaxHp * 3 / 100, attacker.Hp);
        _world.Effects.Apply(attacker, ThirstForBlood, attacker);
        _world.Effects.Strike(attacker, target, 100);
        // 6 of 100 damage come back. The huge blow after it would give 60,000 and is held to the
        // limit instead.
        Assert.Equal(hp + 6, attacker.Hp);
        _world.Effects.Strike(attacker, target, 1_000_000);
        Assert.Equal(hp + 6 + hungry, attacker.Hp);
        // 6 percent of 5 is only 0.3, so rounding each blow down would give nothing. Ten of them
        // must add up to 3, which takes the total from 6 to 9.
        for (var blow = 0; blow < 10; blow++) _world.Effects.Strike(attacker, target, 5);
        Assert.Equal(hp + 9 + hungry, attacker.Hp);

        hp = attacker.Hp;
        // Without the feeding effect the attacker's Hp can only fall, so the loss below comes from
        // the target's skin.
        attacker.Effects.RemoveAll(_ => true);
        foreach (var effect in new[] { PoisonousSkin, HeavensFavour }) _world.Effects.Apply(target, effect, target);
        _world.Effects.Strike(attacker, target, 100);
        Assert.InRange(attacker.Hp, 1, hp - 1);
        Assert.Equal(16, target.Mp);

        var shield = target.MaxHp / 5;
        _world.Effects.Apply(target, LikeAMountain, target);
        Tick();
        Assert.Equal(shield, Told<EffectListPacket>().Entries.Max(effect => effect.AbsorbLeft));
        // The blow is 30 larger than the shield, so just those 30 get through. A null result would
        // fail the comparison as well.
        Assert.Equal(30, _world.Fight.Hurt(target, shield + 30, attacker)?.Damage);
    }

    [Fact]
    public void OfTheSameEffectAtSeveralLevelsTheHighestCounts()
    {
        var (master, pupil) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Tick();
        _world.Effects.Apply(master, Blessing5, master);
        var strongest = master.Effects.Of("Defence");
        // The weaker blessing comes later and from somebody else; neither may push the stronger
        // one aside.
        _world.Effects.Apply(master, Blessing1, pupil);
        Assert.Equal(strongest, master.Effects.Of("Defence"));
    }

    /// <summary>The client goes by these; one that walked on would be pulled back with every step.</summary>
    [Fact]
    public void WhoeverIsStunnedIsToldThatHeCanNeitherWalkNorCast()
    {
        var player = Enter(NewCharacter());
        _world.Effects.Apply(player, Stun, player);
        // The comparison is exact: one effect must set all three flags and no others.
        Assert.Equal(EffectStateFlags.Stunned | EffectStateFlags.Rooted | EffectStateFlags.Silenced, player.Effects.Flags);
    }

    [Fact]
    public void WhatHasNoEndIsToldWithoutATime()
    {
        var player = Enter(NewCharacter());
        Tick();
        foreach (var effect in new[] { ThirstForBlood, Blessing1 }) _world.Effects.Apply(player, effect, player);
        // An endless effect is told as 0 seconds, the blessing with its 300. The cast drops
        // fractions of a second.
        Assert.Equal([0, 300], player.Effects.Entries(_now).Select(effect => (int)effect.SecondsLeft));
    }
}
