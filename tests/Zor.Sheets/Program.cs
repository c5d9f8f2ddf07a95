// Paints a contact sheet of every family of the sample world's art: dotnet run --project tests/Zor.Sheets -- FOLDER [FAMILY...]
using Zor.Content;

ContactSheets.Write(args.Length > 0 ? args[0] : "out", args.Skip(1).ToArray(), Console.WriteLine);
