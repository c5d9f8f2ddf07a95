using System.Text.Json;

namespace Zor.Client;

/// <summary>Version and addresses that the program was built with, and the corner that shows them before the game.</summary>
public static class BuildInfo
{
    const string Resource = "Zor/BuildInfo";

    static Data? _data;
    static bool _complained;
    static GuiStyle? _corner;

    /// <summary>Keys of the file; missing ones stay empty, and so do those that are null.</summary>
    public sealed record Data
    {
        public string Version { get; set => field = value ?? ""; } = "";
        public string Url { get; set => field = value ?? ""; } = "";
        public string AuthUrl { get; set => field = value ?? ""; } = "";
    }

    public static string Version => Load().Version;
    public static string Url => Load().Url;

    /// <summary>The account service's base address. One that the program gives goes before the built-in one.</summary>
    public static string AuthUrl
    {
        get
        {
            if (HomeService.InUse) return HomeService.Url.TrimEnd('/');
            if (Load().AuthUrl.Length == 0 && !_complained)
            {
                _complained = true;
                Log.Error("[Zor] Thiếu authUrl trong Resources/Zor/BuildInfo.json — không gọi được máy chủ đăng nhập.");
            }

            return Load().AuthUrl.TrimEnd('/');
        }
    }

    /// <summary>Reads the file on the first call.</summary>
    public static Data Load()
    {
        if (_data != null) return _data;
        _data = Read();
        if (_data.Version.Length == 0) _data.Version = App.Version;
        if (_data.AuthUrl.Length > 0) WarnOfOpenLine(_data.AuthUrl);
        return _data;
    }

    /// <summary>The language that the corner's button offers.</summary>
    public static string NextLanguage => ClientLanguage.Following;

    /// <summary>Version and web page at the top right, data and language buttons at the bottom right.</summary>
    public static void Draw(Rect safe)
    {
        _corner ??= MakeCornerStyle();
        var right = safe.Right;
        Gui.Label(new Rect(right - 332, safe.Y + 8, 320, 24), Loc.T("Phiên bản ") + Version, _corner);
        if (Url.Length > 0 && Gui.Button(new Rect(right - 332, safe.Y + 32, 320, 24), Url.TrimEnd('/'), _corner)) App.OpenUrl(Url);
        if (UiButton.Danger(new Rect(right - 118, safe.Bottom - 40, 106, 28), Loc.T("Xoá dữ liệu"))) ClearDataDialog.Open();
        if (UiButton.Plain(new Rect(right - 232, safe.Bottom - 40, 106, 28), ClientLanguage.NameOf(NextLanguage))) ClientLanguage.Next();
    }

    static GuiStyle MakeCornerStyle()
    {
        var style = new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.UpperRight, FontSize = 17, FontStyle = FontStyle.Bold };
        style.SetTextColor(Color.White.WithAlpha(0.85f));
        style.Hover.Text = new Color(1, 0.85f, 0.4f);
        return style;
    }

    /// <summary>Passwords go to this address.</summary>
    static void WarnOfOpenLine(string address)
    {
        var safe = Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.IsLoopback);
        if (!safe) Log.Warn("[Zor] máy chủ đăng nhập không dùng https, mật khẩu đi qua mạng không được che: " + address);
    }

    static Data Read()
    {
        try
        {
            return Resources.Text(Resource) is { } text ? JsonSerializer.Deserialize<Data>(text, JsonSerializerOptions.Web) ?? new Data() : new Data();
        }
        catch (System.Text.Json.JsonException e)
        {
            Log.Warn("[Zor] BuildInfo.json hỏng: " + e.Message);
            return new Data();
        }
    }
}
