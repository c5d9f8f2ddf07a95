/*
 * Checks the plates with names over characters: their size, their order, which one a click hits
 * and the colour of the name. The client rebuilds its list of plates as it draws, so a test first
 * changes the world or the screen and then reads the list. Private members of the client are
 * reached by name through accessors, so renaming one there breaks these tests only when they run.
 */
using System.Runtime.CompilerServices;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class NameplateTests : FieldTest
{
    const int Other = 8;

    List<(int EntityId, Rect Rect, EntityKind Kind)> Plates => PlatesOf(Client);

    [Fact]
    public void A_plate_holds_all_lines_and_the_last_drawn_is_on_top()
    {
        Hear(Spawn(Other, x: 9, y: 3) with { GuildName = "Hội" });
        Hear(Spawn(10, EntityKind.Monster, x: 9, y: 3));
        Assert.Equal([Me, Other, 10], Plates.Select(plate => plate.EntityId));
        // Both stand on the same spot, so their plates share a bottom edge. The guild's line makes
        // one 14 taller, 42 against 28.
        var (guild, plain) = (Plates[1].Rect, Plates[2].Rect);
        Assert.Equal((140, 42, 28, guild.Bottom), (plain.Width, guild.Height, plain.Height, plain.Bottom));
        // The middle of the lower plate lies in both, and the monster's wins because it was drawn
        // later.
        Assert.True(PlateAt(Client, plain.Center, out var id, out var kind));
        Assert.Equal((10, EntityKind.Monster), (id, kind));

        // Names of a hidden layer can't be clicked.
        Screen(Client).ToConnecting();
        // The list is still that of the last frame until another one is drawn.
        Frame();
        Assert.Empty(Plates);
    }

    [Fact]
    public void Colours_tell_the_dead_the_target_oneself_and_friends()
    {
        Hear(Spawn(Other));
        var (other, me) = (World.Get(Other)!, World.Get(Me)!);
        Assert.Equal((Color.White, new Color(1, 0.3f, 0.25f)), (ColorOf(Client, other, false), ColorOf(Client, other, true)));
        var self = ColorOf(Client, me, false);
        TargetId(Client) = Me;
        var chosen = ColorOf(Client, me, false);
        // A set drops equal colours, so a count of three means that oneself, the target and plain
        // white all differ.
        Assert.Equal(3, new HashSet<Color> { self, chosen, Color.White }.Count);
        TargetId(Client) = Other;
        // From here the order of precedence shows: being the target colours a friend, a foe stays
        // red even as the target, and death outranks both.
        Assert.Equal(chosen, ColorOf(Client, other, false));
        Assert.Equal(new Color(1, 0.3f, 0.25f), ColorOf(Client, other, true));
        other.Hp = 0;
        Assert.Equal(new Color(0.72f, 0.72f, 0.72f), ColorOf(Client, other, true));
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_nameplates")]
    static extern ref List<(int EntityId, Rect Rect, EntityKind Kind)> PlatesOf(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_flow")] static extern ref ScreenFlow Screen(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "NameColor")] static extern Color ColorOf(ZorClient client, EntityView view, bool isFoe);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "NameplateAt")]
    static extern bool PlateAt(ZorClient client, System.Numerics.Vector2 point, out int entityId, out EntityKind kind);
}
