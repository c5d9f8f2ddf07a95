/*
 * Switches the program between Vietnamese, which needs no table, and Chinese, whose table is put
 * together from two text resources. Init applies the saved choice at the start without raising
 * Changed; Set and Next save a new one, apply it and then raise the event. Both ways end in Apply,
 * which sets the texts first and then picks the fonts by the language that really took hold.
 */
namespace Zor.Client;

/// <summary>The language of the interface and the data, remembered from run to run.</summary>
public static class ClientLanguage
{
    public const string PrefKey = "zor.language";

    const string Vietnamese = "vi", Chinese = "zh";

    static readonly string[] ChineseFonts =
        ["Noto Sans SC", "Noto Sans CJK SC", "Source Han Sans SC", "Microsoft YaHei", "PingFang SC", "WenQuanYi Micro Hei"];

    static Font? _chineseFont;

    public static event Action? Changed;

    /// <summary>
    /// Codes and Names are matched by index, so a new language needs an entry at the same place in
    /// both.
    /// </summary>
    public static IReadOnlyList<string> Codes { get; } = [Vietnamese, Chinese];
    public static IReadOnlyList<string> Names { get; } = ["Tiếng Việt", "中文"];

    public static string Current => Loc.Language;

    /// <summary>The code after the current one, around the list.</summary>
    public static string Following => Codes[(IndexOf(Current) + 1) % Codes.Count];

    /// <summary>
    /// "zh" gives index 1 and so "中文"; a code that isn't listed comes back unchanged.
    /// </summary>
    public static string NameOf(string code) => IndexOf(code) is >= 0 and var index ? Names[index] : code;

    public static void Init() => Apply(Preferences.GetString(PrefKey, Vietnamese));

    public static void Set(string code)
    {
        if (code == Current) return;
        // The wish is saved before it is tried: if the Chinese tables fail to load, "zh" stays
        // saved and the next Init tries again.
        Preferences.SetString(PrefKey, code);
        Apply(code);
        Changed?.Invoke();
    }

    public static void Next() => Set(Following);

    static void Apply(string code)
    {
        // Vietnamese goes in first, so it is what remains when neither Chinese table loads. One of
        // the two is enough for Chinese.
        Loc.Use(Vietnamese, null);
        if (code == Chinese)
        {
            var table = new Dictionary<string, string>(StringComparer.Ordinal);
            var data = LoadTable("Lang/zh_data", table);
            var texts = LoadTable("Lang/zh_ui", table);
            if (data || texts) Loc.Use(Chinese, table);
            else Log.Error("[Zor] thiếu bảng dịch tiếng Trung — giữ tiếng Việt");
        }

        ApplyFonts(Current == Chinese);
        Log.Info("[Zor] ngôn ngữ: " + Current);
    }

    static bool LoadTable(string resource, Dictionary<string, string> table)
    {
        if (Resources.Text(resource) is not { } text) return false;
        try
        {
            Loc.ParseTable(text, table);
            return true;
        }
        catch (FormatException e)
        {
            Log.Error("[Zor] bảng dịch " + resource + " hỏng: " + e.Message);
            return false;
        }
    }

    /// <summary>
    /// While the interface is Chinese, its characters come from a font of its own, before all others that help out. Names stay
    /// Vietnamese and keep the usual font.
    /// </summary>
    static void ApplyFonts(bool chinese)
    {
        var fallbacks = Font.Default.Fallbacks;
        // Taking the font out first keeps it from being listed twice when Chinese is applied
        // again.
        if (_chineseFont != null) fallbacks.Remove(_chineseFont);
        if (!chinese) return;
        _chineseFont ??= Font.FromSystem(ChineseFonts);
        if (_chineseFont != null) fallbacks.Insert(0, _chineseFont);
        else Log.Error("[Zor] không có phông chữ Trung nào trên máy — một số chữ sẽ không hiện");
    }

    static int IndexOf(string code)
    {
        for (var i = 0; i < Codes.Count; i++)
            if (Codes[i] == code) return i;
        return -1;
    }
}
