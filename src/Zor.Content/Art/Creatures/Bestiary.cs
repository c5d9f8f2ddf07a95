/*
 * Turns descriptions of creatures and people into animated picture sheets. Monsters, Townspeople,
 * Pets and Mounts are the lazy entry points; they feed Person and Beast values, or painters, into
 * People, Beasts, Sheet and Around, and the last two lay out the animations. Sheet makes one dead
 * cel and two views of each deed, while Around makes four views and no dead one. Animations are
 * added without a name, so their order is all that tells them apart. Portrait skips the sheets and
 * paints a single standing figure straight onto a brush.
 */
using System.Numerics;
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>Every monster, townsman, pet and mount of the sample world, by the number of its sheet.</summary>
static partial class Bestiary
{
    /// <summary>
    /// Sets both which deeds are drawn and the order of their animations, for monsters and
    /// townsfolk through Sheet and for pets through Pet.
    /// </summary>
    static readonly Act[] Deeds = [Act.Stand, Act.Walk, Act.Slash];

    /// <summary>Seven animations: dead, then standing, walking and striking, each from behind and from the front.</summary>
    static SheetArt Sheet(string folder, int id, SKRect reach, Action<Brush> dead, Action<Brush, bool, Motion, int> paint)
    {
        var sheet = new SheetArt(folder, id.ToString(), id.ToString());
        // The dead animation goes in first and has a single cel. Its painter gets nothing but the
        // brush, so it has to choose its own pose.
        sheet.Animation(new Cel(9, new Piece(sheet.Picture("dead", reach, (brush, _) => dead(brush)))));
        // Deed by deed, from behind and then from the front. Swapping the loops or the two
        // booleans would keep seven animations but change which position holds which.
        foreach (var act in Deeds)
            foreach (var away in new[] { true, false })
                sheet.Animation([.. Enumerable.Range(0, Pose.Frames(act)).Select(frame =>
                {
                    // Progress through the cycle, from 0 up to but not including 1: four frames
                    // give 0, 0.25, 0.5 and 0.75. Since 1 would look like 0 again, a looped
                    // animation doesn't stutter. The cast keeps the division from being rounded
                    // down to 0.
                    var motion = new Motion(act, frame / (float)Pose.Frames(act));
                    // The deed, view and frame together form the picture's key, so no two frames
                    // of a sheet share one.
                    return new Cel(Pose.Delay(act), new Piece(sheet.Picture((act, away, frame), reach, (brush, _) => paint(brush, away, motion, frame))));
                })]);
        return sheet;
    }

    /// <summary>
    /// The canvas scales with the person: at 1.25 it runs from -50 to 50 across and from -77.5 to
    /// 15 in height. Pose.Of wants the whole frame number and not the fraction in Motion, which is
    /// why Sheet hands its painter both.
    /// </summary>
    static SheetArt People(string folder, int id, Person person)
    {
        var s = person.Scale;
        return Sheet(folder, id, new(-40 * s, -62 * s, 40 * s, 12 * s), brush => PersonArt.Fallen(brush, person),
            (brush, away, motion, frame) => PersonArt.Paint(brush, person, Pose.Of(motion.Act, away ? View.Back : View.Front, frame)));
    }

    /// <summary>Beasts show their right side when they come and their left side when they go.</summary>
    static SheetArt Beasts(string folder, int id, Beast beast)
    {
        // An estimate from the proportions, rounded up, with room on either side for head and tail
        // because the beast may be mirrored. Length 10, Body 5, Head 6, Leg 8 and Neck 3 give a
        // width of 42 each way and a height of 46.4, so 47.
        float wide = MathF.Ceiling(beast.Length + beast.Body * 4 + beast.Head * 2), tall = MathF.Ceiling(beast.Leg + beast.Body * 3 + beast.Neck + beast.Head * 3.4f);
        return Sheet(folder, id, new(-wide, -tall, wide, 10), brush => BeastArt.Dead(brush, beast), (brush, away, motion, _) =>
        {
            // BeastArt is always asked for the right side here; the x scale of -1 makes the left
            // side out of it.
            using var turned = brush.Turned(0, 0, 0, away ? -1 : 1, 1);
            BeastArt.Paint(brush, beast, View.Right, motion);
        });
    }

    /// <summary>
    /// Several of these serve more than one sheet. Wolf is the base of monster 34, Tiger of 63 and
    /// Deer of 41, and Deer is also a mount, so a new proportion or colour shows up there too
    /// unless the copy overrides it. A Saddle is set on the four that are ridden.
    /// </summary>
    static readonly Beast
        Rabbit = new(4.6f, 4.4f, 3, 4.6f, Tone.Hex(0xC9A27E), White) { Ears = Ears.Long, Tail = Tail.Short, Snout = 0.1f, Neck = 1, Horn = Amber },
        Wolf = new(9.5f, 5.4f, 8.5f, 5.4f, Tone.Hex(0x8B929C), Tone.Hex(0xDADDE0)) { Ears = Ears.Pointed, Tail = Tail.Bushy, Snout = 0.8f, Eyes = Amber, Neck = 3 },
        Tiger = new(13, 7.6f, 8.5f, 7.4f, Tone.Hex(0xE39A4A), White)
        {
            Ears = Ears.Round,
            Tail = Tail.Cat,
            Snout = 0.4f,
            Stripes = Tone.Hex(0x3F2C2E),
            Eyes = Moss.Light(0.3f),
            Neck = 2.4f
        },
        Horse = new(12.5f, 6.4f, 14, 5.8f, Tone.Hex(0xF0EDE6), White) { Ears = Ears.Upright, Tail = Tail.Hair, Snout = 1, Mane = Tone.Hex(0xC9B59A), Neck = 11, Saddle = Lacquer },
        SnowTiger = new(14, 7.4f, 13, 8, Tone.Hex(0xEDF2F7), White)
        {
            Ears = Ears.Round,
            Tail = Tail.Cat,
            Snout = 0.4f,
            Stripes = Tone.Hex(0x5B6B86),
            Eyes = Azure.Light(0.3f),
            Neck = 4,
            Saddle = Azure,
            Glow = Ice
        },
        Deer = new(12, 6, 14.5f, 5.4f, Tone.Hex(0xC98F5C), Tone.Hex(0xF6E7CE))
        {
            Ears = Ears.Small,
            Tail = Tail.Short,
            Snout = 0.7f,
            Horn = Gold,
            Antlers = true,
            Neck = 11,
            Saddle = DeepJade,
            Glow = Jade.Light(0.4f)
        },
        GhostWolf = new(14, 7.2f, 13, 7.6f, Tone.Hex(0x4B4568), Tone.Hex(0x8D86B4))
        {
            Ears = Ears.Pointed,
            Tail = Tail.Bushy,
            Snout = 0.8f,
            Eyes = Tone.Hex(0xC58CFF),
            Neck = 5,
            Mane = Violet,
            Saddle = Night,
            Glow = Violet
        };

    /// <summary>
    /// Yields the first thirteen sheets and then everything Wilds passes on. Each enumeration runs
    /// the builders again and makes new sheets, so a caller that needs them twice should keep the
    /// result.
    /// </summary>
    public static IEnumerable<SheetArt> Monsters()
    {
        yield return Beasts(ArtFolder.Monster, 1, Rabbit);
        yield return Beasts(ArtFolder.Monster, 2, Wolf);
        // The dead monkey is the standing one, in duller colours and laid on its side by Lying.
        yield return Sheet(ArtFolder.Monster, 3, new(-30, -48, 30, 8), Lying(8, 3, brush => CreatureArt.Monkey(brush, Clay, Skin, false, new(Act.Stand, 0))),
            (brush, away, motion, _) => CreatureArt.Monkey(brush, Tone.Hex(0xA87B4C), Skin, away, motion));
        yield return Beasts(ArtFolder.Monster, 4, Tiger);
        yield return Sheet(ArtFolder.Monster, 5, new(-26, -36, 28, 8), brush =>
        {
            // Wider and about half as high, the standing toad passes for a flattened one.
            using var _ = brush.Turned(0, 0, 0, 1.1f, 0.55f);
            CreatureArt.Toad(brush, Violet.Shade(0.2f), false, new(Act.Stand, 0));
        }, (brush, away, motion, _) => CreatureArt.Toad(brush, Violet, away, motion));
        yield return Sheet(ArtFolder.Monster, 6, new(-36, -50, 36, 8), brush =>
        {
            // Squeezed toward the ground and moved down by 10, since a flying creature is painted
            // above its origin.
            using var _ = brush.Turned(0, 10, 0, 1, 0.6f);
            CreatureArt.Winged(brush, 11, Night, Tone.Hex(0x6A4A78), Cinnabar, true, View.Front, new(Act.Stand, 0.25f));
        }, (brush, away, motion, _) => CreatureArt.Winged(brush, 12, Night.Light(0.1f), Tone.Hex(0x7A4F86), Cinnabar, true, away ? View.Back : View.Front, motion));
        yield return People(ArtFolder.Monster, 7, Zombie);
        yield return Fire(8, 44, Palette.Flame);
        yield return Stone(9, Tone.Hex(0x8A94A4), Tone.Hex(0x6FD3F2));
        yield return Bird(10, 23, Azure, Tone.Hex(0x3A5A9C), Amber, Tone.Hex(0x8FE0FF));
        yield return People(ArtFolder.Monster, 11, Skeleton);
        yield return People(ArtFolder.Monster, 12, Guardian);
        yield return People(ArtFolder.Monster, 13, King);
        foreach (var sheet in Wilds()) yield return sheet;
    }

    /// <summary>
    /// Makes a painter for a dead creature out of one for a standing creature, by tipping it over
    /// almost a quarter turn. The offsets move the tipped figure back over its shadow: 8 and 3
    /// become 12.8 to the right and 6 up.
    /// </summary>
    static Action<Brush> Lying(float x, float y, Action<Brush> paint) => brush =>
    {
        // The shadow comes before the turn, so it stays flat on the ground while the body is
        // tipped.
        brush.Contact(0, 0, 16, 5);
        using var _ = brush.Turned(x * 1.6f, -y * 2, -88, 0.9f);
        paint(brush);
    };

    /// <summary>
    /// Must stand above Zombie, whose Skin is copied from it while the static fields are being set.
    /// </summary>
    static readonly SKColor Pale = Tone.Hex(0x9FB8B4);

    static readonly Person Zombie = new(new(Cut.Robe, Tone.Hex(0x3C4A66), Tone.Hex(0x2E3248), Tone.Hex(0xB0863C), 1), new(Hair, Ink, false))
    {
        Skin = Pale,
        Eyes = Cinnabar,
        Head = (brush, pose) =>
        {
            // Face, hair from behind, then the three parts of the hat, each covering the edge of
            // the one before. The paper comes last because it hangs over hat and face.
            HeadArt.Paint(brush, pose.View, pose.Striking, Pale, Cinnabar);
            if (pose.View == View.Back) HairArt.Paint(brush, View.Back, new(Ink, Lacquer, false), pose.Sway);
            brush.Form(Shape.Smooth(-7.4f, -2.6f, -6.4f, -6.8f, 0, -8.6f, 6.4f, -6.8f, 7.4f, -2.6f, 0, -1), Tone.Hex(0x2E3248), 0.9f);
            brush.Form(Shape.Smooth(-5, -7, -4.4f, -11.5f, 0, -13, 4.4f, -11.5f, 5, -7, 0, -6), Tone.Hex(0x8C2F34), 1);
            brush.Form(Shape.Oval(0, -13.2f, 1.3f, 1.2f), Gold, 1, 0.3f);
            if (pose.View == View.Back) return;
            // The paper charm that holds it.
            brush.Form(Shape.Polygon(-1.9f, -5, 1.9f, -5, 1.7f + pose.Sway, 4, -1.7f + pose.Sway, 4), Amber, 0.3f, 0.3f);
            // The last point of the writing moves by Sway, as do the lower corners of the paper,
            // so the strokes stay on it while it swings from a fixed upper edge.
            brush.Stroke(Shape.Line(0, -4, 0.6f, -2, -0.7f, 0, 0.5f + pose.Sway, 2.6f), Lacquer, 0.7f);
        },
    };

    /// <summary>
    /// Ribs runs as the Extra of this person and opens the coat; Skull replaces the head, without a
    /// crown.
    /// </summary>
    static readonly Person Skeleton = new(new(Cut.Plate, Tone.Hex(0x4A4450), Ink, Bronze), new(Hair, Ink, false))
    {
        Skin = Bone,
        Trousers = Bone.Shade(0.12f),
        Weapon = new(WeaponKind.Kiem, 0, Iron),
        Extra = Ribs,
        Head = (brush, pose) => Skull(brush, pose, Tone.Hex(0x8FF0C8), false),
    };

    /// <summary>
    /// Also the base of monster 43. The colours inside Head are written out and not read from Glow,
    /// so a copy with another Glow keeps this helmet trim and these eyes unless it gets a Head of
    /// its own.
    /// </summary>
    static readonly Person Guardian = new(new(Cut.Plate, Tone.Hex(0x4A7A84), Night, Tone.Hex(0x9AF0DC), 2), new(Hair, Ink, false))
    {
        Floats = true,
        Glow = Tone.Hex(0x7FE8D0),
        Skin = Tone.Hex(0x1A2438),
        Scale = 1.25f,
        Weapon = new(WeaponKind.Thuong, 2, Tone.Hex(0x7FE8D0)),
        Head = (brush, pose) =>
        {
            // A dark ball fills the helmet before it is painted, so there is no gap where a head
            // would be.
            brush.Flat(Shape.Oval(0, 0, 6, 6), Tone.Hex(0x1A2438));
            HatArt.Paint(brush, pose.View, new(HatKind.Helmet, 3, Tone.Hex(0x7FE8D0), Bronze), 0, bare: true);
            if (pose.View == View.Back)
            {
                // From behind, mail hides the opening and the callback ends; no eyes may show
                // through.
                NeckGuard(brush, Iron);
                return;
            }

            // The dark face goes over the helmet's lower edge, and the glowing eyes go on last so
            // that nothing dims them.
            brush.Flat(Shape.Smooth(-5, -1.6f, 5, -1.6f, 4.6f, 3, 0, 5.6f, -4.6f, 3), Tone.Hex(0x1A2438));
            Embers(brush, Tone.Hex(0x7FE8D0));
        },
    };

    /// <summary>
    /// At a scale of 2.1 the canvas from People reaches 84 to either side and 130.2 upward.
    /// </summary>
    static readonly Person King = new(new(Cut.Plate, Tone.Hex(0x4A2A4E), Ink, Tone.Hex(0x9ADF8A), 4), new(Hair, Ink, false))
    {
        Glow = Tone.Hex(0x78E08A),
        Scale = 2.1f,
        Skin = Bone,
        Trousers = Bone.Shade(0.2f),
        Weapon = new(WeaponKind.Chuy, 4, Tone.Hex(0x8FF0A0)),
        Head = (brush, pose) => Skull(brush, pose, Tone.Hex(0x8FF0A0), true),
    };

    /// <summary>Mail that hangs from a helmet over the nape.</summary>
    static void NeckGuard(Brush brush, SKColor metal)
    {
        // One shape serves twice, as the filled plate and as the clip for the rings.
        var guard = Shape.Polygon(-6.8f, -2.4f, 0, -4, 6.8f, -2.4f, 6.2f, 5.6f, 0, 7.4f, -6.2f, 5.6f);
        brush.Form(guard, metal, 1);
        // Keeps the ring strokes inside the plate; the rows run past its slanted edges and would
        // stick out without this.
        using var _ = brush.Inside(guard);
        // Odd rows start one unit further right, half the spacing of 2, so the links interlock:
        // row 0 has eight, from -7 to 7, and row 1 has seven, from -6 to 6.
        for (var row = 0; row < 5; row++)
            for (var x = -7 + row % 2; x < 8; x += 2)
                brush.Stroke(Shape.Line(x - 1, -1.8f + row * 1.9f, x, -0.7f + row * 1.9f, x + 1, -1.8f + row * 1.9f), metal.Shade(0.55f).Fade(0.8f), 0.45f);
    }

    /// <summary>
    /// Paints a skull around the head's origin, from behind or from the front, with no side view of
    /// its own. The crown is added after either branch, so it sits on top in both.
    /// </summary>
    static void Skull(Brush brush, Pose pose, SKColor eyes, bool crowned)
    {
        if (pose.View == View.Back)
        {
            // The neck, the corners of the jaw, and the round back of the head with a crack.
            for (var i = 0; i < 3; i++) brush.Form(Shape.Box(-1.7f, 4 + i * 1.9f, 3.4f, 1.9f, 0.8f), Bone.Shade(0.15f), 1, 0.35f);
            // The jaw goes over the neck, and the round skull painted next covers its upper edge.
            brush.Form(Shape.Smooth(-4.4f, 1, 4.4f, 1, 3.6f, 5.8f, 0, 4.6f, -3.6f, 5.8f), Bone.Shade(0.25f), 0.8f, 0.35f);
            brush.Form(Shape.Smooth(-6.4f, -1.4f, -5.4f, -5.6f, 0, -7.4f, 5.4f, -5.6f, 6.4f, -1.4f, 4.6f, 2.8f, 0, 4.4f, -4.6f, 2.8f), Bone, 1.2f);
            brush.Stroke(Shape.Line(3.4f, -4, 2, -2.6f, 2.7f, -1.4f, 1.2f, 0.2f, 1.5f, 1.6f), Tone.Hex(0x6A5A50), 0.5f);
        }
        else
        {
            // Large holes and few teeth, which are still there when the world is drawn at half its size.
            var dark = Tone.Hex(0x2A2230);
            // The lower jaw comes first, so that the skull overlaps it and the two look hinged.
            brush.Form(Shape.Smooth(-3.9f, 2, 3.9f, 2, 3.6f, 7, 0, 7.8f, -3.6f, 7), Bone.Shade(0.12f), 1);
            brush.Form(Shape.Smooth(-6.6f, -1.4f, -5.6f, -6, 0, -8, 5.6f, -6, 6.6f, -1.4f, 5.2f, 2.6f, 3, 3.8f, -3, 3.8f, -5.2f, 2.6f), Bone, 1.1f);
            // Each socket is built from dark to bright: the hole, a soft glow in it, then a small
            // bright point. Another order would bury the light.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                brush.Flat(Shape.Smooth(side * 0.9f, -0.6f, side * 2.8f, -2.5f, side * 4.9f, -1.2f, side * 4.5f, 1.5f, side * 2.2f, 1.7f), dark);
                brush.Radial(side * 2.8f, -0.2f, 1.6f, 1.6f, eyes.Fade(0.8f));
                brush.Dot(side * 2.8f, -0.2f, 0.5f, eyes.Light(0.6f));
            }

            brush.Flat(Shape.Polygon(0, 1.4f, 1, 3.1f, -1, 3.1f), dark);
            brush.Flat(Shape.Box(-3, 4, 6, 2.5f, 0.6f), dark);
            // Three teeth, 1.4 wide with gaps of 0.5, from -2.6 to 2.6 in a mouth that is 6 wide.
            // They are 1.9 high against its 2.5, which leaves a dark strip below them.
            for (var i = -1; i <= 1; i++) brush.Flat(Shape.Box(i * 1.9f - 0.7f, 4, 1.4f, 1.9f, 0.3f), White);
        }

        if (crowned) HatCrown(brush);
    }

    /// <summary>Ribs and a breastbone, or a spine, in the dark of an open coat.</summary>
    static void Ribs(Brush brush, Pose pose)
    {
        // Moves the origin to the chest, so the ribs follow the body through the frames. There is
        // no check of the view: the same bones do for breast and back.
        using var _ = brush.Turned(pose.Chest.X, pose.Chest.Y);
        brush.Form(Shape.Smooth(-4.4f, 0.2f, 0, -0.6f, 4.4f, 0.2f, 4, 5.4f, 0, 7.4f, -4, 5.4f), Ink, 0.6f);
        // Three ribs, 2 apart, each 0.3 narrower on either side than the one above: half widths of
        // 3.6, 3.3 and 3. The bone down the middle is painted afterwards and covers where they
        // meet.
        for (var row = 0; row < 3; row++)
            brush.Stroke(Shape.Line(-3.6f + row * 0.3f, 2.1f + row * 2, 0, 1.1f + row * 2, 3.6f - row * 0.3f, 2.1f + row * 2), Bone, 1.1f);
        brush.Stroke(new(0, 0.4f), new(0, 6.4f), Bone, 1.2f);
    }

    /// <summary>
    /// Shared by the crowned skull and the starry head of monster 78. It paints around the head's
    /// origin, so call it under the head's transform and after the head.
    /// </summary>
    static void HatCrown(Brush brush)
    {
        brush.Form(Shape.Polygon(-6.4f, -3.4f, -8.4f, -11, -4.4f, -8, -2.6f, -13, 0, -8.6f, 2.6f, -13, 4.4f, -8, 8.4f, -11, 6.4f, -3.4f), Gold, 1);
        foreach (var x in (ReadOnlySpan<float>)[-4, 0, 4])
            brush.Form(Shape.Oval(x, -5.6f, 1.1f, 1.2f), x == 0 ? Cinnabar : Jade, 1.1f, 0.25f);
    }

    /// <summary>
    /// Eyes without a face: a wide faded glow and a small, much lighter point, mirrored by the sign
    /// of side. They need a dark ground painted beforehand.
    /// </summary>
    static void Embers(Brush brush, SKColor color)
    {
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Radial(side * 2.7f, 0.2f, 3, 3, color.Fade(0.85f));
            brush.Dot(side * 2.7f, 0.2f, 0.8f, color.Light(0.8f));
        }
    }

    /// <summary>
    /// Yields five groups in turn: the two cities in pairs, two single people, those in the snow,
    /// then HeavenlyFolk and Nomads. The local painters are delegates, so they can be shared
    /// between people and added together.
    /// </summary>
    public static IEnumerable<SheetArt> Townspeople()
    {
        // Top and waist follow the pose, but the hem stays at -7.5, so the apron stretches and
        // shortens as the body moves.
        var apron = (Brush brush, Pose pose) =>
        {
            if (pose.View == View.Front)
                brush.Form(Shape.Smooth(-3.4f, pose.Chest.Y + 3, 3.4f, pose.Chest.Y + 3, 4.6f, pose.Hip.Y, 4.2f, -7.5f, -4.2f, -7.5f, -4.6f, pose.Hip.Y),
                    Tone.Hex(0x6A4A3A), 0.9f, 0.35f);
        };
        var scroll = (Brush brush, Pose pose) =>
        {
            if (pose.View == View.Back) return;
            // Puts the origin at pose.Off and tilts by 22 degrees, so paper and band can be drawn
            // upright around zero and still lean as one.
            using var _ = brush.Turned(pose.Off.X, pose.Off.Y, -22, 1);
            brush.Form(Shape.Box(-1.4f, -6, 2.8f, 12, 1), Paper, 1, 0.35f);
            brush.Form(Shape.Box(-1.8f, -0.9f, 3.6f, 1.8f, 0.4f), Lacquer, 0.9f, 0.25f);
        };
        SKColor grey = Tone.Hex(0xD8D6D2), black = Hair;
        HairStyle Man(SKColor color, SKColor ribbon) => new(color, ribbon, false);
        HairStyle Lady(SKColor color, SKColor ribbon) => new(color, ribbon, true);
        // The position in this list decides the numbers: index i becomes sheet i + 1 here and i +
        // 21 in the other city. Inserting in the middle renumbers everyone after it and shifts the
        // indexes 2 and 9 used below, and a fourteenth entry would take 34, which is in use
        // further down.
        Person[] people =
        [
            new(new(Cut.Robe, Tone.Hex(0x9A7B54), White, Straw, 1), Man(grey, Clay)) { Beard = grey, Weapon = new(WeaponKind.Truong, 0, Wood.Light(0.2f)) },
            new(new(Cut.Robe, Tone.Hex(0x7FB59A), White, DeepJade, 1), Man(grey, Jade)) { Beard = grey, Extra = Gourd },
            new(new(Cut.Jacket, Tone.Hex(0xA8623E), Iron, DarkWood), Man(black, Lacquer)) { Weapon = new(WeaponKind.Chuy, 0, Iron), Extra = apron, Beard = black },
            new(new(Cut.Robe, Tone.Hex(0xC77A93), White, Gold, 1), Lady(black, Amber)),
            new(new(Cut.Robe, Tone.Hex(0xC68A3C), White, Lacquer, 2), Man(black, Gold)) { Hat = new(HatKind.Band, 2, Lacquer, Gold) },
            new(new(Cut.Tunic, Tone.Hex(0x5F7A98), White, Straw, 1), Man(black, Azure)) { Extra = scroll },
            new(new(Cut.Robe, Tone.Hex(0x5C8C8A), White, Amber, 2), Lady(Tone.Hex(0x5A3A30), Flame)) { Hat = new(HatKind.Crown, 1, Flame, Gold) },
            new(new(Cut.Plate, Tone.Hex(0xA03C34), Night, Gold, 2), Man(black, Lacquer)) { Hat = new(HatKind.Helmet, 2, Lacquer, Gold), Weapon = new(WeaponKind.Thuong, 1,
                Lacquer) },
            new(new(Cut.Robe, White, Azure, Azure, 2), Man(black, Azure)) { Extra = scroll, Weapon = new(WeaponKind.Quat, 0, Azure) },
            new(new(Cut.Plate, Tone.Hex(0xB53A30), Night, Gold, 4), Man(black, Gold)) { Hat = new(HatKind.Crown, 4, Cinnabar, Gold), Beard = black,
                Weapon = new(WeaponKind.Kiem, 3, Flame) },
            new(new(Cut.Robe, Tone.Hex(0x3F6E96), White, White, 3), Man(grey, Azure)) { Beard = grey, Weapon = new(WeaponKind.Kiem, 2, Jade) },
            new(new(Cut.Tunic, Tone.Hex(0xE08A6A), White, Jade, 1), Lady(Tone.Hex(0x4A2E2A), Plum)),
            new(new(Cut.Jacket, Tone.Hex(0x7A7A48), Straw, DarkWood, 1), Man(black, Moss)) { Hat = new(HatKind.Straw, 0, Lacquer, Straw), Weapon = new(WeaponKind.Cung, 0, Wood) },
        ];
        // Dark returns a copy, so people stays as it was. The spread makes a real array, which is
        // needed because index 9 is replaced next, before anything is yielded.
        Person[] others = [.. people.Select(Dark)];
        // The other city's lord is a lady.
        others[9] = others[9] with
        {
            Attire = new(Cut.Robe, Tone.Hex(0x4A2A5C), Tone.Hex(0xD8C0E8), Cinnabar, 4),
            Hair = Lady(Tone.Hex(0x2E2038), Cinnabar),
            Hat = new(HatKind.Crown, 4, Cinnabar, Tone.Hex(0xB07AE0)),
            Beard = null,
        };
        // Gives 1 to 13 and 21 to 33, each person followed by the counterpart.
        for (var i = 0; i < people.Length; i++)
        {
            yield return People(ArtFolder.Npc, i + 1, people[i]);
            yield return People(ArtFolder.Npc, i + 21, others[i]);
        }

        // The nested with copies the attire too, so the smith who is sheet 23 keeps both sleeves
        // while this copy loses one.
        yield return People(ArtFolder.Npc, 44, others[2] with { Attire = others[2].Attire with { EmptySleeve = true } });
        // Not run through Dark, though skin and eyes repeat the values Dark uses; change them in
        // both places to keep the likeness.
        yield return People(ArtFolder.Npc, 45, new(new(Cut.Robe, Tone.Hex(0x3E3658), Tone.Hex(0xC8BCD8), Tone.Hex(0x8C6AB8), 2), Lady(Tone.Hex(0xB4A8C4), Tone.Hex(0xB07AE0)))
        {
            Skin = Tone.Hex(0xE2C8C4),
            Eyes = Tone.Hex(0x9A3FC0),
            Weapon = new(WeaponKind.Quat, 0, Violet),
            Extra = scroll,
        });

        // The people in the snow come from both sides, and some no longer say from which.
        SKColor straw = Tone.Hex(0xD8C4A4), lilac = Tone.Hex(0xBFB4CC);
        (int Id, Person Person)[] snowbound =
        [
            (34, new(new(Cut.Jacket, Tone.Hex(0x4E6E84), White, Straw, 1), Man(grey, Azure)) { Beard = grey, Hat = new(HatKind.Straw, 0, Azure, Straw), Extra = Furs(straw) }),
            (35, new(new(Cut.Robe, Tone.Hex(0x6E5C9C), White, Frost, 3), Lady(Tone.Hex(0x3A3450), Frost)) { Extra = scroll + Furs(White) }),
            (36, new(new(Cut.Tunic, Tone.Hex(0xD8604C), White, White, 1), Lady(Tone.Hex(0x5A3A2E), Amber)) { Scale = 0.74f, Extra = Furs(White) }),
            (37, new(new(Cut.Tunic, Tone.Hex(0x6C7CB4), White, White, 1), Man(Tone.Hex(0x5A3A2E), Lacquer)) { Scale = 0.8f, Extra = Furs(straw) }),
            (38, new(new(Cut.Tunic, Tone.Hex(0xB08A4E), White, Lacquer, 1), Man(grey, Lacquer)) { Beard = grey, Extra = Umbrella }),
            (41, new(new(Cut.Robe, Tone.Hex(0x9C4A40), White, Paper, 2), Lady(grey, Lacquer)) { Weapon = new(WeaponKind.Truong, 0, Flame), Extra = Furs(White) }),
            (42, new(new(Cut.Robe, Tone.Hex(0x5E8C86), White, White, 1), Man(black, Jade)) { Beard = black, Extra = Gourd + Furs(straw) }),
            (43, new(new(Cut.Jacket, Tone.Hex(0x5A4A78), Iron, White, 1), Man(Frost, Violet)) { Beard = Frost, Weapon = new(WeaponKind.Chuy, 1, Frost), Extra = apron + Furs(lilac) }),
        ];
        // These numbers are written out because they have gaps: 34 to 38, then 41 to 43. Where an
        // Extra is a sum, its parts paint from left to right, so the fur collar listed last lies
        // over the scroll, gourd or apron.
        foreach (var (id, person) in snowbound) yield return People(ArtFolder.Npc, id, person);

        foreach (var sheet in HeavenlyFolk()) yield return sheet;

        foreach (var sheet in Nomads()) yield return sheet;
    }

    /// <summary>Of red oiled paper, on a handle of iron, and struck by lightning twice already.</summary>
    static void Umbrella(Brush brush, Pose pose)
    {
        // The handle stands straight above pose.Off, and the top is 15 above the head, so the
        // umbrella rises and sinks with both.
        var (x, top) = (pose.Off.X, pose.Head.Y - 15);
        brush.Stroke(new Vector2(x, pose.Off.Y + 4), new Vector2(x, top), Iron, 1.3f);
        // From here on zero is the top of the handle, and the canopy hangs from it. The handle
        // itself was painted before, so its upper end is hidden.
        using var _ = brush.Turned(x, top);
        brush.Form(Shape.Smooth(-17, 6, -14, -1, -7, -5.4f, 0, -7.4f, 7, -5.4f, 14, -1, 17, 6, 11, 4, 5.6f, 6.4f, 0, 4.4f, -5.6f, 6.4f, -11, 4), Lacquer, 1.1f, 0.3f);
        foreach (var rib in (ReadOnlySpan<float>)[-5.6f, 5.6f]) brush.Stroke(new Vector2(0, -7), new Vector2(rib, 6), Lacquer.Shade(0.3f), 0.7f);
        // A dark spot with a smaller glowing one inside leaves a scorched rim of 0.8 around each
        // hole.
        foreach (var (hole, y) in (ReadOnlySpan<(float, float)>)[(-9.5f, 0.6f), (9, 1.4f)])
        {
            brush.Dot(hole, y, 1.9f, DarkWood);
            brush.Dot(hole, y, 1.1f, Flame);
        }

        brush.Form(Shape.Oval(0, -8, 1.2f, 1.6f), Iron, 0.9f, 0.25f);
    }

    /// <summary>A thick collar of fur.</summary>
    static Action<Brush, Pose> Furs(SKColor fur) => (brush, pose) =>
    {
        // Nine tufts run from -1 to 1 across the neck and sag in the middle: at the front the ends
        // hang 8.4 below the head point and the middle one 11, from behind 10. Every second tuft
        // is lighter, so they can be told apart.
        for (var i = 0; i < 9; i++)
        {
            float across = (i - 4) / 4f, hang = pose.View == View.Back ? 1.6f : 2.6f;
            brush.Form(Shape.Oval(pose.Head.X + across * 7.2f, pose.Head.Y + 8.4f + hang * (1 - across * across), 2.5f, 2.3f), fur.Light(i % 2 * 0.12f), 0.9f, 0.3f);
        }
    };

    /// <summary>The same person on the side of Ma Tông: cloth dipped in violet night, pale skin, strange eyes.</summary>
    static Person Dark(Person person)
    {
        // Darkens first and then mixes in half violet, so the colours draw together but light
        // cloth stays lighter than dark.
        SKColor Dip(SKColor c) => Tone.Mix(c.Shade(0.3f), Tone.Hex(0x4A3470), 0.5f);
        var attire = person.Attire;
        // What isn't named here carries over unchanged: Beard, Extra, Scale and the cut of the
        // clothes among them. A missing hat or weapon stays null, and an existing one keeps its
        // kind and is merely recoloured.
        return person with
        {
            Attire = attire with { Main = Dip(attire.Main), Under = Dip(attire.Under), Trim = Tone.Mix(attire.Trim, Tone.Hex(0xB07AE0), 0.6f) },
            Hair = person.Hair with { Color = Tone.Mix(person.Hair.Color, Violet, 0.35f), Ribbon = Tone.Hex(0xB07AE0) },
            Hat = person.Hat is { } hat ? hat with { Main = Dip(hat.Main), Trim = Tone.Hex(0xB07AE0) } : null,
            Weapon = person.Weapon is { } weapon ? weapon with { Hue = Tone.Hex(0xB07AE0) } : null,
            Skin = Tone.Hex(0xE2C8C4),
            Eyes = Tone.Hex(0x9A3FC0),
        };
    }

    /// <summary>
    /// The order of the four animations within each act that Around builds.
    /// </summary>
    static readonly View[] Views = [View.Back, View.Front, View.Left, View.Right];

    /// <summary>Twelve animations: four views, each standing, walking and fighting.</summary>
    static SheetArt Pet(int id, SKRect reach, Action<Brush, View, Motion> paint) => Around(ArtFolder.Pet, id, reach, Deeds, paint);

    /// <summary>
    /// Lays out four animations for every act given, act by act in the order of Views. There is no
    /// dead animation, unlike in Sheet.
    /// </summary>
    static SheetArt Around(string folder, int id, SKRect reach, Act[] acts, Action<Brush, View, Motion> paint)
    {
        var sheet = new SheetArt(folder, id.ToString(), id.ToString());
        foreach (var act in acts)
            foreach (var view in Views)
                sheet.Animation([.. Enumerable.Range(0, Pose.Frames(act)).Select(frame =>
                {
                    // The left side is never painted. It asks for the right side's picture under
                    // the same key and mirrors the piece, so paint has to handle Back, Front and
                    // Right.
                    var shown = view == View.Left ? View.Right : view;
                    var motion = new Motion(act, frame / (float)Pose.Frames(act));
                    return new Cel(Pose.Delay(act), new Piece(sheet.Picture((act, shown, frame), reach, (brush, _) => paint(brush, shown, motion)), Mirrored: view == View.Left));
                })]);
        return sheet;
    }

    /// <summary>
    /// Indexed by species, 0 to 5, which is the number 101 to 106 less 101. The entry of zeros at
    /// index 4 keeps the later ones in place; that species is a bird, and both Pets and Portrait
    /// paint it with Winged before they would read this list.
    /// </summary>
    static readonly Beast[] Young =
    [
        new(4.2f, 4, 3, 4.8f, Tone.Hex(0xEBA655), White) { Ears = Ears.Round, Tail = Tail.Cat, Snout = 0.15f, Stripes = Tone.Hex(0x4A3030), Neck = 1 },
        new(4.2f, 3.6f, 3.2f, 4.6f, Tone.Hex(0xE0703A), White) { Ears = Ears.Pointed, Tail = Tail.Bushy, Snout = 0.4f, Neck = 1 },
        new(4.4f, 3.6f, 2, 3.4f, Tone.Hex(0xC3DC98), Paper) { Ears = Ears.None, Tail = Tail.Lizard, Snout = 0.2f, Shell = Jade.Shade(0.3f), Neck = 0.6f },
        new(6, 3.2f, 2.4f, 4, Tone.Hex(0xB9843C), Amber.Light(0.3f)) { Ears = Ears.None, Tail = Tail.Lizard, Snout = 0.85f, Horn = Bone, Crest = Cinnabar, Whiskers = true, Neck = 2.4f, Eyes = Moss },
        new(0, 0, 0, 0, White, White),
        new(3.8f, 3.8f, 2.6f, 4.2f, Tone.Hex(0xDDF0E2), White) { Ears = Ears.Long, Tail = Tail.Short, Snout = 0.05f, Eyes = Rose, Neck = 1, Glow = Jade.Light(0.5f) },
    ];

    /// <summary>A mount or a young pet standing still, for icons.</summary>
    public static void Portrait(Brush brush, int id)
    {
        // Takes the young pets 101 to 106 and the mounts. Another number below 200 falls outside
        // Young and throws, and an unknown one from 200 up comes out as GhostWolf.
        var motion = new Motion(Act.Stand, 0);
        // Numbers 204 and 105 are wings and a bird, not beasts, so they are sorted out before the
        // general cases below.
        if (id == 204)
        {
            using var _ = brush.Turned(0, 27);
            CreatureArt.Wings(brush, View.Front, false, 0.1f, Palette.Flame);
        }
        else if (id == 105)
            CreatureArt.Winged(brush, 7.5f, White, Tone.Hex(0xB9CCE0), Amber, false, View.Front, motion);
        else if (id < 200) BeastArt.Paint(brush, Young[id - 101], View.Right, motion);
        else
        {
            // Moves the mount down by 22, as its long legs would otherwise lift it too high for an
            // icon.
            using var _ = brush.Turned(0, 22);
            // Clearing Glow on a copy leaves the light out of the icon and doesn't touch the beast
            // used for the sheets.
            BeastArt.Paint(brush, (id switch { 201 => Horse, 202 => SnowTiger, 203 => Deer, 206 => Camel, _ => GhostWolf }) with { Glow = null }, View.Right, motion);
        }
    }

    public static IEnumerable<SheetArt> Pets()
    {
        for (var species = 0; species < 6; species++)
            foreach (var grown in new[] { false, true })
            {
                // Young ones get 101 to 106 and grown ones 111 to 116, and the two stages of a
                // species are yielded one after the other.
                var id = (grown ? 111 : 101) + species;
                if (species == 4)
                {
                    // Declared inside the loop, so the painter below keeps the size of its own
                    // stage. The for variable species is shared by all rounds, so keep it out of
                    // the lambdas and copy what they need first.
                    var size = grown ? 11 : 7.5f;
                    yield return Pet(id, new(-32, -34, 32, 8), (brush, view, motion) => CreatureArt.Winged(brush, size, White, Tone.Hex(0xB9CCE0), Amber, false, view,
                        motion, grown ? Ice : null));
                    continue;
                }

                var beast = Young[species];
                // Body and head grow less than length and legs, which turns a round cub into a
                // lean animal. Neck and Snout are added to and not multiplied, so small values
                // still change: a Neck of 1 becomes 2.6. Glow and Mane are always replaced, so
                // species without an entry lose any they had.
                if (grown)
                    beast = beast with
                    {
                        Length = beast.Length * 1.75f,
                        Body = beast.Body * 1.36f,
                        Leg = beast.Leg * 1.75f,
                        Head = beast.Head * 1.18f,
                        Neck = beast.Neck + 1.6f,
                        Snout = beast.Snout + 0.2f,
                        Glow = species switch { 1 => Flame, 3 => Amber, 5 => Jade.Light(0.4f), _ => null },
                        Mane = species == 1 ? Amber : null,
                    };
                // Both stages share this canvas, so it has to fit the grown one.
                yield return Pet(id, new(-36, -40, 36, 8), (brush, view, motion) => BeastArt.Paint(brush, beast, view, motion));
            }
    }

    public static IEnumerable<SheetArt> Mounts()
    {
        // Two acts in four views make eight animations per mount, on one canvas for all five. The
        // number 204 is left out because it is a pair of wings, built by hand below.
        foreach (var (id, beast) in new[] { (201, Horse), (202, SnowTiger), (203, Deer), (205, GhostWolf), (206, Camel) })
            yield return Around(ArtFolder.Mount, id, new(-50, -62, 50, 10), [Act.RideStand, Act.RideWalk], (brush, view, motion) => BeastArt.Paint(brush, beast, view, motion));

        var wings = new SheetArt(ArtFolder.Mount, "204", "204");
        // Six animations of eight frames: back and front without gliding, then the two sides
        // gliding, then the two sides without. Their order is fixed by this list.
        foreach (var (view, gliding) in new[] { (View.Back, false), (View.Front, false), (View.Left, true), (View.Right, true), (View.Left, false), (View.Right, false) })
            wings.Animation([.. Enumerable.Range(0, 8).Select(frame =>
            {
                // As in Around, left borrows the right side's picture and mirrors it. The gliding
                // flag is part of the key, so the two kinds of side view stay apart.
                var shown = view == View.Left ? View.Right : view;
                return new Cel(1, new Piece(wings.Picture((shown, gliding, frame), new(-52, -72, 52, 10), (brush, _) => CreatureArt.Wings(brush, shown, gliding, frame / 8f,
                    Palette.Flame)), Mirrored: view == View.Left));
            })]);
        yield return wings;
    }
}
