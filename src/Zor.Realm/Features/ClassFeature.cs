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
            player.Send(new ClassChangeResultPacket { Result = Change(player, intent.Role), Role = intent.Role }));
    }

    ClassAdvanceRejection Advance(Player player, RoleId role)
    {
        var roles = World.Content.Roles;
        var refusal = !player.Role.IsNone ? ClassAdvanceRejection.AlreadyAdvanced
            : player.Level < roles.ClassAdvanceLevel ? ClassAdvanceRejection.LevelTooLow
            : !roles.TryGetRole(role, out _) ? ClassAdvanceRejection.UnknownRole
            : !roles.RoleMatches(role, player.Faction, player.BaseClass) ? ClassAdvanceRejection.WrongBranch
            : !World.IsNearFunction(player, NpcFunction.ClassAdvance) ? ClassAdvanceRejection.NotNearNpc
            : ClassAdvanceRejection.None;
        if (refusal != ClassAdvanceRejection.None) return refusal;
        var bar = player.Data.SkillBars.GetValueOrDefault(player.Data.Role);
        player.Become(role);
        if (bar != null)
            player.Data.SkillBars[player.Data.Role] = bar; // The beginner's skills are there still.
        return refusal;
    }

    ClassChangeResult Change(Player player, RoleId role)
    {
        var roles = World.Content.Roles;
        if (!roles.TryGetRole(role, out var wanted)) return ClassChangeResult.UnknownRole;
        var refusal = !player.Alive ? ClassChangeResult.Dead
            : player.Data.HomeRole.Length > 0 ? ClassChangeResult.UsingScriptureClass
            : player.Level < roles.ClassAdvanceLevel ? ClassChangeResult.LevelTooLow
            : wanted.Faction != player.Faction ? ClassChangeResult.WrongFaction
            : role == player.Role ? ClassChangeResult.SameRole
            : player.Trade != null || player.Duel != null ? ClassChangeResult.Busy
            : !player.TrySpendUse(GoodsUseKind.ClassChange) ? ClassChangeResult.NoCard
            : ClassChangeResult.Ok;
        if (refusal != ClassChangeResult.Ok) return refusal;
        player.ForgetSkills();
        player.Become(role);
        return ClassChangeResult.Ok;
    }
}

sealed partial class Player
{
    /// <summary>Takes up a role, with its base class. Worn pieces that it cannot use go into the bag as far as there is room.</summary>
    public void Become(RoleId role)
    {
        SetRole(role);
        foreach (var (slot, item) in Worn.Index().ToArray())
            if (item != null && !CanWear(role, item) && Bag.TryAdd(item)) Worn[slot] = null;
        BagFeature.GearChanged(this);
        Zone.SendToViewers(this, Spawn());
        World.Skills.SendList(this);
    }

    public void SetRole(RoleId role)
    {
        var roles = World.Content.Roles;
        roles.TryGetRole(role, out var definition);
        Data.Role = definition!.Key;
        Data.BaseClass = roles.BaseClasses.KeyOf(definition.BaseClass);
    }

    public bool CanWear(RoleId role, ItemStack item)
    {
        var roles = World.Content.Roles;
        roles.TryGetRole(role, out var definition);
        return World.Content.WeaponOf(item) is { } weapon
            ? definition!.CanHold(weapon.Type.Type)
            : World.Content.ArmorOf(item)!.Type.Allows(roles, definition!.BaseClass);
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
