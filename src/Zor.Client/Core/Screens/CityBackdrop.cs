namespace Zor.Client;

/// <summary>The cities that pan behind the screens before the game.</summary>
public sealed class CityBackdrop
{
    const float Shade = 0.35f, BannerShade = 0.12f;

    /// <summary>A picture that the program may bring along in place of the cities.</summary>
    public static Sprite? Banner => ArtLibrary.Bundled("Ui/Login", "banner");

    /// <summary>Every city is on the disk.</summary>
    public static bool IsCached => true;

    /// <summary>Shows the cities; until then the backdrop is still.</summary>
    public bool Live { get; set; }

    /// <summary>False while the data boot, which needs the same art, runs.</summary>
    public bool CanBake { get; set; } = true;

    public static IEnumerator Prebake(Action<int, int>? progress)
    {
        yield break;
    }

    public static void ClearCache()
    {
    }

    public void Draw()
    {
        Gui.Matrix = Matrix3x2.Identity;
        var screen = new Rect(0, 0, Screen.Width, Screen.Height);
        var picture = Banner ?? ArtLibrary.Bundled("Ui/Login", "background");
        if (picture != null) Gui.DrawSprite(screen, picture, Fit.Crop);
        Gui.Fill(screen, Color.Black.WithAlpha(Banner != null ? BannerShade : Shade));
    }

    public void Release()
    {
    }
}
