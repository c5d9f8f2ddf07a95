using System.Numerics;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>Pictures stretched, fitted, cropped, mirrored and turned; rounded plates; groups that clip.</summary>
sealed class ShapesPage() : Page("Shapes")
{
    Texture? _flag;

    public override void Open() => _flag ??= Paint();

    public override void Draw()
    {
        Fit[] fits = [Fit.Stretch, Fit.Inside, Fit.Crop];
        for (int i = 0; i < fits.Length; i++)
        {
            Gui.Fill(new Rect(20 + i * 130, 70, 120, 60), new Color(0, 0, 0, 0.5f));
            Gui.Draw(new Rect(20 + i * 130, 70, 120, 60), _flag, fits[i]);
            Gui.Label(new Rect(20 + i * 130, 50, 120, 20), fits[i].ToString());
        }
        Gui.Label(new Rect(420, 50, 300, 20), "Nguyên, soi gương, lật ngược");
        Gui.DrawUv(new Rect(420, 70, 60, 60), _flag, new Rect(0, 0, 1, 1));
        Gui.DrawUv(new Rect(490, 70, 60, 60), _flag, new Rect(1, 0, -1, 1));
        Gui.DrawUv(new Rect(560, 70, 60, 60), _flag, new Rect(0, 1, 1, -1));

        Vector4[] radii = [new(0), new(8), new(0, 14, 0, 14), new(30), new(60, 4, 20, 0)];
        for (int i = 0; i < radii.Length; i++)
        {
            Gui.DrawRounded(new Rect(20 + i * 130, 160, 120, 60), null, new Color(0.98f, 0.8f, 0.4f), radii[i]);
            Gui.DrawRounded(new Rect(21.5f + i * 130, 161.5f, 117, 57), i == 3 ? _flag : null, i == 3 ? Color.White : new Color(0.6f, 0.09f, 0.07f), Vector4.Max(radii[i] - new Vector4(1.5f), default));
        }

        Matrix3x2 matrix = Gui.Matrix;
        Gui.RotateAround(new Vector2(80, 300), (float)(Clock.Unscaled * 30 % 360));
        Gui.Draw(new Rect(50, 270, 60, 60), _flag);
        Gui.Label(new Rect(110, 290, 100, 20), "Chữ xoay");
        Gui.Matrix = matrix;

        Gui.BeginGroup(new Rect(250, 260, 120, 80));
        Gui.Fill(new Rect(0, 0, 120, 80), new Color(0.2f, 0.3f, 0.5f));
        Gui.Draw(new Rect(-20, 30, 80, 80), _flag);
        Gui.DrawRounded(new Rect(80, -20, 80, 60), null, new Color(1, 1, 1, 0.6f), new Vector4(20));
        Gui.Label(new Rect(60, 60, 200, 30), "Bị cắt ở mép khung");
        Gui.EndGroup();
    }

    /// <summary>A picture whose sides can be told apart: red on top, blue on the right, a white corner at the top left.</summary>
    static Texture Paint()
    {
        const int size = 32;
        uint[] rows = new uint[size * size];
        for (int y = 0; y < size; y++)
            for (int x = 0; x < size; x++)
                rows[y * size + x] = (x < 10 && y < 10 ? Color.White : new Color(1 - y / (float)size, 0.3f, x / (float)size)).ToRgba();
        return Texture.FromRgba(size, size, rows);
    }
}
