// Shows the sample world's art to whoever paints it:
//   dotnet run --project tests/Zor.Sheets -- FOLDER [FAMILY...]   a contact sheet of every family
//   dotnet run --project tests/Zor.Sheets -- FOLDER --build      the finished content folder, with the time it took
using System.Diagnostics;
using Zor.Content;

string folder = args.Length > 0 ? args[0] : "out";
if (args.Contains("--build"))
{
    var watch = Stopwatch.StartNew();
    WorldArt.Build(folder);
    foreach (string pack in Directory.GetFiles(Path.Combine(folder, "assets")).Order())
        Console.WriteLine($"{Path.GetFileName(pack),-12} {new FileInfo(pack).Length / 1024.0 / 1024:0.0} MB");
    Console.WriteLine($"{watch.Elapsed.TotalSeconds:0.0} s");
}
else
    ContactSheets.Write(folder, args[1..], Console.WriteLine);
