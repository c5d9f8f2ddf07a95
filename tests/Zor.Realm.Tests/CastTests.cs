/*
 * Begins a cast through the real message handler, disturbs it by moving the caster or killing the
 * target, then ticks the world and looks at what the player was told.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class CastTests : WorldTests
{
    const int Fireball = 1202, Heal = 1402;

    /// <summary>The prey stands two tiles to the east.</summary>
    [Theory]
    [InlineData("Priest", Heal, -1, true)]
    [InlineData("FanMage", Fireball, 1, true)]
    [InlineData("FanMage", Fireball, -1, false)]
    public void OnlyWhoWalksAwayFromTheTargetBreaksACastOff(string baseClass, int skill, float step, bool succeeds)
    {
        var (player, _) = BeginCast(baseClass, skill);
        // With the prey at +2, a step of 1 brings the mage to distance 1 and the cast goes on,
        // while a step of -1 makes it 3 and breaks it off. The healer targets himself, so the same
        // step back changes no distance.
        player.Zone.Place(player, player.X + step, player.Y);
        _world.Tick(_now += 1);
        Assert.Null(player.Casting);
        Assert.Equal(!succeeds, Told<SkillCastPacket>().Phase == SkillCastPhase.Cancel);
    }

    /// <summary>Beside a friend that happens all the time, and automatic fighting passes over it.</summary>
    [Fact]
    public void WhoseTargetAFriendHasKilledIsNotInterrupted()
    {
        var (player, prey) = BeginCast("FanMage", Fireball);
        var friend = Enter(NewCharacter());
        // The blow takes exactly the prey's remaining Hp, so the target is dead by the next tick.
        _world.Combat.Land(friend, prey, new Fight.Blow(prey.Hp, AttackFlags.None));
        _world.Tick(_now += GameServer.TickSeconds);
        Assert.Null(player.Casting);
        Assert.Equal(SkillRejection.NoTarget, Told<SkillRejectedPacket>().Reason);
    }

    (Player Player, Monster Prey) BeginCast(string baseClass, int skill)
    {
        var player = Enter(NewCharacter(baseClass: baseClass));
        _world.Sheet.Reach(player, 10);
        player.Data.Skills[skill] = 1;
        player.Recalculate();
        var prey = NewMonster(player);
        player.Zone.Place(prey, player.X + 2, player.Y);
        Send(player, new UseSkillIntentPacket { SkillId = skill, TargetEntityId = skill == Heal ? player.Id : prey.Id });
        Assert.NotNull(player.Casting);
        return (player, prey);
    }
}
