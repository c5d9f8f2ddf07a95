namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Scriptures Scriptures = new();
    }

    /// <summary>What the character has opened on the meridians.</summary>
    internal sealed class Scriptures
    {
        /// <summary>How many nodes are open on each meridian.</summary>
        public ushort[] Opened = [];
        public RoleId ActiveRole;
        public RoleId HomeRole;
        public double SwitchReadyAt;
        public readonly ScripturePanel Panel = new();
    }

    void TickScripturePanel()
    {
    }

    void ClearScripture()
    {
        _character.Scriptures.Opened = [];
        (_character.Scriptures.ActiveRole, _character.Scriptures.HomeRole) = (RoleId.None, RoleId.None);
        (_character.Scriptures.SwitchReadyAt, _character.Skills.BarSwitchesClass) = (0, false);
    }
}
