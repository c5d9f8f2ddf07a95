namespace Zor.Realm;

/// <summary>Writes each fault once, however often it comes back: a message that brings one about can be sent again and again.</summary>
sealed class FaultLog(Action<string> log)
{
    const int Most = 1000;

    readonly HashSet<string> _seen = [];

    public void Note(string where, Exception fault)
    {
        var text = fault.ToString();
        lock (_seen)
            if (_seen.Count == Most || !_seen.Add(text)) return;
        log($"{where}: {text}");
    }
}
