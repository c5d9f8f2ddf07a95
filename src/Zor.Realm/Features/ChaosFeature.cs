/*
 * Runs a daily allowance of random searches for pet goods, with extra turns for gems and a way to
 * share a find with friends. Each intent passes the checks for life and level, then goes to
 * Search, Buy or Invite, and the full state is sent back whatever the outcome. The tallies in
 * Data.Today count searches, bought turns and received invitations, so the turns left are worked
 * out and not stored. ChaosFind and ChaosShared link a search to the one invitation that may
 * follow it.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The chaos void, where pets, their fragments and their gear are found; so many searches a day.</summary>
sealed class ChaosFeature(GameWorld world) : Feature(world)
{
    const string Title = "Hỗn Độn Hư Không";
    const string Searches = "chaos searches";
    const string Bought = "chaos bought";
    const string Received = "chaos received";

    ChaosRules Rules => World.Content.Pets.Chaos;

    public override void Register(Handlers on) => on.On<ChaosIntentPacket>((player, intent) =>
    {
        var invited = 0;
        var rejection = !player.Alive ? ChaosRejection.Dead
            : player.Level < Rules.MinLevel ? ChaosRejection.LevelTooLow
            : intent.Action switch
            {
                ChaosAction.Search => Search(player, gems: false),
                ChaosAction.SearchGems => Search(player, gems: true),
                ChaosAction.Buy => Buy(player),
                _ => Invite(player, intent.Names, out invited),
            };
        Send(player, rejection, invited);
        if (Details(rejection, intent.Names) is { } details) ChatFeature.Tell(player, details);
    });

    /// <summary>What the refusal alone doesn't say: the level that is needed, and which friends it is about.</summary>
    string? Details(ChaosRejection rejection, string[] invited)
    {
        return rejection switch
        {
            ChaosRejection.LevelTooLow => $"Hỗn Độn Hư Không mở từ cấp {Rules.MinLevel}.",
            ChaosRejection.FriendLevelTooLow => $"{Those(IsTooYoung)} chưa đủ cấp {Rules.MinLevel} — chọn bạn khác.",
            ChaosRejection.FriendInviteFull => $"{Those(HasHadEnough)} đã nhận đủ lượt mời hôm nay — chọn bạn khác.",
            _ => null,
        };

        // A refused invitation has changed no tallies, so the same tests pick out the friends who
        // caused it. Names without a character are left out.
        string Those(Predicate<CharacterData> which) =>
            string.Join(", ", invited.Where(name => World.Characters.ByName(name) is { } friend && which(friend)));
    }

    bool IsTooYoung(CharacterData friend) => friend.Level < Rules.MinLevel;

    bool HasHadEnough(CharacterData friend) => friend.Today.Of(Received) >= Rules.InviteReceiveMax;

    public override void Enter(Player player) => SendState(player);

    /// <summary>Turns that wait make the client's button glow.</summary>
    public void SendState(Player player) =>
        Send(player, ChaosRejection.None, fresh: player.Level >= Rules.MinLevel && TurnsLeft(player) > 0);

    /// <summary>The void opens to whoever grows up to its level.</summary>
    public void Reached(Player player, int before)
    {
        // With a MinLevel of 15, going from 14 to 16 sends the state, and going from 15 to 16
        // doesn't.
        if (before < Rules.MinLevel && player.Level >= Rules.MinLevel) SendState(player);
    }

    int TurnsOf(Player player) => Rules.TurnsFor(player.VipLevel) + player.Data.Today.Of(Bought);

    /// <summary>What the last search of today has found.</summary>
    static ItemStack? LastFind(Player player) => player.Data.Today.Of(Searches) > 0 ? player.Data.ChaosFind : null;

    /// <summary>
    /// Search compares this with zero, so it mustn't go below: a total of 5 after 6 searches gives
    /// 0.
    /// </summary>
    int TurnsLeft(Player player) => Math.Max(0, TurnsOf(player) - player.Data.Today.Of(Searches));

    ChaosRejection Search(Player player, bool gems)
    {
        if (TurnsLeft(player) == 0) return ChaosRejection.NoTurns;
        // Only a look at the balance; the gems are taken further down, once something has been
        // found, so a failed draw costs neither gems nor a turn.
        if (gems && player.Data.Gems < Rules.GemCost) return ChaosRejection.NotEnoughGems;
        if (Find(gems) is not { } found) return ChaosRejection.Failed;
        Keep(player, found);
        if (gems) player.TrySpendGems(Rules.GemCost);
        // LastFind shows ChaosFind only while this tally is above zero. Clearing ChaosShared along
        // with the new find opens it for one invitation.
        player.Data.Today.Add(Searches);
        (player.Data.ChaosFind, player.Data.ChaosShared) = (found, false);
        return ChaosRejection.None;
    }

    /// <summary>Fragments go into the book of pets, everything else into the bag.</summary>
    void Keep(Player player, ItemStack found)
    {
        if (World.Content.GoodsOf(found)?.Use?.Pet is not { Kind: PetGoodsKind.Fragment } fragment)
        {
            World.Mail.Hand(player, Title, [found]);
            return;
        }

        player.Pets.AddFragments(fragment.FragmentSpecies, found.Quantity);
        World.Pets.SendState(player);
    }

    /// <summary>A find is a piece of pet goods: fragments, an egg or gear, drawn by the weights of the content.</summary>
    ItemStack? Find(bool gems)
    {
        // With weights of 70, 20 and 10 the roll is 0 to 99: below 70 gives fragments, 70 to 89 an
        // egg, and 90 or more gear.
        var roll = World.Random.Next(Rules.FragmentWeight + Rules.PetWeight + Rules.EquipWeight);
        var kind = roll < Rules.FragmentWeight ? PetGoodsKind.Fragment
            : roll < Rules.FragmentWeight + Rules.PetWeight ? PetGoodsKind.Egg
            : PetGoodsKind.Equip;
        var quality = DrawQuality(kind == PetGoodsKind.Egg ? Rules.PetQualityWeights : Rules.QualityWeights, gems);
        var candidates = World.Content.Goods.All.Where(goods => goods.Use?.Pet?.Kind == kind).ToList();
        // Level is narrowed before quality, so if no piece has both, the drawn level wins and the
        // quality gives way.
        if (kind == PetGoodsKind.Equip && Rules.EquipLevels.Count > 0)
        {
            var level = WeightedDraw.Pick(Rules.EquipLevels, entry => entry.Weight, World.Random.NextDouble()).Level;
            Prefer(goods => goods.Use!.Pet!.Level == level);
        }

        Prefer(goods => QualityOf(goods) == quality);
        // Prefer never empties the list, so this happens only when the content has no goods of the
        // drawn kind.
        if (candidates.Count == 0) return null;
        var found = candidates[World.Random.Next(candidates.Count)];
        // The upper bound of Next is exclusive, hence the + 1 that lets FragmentMax itself be
        // drawn.
        return World.Content.Make(
            found.Key, kind == PetGoodsKind.Fragment ? World.Random.Next(Rules.FragmentMin, Rules.FragmentMax + 1) : 1);

        // A wish, not a condition: of 12 pieces with 3 that fit, those 3 remain, but if none fits
        // all 12 stay.
        void Prefer(Predicate<GoodsDefinition> fits)
        {
            if (candidates.FindAll(fits) is { Count: > 0 } fitting) candidates = fitting;
        }
    }

    /// <summary>
    /// Goods passed in must have a pet use, as the candidates in Find do. A fragment takes the
    /// quality of its species; if that is unknown, its look decides, and then the goods' own
    /// quality.
    /// </summary>
    string QualityOf(GoodsDefinition goods)
    {
        var use = goods.Use!.Pet!;
        return use.Kind switch
        {
            PetGoodsKind.Egg => use.EggQuality,
            PetGoodsKind.Fragment when World.Content.Pets.TryGetSpecies(use.FragmentSpecies, out var species) => species.Quality,
            _ => use.Look.Length > 0 ? use.Look : goods.Quality.Key,
        };
    }

    string DrawQuality(IReadOnlyDictionary<string, int> weights, bool gems)
    {
        return weights.Count == 0 ? "" : WeightedDraw.Pick([.. weights], Weight, World.Random.NextDouble()).Key;

        // Gems raise the gold weight alone. With gold at 10, the rest at 90 and a factor of 3, its
        // chance goes from 10 in 100 to 30 in 120.
        double Weight(KeyValuePair<string, int> quality) =>
            quality.Value * (gems && quality.Key == GoodsPetUse.GoldLook ? Rules.GemGoldFactor : 1);
    }

    ChaosRejection Buy(Player player)
    {
        // The price depends on how many turns were bought today, and a price of 0 means that no
        // more are for sale.
        var price = Rules.BuyPrice(player.Data.Today.Of(Bought));
        if (price == 0) return ChaosRejection.MaxBought;
        if (!player.TrySpendGems(price)) return ChaosRejection.NotEnoughGems;
        player.Data.Today.Add(Bought);
        return ChaosRejection.None;
    }

    /// <summary>Friends get the same find by mail, once for each search.</summary>
    ChaosRejection Invite(Player player, string[] names, out int invited)
    {
        invited = 0;
        if (LastFind(player) is not { } find || player.Data.ChaosShared) return ChaosRejection.NothingToInvite;
        if (names.Length > Rules.InviteMax) return ChaosRejection.TooMany;
        var friends = names.Distinct().Where(player.Data.Friends.Contains).Select(World.Characters.ByName).OfType<CharacterData>().ToList();
        // One bad name refuses the whole invitation. The count is held against the names as sent,
        // so the same friend named twice leaves 1 of 2 and is refused too.
        if (friends.Count == 0 || friends.Count < names.Length) return ChaosRejection.NotFriends;
        if (friends.Exists(IsTooYoung)) return ChaosRejection.FriendLevelTooLow;
        if (friends.Exists(HasHadEnough)) return ChaosRejection.FriendInviteFull;
        // All checks are over by now, so no refusal can come after some friends have already had
        // their mail.
        foreach (var friend in friends)
        {
            friend.Today.Add(Received);
            World.Mail.Deliver(
                friend, MailKind.Reward, Title, $"{player.Name} mời bạn cùng thu thập.", 0, 0, find.Copy(find.Quantity));
        }

        player.Data.ChaosShared = true;
        invited = friends.Count;
        return ChaosRejection.None;
    }

    /// <summary>
    /// The find travels as lists of no or one entry, and CanInvite follows the same two conditions
    /// that Invite checks first.
    /// </summary>
    void Send(Player player, ChaosRejection rejection, int invited = 0, bool fresh = false)
    {
        var bought = player.Data.Today.Of(Bought);
        ItemStack[] finds = LastFind(player) is { } find ? [find] : [];
        player.Send(new ChaosStatePacket
        {
            Rejection = rejection,
            TurnsLeft = (byte)Math.Min(TurnsLeft(player), byte.MaxValue),
            TurnsTotal = (byte)Math.Min(TurnsOf(player), byte.MaxValue),
            Bought = (byte)bought,
            MaxBought = (byte)Math.Min(Rules.MaxBought, byte.MaxValue),
            NextBuyPrice = Rules.BuyPrice(bought),
            GemCost = Rules.GemCost,
            Fresh = fresh,
            CanInvite = finds.Length > 0 && !player.Data.ChaosShared,
            InviteMax = (byte)Rules.InviteMax,
            Invited = (byte)invited,
            RewardGoods = [.. finds.Select(item => item.Id)],
            RewardCounts = [.. finds.Select(item => (ushort)item.Quantity)],
        });
    }
}
