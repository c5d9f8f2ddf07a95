/*
 * Describes desert creatures and people as data with small painters attached, and turns them into
 * sheets. Sandborn yields the monsters as part of the Wilds list and Nomads the townsfolk as the
 * last part of Townspeople; both lean on the shared builders Sheet, People, Beasts, Bird, Fire and
 * Stone. A Person can carry two callbacks: Head paints around the head's own origin, while Extra
 * paints in the coordinates of the whole figure and has to move to a point of the pose itself.
 * Camel and Gourd are also used outside the desert lists, by the mounts and by other townsfolk.
 */
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>Who lives in the desert: its beasts, the keepers of the sunken tower and the people of the caravan camp.</summary>
static partial class Bestiary
{
    /// <summary>
    /// These must stay above Camel, BellKing and Librarian. Static initialisers run from top to
    /// bottom within a file, so below them Turquoise would still be the default, fully transparent
    /// colour when those objects copy it.
    /// </summary>
    static readonly SKColor Sand = Tone.Hex(0xD8B078), Turquoise = Tone.Hex(0x2F8C8A), Terracotta = Tone.Hex(0xB46A48);

    /// <summary>Carries the caravan's goods, and whoever has sewn it shoes.</summary>
    public static readonly Beast Camel = new(12, 6.6f, 13, 5, Tone.Hex(0xB98552), Tone.Hex(0xE0B888))
    {
        Ears = Ears.Small,
        Tail = Tail.Short,
        Snout = 1,
        Neck = 11,
        Humps = true,
        Saddle = Turquoise,
    };

    /// <summary>A lord with a bronze bell for a head: whatever was shouted in three hundred years rings in it.</summary>
    static readonly Person BellKing = new(new(Cut.Plate, Tone.Hex(0x8A4A34), Ink, Turquoise, 4), new(Hair, Ink, false))
    {
        Glow = Amber,
        Scale = 2,
        Trousers = Tone.Hex(0x5A3A34),
        Weapon = new(WeaponKind.Chuy, 4, Flame),
        Head = (brush, pose) =>
        {
            // Tilts everything that follows around (0, 6), three degrees for each unit of Sway.
            // The crack and the eyes are painted under the same transform, so they swing with the
            // bell.
            using var _ = brush.Turned(0, 6, pose.Sway * 3);
            DesertArt.BellBody(brush, 16);
            if (pose.View == View.Back) return;
            // A crack like a grin, and the light of its voice behind it.
            brush.Radial(0, -7, 10, 8, Flame.Fade(pose.Striking ? 0.9f : 0.5f));
            // The sign of side mirrors one set of corners into the left and the right eye.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Flat(Shape.Polygon(side * 1.6f, -9.6f, side * 5.4f, -12, side * 4.8f, -8.8f), Amber.Light(0.7f));
            // Only the three lower corners of the crack get this offset, so a strike opens the
            // grin downward while its upper edge stays put: the corner at -2.4 drops to 0.2.
            var jaw = pose.Striking ? 2.6f : 0;
            brush.Flat(Shape.Polygon(-6, -6.4f, -3.4f, -4.8f, -1.4f, -6.2f, 1, -4.4f, 3.2f, -6, 6, -6.6f, 3.4f, -2.4f + jaw, 0.6f, -3 + jaw, -2.4f, -2.2f + jaw), Amber.Light(0.6f));
        },
    };

    /// <summary>He keeps the voices, and his own mouth is sewn up. The ruler is for whatever doesn't fit the shelf.</summary>
    static readonly Person Librarian = new(new(Cut.Robe, Tone.Hex(0x3A3458), Paper, Turquoise, 4), new(Ink, Gold, false))
    {
        Floats = true,
        Glow = Turquoise.Light(0.3f),
        Skin = Paper,
        Scale = 1.9f,
        Head = (brush, pose) =>
        {
            // This callback paints the whole head in layers: face, hair when seen from behind,
            // then the hat over both.
            HeadArt.Paint(brush, pose.View, pose.Striking, Paper, Turquoise.Light(0.3f));
            if (pose.View == View.Back) HairArt.Paint(brush, View.Back, new(Ink, Gold, false), pose.Sway);
            brush.Form(Shape.Smooth(-7, -2.4f, -6.6f, -7, 0, -8.4f, 6.6f, -7, 7, -2.4f, 0, -3.8f), Ink, 1);
            brush.Form(Shape.Polygon(-5, -7, -4.4f, -15, 4.4f, -15, 5, -7), Night, 1);
            brush.Form(Shape.Box(-12, -12, 24, 2.4f, 1), Night.Light(0.15f), 1, 0.3f);
            if (pose.View == View.Back) return;
            // A patch in the colour of the skin hides what HeadArt painted here, even while
            // striking; the seam and its stitches go on top of the patch.
            brush.Flat(Shape.Oval(0, 4.5f, 2.8f, 1.2f), Paper);
            brush.Stroke(new(-2.6f, 4.5f), new(2.6f, 4.5f), Lacquer, 0.6f);
            // Five slanted stitches, centred at -2.2, -1.1, 0, 1.1 and 2.2.
            for (var i = -2; i <= 2; i++) brush.Stroke(new(i * 1.1f - 0.4f, 3.6f), new(i * 1.1f + 0.4f, 5.4f), Lacquer, 0.45f);
        },
        Extra = (brush, pose) =>
        {
            // The front angles mirror those from behind, as 180 minus the angle: -20 + 16 per
            // frame becomes 200 - 16 per frame, and the resting -68 becomes 248, which is the same
            // direction as -112. Change both halves together, or the swing will differ between the
            // views.
            using var _ = brush.Turned(pose.Main.X, pose.Main.Y, pose.View == View.Back ? pose.Striking ? -20 + pose.Frame * 16 : -68 : pose.Striking ? 200 - pose.Frame * 16 : -112);
            brush.Form(Shape.Box(-3, -1.7f, 30, 3.4f, 0.3f), Straw, 0.8f);
            // Thirteen marks, 2 apart, from 0 to 24 along the ruler; those at 0, 4, 8 and 12 are
            // longer.
            for (var mark = 0; mark < 13; mark++) brush.Stroke(new(mark * 2, -1.5f), new(mark * 2, mark % 4 == 0 ? 0.8f : -0.3f), Ink, 0.35f);
        },
    };

    static IEnumerable<SheetArt> Sandborn()
    {
        yield return Sheet(ArtFolder.Monster, 37, new(-46, -30, 46, 8), brush =>
        {
            // A half turn together with an x scale of -1 amounts to an upside-down flip, so the
            // dead lizard lies on its back, pressed to 0.7 of its height.
            using var _ = brush.Turned(0, -5, 180, -1, 0.7f);
            CreatureArt.Lizard(brush, Tone.Hex(0x8A8456), Flame.Shade(0.2f), new(Act.Stand, 0));
        }, (brush, away, motion, _) =>
        {
            using var turned = brush.Turned(0, 0, 0, away ? -1 : 1, 1);
            CreatureArt.Lizard(brush, Tone.Hex(0x9A9452), Flame, motion);
        });
        yield return Sheet(ArtFolder.Monster, 38, new(-34, -62, 34, 20), brush =>
        {
            using var _ = brush.Turned(0, 0, 0, 1.05f, 0.5f);
            CreatureArt.Scorpion(brush, Tone.Hex(0x5A3440), Tone.Hex(0x8A6A5A), true, new(Act.Stand, 0));
        }, (brush, away, motion, _) => CreatureArt.Scorpion(brush, Tone.Hex(0x7A3A48), Turquoise.Light(0.4f), away, motion));
        yield return Bird(39, 19, Tone.Hex(0x8A6248), Tone.Hex(0x5A4238), Amber, null);
        yield return Fire(40, 48, Tone.Hex(0x7FA8FF));
        // Setting Stripes to null drops the pattern that Tiger would otherwise pass on; its length
        // and legs still come from there.
        yield return Beasts(ArtFolder.Monster, 63, Tiger with { Coat = Sand, Stripes = null, Ruff = Tone.Hex(0x9A4A28), Head = 7.6f, Eyes = Amber });
        yield return People(ArtFolder.Monster, 65, BellKing);
        // Cloth, trim, hair, skin and spear are all shades of Terracotta, so the figure looks made
        // of one piece; the eyes alone break from it.
        yield return People(ArtFolder.Monster, 66, new(new(Cut.Plate, Terracotta, Terracotta.Shade(0.3f), Terracotta.Light(0.2f)), new(Terracotta.Shade(0.35f), Terracotta, false))
        {
            Skin = Terracotta.Light(0.15f),
            Eyes = Turquoise.Light(0.4f),
            Trousers = Terracotta.Shade(0.25f),
            Weapon = new(WeaponKind.Thuong, 0, Terracotta),
        });
        yield return Stone(67, Tone.Hex(0xA8824A), Turquoise.Light(0.4f));
        yield return People(ArtFolder.Monster, 68, Librarian);
    }

    static IEnumerable<SheetArt> Nomads()
    {
        SKColor linen = Tone.Hex(0xEEDCB6), grey = Tone.Hex(0xD8D6D2);
        yield return People(ArtFolder.Npc, 61, new(new(Cut.Robe, Tone.Hex(0xB8473A), linen, Gold, 3), new(Hair, Amber, true)) { Hat = new(HatKind.Crown, 2, Turquoise, Gold) });
        yield return People(ArtFolder.Npc, 62, new(new(Cut.Robe, Turquoise, linen, Amber, 1), new(grey, Jade, false)) { Hat = new(HatKind.Hood, 1, linen, Turquoise), Beard = grey, Extra = Gourd });
        yield return People(ArtFolder.Npc, 63, new(new(Cut.Jacket, Tone.Hex(0x9A6238), linen, DarkWood, 1), new(Hair, Lacquer, false))
        {
            Beard = Tone.Hex(0x6A4434),
            Weapon = new(WeaponKind.Chuy, 0, linen),
            // The head of his hammer is wrapped in cotton.
            Extra = (brush, pose) =>
            {
                if (pose.View == View.Back) return;
                // Moving the origin to pose.Off makes the wrapping follow that point from frame to
                // frame.
                using var _ = brush.Turned(pose.Off.X, pose.Off.Y + 2);
                foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-2, 0), (2, 0.6f), (0, -2)]) brush.Form(Shape.Oval(x, y, 2.7f, 2.4f), White, 1.1f, 0.3f);
            },
        });
        yield return People(ArtFolder.Npc, 64, new(new(Cut.Tunic, Tone.Hex(0xE0A848), White, Turquoise, 1), new(Tone.Hex(0x5A3A30), Turquoise, false))
        {
            Hat = new(HatKind.Band, 1, Turquoise, Amber),
            Scale = 0.88f,
            Extra = (brush, pose) =>
            {
                if (pose.View == View.Back) return;
                using var _ = brush.Turned(pose.Off.X, pose.Off.Y + 1, 0, 0.42f);
                // Borrows the painter of an item icon, shrunk to 0.42. The index is a position in
                // Goods, so reordering that list changes what is carried here.
                DesertIcons.Goods[8].Paint(brush);
            },
        });
        yield return People(ArtFolder.Npc, 65, new(new(Cut.Robe, Tone.Hex(0x6E7A9A), linen, Straw, 1), new(grey, Azure, false)) { Beard = grey, Weapon = new(WeaponKind.Truong, 0, Wood) });
        yield return People(ArtFolder.Npc, 66, new(new(Cut.Plate, Tone.Hex(0x8A5A3C), linen, Turquoise, 2), new(Hair, Amber, false))
        {
            Hat = new(HatKind.Hood, 2, linen, Turquoise),
            Weapon = new(WeaponKind.Thuong, 1, Turquoise),
        });
    }

    /// <summary>
    /// Kept as a delegate and not a method so that it can be joined with others: Gourd +
    /// Furs(straw) runs both, the gourd first and the fur over it.
    /// </summary>
    static readonly Action<Brush, Pose> Gourd = (brush, pose) =>
    {
        if (pose.View == View.Back) return;
        using var _ = brush.Turned(pose.Off.X, pose.Off.Y + 3);
        // The two bulbs are joined before painting, so they take colour and shading as one shape.
        brush.Form(Shape.Join(Shape.Oval(0, 2.4f, 3, 2.9f), Shape.Oval(0, -1.4f, 1.8f, 1.8f)), Amber.Shade(0.1f), 1.1f, 0.35f);
        brush.Stroke(new(-1.4f, 0.2f), new(1.4f, 0.2f), Lacquer, 0.8f);
    };
}
