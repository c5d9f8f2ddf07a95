/*
 * Answers pet intents and lets pets grow and fight. Act does what needs no goods and hands the
 * rest to WithGoods, which takes the piece from the bag after the deed has succeeded; the handler
 * then sends the whole pet state and, if the follower looks different, tells the viewers. Tick
 * runs two clocks for each player: Help, by which the fighting pet heals or strikes, and Grow,
 * which counts a minute for the pets in the book. What happens to a single pet is reckoned in
 * PetLogic, while this class ties it to bag, fight and messages. BagFragments caches the bag's
 * fragments and has to be recounted when the bag changes.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Pets: raising them, and how the one that follows its owner helps in a fight.</summary>
sealed class PetFeature(GameWorld world) : Feature(world)
{
    const double Minute = 60, HungerToldEvery = 10 * Minute;

    PetCatalog Catalog => World.Content.Pets;
    PetRules Rules => World.Content.Pets.Rules;
    int LevelCap => World.Content.Stats.Formula.LevelCap;

    public override void Register(Handlers on) => on.On<PetIntentPacket>((player, intent) =>
    {
        // Remembered before Act, which may change who follows. Renaming and evolving keep the
        // follower but change how it is shown, so they are named apart below.
        var follower = player.Pets.Follower;
        // Passed by reference because a fusion names no pet: it puts the new pet's id here for the
        // notice.
        var pet = intent.PetId;
        var rejection = Act(player, intent, ref pet, out var notice);
        SendState(player, rejection, notice, pet);
        if (player.Pets.Follower != follower || intent.Action is PetAction.Rename or PetAction.Evolve) Show(player);
    });

    public override void Enter(Player player)
    {
        player.BagFragments = FragmentsInBag(player);
        SendState(player);
    }

    public void SendState(
        Player player, PetRejection rejection = PetRejection.None, PetNotice notice = PetNotice.None, uint pet = 0)
    {
        // Species found in either place are listed once, and the counts follow in the same order:
        // 10 of species 3 in the book, with 5 of species 3 and 2 of species 7 in the bag, give 15
        // and 2.
        byte[] species = [.. player.Pets.Fragments.Keys.Union(player.BagFragments.Keys)];
        player.Send(new PetStatePacket
        {
            Rejection = rejection,
            Notice = notice,
            NoticePet = pet,
            Pets = [.. player.Pets.All.Take(PetStatePacket.MaxPets)],
            FragmentSpecies = species,
            FragmentCounts = [.. species.Select(each => FragmentsOf(player, each))],
        });
    }

    /// <summary>Fragments count in the book of pets as well as in the bag.</summary>
    static int FragmentsOf(Player player, byte species) => player.Pets.FragmentsOf(species) + player.BagFragments.GetValueOrDefault(species);

    /// <summary>
    /// Stacks of one species in several slots are summed; the group of key 0 gathers everything
    /// that is no fragment and is dropped.
    /// </summary>
    Dictionary<byte, int> FragmentsInBag(Player player) => player.Bag.Items
        .GroupBy(entry => SpeciesOf(entry.Item), entry => entry.Item.Quantity)
        .Where(group => group.Key != 0)
        .ToDictionary(group => group.Key, group => group.Sum());

    /// <summary>The species whose fragment it is; 0 for anything else.</summary>
    byte SpeciesOf(ItemStack item) =>
        World.Content.GoodsOf(item)?.Use?.Pet is { Kind: PetGoodsKind.Fragment } fragment ? fragment.FragmentSpecies : (byte)0;

    /// <summary>The bag has changed.</summary>
    public void CountBag(Player player)
    {
        var fragments = FragmentsInBag(player);
        // Equal size and no new pair missing from the old ones mean the same content, and no
        // message is sent. If 5 fragments become 4 the size stays, but the pair differs and the
        // state goes out.
        if (fragments.Count == player.BagFragments.Count && !fragments.Except(player.BagFragments).Any()) return;
        player.BagFragments = fragments;
        SendState(player);
    }

    /// <summary>Pet goods that are used from the bag without naming a pet.</summary>
    public ItemUseRejection Use(Player player, GoodsPetUse use)
    {
        // Leaves the bag untouched and reports the outcome, so taking the egg away is up to the
        // caller. The other kinds need a pet and go through WithGoods.
        if (use.Kind != PetGoodsKind.Egg) return ItemUseRejection.NotUsable;
        if (player.Pets.Count >= Rules.RosterSize) return ItemUseRejection.PetRosterFull;
        // Species 0 marks an egg that settles its species when used, drawn evenly from the
        // catalog's list.
        var species = use.EggSpecies != 0 ? use.EggSpecies : Pick(Catalog.RandomEggSpecies()).Id;
        // A quality index below 0 is raised to 0, because -1 cast to a byte would turn into 255.
        var pet = new PetRecord
        {
            Species = species,
            Quality = (byte)Math.Max(0, Catalog.QualityIndex(use.EggQuality)),
            Stage = PetStage.Egg,
            Level = 1,
        };
        SendState(player, notice: PetNotice.Obtained, pet: player.Pets.Add(pet));
        return ItemUseRejection.None;
    }

    /// <summary>
    /// The list must not be empty, or there is no element to take.
    /// </summary>
    T Pick<T>(IReadOnlyList<T> list) => list[World.Random.Next(list.Count)];

    PetRejection Act(Player player, PetIntentPacket intent, ref uint id, out PetNotice notice)
    {
        notice = PetNotice.None;
        if (!player.Alive) return PetRejection.Dead;
        // Branches off before the lookup, since a fusion names a species in Arg and not a pet that
        // exists.
        if (intent.Action == PetAction.Fuse) return Fuse(player, intent.Arg, ref id, ref notice);
        if (player.Pets.Get(intent.PetId) is not { } pet) return PetRejection.NotFound;
        switch (intent.Action)
        {
            // The guarded cases have to stand before the plain one, which then takes the Carry
            // left over as well as Uncarry. With as many carried as there are slots, a further
            // Carry ends in CarryFull.
            case PetAction.Carry when pet.Fainted:
                return PetRejection.Fainted;
            case PetAction.Carry when player.Pets.CarriedCount >= Rules.CarrySlots:
                return PetRejection.CarryFull;
            case PetAction.Carry or PetAction.Uncarry:
                pet.Carried = intent.Action == PetAction.Carry;
                player.Recalculate();
                return PetRejection.None;
            case PetAction.Evolve:
                if (!PetLogic.Evolve(pet, Rules, Catalog)) return PetRejection.CannotEvolve;
                notice = PetNotice.Evolved;
                player.Recalculate();
                return PetRejection.None;
            case PetAction.AddPoint:
                // Checked apart, so that a refusal by AddPoint can be reported as a full ability.
                if (PetLogic.FreePoints(pet, Rules) == 0) return PetRejection.NoPoints;
                return PetLogic.AddPoint(pet, (PetAbility)intent.Arg, Rules) ? PetRejection.None : PetRejection.AbilityFull;
            case PetAction.Rename when !PetLogic.ValidName(intent.Name) || !CharacterNameRules.IsLegible(intent.Name) || World.Content.Filter.IsDirty(intent.Name):
                return PetRejection.BadName;
            case PetAction.Rename:
                pet.Name = intent.Name;
                return PetRejection.None;
            // The equipment is kept in the pet's record and would go with it, so it must be taken
            // off first.
            case PetAction.Release when pet.HasEquipment:
                return PetRejection.HasEquipment;
            case PetAction.Release:
                player.Pets.Remove(pet.Id);
                player.Recalculate();
                return PetRejection.None;
            case PetAction.Unequip:
                return Unequip(player, pet, intent.Arg);
            // What is left uses up goods from the bag; an action that fits no goods ends there as
            // WrongItem.
            default:
                return WithGoods(player, pet, intent, ref notice);
        }
    }

    PetRejection Fuse(Player player, byte species, ref uint id, ref PetNotice notice)
    {
        var cost = Catalog.FusionCost(species);
        player.BagFragments = FragmentsInBag(player); // A partner's consent may just have taken some.
        // A cost of 0 or less marks a species that cannot be fused and gets the same answer as too
        // few fragments.
        if (cost <= 0 || FragmentsOf(player, species) < cost) return PetRejection.NotEnoughFragments;
        // Asked before the fragments are taken, since nothing gives them back.
        if (player.Pets.Count >= Rules.RosterSize) return PetRejection.RosterFull;
        TakeFragments(player, species, cost);
        id = player.Pets.Add(PetLogic.NewAdult(species, Catalog.SpeciesQuality(species), Catalog));
        notice = PetNotice.Evolved;
        return PetRejection.None;
    }

    /// <summary>Those in the bag first.</summary>
    void TakeFragments(Player player, byte species, int count)
    {
        // The array is a copy, because taking from the bag changes what the loop would be running
        // over.
        foreach (var (slot, item) in player.Bag.Items.Where(entry => SpeciesOf(entry.Item) == species).ToArray())
        {
            if (count == 0) break;
            var taken = Math.Min(count, item.Quantity);
            player.Bag.Take(slot, taken);
            count -= taken;
        }

        // Takes what the bag did not cover: for a cost of 30 with 12 in the bag, 18 come out of
        // the book. Fuse has made sure that both together suffice.
        player.Pets.TakeFragments(species, count);
        player.BagFragments = FragmentsInBag(player);
        player.BagChanged = true;
    }

    static PetRejection Unequip(Player player, PetRecord pet, int slot)
    {
        if (slot >= pet.Equip.Length || pet.Equip[slot] == 0) return PetRejection.WrongItem;
        // The piece goes into the bag before the slot is cleared, so with a full bag the pet keeps
        // it.
        if (!player.TryReceive(player.World.Content.Make(ItemKind.Goods, pet.Equip[slot]))) return PetRejection.BagFull;
        pet.Equip[slot] = 0;
        player.Recalculate();
        return PetRejection.None;
    }

    /// <summary>Actions that use up the goods in a bag slot, which must be of the right kind.</summary>
    PetRejection WithGoods(Player player, PetRecord pet, PetIntentPacket intent, ref PetNotice notice)
    {
        var goods = World.Content.GoodsOf(player.Bag[intent.BagSlot]);
        if (goods?.Use?.Pet is not { } use) return PetRejection.WrongItem;
        ushort takenOff = 0;
        // Action and kind of goods must match as a pair, which keeps food from reviving a pet, for
        // instance. Each arm acts on the pet at once, and its refusal leaves the goods in the bag.
        var rejection = (intent.Action, use.Kind) switch
        {
            (PetAction.Feed, PetGoodsKind.Food) => Feed(pet, use.Food),
            (PetAction.Revive, PetGoodsKind.Revive) =>
                PetLogic.Revive(pet, Rules) ? PetRejection.None : PetRejection.NotFainted,
            (PetAction.ResetPoints, PetGoodsKind.Reset) =>
                PetLogic.ResetPoints(pet) ? PetRejection.None : PetRejection.NothingToReset,
            (PetAction.LearnBook, PetGoodsKind.Book) => Learn(pet, ref notice),
            (PetAction.UseExp, PetGoodsKind.Exp) => Train(player, pet, use.ExpMinutes, ref notice),
            (PetAction.Equip, PetGoodsKind.Equip) => Equip(player, pet, intent.BagSlot, use, out takenOff),
            _ => PetRejection.WrongItem,
        };
        if (rejection != PetRejection.None) return rejection;
        player.Bag.Take(intent.BagSlot, 1);
        // Comes after the new piece has left the bag, whose slot may be the one the old piece
        // needs. The result is not looked at because Equip has checked the room.
        if (takenOff != 0) player.TryReceive(World.Content.Make(ItemKind.Goods, takenOff));
        player.BagChanged = true;
        player.Recalculate();
        return PetRejection.None;
    }

    /// <summary>
    /// Does not touch the bag; WithGoods and FeedFromBag take the food themselves when the answer
    /// is None.
    /// </summary>
    PetRejection Feed(PetRecord pet, PetFood food) => PetLogic.Feed(pet, food, Rules) switch
    {
        PetFeedResult.Ok => PetRejection.None,
        PetFeedResult.Egg => PetRejection.Egg,
        PetFeedResult.Fainted => PetRejection.Fainted,
        PetFeedResult.NotHungry => PetRejection.NotHungry,
        PetFeedResult.NeedGrowthFood => PetRejection.NeedGrowthFood,
        _ => PetRejection.WrongFood,
    };

    PetRejection Learn(PetRecord pet, ref PetNotice notice)
    {
        if (pet.Stage != PetStage.Adult) return PetRejection.NotAdult;
        // The book does not say what it teaches: the next skill follows from the pet and the
        // catalog, and 0 means there is none.
        var skill = PetLogic.NextBookSkill(pet, Catalog);
        if (skill == 0 || !PetLogic.Learn(pet, skill, Catalog)) return PetRejection.NoBookSkill;
        notice = PetNotice.Learned;
        return PetRejection.None;
    }

    PetRejection Train(Player player, PetRecord pet, int minutes, ref PetNotice notice)
    {
        if (pet.Stage != PetStage.Adult) return PetRejection.NotAdult;
        // The ceiling depends on the owner's level as well as on the general cap. A pet that has
        // reached it is refused, so the goods are not spent for nothing.
        var ceiling = PetLogic.LevelCeiling(player.Level, LevelCap);
        if (pet.Level >= ceiling) return PetRejection.LevelCapped;
        if (PetLogic.AddLevelMinutes(pet, minutes, ceiling, Catalog).HasFlag(PetMinuteEvents.LevelUp))
            notice = PetNotice.LevelUp;
        return PetRejection.None;
    }

    /// <summary>What is put on makes room in the bag for what comes off.</summary>
    static PetRejection Equip(Player player, PetRecord pet, int bagSlot, GoodsPetUse use, out ushort takenOff)
    {
        takenOff = 0;
        if (pet.Stage != PetStage.Adult) return PetRejection.NotAdult;
        if (pet.Level < use.Level) return PetRejection.LevelTooLow;
        var item = player.Bag[bagSlot]!;
        // Room is lacking just when something comes off, the new piece leaves others of its stack
        // behind and no slot is free. A single piece empties its own slot for the old one. The
        // swap below then hands the old id to WithGoods, 0 if the slot was bare.
        if (pet.Equip[(int)use.Slot] != 0 && item.Quantity > 1 && player.Bag.FreeSlots == 0) return PetRejection.BagFull;
        (takenOff, pet.Equip[(int)use.Slot]) = (pet.Equip[(int)use.Slot], item.Id);
        return PetRejection.None;
    }

    public override void Tick(double now)
    {
        foreach (var player in World.Players)
        {
            if (player.Pets.Fighter is { } pet && player.Alive && now >= player.PetReadyAt) Help(player, pet, now);
            if (now < player.PetMinuteAt) continue;
            // At 0 the clock has not been started: the first look sets it, and the pets get their
            // first minute 60 seconds later, not upon arrival.
            var first = player.PetMinuteAt == 0;
            player.PetMinuteAt = now + Minute;
            if (!first) Grow(player);
        }
    }

    /// <summary>The pet heals its owner, or else strikes whom its owner fights: by a skill that is ready, or by a bite.</summary>
    void Help(Player player, PetRecord pet, double now)
    {
        // Skills the catalog does not know become null and fall out in the filter, together with
        // passive ones and those still cooling down.
        var ready = pet.Skills.Select(id => Catalog.TryGetSkill(id, out var skill) ? skill : null)
            .Where(skill => skill is { Active: true } && now >= player.PetSkillReadyAt.GetValueOrDefault(skill.Id))
            .ToList();
        // Find does the deed while it searches and stops at the first skill that succeeds. Healing
        // is tried with each ready skill before any of them strikes.
        var used = ready.Find(skill => TryHeal(player, pet, skill!)) ?? ready.Find(skill => TryStrike(player, pet, skill!));
        // A skill starts its own pause besides the general one below. If even the bite fails,
        // neither is set and the pet tries again on the next tick.
        if (used != null) player.PetSkillReadyAt[used.Id] = now + PetLogic.Cooldown(Rules, pet, used);
        else if (!TryStrike(player, pet, null)) return;
        player.PetReadyAt = now + Rules.AttackSeconds * PetLogic.AgileFactor(Rules, pet);
    }

    bool TryHeal(Player player, PetRecord pet, PetSkillDefinition skill)
    {
        var health = skill.Kind == PetSkillKind.HealHp;
        // Skills that do damage are left to TryStrike, and one that neither damages nor heals
        // health restores mana. With 1000 health at most and a limit of 0.5 the pet heals below
        // 500, not at 500.
        if (skill.Damages || (health ? player.Hp >= player.MaxHp * Rules.HealHpBelow : player.Mp >= player.MaxMp * Rules.HealMpBelow))
            return false;
        // A share of the owner's maximum, scaled by the pet: 10 percent of 1000 at a power of 1.2
        // makes 120. Viewers are sent the figure that Restore returns, not this one.
        var amount = (health ? player.MaxHp : player.MaxMp) * PetLogic.HealPercent(skill, Rules) / 100 * PetLogic.SkillPower(Rules, pet);
        var (hp, mp) = health ? player.Restore(amount, 0) : player.Restore(0, amount);
        player.Zone.SendToViewers(player, new PetStrikePacket
        {
            Owner = player.Id,
            Target = player.Id,
            Kind = health ? PetStrikeKind.HealHp : PetStrikeKind.HealMp,
            Skill = skill.Id,
            Amount = health ? hp : mp,
            TargetHpAfter = player.Hp,
        });
        return true;
    }

    /// <summary>Never for an owner who rides or hides.</summary>
    bool TryStrike(Player player, PetRecord pet, PetSkillDefinition? skill)
    {
        if (player.Riding != 0 || player.Effects.Hidden) return false;
        // Measured from the owner, not from the pet: an attack range of 2, a skill distance of 5
        // and a bonus of 1 give 6.
        var reach = Math.Max(player.Stats.AttackRange, skill?.Distance ?? 0) + Rules.ReachBonus;
        // The prey was fair game when the owner struck it, but it may have died, left or hidden
        // since, so it is all checked anew. After more than 3 seconds without a fight the pet lets
        // go of it. A bite has no skill and passes the first test.
        if (skill is { Damages: false } || player.Prey is not { Alive: true } prey || prey.Zone != player.Zone || prey.Cell < 0
            || World.Now - player.FoughtAt > 3 || !Fight.InReach(player, prey, reach)
            || !Relations.MayStrike(player, prey) || !Relations.Sees(player, prey))
            return false;
        // Besides the prey an area skill hits living monsters, and those just when the prey is a
        // monster itself, so other players are spared. The prey sorts as -1, ahead of any
        // distance, and is not cut off by the limit on targets.
        var targets = skill is not { Radius: > 0 } ? [prey] : prey.Zone.Near(prey.X, prey.Y, (float)skill.Radius)
            .Where(each => each == prey || (each is Monster { Alive: true } && prey is Monster))
            .OrderBy(each => each == prey ? -1 : each.DistanceTo(prey))
            .Take(Rules.AreaMaxTargets).ToList();
        foreach (var target in targets) Strike(player, pet, skill, target);
        return true;
    }

    void Strike(Player player, PetRecord pet, PetSkillDefinition? skill, Entity target)
    {
        var formula = World.Content.Stats.Formula;
        // The pet's attack grows from its owner's, from the physical or the magic one, whichever
        // is greater; a skill then reshapes it.
        var attack = PetLogic.Attack(
            Catalog,
            pet,
            Math.Max(player.Stats.MaxPhysicalAttack, player.Stats.MagicAttack),
            LevelCap,
            PetLogic.ClawPercent(pet, World.Content.Goods));
        if (skill != null) attack = PetLogic.SkillAttack(Rules, pet, skill, attack);
        // A bite and a physical skill are met by defense, the other kinds by the target's
        // resistance to the skill's element.
        var damage = skill is { Kind: not PetSkillKind.Physical }
            ? CombatMath.MagicDamage(
                player.Level, attack, target.Level, target.Stats.Resistances.Of(MagicElements.FromHarmType(skill.Element)), formula)
            : CombatMath.PhysicalDamage(player.Level, attack, target.Level, target.Stats.Defense, formula);
        // The wound is dealt in the owner's name. Without one there is nothing to show, yet
        // TryStrike still counts the attempt and the pause begins.
        if (World.Fight.Hurt(target, damage, player) is not { } wound) return;
        player.Zone.SendToViewers(target, new PetStrikePacket
        {
            Owner = player.Id,
            Target = target.Id,
            Kind = skill == null ? PetStrikeKind.Attack : PetStrikeKind.Skill,
            Skill = skill?.Id ?? 0,
            Amount = wound.Damage,
            Flags = wound.Killed ? AttackFlags.Killed : Fight.IsOutOfHarm(target) ? AttackFlags.Missed : AttackFlags.None,
            TargetHpAfter = target.Hp,
        });
        // Follows the message, so the viewers have been told of the killing blow before the target
        // is buried.
        if (wound.Killed) World.Bury(target, player);
    }

    void Grow(Player player)
    {
        foreach (var pet in player.Pets.All.ToArray())
        {
            // Feeding comes before the minute is counted, so the minute already sees what the pet
            // has eaten.
            if (player.VipLevel >= VipPerks.PetAutoFeedLevel && PetLogic.WantsAutoFeed(pet, Rules))
                FeedFromBag(player, pet);
            // Read anew for each pet and before its minute, because hatching can change who
            // fights.
            var fighter = player.Pets.Fighter;
            var events = PetLogic.Minute(pet, player.Level, LevelCap, Rules, Catalog);
            // A hatchling that would take the fighting pet's place, maybe amid a fight, waits in the book.
            if (events.HasFlag(PetMinuteEvents.Hatched) && fighter != null && player.Pets.Fighter != fighter) pet.Carried = false;
            // One notice is told per pet and minute, the first in this order: a pet that learns a
            // skill and rises a level in the same minute reports the skill. The figures are
            // recalculated in either case.
            var notice = events.HasFlag(PetMinuteEvents.Hatched) ? PetNotice.Hatched
                : events.HasFlag(PetMinuteEvents.Fainted) ? PetNotice.Fainted
                : events.HasFlag(PetMinuteEvents.Learned) ? PetNotice.Learned
                : events.HasFlag(PetMinuteEvents.LevelUp) ? PetNotice.LevelUp
                : PetNotice.None;
            if (notice != PetNotice.None) player.Recalculate();
            if (notice is PetNotice.Hatched or PetNotice.Fainted) Show(player);
            // A pet left in the book to which nothing has happened causes no message.
            if (pet.Carried || notice != PetNotice.None) SendState(player, notice: notice, pet: pet.Id);
        }
    }

    /// <summary>The pet eats of the bag's food, whichever it accepts, until it is full.</summary>
    void FeedFromBag(Player player, PetRecord pet)
    {
        // Feeding is compared before and after to learn whether anything was eaten. A refused food
        // ends its own stack, and the next slots are still tried, as the pet may accept what lies
        // there.
        var before = pet.Feeding;
        foreach (var (slot, item) in player.Bag.Items.ToArray())
            if (World.Content.GoodsOf(item)?.Use?.Pet is { Kind: PetGoodsKind.Food, Food: var food })
                for (var left = item.Quantity; left > 0 && Feed(pet, food) == PetRejection.None; left--) player.Bag.Take(slot, 1);

        if (pet.Feeding != before)
        {
            player.BagChanged = true;
            SendState(player, notice: PetNotice.AutoFed, pet: pet.Id);
        }
        else if (World.Now >= player.PetHungerToldAt.GetValueOrDefault(pet.Id) + HungerToldEvery)
        {
            // Kept by pet id, so two hungry pets have separate pauses: told at 1000, the owner
            // hears of the same pet again from 1600 on.
            player.PetHungerToldAt[pet.Id] = World.Now;
            SendState(player, notice: PetNotice.OutOfFood, pet: pet.Id);
        }
    }

    /// <summary>
    /// Without a follower the name is empty and the quality 0, so the same message also takes a pet
    /// out of sight.
    /// </summary>
    void Show(Player player) => player.Zone.SendToViewers(player, new EntityPetPacket
    {
        EntityId = player.Id,
        Sprite = PetLogic.Sprite(player.Pets.Follower, Catalog),
        Name = player.Pets.Follower is { } pet ? PetLogic.DisplayName(pet, Catalog) : "",
        Quality = player.Pets.Follower?.Quality ?? 0,
    });
}

sealed partial class Player
{
    PetBook? _pets;

    public PetBook Pets => _pets ??= PetBook.Parse(Data.Pets);

    /// <summary>The fragments in the bag, by species.</summary>
    public Dictionary<byte, int> BagFragments { get; set; } = [];
    /// <summary>
    /// The general pause between two deeds of the fighting pet, set by Help after one that
    /// succeeded.
    /// </summary>
    public double PetReadyAt { get; set; }
    /// <summary>
    /// Kept by skill and not by pet, so changing to another pet with the same skill does not
    /// shorten the wait.
    /// </summary>
    public Dictionary<ushort, double> PetSkillReadyAt { get; } = [];
    public double PetMinuteAt { get; set; }

    /// <summary>When the player was last told that a pet finds nothing to eat, by the pet's id.</summary>
    public Dictionary<uint, double> PetHungerToldAt { get; } = [];

    /// <summary>Whom the player struck last.</summary>
    public Entity? Prey { get; set; }
}
