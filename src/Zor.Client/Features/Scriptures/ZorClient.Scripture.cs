/*
 * Joins the scripture panel to the rest of the client. Each tick with the panel open gathers the
 * facts, rebuilds the board, binds it and sends at most one request that the panel holds. The
 * server's reply comes in through ApplyScriptureState, which stores it for the next rebuild and
 * tells the panel how the request went.
 */
namespace Zor.Client;

/// <summary>What the character has opened on the meridians, and the classes that they lend it.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Scriptures Scriptures = new();
    }

    /// <summary>What the character has opened on the meridians.</summary>
    internal sealed class Scriptures
    {
        /// <summary>How many nodes are open on each meridian; null until the server has told.</summary>
        public ushort[]? Opened;
        public RoleId ActiveRole;
        public RoleId HomeRole;
        /// <summary>
        /// A moment on Clock.Now, not a duration.
        /// </summary>
        public double SwitchReadyAt;
        public readonly ScriptureBoard Board = new();
        public readonly ScripturePanel Panel = new();
    }

    ScriptureBoard.GoodsCounter? _countGoods;

    void TickScripturePanel()
    {
        var scriptures = _character.Scriptures;
        // While the panel is closed the board isn't rebuilt and no request is collected.
        if (!scriptures.Panel.Visible || Me is not { } me) return;
        var facts = new ScriptureBoard.Facts(
            ScriptureCatalog.Current,
            IdCatalog.IsLoaded ? IdCatalog.Current : null,
            SkillCatalogs.Skills,
            scriptures.Opened,
            me.Level,
            me.Faction,
            me.Role,
            scriptures.HomeRole.IsNone ? me.Role : scriptures.HomeRole,
            (int)Math.Max(0, Math.Ceiling(scriptures.SwitchReadyAt - Clock.Now)),
            Clock.Now < _connection.FightUntil,
            _character.Bag.Slots);
        scriptures.Board.Rebuild(facts, _countGoods ??= CountGoods);
        scriptures.Panel.Bind(scriptures.Board);
        if (scriptures.Panel.TakeRequest(out var asked)) Send(new ScriptureIntentPacket { Action = asked.Action, Meridian = asked.Meridian });
    }

    /// <summary>
    /// A null name with 0 means that the goods couldn't be looked up; goods that are known but not
    /// in the bag give 0 with their name.
    /// </summary>
    int CountGoods(string? goodsKey, out string? name)
    {
        name = null;
        if (!GoodsCatalog.IsLoaded || goodsKey == null || !GoodsCatalog.Current.TryGet(goodsKey, out var goods)) return 0;
        name = goods.DisplayName;
        return BagGoodsCount(goods.Id);
    }

    void ApplyScriptureState(ScriptureStatePacket state)
    {
        var scriptures = _character.Scriptures;
        // Must be compared before ActiveRole is overwritten below. An ActiveRole of none means
        // that no earlier class is known, so the first state doesn't count as a switch.
        if (state.Result == ScriptureResult.Ok && !scriptures.ActiveRole.IsNone && state.ActiveRole != scriptures.ActiveRole)
            _character.Skills.BarSwitchesClass = true;
        scriptures.Opened = state.Opened;
        (scriptures.ActiveRole, scriptures.HomeRole) = (state.ActiveRole, state.HomeRole);
        scriptures.SwitchReadyAt = Clock.Now + state.SwitchCooldownSeconds;
        // A plain state answers no click, so it neither ends the panel's waiting nor shows a
        // message.
        if (state.Result == ScriptureResult.State) return;

        var skillName = SkillCatalogs.Skills is { } skills && skills.TryGet(state.NewSkillId, out var skill) ? skill.DisplayName : "";
        var text = ScriptureBoard.Describe(state.Result, skillName);
        scriptures.Panel.Answer(text, state.Result == ScriptureResult.Ok);
        // A success without a new skill is told in the panel alone; failures and new skills get a
        // notice as well.
        if (state.Result != ScriptureResult.Ok || state.NewSkillId != 0) ShowNotice(text);
        RebuildSkillBoard();
    }
}
