namespace Zor.Client;

/// <summary>The hanging parchment scroll of the screens before the game, put together from one picture of parts.</summary>
public static class UiScroll
{
    /// <summary>Room that a screen leaves under a scroll: its lower rod hangs below the box.</summary>
    public const float BelowBox = 16;

    const float RodScale = 2, RodOut = 16, RodCap = 9, TrimScale = 1.5f, MotifScale = 2, MotifGap = 14, TopLift = 6, BottomHang = 12;

    // Pieces of the picture in texels from its top left.
    static readonly Rect RodTop = new(0, 1, 93, 12), RodBottom = new(0, 49, 95, 14), Trim = new(95, 0, 8, 48);
    static readonly Color Edge = Color.FromBytes(102, 34, 21);

    static GuiStyle? _title;

    static Texture? Parts => ArtLibrary.Bundled("Ui/Login", "system")?.Texture;

    static Texture? Motif => ArtLibrary.Bundled("Ui/Login", "mb_0")?.Texture;

    public static bool Art => Parts != null;

    /// <returns>Whether there was a scroll to paint; else it is a dark frame.</returns>
    public static bool Paint(Rect box, string? title)
    {
        if (Parts is not { } parts)
        {
            UiFrame.PaintDark(box, title, 18);
            return false;
        }

        if (Gui.Painting) PaintScroll(box, parts);
        UiFrame.Tinted(new Rect(box.X, box.Y + 18, box.Width, 31), title, _title ??= UiFrame.ClippedText(18), UiInk.Text);
        return true;
    }

    static void PaintScroll(Rect box, Texture parts)
    {
        var top = new Rect(box.X - RodOut, box.Y - TopLift, box.Width + 2 * RodOut, RodTop.Height * RodScale);
        var bottom = top with { Y = box.Bottom - BottomHang, Height = RodBottom.Height * RodScale };
        // The paper ends in the middle of both rods.
        var paper = Rect.FromEdges(box.X, top.Center.Y, box.Right, bottom.Center.Y);
        UiShape.Rounded(paper, UiFrame.PaperFill);
        if (Motif is { } motif) DrawMotifs(paper, motif);
        DrawTrims(paper, parts);
        UiShape.Rounded(paper with { Width = 1 }, Edge);
        UiShape.Rounded(paper with { X = paper.Right - 1, Width = 1 }, Edge);
        DrawRod(top, parts, RodTop);
        DrawRod(bottom, parts, RodBottom);
    }

    /// <summary>One at the top, and where there is room another upside down at the bottom.</summary>
    static void DrawMotifs(Rect paper, Texture motif)
    {
        var scale = Math.Min(MotifScale, (paper.Width - 2 * Trim.Width * TrimScale - 8) / motif.Width);
        var (width, height) = (scale * motif.Width, scale * motif.Height);
        if (width <= 0 || paper.Height < height + 2 * MotifGap) return;
        var place = new Rect(paper.Center.X - width / 2, paper.Y + MotifGap, width, height);
        Gui.DrawUv(place, motif, new Rect(0, 0, 1, 1));
        if (paper.Height >= 2 * height + 3 * MotifGap)
            Gui.DrawUv(place with { Y = paper.Bottom - MotifGap - height }, motif, new Rect(0, 1, 1, -1));
    }

    static void DrawTrims(Rect paper, Texture parts)
    {
        float width = Trim.Width * TrimScale, step = Trim.Height * TrimScale;
        for (var y = paper.Y; y < paper.Bottom - 0.5f; y += step)
        {
            var height = Math.Min(step, paper.Bottom - y);
            var piece = Trim with { Height = Math.Max(1, MathF.Round(height / TrimScale)) };
            Gui.DrawUv(new Rect(paper.X, y, width, height), parts, Coords(parts, piece, false));
            Gui.DrawUv(new Rect(paper.Right - width, y, width, height), parts, Coords(parts, piece, true));
        }
    }

    /// <summary>Both ends keep their shape, the middle stretches.</summary>
    static void DrawRod(Rect rod, Texture parts, Rect piece)
    {
        var cap = RodCap * RodScale;
        Gui.DrawUv(rod with { Width = cap }, parts, Coords(parts, piece with { Width = RodCap }, false));
        Gui.DrawUv(new Rect(rod.X + cap, rod.Y, rod.Width - 2 * cap, rod.Height), parts,
            Coords(parts, new Rect(piece.X + RodCap, piece.Y, piece.Width - 2 * RodCap, piece.Height), false));
        Gui.DrawUv(new Rect(rod.Right - cap, rod.Y, cap, rod.Height), parts,
            Coords(parts, new Rect(piece.Right - RodCap, piece.Y, RodCap, piece.Height), false));
    }

    static Rect Coords(Texture parts, Rect piece, bool mirrored)
    {
        var (u, width) = (piece.X / parts.Width, piece.Width / parts.Width);
        var (v, height) = (1 - piece.Bottom / parts.Height, piece.Height / parts.Height);
        return mirrored ? new Rect(u + width, v, -width, height) : new Rect(u, v, width, height);
    }
}
