using Zor.Shared;

namespace Zor.Realm;

/// <summary>Choosing a role, and changing it by card.</summary>
sealed class ClassFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on)
    {
        on.On<ClassAdvanceIntentPacket>((player, intent) =>
        {
            if (Advance(player, intent.Role) is var refusal and not ClassAdvanceRejection.None)
                player.Send(new ClassAdvanceRejectedPacket { Reason = refusal });
        });
        on.On<ClassChangeIntentPacket>((player, intent) =>
        {
            var result = Change(player, intent.Role, out var item);
            player.Send(new ClassChangeResultPacket { Result = result, Role = intent.Role, ItemName = item });
        });
    }

    ClassAdvanceRejection Advance(Player player, RoleId role)
    {
        var roles = World.Content.Roles;
        roles.TryGetRole(role, out var wanted);
        var refusal = !player.Role.IsNone ? ClassAdvanceRejection.AlreadyAdvanced
            : player.Level < roles.ClassAdvanceLevel ? ClassAdvanceRejection.LevelTooLow
            : wanted == null ? ClassAdvanceRejection.UnknownRole
            : !roles.RoleMatches(role, player.Faction, player.BaseClass) ? ClassAdvanceRejection.WrongBranch
            : !World.IsNearFunction(player, NpcFunction.ClassAdvance) ? ClassAdvanceRejection.NotNearNpc
            : ClassAdvanceRejection.None;
        if (refusal != ClassAdvanceRejection.None) return refusal;
        TakeUpForGood(player, wanted!);
        player.ShowRole();
        return refusal;
    }

    /// <param name="itemName">The worn piece that stands in the way, if that is the reason.</param>
    ClassChangeResult Change(Player player, RoleId role, out string itemName)
    {
        itemName = "";
        var roles = World.Content.Roles;
        if (!roles.TryGetRole(role, out var wanted) || roles.BaseClasses.TryById(wanted.BaseClass, out var baseClass) && baseClass.Hidden)
            return ClassChangeResult.UnknownRole;
        var refusal = !player.Alive ? ClassChangeResult.Dead
            : player.Data.HomeRole.Length > 0 ? ClassChangeResult.UsingScriptureClass
            : player.Level < roles.ClassAdvanceLevel ? ClassChangeResult.LevelTooLow
            : wanted.Faction != player.Faction ? ClassChangeResult.WrongFaction
            : role == player.Role ? ClassChangeResult.SameRole
            : player.Trade != null || player.Duel != null ? ClassChangeResult.Busy
            : ClassChangeResult.Ok;
        if (refusal != ClassChangeResult.Ok) return refusal;
        if (player.WithoutMatch(wanted).FirstOrDefault() is { } item)
        {
            itemName = World.Content.NameOf(item.Kind, item.Id);
            return ClassChangeResult.NoEquivalent;
        }

        if (!player.TrySpendUse(GoodsUseKind.ClassChange)) return ClassChangeResult.NoCard;
        player.ForgetSkills();
        TakeUpForGood(player, wanted);
        player.Recalculate();
        player.ForgetSkills(); // Those that a hidden class has learned of the new one.
        player.ShowRole();
        return ClassChangeResult.Ok;
    }

    /// <summary>The client goes on with the skill bar that it has, as far as the new role can use it, and so does the record.</summary>
    void TakeUpForGood(Player player, RoleDefinition role)
    {
        var bar = player.Data.SkillBars.GetValueOrDefault(player.Data.Role, []);
        player.TakeUp(role);
        if (bar.Any(CanUse)) player.Data.SkillBars[role.Key] = [.. bar.Select(id => CanUse(id) ? id : 0)];
        else player.Data.SkillBars.Remove(role.Key);

        bool CanUse(int id) => World.Content.Skills.TryGet(id, out var skill) && skill.LearnableBy(player.Role, player.BaseClass);
    }
}

sealed partial class Player
{
    /// <summary>
    /// Takes up a role, with its base class. What is worn turns into the role's equal pieces; what it can't use and has no equal
    /// of goes into the bag as far as there is room.
    /// </summary>
    public void TakeUp(RoleDefinition role)
    {
        foreach (var (slot, item) in Worn.Index().ToArray())
            if (item != null && MatchOf(item, role) is { } match) item.TurnInto(match);
            else if (item != null && Bag.TryAdd(item)) Worn[slot] = null;
        Data.Role = role.Key;
        Data.BaseClass = World.Content.Roles.BaseClasses.KeyOf(role.BaseClass);
    }

    /// <summary>Tells the player of the role just taken up and of its skills, before everybody sees him in it.</summary>
    public void ShowRole(ScriptureResult result = ScriptureResult.State)
    {
        BagFeature.GearChanged(this);
        World.Scriptures.SendScripture(this, result);
        World.Skills.SendList(this);
    }

    /// <summary>What is worn now, can't be used in that role and has no equal there.</summary>
    public IEnumerable<ItemStack> WithoutMatch(RoleDefinition role) => Worn.OfType<ItemStack>().Where(item => MatchOf(item, role) == null);

    /// <summary>
    /// A piece that changed with its owner's role and lay in the bag when he changed back: it becomes what it was, or what the present
    /// role can use.
    /// </summary>
    public void Refit(ItemStack item)
    {
        if (item.OriginalId == 0 || !World.Content.Roles.TryGetRole(Role, out var role)) return;
        var original = item.Copy(1);
        original.Id = item.OriginalId;
        item.TurnInto(MatchOf(original, role) == original.Id ? original.Id : MatchOf(item, role) ?? item.Id);
    }

    /// <summary>The id that a worn piece would have in another role, if any.</summary>
    ushort? MatchOf(ItemStack item, RoleDefinition role)
    {
        var content = World.Content;
        return content.WeaponOf(item) is { } weapon
            ? content.GearExchange.Match(weapon, role, item.OriginalId)?.Id
            : content.GearExchange.Match(content.ArmorOf(item)!, BaseClass, role.BaseClass, item.OriginalId)?.Id;
    }

    public int CountOf(string goodsKey) =>
        World.Content.Goods.TryGet(goodsKey, out var goods) ? Bag.CountOf(ItemKind.Goods, goods.Id) : 0;

    /// <summary>Uses up one goods of a kind, whichever is in the bag.</summary>
    public bool TrySpendUse(GoodsUseKind kind)
    {
        foreach (var (slot, item) in Bag.Items)
            if (World.Content.GoodsOf(item)?.Use?.Kind == kind)
            {
                Bag.Take(slot, 1);
                BagChanged = true;
                return true;
            }

        return false;
    }
}
