/*
 * Plays duels between two players by their packets and checks who is healed afterwards, who wins
 * when the realm closes, and how often victories over the same player count. A duel needs an
 * invitation and then an acceptance that names the inviter; a surrender or the closing of the
 * world ends it. Bite stands for a fight with somebody else.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class DuelTests : WorldTests
{
    const int Bleeding = 1525;

    /// <summary>Only who had no other fight before or meanwhile is well again afterwards.</summary>
    [Theory]
    [InlineData(false, false, DuelRejection.None, true)]
    [InlineData(true, false, DuelRejection.InCombat, false)]
    [InlineData(false, true, DuelRejection.None, false)]
    public void ADuelHealsNobodyWhoFightsWithOthers(bool before, bool meanwhile, DuelRejection refusal, bool healed)
    {
        var (one, other) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Tick();
        Send(one, new DuelIntentPacket { Action = DuelAction.Invite, TargetName = other.Name });
        if (before) Bite(other);
        // Both are brought down to 10, so full health at the end shows that they were healed.
        one.Hp = other.Hp = 10;
        Send(other, new DuelIntentPacket { Action = DuelAction.Accept, TargetName = one.Name });
        if (refusal != DuelRejection.None) Assert.Equal(refusal, Told<DuelRejectedPacket>().Reason);
        if (meanwhile) Bite(one);

        // Applied while the duel lasts, so it must be gone afterwards. A refused duel leaves Duel
        // null, and then there is no wound to clear.
        if (one.Duel != null) _world.Effects.Apply(other, Bleeding, one);
        Send(other, new DuelIntentPacket { Action = DuelAction.Surrender });
        Assert.Equal((healed, healed), (one.Hp == one.MaxHp, other.Hp == other.MaxHp));
        Assert.Empty(other.Effects.All);
    }

    [Fact]
    public void TheRealmsEndIsNobodysVictory()
    {
        var (one, other) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Send(one, new DuelIntentPacket { Action = DuelAction.Invite, TargetName = other.Name });
        Send(other, new DuelIntentPacket { Action = DuelAction.Accept, TargetName = one.Name });
        _world.Close();
        Assert.Equal([DuelResult.Draw, DuelResult.Draw], AllTold<DuelEndedPacket>().Select(end => end.Result));
    }

    [Fact]
    public void AFriendWhoSurrendersAgainAndAgainMakesNoChampion()
    {
        var (winner, loser) = (Enter(NewCharacter()), Enter(NewCharacter()));
        for (var i = 0; i < 3; i++)
        {
            Send(winner, new DuelIntentPacket { Action = DuelAction.Invite, TargetName = loser.Name });
            Send(loser, new DuelIntentPacket { Action = DuelAction.Accept, TargetName = winner.Name });
            Send(loser, new DuelIntentPacket { Action = DuelAction.Surrender });
            Tick();
        }

        // Three surrenders in a row give one victory, and the loser gets none.
        Assert.Equal((1, 0), (winner.Data.DuelsWon, loser.Data.DuelsWon));
    }

    /// <summary>
    /// A blow of 1 from a new monster is enough to count as a fight with others, and it hardly
    /// touches the health.
    /// </summary>
    void Bite(Player player) => _world.Combat.Land(NewMonster(player), player, new Fight.Blow(1, AttackFlags.None));
}
