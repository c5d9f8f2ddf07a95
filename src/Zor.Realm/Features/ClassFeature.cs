using Zor.Shared;

namespace Zor.Realm;

/// <summary>Choosing a role, changing it by card, skill books, and the meridians that open other classes.</summary>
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
        on.On<BookIntentPacket>((player, intent) => SendBooks(player, PutBook(player, intent)));
        on.On<ScriptureIntentPacket>(UseScripture);
    }

    public override void Enter(Player player)
    {
        SendBooks(player, BookResult.State);
        SendScripture(player, ScriptureResult.State);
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
        Become(player, role);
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
        Become(player, role);
        return ClassChangeResult.Ok;
    }

    /// <summary>Takes up a role, with its base class. Worn pieces that it cannot use go into the bag as far as there is room.</summary>
    void Become(Player player, RoleId role)
    {
        SetRole(player, role);
        foreach (var (slot, item) in player.Worn.Index().ToArray())
            if (item != null && !CanWear(role, item) && player.Bag.TryAdd(item)) player.Worn[slot] = null;
        BagFeature.GearChanged(player);
        player.Zone.SendToViewers(player, player.Spawn());
        World.Skills.SendList(player);
    }

    void SetRole(Player player, RoleId role)
    {
        var roles = World.Content.Roles;
        roles.TryGetRole(role, out var definition);
        player.Data.Role = definition!.Key;
        player.Data.BaseClass = roles.BaseClasses.KeyOf(definition.BaseClass);
    }

    bool CanWear(RoleId role, ItemStack item)
    {
        var roles = World.Content.Roles;
        roles.TryGetRole(role, out var definition);
        return World.Content.WeaponOf(item) is { } weapon
            ? definition!.CanHold(weapon.Type.Type)
            : World.Content.ArmorOf(item)!.Type.Allows(roles, definition!.BaseClass);
    }

    /// <summary>The book that was in the slot is lost.</summary>
    BookResult PutBook(Player player, BookIntentPacket intent)
    {
        if (intent.Slot >= SkillBookRules.SlotCount) return BookResult.BadSlot;
        if (player.Trade != null || World.Content.GoodsOf(player.Bag[intent.BagSlot]) is not { Book: not null } book) return BookResult.NotABook;
        player.Bag.Take(intent.BagSlot, 1);
        player.Data.Books[intent.Slot] = book.Id;
        player.BagChanged = player.SheetChanged = true;
        World.Skills.SendList(player);
        return BookResult.Ok;
    }

    void SendBooks(Player player, BookResult result) => player.Send(new BookSlotsPacket
    {
        Result = result,
        GoodsIds = player.Data.Books,
        BonusPoints = SkillBookRules.BonusPoints(World.Content.Goods, player.Data.Books),
    });

    void UseScripture(Player player, ScriptureIntentPacket intent)
    {
        switch (intent.Action)
        {
            case ScriptureAction.OpenNode:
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

                // The client learns of its new role from this result, and then takes exactly one bar for it.
                var role = RoleToPlay(player, intent.Meridian);
                player.Data.HomeRole = intent.Meridian == ScriptureIntentPacket.HomeClass ? ""
                    : player.Data.HomeRole.Length > 0 ? player.Data.HomeRole
                    : player.Data.Role;
                SetRole(player, role);
                SendScripture(player, switched);
                SkillFeature.SendBar(player);
                Become(player, role);
                break;
            default:
                SendScripture(player, ScriptureResult.State);
                break;
        }
    }

    ScriptureResult OpenNode(Player player, int meridian, out int skill)
    {
        skill = 0;
        var catalog = World.Content.Scripture;
        if (meridian >= catalog.Meridians.Count) return ScriptureResult.UnknownMeridian;
        var opened = player.Data.Meridians;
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
        if (player.CountOf(catalog.CoreGoods) < cost.Cores) return ScriptureResult.NotEnoughCores;
        if (cost.Books > 0 && !player.TrySpend(cost.BookGoods!, cost.Books)) return ScriptureResult.NotEnoughBooks;
        player.TrySpend(catalog.CoreGoods, cost.Cores);
        opened[meridian]++;
        if (opened[meridian] % ScriptureCatalog.NodesPerTier == 0)
        {
            skill = ScriptureRules.UnlockedSkills(catalog.Meridians[meridian], opened[meridian]).Last();
            player.Data.Skills[skill] = 1;
        }

        player.Recalculate();
        return ScriptureResult.Ok;
    }

    ScriptureResult Switch(Player player, int meridian)
    {
        var catalog = World.Content.Scripture;
        if (!player.Alive) return ScriptureResult.Dead;
        if (World.Now - player.FoughtAt < World.Content.Stats.Formula.InCombatSeconds) return ScriptureResult.InCombat;
        if (World.Now < player.NextSwitchAt) return ScriptureResult.OnCooldown;
        if (player.Trade != null || player.Duel != null) return ScriptureResult.Busy;
        if (player.Role.IsNone) return ScriptureResult.Unavailable;
        if (meridian == ScriptureIntentPacket.HomeClass)
        {
            if (player.Data.HomeRole.Length == 0) return ScriptureResult.SameClass;
        }
        else
        {
            if (meridian >= catalog.Meridians.Count) return ScriptureResult.UnknownMeridian;
            var baseClass = catalog.Meridians[meridian].BaseClass;
            if (baseClass == player.Data.BaseClass) return ScriptureResult.SameClass;
            if (!ScriptureRules.CanUseClass(catalog, baseClass, player.Data.Meridians) || RoleToPlay(player, meridian).IsNone)
                return ScriptureResult.NotUnlocked;
        }

        var role = RoleToPlay(player, meridian);
        if (player.Worn.Count(item => item != null && !CanWear(role, item)) > player.Bag.FreeSlots) return ScriptureResult.BagFull;
        player.NextSwitchAt = World.Now + catalog.SwitchCooldownSeconds;
        return ScriptureResult.Ok;
    }

    /// <summary>The role behind a switch: the own one, or the first of the meridian's class in the own faction.</summary>
    RoleId RoleToPlay(Player player, int meridian)
    {
        var roles = World.Content.Roles;
        if (meridian == ScriptureIntentPacket.HomeClass) return roles.Roles.ByKey(player.Data.HomeRole);
        var baseClass = roles.BaseClasses.ByKey(World.Content.Scripture.Meridians[meridian].BaseClass);
        return roles.RolesOf(player.Faction, baseClass).FirstOrDefault()?.Role ?? RoleId.None;
    }

    void SendScripture(Player player, ScriptureResult result, int skill = 0)
    {
        var home = player.Data.HomeRole.Length > 0 ? World.Content.Roles.Roles.ByKey(player.Data.HomeRole) : player.Role;
        player.Send(new ScriptureStatePacket
        {
            Result = result,
            Opened = [.. player.Data.Meridians.Take(World.Content.Scripture.Meridians.Count).Select(open => (ushort)open)],
            ActiveRole = player.Role,
            HomeRole = home,
            SwitchCooldownSeconds = (ushort)Math.Clamp(Math.Ceiling(player.NextSwitchAt - World.Now), 0, ushort.MaxValue),
            NewSkillId = skill,
        });
    }
}

sealed partial class Player
{
    public double NextSwitchAt { get; set; }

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
