/*
 * Packs rectangles into rows stacked from y 0 and filled from x 0. Space is never given back, so a
 * page only fills up.
 */
namespace Zor.Engine;

/// <summary>Places small rectangles on a page, row by row; each row takes those of about its height.</summary>
sealed class Shelves(int pageWidth, int pageHeight)
{
    readonly List<(int Y, int Height, int Used)> _rows = [];
    int _bottom;

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        var best = -1;
        for (var i = 0; i < _rows.Count; i++)
        {
            var row = _rows[i];
            // A row may be taller by a third plus 2: height 12 takes rows of 12 to 18.
            var fits = row.Height >= height && row.Height <= height + height / 3 + 2 && row.Used + width <= pageWidth;
            if (fits && (best < 0 || row.Height < _rows[best].Height)) best = i;
        }

        if (best < 0 && _bottom + height <= pageHeight && width <= pageWidth)
        {
            best = _rows.Count;
            _rows.Add((_bottom, height, 0));
            _bottom += height;
        }

        (x, y) = best < 0 ? (0, 0) : (_rows[best].Used, _rows[best].Y);
        // A failed call changes nothing and gives 0, 0.
        if (best >= 0) _rows[best] = _rows[best] with { Used = x + width };
        return best >= 0;
    }
}
