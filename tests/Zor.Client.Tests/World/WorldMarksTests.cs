/*
 * Checks the short-lived things in the world: numbers that rise, labels of people, loot, effects
 * of skills, rings round targets and the mark where one walks to. Each test makes its own view and
 * hands it the time, as a moment, a step or through the clock, so lifetimes can be hit exactly.
 * Scene objects hang under one root. The clock and the skill catalogues are static, so Dispose
 * resets them.
 */
using System.Numerics;
using Xunit;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>What comes and goes in the world: numbers, loot, effects of skills, marks on the ground.</summary>
public sealed class WorldMarksTests : DataFolderTest
{
    readonly SceneObject _root = new("World");

    public override void Dispose()
    {
        _root.Destroy();
        SkillCatalogs.Forget();
        Clock.Now = 0;
        base.Dispose();
    }

    /// <summary>
    /// Alive and with a body, because an effect goes when its target's body is gone.
    /// </summary>
    EntityView Someone() => new() { Hp = 1, Body = new SceneObject("Body", _root) };

    /// <summary>Eight animations of five frames that last 0.48 seconds together.</summary>
    static void AddSheet(string folder, string name)
    {
        // Ticks of 0.06 seconds, one more than the delay: 1 + 1 + 2 + 3, and the delay of -3
        // counts as a single tick. That makes 8 ticks, or 0.48 seconds.
        SpriteSheet.Frame[] frames = [new(0, 0), new(0, 0), new(0, 1), new(0, 2), new(0, -3)];
        AddArt($"{folder}/Anu/{name}.bytes", new SpriteSheet("", [.. Enumerable.Repeat(new SpriteSheet.Animation(0, 4), 8)], frames, [[new(0, -8, -8, 0)]], [new(0, 0, 16, 16)]).ToBytes());
        AddArt($"{folder}/Sprite/{name}.png", PictureCodec.Encode(new Pixels(16, 16)));
    }

    [Fact]
    public void Numbers_rise_for_their_time_and_the_oldest_gives_way()
    {
        var numbers = new FloatingText();
        // A blow of zero and an empty text leave no entry.
        numbers.AddNumber(default, HitNumber.Dealt, 0, 0, false, 0);
        numbers.Add(default, "", Color.White, 0);
        Assert.Empty(numbers.Entries);
        for (var i = 1; i <= 25; i++) numbers.AddNumber(default, HitNumber.Healed, 1000 + i, i * 0.01, false, 0);
        // Only 24 fit, so the 25th pushes out the first, 1,001.
        Assert.Equal((24, "+1,002"), (numbers.Entries.Count, numbers.Entries[0].Text));
        // A number lives for 1.2 seconds. At 1.35 the one of 0.15 has had its time, while 1,016,
        // of 0.16, is 1.19 old and stays.
        numbers.Draw(null, 1.35, new WorldBand(new Node("Text")));
        Assert.Equal("+1,016", numbers.Entries[0].Text);
    }

    [Fact]
    public void Two_blows_of_one_moment_can_be_told_apart()
    {
        var numbers = new FloatingText();
        foreach (var damage in new[] { 50, 87, 9 }) numbers.AddNumber(default, HitNumber.Dealt, damage, 0, false, 0);
        numbers.AddNumber(new Vector3(5, 0, 0), HitNumber.Dealt, 7, 0, false, 0);
        // A new number pushes earlier ones near it up by 28, so the first of three ends at -56.
        // The last one is five units away and has nothing to push or avoid.
        Assert.Equal([-56, -28, 0, 0], numbers.Entries.Select(entry => entry.OffsetY));
    }

    /// <summary>The HUD's plates are see-through, so names move out from under them; without room they are left out.</summary>
    [Fact]
    public void A_name_makes_room_for_a_plate_and_without_room_takes_no_clicks()
    {
        var npcs = new NpcView();
        var people = NpcCatalog.Parse(SampleConfig.Read("npcs.json"), MapCatalog.Parse(SampleConfig.Read("maps.json"))).OnMap("ManTocThon");
        npcs.Rebuild("ManTocThon", people, _root);
        var camera = new Camera { Size = 5, Position = new((float)people[0].X, 16.2f, (float)people[0].Y - 4.35f), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1.3f) };
        var band = new WorldBand(new Node("Text"));
        npcs.DrawLabels(camera, null, band);
        // The label hangs 2.8 units above the person's feet, and the spot to click lies 8 points
        // higher on the screen.
        Assert.True(WorldCamera.TryToGui(camera, WorldView.ToWorld((float)people[0].X, (float)people[0].Y) + new Vector3(0, 2.8f, 0), out var name));
        var spot = name - new Vector2(0, 8);
        Assert.Same(people[0], npcs.LabelAt(spot));
        var (left, right) = (spot - new Vector2(79, 0), spot + new Vector2(79, 0));
        // Covers the right side from 5 points beside the name, so the label has to slide left: the
        // far left still hits it, the far right no longer does.
        band.Covered.Add(new Rect(name.X + 5, name.Y - 20, 300, 20));
        npcs.DrawLabels(camera, null, band);
        Assert.Equal((people[0], null), (npcs.LabelAt(left), npcs.LabelAt(right)));
        // Now the middle is covered as well, so the label is left out and the click finds nobody.
        band.Covered.Add(new Rect(name.X - 5, name.Y - 20, 10, 20));
        npcs.DrawLabels(camera, null, band);
        Assert.Null(npcs.LabelAt(spot));
        npcs.Clear();

        // Nor does it go where the screen's edge would cut it.
        var last = new Rect(UiScale.Width - 70, 0, 60, 20);
        // The plate ends 50 points before the edge. A name of 60 that starts there would be cut by
        // 10, and going left would take a shift of 70, which isn't made either.
        band.Covered.Add(new Rect(last.X - 10, 0, 30, 20));
        Assert.False(band.MakeRoom(ref last));
    }

    [Fact]
    public void The_nearest_loot_is_found_up_to_the_edge_of_the_range()
    {
        var loot = new GroundLootView();
        loot.Apply(new() { Id = 1, X = 9, Y = 0 });
        // The same id again moves the loot instead of adding another.
        loot.Apply(new() { Id = 1, X = 3, Y = 4 });
        loot.Apply(new() { Id = 2, X = -5.1f, Y = 0 });
        // Loot 1 is exactly 5 away, which still counts; at 4.9 there is none, which is 0. From x
        // -4, loot 2 is only 1.1 away.
        Assert.Equal((1, 0, 2), (loot.Nearest(0, 0, 5), loot.Nearest(0, 0, 4.9f), loot.Nearest(-4, 0, 5)));
    }

    [Fact]
    public void Effects_hold_the_dead_play_once_and_are_limited()
    {
        AddSheet("Skill", "1");
        SkillCatalogs.LoadSkills(SampleConfig.Read("skills.json"), IdCatalog.Build(SampleConfig.Read("roles.json")));
        Assert.True(SkillCatalogs.Skills!.TryGet("ChemManh", out var skill));
        var level = skill.At(1);
        var effects = new SkillEffectView();
        EntityView[] targets = [.. Enumerable.Range(0, 49).Select(_ => Someone())];
        Clock.Now = 10;
        effects.Play(level, null, targets, _root);
        // At most 48 effects play at once. The 49th target gets none, so its death is held only
        // until now, not for the effect's 0.48 seconds.
        Assert.Equal(48, effects.Count);
        Assert.Equal(10.48, targets[0].DeathHoldUntil, 0.001);
        Assert.Equal(10, targets[48].DeathHoldUntil);

        // An effect without a body to play on is dropped at the next tick. The others last past
        // 0.4 seconds but not to 0.5.
        targets[0].Body = null;
        effects.Tick(0.4f, null);
        Assert.Equal(47, effects.Count);
        effects.Tick(0.1f, null);
        Assert.Equal(0, effects.Count);
    }

    [Theory]
    [InlineData(EntityKind.Player, 0, 0, 1)]
    [InlineData(EntityKind.Player, 201, 0, 2)]
    [InlineData(EntityKind.Monster, 0, 0, 1)]
    [InlineData(EntityKind.Monster, 0, 22, 0)]
    [InlineData(EntityKind.Monster, 0, 30, 1)]
    [InlineData(EntityKind.Monster, 0, 100, 3)]
    public void Rings_fit_their_target(EntityKind kind, ushort mount, int width, int size)
    {
        var view = new EntityView { Kind = kind, MountId = mount };
        // A width of 0 stands for a figure that has no picture yet, and such a monster gets size
        // 1. With a picture, its width decides.
        if (width > 0)
            view.Figure = new SpriteRenderer { Sprite = Sprite.Whole(new Texture(width, 8), ArtLibrary.PixelsPerUnit) };
        Assert.Equal(size, TargetMarker.SizeFor(view));
    }

    [Fact]
    public void The_mark_goes_when_one_arrives_but_not_before_it_was_seen()
    {
        var mark = new MoveMarker();
        mark.Show(new(5, 0, 1), Vector3.Zero, _root);
        var body = Assert.Single(_root.Children);
        // Arriving at 0.2 seconds is too soon to hide the mark; at 0.3 it may go.
        mark.Tick(0.2f, arrived: true);
        Assert.True(body.Active);
        mark.Tick(0.1f, arrived: true);
        Assert.False(body.Active);
        // Showing it again uses the same body and starts its time anew. Without an arrival it goes
        // by itself between 1.1 and 1.3 seconds.
        mark.Show(default, Vector3.One, _root);
        mark.Tick(1.1f, arrived: false);
        Assert.True(body.Active);
        mark.Tick(0.2f, arrived: false);
        Assert.False(body.Active);
    }
}
