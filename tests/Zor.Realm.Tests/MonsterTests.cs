using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class MonsterTests : WorldTests
{
    [Fact]
    public void APreyBelongsToThePartyThatDidMost()
    {
        var (first, second, stranger) = (Enter(NewCharacter()), Enter(NewCharacter()), Enter(NewCharacter()));
        var monster = NewMonster(first);
        first.Party = second.Party = new Party(1);
        (monster.Hurts[first], monster.Hurts[second], monster.Hurts[stranger]) = (28, 30, 41);
        Assert.Equal(second, monster.Hunter);
    }

    [Fact]
    public void ATauntOutweighsAllWounds()
    {
        var (guard, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        var monster = NewMonster(guard);
        monster.Provoke(friend, 1_000_000);
        monster.Taunt(guard, 150);
        monster.Provoke(friend, 1000);
        Assert.Equal(guard, monster.Target);
    }
}
