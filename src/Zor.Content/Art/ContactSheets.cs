using SkiaSharp;

namespace Zor.Content;

/// <summary>Pictures of whole families of art on one sheet, for the eye that judges them.</summary>
public static class ContactSheets
{
    public static void Write(string folder, string[] families, Action<string> log)
    {
        Directory.CreateDirectory(folder);
        var looks = new (Attire, bool, HairStyle)[]
        {
            (new(Cut.Tunic, Palette.Straw, Palette.White, Palette.Clay), false, new(Palette.Hair, Palette.Lacquer, false)),
            (new(Cut.Plate, Palette.Lacquer, Palette.Night, Palette.Gold, 2), false, new(Palette.Hair, Palette.Lacquer, false)),
            (new(Cut.Jacket, Palette.Night, Palette.Steel, Palette.Violet, 1), true, new(Palette.Hair, Palette.Plum, true)),
            (new(Cut.Robe, Palette.Jade, Palette.White, Palette.Gold, 3), true, new(Palette.Violet.Shade(0.5f), Palette.Plum, true)),
            (new(Cut.Plate, Palette.Night, Palette.Night, Palette.Flame, 4), false, new(Palette.Steel, Palette.Lacquer, false, true)),
        };
        var acts = new[] { Act.Stand, Act.Walk, Act.Slash, Act.Stab, Act.Shoot, Act.Cast };
        var picture = Picture.Paint(60 * 34, 75 * looks.Length * 3, 4.0f, brush =>
        {
            brush.Canvas.Clear(Palette.Grass);
            for (int l = 0; l < looks.Length; l++)
            {
                var (attire, woman, hair) = looks[l];
                for (int v = 0; v < 3; v++)
                {
                    var view = new[] { View.Front, View.Right, View.Back }[v];
                    int column = 0;
                    foreach (var act in acts)
                    {
                        for (int f = 0; f < Pose.Frames(act); f++)
                        {
                            var pose = Pose.Of(act, view, f);
                            using var _ = brush.Turned(40 + column++ * 74, 70 + (l * 3 + v) * 75, 0, 1.4f);
                            LegArt.Paint(brush, pose, attire.Under.Shade(0.3f), Palette.DarkWood);
                            RobeArt.Paint(brush, pose, attire, woman);
                            using (brush.Turned(pose.Head.X, pose.Head.Y))
                            {
                                HeadArt.Paint(brush, view, pose.Striking);
                                HairArt.Paint(brush, view, hair, pose.Sway);
                            }
                        }
                    }
                }
            }
        });
        File.WriteAllBytes(Path.Combine(folder, "figure.png"), Picture.Png(picture));
    }
}
