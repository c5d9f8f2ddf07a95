using Zor.Shared;

namespace Zor.Realm.Tests;

public sealed class PartyTests : WorldTests
{
    /// <summary>Whoever did the most, each finds what the own quest asks for.</summary>
    [Fact]
    public void ASharedHuntServesTheQuestsOfAll()
    {
        var (hunter, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        Send(hunter, new PartyIntentPacket { Action = PartyAction.Invite, Target = friend.Name });
        Send(friend, new PartyIntentPacket { Action = PartyAction.Accept });
        var quest = _world.Content.Quests.All.First(quest => quest.Drops.Count > 0);
        friend.Data.Quests[quest.Id] = 0;
        _world.Content.Monsters.TryGet(quest.Drops[0].MonsterKey, out var kind);
        var camp = new SpawnPoint(hunter.Zone.Map, kind!, hunter.X, hunter.Y, 1, SpawnPoint.Once);
        for (var i = 0; i < 40; i++)
        {
            var monster = _world.Monsters.Spawn(hunter.Zone, camp);
            _world.Fight.Hurt(monster, monster.Hp, hunter);
            _world.Bury(monster, hunter);
        }

        for (var pile = 1; pile <= 40; pile++) Send(friend, new PickupIntentPacket { PileId = pile });
        Assert.Equal(quest.TargetCount, friend.Data.Quests[quest.Id]);
    }

    [Fact]
    public void WhoHasLostTheConnectionIsOfflineToFriends()
    {
        var (player, friend) = (Enter(NewCharacter()), Enter(NewCharacter()));
        _world.Lose(friend, _now);
        Send(player, new ChatMessagePacket { Channel = ChatChannel.Private, Target = friend.Name, Text = "Còn đó không?" });
        Assert.Equal(ChatRejection.TargetNotFound, Told<ChatRejectedPacket>().Reason);
    }
}
