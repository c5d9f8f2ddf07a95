/*
 * Maps skill ids to painters, each an Action<Brush> that draws one sign around the origin, with y
 * growing downwards. The table is filled once, when the type is initialised, but the factory
 * methods only return closures; drawing starts when a caller takes a painter from TryGet and
 * invokes it. Simple shapes take a colour, while Behind, Scaled, Small and Rain wrap other
 * painters and place or shrink what those draw. Each brush.Turned is held in a using, so one
 * shape's placement does not leak into the next. Later shapes cover earlier ones, so the order of
 * calls matters.
 */
using System.Numerics;
using SkiaSharp;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>
/// The sign of each skill, on a tile in the colour of its class. A sign says what the skill does, so that two skills of one
/// class can be told apart at a glance; the flash of the skill glows behind it.
/// </summary>
static class SkillIcons
{
    /// <summary>
    /// These must stand above Signs: static initialisers run in textual order, and the table copies
    /// the colours into closures while it is built. Placed below, they would still be default
    /// colours, which are fully transparent.
    /// </summary>
    static readonly SKColor Blood = Tone.Hex(0xE04A44), Venom = Tone.Hex(0x8FD84A), Frost = Tone.Hex(0xA8E4FF), Breeze = Tone.Hex(0xB8F0D8), Soul = Tone.Hex(0xB79AF0);

    /// <summary>
    /// Entries are set through the indexer, so an id written twice raises no error and keeps the
    /// later sign. Fireball, Dart, Snow and Fan take no arguments besides the brush and are
    /// therefore passed as methods, while the others are called here to make their closures.
    /// </summary>
    static readonly Dictionary<int, Action<Brush>> Signs = new()
    {
        // The sword and the spear.
        [1101] = Behind(Hit(1), Blade(1)),
        [1102] = Shield(Steel),
        [1103] = Behind(Cast(21), Blade(1, turn: 45)),
        [1104] = Roar(Amber),
        [1105] = Heart(Jade),
        [1106] = Behind(Hit(2), Fist(Amber)),
        [1111] = Behind(Cloud(Ice, 4), Blade(1)),
        [1112] = Mountain(Stone),
        [1113] = Behind(Swirl(Breeze), Blade(2)),
        [1114] = Crack(Amber),
        [1115] = Behind(Heart(Azure), Blade(1, turn: 45)),
        [1116] = Bones(Steel),
        [1151] = Behind(Flames(Flame), Drop(Blood)),
        [1152] = Behind(Swirl(Blood), Spear(1)),
        [1153] = Rain(Drop(Blood), 5),
        [1154] = Spear(3),
        [1155] = Behind(Drop(Blood), Scaled(1.15f, IconArt.Fang)),
        [1156] = Behind(Bones(Bone), Spear(1)),

        // The fan and the elements.
        [1201] = Hit(4),
        [1202] = Fireball,
        [1203] = Needles(Frost, 1),
        [1204] = Behind(Cast(27), Fan),
        [1205] = Cast(26),
        [1206] = Behind(Swirl(Frost), Drop(Azure)),
        [1221] = Behind(Hit(8), Cloud(White, -7)),
        [1222] = Behind(Flames(Flame), Heart(Blood)),
        [1223] = Rain(Needles(Frost, 1), 5),
        [1224] = Rain(Fireball, 3),
        [1225] = Swirl(Breeze),
        [1226] = Flames(Amber),
        [1261] = Behind(Chain(Frost), Moon(Frost)),
        [1262] = Behind(Hit(7), Cloud(Venom, 3)),
        [1263] = Needles(Frost, 3),
        [1264] = Behind(Hit(7), Skull(Venom)),
        [1265] = Behind(Snow, Heart(Frost)),
        [1266] = Drop(Venom),

        // The dagger and the bow.
        [1301] = Behind(Hit(3), Dagger(1)),
        [1302] = Behind(Swirl(Breeze), Scaled(0.95f, brush => IconArt.Boot(brush, Wood, Amber))),
        [1303] = Dart,
        [1304] = Hood(Night),
        [1305] = Behind(Dagger(1), Small(6, 6, Drop(Venom))),
        [1306] = Behind(Mark(Blood), Dagger(1)),
        [1331] = Dagger(2),
        [1332] = Behind(Cloud(White, 4), Arrows(1)),
        [1333] = Hit(10),
        [1334] = Arrows(7),
        [1335] = Footprints(Soul),
        [1336] = Eye(Amber),
        [1371] = Rain(Dagger(1), 4),
        [1372] = Behind(Flames(Soul), Arrows(1)),
        [1373] = Moon(Blood),
        [1374] = Behind(Chain(Steel), Arrows(1)),
        [1375] = Behind(Moon(Soul), Eye(Soul)),
        [1376] = Footprints(Amber),

        // The staff: light, life and curses.
        [1401] = Hit(9),
        [1402] = Behind(Cast(27), Cross(Jade)),
        [1403] = Shield(Gold),
        [1404] = Behind(Snow, Drop(Ice)),
        [1405] = Behind(Cast(27), Heart(Gold)),
        [1406] = Behind(Flames(Amber), Scaled(1, brush => IconArt.Feather(brush, Flame))),
        [1441] = Rain(Blossom(Plum), 5),
        [1442] = Hit(8),
        [1443] = Hand(Jade),
        [1444] = Cast(25),
        [1445] = Heart(Rose),
        [1446] = Behind(Hit(9), Cloud(White, 6)),
        [1481] = Beetle(Venom),
        [1482] = Behind(Small(0, -7, Drop(Blood)), Small(0, 3, brush => IconArt.Bowl(brush, Blood, DarkStone))),
        [1483] = Behind(Hit(11), Beetle(Jade)),
        [1484] = Scaled(1, brush => IconArt.Talisman(brush, Lacquer)),
        [1485] = Behind(Shield(DeepJade), Small(0, 0, Drop(Venom))),
        [1486] = Behind(Flames(Soul), Skull(Bone)),

        // The scriptures: gold and mountains, then petals and still water.
        [1801] = Behind(Flames(Gold), Shield(Gold)),
        [1802] = Behind(Cast(22), Roar(Gold)),
        [1803] = Behind(Shield(Gold), Heart(Blood)),
        [1804] = Behind(Snow, Chain(Frost)),
        [1805] = Behind(Swirl(Frost), Moon(White)),
        [1806] = Behind(Cast(27), Eye(Azure)),
        [1807] = Behind(Mountain(Stone), Blade(1, turn: 45)),
        [1808] = Behind(Swirl(Gold), Blade(3)),
        [1809] = Behind(Hit(4), Blossom(Rose)),
        [1810] = Rain(Blossom(Rose), 5),
    };

    /// <summary>Whether the skill has a sign of its own; others show their flash.</summary>
    public static bool TryGet(int skill, out Action<Brush> sign) => Signs.TryGetValue(skill, out sign!);

    /// <summary>
    /// Joins two painters into one, which can itself be passed on to another combinator, because
    /// the result has the same type as its parts.
    /// </summary>
    static Action<Brush> Behind(Action<Brush> back, Action<Brush> front) => brush =>
    {
        // The layer ends with this statement, so 0.72 applies to the back alone and the front is
        // painted at full strength over it.
        using (brush.Layer(0.72f)) back(brush);
        front(brush);
    };

    /// <summary>
    /// Brings a painter made for another size to the size of a sign. The given scale is multiplied
    /// by 0.88, so 1 gives 0.88 and 1.15 gives about 1.01.
    /// </summary>
    static Action<Brush> Scaled(float scale, Action<Brush> paint) => brush =>
    {
        using var _ = brush.Turned(0, 0, 0, scale * 0.88f);
        paint(brush);
    };

    /// <summary>
    /// Moves the painter's origin to x, y and draws it at 0.6 of its size, for a sign that shares
    /// the tile with another.
    /// </summary>
    static Action<Brush> Small(float x, float y, Action<Brush> paint) => brush =>
    {
        using var _ = brush.Turned(x, y, 0, 0.6f);
        paint(brush);
    };

    /// <summary>The same thing many times, falling from the upper right.</summary>
    static Action<Brush> Rain(Action<Brush> thing, int count) => brush =>
    {
        // Three things get a roomier layout of their own. Other counts take the first places of
        // the list of five, so 4 leaves out the lower right one, and a count above five throws at
        // the slice below.
        ReadOnlySpan<(float X, float Y)> places = count == 3 ? [(5, -7), (-6, 0), (5, 8)] : [(-7, -8), (6, -7), (0, 1), (-8, 8), (8, 8)];
        foreach (var (x, y) in places[..count])
        {
            // Three copies have room for 0.52 each, while the fuller layout needs 0.42.
            using var _ = brush.Turned(x, y, 0, count == 3 ? 0.52f : 0.42f);
            thing(brush);
        }
    };

    /// <summary>
    /// Shows a hit effect as a still sign. The id is looked up when the sign is painted, not when
    /// the table is built, so a wrong id shows up only then.
    /// </summary>
    static Action<Brush> Hit(int id) => brush =>
    {
        // Hits 6, 8 and 9 are moved down by 8 to sit in the tile, and 8 and 9 are also drawn
        // smaller than the rest. Hit 6 thus moves but keeps the scale of 0.5.
        using var _ = brush.Turned(0, id is 6 or 8 or 9 ? 8 : 0, 0, id is 8 or 9 ? 0.44f : 0.5f);
        EffectArt.Hits[id](brush, 0.42f);
    };

    /// <summary>
    /// Works like Hit, but on the cast effects: they are moved down by 10, except 22, which stays
    /// in the middle.
    /// </summary>
    static Action<Brush> Cast(int id) => brush =>
    {
        using var _ = brush.Turned(0, id is 22 ? 0 : 10, 0, 0.44f);
        EffectArt.Casts[id](brush, 0.42f);
    };

    /// <summary>Weapons that cross or spread around the middle.</summary>
    static Action<Brush> Weapons(WeaponKind kind, int count, float length, float middle, float turn = 0) => brush =>
    {
        for (var i = 0; i < count; i++)
        {
            // A weapon lies along the x axis, so -45 points it to the upper right. Two weapons
            // stand at -45 and -135 and cross; other counts fan out in steps of 34 degrees, so
            // three stand at -79, -45 and -11. A single one with a turn of 45 lies level.
            using var _ = brush.Turned(0, 0, -45 + turn + (count == 2 ? i * -90 : (i - (count - 1) / 2f) * 34), length);
            // Slides the weapon back along its own length, so that the turn goes around its middle
            // and not its origin. It must follow the turn above, and middle is measured in the
            // weapon's own units, before length scales it.
            using var back = brush.Turned(-middle, 0);
            WeaponArt.Paint(brush, new(kind, 2, Amber));
        }
    };

    /// <summary>
    /// The last number of each of these three is the distance from the weapon's origin to the point
    /// that lies in the middle of the sign; it has to change if the weapon's drawing is shifted
    /// along its length.
    /// </summary>
    static Action<Brush> Blade(int count, float turn = 0) => Weapons(WeaponKind.Kiem, count, 1.05f, 9, turn);
    static Action<Brush> Dagger(int count) => Weapons(WeaponKind.DaoGam, count, 1.7f, 5);
    static Action<Brush> Spear(int count) => Weapons(WeaponKind.Thuong, count, 0.8f, 22);

    static void Fan(Brush brush)
    {
        // Turned by -90 the fan points upwards, and its origin lies 9 below the middle, which
        // leaves the space above for the open leaf.
        using var _ = brush.Turned(0, 9, -90, 1.05f);
        WeaponArt.Paint(brush, new(WeaponKind.Quat, 2, Azure));
    }

    /// <summary>
    /// Draws one arrow slantwise, or several side by side as a spreading volley.
    /// </summary>
    static Action<Brush> Arrows(int count) => brush =>
    {
        for (var i = 0; i < count; i++)
        {
            // Lanes are counted from the middle: seven arrows run from -3 to 3, and a single one
            // has lane 0.
            var lane = i - (count - 1) / 2f;
            // Outer arrows sit lower and lean outwards: lane 3 of seven lies 10.8 to the right,
            // 5.4 down and is turned by 21 degrees. A lone arrow has no lean of its own, hence the
            // fixed 45.
            using var _ = brush.Turned(lane * 3.6f, MathF.Abs(lane) * 1.8f, count == 1 ? 45 : lane * 7, count == 1 ? 1.15f : 0.85f);
            // The wider dark stroke goes first; the narrower one on it leaves a rim of 0.55 on
            // either side.
            brush.Stroke(new Vector2(0, 12), new Vector2(0, -8), Wood.Ink(), 2.4f);
            brush.Stroke(new Vector2(0, 12), new Vector2(0, -8), Straw, 1.3f);
            brush.Form(Shape.Polygon(0, -14, 2.9f, -7, 0, -8.4f, -2.9f, -7), Steel, 1);
            // The side of -1 or 1 mirrors the x values, so one polygon serves both feathers.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Polygon(0, 7, side * 2.8f, 9.6f, side * 2.8f, 13.4f, 0, 11), Lacquer, 0.8f, 0.3f);
        }
    };

    static Action<Brush> Needles(SKColor color, int count) => brush =>
    {
        for (var i = 0; i < count; i++)
        {
            // Needles stand 7 apart around the middle and share one slant, so three lie at -7, 0
            // and 7 and a single one at 0.
            using var _ = brush.Turned((i - (count - 1) / 2f) * 7, 0, 30, 1);
            // The blurred leaf is wider than the solid one over it, 2.6 against 1.7, so that it
            // shows as a glow around the edge.
            brush.Soft(Shape.Leaf(new(0, 13), new(0, -14), 2.6f), color.Fade(0.8f), 1.6f);
            brush.Form(Shape.Leaf(new(0, 13), new(0, -14), 1.7f), color, 0.9f, 0.35f);
            brush.Stroke(new Vector2(-0.4f, 8), new Vector2(-0.2f, -9), SKColors.White, 0.7f);
        }
    };

    static Action<Brush> Shield(SKColor metal) => brush =>
    {
        // The points given twice are the two upper corners and the lower tip, the sharp places of
        // the outline. The line below follows the same points further in, so a change of shape has
        // to be made in both.
        brush.Form(Shape.Smooth(-11, -10, -11, -10, 0, -13, 11, -10, 11, -10, 10, 3, 0, 13.6f, 0, 13.6f, -10, 3), metal, 1.2f, 0.5f);
        brush.Stroke(Shape.Smooth(-8, -7.4f, -8, -7.4f, 0, -9.8f, 8, -7.4f, 8, -7.4f, 7.2f, 2, 0, 10, 0, 10, -7.2f, 2), metal.Shade(0.45f), 1);
        brush.Form(Shape.Oval(0, -0.4f, 3.6f, 3.6f), metal.Light(0.35f), 1.2f, 0.4f);
    };

    static Action<Brush> Heart(SKColor color) => brush =>
    {
        // This light reaches 16 to the side and the heart only 11.4, so it shows as a halo;
        // painted later it would veil the heart.
        brush.Radial(0, 0, 16, 15, color.Light(0.4f).Fade(0.6f));
        // The cleft at the top and the tip at the bottom are given twice to keep them sharp
        // between the round lobes. The left half repeats the right with negated x values in
        // reverse order.
        brush.Form(Shape.Smooth(0, -6.4f, 0, -6.4f, 5, -11, 11, -8.6f, 11.4f, -2, 6.4f, 5.4f, 0, 11.6f, 0, 11.6f, -6.4f, 5.4f, -11.4f, -2, -11, -8.6f, -5, -11), color, 1.2f, 0.5f);
        brush.Radial(-5.4f, -5.6f, 3, 2.6f, SKColors.White.Fade(0.85f));
    };

    static Action<Brush> Drop(SKColor color) => brush =>
    {
        brush.Radial(0, 2, 14, 14, color.Light(0.2f).Fade(0.55f));
        // Only the tip is given twice; the round belly below it has single points.
        brush.Form(Shape.Smooth(0, -13, 0, -13, 5, -4, 8.6f, 3.4f, 6, 10.4f, 0, 12.6f, -6, 10.4f, -8.6f, 3.4f, -5, -4), color, 1.2f, 0.5f);
        brush.Radial(-3.4f, 4, 2.2f, 3.4f, SKColors.White.Fade(0.85f));
    };

    static Action<Brush> Eye(SKColor iris) => brush =>
    {
        brush.Radial(0, 0, 17, 13, iris.Fade(0.55f));
        // Kept in a variable because the same outline is both painted and used as the clip for the
        // iris. Its two corners are given twice.
        var eye = Shape.Smooth(-14, 0, -14, 0, -7, -7, 0, -8.6f, 7, -7, 14, 0, 14, 0, 7, 6, 0, 7.4f, -7, 6);
        brush.Form(eye, White, 0.6f, 0.7f);
        // The clip keeps iris and pupil within the lids.
        using (brush.Inside(eye))
        {
            brush.Form(Shape.Oval(0, -0.6f, 6.6f, 6.6f), iris, 1, 0.5f);
            brush.Flat(Shape.Leaf(new(0, -6.4f), new(0, 5.4f), 1.9f), Ink);
        }

        // The glint and the brow come after the clip has ended. The brow lies above the outline
        // and would vanish inside it.
        brush.Dot(-2.4f, -3.2f, 1.5f, SKColors.White);
        brush.Stroke(Shape.Line(-13, -5, -6, -10.6f, 3, -11.6f, 12, -7), iris.Ink(), 1.8f);
    };

    static Action<Brush> Moon(SKColor color) => brush =>
    {
        brush.Radial(0, 0, 16, 16, color.Fade(0.6f));
        // The horns at 4, -13 and 4, 13 are given twice. The outer curve reaches x -11 and the
        // inner one -3.6, so the crescent is 7.4 thick in the middle.
        brush.Form(Shape.Smooth(4, -13, 4, -13, -6, -10, -11, 0, -6, 10, 4, 13, 4, 13, -2, 7, -3.6f, 0, -2, -7), color, 1, 0.5f);
    };

    static Action<Brush> Mountain(SKColor stone) => brush =>
    {
        brush.Form(Shape.Polygon(-15, 12, -8, -3, -4, 1, 2, -12, 8, -2, 11, -5, 17, 12), stone, 1.1f, 0.5f);
        // The snow cap shares the peak at 2, -12 with the rock, and its lower ends lie on the
        // rock's slopes: at y -5.6 the right slope is at x 5.84 and the cap ends at 5.8. Move the
        // peak in both polygons or the snow leaves the rock.
        brush.Flat(Shape.Polygon(-1.8f, -3.6f, 2, -12, 5.8f, -5.6f, 3.6f, -4, 2, -6, 0, -2.6f), White);
        brush.Soft(Shape.Line(-14, 9, -4, 7, 5, 10, 14, 8), White.Fade(0.8f), 1.2f, 2);
    };

    /// <summary>
    /// The outline's points reach from y - 7 to y + 5, so a y of 4 puts the cloud low, behind a
    /// weapon's lower end, and -7 puts it at the top of the sign.
    /// </summary>
    static Action<Brush> Cloud(SKColor color, float y) => brush =>
        brush.Form(Shape.Smooth(-13, y + 4, -13, y - 1, -8, y - 2, -5, y - 7, 2, y - 7, 5, y - 3, 11, y - 3, 13, y + 2, 10, y + 5, 0, y + 5), color, 1, 0.35f);

    static Action<Brush> Swirl(SKColor color) => brush =>
    {
        for (var arm = 0; arm < 3; arm++)
        {
            using var _ = brush.Turned(0, 0, arm * 120);
            // Nine points wind from 0 to 192 degrees while the radius grows from 2 to 14. The
            // array is built once because both ribbons follow it.
            var spine = Enumerable.Range(0, 9).Select(i => Shape.Polar(i * 24, 2 + i * 1.5f)).ToArray();
            // The width tapers with t: at 0 it is 2.6, and at 1 it is 0.78.
            brush.Soft(Shape.Ribbon(spine, t => 2.6f * (1 - t * 0.7f)), color.Fade(0.8f), 1.4f);
            brush.Flat(Shape.Ribbon(spine, t => 1.5f * (1 - t * 0.8f)), color.Light(0.5f));
        }
    };

    static Action<Brush> Flames(SKColor color) => brush =>
    {
        brush.Radial(0, 4, 15, 14, color.Fade(0.6f));
        PropArt.Flames(brush, 0, 13, 11, 26, 0.3f, color);
    };

    static void Fireball(Brush brush)
    {
        // With the turn of 45 the tail points to the upper right and the ball leads to the lower
        // left, which fits the fall that Rain lays out.
        using var _ = brush.Turned(-3, 3, 45);
        brush.Soft(Shape.Leaf(new(0, 5), new(0, -19), 6), Flame, 1.6f);
        brush.Flat(Shape.Leaf(new(0, 5), new(0, -15), 4), Amber);
        // The ball is painted over both layers of the tail, so that their lower ends are hidden in
        // it.
        brush.Form(Shape.Oval(0, 2, 7.4f, 7.4f), Flame, 1.2f, 0.45f);
        brush.Radial(0, 2.6f, 5.4f, 5.4f, Amber.Light(0.8f), 0.2f);
    }

    static Action<Brush> Skull(SKColor color) => brush =>
    {
        brush.Radial(0, 0, 15, 15, color.Fade(0.5f));
        brush.Form(Shape.Smooth(-6, 8, -10.6f, 2, -10, -7, 0, -12.4f, 10, -7, 10.6f, 2, 6, 8, 5, 12, -5, 12), color, 1.1f, 0.5f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Flat(Shape.Lump(side * 4.4f, -0.6f, 3, 3.2f, 0.1f, 3, 8), color.Ink());
        brush.Flat(Shape.Polygon(0, 3.4f, 1.6f, 6.4f, -1.6f, 6.4f), color.Ink());
        // The teeth end at y 12, on the lower edge of the jaw.
        for (var i = -1; i <= 1; i++) brush.Stroke(new Vector2(i * 2.6f, 8.6f), new Vector2(i * 2.6f, 12), color.Ink(), 0.8f);
    };

    static Action<Brush> Bones(SKColor color) => brush =>
    {
        using var _ = brush.Turned(0, 0, -45, 1.1f);
        // Shaft and knobs are joined first and painted as one shape, so that shading and outline
        // treat the bone as a whole.
        brush.Form(Shape.Join(Shape.Box(-9, -2.4f, 18, 4.8f, 1), Shape.Oval(-10, -2.8f, 3.6f, 3.4f), Shape.Oval(-10, 2.8f, 3.6f, 3.4f),
            Shape.Oval(10, -2.8f, 3.6f, 3.4f), Shape.Oval(10, 2.8f, 3.6f, 3.4f)), color, 1.1f, 0.5f);
    };

    static Action<Brush> Fist(SKColor color) => brush =>
    {
        brush.Form(Shape.Smooth(-9, 5, -10.6f, -4, -8, -9, 7, -9, 10.4f, -5, 9.6f, 4, 5, 9.6f, -5, 9.6f), color, 1.1f, 0.5f);
        // These lines part the fingers. The thumb is painted after them and covers their lower
        // ends.
        for (var i = -1; i <= 1; i++) brush.Stroke(new Vector2(i * 4.4f, -8.4f), new Vector2(i * 4.2f, -1), color.Ink(), 1);
        brush.Form(Shape.Smooth(-8, -0.6f, 3, -2, 5.4f, 1, 3, 4, -7, 4.4f), color.Light(0.15f), 1, 0.45f);
    };

    static Action<Brush> Hand(SKColor glow) => brush =>
    {
        brush.Radial(0, -5, 13, 13, glow.Light(0.6f), 0.1f);
        brush.Form(Shape.Smooth(-12, 6, -6, 3, 0, 5, 7, 1, 12, 0, 9, 6, 2, 11, -6, 12.4f, -12, 11), Skin, 1, 0.5f);
        // Makes the painter for the cross and runs it at once, over the palm.
        Cross(glow)(brush);
    };

    static Action<Brush> Cross(SKColor color) => brush =>
    {
        using var _ = brush.Turned(0, -2.4f, 0, 0.9f);
        brush.Form(Shape.Polygon(-3.2f, -10, 3.2f, -10, 3.2f, -3.2f, 10, -3.2f, 10, 3.2f, 3.2f, 3.2f, 3.2f, 10, -3.2f, 10, -3.2f, 3.2f, -10, 3.2f, -10, -3.2f, -3.2f, -3.2f),
            color.Light(0.4f), 1, 0.5f);
    };

    static Action<Brush> Roar(SKColor color) => brush =>
    {
        brush.Form(Shape.Smooth(-12, -6, -4, -9, 0, -5, -3, 0, 0, 5, -4, 9, -12, 6), Lacquer, 1.1f, 0.5f);
        // Each wave stands further out and is taller: the first starts at x 2 and spans 5 up and
        // down, the third starts at 10.4 and spans 10.2.
        for (var i = 0; i < 3; i++)
            brush.Stroke(Shape.Line(2 + i * 4.2f, -5 - i * 2.6f, 4.6f + i * 4.4f, 0, 2 + i * 4.2f, 5 + i * 2.6f), color, 2.2f);
    };

    static Action<Brush> Crack(SKColor glow) => brush =>
    {
        var crack = Shape.Polygon(-15, 3, -7, -2, -3, 2, 2, -6, 5, 0, 15, -4, 8, 4, 4, 3, 1, 10, -3, 5, -8, 7);
        brush.Soft(crack, glow, 3);
        brush.Form(crack, Ink, 0.4f, 0.4f);
        // The stones lie over the crack's edges. The seed comes from x, moved by 20 to stay
        // positive, and gives 12, 27, 29, 11 and 20, so the five differ in it.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-8, -8), (7, -9), (9, 9), (-9, 11), (0, -12)])
            brush.Form(Shape.Lump(x, y, 3, 2.6f, 0.2f, (int)(x + 20), 7), Stone, 1, 0.4f);
    };

    static Action<Brush> Mark(SKColor color) => brush =>
    {
        foreach (var r in (ReadOnlySpan<float>)[12, 7]) brush.Stroke(Shape.Oval(0, 0, r, r), color.Light(0.3f), 1.8f);
        // The four ticks run from radius 9 to 15 and so cross the outer ring at 12 without
        // touching the inner one at 7.
        for (var i = 0; i < 4; i++) brush.Stroke(Shape.Polar(i * 90, 9), Shape.Polar(i * 90, 15), color.Light(0.3f), 1.8f);
    };

    static Action<Brush> Chain(SKColor metal) => brush =>
    {
        for (var i = -2; i <= 2; i++)
        {
            // Links climb from the lower left to the upper right and alternate between two slants.
            // Comparing the remainder with 0 also works for negative i, where an odd number gives
            // -1.
            using var _ = brush.Turned(i * 5.4f, -i * 5.4f, i % 2 == 0 ? -45 : -28);
            brush.Stroke(Shape.Box(-4.4f, -2.5f, 8.8f, 5, 2.5f), metal.Ink(), 3);
            brush.Stroke(Shape.Box(-4.4f, -2.5f, 8.8f, 5, 2.5f), metal, 1.8f);
        }
    };

    static Action<Brush> Footprints(SKColor color) => brush =>
    {
        // The lowest print is the faintest and the highest is at full strength, so the trail reads
        // as leading upwards; x changes sides for left and right foot.
        foreach (var (x, y, alpha) in (ReadOnlySpan<(float, float, float)>)[(-6, 9, 0.55f), (5, 2, 0.8f), (-4, -6, 1)])
        {
            using var _ = brush.Turned(x, y, 14, 0.95f);
            brush.Soft(Shape.Leaf(new(0, 5.4f), new(0, -4), 3), color.Fade(alpha), 1.2f);
            brush.Flat(Shape.Smooth(0, 5, 2.2f, 2, 2.8f, -2.4f, 0, -4.4f, -2.6f, -2.4f, -1.8f, 2), color.Light(0.45f).Fade(alpha));
        }
    };

    static Action<Brush> Hood(SKColor cloth) => brush =>
    {
        using var _ = brush.Turned(0, 2, 0, 1.5f);
        // The dark face goes under the hood and the eyes come last, so that they shine out of the
        // shadow.
        brush.Flat(Shape.Oval(0, -1, 5.4f, 4.5f), Ink);
        HatArt.Paint(brush, View.Front, new(HatKind.Hood, 1, cloth, Violet), 0, bare: true);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) brush.Dot(side * 2.1f, -0.6f, 0.8f, Amber);
    };

    static void Dart(Brush brush)
    {
        for (var i = 0; i < 4; i++)
        {
            using var _ = brush.Turned(0, 0, i * 90 + 20);
            brush.Form(Shape.Polygon(0, 0, 4.6f, -4.6f, 0, -14, -2.4f, -4), Steel, 1, 0.45f);
        }

        // The hub hides the middle, where the four blades meet.
        brush.Form(Shape.Oval(0, 0, 2.6f, 2.6f), Ink, 0.6f, 0.3f);
    }

    static Action<Brush> Blossom(SKColor petal) => brush =>
    {
        for (var i = 0; i < 5; i++)
            brush.Form(Shape.Leaf(default, Shape.Polar(i * 72 - 90, 12), 4), petal, 1, 0.5f);
        brush.Form(Shape.Oval(0, 0, 3, 3), Amber, 1, 0.4f);
    };

    static void Snow(Brush brush)
    {
        for (var i = 0; i < 6; i++)
        {
            // One arm is drawn upwards and repeated every 60 degrees.
            using var _ = brush.Turned(0, 0, i * 60);
            brush.Stroke(default, new Vector2(0, -15), White, 1.4f);
            brush.Stroke(Shape.Line(-3.4f, -13, 0, -9.4f, 3.4f, -13), White, 1.1f);
        }
    }

    static Action<Brush> Beetle(SKColor shell) => brush =>
    {
        // The legs begin at x 5, within the shell's half width of 7.6, so the shell painted later
        // covers where they start.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            for (var i = 0; i < 3; i++)
                brush.Stroke(Shape.Line(side * 5, -2 + i * 4.4f, side * 10.4f, -5 + i * 5, side * 12.4f, i * 5.4f), Ink, 1.7f);
        brush.Form(Shape.Oval(0, -7.6f, 4.6f, 4), shell.Shade(0.4f), 1, 0.5f);
        // The shell comes after the head and overlaps its lower part, from y -7.2 on.
        brush.Form(Shape.Oval(0, 2.4f, 7.6f, 9.6f), shell, 1.2f, 0.5f);
        brush.Stroke(new Vector2(0, -6), new Vector2(0, 11.6f), shell.Ink(), 1);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) brush.Stroke(Shape.Line(side * 2, -10.6f, side * 5, -14, side * 8, -13), Ink, 1.2f);
    };
}
