/*
 * Drives a real client against a realm in the same process and checks which screen and message
 * each kind of lost connection leads to. The client gets its frames from the loop in Until, so
 * between those waits its screens and routines stand still while the realm goes on by itself. Its
 * private state is reached through the accessors at the end. App.DataFolder, the clock and the
 * routines are static, so the constructor and Dispose have to set up and clear away around each
 * test.
 */
using System.Collections;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using Zor.Client;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>The game itself, without a window, plays against the realm over the real network.</summary>
public sealed class WholeClientTests : IDisposable
{
    readonly string _earlier = App.DataFolder;
    readonly ZorClient _client;

    public WholeClientTests()
    {
        App.DataFolder = Directory.CreateTempSubdirectory("zor").FullName;
        Preferences.SetString("zor.server", "s1");
        _client = new ZorClient();
        _client.Launch();
    }

    AppScreen ScreenNow => Flow(_client).Screen;

    public void Dispose()
    {
        Routines.StopAll();
        _client.Shutdown();
        // Must come before the next line: the path is read from App.DataFolder, which would by
        // then name the earlier folder.
        Directory.Delete(App.DataFolder, recursive: true);
        App.DataFolder = _earlier;
    }

    [Fact]
    public async Task ALostPlayerIsBackInTheWorldWithoutAClick()
    {
        await using var realm = new TestRealm();
        HomeService.Begin(_ => realm.Host.AccountUrl);
        var token = await realm.NewCharacter("Lan Anh");
        var character = (await realm.Ticket(token)).Character!.CharacterId;
        LoginToken(_client) = token;
        Enter();

        for (var times = 0; times < 2; times++)
        {
            // The same entity id afterwards shows that the old visit was taken up, not a new one
            // begun.
            var before = OwnId(_client);
            realm.Host.SendBroken(character);
            realm.Host.Drop(character);
            // The screen still says Playing right after the drop, so without this wait the next
            // one would pass at once.
            Until(() => ScreenNow == AppScreen.Connecting);
            Until(() => ScreenNow == AppScreen.Playing);
            Until(() => World(_client)!.Get(OwnId(_client)) is { Name: "Lan Anh" });
            Assert.Equal(before, OwnId(_client));
        }

        // Set before the drop, so that the client's own attempt to return meets the refusal.
        realm.Switches.RefuseHandshake = DisconnectReason.Banned;
        realm.Host.Drop(character);
        Until(() => ScreenNow == AppScreen.Disconnected);
        Assert.Equal(ScreenFlow.Describe(DisconnectReason.Banned), Flow(_client).Message);
        // Another reason than before, so that the old message can't satisfy the check.
        realm.Switches.RefuseHandshake = DisconnectReason.ServerFull;
        Knock(AppScreen.Disconnected);
        Assert.Equal(ScreenFlow.Describe(DisconnectReason.ServerFull), Flow(_client).Message);

        realm.Switches.RefuseHandshake = null;
        Enter();
        realm.Host.Kick(character, DisconnectReason.Kicked);
        Until(() => ScreenNow == AppScreen.Disconnected);
        Assert.Equal(ScreenFlow.Describe(DisconnectReason.Kicked), Flow(_client).Message);
    }

    void Enter()
    {
        Knock(AppScreen.Playing);
        Until(() => World(_client)!.Get(OwnId(_client)) != null);
    }

    /// <summary>On a busy machine the half second that is left of the wait for the connection may not be enough.</summary>
    void Knock(AppScreen answer)
    {
        Routines.Start(EnterWorldFlow(_client));
        Until(() =>
        {
            if (ScreenNow == AppScreen.Login) Routines.Start(EnterWorldFlow(_client));
            return ScreenNow == answer;
        });
    }

    /// <summary>The game's clock runs ten times as fast as the realm's, so that its pauses are short.</summary>
    void Until(Func<bool> reached)
    {
        // Real time, not the game's: each pass adds 0.02 s to the game and sleeps about 0.002 s,
        // so a pause of 5 s takes 250 passes, roughly half a second.
        var watch = Stopwatch.StartNew();
        while (!reached())
        {
            Assert.True(watch.Elapsed.TotalSeconds < 20, $"still on {ScreenNow}: {Flow(_client).Message}");
            Clock.Frame++;
            Clock.Now += Clock.Delta = 0.02;
            _client.FrameTick();
            Routines.Tick();
            Thread.Sleep(2);
        }
    }

    /// <summary>
    /// Returns a reference, so assigning to such a call writes the private field. The name is
    /// looked up at run time: renaming the field still compiles, but the call then throws.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_flow")] static extern ref ScreenFlow Flow(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_world")] static extern ref WorldView? World(ZorClient client);
    static ref int OwnId(ZorClient client) => ref client.Connection.MyEntityId;
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_loginToken")] static extern ref string LoginToken(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "EnterWorldFlow")] static extern IEnumerator EnterWorldFlow(ZorClient client);
}
