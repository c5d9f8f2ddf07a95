/*
 * Shows either the progress of the download or the button that starts it, depending on Loading.
 * ZorClient.TickSplash feeds it: during a boot it copies the status and progress in, otherwise it
 * polls TakeTap and starts Boot on a press. Draw makes the styles first, because both states write
 * with them. After a failed boot Status holds the reason, which then stands above the button.
 */
namespace Zor.Client;

/// <summary>The first screen of all: one button starts the download of the game's data.</summary>
public sealed class SplashScreen
{
    const float ButtonWidth = 240, ButtonHeight = 40;

    static readonly Color BarColor = new(1, 0.78f, 0.3f);

    Request _tap;
    GuiStyle? _statusStyle, _percentStyle;

    public bool Loading { get; set; }

    /// <summary>What is being done, or why the last try failed.</summary>
    public string Status { get; set; } = "";

    /// <summary>0 to 1; negative when unknown.</summary>
    public float Progress { get; set; } = -1;

    public bool TakeTap() => _tap.Take();

    public void Draw()
    {
        UiScale.Apply();
        EnsureStyles();
        var safe = UiScale.SafeArea;
        // The figure stands in only while there is no city banner.
        if (CityBackdrop.Banner == null) DrawHero(safe);
        BuildInfo.Draw(safe);
        if (Loading) DrawLoading(safe);
        else DrawButton(safe);
    }

    static void DrawHero(Rect safe)
    {
        if (ArtLibrary.Bundled(ArtFolder.UiLogin, "human") is not { } hero) return;
        // Takes nine tenths of the safe width, but at most twice the picture's own; the height
        // keeps the proportions. A picture of 300 by 400 on a width of 1000 becomes 600 by 800.
        var width = Math.Min(0.9f * safe.Width, 2 * hero.Region.Width);
        var height = width * hero.Region.Height / hero.Region.Width;
        Gui.DrawSprite(new Rect(safe.Center.X - width / 2, safe.Bottom - height - 90, width, height), hero);
    }

    void DrawLoading(Rect safe)
    {
        var (middle, bottom) = (safe.Center.X, safe.Bottom);
        Gui.Label(new Rect(safe.X, bottom - 78, safe.Width, 26), Status, _statusStyle);
        LoadingSpinner.Draw(middle, bottom - 108);
        DrawBar(new Rect(middle - 160, bottom - 46, 320, 10));
        if (Progress < 0) return;
        // Cut, not rounded, so 100% appears only when the progress has reached 1: 0.999 gives 99.
        var percent = (int)(Math.Clamp(Progress, 0, 1) * 100);
        Gui.Label(new Rect(middle + 168, bottom - 53, 56, 24), percent + "%", _percentStyle);
    }

    void DrawButton(Rect safe)
    {
        if (Status.Length > 0) Gui.Label(new Rect(safe.X, safe.Bottom - 102, safe.Width, 26), Status, _statusStyle);
        var button = new Rect(safe.Center.X - ButtonWidth / 2, safe.Bottom - 70, ButtonWidth, ButtonHeight);
        // An empty status means that no failure is on record, so the button offers a first
        // download and not another try.
        if (UiButton.Draw(button, Loc.T(Status.Length == 0 ? "Chạm để tải dữ liệu" : "Chạm để thử lại"))) _tap.Ask();
    }

    void DrawBar(Rect area)
    {
        Gui.Box(area);
        var track = new Rect(area.X + 2, area.Y + 2, area.Width - 4, area.Height - 4);
        // Known progress fills from the left: 0.25 of the 316 wide track is 79. A negative one has
        // no length to show, so a block moves to and fro instead.
        var fill = Progress >= 0 ? track with { Width = Math.Clamp(Progress, 0, 1) * track.Width } : Bouncing(track);
        Gui.Fill(fill, BarColor);
    }

    /// <summary>Crosses the track once every 1.25 seconds.</summary>
    static Rect Bouncing(Rect track)
    {
        var width = track.Width / 4;
        // Runs from 0 to 2 in 2.5 seconds. Below, 1 - |turn - 1| folds this into a way there and
        // back: 0.5 is the middle, 1 the right end, 1.5 the middle again.
        var turn = (float)(Clock.Unscaled * 0.8 % 2);
        return track with { X = track.X + (track.Width - width) * (1 - Math.Abs(turn - 1)), Width = width };
    }

    void EnsureStyles()
    {
        // Both styles are made together, so one check covers the pair.
        if (_statusStyle != null) return;
        _statusStyle = new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.MiddleCenter, FontSize = 14, WordWrap = true };
        _statusStyle.SetTextColor(Color.White.WithAlpha(0.9f));
        _percentStyle = new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.MiddleLeft, FontSize = 14, FontStyle = FontStyle.Bold };
        _percentStyle.SetTextColor(new Color(1, 0.86f, 0.45f));
    }
}
