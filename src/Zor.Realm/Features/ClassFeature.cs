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
        var bar = player.Data.SkillBars.GetValueOrDefault(player.Data.Role);
        player.TakeUp(wanted!);
        player.ShowRole();
        if (bar != null)
            player.Data.SkillBars[player.Data.Role] = bar; // The beginner's skills are there still.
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
        player.TakeUp(wanted);
        player.Recalculate();
        player.ForgetSkills(); // Those that a hidden class has learned of the new one.
        player.ShowRole();
        World.Scriptures.SendState(player); // Or an open library would offer the way back to the class that was left.
        return ClassChangeResult.Ok;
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

    /// <summary>Shows everybody the role just taken up, and the player the skills it has.</summary>
    public void ShowRole()
    {
        BagFeature.GearChanged(this);
        Zone.SendToViewers(this, Spawn());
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
