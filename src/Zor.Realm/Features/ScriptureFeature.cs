/*
 * Opens meridian nodes for cores and books, and lets a player change to a class that the nodes
 * have unlocked, or back to the own one. Each request ends in a state packet that carries its
 * result. OpenNode and Switch check before they change anything; UseScripture then does the
 * visible part, whose order matters to the client. Data.HomeRole ties it together: it is empty
 * while the own role is played and otherwise names the role to return to.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The meridians, whose nodes make stronger and open other classes, and the switch to such a class and back.</summary>
sealed class ScriptureFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) => on.On<ScriptureIntentPacket>(UseScripture);

    public override void Enter(Player player) => SendState(player);

    void SendState(Player player) => SendScripture(player, ScriptureResult.State);

    void UseScripture(Player player, ScriptureIntentPacket intent)
    {
        switch (intent.Action)
        {
            case ScriptureAction.OpenNode:
                // The skill is other than 0 only when this node has completed a tier; then the
                // client needs the longer skill list too.
                var result = OpenNode(player, intent.Meridian, out var skill);
                SendScripture(player, result, skill);
                if (skill != 0) World.Skills.SendList(player);
                break;
            case ScriptureAction.Switch:
                var switched = Switch(player, intent.Meridian);
                if (switched != ScriptureResult.Ok)
                {
                    SendScripture(player, switched);
                    break;
                }

                // Looked up before HomeRole changes: on the way home the next statement empties
                // the very field that RoleToPlay reads.
                var role = RoleToPlay(player, intent.Meridian);
                // Only the first switch away stores the present role. Going from A to B and on to
                // C keeps A, so that home stays the own class; going home clears it.
                player.Data.HomeRole = intent.Meridian == ScriptureIntentPacket.HomeClass ? ""
                    : player.Data.HomeRole.Length > 0 ? player.Data.HomeRole
                    : player.Data.Role;
                player.TakeUp(role!);
                // The client learns from this result that the next bar is another role's. It follows the skills, or they would be new to it.
                player.ShowRole(switched);
                SkillFeature.SendBar(player);
                break;
            default:
                SendState(player);
                break;
        }
    }

    ScriptureResult OpenNode(Player player, int meridian, out int skill)
    {
        skill = 0;
        var catalog = World.Content.Scripture;
        if (meridian >= catalog.Meridians.Count) return ScriptureResult.UnknownMeridian;
        var opened = player.Data.Meridians;
        // With two meridians 1 - meridian is the other one: 0 looks at 1, and 1 at 0. A lone
        // meridian is compared with itself.
        var other = catalog.Meridians.Count > 1 ? opened[1 - meridian] : opened[meridian];
        switch (ScriptureRules.CanOpen(catalog, player.Level, opened[meridian], other))
        {
            case MeridianOpenCheck.LevelTooLow:
                return ScriptureResult.LevelTooLow;
            case MeridianOpenCheck.Finished:
                return ScriptureResult.Finished;
            case MeridianOpenCheck.LeadExceeded:
                return ScriptureResult.LeadExceeded;
        }

        var cost = ScriptureRules.NextCost(catalog, opened[meridian], other);
        // Cores are only counted here, not taken. If they were spent before the books, a player
        // short of books would lose them for nothing.
        if (player.CountOf(catalog.CoreGoods) < cost.Cores) return ScriptureResult.NotEnoughCores;
        if (cost.Books > 0 && !player.TrySpend(cost.BookGoods!, cost.Books)) return ScriptureResult.NotEnoughBooks;
        player.TrySpend(catalog.CoreGoods, cost.Cores);
        opened[meridian]++;
        // A skill comes only with a node count that is a multiple of NodesPerTier. The list of
        // unlocked skills holds those of earlier tiers as well, so the last one is reported as
        // new.
        if (opened[meridian] % ScriptureCatalog.NodesPerTier == 0)
            skill = ScriptureRules.UnlockedSkills(catalog.Meridians[meridian], opened[meridian]).Last();

        // The raised count must be in place by now: this adds the new skill to the learned ones,
        // and the caller sends the list afterwards.
        player.Recalculate();
        return ScriptureResult.Ok;
    }

    ScriptureResult Switch(Player player, int meridian)
    {
        var catalog = World.Content.Scripture;
        if (!player.Alive) return ScriptureResult.Dead;
        if (World.Roads.IsFighting(player)) return ScriptureResult.InCombat;
        if (DateTime.UtcNow < player.Data.NextSwitchAt) return ScriptureResult.OnCooldown;
        if (player.Trade != null || player.Duel != null) return ScriptureResult.Busy;
        if (player.Role.IsNone) return ScriptureResult.Unavailable;
        // HomeClass is a marker, not an index, so it must be told apart before the meridians are
        // indexed with it.
        if (meridian == ScriptureIntentPacket.HomeClass)
        {
            if (player.Data.HomeRole.Length == 0) return ScriptureResult.SameClass;
        }
        else
        {
            if (meridian >= catalog.Meridians.Count) return ScriptureResult.UnknownMeridian;
            var baseClass = catalog.Meridians[meridian].BaseClass;
            if (baseClass == player.Data.BaseClass) return ScriptureResult.SameClass;
            if (!ScriptureRules.CanUseClass(catalog, baseClass, player.Data.Meridians) || RoleToPlay(player, meridian) == null)
                return ScriptureResult.NotUnlocked;
        }

        // The pieces that WithoutMatch yields for the next role need a free bag slot each: three
        // pieces and three slots pass, three pieces and two slots don't.
        if (player.WithoutMatch(RoleToPlay(player, meridian)!).Count() > player.Bag.FreeSlots) return ScriptureResult.BagFull;
        // The wait starts only once all checks have passed, so a refused switch doesn't delay the
        // next try.
        player.Data.NextSwitchAt = DateTime.UtcNow.AddSeconds(catalog.SwitchCooldownSeconds);
        return ScriptureResult.Ok;
    }

    /// <summary>The role behind a switch: the own one, or the first of the meridian's class in the own faction.</summary>
    RoleDefinition? RoleToPlay(Player player, int meridian)
    {
        // Null when the faction has no role of that class, which Switch turns into NotUnlocked
        // before anything uses it.
        var roles = World.Content.Roles;
        if (meridian == ScriptureIntentPacket.HomeClass)
            return roles.TryGetRole(roles.Roles.ByKey(player.Data.HomeRole), out var home) ? home : null;
        var baseClass = roles.BaseClasses.ByKey(World.Content.Scripture.Meridians[meridian].BaseClass);
        return roles.RolesOf(player.Faction, baseClass).FirstOrDefault();
    }

    public void SendScripture(Player player, ScriptureResult result, int skill = 0)
    {
        var home = player.Data.HomeRole.Length > 0 ? World.Content.Roles.Roles.ByKey(player.Data.HomeRole) : player.Role;
        // The seconds left are rounded up, so 0.2 still reads as 1 and the client doesn't offer
        // the switch too early. A time already past gives a negative number, which the clamp makes
        // 0.
        player.Send(new ScriptureStatePacket
        {
            Result = result,
            Opened = [.. player.Data.Meridians.Take(World.Content.Scripture.Meridians.Count).Select(open => (ushort)open)],
            ActiveRole = player.Role,
            HomeRole = home,
            SwitchCooldownSeconds = (ushort)Math.Clamp(Math.Ceiling((player.Data.NextSwitchAt - DateTime.UtcNow).TotalSeconds), 0, ushort.MaxValue),
            NewSkillId = skill,
        });
    }
}
