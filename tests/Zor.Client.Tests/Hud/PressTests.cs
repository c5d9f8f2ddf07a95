using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>What is drawn takes the press: nobody walks away because of a click on the interface.</summary>
public sealed class PressTests : FieldTest
{
    const int Stranger = 31;
    const float LeastSide = 12;

    public override void Dispose()
    {
        TouchInput.Forced = false;
        (Screen.Width, Screen.Height) = (1280, 720);
        base.Dispose();
    }

    [Theory]
    [InlineData(1280, 720, false)]
    [InlineData(960, 720, false)]
    [InlineData(1280, 720, true)]
    [InlineData(960, 720, true)]
    public void A_press_on_anything_that_is_shown_never_reaches_the_world(int width, int height, bool touch)
    {
        (Screen.Width, Screen.Height, TouchInput.Forced) = (width, height, touch);
        ShowAll();
        var plates = new List<(string Name, Rect Place)>();
        foreach (var canvas in CanvasRoot.All)
            if (canvas.Order > 0) Collect(canvas, 1, plates);
        Assert.InRange(plates.Count, 40, 400);
        Assert.Equal([], plates.Where(plate => Walks(plate.Place.Center)).Select(plate => plate.Name));
        Assert.False(Walks(Client.Character.Notices.ButtonBounds(Client.Character.Chat.Panel.Bounds).Center));
        Assert.True(Walks(HudLayout.Safe.Center + new Vector2(0, 40)));

        Client.Character.Vip.Panel.Open();
        Paint();
        var window = Client.Character.Vip.Panel.Bounds;
        for (var part = 0.1f; part < 1; part += 0.2f) Assert.False(Walks(window.Position + window.Size * part));
        Client.Character.Vip.Panel.Close();

        var dialog = Client.Connection.Npc.Dialog;
        StandAt(2, 2);
        dialog.Open(NpcCatalog.Current.All[0], []);
        Paint();
        var middle = Enumerable.Range(0, 100).Select(step => HudLayout.Safe.Center with { Y = step * 10 }).Where(dialog.ContainsMouse).ToList();
        Assert.False(Walks(middle[middle.Count / 2]));
    }

    /// <summary>A quick second click belongs to what the first one hit, though that has gone by then.</summary>
    [Fact]
    public void The_second_tap_on_a_button_that_has_gone_is_not_meant_for_the_ground()
    {
        Client.Connection.GroundLoot.Piles.Apply(new GroundPile { Id = 5, X = 10, Y = 10 });
        Paint();
        var button = FindShown("Pickup");
        Click(button);
        Assert.Single(Server.Take<PickupIntentPacket>());
        Hear(new LootPileGonePacket { PileId = 5 });
        Assert.False(Walks(button, pause: 0));
        Assert.False(Walks(button, pause: 0.6));
        Assert.True(Walks(button));
    }

    [Fact]
    public void A_double_click_opens_a_window_and_leaves_it_open()
    {
        Paint();
        var button = FindShown("Mail");
        Click(button);
        Click(button);
        Assert.True(Client.Connection.Mail.Visible);
        Frame(1);
        Click(button);
        Assert.False(Client.Connection.Mail.Visible);
    }

    /// <summary>Waiting gifts reach far into the middle there.</summary>
    [Theory]
    [InlineData(1280)]
    [InlineData(960)]
    public void On_touch_screens_no_button_lies_over_the_bar_of_a_duel(int width)
    {
        (Screen.Width, TouchInput.Forced) = (width, true);
        Hear(new DailyGiftStatePacket { AttendanceReady = true, OnlineReady = true });
        Hear(new ChaosStatePacket { TurnsTotal = 5 });
        ShowAll();
        var plates = new List<(string Name, Rect Place)>();
        foreach (var canvas in CanvasRoot.All) Collect(canvas, 1, plates);
        Assert.Contains(plates, plate => plate.Name.Contains("Gift1"));
        plates.RemoveAll(plate => plate.Name.Contains("DuelBar") || plate.Name.StartsWith("Sparks"));
        Assert.Equal([], plates.Where(plate => plate.Place.Overlaps(DuelBar.Bounds)).Select(plate => plate.Name));
    }

    [Theory]
    [InlineData(1152, false)]
    [InlineData(960, false)]
    [InlineData(960, true)]
    public void The_score_of_a_war_stands_between_the_own_plate_and_the_money(int width, bool touch)
    {
        (Screen.Width, TouchInput.Forced) = (width, touch);
        var safe = HudLayout.Safe;
        var score = WarScoreRect(Client, safe);
        Assert.True(score.X > HudLayout.VipBadge(safe).Right && score.Right < HudLayout.MoneyRow(safe, 0).X, $"{score}");
    }

    void ShowAll()
    {
        var npcs = NpcCatalog.Load("""
            { "npcs": [{ "key": "Lao", "map": "thon", "name": "Lão", "x": 2, "y": 1, "hello": "Chào!", "functions": ["Quest"] }] }
            """, MapCatalog.Current);
        QuestCatalog.Load("""
            { "quests": [{ "key": "Hoi", "id": 1, "giver": "Lao", "submitTo": "Lao", "name": "Hỏi", "needLevel": 1, "kind": "Talk",
                "rewardExp": 1, "rewardGold": 1, "text": { "offer": "a", "progress": "b", "done": "c" } }] }
            """, npcs);
        Hear(Spawn(Stranger, x: 12));
        Client.Connection.Target.Choose(Stranger, pinned: true, chase: false);
        Hear(new DuelStartedPacket { OpponentEntityId = Stranger, OpponentName = "Mây", Seconds = 600 });
        Hear(new EffectListPacket { SpeedFactor = 1, Entries = [new() { EffectId = 1, SecondsLeft = 60 }] });
        Client.Character.Notices.Add("Tin", "Chào");
        Client.Connection.AutoFight.Start();
        Hear(new GuildWarScorePacket { MyGuild = "Mây", EnemyGuild = "Gió", Ended = true });
        Paint();
    }

    void Paint()
    {
        Frame();
        QuadList.Screen.Clear();
        Gui.Run(Client.DrawGui);
        Frame();
    }

    /// <summary>Pictures and plates; words without one let the press through.</summary>
    static void Collect(Node node, float alpha, List<(string, Rect)> found)
    {
        if (!node.Active) return;
        alpha *= node.GroupAlpha;
        var place = node.CanvasRect;
        if (node is Graphic { Visible: true } and not TextNode && alpha * ((Graphic)node).Color.A >= 0.3f && Math.Min(place.Width, place.Height) >= LeastSide)
            found.Add((node.Parent?.Parent?.Name + "/" + node.Parent?.Name + "/" + node.Name, place));
        foreach (var child in node.Children) Collect(child, alpha, found);
    }

    static Vector2 FindShown(string name)
    {
        var found = new List<(string Name, Rect Place)>();
        foreach (var canvas in CanvasRoot.All) Collect(canvas, 1, found);
        return found.First(plate => plate.Name.EndsWith("/" + name)).Place.Center;
    }

    void Click(Vector2 point)
    {
        Press(point);
        CanvasEvents.Push(EventType.MouseUp, point * UiScale.Factor);
        CanvasEvents.Run(point * UiScale.Factor);
        Device.SetButton(0, false);
        Frame();
    }

    /// <summary>Presses there and lets go elsewhere, so that no button does its work.</summary>
    bool Walks(Vector2 point, double pause = 1)
    {
        Frame(pause);
        // It is soon taken away again.
        Hear(new GuildWarScorePacket { MyGuild = "Mây", EnemyGuild = "Gió", Ended = true });
        Destination(Client) = null;
        Press(point);
        var walks = Destination(Client) != null;
        CanvasEvents.Push(EventType.MouseUp, new Vector2(-9));
        CanvasEvents.Run(new Vector2(-9));
        Device.SetButton(0, false);
        return walks;
    }

    void Press(Vector2 point)
    {
        var pixels = point * UiScale.Factor;
        Device.SetPointer(new(pixels.X, Screen.Height - pixels.Y));
        Device.SetButton(0, true);
        CanvasEvents.Push(EventType.MouseDown, pixels);
        CanvasEvents.Run(pixels);
        Frame();
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "WarScoreRect")] static extern Rect WarScoreRect(ZorClient client, Rect safe);
}
