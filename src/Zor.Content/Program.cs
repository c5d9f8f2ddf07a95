using System.Diagnostics;
using Zor.Content;

// dotnet run --project src/Zor.Content -- check [FOLDER]
// checks the sample world's configuration files, or those of a folder, as client and realm read them.
if (args is ["check", .. var folder] && folder.Length <= 1)
    return ConfigCheck.Run(folder is [var path] ? path : null, Console.Out);

// dotnet run --project src/Zor.Content -- paint FOLDER
// makes a finished content folder: the configuration files, the art packs and the built-in pictures.
if (args is ["paint", var content])
{
    var watch = Stopwatch.StartNew();
    SampleConfig.WriteTo(Path.Combine(content, "config"));
    WorldArt.Build(content);
    foreach (var pack in Directory.GetFiles(Path.Combine(content, "assets")).Order())
        Console.WriteLine($"{Path.GetFileName(pack),-12} {new FileInfo(pack).Length / 1048576.0,5:0.0} MB");
    Console.WriteLine($"{watch.Elapsed.TotalSeconds:0.0} s");
    return 0;
}

// The game has its first world painted by this: it reads the progress in percent, or else what is wrong, and when it ends, its
// end of the pipe closes.
if (args is ["paint", var home, "--for-game"])
{
    _ = Task.Run(() =>
    {
        Console.OpenStandardInput().ReadByte();
        Environment.Exit(1);
    });
    var game = TextWriter.Synchronized(new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true });
    try
    {
        WorldArt.Build(home, share => game.WriteLine((int)(share * 100)));
        return 0;
    }
    catch (Exception fault)
    {
        // Of many painters each has met the same full disk.
        game.WriteLine((fault as AggregateException)?.Flatten().InnerExceptions[0].Message ?? fault.Message);
        return 1;
    }
}

// dotnet run --project src/Zor.Content -- sheets FOLDER [FAMILY...]
// paints a contact sheet of every family of art, to be looked at.
if (args is ["sheets", var sheets, .. var families])
{
    ContactSheets.Write(sheets, families, Console.WriteLine);
    return 0;
}

Console.Error.WriteLine("usage: check [FOLDER] | paint FOLDER | sheets FOLDER [FAMILY...]");
return 2;
