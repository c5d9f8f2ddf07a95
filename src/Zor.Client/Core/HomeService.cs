namespace Zor.Client;

/// <summary>
/// An account service that the program brings along and starts beside the game. Its start may take a while; every call to the
/// service waits for it.
/// </summary>
public static class HomeService
{
    /// <summary>One that runs is found within it, and nobody needs to read of that.</summary>
    const double Moment = 0.3;

    static Func<Action<float>, string>? _start;
    static Task<string>? _running;
    static volatile float _progress;
    static double _begunAt;

    public static bool InUse => _running != null;

    /// <summary>Whoever calls it has to wait.</summary>
    public static bool Starting => _running is { IsCompleted: false } && Clock.RealTime - _begunAt > Moment;

    /// <summary>Empty until it listens.</summary>
    public static string Url => _running is { IsCompletedSuccessfully: true } ? _running.Result : "";

    /// <summary>Why it doesn't run, for the player; null while nothing is known to be wrong.</summary>
    public static string? Problem =>
        _running?.Exception is { } fault ? Loc.T("Máy chủ trên máy không chạy được: ") + fault.GetBaseException().Message : null;

    /// <param name="start">Runs on a worker, tells the share that is done, and gives the service's address.</param>
    public static void Begin(Func<Action<float>, string> start)
    {
        (_start, _begunAt, _progress) = (start, Clock.RealTime, 0);
        _running = Task.Run(() => start(share => _progress = share));
    }

    /// <summary>
    /// Looks for the service before each call to it. It may have run in another game that is closed now: then this one starts its
    /// own, and whoever has taken the port is told no password and no login. Its address is to be read at once.
    /// </summary>
    /// <param name="progress">Told the share that is done, 0 to 1.</param>
    public static IEnumerator Await(Action<float>? progress = null)
    {
        if (_running is { IsCompleted: true } && _start != null) Begin(_start);
        while (_running is { IsCompleted: false })
        {
            progress?.Invoke(_progress);
            yield return null;
        }

        if (_running?.Exception is { } fault) Log.Error("[Zor] máy chủ trên máy không chạy được", fault.GetBaseException());
    }
}
