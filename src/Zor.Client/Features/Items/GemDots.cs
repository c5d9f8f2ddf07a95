/*
 * Draws an item's drilled holes as sockets, six to a row and twelve at most. Draw places the cells
 * and DrawHole fills each one from the socket sheet, or with a coloured disc while that sheet is
 * unavailable. Height uses the same cell size and limit as Draw, so a caller can reserve the room
 * beforehand; the two must change together. Drilled and ColorOf also serve callers that need only
 * the count or the colour.
 */
namespace Zor.Client;

/// <summary>An item's gem holes as rows of sockets.</summary>
public static class GemDots
{
    const int Total = 12, PerRow = 6, HoleBackground = 1, FlashAnimation = 4;
    const float Cell = 22, Gap = 2, BasePixels = 16;
    const double FlashSecondsPerFrame = 0.15;

    static readonly Color Flash = new(0.95f, 0.25f, 0.25f), Success = new(0.65f, 0.35f, 0.95f), Chipped = new(0.3f, 0.55f, 1), Empty = new(0.55f, 0.55f, 0.58f);

    static Texture? _disc;

    static SheetSource? Sockets => SheetSource.Load(ArtFolder.UiInGame, "inlayui", "inlayui");

    /// <summary>
    /// Opaque up to 7 pixels from the centre and fading to nothing at 8, which gives the disc a
    /// soft edge.
    /// </summary>
    static Texture Disc => TexelArt.Keep(ref _disc, static () =>
        TexelArt.Mask(16, 16, static (x, y) => TexelArt.Clamp01(8 - Vector2.Distance(new(x, y), new(7.5f)))));

    /// <summary>
    /// A drilled hole without a gem counts too; null counts as no holes.
    /// </summary>
    public static int Drilled(sbyte[]? holes)
    {
        var count = 0;
        foreach (var level in holes ?? [])
            if (level != GemLevel.NotDrilled) count++;
        return count;
    }

    public static float Height(sbyte[]? holes)
    {
        var drilled = Math.Min(Drilled(holes), Total);
        // The integer division rounds rows up: 7 holes make (7 + 5) / 6 = 2 rows, thus 2 × 24 + 2
        // = 50. Without holes no margin is left either.
        return drilled == 0 ? 0 : (drilled + PerRow - 1) / PerRow * (Cell + Gap) + Gap;
    }

    public static Color ColorOf(int level) => level switch
    {
        GemLevel.Chipped => Chipped,
        GemLevel.Success => Success,
        GemLevel.Flash => Flash,
        _ => Empty,
    };

    /// <summary>The drilled holes, from the area's top left corner.</summary>
    public static void Draw(Rect area, sbyte[]? holes)
    {
        if (holes == null || !Gui.Painting) return;
        var place = 0;
        foreach (var level in holes)
        {
            // Undrilled holes take no place, so the sockets close up. The eighth drilled one has
            // place 7 and lands in row 1, column 1, both counted from 0.
            if (level == GemLevel.NotDrilled || place == Total) continue;
            var (row, column) = Math.DivRem(place++, PerRow);
            DrawHole(new Rect(area.X + column * (Cell + Gap), area.Y + row * (Cell + Gap), Cell, Cell), level);
        }
    }

    /// <summary>One hole, drilled or not.</summary>
    public static void DrawHole(Rect cell, sbyte level)
    {
        if (!Gui.Painting) return;
        var tint = Gui.Color;
        if (Sockets is { } sheet)
        {
            Gui.Color = Color.White;
            if (level > GemLevel.Empty) DrawFrame(sheet, HoleBackground, 0, cell);
            // Max keeps the remainder defined for an animation without frames. With 4 frames, 0.75
            // seconds are 5 steps, which is frame 1.
            var frame = level == GemLevel.Flash && sheet.AnimationCount > FlashAnimation
                ? (int)(Clock.Unscaled / FlashSecondsPerFrame % Math.Max(1, sheet.Sheet.Animations[FlashAnimation].FrameCount))
                : 0;
            // Animations are numbered one above the gem levels, so level 1 is drawn with animation
            // 2.
            DrawFrame(sheet, level + 1, frame, cell);
        }
        else
        {
            Gui.Color = ColorOf(level);
            Gui.Draw(cell.Grown(-0.225f * cell.Width), Disc);
        }

        Gui.Color = tint;
    }

    /// <summary>The frame's origin lies in the cell's middle; one that would reach out of the cell is fitted into it.</summary>
    static void DrawFrame(SheetSource sheet, int animation, int frame, Rect cell)
    {
        if ((uint)animation >= (uint)sheet.AnimationCount || sheet.Frame(sheet.Sheet.FrameOf(animation, frame)) is not { } sprite) return;
        // In a cell of 22, a sprite with 16 pixels per unit is drawn pixel for pixel; a cell of 44
        // doubles it.
        var size = sprite.Region.Size * (cell.Width / Cell * BasePixels / sprite.PixelsPerUnit);
        var place = new Rect(cell.Center - size * new Vector2(sprite.Pivot.X, 1 - sprite.Pivot.Y), size);
        if (!cell.Contains(place.Position) || !cell.Contains(place.Position + size))
        {
            // Only ever shrinks, keeping the proportions: 44 × 22 in a cell of 22 becomes 22 × 11.
            // It is then centred without regard to the pivot.
            size *= Math.Min(1, Math.Min(cell.Width / size.X, cell.Height / size.Y));
            place = new Rect(cell.Center - size / 2, size);
        }

        Gui.DrawSprite(place, sprite);
    }
}
