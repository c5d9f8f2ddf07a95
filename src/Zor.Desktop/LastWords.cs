using Zor.Client;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Desktop;

/// <summary>Whatever ends the program against its will leaves the cause in the log, and the player reads where that is.</summary>
static class LastWords
{
    static readonly TimeSpan LongestSave = TimeSpan.FromSeconds(10);

    /// <param name="save">Keeps what was played.</param>
    public static void Prepare(Action save)
    {
        TaskScheduler.UnobservedTaskException += (_, e) => Log.Error("A task failed unseen", e.Exception);
        AppDomain.CurrentDomain.UnhandledException += (_, e) =>
        {
            Log.Error("The game ends by a fault", (Exception)e.ExceptionObject);
            Log.Try("Saving before the end", save, static save => Task.Run(save).Wait(LongestSave));
            Tell(Loc.T("Trò chơi gặp lỗi nên phải dừng lại."));
        };
    }

    public static void TellOfNoWindow()
    {
        ClientLanguage.Init();
        Tell(Loc.T("Không mở được cửa sổ trò chơi. Máy cần có màn hình và OpenGL: hãy cập nhật trình điều khiển đồ hoạ."));
    }

    static void Tell(string what)
        => App.Alert("Zor", Log.KeptIn.Length == 0 ? what : what + "\n\n" + Loc.T("Nguyên nhân được ghi trong: ") + Log.KeptIn);
}
