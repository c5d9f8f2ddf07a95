/*
 * Keeps the social state that Open is given, whether the window is shown, and what the player has
 * asked for until a caller fetches it with a Take method.
 */
namespace Zor.Client;

/// <summary>The window of friends, requests, blocked names and enemies.</summary>
public sealed class FriendPanel : IPanel, ISessionScoped
{
    Request<SocialCommand> _first, _second;
    Request<string> _whisper, _inspect, _partyInvite;
    SocialState? _social;

    public string Name => "friends";
    public bool Visible { get; private set; }
    public SocialState? Social => _social;

    public void Open(SocialState social) => (_social, Visible) = (social, true);

    /// <summary>Applies a close asked for while drawing.</summary>
    public void Tick()
    {
    }

    /// <summary>
    /// A command in _first goes out before one in _second; as || stops at the first success, the
    /// second waits for the next call.
    /// </summary>
    public bool TakeCommand(out SocialCommand command) => _first.Take(out command) || _second.Take(out command);
    public bool TakeWhisper([NotNullWhen(true)] out string? name) => _whisper.Take(out name);
    public bool TakeInspect([NotNullWhen(true)] out string? name) => _inspect.Take(out name);
    public bool TakePartyInvite([NotNullWhen(true)] out string? name) => _partyInvite.Take(out name);

    public void ResetForNewSession() => Close();
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
