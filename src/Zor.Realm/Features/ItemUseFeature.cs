/*
 * Carries out the use of an item from the bag. Use checks the intent, takes the goods from the
 * slot and hands them to Apply, which gives the effect by kind and may lower the count to what was
 * of use; Use then puts back the rest, starts the cooldown and sends the result. Refusals travel
 * back as return values, and the handler tells the player. Cooldowns run by group on the realm's
 * clock, while boosts are UTC end times in the player's data.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Using goods: potions, chests, boosters, and the cards that other features take.</summary>
sealed class ItemUseFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) => on.On<UseItemIntentPacket>((player, intent) =>
    {
        var refusal = Use(player, intent, out var secondsLeft);
        if (refusal == ItemUseRejection.None) return;
        player.Send(new ItemUseRejectedPacket { Reason = refusal, GoodsId = intent.GoodsId, SecondsLeft = secondsLeft });
        // A refused use has put the goods back, so the slot can be read again here to find out why
        // a card was of no use.
        if (refusal == ItemUseRejection.MountBookFull) MountFeature.TellFull(player);
        else if (World.Content.GoodsOf(player.Bag[intent.BagSlot])?.Use is { } use && OwnsForGood(player, use))
            ChatFeature.Tell(player, "Thứ này thiếu hiệp đã có vĩnh viễn rồi. Thẻ vẫn còn nguyên.");
    });

    public override void Enter(Player player)
    {
        // Boosts are kept as end times, so the client is told anew how much is left of them.
        SendBoosts(player);
        // Whoever signs in again while his character still stands there from a fight has forgotten them.
        foreach (var (group, readyAt) in player.GoodsReadyAt)
            if (readyAt > World.Now)
                player.Send(new ItemUsedPacket
                {
                    GoodsId = World.Content.Goods.All.First(goods => goods.Use?.CooldownGroup == group).Id,
                    CooldownGroup = group,
                    CooldownSeconds = (float)(readyAt - World.Now),
                });
    }

    ItemUseRejection Use(Player player, UseItemIntentPacket intent, out float secondsLeft)
    {
        secondsLeft = 0;
        var item = player.Bag[intent.BagSlot];
        // The client names both slot and goods. If the bag has changed since it looked, the ids
        // differ and nothing is used by mistake.
        if (item == null || World.Content.GoodsOf(item) is not { } goods || goods.Id != intent.GoodsId)
            return ItemUseRejection.SlotChanged;
        // These kinds are refused here before anything is taken from the bag.
        if (goods.Use is not { } use || use.Kind is GoodsUseKind.Speaker or GoodsUseKind.Rename or GoodsUseKind.ClassChange)
            return ItemUseRejection.NotUsable;
        if (!player.Alive) return ItemUseRejection.Dead;
        if (player.Effects.Stunned) return ItemUseRejection.Stunned;
        // Silence blocks healing goods; other kinds still work.
        if (player.Effects.Silenced && use.Kind == GoodsUseKind.Heal) return ItemUseRejection.Silenced;
        if (player.Level < use.NeedLevel) return ItemUseRejection.LevelTooLow;
        // A group never used yet reads as 0 and is therefore ready.
        if (World.Now < player.GoodsReadyAt.GetValueOrDefault(use.CooldownGroup))
        {
            secondsLeft = (float)(player.GoodsReadyAt[use.CooldownGroup] - World.Now);
            return ItemUseRejection.Cooldown;
        }

        // Kinds that don't ask for a quantity, skill resets and pet goods are used one at a time.
        // Otherwise an intent of 0 counts as 1, and 30 from a stack of 12 as 12 at most.
        var count = ItemUseRules.AsksQuantity(use.Kind) && !use.ResetsSkills && use.Pet is null
            ? Math.Clamp((int)intent.Count, 1, Math.Min(item.Quantity, ItemUseRules.MaxUsesPerIntent))
            : 1;
        var used = new ItemUsedPacket { GoodsId = goods.Id };
        // Taken first, since that may make the room for what comes out; what was of no use goes back.
        var (before, taken) = (item.Quantity, count);
        player.Bag.Take(intent.BagSlot, taken);
        var refusal = Apply(player, use, intent, ref count, ref used);
        // Whatever Apply has done to the count, a refusal gives everything back.
        if (refusal != ItemUseRejection.None) count = 0;
        if (count < taken)
        {
            // From a stack of 10 with 5 taken and 2 of use, 8 go back. The slot is written anew
            // because Take may have emptied it, so a case in Apply that puts things into the bag
            // must neither refuse nor lower the count afterwards, or they could be overwritten.
            item.Quantity = before - count;
            player.Bag.Set(intent.BagSlot, item);
        }

        if (refusal != ItemUseRejection.None) return refusal;
        player.BagChanged = true;
        // One cooldown for the whole intent, however many were used.
        if (use.CooldownSeconds > 0)
        {
            player.GoodsReadyAt[use.CooldownGroup] = World.Now + use.CooldownSeconds;
            used.CooldownGroup = use.CooldownGroup;
            used.CooldownSeconds = (float)use.CooldownSeconds;
        }

        // Sent after Apply, so a box's contents are told first.
        player.Send(used);
        return ItemUseRejection.None;
    }

    /// <param name="count">How many are wanted; afterwards, how many were of use.</param>
    ItemUseRejection Apply(
        Player player, GoodsUse use, UseItemIntentPacket intent, ref int count, ref ItemUsedPacket used)
    {
        switch (use.Kind)
        {
            case GoodsUseKind.Heal:
                // Refused when nothing could be gained: a pure health potion at full health is,
                // but one for both still works while either is short.
                if ((use.Hp == 0 || player.Hp == player.MaxHp) && (use.Mp == 0 || player.Mp == player.MaxMp))
                    return ItemUseRejection.AlreadyFull;
                (used.HpGained, used.MpGained) = player.Restore(use.Hp, use.Mp);
                return ItemUseRejection.None;
            case GoodsUseKind.Chest:
                return OpenChest(player, use, count, ref used);
            case GoodsUseKind.Exp:
                if (player.Level >= World.Content.Stats.Formula.LevelCap) return ItemUseRejection.LevelCapped;
                if (World.Events.IsRunning(RaceFeature.Levels.Id)) return ItemUseRejection.LevelRaceRunning;
                // Fewer may be swallowed than asked for when the level cap is reached on the way;
                // Use returns the rest to the bag.
                count = Swallow(player, use.ExpPercent, count);
                return ItemUseRejection.None;
            // Must stand before the general case below, which would take these too. A damage boost
            // is still of use at the cap.
            case GoodsUseKind.ExpBoost when !use.BoostsDamage && player.Level >= World.Content.Stats.Formula.LevelCap:
                return ItemUseRejection.LevelCapped;
            case GoodsUseKind.ExpBoost:
                Boost(player, use, count);
                return ItemUseRejection.None;
            case GoodsUseKind.Choice:
                var choice = use.ByLevel ? use.ChoiceForLevel(player.Level) : intent.Choice;
                // As an unsigned number -1 becomes 4294967295, so one comparison catches negative
                // and too large choices alike.
                if ((uint)choice >= (uint)use.Choices.Count) return ItemUseRejection.BadChoice;
                var chosen = Make(Enumerable.Repeat(use.Choices[choice].Items, count).SelectMany(items => items));
                foreach (var item in chosen) item.Bound = true;
                if (!player.TryReceive(chosen)) return ItemUseRejection.BagFull;
                TellBox(player, chosen);
                return ItemUseRejection.None;
            case GoodsUseKind.LootBox or GoodsUseKind.EventBox:
                // One draw for each box. The list fixes the draws; left lazy, the sums and the
                // items below would each draw again and not match.
                var rows = Enumerable.Range(0, count)
                    .Select(_ => use.Kind == GoodsUseKind.EventBox ? World.Events.OpenBox() : WeightedDraw.Pick(use.Loot, row => row.Weight, World.Random.NextDouble()))
                    .ToList();
                (used.GoldGained, used.GemsGained) = (rows.Sum(row => row.Gold), rows.Sum(row => row.Gems));
                player.Earn(used.GoldGained, used.GemsGained);
                var found = Make(rows.SelectMany(ItemsOf));
                World.Mail.Hand(player, "Quà trong hộp", found);
                TellBox(player, found);
                return ItemUseRejection.None;
            // Refused before Grant, so the card isn't spent. The handler asks the same question to
            // explain it.
            case GoodsUseKind.Mount or GoodsUseKind.Title when OwnsForGood(player, use):
                return ItemUseRejection.NotUsable;
            case GoodsUseKind.Mount:
                return World.Mounts.Grant(player, use) ? ItemUseRejection.None : ItemUseRejection.MountBookFull;
            case GoodsUseKind.Title:
                return World.Titles.Grant(player, use.Title!) ? ItemUseRejection.None : ItemUseRejection.NotUsable;
            default:
                return ItemUseRejection.NotUsable;
        }
    }

    /// <summary>The card could give nothing that the player hasn't got for ever. Of mounts one may own several.</summary>
    static bool OwnsForGood(Player player, GoodsUse use) => use.Kind switch
    {
        GoodsUseKind.Mount => use.MountDays > 0 && player.Mounts.TryGetUntil(use.MountSprite, out var until) && until == MountBook.Permanent,
        GoodsUseKind.Title => player.Titles.TryGetUntil(use.Title!.Id, out var until) && until == TitleBook.Permanent,
        _ => false,
    };

    ItemUseRejection OpenChest(Player player, GoodsUse use, int count, ref ItemUsedPacket used)
    {
        // Pet goods and skill resets return early, so the count matters for gems alone, and Use
        // has set it to 1 for those two.
        if (use.Pet != null) return World.Pets.Use(player, use.Pet);
        if (use.ResetsSkills)
        {
            if (!player.ForgetSkills()) return ItemUseRejection.NothingToReset;
            World.Skills.SendList(player);
            ChatFeature.Tell(player, $"Thiếu hiệp đã quên hết kỹ năng, còn {player.SkillPointsLeft} điểm để học lại.");
            return ItemUseRejection.None;
        }

        // The upper bound of Next is excluded, hence the + 1: 5 to 10 gems need Next(5, 11). Each
        // chest rolls for itself.
        for (var i = 0; i < count; i++) used.GemsGained += World.Random.Next(use.GemsMin, use.GemsMax + 1);
        player.Earn(0, used.GemsGained);
        return ItemUseRejection.None;
    }

    /// <summary>The client wants to hear what a box held before it hears that the box is used.</summary>
    void TellBox(Player player, List<ItemStack> items) => World.Loot.Tell(player, player.X, player.Y, LootSource.Box, items);

    /// <summary>Takes pills as long as there is a level to reach, tells their sum, and answers how many there were.</summary>
    int Swallow(Player player, int percent, int count)
    {
        var formula = World.Content.Stats.Formula;
        // Reckoned on a copy of the player's progress, since a pill is worth a percentage of the
        // level reached by the pills before it. If the first of two lifts the player from 5 to 6,
        // the second is measured by level 6. The sum is then granted in one go.
        var (taken, sum, reached) = (0, 0L, new ExperienceProgress(player.Level, player.Data.Experience, 0, 0));
        for (; taken < count && reached.Level < formula.LevelCap; taken++)
        {
            var gained = ExperienceMath.PercentOfLevel(reached.Level, percent, formula);
            reached = ExperienceMath.Grant(reached.Level, reached.Experience, gained, formula);
            sum += gained;
        }

        World.Sheet.Grant(player, sum);
        return taken;
    }

    List<ItemStack> Make(IEnumerable<GoodsChoiceItem> items) =>
    [
        .. items.GroupBy(item => (item.Key, Holes: string.Join(',', item.Holes)))
            .Select(same => World.Content.Make(same.Key.Key, same.Sum(item => item.Count), same.First().Holes)),
    ];

    /// <summary>A row's potions are of the first kind that the content has.</summary>
    IEnumerable<GoodsChoiceItem> ItemsOf(GoodsLootRow row) =>
        row.Potions > 0 && World.Content.StarterPotions().FirstOrDefault() is { } potion
            ? row.Items.Append(new GoodsChoiceItem(World.Content.GoodsOf(potion)!.Key, row.Potions, []))
            : row.Items;

    void Boost(Player player, GoodsUse use, int count)
    {
        var data = player.Data;
        // Either the damage or the experience boost is prolonged, not both.
        if (use.BoostsDamage) data.DamageBoostUntil = Later(data.DamageBoostUntil);
        else data.ExpBoostUntil = Later(data.ExpBoostUntil);
        SendBoosts(player);

        // A running boost is added to and an expired one starts from now: with 10 minutes left,
        // two goods of 30 minutes give 70.
        DateTime Later(DateTime until) => (until > DateTime.UtcNow ? until : DateTime.UtcNow).AddMinutes(use.ExpBoostMinutes * count);
    }

    static void SendBoosts(Player player)
    {
        // With no time left no packet is sent at all.
        if (Left(player.Data.ExpBoostUntil) is var exp and > 0)
            player.Send(new ExpBoostPacket { SecondsLeft = exp, Multiplier = ItemUseRules.ExpBoostMultiplier });
        if (Left(player.Data.DamageBoostUntil) is var damage and > 0)
            player.Send(new DamageBoostPacket { SecondsLeft = damage, Multiplier = ItemUseRules.DamageBoostMultiplier });

        // A time in the past would be negative, which can't be cast to an unsigned number
        // sensibly, so it is held at 0. Fractions are cut off.
        static uint Left(DateTime until) => (uint)Math.Max(0, (until - DateTime.UtcNow).TotalSeconds);
    }
}

sealed partial class Player
{
    /// <summary>
    /// From cooldown group to the World.Now at which it is ready again. Past entries stay, so
    /// readers compare them with the present time.
    /// </summary>
    public Dictionary<string, double> GoodsReadyAt { get; } = [];
}
