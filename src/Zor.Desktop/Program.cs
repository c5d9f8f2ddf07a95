using System.Globalization;
using System.Runtime.InteropServices;
using LiteNetLib;
using Zor.Client;
using Zor.Desktop;
using Zor.Engine;

if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

// Numbers look the same on every machine; the texts bring their own commas.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
App.Arguments = args;
App.Version = typeof(Options).Assembly.GetName().Version!.ToString(3);
App.DataFolder = options.DataFolder ?? App.DataFolder;
TouchInput.Forced = options.Touch;
Log.KeepIn(Path.Combine(App.DataFolder, "log.txt"));
NetDebug.Logger = new NetworkLog();

var realm = new HomeRealm(App.DataFolder);
LastWords.Prepare(realm.Dispose);
AppDomain.CurrentDomain.ProcessExit += (_, _) => realm.Dispose();

// Also when the system or a terminal ends the program, which happens without the event above.
PosixSignal[] endings = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];
var watches = Array.ConvertAll(endings, ending => PosixSignalRegistration.Create(ending, _ => realm.Dispose()));
realm.PrepareScreen();
Resources.Folders.AddRange([Path.Combine(AppContext.BaseDirectory, "Resources"), realm.Resources]);
if (options.Service is { } service) HomeService.Begin(_ => service);
else if (BuildInfo.Load().AuthUrl.Length == 0) HomeService.Begin(realm.Start);
var result = GameHost.Run(ZorClient.AutoBoot(), "Zor", options.Width, options.Height);
if (result != 0) LastWords.TellOfNoWindow();
GC.KeepAlive(watches);
return result;
