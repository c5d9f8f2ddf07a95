/*
 * Draws one small painted texture in many ways: by fit, by texture coordinates, in rounded plates,
 * turned and clipped. Open paints the texture and Draw places everything at fixed coordinates, so
 * the page keeps no other state.
 */
using System.Numerics;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>Pictures stretched, fitted, cropped, mirrored and turned; rounded plates; groups that clip.</summary>
sealed class ShapesPage() : Page("Shapes")
{
    Texture? _flag;

    /// <summary>
    /// Painted at the first opening and kept for later ones.
    /// </summary>
    public override void Open() => _flag ??= Paint();

    public override void Draw()
    {
        Group(new Rect(16, 46, 740, 196), "Vừa khung");
        Fit[] fits = [Fit.Stretch, Fit.Inside, Fit.Crop];
        for (var i = 0; i < fits.Length; i++)
        {
            Rect place = new(32 + i * 238, 104, 228, 120);
            Gui.Label(new Rect(place.X, 80, 228, 20), fits[i].ToString());
            Gui.Fill(place, new Color(0, 0, 0, 0.5f));
            Gui.Draw(place, _flag, fits[i]);
        }

        Group(new Rect(772, 46, 492, 196), "Nguyên, soi gương, lật ngược");
        // A negative size walks the texture backwards from the far edge: (1, 0, -1, 1) runs from
        // right to left, (0, 1, 1, -1) swaps top and bottom.
        Rect[] parts = [new(0, 0, 1, 1), new(1, 0, -1, 1), new(0, 1, 1, -1)];
        for (var i = 0; i < parts.Length; i++) Gui.DrawUv(new Rect(796 + i * 156, 90, 130, 130), _flag, parts[i]);

        Group(new Rect(16, 254, 1248, 190), "Góc tròn");
        Vector4[] radii = [new(0), new(12), new(0, 28, 0, 28), new(60), new(110, 6, 40, 0)];
        for (var i = 0; i < radii.Length; i++)
        {
            Rect place = new(32 + i * 246, 296, 232, 120);
            Gui.DrawRounded(place, null, new Color(0.98f, 0.8f, 0.4f), radii[i]);
            // The inner plate is 2 smaller on each side, so its radii shrink by 2 to keep the rim
            // even; Max stops a radius of 0 from becoming -2.
            Gui.DrawRounded(place.Grown(-2), i == 3 ? _flag : null, i == 3 ? Color.White : new Color(0.6f, 0.09f, 0.07f), Vector4.Max(radii[i] - new Vector4(2), default));
        }

        Group(new Rect(16, 456, 616, 248), "Xoay quanh một điểm");
        // Saved because the rotation applies to whatever is drawn until the matrix is put back.
        var matrix = Gui.Matrix;
        // The pivot is the middle of the picture, 274 + 50 and 540 + 50, so the picture spins in
        // place while the label circles it.
        Gui.RotateAround(new Vector2(324, 590), (float)(Clock.Unscaled * 30 % 360));
        Gui.Draw(new Rect(274, 540, 100, 100), _flag);
        Gui.Label(new Rect(380, 580, 100, 20), "Chữ xoay");
        Gui.Matrix = matrix;

        Group(new Rect(648, 456, 616, 248), "Nhóm cắt những gì ở ngoài");
        // Places inside the group count from its corner; the shapes reach past 0 or past 300 by
        // 180 to show the clipping.
        Gui.BeginGroup(new Rect(806, 500, 300, 180));
        Gui.Fill(new Rect(0, 0, 300, 180), new Color(0.2f, 0.3f, 0.5f));
        Gui.Draw(new Rect(-40, 70, 150, 150), _flag);
        Gui.DrawRounded(new Rect(200, -50, 180, 130), null, new Color(1, 1, 1, 0.6f), new Vector4(40));
        Gui.Label(new Rect(210, 140, 200, 30), "Bị cắt ở mép khung");
        Gui.EndGroup();
    }

    /// <summary>A picture whose sides can be told apart: red on top, blue on the right, a white corner at the top left.</summary>
    static Texture Paint()
    {
        const int size = 32;
        var rows = new uint[size * size];
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                rows[y * size + x] = (x < 10 && y < 10 ? Color.White : new Color(1 - y / (float)size, 0.3f, x / (float)size)).ToRgba();
        return Texture.FromRgba(size, size, rows);
    }
}
