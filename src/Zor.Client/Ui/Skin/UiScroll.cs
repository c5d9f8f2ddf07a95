namespace Zor.Client;

/// <summary>
/// The hanging parchment scroll of the screens before the game, put together from the pieces of one picture: rods at its
/// ends, trims along its sides, a motif on the paper. Without the picture it is a dark frame.
/// </summary>
public static class UiScroll
{
    /// <summary>More room that a screen leaves under the box, since the lower rod hangs below it.</summary>
    public const float BelowBox = 16;

    const float RodCap = 9, RodScale = 2, RodOut = 16, TrimScale = 1.5f, MotifScale = 2, MotifGap = 14, TopLift = 6, BottomHang = 12;

    // Pieces of the picture in texels, y from its top.
    static readonly Rect RodTop = new(0, 1, 93, 12), RodBottom = new(0, 49, 95, 14), Trim = new(95, 0, 8, 48);

    static readonly Color Edge = Color.FromBytes(102, 34, 21);

    static GuiStyle? _title;

    static Texture? Parts => ArtLibrary.Bundled(ArtFolder.UiLogin, "system")?.Texture;

    public static bool Art => Parts != null;

    static GuiStyle TitleStyle => _title ??= UiFrame.Clipped(UiButton.PlainLabel(18));

    /// <summary>False when the dark frame was drawn instead.</summary>
    public static bool Paint(Rect box, string title)
    {
        if (Parts is not { } parts)
        {
            UiFrame.PaintDark(box, title, 18);
            return false;
        }

        if (Gui.Painting)
        {
            // The paper runs from the middle of one rod to the middle of the other.
            var top = box.Y - TopLift + RodTop.Height * RodScale / 2;
            var paper = Rect.FromEdges(box.X, top, box.Right, box.Bottom - BottomHang + RodBottom.Height * RodScale / 2);
            UiShape.Rounded(paper, UiFrame.PaperFill);
            DrawMotifs(paper, title.Length > 0);
            DrawTrims(paper, parts);
            UiShape.Rounded(paper with { Width = 1 }, Edge);
            UiShape.Rounded(paper with { X = paper.Right - 1, Width = 1 }, Edge);
            DrawRod(new Rect(box.X - RodOut, box.Y - TopLift, box.Width + 2 * RodOut, RodTop.Height * RodScale), RodTop, parts);
            DrawRod(new Rect(box.X - RodOut, box.Bottom - BottomHang, box.Width + 2 * RodOut, RodBottom.Height * RodScale), RodBottom, parts);
        }

        PanelText.Label(new Rect(box.X, box.Y + 18, box.Width, 31), title, TitleStyle, UiInk.Text);
        return true;
    }

    /// <summary>Texture coordinates of a piece, which count from the picture's bottom.</summary>
    static Rect Coords(Rect piece, Texture parts, bool mirrored = false)
    {
        var (u, width) = (piece.X / parts.Width, piece.Width / parts.Width);
        return new Rect(mirrored ? u + width : u, 1 - piece.Bottom / parts.Height, mirrored ? -width : width, piece.Height / parts.Height);
    }

    /// <summary>The caps keep their size, the middle stretches.</summary>
    static void DrawRod(Rect rect, Rect piece, Texture parts)
    {
        const float cap = RodCap * RodScale;
        Gui.DrawUv(rect with { Width = cap }, parts, Coords(piece with { Width = RodCap }, parts));
        Gui.DrawUv(rect with { X = rect.X + cap, Width = rect.Width - 2 * cap }, parts,
            Coords(piece with { X = piece.X + RodCap, Width = piece.Width - 2 * RodCap }, parts));
        Gui.DrawUv(rect with { X = rect.Right - cap, Width = cap }, parts, Coords(piece with { X = piece.Right - RodCap, Width = RodCap }, parts));
    }

    static void DrawTrims(Rect paper, Texture parts)
    {
        const float width = 8 * TrimScale, pitch = 48 * TrimScale;
        for (var y = paper.Y; y < paper.Bottom - 0.5f; y += pitch)
        {
            var height = Math.Min(pitch, paper.Bottom - y);
            var piece = Trim with { Height = Math.Max(1, MathF.Round(height * Trim.Height / pitch)) };
            Gui.DrawUv(new Rect(paper.X, y, width, height), parts, Coords(piece, parts));
            Gui.DrawUv(new Rect(paper.Right - width, y, width, height), parts, Coords(piece, parts, mirrored: true));
        }
    }

    /// <summary>One motif at the top, where a title would stand, and a second upside down at the bottom of a long paper.</summary>
    static void DrawMotifs(Rect paper, bool titled)
    {
        if (ArtLibrary.Bundled(ArtFolder.UiLogin, "mb_0")?.Texture is not { } motif) return;
        var scale = Math.Min(MotifScale, (paper.Width - 2 * Trim.Width * TrimScale - 8) / motif.Width);
        var (width, height) = (scale * motif.Width, scale * motif.Height);
        if (width <= 0 || paper.Height < height + 2 * MotifGap) return;
        var place = new Rect(paper.Center.X - width / 2, paper.Y + MotifGap, width, height);
        if (!titled) Gui.Draw(place, motif);
        if (paper.Height >= 2 * height + 3 * MotifGap) Gui.DrawUv(place with { Y = paper.Bottom - MotifGap - height }, motif, new Rect(0, 1, 1, -1));
    }
}
