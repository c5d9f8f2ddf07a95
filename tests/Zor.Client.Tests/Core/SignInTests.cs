/*
 * Tests how the client signs in and how `SavedLogin` keeps a token, using small shell scripts
 * named `secret-tool` in place of the system's keyring. `UseKeyring` puts such a script on an
 * otherwise empty `PATH`, and `Dispose` restores what it changed for the process. Several
 * `SavedLogin` objects in one test act as games that were started at different times and share a
 * data folder. Tests that need the scripts return at once on systems other than Linux, where they
 * check nothing.
 */
using System.Collections;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.Versioning;
using System.Text.Json;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>Signing in on a machine whose keyring is missing, doesn't answer, or has another game's login.</summary>
public sealed class SignInTests : ClientTest
{
    /// <summary>
    /// The loop leaves the last argument in `key`, which names a file beside the script. `store`
    /// writes its input there, `lookup` prints it and `clear` removes it. The commands have full
    /// paths because `PATH` no longer leads to them.
    /// </summary>
    const string Keyring = """
        #!/bin/sh
        for key; do :; done
        case $1 in
            store) /bin/cat > "$0.$key" ;;
            lookup) /bin/cat "$0.$key" ;;
            clear) /bin/rm "$0.$key" ;;
        esac
        """;

    /// <summary>
    /// Read while the test object is built, before `UseKeyring` can change either value.
    /// </summary>
    readonly string? _path = Environment.GetEnvironmentVariable("PATH");
    readonly string _folder = Environment.CurrentDirectory;

    /// <summary>
    /// Both settings belong to the whole process and would reach other tests. The working folder is
    /// restored before the base class has its turn, as it may lie in the test's data folder.
    /// </summary>
    public override void Dispose()
    {
        Environment.SetEnvironmentVariable("PATH", _path);
        Environment.CurrentDirectory = _folder;
        base.Dispose();
    }

    [Theory]
    [InlineData("")]
    [InlineData("#!/bin/sh\nexec /bin/sleep 3\n")]
    public void Without_a_keyring_no_account_is_offered_and_no_frame_waits(string keyring)
    {
        if (!OperatingSystem.IsLinux()) return;
        UseKeyring(keyring);
        Service.Put("/auth/login", JsonSerializer.Serialize(new LoginResponseDto(1, "lethanh", "vé", long.MaxValue), AccountJson.Options));
        // The login succeeds but entering gets an empty answer, so the flow ends with a message
        // and the form can be looked at.
        Service.Put("/auth/enter", "{}");
        var login = Login(Client);
        login.Remember = true;
        login.Prefill("lethanh", "matkhau1");
        var watch = Stopwatch.StartNew();
        Routines.Start(SignIn(Client, "lethanh", "matkhau1"));
        // The flow's first step runs inside `Start`. A limit of 1 second lies well below the
        // script's 3, so waiting for the keyring here would show.
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 1);
        Until(() => Message.Length > 0);
        for (var i = 0; i < 30; i++)
        {
            // Each frame is timed alone, as the wait could also fall into a later one.
            watch.Restart();
            Frame();
            Assert.InRange(watch.Elapsed.TotalSeconds, 0, 1);
            Thread.Sleep(2);
        }

        // `Remember` was ticked, but without a stored token there is no account to offer, and the
        // typed password stays in the form.
        Assert.Equal(("", "matkhau1"), (login.SavedAccount, login.Password));
    }

    /// <summary>Both share a data folder, and this one was started first.</summary>
    [Fact]
    public async Task Whoever_signs_in_without_being_remembered_leaves_the_login_that_another_game_has_saved()
    {
        if (!OperatingSystem.IsLinux()) return;
        UseKeyring(Keyring);
        // Both exist before anything is saved, so `mine` has not seen the login that `theirs` is
        // about to store.
        SavedLogin mine = new(), theirs = new();
        theirs.Save("lethanh", "vé", long.MaxValue);
        Assert.Equal("vé", await theirs.Token());
        mine.Forget(wanted: false);
        Assert.Null(await mine.Token());
        // A new object reads what lies in the shared folder: `mine` has dropped the login for
        // itself but not for the others.
        Assert.True(new SavedLogin().Wanted);
        // Nor does one that was started later, but has offered nobody that login.
        new SavedLogin().Forget(wanted: true);
        Assert.Equal("vé", await new SavedLogin().Token());

        // Nor one whose player was remembered before, and isn't any more.
        SavedLogin before = new();
        theirs.Save("hoamai", "vé 2", long.MaxValue);
        before.Forget(wanted: false);
        Assert.Equal(("hoamai", true), (new SavedLogin().User, new SavedLogin().Wanted));

        // The one that saved the login can remove it, and then it is gone for a new object too.
        theirs.Forget(wanted: false);
        Assert.Null(await theirs.Token());
        Assert.False(new SavedLogin().Wanted);
    }

    [Fact]
    public async Task Whoever_clears_the_data_clears_the_login_too_that_was_never_offered()
    {
        if (!OperatingSystem.IsLinux()) return;
        UseKeyring(Keyring);
        SavedLogin lastTime = new();
        lastTime.Save("lethanh", "vé", long.MaxValue);
        // Read back first, so that the null at the end means cleared and not never stored.
        Assert.NotNull(await lastTime.Token());
        // A fresh object in the client's private field: it has offered nobody this login, but
        // clearing the data must remove it all the same.
        SavedLogin(Client) = new SavedLogin();
        ClearDownloadedData(Client);
        Assert.Null(await SavedLogin(Client).Token());
    }

    [Fact]
    public void Whoever_has_just_registered_finds_the_new_account_in_the_form_and_not_the_remembered_one()
    {
        Service.Put("/auth/register", JsonSerializer.Serialize(new LoginResponseDto(2, "hoamai", "vé", long.MaxValue), AccountJson.Options));
        Service.Put("/auth/enter", "{}");
        var login = Login(Client);
        // Stands for a player remembered from before, whose name would otherwise win over the one
        // just registered.
        login.SavedAccount = "lethanh";
        Routines.Start(Register(Client, "hoamai", "matkhau1"));
        Until(() => Message.Length > 0);
        Assert.Equal(("", "hoamai", "matkhau1"), (login.SavedAccount, login.Username, login.Password));
    }

    /// <summary>The game is started in a folder where somebody has put a program of the same name, which is told nothing.</summary>
    [SupportedOSPlatform("linux")]
    static void UseKeyring(string script)
    {
        var folder = Directory.CreateDirectory(Path.Combine(App.DataFolder, "bin")).FullName;
        // The working folder holds a script of the same name that does nothing. If it were run
        // instead of the one on `PATH`, a stored token would not come back and the tests would
        // fail.
        Environment.CurrentDirectory = App.DataFolder;
        Install(App.DataFolder, "#!/bin/sh\n");
        if (script.Length > 0) Install(folder, script);
        // Replaces the whole search path, so the machine's own keyring program can't be found, not
        // even when no script was installed.
        Environment.SetEnvironmentVariable("PATH", folder);

        static void Install(string folder, string script)
        {
            // Written before the mode is set, since that mode takes away the right to write. The
            // shell has to read the script, so the right to execute alone would not do.
            File.WriteAllText(Path.Combine(folder, "secret-tool"), script);
            File.SetUnixFileMode(Path.Combine(folder, "secret-tool"), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_loginScreen")] static extern ref LoginScreen Login(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_savedLogin")] static extern ref SavedLogin SavedLogin(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "ClearDownloadedData")] static extern void ClearDownloadedData(ZorClient client);
    /// <summary>
    /// Both flows are private coroutines: calling them only creates the enumerator, and `Routines`
    /// has to run it.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SignInFlow")] static extern IEnumerator SignIn(ZorClient client, string username, string password);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "RegisterFlow")] static extern IEnumerator Register(ZorClient client, string username, string password);
}
