using Zor.Content;

// dotnet run --project src/Zor.Content -- check [FOLDER]
// checks the sample world's configuration files, or those of a folder, as client and realm read them.
if (args is ["check", .. var folder] && folder.Length <= 1)
    return ConfigCheck.Run(folder is [var path] ? path : null, Console.Out);
Console.Error.WriteLine("usage: check [FOLDER]");
return 2;
