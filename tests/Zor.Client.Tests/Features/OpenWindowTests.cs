/*
 * Checks that open windows follow changes in the world and ask the server again when their data
 * has gone stale. The constructor loads the catalogs, gives the player a role and puts a second
 * player in view as the target. Windows are compared by the vertices they draw: Picture draws a
 * single panel, and the tests look for differences before and after a change. The last two tests
 * count request packets instead.
 */
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The world goes on while a window is open.</summary>
public sealed class OpenWindowTests : FieldTest
{
    const int Friend = 8;

    readonly IdCatalog _ids;

    public OpenWindowTests()
    {
        // The weapon catalog takes the ids, and Become looks up roles in them, so they are loaded
        // first.
        _ids = IdCatalog.Load(SampleConfig.Read("roles.json"));
        WeaponCatalog.Load(SampleConfig.Read("weapons.json"), _ids);
        ItemCatalog.Load(SampleConfig.Read("items.json"));
        Become("KiemHiep");
        Hear(Spawn(Friend));
        TargetId(Client) = Friend;
    }

    /// <summary>
    /// Spawns the player again under the same entity id with another role. Base class and faction
    /// stay the same, so only the role can change what a window shows.
    /// </summary>
    void Become(string role)
    {
        var now = _ids.Roles.All.First(each => each.Key == role);
        Hear(Spawn(Me) with { ArchetypeId = now.Id.Value, BaseClass = _ids.BaseClasses.All[0].Id, Faction = _ids.Factions.All[0].Id });
    }

    void MakeParty()
    {
        Client.Character.Social.BeginParty(5);
        Client.Character.Social.AddPartyMember(new(Me, "E" + Me, PartyRank.Member, 3, 1, 1, 1, 1, true, "thon", 1));
        Client.Character.Social.AddPartyMember(new(Friend, "E" + Friend, PartyRank.Leader, 3, 1, 1, 1, 1, true, "thon", 1));
    }

    QuadVertex[] Picture(IPanel window)
    {
        // The frame lets the client pass the change on to its panels. The shared quad list is
        // cleared after it, so that only this window is in the picture, and the result is copied
        // because the next picture clears the list again.
        Frame();
        QuadList.Screen.Clear();
        Gui.Run(() =>
        {
            UiScale.Apply();
            window.Draw();
        });
        return QuadList.Screen.Vertices.ToArray();
    }

    void OpenShop(ShopEntry[] entries)
    {
        // The keeper is set before the reply comes, as if this shop had been asked for.
        Client.Connection.Shop.Keeper = new("ThanY", Remote: true);
        Hear(new ShopContentsPacket { NpcKey = "ThanY", PageCount = 1, Entries = entries });
    }

    [Fact]
    public void An_open_window_shows_what_it_would_show_if_it_were_opened_now()
    {
        var now = Client.Connection;
        ShopEntry[] weapons =
        [
            .. WeaponCatalog.Current.All.Where(weapon => weapon.NeedLevel == 1)
                .Select(weapon => new ShopEntry { Kind = ItemKind.Weapon, ItemId = weapon.Id, Price = 5 }),
        ];
        (IPanel Window, Action Open, Action Change)[] cases =
        [
            (now.Shop, () => OpenShop(weapons), () => Become("LucSi")),
            (now.ClassAdvance, () => now.ClassAdvance.Open(_ids.Factions.All[0].Id, _ids.BaseClasses.All[0].Id, World.Get(Me)!.Level),
                () => Hear(new StatChangedPacket { EntityId = Me, Level = 20, Hp = 1, MaxHp = 1 })),
            (now.PlayerMenu, () => OpenPlayerMenu(Client, Friend, "E" + Friend), MakeParty),
            (now.SelfMenu, () => OpenSelfMenu(Client, World.Get(Me)!, default), () => Client.Character.Social.BeginParty(0)),
        ];
        foreach (var (window, open, change) in cases)
        {
            open();
            var before = Picture(window);
            change();
            var after = Picture(window);
            // The first check proves that the open window took up the change. Opening it afresh
            // must then give the very same vertices, or the open window had missed a part.
            Assert.False(before.AsSpan().SequenceEqual(after), window.Name + " doesn't show the change");
            window.Close();
            open();
            Assert.True(Picture(window).AsSpan().SequenceEqual(after), window.Name + " shows more when it is opened afresh");
            window.Close();
        }
    }

    [Fact]
    public void Who_is_looked_at_is_asked_about_again_when_he_has_changed()
    {
        Client.Connection.PlayerInfo.Open(Friend, "E" + Friend);
        Play(0.1);
        // Nothing may be sent before the change, so the single request below can only come from
        // the new level and Hp.
        Assert.Empty(Server.Take<RequestPlayerInfoPacket>());
        Hear(new StatChangedPacket { EntityId = Friend, Level = 20, Hp = 1, MaxHp = 90 });
        Play(0.1);
        Assert.Equal(Friend, Assert.Single(Server.Take<RequestPlayerInfoPacket>()).EntityId);
    }

    [Fact]
    public void A_new_level_is_looked_up_in_the_open_ranking()
    {
        Client.Connection.Leaderboard.Open();
        Play(0.1);
        Assert.Single(Server.Take<LeaderboardIntentPacket>());
        // Drops the request made on opening, so that the one counted next is due to the new level.
        Server.Sent.Clear();
        Hear(new StatChangedPacket { EntityId = Me, Level = 20, Hp = 1, MaxHp = 1 });
        Play(0.1);
        Assert.Single(Server.Take<LeaderboardIntentPacket>());
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "OpenPlayerMenu")] static extern void OpenPlayerMenu(ZorClient client, int entityId, string name);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "OpenSelfMenu")] static extern void OpenSelfMenu(ZorClient client, EntityView me, Rect anchor);
}
