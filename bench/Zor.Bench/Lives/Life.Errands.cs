/*
 * Looks after the character's gear, skills and supplies. Dress and Learn work from where it
 * stands, while Errand travels to NPCs in a fixed order: profession, repairs, room in the bag,
 * better gear, potions. Value puts a number on a piece and Gain compares it with what is worn;
 * dressing, buying and selling gear rest on that number. Deeds go out as packets through Send, and
 * Errand and Buy read the player's state straight afterwards to see whether they worked.
 */
using Zor.Realm;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>Gear, skills and potions, all paid with what the character has earned.</summary>
sealed partial class Life
{
    const int WantedPotions = 20;
    const int WantedRoom = 8;

    bool IsCaster => _player.Data.BaseClass is "FanMage" or "Priest" or "PhiThien";

    /// <summary>How good a piece is for this character; 0 when it can't be used.</summary>
    double Value(ItemStack? item)
    {
        // Casters count magic damage as it is; for others attack is divided by the weapon's
        // ImmobilityTime, so attacks of 10 and 20 with a time of 2 give 15 before the bonus.
        if (_content.WeaponOf(item) is { } weapon)
            return weapon.NeedLevel > _player.Level || !_content.Roles.CanHoldWeapon(_player.Role, _player.BaseClass, weapon.Type.Type) ? 0
                : (IsCaster ? weapon.MagicMinDamage + weapon.MagicMaxDamage : (weapon.MinAttack + weapon.MaxAttack) / weapon.Type.ImmobilityTime)
                    + Weight(weapon.Bonus);
        // The 1 makes a usable piece without any figures better than an empty slot. Defense 10 and
        // Hp 25 give 1 + 10 + 5 = 16. What is neither weapon nor armour ends up here too and gets
        // 0.
        return _content.ArmorOf(item) is not { } armor || armor.NeedLevel > _player.Level || !armor.Type.Allows(_content.Roles, _player.BaseClass) ? 0
            : 1 + armor.Defense + armor.Hp / 5.0 + Weight(armor.Bonus);
    }

    double Weight(Attributes bonus) =>
        bonus.Stamina * 2 + (IsCaster ? bonus.Intellect * 3 + bonus.Spirit : bonus.Strength * 2 + bonus.Agility * 2) + bonus.Lucky;

    /// <summary>
    /// Whatever isn't armour is taken for a weapon, so callers must ask only about gear, never
    /// about goods.
    /// </summary>
    int SlotOf(ItemStack item) => _content.ArmorOf(item)?.Slot.Index ?? _content.WeaponSlot;

    double Gain(ItemStack item) => Value(item) - Value(_player.Worn[SlotOf(item)]);

    /// <summary>Opens chests and puts on whatever is better.</summary>
    void Dress()
    {
        // Goes over a copy, as each Send can change the bag. Gain is worked out anew for each
        // piece, so a second good one is measured against the first if that has just been put on.
        foreach (var (slot, item) in _player.Bag.Items.ToArray())
            if (item.Kind != ItemKind.Goods)
            {
                if (Gain(item) > 0) Send(new EquipIntentPacket { BagSlot = (byte)slot });
            }
            else if (_content.GoodsOf(item)?.Use is { } use && use.NeedLevel <= _player.Level
                && use.Kind is GoodsUseKind.Choice or GoodsUseKind.LootBox or GoodsUseKind.Title)
            {
                // Takes the choice whose items are worth most to this character. Without choices
                // the default comes back, and index 0 is sent.
                var best = use.Choices.Index().OrderByDescending(choice => choice.Item.Items.Sum(each => Value(_content.Make(each.Key)))).FirstOrDefault();
                Send(new UseItemIntentPacket { BagSlot = (byte)slot, GoodsId = item.Id, Choice = (byte)best.Index });
            }
    }

    /// <summary>The cheapest skill that purse and points allow, attacks first.</summary>
    void Learn()
    {
        var points = _player.SkillPointsLeft;
        if (points <= 0) return;
        // A skill not yet learnt counts as level 0, both for its own next cost and as a
        // requirement. A skill may take at most half the gold. False sorts before true, so those
        // that strike an enemy or heal come first, then the cheaper ones. One skill is learnt per
        // call.
        var wanted =
            from skill in _content.Skills.For(_player.Role, _player.BaseClass)
            let cost = skill.CostToLearnNext(_player.Skills.GetValueOrDefault(skill.Id))
            where cost != null && !skill.IsScripture && cost.NeedSkillPoint <= points && cost.NeedMoney <= _player.Data.Gold / 2
                && _player.Skills.GetValueOrDefault(skill.RequiresSkillId) >= skill.RequiresSkillLevel
            orderby skill.At(1) is not ({ Target: SkillTarget.Enemy } or { HealHp: > 0 }), cost.NeedMoney
            select skill;
        if (wanted.FirstOrDefault() is { } next) Send(new LearnSkillIntentPacket { SkillId = next.Id });
    }

    /// <summary>Goes to town for a profession, a better piece, repairs or potions; false when nothing is worth the way.</summary>
    bool Errand()
    {
        if (_player.Role.IsNone && _player.Level >= _content.Roles.ClassAdvanceLevel)
        {
            // Throws if no NPC of ours offers this. The first role open to the faction and class
            // is taken.
            var master = _content.Npcs.All.First(npc => npc.Offers(NpcFunction.ClassAdvance) && IsOurs(npc));
            if (!GoTo(master.Key)) return false;
            Send(new ClassAdvanceIntentPacket { Role = _content.Roles.RolesOf(_player.Faction, _player.BaseClass)[0].Role });
            return !_player.Role.IsNone;
        }

        // Below a tenth: a piece with 50 at most counts once it is under 5. With no smith in reach
        // the errand ends here, without any shopping. If the repair leaves a piece as bad as
        // before, the code goes on to the steps below instead of coming back for ever.
        if (_player.Worn.Any(item => item is { } && item.Durability < item.MaxDurability * 0.1))
        {
            if (Nearest(npc => npc.Offers(NpcFunction.Blacksmith)) is not { } smith || !GoTo(smith.Key)) return false;
            Send(new BlacksmithIntentPacket { Action = BlacksmithAction.RepairAllWorn });
            if (!_player.Worn.Any(item => item is { } && item.Durability < item.MaxDurability * 0.1)) return true;
        }

        // Selling doesn't end the errand, since the gold and the room may now allow a purchase.
        if (_player.Bag.Slots.Count(slot => slot == null) < 3 && Nearest(npc => npc.Offers(NpcFunction.Shop)) is { } merchant && GoTo(merchant.Key))
        {
            Sell(merchant.Key);
            Tidy(merchant.Key);
        }

        // Keeps 100 gold back and ranks by gain alone, so the dearest piece can win if it is the
        // best.
        var wares =
            from npc in _content.Npcs.All
            where IsOurs(npc) && _content.Shops.TryGet(npc.Key, out _)
            from entry in _content.Shops.TryGet(npc.Key, out var shop) ? shop.Entries : []
            where entry.Currency == ShopCurrency.Gold && entry.Kind != ItemKind.Goods && entry.Price <= _player.Data.Gold - 100
            let gain = Gain(_content.Make(entry.Kind, entry.ItemId))
            where gain > 0
            orderby gain descending
            select (Npc: npc.Key, Entry: entry);
        // With no ware the tuple is all default and its Npc null, so the pattern fails and the
        // potions have their turn.
        if (wares.FirstOrDefault() is { Npc: { } seller } ware && Buy(seller, ware.Entry, 1)) return true;
        return Stock(use => use.Hp) || Stock(use => use.Mp);
    }

    /// <summary>Buys the best potions of a kind when they run out.</summary>
    bool Stock(Func<GoodsUse, double> gives)
    {
        // Counts single potions over all stacks; up to 3 left is reason enough to go.
        var left = _player.Bag.Items.Where(entry => _content.GoodsOf(entry.Item)?.Use is { Kind: GoodsUseKind.Heal } use && gives(use) > 0).Sum(entry => entry.Item.Quantity);
        if (left > 3 || Nearest(npc => BestPotion(npc.Key, gives) != null) is not { } healer) return false;
        // Can't be null: Nearest has just picked this NPC by the same test.
        var potion = BestPotion(healer.Key, gives)!.Value;
        // BestPotion asks for five times the price, so the division gives at least 5: 130 gold at
        // 25 each buys 5, and 1000 gold is held to 20.
        return Buy(healer.Key, potion, (int)Math.Min(WantedPotions, _player.Data.Gold / potion.Price));
    }

    /// <summary>
    /// The dearest potion that fits is taken for the best. The cast to a nullable entry makes an
    /// empty result null instead of an entry full of zeros.
    /// </summary>
    ShopEntry? BestPotion(string npc, Func<GoodsUse, double> gives) => !_content.Shops.TryGet(npc, out var shop) ? null
        : shop.Entries.Where(entry => entry.Currency == ShopCurrency.Gold && entry.Price * 5 <= _player.Data.Gold
                && entry.Kind == ItemKind.Goods && _content.Goods.TryGetById(entry.ItemId, out var goods)
                && goods.Use is { Kind: GoodsUseKind.Heal } use && use.NeedLevel <= _player.Level && gives(use) > 0)
            .OrderByDescending(entry => entry.Price).Select(entry => (ShopEntry?)entry).FirstOrDefault();

    /// <summary>
    /// Selling comes before the purse is read; otherwise its income could hide the price, and a
    /// purchase that worked would look like a failure.
    /// </summary>
    bool Buy(string npc, ShopEntry entry, int count)
    {
        if (!GoTo(npc)) return false;
        Sell(npc);
        var before = _player.Data.Gold;
        Send(new ShopIntentPacket { Action = ShopAction.Buy, NpcKey = npc, Kind = entry.Kind, ItemId = entry.ItemId, Quantity = (ushort)count });
        return _player.Data.Gold < before;
    }

    /// <summary>Hides, teeth and clothes that nobody needs.</summary>
    void Sell(string npc)
    {
        // Gear goes when it is no better than what is worn, goods only when they have no use and
        // both keys match. A copy is walked, as selling changes the bag.
        foreach (var (slot, item) in _player.Bag.Items.ToArray())
            if (item.Kind != ItemKind.Goods ? Gain(item) <= 0 : _content.GoodsOf(item) is { Use: null, Category.Key: "NguyenLieu", Quality.Key: "PhoThong" })
                Send(new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = npc, BagSlot = (byte)slot, Quantity = (ushort)item.Quantity });
    }

    /// <summary>Makes room in a full bag: what is worth least goes first.</summary>
    void Tidy(string npc)
    {
        // Sorted by the worth of the whole stack: 50 pieces at 1 go before 2 at 30. Gear has no
        // goods entry, so it is not touched.
        var clutter =
            from entry in _player.Bag.Items
            let goods = _content.GoodsOf(entry.Item)
            where goods is { IsQuestItem: false, Price: > 0 }
            orderby goods.Price * entry.Item.Quantity
            select entry;
        foreach (var (slot, item) in clutter.Take(WantedRoom).ToArray())
            Send(new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = npc, BagSlot = (byte)slot, Quantity = (ushort)item.Quantity });
    }

    /// <summary>
    /// The NPC's map must be known, not foreign, and neutral or of our faction; it must also be the
    /// present one or one for which NextDoor finds a way.
    /// </summary>
    bool IsOurs(NpcDefinition npc) => _content.Maps.TryGet(npc.MapKey, out var map) && !map.IsForeignTerritoryFor(_player.Data.Faction)
        && (map.Faction.Length == 0 || map.Faction == _player.Data.Faction) && (map == _player.Zone.Map || NextDoor(map.Key) != null);

    /// <summary>In the fewest gates.</summary>
    NpcDefinition? Nearest(Func<NpcDefinition, bool> offers)
    {
        // A search in breadth: the list grows while the index moves through it, so maps one gate
        // away are looked at before those two gates away. Gates above the character's level are
        // not followed.
        var maps = new List<MapDefinition> { _player.Zone.Map };
        for (var i = 0; i < maps.Count; i++)
        {
            if (_content.Npcs.OnMap(maps[i].Key).Find(npc => offers(npc) && IsOurs(npc)) is { } npc) return npc;
            // Except drops maps already listed, so circles of gates come to an end. ToArray
            // finishes the query before AddRange changes the list that it reads.
            maps.AddRange(maps[i].Gates.Where(gate => gate.NeedLevel <= _player.Level).Select(gate => gate.ToMap!).Except(maps).ToArray());
        }

        return null;
    }
}
