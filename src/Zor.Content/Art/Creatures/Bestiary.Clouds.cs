/*
 * Builds picture sheets for one group of monsters and one of townsfolk by handing shapes, colours
 * and painters to the shared builders Sheet, People and Beasts. Heavenly yields the monsters and
 * pulls in Forgotten partway, while HeavenlyFolk yields the townsfolk; all three are lazy
 * iterators, so no sheet is built until a caller enumerates them. Dragons measures and builds a
 * sheet from a Dragon value, and Train and Blank are painting steps called from the sheets'
 * callbacks. Y grows downward, and within a callback whatever is painted later covers what came
 * before.
 */
using System.Numerics;
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>Who lives above the clouds.</summary>
static partial class Bestiary
{
    /// <summary>
    /// Sheet numbers are passed by hand and don't follow the order of the yields: 76 to 78 arrive
    /// between 44 and 45.
    /// </summary>
    static IEnumerable<SheetArt> Heavenly()
    {
        // Starts from the Deer that is also mount 203, so a change to its build reaches this sheet
        // too. Clearing Saddle takes off the riding gear, and members not listed here, such as
        // Antlers, keep Deer's values.
        yield return Beasts(ArtFolder.Monster, 41, Deer with
        {
            Saddle = null,
            Coat = Tone.Hex(0xF2EEE4),
            Belly = White,
            Mane = Tone.Hex(0xCFE0F4),
            Horn = Plum,
            Glow = Ice,
        });
        yield return Sheet(ArtFolder.Monster, 42, new(-56, -78, 56, 14), brush =>
        {
            using var _ = brush.Turned(0, 14, 0, 1, 0.5f);
            CreatureArt.Winged(brush, 18, Sunset, Cinnabar, Amber, false, View.Front, new(Act.Stand, 0.25f));
        }, (brush, away, motion, _) =>
        {
            // From the front the tail is painted before the body, which then covers its root; from
            // behind it is painted last and lies over the body.
            if (!away) Train(brush, 20, motion);
            CreatureArt.Winged(brush, 20, Sunset, Cinnabar, Amber, false, away ? View.Back : View.Front, motion, Amber);
            if (away) Train(brush, 20, motion);
        });
        yield return People(ArtFolder.Monster, 43, Guardian with
        {
            Attire = new(Cut.Plate, Tone.Hex(0xE8DCC0), White, Gold, 4),
            Glow = Amber,
            Weapon = new(WeaponKind.Thuong, 3, Gold),
        });
        yield return Dragons(44, new(34, 6.6f, Tone.Hex(0x3F9E8C), Tone.Hex(0xF0E2B0), Flame, Jade.Light(0.4f)));
        foreach (var sheet in Forgotten()) yield return sheet;
        yield return Dragons(45, new(44, 9, Tone.Hex(0xE6B03C), Tone.Hex(0xFFF4DC), Tone.Hex(0xD9543C), Amber) { Horn = White, Pearl = true });
    }

    static readonly SKColor Sunset = Tone.Hex(0xF0A050);

    /// <summary>Long tail feathers with an eye at each end, the colours of an evening from gold to violet.</summary>
    static void Train(Brush brush, float size, Motion motion)
    {
        // One colour for each distance from the middle: the index 3 - |i| gives Violet at i = ±3
        // and Amber at i = 0. A feather at ±4 would make the index negative and throw.
        SKColor[] evening = [Violet, Rose, Flame, Amber];
        var root = -size * 1.25f - motion.Wave * size * 0.12f;
        // Outer feathers go first and the middle one last, so the middle lies on top.
        foreach (var i in (ReadOnlySpan<int>)[-3, 3, -2, 2, -1, 1, 0])
        {
            // Neighbours are 0.13 of a cycle apart, so the sway ripples across the fan, and one
            // whole sine turn per cycle joins the last frame to the first. At size 20 a tip moves
            // at most 2 units.
            var sway = MathF.Sin((motion.Step + i * 0.13f) * MathF.Tau) * size * 0.1f;
            var hue = evening[3 - Math.Abs(i)];
            // The square of i shortens the outer feathers: at size 20 the middle one ends 30 below
            // the root, those at ±3 only 13.8 below it.
            Vector2 end = new(i * size * 0.36f + sway, root + size * (1.5f - 0.09f * i * i));
            brush.Form(Shape.Ribbon([new(i * size * 0.05f, root), new(i * size * 0.3f, root + size * 0.7f), end], t => size * (0.05f + 0.04f * t)), hue, 0.9f, 0.3f);
            brush.Form(Shape.Oval(end.X, end.Y, size * 0.13f, size * 0.17f), hue.Light(0.2f), 1, 0.3f);
            brush.Dot(end.X, end.Y, size * 0.06f, Night);
        }
    }

    /// <summary>The people of the camp above the clouds, the guard on his island, and a crane that goes on foot.</summary>
    static IEnumerable<SheetArt> HeavenlyFolk()
    {
        SKColor grey = Tone.Hex(0xE6E4E0), bronze = Tone.Hex(0xB98A3C);
        yield return People(ArtFolder.Npc, 71, new(new(Cut.Robe, Tone.Hex(0xD9A04A), White, Tone.Hex(0x8C4A3A), 2), new(grey, Gold, false)) { Beard = grey, Weapon = new(WeaponKind.Truong, 1, bronze) });
        yield return People(ArtFolder.Npc, 72, new(new(Cut.Robe, Tone.Hex(0x9CC8D8), White, Jade, 2), new(Hair, Ice, true)) { Hat = new(HatKind.Straw, 1, Azure, Straw) });
        yield return People(ArtFolder.Npc, 73, new(new(Cut.Jacket, Tone.Hex(0x5F8FA8), White, bronze, 1), new(Tone.Hex(0x8C4A30), Flame, false)) { Beard = Tone.Hex(0x8C4A30), Weapon = new(WeaponKind.Chuy, 1, bronze) });
        yield return People(ArtFolder.Npc, 74, new(new(Cut.Tunic, Tone.Hex(0x8A6E4A), Straw, Moss), new(grey, Moss, false)) { Hat = new(HatKind.Straw, 0, Moss, Straw), Beard = grey, Weapon = new(WeaponKind.Truong, 0, Wood) });
        yield return People(ArtFolder.Npc, 75, new(new(Cut.Tunic, Tone.Hex(0xE8B04A), White, Lacquer), new(Hair, Lacquer, false)) { Scale = 0.74f });
        yield return People(ArtFolder.Npc, 76, new(new(Cut.Plate, Tone.Hex(0xE2B04A), White, Lacquer, 4), new(grey, Lacquer, false)) { Hat = new(HatKind.Helmet, 3, Lacquer, Gold), Beard = grey, Weapon = new(WeaponKind.Thuong, 2, Gold), Scale = 1.1f });
        yield return Sheet(ArtFolder.Npc, 77, new(-30, -40, 30, 8), brush =>
        {
            using var _ = brush.Turned(0, 0, 0, 1.3f, 0.5f);
            SkyArt.Crane(brush, 0, new(Act.Stand, 0));
        }, (brush, away, motion, _) =>
        {
            // A negative x scale mirrors the crane when it walks away. The variable can't be named
            // _ here, because the lambda's last parameter already has that name.
            using var turned = brush.Turned(0, 0, 0, away ? -1.4f : 1.4f, 1.4f);
            SkyArt.Crane(brush, 0, motion);
        });
    }

    /// <summary>Those in the king's dream: robes of night, and where a face should be, none.</summary>
    static IEnumerable<SheetArt> Forgotten()
    {
        SKColor night = Tone.Hex(0x2E3468), pale = Tone.Hex(0xE8E6F4);
        Person shadow = new(new(Cut.Robe, night, Tone.Hex(0x4A528C), Tone.Hex(0x8C94D0), 2), new(Ink, Ink, true))
        {
            Floats = true,
            Glow = Tone.Hex(0x8C94E0),
            Skin = pale,
            Head = (brush, pose) => Blank(brush, pose, pale, night),
        };
        yield return People("Monster", 76, shadow);
        yield return People("Monster", 77, shadow with
        {
            Attire = new(Cut.Plate, Tone.Hex(0x6A5AA4), night, Gold, 4),
            Weapon = new(WeaponKind.Kiem, 3, Tone.Hex(0xB8A8FF)),
            Scale = 1.25f,
        });
        yield return People("Monster", 78, shadow with
        {
            Attire = new(Cut.Robe, Tone.Hex(0x14163C), Tone.Hex(0x6A4E9C), Gold, 4),
            Weapon = new(WeaponKind.Truong, 4, Tone.Hex(0xE8D8FF)),
            Glow = Violet.Light(0.3f),
            Skin = Tone.Hex(0x1A1C46),
            Scale = 2.1f,
            Head = (brush, pose) =>
            {
                // Hood and face come first, then the crown over them, then the stars on the face,
                // which the early return leaves out from behind.
                Blank(brush, pose, Tone.Hex(0x1A1C46), Tone.Hex(0x0C0E2C));
                HatCrown(brush);
                if (pose.View == View.Back) return;
                // Places are computed from i and not from chance, so the nine stars hold still
                // from frame to frame.
                for (var i = 0; i < 9; i++) brush.Dot(MathF.Sin(i * 2.4f) * 4, MathF.Cos(i * 1.7f) * 4.4f, 0.35f + i % 3 * 0.15f, SKColors.White);
            },
        });
    }

    static void Blank(Brush brush, Pose pose, SKColor face, SKColor hood)
    {
        brush.Form(Shape.Smooth(-7.6f, 3, -7.4f, -5, 0, -10.4f, 7.4f, -5, 7.6f, 3, 4, 7, -4, 7), hood, 1.1f);
        if (pose.View != View.Back) brush.Form(Shape.Smooth(-4.6f, -1, 0, -5.6f, 4.6f, -1, 3.6f, 4, 0, 6.2f, -3.6f, 4), face, 0.9f, 0.3f);
    }

    static SheetArt Dragons(int id, Dragon dragon)
    {
        // The canvas grows with the dragon and is rounded up to whole units. With Length 34 and
        // Body 6.6, wide is 34 + 21.12, so 56, and tall is 55.44, so 56.
        float wide = MathF.Ceiling(dragon.Length + dragon.Body * 3.2f), tall = MathF.Ceiling(dragon.Body * 8.4f);
        return Sheet(ArtFolder.Monster, id, new(-wide, -tall, wide, MathF.Ceiling(dragon.Body * 1.4f)), brush => DragonArt.Asleep(brush, dragon), (brush, away, motion, _) =>
        {
            using var turned = brush.Turned(0, 0, 0, away ? -1 : 1, 1);
            DragonArt.Paint(brush, dragon, motion);
        });
    }
}
