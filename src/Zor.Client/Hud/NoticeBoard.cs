namespace Zor.Client;

/// <summary>The message box: invitations that want an answer, and notices.</summary>
public sealed class NoticeBoard : ISessionScoped
{
    public enum Action { None, PartyInvite, GuildInvite, DuelInvite, TradeInvite }

    public readonly record struct Entry(string Title, string Body, Action Action, string From);

    const int Most = 20;

    readonly List<Entry> _entries = [];
    Request<(Action Kind, bool Accepted, string From)> _answer;

    public IReadOnlyList<Entry> Entries => _entries;

    /// <summary>The whole screen while a box is open.</summary>
    public Rect BoxBounds => default;

    public void Add(string title, string body) => Add(title, body, Action.None, "");

    /// <summary>A newer invitation replaces an older one of its kind from the same player.</summary>
    public void Add(string title, string body, Action action, string from)
    {
        if (string.IsNullOrEmpty(title)) return;
        if (action != Action.None) _entries.RemoveAll(entry => entry.Action == action && entry.From == from);
        if (_entries.Count == Most) _entries.RemoveAt(0);
        _entries.Add(new Entry(title, body, action, from));
    }

    public bool TakeAnswer(out Action kind, out bool accepted, out string from)
    {
        var taken = _answer.Take(out var answer);
        (kind, accepted, from) = (answer.Kind, answer.Accepted, answer.From ?? "");
        return taken;
    }

    /// <summary>Answers an entry, which is gone then.</summary>
    public void Answer(Entry entry, bool accepted)
    {
        if (_entries.Remove(entry) && entry.Action != Action.None) _answer.Ask((entry.Action, accepted, entry.From));
    }

    public void ResetForNewSession()
    {
        _entries.Clear();
        _answer.Drop();
    }
}
