/*
 * Switches the client between Vietnamese and Chinese and checks the texts, the saved choice, the
 * change event and the fallback fonts. The tables are looked up in Resources.Folders, to which a
 * test adds its own data folder.
 */
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class LanguageTests : DataFolderTest
{
    public override void Dispose()
    {
        // Language and folder list are shared by the whole process, so both are put back before
        // the base class cleans up.
        ClientLanguage.Set("vi");
        Resources.Folders.Remove(App.DataFolder);
        base.Dispose();
    }

    [Fact]
    public void ASwitchAndBackLeavesNothingBehind()
    {
        Directory.CreateDirectory(Path.Combine(App.DataFolder, "Lang"));
        File.WriteAllText(Path.Combine(App.DataFolder, "Lang", "zh_ui.json"), """{ "Thôi": "算了" }""");
        Resources.Folders.Insert(0, App.DataFolder);
        Font[] fonts = [.. Font.Default.Fallbacks];
        var changes = 0;
        ClientLanguage.Changed += () => changes++;

        ClientLanguage.Next();
        // Chinese is already set by Next, so this must not raise the event again; the count stays
        // 1.
        ClientLanguage.Set("zh");
        Assert.Equal(("zh", "算了", 1), (ClientLanguage.Current, Loc.T("Thôi"), changes));
        Assert.Equal("zh", Preferences.GetString(ClientLanguage.PrefKey));

        ClientLanguage.Next();
        Assert.Equal(("vi", "Thôi", 2), (ClientLanguage.Current, Loc.T("Thôi"), changes));
        Assert.Equal(fonts, Font.Default.Fallbacks);
    }

    [Fact]
    public void WithoutTablesTheGameStaysVietnamese()
    {
        ClientLanguage.Set("zh");
        Assert.Equal("vi", ClientLanguage.Current);
        Assert.Contains(Logged, text => text.Contains("tiếng Trung"));
    }
}
