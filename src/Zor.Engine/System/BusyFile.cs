namespace Zor.Engine;

/// <summary>Files that a scanner, a viewer or another game holds open for a moment, as happens on Windows.</summary>
public static class BusyFile
{
    const int Attempts = 5;

    /// <summary>Runs a file action again until it succeeds or has failed often enough; the last fault goes to the caller.</summary>
    public static void Retry(Action action)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                action();
                return;
            }
            catch (Exception fault) when (attempt < Attempts && fault is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(50 * attempt);
            }
        }
    }
}
