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

    void ApplyScriptureState(ScriptureStatePacket state)
    {
        var scriptures = _character.Scriptures;
        if (state.Result == ScriptureResult.Ok && !scriptures.ActiveRole.IsNone && state.ActiveRole != scriptures.ActiveRole)
            _character.Skills.BarSwitchesClass = true;
        scriptures.Opened = state.Opened;
        (scriptures.ActiveRole, scriptures.HomeRole) = (state.ActiveRole, state.HomeRole);
        scriptures.SwitchReadyAt = Clock.Now + state.SwitchCooldownSeconds;
        if (state.Result == ScriptureResult.State) return;

        scriptures.Panel.Waiting = false;
        var skillName = SkillCatalogs.Skills is { } skills && skills.TryGet(state.NewSkillId, out var skill) ? skill.DisplayName : "";
        var text = ScriptureBoard.Describe(state.Result, skillName);
        (scriptures.Panel.Message, scriptures.Panel.MessageGood) = (text, state.Result == ScriptureResult.Ok);
        if (state.Result != ScriptureResult.Ok || state.NewSkillId != 0) ShowNotice(text);
        RebuildSkillBoard();
    }
}
