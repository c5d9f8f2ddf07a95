/*
 * Turns the map catalog into finished plans and holds the helpers that the layouts share. Compose
 * picks a look with Begin, notes the places and camps that the configuration uses, and only then
 * calls Draw, which hands the plan to the layout for its key. The layouts call back into the
 * helpers here, which add to the plan's ground, blocked tiles, buildings and decorations. Edge and
 * Find read what earlier calls left in the plan, so the order of calls shapes the result.
 */
using SkiaSharp;
using Zor.Shared;

namespace Zor.Content;

/// <summary>Composes every map of the sample world. Columns and rows count from the north-western corner.</summary>
static partial class WorldMaps
{
    /// <summary>
    /// Returns one plan for each map whose LayoutId is above zero, in the order of the catalog;
    /// other maps are passed over.
    /// </summary>
    public static List<MapPlan> Compose(MapCatalog maps, Scenery scenery)
    {
        var plans = new List<MapPlan>();
        // Gathers the named places of three files under their map key. A lookup gives an empty
        // group for an unknown key, so a map without places or camps needs no special case below.
        var named = new[] { "quests.json", "spawns.json", "npcs.json" }.SelectMany(file => Places.In(SampleConfig.Read(file))).ToLookup(place => place.Map);
        var camps = Places.Records(SampleConfig.Read("spawns.json"), "spawns").ToLookup(camp => camp.GetProperty("map").GetString());
        foreach (var map in maps.All.Where(map => map.LayoutId > 0))
        {
            var plan = Begin(map, scenery);
            // Configuration counts y from the south and plans count rows from the north, hence
            // Height minus y: on a map 48 high, y 20 becomes row 28. All places and camps below
            // are turned the same way.
            plan.Used.Add(new((float)map.EntryX, map.Height - (float)map.EntryY));
            foreach (var gate in map.Gates) plan.Used.Add(new((float)gate.X, map.Height - (float)gate.Y));
            // Looks through the gates of all maps for those that lead here with a set arrival
            // point, so the ground where travellers appear is kept as well as the ground where
            // they leave.
            foreach (var gate in maps.All.SelectMany(other => other.Gates).Where(gate => gate.ToMapKey == map.Key && gate.HasArrival))
                plan.Used.Add(new((float)gate.ToX, map.Height - (float)gate.ToY));
            foreach (var (_, x, y) in named[map.Key]) plan.Used.Add(new((float)x, map.Height - (float)y));
            foreach (var camp in camps[map.Key])
            {
                float x = camp.Int("x"), row = map.Height - camp.Int("y"), reach = (float)camp.GetProperty("radius").GetDouble();
                // A camp becomes a square about its middle: at column 40, row 30 with a radius of
                // 5 it covers columns 35 to 45 and rows 25 to 35.
                plan.Camps.Add(new(x - reach, row - reach, x + reach, row + reach));
            }

            // Has to follow the filling of Used, because Edge reads it while drawing to decide
            // where the border stays open.
            Draw(plan);
            plans.Add(plan);
        }

        return plans;
    }

    /// <summary>
    /// Chooses ground theme and house style by key. The first six, the towns, leave TileScale
    /// alone; the others set 32 or 40. A key without its own arm gets the crypt look, and
    /// DiaCungTang1 takes that arm although Draw has a layout for it. A new map therefore needs a
    /// look here and a layout in Draw.
    /// </summary>
    static MapPlan Begin(MapDefinition map, Scenery scenery) => map.Key switch
    {
        "LongThanh" => new(map, scenery, GroundTheme.Mountain, HouseStyle.Long, 3),
        "MaThanh" => new(map, scenery, GroundTheme.Moon, HouseStyle.Ma),
        "NguyetAnhTran" => new(map, scenery, GroundTheme.Lake, HouseStyle.Lake, 4),
        "UHonTran" => new(map, scenery, GroundTheme.Shrine, HouseStyle.Shrine, 3),
        "ManTocThon" => new(map, scenery, GroundTheme.Plain, HouseStyle.Plain),
        "CuongThiThon" => new(map, scenery, GroundTheme.Grave, HouseStyle.Grave, 5),
        "ThaoNguyenGio" => new(map, scenery, GroundTheme.Meadow, HouseStyle.Plain) { TileScale = 32 },
        "RungTrucXanh" => new(map, scenery, GroundTheme.Bamboo, HouseStyle.Lake, 5) { TileScale = 32 },
        "DamLayTim" => new(map, scenery, GroundTheme.Marsh, HouseStyle.Ma, 7) { TileScale = 32 },
        "RungTroTan" => new(map, scenery, GroundTheme.Ash, HouseStyle.Grave) { TileScale = 32 },
        "HapCocPhongLoi" => new(map, scenery, GroundTheme.Storm, HouseStyle.Shrine, 1) { TileScale = 32 },
        "TuyetNguyenLang" => new(map, scenery, GroundTheme.Snow, HouseStyle.Snow, 2) { TileScale = 32 },
        "VanDinh" => new(map, scenery, GroundTheme.Cloud, HouseStyle.Sky, 3) { TileScale = 32 },
        "SaMacVongAm" => new(map, scenery, GroundTheme.Desert, HouseStyle.Desert) { TileScale = 32 },
        "ThapChimTang1" or "ThapChimTang2" => new(map, scenery, GroundTheme.Tower, HouseStyle.Desert) { TileScale = 40 },
        "MoVuaTang1" or "MoVuaTang2" => new(map, scenery, GroundTheme.Dream, HouseStyle.Dream, 4) { TileScale = 40 },
        "ChienTruongCoThanh" => new(map, scenery, GroundTheme.Ruin, HouseStyle.Long, 5) { TileScale = 32 },
        _ => new(map, scenery, GroundTheme.Crypt, HouseStyle.Crypt) { TileScale = 40 },
    };

    /// <summary>
    /// Keys are matched as exact text. One that is not listed falls to Tombs without an error, so a
    /// misspelt key shows up only as the wrong picture.
    /// </summary>
    static void Draw(MapPlan plan)
    {
        switch (plan.Map.Key)
        {
            case "LongThanh": Capital(plan, dark: false); break;
            case "MaThanh": Capital(plan, dark: true); break;
            case "NguyetAnhTran": LakeTown(plan); break;
            case "UHonTran": ShrineTown(plan); break;
            case "ManTocThon": Huts(plan); break;
            case "CuongThiThon": Graveyard(plan); break;
            case "ThaoNguyenGio": Meadow(plan); break;
            case "RungTrucXanh": BambooForest(plan); break;
            case "DamLayTim": Marsh(plan); break;
            case "RungTroTan": Ash(plan); break;
            case "HapCocPhongLoi": Gorge(plan); break;
            case "TuyetNguyenLang": SnowPlain(plan); break;
            case "VanDinh": CloudPeaks(plan); break;
            case "SaMacVongAm": Desert(plan); break;
            case "ThapChimTang1" or "ThapChimTang2": SunkenTower(plan); break;
            case "MoVuaTang1": DreamLanding(plan); break;
            case "MoVuaTang2": DreamThrone(plan); break;
            case "ChienTruongCoThanh": Battlefield(plan); break;
            case "DiaCungTang1": Palace(plan); break;
            default: Tombs(plan); break;
        }
    }

    /// <summary>Ink mountains rise behind the northern edge.</summary>
    /// <param name="growth">What lies on their slopes; by itself it is green.</param>
    static void Hills(MapPlan plan, SKColor ink, SKColor mist, int rows, SKColor? growth = null) =>
        Skyline(plan, mist, rows, (brush, width, height) => PropArt.Mountains(brush, width, height, ink, mist, plan.Map.LayoutId, growth: growth));

    /// <summary>Something far away stands behind the northern edge, with its foot in mist.</summary>
    static void Skyline(MapPlan plan, SKColor mist, int rows, Action<Brush, float, float> far)
    {
        // Closes one row fewer than asked for: with rows at 6, rows 0 to 4 are blocked and the
        // foot of the picture lies at row 5.
        plan.Block(0, 0, plan.Width, rows - 1);
        plan.Overlay(brush =>
        {
            // Moves the origin to the foot of the skyline, so negative heights below lie on the
            // slopes and positive ones on the land in front.
            using var _ = brush.Turned(0, (rows - 1) * 16);
            // The view is painted a little taller than its window, 17 to a row against 16, and
            // clipped to it. The clip ends with this statement, which lets the mist below spill
            // over the foot.
            using (brush.Inside(Shape.Box(0, -rows * 16, plan.Width * 16, rows * 16 + 1))) far(brush, plan.Width * 16, rows * 17);
            // Mist rolls down from the slopes and hides where they end.
            brush.Wash(Shape.Box(0, -14, plan.Width * 16, 15), mist.Fade(0), mist);
            // The mist thickens over the last pixels above the foot and thins out again here over
            // 34 pixels below it, so no hard line is left between mountains and ground.
            brush.Wash(Shape.Box(0, 1, plan.Width * 16, 34), mist, mist.Fade(0));
            // Soft puffs about every 38 pixels, with place and size left to chance, break up the
            // straight band of mist.
            for (float x = 0; x < plan.Width * 16; x += 38)
                brush.Radial(x + plan.Dice.Next(-16, 16), plan.Dice.Next(2, 20), plan.Dice.Next(34, 70), plan.Dice.Next(10, 20), mist.Fade(0.5f));
        });
    }

    /// <summary>Treetops close the other three edges, open only where a gate stands.</summary>
    static void Border(MapPlan plan, SKColor leaf) =>
        Edge(plan, (brush, x, y, r, i) => TreeArt.Canopy(brush, i % 3 == 0 ? leaf.Light(0.1f) : i % 3 == 1 ? leaf : leaf.Shade(0.15f), x, y, r, i));

    /// <summary>Closes the edges with something round, painted about a middle with a radius in base pixels.</summary>
    static void Edge(MapPlan plan, Action<Brush, float, float, float, int> paint)
    {
        int width = plan.Width, height = plan.Height;
        var crowns = new List<(float X, float Y, float R)>();
        void Crown(float x, float row)
        {
            // Leaves out a crown within 3.6 rows and 6 columns of a used place. A gate at row 24
            // on the western edge thus opens the crowns between rows 20.4 and 27.6. Skipping comes
            // before blocking, so the tiles stay passable too.
            if (plan.Used.Any(p => MathF.Abs(p.Y - row) < 3.6f && MathF.Abs(p.X - x) < 6)) return;
            // The middle is kept in base pixels with a radius between 15 and 23. Crowns stand 1.1
            // tiles apart, 17.6 pixels, so neighbours overlap and close the edge.
            crowns.Add((x * 16, row * 16, plan.Dice.Next(15, 23)));
            plan.Block((int)MathF.Floor(x), (int)row, 1, 1);
        }

        // Starts at row 5 because the skyline closes the north.
        for (float row = 5; row < height; row += 1.1f)
        {
            Crown(plan.Dice.Next(0, 0.9f), row);
            // The offset of at least 0.1 keeps the crown inside the map: width minus 0.1 to 0.9
            // rounds down to the last column, while an offset of 0 would block a column past it.
            Crown(width - plan.Dice.Next(0.1f, 0.9f), row);
        }

        for (float x = 0; x < width; x += 1.1f) Crown(x, height - plan.Dice.Next(0.1f, 0.8f));
        plan.Overlay(brush =>
        {
            var i = 0;
            // Painting from north to south lets nearer crowns cover those behind. The index is
            // counted after sorting, so the change of tones follows this order and not the order
            // in which crowns were placed.
            foreach (var (x, y, r) in crowns.OrderBy(c => c.Y)) paint(brush, x, y, r, i++);
        });
    }

    /// <summary>
    /// Marks the bridge in the ground, notes its middle as a used place and paints it. The used
    /// place keeps border crowns away from a bridge near an edge, which works only if the bridge is
    /// laid before Border. Pass across for a bridge walked from west to east.
    /// </summary>
    static void Bridge(MapPlan plan, float left, float top, float width, float height, bool across = false)
    {
        plan.Ground.Bridge(left, top, width, height);
        plan.Used.Add(new(left + width / 2, top + height / 2));
        plan.Overlay(brush => PropArt.Bridge(brush, left * 16, top * 16, width * 16, height * 16, plan.Style.Wood.Light(0.2f), across));
    }

    /// <summary>
    /// Each tier adds 28 to the height, so three tiers make 144 and five make 200. The size given
    /// to Building and the one given to the painter have to agree.
    /// </summary>
    static void Pagoda(MapPlan plan, float x, int row, int tiers) =>
        plan.Stand(plan.Scenery.Building($"pagoda {plan.Style.Roof} {tiers}", 96, 60 + tiers * 28, brush => HouseArt.Pagoda(brush, 96, 60 + tiers * 28, plan.Style, tiers)),
            x, row, 3);

    static void Pavilion(MapPlan plan, float x, int row) =>
        plan.Stand(plan.Scenery.Building($"pavilion {plan.Style.Roof}", 96, 88, brush => HouseArt.Pavilion(brush, 96, 88, plan.Style)), x, row, 3);

    /// <summary>
    /// The name carries roof, width and horns but not height. The village huts that share all three
    /// also share one height, and a new hut should keep to that.
    /// </summary>
    static void Hut(MapPlan plan, float x, int row, float width, float height, bool horns) =>
        plan.Stand(plan.Scenery.Building($"hut {plan.Style.Roof} {width} {horns}", width, height, brush => HouseArt.Hut(brush, width, height, plan.Style, horns)), x, row, 3);

    /// <summary>A gate across a way: only its outer columns stand in one's path.</summary>
    static void Gate(MapPlan plan, float x, int row)
    {
        plan.Stand(plan.Scenery.Building($"gate {plan.Style.Roof}", 144, 108, brush => HouseArt.Gate(brush, 144, 108, plan.Style)), x, row, 1, 0.4f);
        // Opens four tiles on the gate's row, starting two left of the whole column: for column 49
        // these are 47 to 50. It comes after Stand so that this call has the last word on them.
        plan.Block((int)x - 2, row, 4, 1, blocked: false);
    }

    static void Ruin(MapPlan plan, float x, int row, int kind) =>
        plan.Prop("ruin" + kind, 60, 56, x, row, brush => PropArt.Ruin(brush, kind, Palette.Stone));

    static void Grave(MapPlan plan, float x, int row, int kind, SKColor stone) =>
        plan.Prop($"grave {stone} {kind}", 30, 30, x, row, brush => PropArt.Grave(brush, kind, stone));

    /// <summary>A fence whose pieces of four tiles make one row of stakes.</summary>
    static void Fence(MapPlan plan, float x, int row, int pieces)
    {
        // One pixel short of four tiles, so the width of the whole picture and the step between
        // pieces both come from this number.
        const float Piece = 63;
        plan.Prop("fence " + pieces, pieces * Piece + 6, 20, x, row, brush =>
        {
            for (var i = 0; i < pieces; i++)
            {
                // Centres the row on its spot: four pieces start at -126, -63, 0 and 63. Dividing
                // by 2f keeps the half for odd counts; five pieces start at -157.5, where whole
                // division would shift the fence by half a piece.
                using var _ = brush.Turned((i - pieces / 2f) * Piece, 0);
                PropArt.Fence(brush, Piece, Palette.Wood);
            }
        });
    }

    /// <summary>
    /// The red part of the cloth's colour doubles as the painter's last number, so stalls of one
    /// cloth come out alike.
    /// </summary>
    static void Stall(MapPlan plan, float x, int row, SKColor cloth) =>
        plan.Prop($"stall {cloth} {plan.Style.Wood}", 60, 52, x, row, brush => PropArt.Stall(brush, plan.Style, cloth, cloth.Red));

    static void Lantern(MapPlan plan, float x, float row) =>
        plan.Live($"lantern {plan.Style.Glow}", new(-24, -56, 34, 14), x, row, (brush, time) => PropArt.LanternPost(brush, plan.Style, MathF.Sin(time * MathF.Tau)), delay: 4);

    /// <summary>
    /// Lines both sides of a road, the southern lamps 3 columns east of the northern ones, and
    /// leaves out the middle of the map. With a width of 64, from 6 to 58 by 7, the steps 27 and 34
    /// are dropped with their southern partners; 41 stays, since its distance is exactly 9.
    /// </summary>
    static void Lanterns(MapPlan plan, int from, int to, int step, float north, float south)
    {
        for (var x = from; x <= to; x += step)
        {
            if (Math.Abs(x - plan.Width / 2) < 9) continue;
            Lantern(plan, x, north);
            Lantern(plan, x + 3, south);
        }
    }

    /// <summary>
    /// The name holds the cloth but not the trim. The capitals and the battlefield give each cloth
    /// one trim, gold with Lacquer and light violet with Night.
    /// </summary>
    static void Flag(MapPlan plan, float x, float row, SKColor cloth, SKColor trim) =>
        plan.Live($"flag {cloth}", new(-8, -62, 28, 8), x, row, (brush, time) => PropArt.Flag(brush, time, cloth, trim), frames: 6);

    /// <summary>
    /// Passing false for here adds nothing, which lets a caller loop over a whole grid and light
    /// only some of its points.
    /// </summary>
    static void Braziers(MapPlan plan, float x, float row, SKColor flame, bool here)
    {
        if (here)
            plan.Live($"brazier {flame}", new(-28, -54, 28, 16), x, row, (brush, time) => PropArt.Brazier(brush, time, flame), frames: 6, delay: 1);
    }

    /// <summary>A free wild place away from what has been scattered before, or none.</summary>
    static SKPoint? Find(MapPlan plan, float room, bool tall = false)
    {
        // Gives up after 60 tries and returns null, so a full map ends with fewer things instead
        // of an endless search. Callers have to skip the null.
        for (var attempt = 0; attempt < 60; attempt++)
        {
            // Keeps 2 tiles from the sides and the south, and 7 rows from the north, clear of the
            // skyline.
            float x = plan.Dice.Next(2, plan.Width - 2), row = plan.Dice.Next(7, plan.Height - 2);
            // Most tall things gather in groves; the last attempts take what is left.
            var crowded = plan.Decorations.Any(d => MathF.Abs(d.X - x) < room && MathF.Abs(d.Y - row) < room)
                || plan.Buildings.Any(b => MathF.Abs(b.X + 1 - x) < 2 && MathF.Abs(b.Y - row) < 2);
            // For the first 40 tries a tall thing is refused where the smooth noise is below 0.5,
            // which leaves open glades between groves. The layout number goes into the noise, so
            // maps differ in where these lie.
            var glade = attempt < 40 && Noise.Smooth(x * 0.16f, row * 0.2f, plan.Map.LayoutId) < 0.5f;
            // Low things need only a wild, uncrowded place. Tall ones must also stay out of glades
            // and of places where plan.Hides is true. Crowding is measured as a square, by columns
            // and rows apart.
            if (plan.IsWild(x, row) && !crowded && !(tall && (glade || plan.Hides(x, row)))) return new SKPoint(x, row);
        }

        return null;
    }

    /// <summary>
    /// Count is the number of tries, not of plants. The index moves on after a failed search as
    /// well, so the mix of kinds chosen from it can shift on a crowded map.
    /// </summary>
    static void Grow(MapPlan plan, int count, float room, Action<float, float, int> plant)
    {
        for (var i = 0; i < count; i++)
            if (Find(plan, room, tall: true) is { } at)
            {
                plant(at.X, at.Y, i);
                // Lays a soft shadow on the ground one tile east and south of the plant's whole
                // tile.
                plan.Ground.Shade((int)at.X + 1, (int)at.Y + 1, 2.4f, 1.2f, 0.3f);
            }
    }

    static void Rocks(MapPlan plan, int count, SKColor stone)
    {
        for (var i = 0; i < count; i++)
            if (Find(plan, 2) is { } at) Rock(plan, at.X, at.Y, i, stone);
    }

    /// <summary>
    /// One rock in three is large, in a picture 60 by 48; the others are 36 by 31.2. Size follows
    /// from kind, so the name needs only colour and kind to tell the pictures apart.
    /// </summary>
    static void Rock(MapPlan plan, float x, float row, int i, SKColor stone)
    {
        float size = i % 3 == 0 ? 30 : 18;
        var kind = i % 3;
        plan.Prop($"rock {stone} {kind}", size * 2, size * 1.4f + 6, x, (int)row, brush => PropArt.Rock(brush, size, stone, kind + 3));
    }

    static void Reeds(MapPlan plan, int count, SKColor leaf)
    {
        // The limit is read anew on each pass and falls by 12 with each reed planted, so count is
        // a ceiling and a map with little shore ends with fewer.
        for (var i = 0; i < count * 12 && count > 0; i++)
        {
            float x = plan.Dice.Next(2, plan.Width - 2), row = plan.Dice.Next(7, plan.Height - 2);
            // Accepts dry, wild ground with water either 1.2 tiles to the east or one row to the
            // north. Nothing checks the distance between reeds, so they may crowd together along a
            // bank.
            if (plan.Ground.IsWater(x, row) || !plan.Ground.IsWater(x + 1.2f, row) && !plan.Ground.IsWater(x, row - 1) || !plan.IsWild(x, row))
                continue;
            plan.Tree(TreeKind.Reeds, x, row, 34, leaf, i % 2);
            count--;
        }
    }

    /// <summary>Lotus and glints on the water.</summary>
    static void Water(MapPlan plan, int count, SKColor petal)
    {
        // Tries by chance until count runs out or the limit, 40 for each one still missing, is
        // passed. A map without water places nothing.
        for (var i = 0; i < count * 40 && count > 0; i++)
        {
            float x = plan.Dice.Next(1, plan.Width - 1), row = plan.Dice.Next(6, plan.Height - 1);
            // Asks for water at the spot and on all four sides, farthest to the east at 1.6 tiles,
            // so the picture does not reach over a bank.
            if (!plan.Ground.IsWater(x, row) || !plan.Ground.IsWater(x + 1, row) || !plan.Ground.IsWater(x - 1.2f, row) || !plan.Ground.IsWater(x + 1.6f,
                row) || !plan.Ground.IsWater(x, row - 1) || !plan.Ground.IsWater(x, row + 1.2f))
                continue;
            // Count runs downward, so a lotus falls at each multiple of 3 and glints at the rest:
            // from 15 the lotuses come at 15, 12, 9, 6 and 3.
            if (count % 3 == 0)
                plan.Live($"lotus {petal}", new(-20, -16, 20, 12), x, row, (brush, time) => PropArt.Lotus(brush, time, petal, 0), solid: false, delay: 5);
            else
                plan.Live("glints", new(-26, -14, 26, 14), x, row, (brush, time) => PropArt.Sparkle(brush, time, SKColors.White), solid: false, frames: 8, delay: 2);
            count--;
        }
    }

    /// <summary>
    /// Drifts are placed without any test of the ground, so they may lie over houses, water or
    /// ways; solid: false keeps them from standing in anyone's path.
    /// </summary>
    static void Mist(MapPlan plan, int count, SKColor color)
    {
        for (var i = 0; i < count; i++)
            plan.Live($"mist {color}", new(-66, -34, 68, 10), plan.Dice.Next(3, plan.Width - 3), plan.Dice.Next(8, plan.Height - 2), (brush, time) => PropArt.Mist(brush,
                time, color), solid: false, frames: 10, delay: 4);
    }

    /// <summary>Butterflies by day, fireflies by night.</summary>
    static void Air(MapPlan plan, int count, bool dark, SKColor? color = null)
    {
        var tint = color ?? (dark ? Palette.Amber : Palette.Amber);
        // Uses the same search as rocks, with a room of 2, so swarms keep clear of earlier
        // decorations, and one that finds no place is dropped.
        for (var i = 0; i < count; i++)
            if (Find(plan, 2) is { } at)
            {
                if (dark)
                    plan.Live($"fireflies {tint}", new(-34, -50, 34, 4), at.X, at.Y, (brush, time) => PropArt.Fireflies(brush, time, tint), solid: false, frames: 12, delay: 2);
                else
                    plan.Live($"butterflies {tint}", new(-22, -34, 22, 2), at.X, at.Y, (brush, time) => PropArt.Butterflies(brush, time, tint), solid: false, frames: 16, delay: 1);
            }
    }
}
