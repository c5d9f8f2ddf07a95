using System.Diagnostics;
using Zor.Content;
using Zor.Engine;
using Zor.Realm;

namespace Zor.Client.Tests;

/// <summary>A player at a client without a window, whose account service and game server are a real realm.</summary>
sealed class Player : IDisposable
{
    static readonly Lazy<string> Content = new(() =>
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "content");
        SampleConfig.WriteTo(Path.Combine(folder, "config"));
        Directory.CreateDirectory(Path.Combine(folder, "assets"));
        return folder;
    });

    public Player()
    {
        Realm = StartRealm();
        HomeService.Begin(_ => Realm.AccountUrl);
        Routines.StopAll();
        Gui.Reset();
        (Screen.Width, Screen.Height) = (1280, 720);
        Client = new ZorClient();
    }

    public RealmHost Realm { get; private set; }
    public ZorClient Client { get; }
    public AppScreen On => Client.Flow.Screen;
    public string Message => Client.Flow.Message;

    /// <summary>Starts like a player who has played before.</summary>
    public void Return()
    {
        Preferences.SetInt("zor.dataReady", 1);
        Preferences.SetString("zor.server", "s1");
        Preferences.SetString("zor.serverName", "Cụm 1");
        Client.Launch();
    }

    /// <summary>Up to the form for a new character, with an account that was made elsewhere.</summary>
    public void SignIn(string account = "lethanh")
    {
        Register(account);
        Return();
        Type(account + "\tmatkhau1\n");
    }

    public void MakeCharacter(string account = "lethanh")
    {
        SignIn(account);
        WaitFor(AppScreen.CreateCharacter);
        Type("Lê Thanh");
        Click(484, 540);
    }

    /// <summary>The realm ends, and another one with the same accounts and characters starts elsewhere.</summary>
    public void MoveRealm()
    {
        Realm.DisposeAsync().AsTask().Wait();
        Realm = StartRealm();
    }

    public void Frame()
    {
        Clock.Frame++;
        Clock.Delta = Math.Clamp(Clock.RealTime - Clock.Now, 0, 0.1);
        (Clock.Now, Clock.Unscaled) = (Clock.RealTime, Clock.RealTime);
        Client.FrameTick();
        Routines.Tick();
        Client.LateFrameTick();
        QuadList.Screen.Clear();
        Gui.Run(Client.DrawGui);
        Device.NextFrame();
        Thread.Sleep(2);
    }

    public void WaitFor(AppScreen screen) => WaitUntil(() => On == screen, $"{screen}, not {On}: {Message}");

    public void WaitUntil(Func<bool> reached, string what)
    {
        var watch = Stopwatch.StartNew();
        do
            Frame();
        while (!reached() && watch.Elapsed.TotalSeconds < 20);
        Assert.True(reached(), what);
    }

    /// <summary>Plays on for a while, so that all messages have come.</summary>
    public void Settle(double seconds)
    {
        for (var until = Clock.RealTime + seconds; Clock.RealTime < until;) Frame();
    }

    /// <summary>Types; a line break is Return, a tab goes to the next field and \b takes back a letter.</summary>
    public void Type(string text)
    {
        Frame();
        foreach (var c in text)
        {
            var key = c switch { '\t' => Key.Tab, '\n' => Key.Return, '\b' => Key.Backspace, _ => Key.None };
            Gui.Hear(EventType.KeyDown, key: key, character: key == Key.None ? c : '\0');
            Frame();
        }
    }

    public void Click(float x, float y)
    {
        Gui.Hear(EventType.MouseDown, new(x, y));
        Frame();
        Gui.Hear(EventType.MouseUp, new(x, y));
        Frame();
    }

    static RealmHost StartRealm() =>
        RealmHost.Start(new RealmOptions { ContentFolder = Content.Value, DataFolder = Path.Combine(App.DataFolder, "realm"), Log = _ => { } });

    public void Register(string account)
    {
        var failure = Realm.Switches.AccountFailure;
        Realm.Switches.AccountFailure = null;
        var call = AuthApi.Register(Realm.AccountUrl, account, "matkhau1", null, error => Assert.Fail(error.ToString()));
        while (call.MoveNext()) Thread.Sleep(1);
        Realm.Switches.AccountFailure = failure;
    }

    public void Dispose()
    {
        Client.Shutdown();
        Routines.StopAll();
        Realm.DisposeAsync().AsTask().Wait();
    }
}
