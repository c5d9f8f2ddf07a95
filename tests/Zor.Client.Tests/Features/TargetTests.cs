/*
 * Checks how clicks and keys choose a target, start a chase or a fight, or open a talk. The
 * constructor places the character and lets the camera settle, since Click turns a point of the
 * world into a place on the screen through that camera. Tests put monsters and players on the
 * field, feed server packets through Hear, and pass time with Frame, Play or Hold. They then read
 * the client's target, destination and fight, or the packets that it has sent.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class TargetTests : FieldTest
{
    const int Rabbit = 8, Stranger = 9;

    public TargetTests()
    {
        StandAt(2.5f, 2.5f);
        // The camera catches up with the character.
        Play(2);
    }

    /// <summary>
    /// A press and a release need a frame each, because the client looks at the button once a
    /// frame. The place on the screen is worked out before the press and stays the same if the
    /// camera moves in between.
    /// </summary>
    void Click(Vector3 point)
    {
        var screen = WorldCamera.ToScreen(Camera.Main!, point);
        Device.SetPointer(new Vector2(screen.X, screen.Y));
        Device.SetButton(0, true);
        Frame();
        Device.SetButton(0, false);
        Frame();
    }

    [Fact]
    public void A_click_chooses_who_stands_there_and_the_ground_frees_the_target()
    {
        var rabbit = AddMonster(Rabbit, 10, 2);
        Hear(Spawn(Stranger, x: 8, y: 4));
        Click(rabbit.Body!.Position);
        Assert.Equal((rabbit, true), (Target, Chasing(Client)));

        // The foe is held, but not the friend after it.
        Hold(0.1, Key.Tab);
        Click(World.Get(Stranger)!.Body!.Position);
        Assert.Equal((Stranger, false, true), (TargetId(Client), Chasing(Client), Menu(Client).Visible));
        Gui.Run(Client.DrawGui);
        // The first click beside a menu only closes it.
        Click(new Vector3(6, 0, 3));
        Assert.Equal((Stranger, false, null), (TargetId(Client), Menu(Client).Visible, Destination(Client)));
        Play(1);
        Click(new Vector3(6, 0, 3));
        // The target need not be empty now: a monster nearby becomes the target by itself, so the
        // check is just that the stranger is let go.
        Assert.NotEqual(Stranger, TargetId(Client));
        Assert.Equal(6, Destination(Client)!.Value.X, 0.05f);
        Assert.Equal(3, Destination(Client)!.Value.Z, 0.05f);
    }

    [Fact]
    public void The_fallen_close_menus_by_a_click_beside_them_but_choose_nobody()
    {
        var rabbit = AddMonster(Rabbit, 10, 2);
        // Health 0 makes the character fallen. The menu opened below must still react to a click,
        // though nobody can be chosen.
        Hear(new StatChangedPacket { EntityId = Me, Hp = 0, MaxHp = 50 });
        var menu = Client.Connection.SelfMenu;
        menu.Open(default, "", "", [new(1, "")]);
        Gui.Run(Client.DrawGui);
        Click(rabbit.Body!.Position);
        Assert.False(menu.Visible);
        // The click before has closed the menu and done nothing more. This second one reaches the
        // field, and the rabbit is still not chosen.
        Play(1);
        Click(rabbit.Body!.Position);
        Assert.Equal(0, TargetId(Client));
    }

    [Fact]
    public void A_click_on_a_name_means_who_bears_it()
    {
        var rabbit = AddMonster(Rabbit, 10, 4);
        Frame();
        // The point lies above the head and not on the body, so it is the name that has to catch
        // the click.
        Click(WorldView.HeadAnchor(rabbit, Camera.Main, 0.35f));
        Assert.Equal((rabbit, true), (Target, Chasing(Client)));
    }

    [Fact]
    public void Two_clicks_fight_on_by_themselves_until_a_click_on_the_ground()
    {
        Reach(2);
        var rabbit = AddMonster(Rabbit, 4, 2.5f);
        Click(rabbit.Body!.Position);
        Click(rabbit.Body!.Position);
        Assert.True(Fight(Client).Active);
        // Drops the blows struck during the clicks, so that the count covers exactly the 1.5
        // seconds that follow.
        Server.Sent.Clear();
        Play(1.5);
        Assert.InRange(Server.Take<AttackIntentPacket>().Count, 9, 10);
        Click(new Vector3(2, 0, 4));
        // Blows sent before the click on the ground took effect do not count.
        Server.Sent.Clear();
        Play(0.5);
        Assert.Empty(Server.Take<AttackIntentPacket>());
    }

    /// <summary>The first click sets the fighter running, and under the second the view has moved.</summary>
    [Fact]
    public void A_leisurely_second_click_starts_the_fight_as_well()
    {
        Reach(1);
        var rabbit = AddMonster(Rabbit, 9.5f, 2.5f);
        var place = rabbit.Body!.Position;
        Click(place);
        // The pointer's place on the screen is kept while the camera follows the runner, so the
        // second press no longer points at the spot where the first one hit.
        var (pointer, frames) = (Device.Pointer, 18);
        for (; frames > 0; frames--) Frame();
        Device.SetPointer(pointer);
        Device.SetButton(0, true);
        Frame();
        Device.SetButton(0, false);
        Play(0.1);
        Assert.Equal((true, rabbit), (Fight(Client).Active, Target));
    }

    [Fact]
    public void A_blow_turns_a_standing_fighter_to_its_target()
    {
        StandAt(6, 1);
        AddMonster(Rabbit, 4.5f, 1);
        // The rabbit is left with 1 health and lives on, 1.5 to the west. The fighter has not
        // moved, so the turn can come from the blow alone.
        Hear(new AttackResultPacket { AttackerEntityId = Me, TargetEntityId = Rabbit, TargetHpAfter = 1 });
        Play(0.1);
        Assert.Equal(Direction8.W, Server.Steps[^1].Direction);
    }

    /// <summary>
    /// Half a second of holding the key gives four blows when nothing hinders. The cast lasts 2000
    /// ms, longer than the key is held, so no blow falls after it either.
    /// </summary>
    [Theory]
    [InlineData(EffectStateFlags.None, 0, 4)]
    [InlineData(EffectStateFlags.Stunned, 0, 0)]
    [InlineData(EffectStateFlags.None, 2000, 0)]
    public void Nobody_strikes_while_stunned_or_casting(EffectStateFlags state, ushort castMs, int blows)
    {
        AddMonster(Rabbit, 4, 2.5f);
        Hear(new EffectListPacket { Flags = state, SpeedFactor = 1 });
        if (castMs > 0) Hear(new SkillCastPacket { CasterEntityId = Me, SkillId = 1, DurationMs = castMs });
        Hold(0.5, Key.Space);
        Assert.Equal(blows, Server.Take<AttackIntentPacket>().Count);
    }

    [Fact]
    public void Space_goes_for_the_nearest_monster_within_twelve_steps()
    {
        StandAt(1, 1);
        // From 1 to 13.5 are 12.5 steps, half a step too far.
        AddMonster(30, 1, 13.5f);
        Hold(0.1, Key.Space);
        Assert.Null(Target);
        // The farther monster, 10 steps away, is added before the one at 9, so taking the first in
        // the list would fail.
        AddMonster(31, 11, 1);
        AddMonster(32, 10, 1);
        Hold(0.1, Key.Space);
        Assert.Equal((32, true), (TargetId(Client), Chasing(Client)));
    }

    /// <summary>The nearest monster is the target by itself, and Tab holds it, but nobody has gone for it yet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Holding_the_attack_walks_up_to_a_monster_nearby(bool held)
    {
        Reach(1);
        AddMonster(Rabbit, 7, 2.5f);
        Play(0.1);
        if (held) Hold(0.1, Key.Tab);
        Assert.Equal((Rabbit, false), (TargetId(Client), Chasing(Client)));
        Hold(2, Key.Space);
        // The monster stands at 7 and the reach is 1, so the walk ends near 6 and not on top of
        // it.
        Assert.InRange(Place.X, 5.9f, 6.5f);

        // So it does again after a step aside and a look at a friend.
        Hold(0.4, Key.Left);
        Hear(Spawn(Stranger, x: 2, y: 4));
        // The friend is put in as the target by hand. Holding the attack must go back to the
        // monster and not walk to him.
        TargetId(Client) = Stranger;
        Hold(2, Key.Space);
        Assert.InRange(Place.X, 5.9f, 6.5f);
    }

    [Fact]
    public void The_hold_on_a_foe_ends_with_it()
    {
        AddMonster(Rabbit, 4, 2.5f);
        AddMonster(30, 5, 2.5f);
        Hold(0.1, Key.Tab);
        Assert.Equal((Rabbit, true), (TargetId(Client), Client.Connection.Target.Locked));
        // The health after the blow is left at 0, which means that the rabbit falls. The other
        // monster then becomes the target by itself, without the hold.
        Hear(new AttackResultPacket { AttackerEntityId = Me, TargetEntityId = Rabbit });
        Play(0.1);
        Assert.Equal((30, false), (TargetId(Client), Client.Connection.Target.Locked));
    }

    /// <summary>An NPC close by is talked to, unless a foe is closer.</summary>
    [Theory]
    [InlineData(5, 3, false)]
    [InlineData(3, 5, true)]
    [InlineData(6.1f, 6.2f, false)]
    public void Space_talks_to_people_and_strikes_monsters(float toPerson, float toMonster, bool talks)
    {
        var maps = MapCatalog.Load(SampleConfig.Read("maps.json"));
        var person = NpcCatalog.Load(SampleConfig.Read("npcs.json"), maps).OnMap("ManTocThon")[0];
        Hear(new ZoneChangedPacket { MapKey = "ManTocThon", X = (float)person.X, Y = (float)person.Y - toPerson });
        Hear(Spawn(Me, x: (float)person.X, y: (float)person.Y - toPerson));
        AddMonster(Rabbit, (float)person.X, (float)person.Y - toPerson - toMonster);
        TargetId(Client) = Rabbit;
        Hold(0.05, Key.Space);
        // The catalogue is static. It is reset before the checks, so that a failed one does not
        // leave these people to other tests.
        NpcCatalog.ResetForTests();
        // A talk may begin with a walk up to the person, so a destination counts as well as an
        // open dialogue.
        Assert.Equal(talks, Dialog(Client).Visible || Destination(Client) != null);
        Assert.Equal(talks, Server.Take<AttackIntentPacket>().Count == 0);
    }

    [Fact]
    public void A_click_on_the_dialogue_leads_nobody_away()
    {
        var maps = MapCatalog.Load(SampleConfig.Read("maps.json"));
        var person = NpcCatalog.Load(SampleConfig.Read("npcs.json"), maps).OnMap("ManTocThon")[0];
        Hear(new ZoneChangedPacket { MapKey = "ManTocThon", X = (float)person.X, Y = (float)person.Y - 2 });
        Hear(Spawn(Me, x: (float)person.X, y: (float)person.Y - 2));
        Hold(0.05, Key.Space);
        Play(0.5);
        NpcCatalog.ResetForTests();
        var place = new Vector2(UiScale.Width / 2 + 180, UiScale.Height * 0.38f);
        // Makes sure that the spot does lie on the dialogue; a click beside it would prove
        // nothing.
        Assert.True(Dialog(Client).ContainsMouse(place));
        Gui.Run(() =>
        {
            UiScale.Apply();
            Dialog(Client).Draw();
        });
        // The device counts from the lower edge.
        Device.SetPointer(new Vector2(place.X * UiScale.Factor, Screen.Height - place.Y * UiScale.Factor));
        Device.SetButton(0, true);
        Frame();
        Device.SetButton(0, false);
        Assert.Null(Destination(Client));
    }

    static PlayerMenu Menu(ZorClient client) => client.Connection.PlayerMenu;
    static NpcDialogPanel Dialog(ZorClient client) => client.Connection.Npc.Dialog;
}
