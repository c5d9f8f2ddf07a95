/*
 * Keeps the guild window's visibility, the social state from Open and the own name from SetMyName.
 * Requests wait in their slots until a Take method fetches them.
 */
namespace Zor.Client;

/// <summary>The guild window: members, applications, log, shop, war and the directory of guilds.</summary>
public sealed class GuildPanel : IPanel, ISessionScoped
{
    Request<SocialCommand> _first, _second;
    Request<string> _whisper, _inspect, _partyInvite, _befriend;
    SocialState? _social;
    string _myName = "";

    public string Name => "guild";
    public bool Visible { get; private set; }

    /// <summary>Gives the key of the own faction.</summary>
    public Func<string>? MyFaction { get; set; }

    public SocialState? Social => _social;
    public string MyName => _myName;

    public void SetMyName(string name) => _myName = name;

    public void Open(SocialState social) => (_social, Visible) = (social, true);

    /// <summary>Applies a close asked for while drawing.</summary>
    public void Tick()
    {
    }

    /// <summary>
    /// One command a call: _second is only looked at when _first has none, so two pending ones need
    /// two calls.
    /// </summary>
    public bool TakeCommand(out SocialCommand command) => _first.Take(out command) || _second.Take(out command);
    public bool TakeWhisper([NotNullWhen(true)] out string? name) => _whisper.Take(out name);
    public bool TakeInspect([NotNullWhen(true)] out string? name) => _inspect.Take(out name);
    public bool TakePartyInvite([NotNullWhen(true)] out string? name) => _partyInvite.Take(out name);
    public bool TakeBefriend([NotNullWhen(true)] out string? name) => _befriend.Take(out name);

    /// <summary>
    /// Only hides the window: Social and MyName keep their old values until Open and SetMyName set
    /// new ones.
    /// </summary>
    public void ResetForNewSession() => Close();
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
