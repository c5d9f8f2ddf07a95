/*
 * Checks that preferences reach the disk and come back, also when the file was changed by others
 * or is damaged. Each test works in its own random folder, set through the static App.DataFolder,
 * which Dispose restores. Reload stands between writing and reading, so that the values come from
 * the file and not from memory.
 */
namespace Zor.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly string _home = App.DataFolder;
    readonly string _folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());

    public PreferencesTests() => App.DataFolder = _folder;

    public void Dispose()
    {
        App.DataFolder = _home;
        if (Directory.Exists(_folder)) Directory.Delete(_folder, true);
    }

    /// <summary>As after a restart.</summary>
    void Reload()
    {
        App.DataFolder = _home;
        // The answer doesn't matter: asking while the other folder is set makes Preferences turn
        // away from the values it holds for the test folder.
        Preferences.Has("");
        App.DataFolder = _folder;
    }

    [Fact]
    public void Values_survive_a_restart()
    {
        Preferences.SetInt("zor.gfx.weather", 0);
        Preferences.SetString("zor.server.name", "Hà Nội \"1\"");
        Preferences.SetInt("zor.gone", 1);
        Preferences.Delete("zor.gone");
        Reload();
        // The fallback is 1, so a stored 0 can't be mistaken for a missing value.
        Assert.Equal(0, Preferences.GetInt("zor.gfx.weather", 1));
        Assert.Equal("Hà Nội \"1\"", Preferences.GetString("zor.server.name"));
        Assert.False(Preferences.Has("zor.gone"));
    }

    [Fact]
    public void A_game_that_shares_the_folder_keeps_its_changes()
    {
        Preferences.SetInt("zor.mine", 1);
        File.WriteAllText(Path.Combine(_folder, "preferences.json"), "{\"zor.mine\": \"5\", \"zor.theirs\": \"2\"}");
        // Sets the value that memory already holds, while the file says 5. It must be written all
        // the same, and the foreign key must survive that write.
        Preferences.SetInt("zor.mine", 1);
        Reload();
        Assert.Equal((1, 2), (Preferences.GetInt("zor.mine"), Preferences.GetInt("zor.theirs")));
    }

    [Fact]
    public void A_broken_file_gives_defaults_and_can_be_written_again()
    {
        Directory.CreateDirectory(_folder);
        File.WriteAllText(Path.Combine(_folder, "preferences.json"), "{\"zor.a\": ");
        var sink = Log.Sink;
        Log.Sink = (_, _) => { };
        Assert.Equal(7, Preferences.GetInt("zor.a", 7));
        Log.Sink = sink;
        Preferences.SetInt("zor.a", 3);
        Reload();
        Assert.Equal(3, Preferences.GetInt("zor.a", 7));
    }
}
