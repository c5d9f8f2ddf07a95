/*
 * Lets the automatic fight run in a small field with a house, and checks whom it targets, what it
 * eats and when it warns. The constructor places the player and three monsters and starts the
 * fight, so each test begins with a target already chosen. Server packets are then fed in with
 * Strike and Hear, and Frame or Play lets time pass.
 */
using Zor.Content;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class AutoFightLoopTests : FieldTest
{
    const int Near = 20, Walled = 21, Far = 22, Attacker = 23;

    public AutoFightLoopTests()
    {
        StandAt(2.5f, 6.5f);
        Reach(1);
        // From the player Near is 2 away, Walled 3 and Far 8.
        AddMonster(Near, 2.5f, 8.5f);
        AddMonster(Walled, 5.5f, 6.5f);
        AddMonster(Far, 10.5f, 6.5f);
        Fight(Client).Start();
        Frame();
    }

    void Strike(int attacker, int target, int hpAfter) =>
        Hear(new AttackResultPacket { AttackerEntityId = attacker, TargetEntityId = target, TargetHpAfter = hpAfter });

    [Fact]
    public void After_a_victory_the_next_monster_is_walked_to_around_the_house()
    {
        Assert.Equal(Near, TargetId(Client));
        Strike(Me, Near, 0);
        Play(5);
        // Walled is nearer than Far but is passed over, so distance alone does not decide.
        Assert.Equal(Far, TargetId(Client));
        Assert.InRange(Place.X, 9, 12);
    }

    [Fact]
    public void Who_attacks_is_fought_first_unless_the_player_chose_the_target()
    {
        AddMonster(Attacker, 2.5f, 4);
        Strike(Attacker, Me, 40);
        Assert.Equal(Near, TargetId(Client));
        Strike(Me, Near, 0);
        TargetId(Client) = 0;
        Frame();
        Assert.Equal(Attacker, TargetId(Client));
        Strike(Far, Me, 30);
        // Far is much farther away than Attacker, and still the latest blow turns the fight to it.
        Assert.Equal(Far, TargetId(Client));
    }

    /// <summary>It gives mana, too, but rests with the potions for health.</summary>
    [Theory]
    [InlineData("hp")]
    [InlineData("7")]
    public void A_bun_eaten_for_its_mana_is_not_tried_again_while_it_rests(string group)
    {
        GoodsCatalog.Load(SampleConfig.Read("goods.json").Replace("\"cooldownGroup\": \"hp\"", $"\"cooldownGroup\": \"{group}\""));
        Assert.True(GoodsCatalog.Current.TryGet("BanhBao", out var bun));
        Client.Character.Bag.Slots = [new SlotView(ItemKind.Goods, bun.Id, 9, 0, 0)];
        // Health is full and mana is 1 of 9, so only mana can be the reason to eat.
        Hear(new StatChangedPacket { EntityId = Me, Level = 3, Hp = 50, MaxHp = 50, Mp = 1, MaxMp = 9 });
        Frame();
        Assert.Single(Server.Take<UseItemIntentPacket>());
        Hear(new ItemUsedPacket { GoodsId = bun.Id, CooldownGroup = bun.Use!.CooldownGroup, CooldownSeconds = 8 });
        // The bun rests for 8 seconds: after 7 nothing may be sent, after 9 it must be.
        Play(7);
        Assert.Empty(Server.Take<UseItemIntentPacket>());
        Play(2);
        Assert.NotEmpty(Server.Take<UseItemIntentPacket>());
    }

    [Fact]
    public void Who_is_bitten_behind_an_open_window_and_does_not_fight_is_told()
    {
        Strike(Near, Me, 40);
        Client.Character.Sheet.Visible = true;
        Strike(Near, Me, 30);
        Assert.Equal("", Notice);
        // The window stays open and the blow is of the same kind, so only the stopped fight
        // explains the notice.
        Fight(Client).Stop();
        Strike(Near, Me, 20);
        Assert.Equal("E20 đang đánh bạn!", Notice);
    }
}
