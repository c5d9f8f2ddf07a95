namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>How many nodes are open on each meridian.</summary>
    ushort[] _scriptureOpened = [];
    RoleId _scriptureActiveRole, _scriptureHomeRole;
    double _scriptureSwitchReadyAt;

    /// <summary>The next skill bar that arrives belongs to another class.</summary>
    bool _skillBarClassSwitch;

    void TickScripturePanel()
    {
    }

    void ClearScripture()
    {
        _scriptureOpened = [];
        (_scriptureActiveRole, _scriptureHomeRole) = (RoleId.None, RoleId.None);
        (_scriptureSwitchReadyAt, _skillBarClassSwitch) = (0, false);
    }
}
