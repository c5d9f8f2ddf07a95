/*
 * Keeps a player's fighting figures right and shows them to the player and to those who inspect
 * him. Recalculate is the centre: it rebuilds skills, effects, attributes and stats from level,
 * gear, mount, pet, meridians and title, then raises flags instead of sending. Grant books
 * experience and goes through Reach on a new level, which recalculates, heals and informs. Tick
 * heals the living at one common interval. Inspect reads the same figures, for somebody absent
 * from a player object made only for the answer.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Fighting figures, experience and levels, regeneration, and looking at other players.</summary>
sealed class SheetFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// World time of the next regeneration, one clock for all players.
    /// </summary>
    double _regenerateAt;

    StatFormula Formula => World.Content.Stats.Formula;

    public override void Register(Handlers on) => on.On<RequestPlayerInfoPacket>(Inspect);

    public override void Enter(Player player) => SendState(player);

    public void SendState(Player player)
    {
        player.Send(player.Vitals());
        player.Send(player.Sheet());
        SendExperience(player, gained: 0, leveledUp: false);
    }

    /// <summary>Gives experience, which may raise the level.</summary>
    public void Grant(Player player, long gained)
    {
        if (gained <= 0) return;
        // Experience and level come back together, and nothing is stored yet: the next line still
        // compares with the old experience.
        var progress = ExperienceMath.Grant(player.Level, player.Data.Experience, gained, Formula);
        // At the highest level a full bar takes no more.
        if (!progress.LeveledUp) gained = Math.Max(0, progress.Experience - player.Data.Experience);
        player.Data.Experience = progress.Experience;
        if (progress.LeveledUp)
        {
            // Goes after the experience is stored and before the packet, which reads the level and
            // the experience needed for it.
            Reach(player, progress.Level);
            player.SheetChanged = player.VitalsChanged = true;
        }

        SendExperience(player, gained, progress.LeveledUp);
    }

    /// <summary>Puts a player, in full health, on another level.</summary>
    public void Reach(Player player, int level)
    {
        var before = player.Level;
        // The live level and the saved one are set together; Recalculate works with the live one.
        player.Level = player.Data.Level = level;
        player.Recalculate();
        // Only now do MaxHp and MaxMp belong to the new level; healing any earlier would fill up
        // to the old ones.
        player.Restore(player.MaxHp, player.MaxMp);
        World.Chaos.Reached(player, before);
        // The same level may be reached again. That still recalculates and heals, but there are no
        // new points or guild news to tell.
        if (level == before) return;
        // Only the list tells the client of the new points.
        World.Skills.SendList(player);
        World.GuildHall.TellMembers(player);
    }

    public override void Tick(double now)
    {
        if (now < _regenerateAt) return;
        _regenerateAt = now + Formula.RegenIntervalSeconds;
        foreach (var player in World.Players)
        {
            // The dead must be left out, or they would regain health without a revive. Full bars
            // have nothing to gain.
            if (!player.Alive || (player.Hp == player.MaxHp && player.Mp == player.MaxMp)) continue;
            var fighting = World.Roads.IsFighting(player);
            player.Restore(
                CombatMath.RegenPerInterval(player.MaxHp, Formula, fighting, isHp: true),
                CombatMath.RegenPerInterval(player.MaxMp, Formula, fighting, isHp: false));
        }
    }

    /// <summary>
    /// The gain is capped at the largest int because the packet holds no long; the experience
    /// booked isn't affected by the cap.
    /// </summary>
    void SendExperience(Player player, long gained, bool leveledUp) => player.Send(new ExperienceChangedPacket
    {
        EntityId = player.Id,
        Level = player.Level,
        Experience = player.Data.Experience,
        Required = ExperienceMath.RequiredForLevel(player.Level, Formula),
        Gained = (int)Math.Min(gained, int.MaxValue),
        Flags = leveledUp ? ExperienceFlags.LeveledUp : ExperienceFlags.None,
    });

    /// <summary>The client shows the worn items as soon as their details come, and never asks for them.</summary>
    void Inspect(Player player, RequestPlayerInfoPacket request)
    {
        // An entity id wins over a name. Without one the name is sought among those in the world
        // and then in the saved characters, so null means that nobody was found.
        var other = request.EntityId != 0
            ? World.Players.FirstOrDefault(each => each.Id == request.EntityId)
            : World.PlayerNamed(request.Name) ?? Absent(request.Name);
        if (other == null)
        {
            player.Send(new PlayerInfoMissingPacket { Name = request.Name });
            return;
        }

        // The slots are numbered before the empty ones drop out: a piece in slot 4 stays in slot 4
        // even if it is the only one worn.
        var worn = other.Worn.Index().Where(entry => entry.Item != null).ToList();
        var writer = World.Writer();
        new PlayerInfoPacket
        {
            EntityId = other.Id,
            // The window waits for the name that it has asked for.
            Name = other.Data.Keeps(request.Name) ? request.Name : other.Name,
            Level = other.Level,
            Faction = other.Faction,
            BaseClass = other.BaseClass,
            Role = other.Role,
            Sex = other.Data.Sex,
            Hp = other.Hp,
            MaxHp = other.MaxHp,
            Mp = other.Mp,
            MaxMp = other.MaxMp,
            GuildName = other.Spawn().GuildName,
            Online = other.Connection != null,
            Stats = other.Sheet(),
            WornCount = (byte)worn.Count,
        }.WriteHeader(ref writer);
        // Exactly WornCount entries must follow the header, as the reader has no other sign of
        // where they end. Both come from the same list.
        foreach (var (slot, item) in worn)
            PlayerInfoPacket.WriteWorn(ref writer, new WornEntry { Slot = (byte)slot, Kind = item!.Kind, ItemId = item.Id });
        player.Send(writer.Written);

        // The details follow the window's packet, one for each piece.
        foreach (var (slot, item) in worn)
            player.Send(player.Describe(item!, (byte)slot, equipped: true, inspect: true));
    }

    /// <summary>Somebody who isn't in the world, as when last seen there.</summary>
    Player? Absent(string name) => World.Characters.ByName(name) is { } character
        ? new Player(0, character, World) { Guild = World.Guilds.Of(character.Name) }
        : null;
}

sealed partial class Player
{
    /// <summary>
    /// Rebuilt by each Recalculate from the learned skills, as are the triggers, and read by
    /// StatBonus in between.
    /// </summary>
    List<EffectDefinition> _passives = [];
    List<EffectDefinition> _triggers = [];

    public override IEnumerable<EffectDefinition> Working => _passives.Concat(base.Working);

    public override IEnumerable<EffectDefinition> Triggers => _triggers.Concat(Effects.Triggers);

    public Attributes Attributes { get; private set; }

    /// <summary>What the worn pieces add to each blow, in percent.</summary>
    public double PhysicalDamagePercent { get; private set; }
    public double MagicDamagePercent { get; private set; }

    /// <summary>The fighting figures must be sent again.</summary>
    public bool SheetChanged { get; set; }

    /// <summary>Works out all fighting figures anew, after anything that they depend on has changed.</summary>
    public override void Recalculate()
    {
        var content = World.Content;
        var formula = content.Stats.Formula;
        var profile = content.Stats.Resolve(Role, BaseClass);
        // The order counts from here on. Skills must be sorted out before their effects are
        // gathered, and the passives must stand before StatBonus is called, or the figures would
        // rest on the former role or level.
        SortOutSkills();
        _passives = [.. LearnedEffects(content, level => level.PassiveEffectFor(Role))];
        _triggers = [.. LearnedEffects(content, level => level.TriggerEffectId)];
        var gear = GearStats.Of(Worn, content) + Blessings(content);
        // Flat bonuses are added first and the sum is scaled, so percentages also lift what gear,
        // mount, pet and meridians give.
        Attributes = (CombatMath.BaseAttributes(Level, profile, formula) + gear.Bonus).Modified(StatBonus);
        // The attributes that go in are scaled already; scaleAttributes is false so that the same
        // bonus doesn't count twice.
        Stats = CombatMath.Derive(Attributes, Level, profile, GearStats.WeaponOf(Worn, content), gear, formula)
            .Modified(StatBonus, scaleAttributes: false);
        (PhysicalDamagePercent, MagicDamagePercent) = GearStats.DamagePercent(Worn, content);
        // Taking off a piece may lower the maximum below the present value. This only cuts: a
        // higher maximum doesn't heal.
        Hp = Math.Min(Hp, MaxHp);
        Mp = Math.Min(Mp, MaxMp);
        SheetChanged = VitalsChanged = true;
    }

    public CharacterStatsPacket Sheet() => new()
    {
        EntityId = Id,
        Level = Level,
        MinPhysicalAttack = Stats.MinPhysicalAttack,
        MaxPhysicalAttack = Stats.MaxPhysicalAttack,
        MagicAttack = Stats.MagicAttack,
        Defense = Stats.Defense,
        HitLevel = Stats.HitLevel,
        CriticalLevel = Stats.CriticalLevel,
        DuckLevel = Stats.DuckLevel,
        MagicCriticalLevel = Stats.MagicCriticalLevel,
        ResistSanctity = Stats.Resistances.Sanctity,
        ResistUmbra = Stats.Resistances.Umbra,
        ResistWater = Stats.Resistances.Water,
        ResistFire = Stats.Resistances.Fire,
        ResistSoil = Stats.Resistances.Soil,
        Strength = Attributes.Strength,
        Agility = Attributes.Agility,
        Stamina = Attributes.Stamina,
        Intellect = Attributes.Intellect,
        Spirit = Attributes.Spirit,
        Lucky = Attributes.Lucky,
        MaxHp = MaxHp,
        MaxMp = MaxMp,
        AttackRange = (float)Stats.AttackRange,
        AttackInterval = (float)Stats.AttackInterval,
        SkillPoints = SkillPointsLeft,
        CombatPower = CombatPower,
    };

    public int CombatPower => PowerOf(Attributes);

    /// <summary>
    /// One set of weights, by class, serves the whole character and single items, so the two
    /// numbers can be compared.
    /// </summary>
    int PowerOf(Attributes attributes) =>
        Shared.CombatPower.Compute(World.Content.Stats.PowerWeightsOf(BaseClass), attributes);

    /// <summary>An item as this player reads it: its power depends on the reader's class.</summary>
    public ItemDetailPacket Describe(ItemStack item, byte slot, bool equipped, bool inspect) =>
        World.Content.Describe(item, slot, equipped, inspect) with
        {
            CombatPower = PowerOf(GearStats.Of(item, World.Content).Bonus),
        };

    /// <summary>What mount, pet and meridians add as if they were worn.</summary>
    EquipmentStats Blessings(RealmContent content)
    {
        // Read once, so bonus and resistances come from the same mount even if its time runs out
        // now.
        var mount = Mounts.Usable(GameTicket.UtcNow);
        var total = EquipmentStats.None with
        {
            Bonus = MountTraits.Bonus(mount) + PetLogic.OwnerBonus(Pets, content.Pets, content.Goods),
            Resistances = MagicResistances.Uniform(MountTraits.Resist(mount)),
        };
        // Data.Meridians is matched to the catalog by position. Whether a meridian belongs to the
        // own class is passed on, since its bonus depends on that.
        foreach (var (i, meridian) in content.Scripture.Meridians.Index())
            total += ScriptureRules.Bonus(
                content.Scripture, meridian, Data.Meridians[i], ownClass: meridian.BaseClass == Data.BaseClass);
        return total;
    }

    /// <summary>What the learned skills give all the time.</summary>
    IEnumerable<EffectDefinition> LearnedEffects(RealmContent content, Func<SkillLevel, int> effectOf)
    {
        // A learned skill without a record at its level, marked unlearned or without a known
        // effect gives nothing and is passed over.
        foreach (var (id, level) in Skills)
            if (content.Skills.TryGet(id, out var skill) && skill.At(level) is { Unlearned: false } record
                && content.Effects.TryGet(effectOf(record), out var effect))
                yield return effect;
    }

    StatScale StatBonus(string stat)
    {
        // Active effects come first, then each passive is added to them. Pet and title multiply
        // the result: a factor of 1.2, a pet's 1.1 and a title's 5 percent make 1.2 * 1.1 * 1.05 =
        // 1.386.
        var scale = Effects.Of(stat);
        foreach (var passive in _passives) scale = EffectSet.Add(scale, passive, stat);
        var pet = Pets.Fighter is { } fighter
            ? PetLogic.PassiveMultiplier(fighter, World.Content.Pets, stat, Data.BaseClass)
            : 1;
        return scale with { Multiply = scale.Multiply * pet * (1 + TitlePercent(stat) / 100.0) };
    }
}
