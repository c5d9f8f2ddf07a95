namespace Zor.Realm;

/// <summary>The invitations of one kind that wait for a player's answer: the last one of each sender.</summary>
/// <typeparam name="T">What they lead to.</typeparam>
sealed class Invitations<T>
    where T : class
{
    readonly OrderedDictionary<string, (T To, double Until)> _waiting = new(StringComparer.OrdinalIgnoreCase);

    public bool Any => _waiting.Count > 0;

    public IEnumerable<(string Sender, T To)> All => _waiting.Select(invitation => (invitation.Key, invitation.Value.To));

    public void Add(string sender, T to, double until = double.PositiveInfinity)
    {
        _waiting.Remove(sender);
        _waiting.Add(sender, (to, until));
    }

    public void Clear() => _waiting.Clear();

    /// <summary>Takes out what that sender has asked, or the newest of all without a name; null when there is none or it has run out.</summary>
    public T? Take(string sender, double now)
    {
        if (sender.Length == 0 && Any) sender = _waiting.GetAt(_waiting.Count - 1).Key;
        return _waiting.Remove(sender, out var invitation) && now <= invitation.Until ? invitation.To : null;
    }
}
