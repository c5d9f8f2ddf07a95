namespace Zor.Client;

/// <summary>
/// What lies behind the screens before the game: the cities of the world, one after the other, over which the view pans.
/// Their pictures are composed once and kept as files. All slow work is done by workers.
/// </summary>
public sealed class CityBackdrop
{
    const string Pictures = ArtFolder.UiLogin;
    const float SecondsPerCity = 18, FadeSeconds = 1.6f, RetrySeconds = 0.5f;

    /// <summary>The share of a picture's width that is seen at a time.</summary>
    const float Zoom = 0.62f;
    const float Shade = 0.35f, BannerShade = 0.12f;

    static readonly string[] Cities = ["LongThanh", "MaThanh", "NguyetAnhTran", "UHonTran", "ManTocThon", "CuongThiThon"];

    /// <summary>A city's picture and the way that the view takes over it, in shares of its free room.</summary>
    sealed record City(Texture Picture, Vector2 From, Vector2 To);

    City? _current, _previous, _next;

    /// <summary>The picture that fills the screen until the first city is there, or always.</summary>
    Sprite? _still;
    IEnumerator<bool>? _uploading;
    int _lastTried = -1;
    double _startedAt, _nextTry;
    Task<(int City, Pixels Picture)?>? _loading;

    /// <summary>A picture that the program may bring along in place of the cities.</summary>
    public static Sprite? Banner => ArtLibrary.Bundled(Pictures, "banner");

    public static string CacheDirectory => Path.Combine(App.DataFolder, "ZorBackdrop");

    /// <summary>Every city is on the disk.</summary>
    public static bool IsCached => Array.TrueForAll(Cities, city => File.Exists(CacheFile(city)));

    /// <summary>Shows the cities; until then the backdrop is still.</summary>
    public bool Live { get; set; }

    /// <summary>False while the data boot, which needs the same art, runs.</summary>
    public bool CanBake { get; set; } = true;

    static string CacheFile(string city) => Path.Combine(CacheDirectory, city + ".png");

    public static void ClearCache()
    {
        foreach (var city in Cities)
            try
            {
                File.Delete(CacheFile(city));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // An old picture is no harm.
            }
    }

    /// <summary>Composes every missing picture.</summary>
    /// <param name="wanted">Told the city's number from 1 and how many there are; false leaves the rest for later.</param>
    public static IEnumerator Prebake(Func<int, int, bool> wanted)
    {
        for (var i = 0; i < Cities.Length; i++)
        {
            var city = Cities[i];
            if (!wanted(i + 1, Cities.Length)) yield break;
            if (!File.Exists(CacheFile(city)))
            {
                var work = Task.Run(() =>
                {
                    BakeAndSave(city);
                    // Left to themselves, the leavings of all cities pile up to half a gigabyte.
                    GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
                });
                while (!work.IsCompleted) yield return null;
            }

            yield return null;
        }
    }

    public void Draw()
    {
        Gui.Matrix = Matrix3x2.Identity;
        var screen = new Rect(0, 0, Screen.Width, Screen.Height);
        if (Banner is { } banner)
        {
            DrawStill(screen, banner);
            Gui.Fill(screen, Color.Black.WithAlpha(BannerShade));
            return;
        }

        if (Gui.Current is { Type: EventType.Repaint })
        {
            if (Live || _current != null) Advance();
            DrawCities(screen);
            Gui.Fill(screen, Color.Black.WithAlpha(Shade));
        }
    }

    public void Release()
    {
        _current?.Picture.Destroy();
        _previous?.Picture.Destroy();
        _next?.Picture.Destroy();
        _still?.Texture.Destroy();
        _current = _previous = _next = null;
        _still = null;
        _uploading = null;
        _loading = null;
        _nextTry = 0;
    }

    void DrawStill(Rect screen, Sprite still) => Gui.DrawSprite(screen, _still = still, Fit.Crop);

    void DrawCities(Rect screen)
    {
        var elapsed = (float)(Clock.Unscaled - _startedAt);
        if (_current == null || elapsed < FadeSeconds)
        {
            if (_previous != null) DrawPan(screen, _previous, 1, 1);
            else if (ArtLibrary.Bundled(Pictures, "background") is { } still) DrawStill(screen, still);
            else Gui.Fill(screen, Color.White);
        }

        if (_current == null) return;
        var share = Math.Clamp(elapsed / SecondsPerCity, 0, 1);
        DrawPan(screen, _current, share * share * (3 - 2 * share), Math.Min(elapsed / FadeSeconds, 1));
    }

    static void DrawPan(Rect screen, City city, float along, float opacity)
    {
        var size = new Vector2(city.Picture.Width, city.Picture.Height);
        var aspect = screen.Width / Math.Max(screen.Height, 1);
        var window = new Vector2(size.X * Zoom, size.X * Zoom / aspect);
        if (window.Y > size.Y) window = new Vector2(aspect * size.Y, size.Y);
        if (window.X > size.X) window = new Vector2(size.X, size.X / aspect);

        window /= size;
        var corner = Vector2.Lerp(city.From, city.To, along) * (Vector2.One - window);
        var tint = Gui.Color;
        Gui.Color = Color.White.WithAlpha(opacity);
        Gui.DrawUv(screen, city.Picture, new Rect(corner, window));
        Gui.Color = tint;
    }

    /// <summary>Takes a picture that is ready, or has the next one loaded when its time has come.</summary>
    void Advance()
    {
        var now = Clock.Unscaled;
        if (_loading is { IsCompleted: true } done)
        {
            _loading = null;
            if (done is { IsCompletedSuccessfully: true, Result: { } loaded }) Prepare(loaded.City, loaded.Picture);
            else _nextTry = now + RetrySeconds;
        }

        if (_uploading?.MoveNext() == false) ShowNext();
        if (_loading != null || _uploading != null || now < _nextTry || (_current != null && now - _startedAt < SecondsPerCity)) return;
        var (first, bake) = (_lastTried + 1, CanBake);
        _loading = Task.Run(() => Load(first, bake));
    }

    void Prepare(int city, Pixels picture)
    {
        var from = new Vector2(Random.Shared.Next(2) == 0 ? 0.1f : 0.9f, Random.Shared.Next(2) == 0 ? 0.1f : 0.9f);
        _next = new City(new Texture(picture.Width, picture.Height), from, Vector2.One - from);
        _uploading = TextureUpload.Steps(_next.Picture, [picture]).GetEnumerator();
        _lastTried = city;
    }

    void ShowNext()
    {
        _previous?.Picture.Destroy();
        (_previous, _current, _next, _uploading) = (_current, _next, null, null);
        _startedAt = Clock.Unscaled;
    }

    /// <summary>The first city from there on, around the list, that has a picture.</summary>
    static (int City, Pixels Picture)? Load(int first, bool bake)
    {
        for (var i = 0; i < Cities.Length; i++)
        {
            var index = (first + i) % Cities.Length;
            var picture = Read(Cities[index]) ?? (bake ? BakeAndSave(Cities[index]) : null);
            if (picture != null) return (index, picture);
        }

        return null;
    }

    static Pixels? Read(string city)
    {
        var path = CacheFile(city);
        try
        {
            return File.Exists(path) ? PictureCodec.Decode(File.ReadAllBytes(path)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[Zor] nền thành trì: không đọc được " + path + " — " + e.Message);
            return null;
        }
    }

    static Pixels? BakeAndSave(string city)
    {
        try
        {
            if (!MapCatalog.IsLoaded || !MapCatalog.Current.TryGet(city, out var map) || MapGroundView.BakePixels(map) is not { } picture) return null;
            Directory.CreateDirectory(CacheDirectory);
            File.WriteAllBytes(CacheFile(city), PictureCodec.Encode(picture));
            return picture;
        }
        catch (Exception e)
        {
            // The map's art comes from outside.
            Log.Warn("[Zor] nền thành trì: không lưu được ảnh " + city + " — " + e.Message);
            return null;
        }
    }
}
