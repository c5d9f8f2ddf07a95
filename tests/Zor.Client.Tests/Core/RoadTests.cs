/*
 * Drives the client by clicks and keys from the first screen to the world, against a real realm
 * that `Player` starts. The failures are made through `Realm.Switches`, which are set before the
 * step they spoil; the client then has to show the right message on the right screen or recover.
 * Clicks go to fixed points on the 1280 by 720 screen that `Player` sets up, so moving a button in
 * the layout means changing the numbers here.
 */
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>From the first start to the world, as a player goes, and the ways in which that fails.</summary>
public sealed class RoadTests : DataFolderTest
{
    readonly Player _player;

    // Not at the field: the player's folder must be there first.
    public RoadTests() => _player = new Player();

    public override void Dispose()
    {
        // Client and realm stop before the base class has its turn, since the realm's files lie
        // below `App.DataFolder`.
        _player.Dispose();
        base.Dispose();
    }

    [Fact]
    public void ANewPlayerReachesTheWorldAndComesBack()
    {
        _player.Client.Launch();
        _player.Frame();
        Assert.Equal(AppScreen.Splash, _player.On);
        _player.Click(640, 670);
        _player.WaitFor(AppScreen.ServerSelect);
        // The condition itself clicks, again in each round, because the list of servers may not be
        // there yet. `WaitUntil` asks once more after it has succeeded, so one more click lands on
        // the login form.
        _player.WaitUntil(() => { _player.Click(484, 269); return _player.On == AppScreen.Login; }, "no server to choose");

        _player.Click(835, 494);
        _player.WaitFor(AppScreen.Register);
        _player.Type("lethanh\tmatkhau1\tmatkhau1");
        _player.Click(640, 438);
        _player.WaitFor(AppScreen.CreateCharacter);
        _player.Type("Lê Thanh");
        _player.Click(484, 540);
        _player.WaitFor(AppScreen.Playing);
        Assert.Equal("Lê Thanh", _player.Client.CharacterName);

        _player.Client.ReturnToLogin();
        // The account name is still in the form, so the tab goes straight on to the password.
        _player.Type("\tmatkhau1\n");
        _player.WaitFor(AppScreen.Playing);
    }

    [Fact]
    public void TheWorldIsEnteredOnlyWithItsData()
    {
        // `SignIn` marks the data as already downloaded, yet the catalogs are empty here, so the
        // client has to load them on its way to the character form.
        IdCatalog.ResetForTests();
        MapCatalog.ResetForTests();
        _player.SignIn();
        _player.WaitFor(AppScreen.CreateCharacter);
        Assert.True(IdCatalog.IsLoaded && MapCatalog.IsLoaded);
    }

    [Theory]
    [InlineData(401, "invalid_credentials", "Sai tài khoản hoặc mật khẩu.")]
    [InlineData(403, "banned", "Tài khoản này đã bị khoá. Liên hệ hỗ trợ nếu bạn cho là nhầm.")]
    [InlineData(400, "invalid_username_chars", "Tên đăng nhập chỉ gồm chữ không dấu, số và _ . -")]
    [InlineData(500, "internal", "Không gọi được máy chủ đăng nhập. Kiểm tra mạng rồi thử lại.")]
    public void ARefusedSignInSaysWhy(int status, string code, string text)
    {
        // Can be set before the account exists: `Player.Register` lifts the failure while it
        // registers and puts it back afterwards, so that it strikes the client's own sign-in.
        _player.Realm.Switches.AccountFailure = (status, code);
        _player.SignIn();
        _player.WaitUntil(() => _player.Message == text, _player.Message);
        Assert.Equal(AppScreen.Login, _player.On);
    }

    [Fact]
    public void AFailureIsSaidAgainAfterThePlayerHasClosedIt()
    {
        _player.Realm.Switches.AccountFailure = (401, "invalid_credentials");
        _player.SignIn();
        _player.WaitUntil(() => _player.Message.Length > 0, "no failure");
        // The first Return closes the message and the second sends the form again. The wait for an
        // empty message between them keeps the old failure from passing as the new one.
        _player.Type("\n");
        _player.WaitUntil(() => _player.Message.Length == 0, "not closed");
        _player.Type("\n");
        _player.WaitUntil(() => _player.Message.Length > 0, "no second failure");
    }

    [Theory]
    [InlineData(DisconnectReason.ServerFull, AppScreen.Disconnected)]
    [InlineData(DisconnectReason.TicketExpired, AppScreen.Login)]
    public void ARefusedHandshakeLeadsBack(DisconnectReason reason, AppScreen screen)
    {
        _player.Realm.Switches.RefuseHandshake = reason;
        _player.MakeCharacter();
        _player.WaitUntil(() => _player.Message == ScreenFlow.Describe(reason), _player.Message);
        // A full server leaves the player at the Disconnected screen, an expired ticket at the
        // login form.
        Assert.Equal(screen, _player.On);
    }

    [Fact]
    public void LeavingEndsAnEntryUnderWay()
    {
        _player.Realm.Switches.HandshakeDelay = TimeSpan.FromSeconds(0.4);
        _player.MakeCharacter();
        _player.WaitFor(AppScreen.Connecting);
        // Runs some frames so that the entry is under way when the player leaves; each sleeps for
        // 2 milliseconds, at least 60 in all.
        for (var i = 0; i < 30; i++) _player.Frame();
        _player.Client.ReturnToLogin();
        // 0.8 seconds outlasts the handshake's delay of 0.4, so a late answer falls within the
        // wait. The wait ends at another screen or when the time is up, and the check after it
        // tells which.
        var until = Clock.RealTime + 0.8;
        _player.WaitUntil(() => _player.On != AppScreen.Login || Clock.RealTime > until, "");
        Assert.Equal(AppScreen.Login, _player.On);
    }

    /// <summary>It ran in another game, which has been closed.</summary>
    [Fact]
    public void ARealmThatHasMovedIsFoundAgain()
    {
        _player.MakeCharacter();
        _player.WaitFor(AppScreen.Playing);
        // The client asks for the account address through a function that reads the player's
        // current realm, so it can learn the new one. The move is tried in the world first, then
        // at the login form.
        _player.MoveRealm();
        _player.WaitFor(AppScreen.Connecting);
        _player.WaitFor(AppScreen.Playing);
        _player.Client.ReturnToLogin();
        _player.MoveRealm();
        _player.Type("\n\tmatkhau1\n");
        _player.WaitFor(AppScreen.Playing);
    }

    [Fact]
    public void AFailedDownloadCanBeTriedAgain()
    {
        _player.Realm.Switches.WrongHashOf = "maps.json";
        _player.Client.Launch();
        _player.Frame();
        _player.Click(640, 670);
        _player.WaitUntil(() => Logged.Any(text => text.Contains("maps.json")), "no warning");
        Assert.Equal(AppScreen.Splash, _player.On);
        // The mark must stay unset after a failed download, or the next start would take the data
        // for complete.
        Assert.Equal(0, Preferences.GetInt("zor.dataReady"));

        _player.Realm.Switches.WrongHashOf = null;
        _player.WaitUntil(() => { _player.Click(640, 670); return _player.On == AppScreen.ServerSelect; }, "no second try");
    }
}
