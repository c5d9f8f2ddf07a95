using Zor.Shared;

namespace Zor.Realm;

/// <summary>The chaos void, where pets, their fragments and their gear are found; so many searches a day.</summary>
sealed class ChaosFeature(GameWorld world) : Feature(world)
{
    const string Searches = "chaos searches";
    const string Bought = "chaos bought";
    const string Received = "chaos received";

    ChaosRules Rules => World.Content.Pets.Chaos;

    public override void Register(Handlers on) => on.On<ChaosIntentPacket>((player, intent) =>
    {
        var rewards = new List<ItemStack>();
        var invited = 0;
        var rejection = !player.Alive ? ChaosRejection.Dead
            : player.Level < Rules.MinLevel ? ChaosRejection.LevelTooLow
            : intent.Action switch
            {
                ChaosAction.Search => Search(player, gems: false, rewards),
                ChaosAction.SearchGems => Search(player, gems: true, rewards),
                ChaosAction.Buy => Buy(player),
                _ => Invite(player, intent.Names, out invited),
            };
        Send(player, rejection, rewards, invited);
    });

    public override void Enter(Player player) => Send(player, ChaosRejection.None, [], 0);

    int TurnsLeft(Player player) => Math.Max(
        0,
        Rules.TurnsFor(player.VipLevel) + player.Data.Today.Of(Bought) + player.Data.Today.Of(Received)
            - player.Data.Today.Of(Searches));

    ChaosRejection Search(Player player, bool gems, List<ItemStack> rewards)
    {
        if (TurnsLeft(player) == 0)
            return ChaosRejection.NoTurns;
        if (gems && player.Data.Gems < Rules.GemCost)
            return ChaosRejection.NotEnoughGems;
        if (Find(player, gems) is not { } found || !player.TryReceive(found))
            return ChaosRejection.Failed;
        if (gems)
            player.TrySpendGems(Rules.GemCost);
        player.Data.Today.Add(Searches);
        player.ChaosFound = true;
        rewards.Add(found);
        return ChaosRejection.None;
    }

    /// <summary>A find is a piece of pet goods: fragments, an egg or gear, drawn by the weights of the content.</summary>
    ItemStack? Find(Player player, bool gems)
    {
        var roll = World.Random.Next(Rules.FragmentWeight + Rules.PetWeight + Rules.EquipWeight);
        var kind = roll < Rules.FragmentWeight ? PetGoodsKind.Fragment
            : roll < Rules.FragmentWeight + Rules.PetWeight ? PetGoodsKind.Egg
            : PetGoodsKind.Equip;
        var quality = DrawQuality(kind == PetGoodsKind.Egg ? Rules.PetQualityWeights : Rules.QualityWeights, gems);
        var candidates = World.Content.Goods.All.Where(goods => goods.Use?.Pet?.Kind == kind).ToList();
        var fitting = candidates.Where(goods => QualityOf(goods) == quality).ToList();
        if (fitting.Count > 0)
            candidates = fitting;
        if (candidates.Count == 0)
            return null;
        var found = candidates[World.Random.Next(candidates.Count)];
        return World.Content.Make(
            found.Key, kind == PetGoodsKind.Fragment ? World.Random.Next(Rules.FragmentMin, Rules.FragmentMax + 1) : 1);
    }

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
        var scaled = weights.Select(entry =>
            (entry.Key, Weight: entry.Value * (gems && entry.Key == GoodsPetUse.GoldLook ? Rules.GemGoldFactor : 1))).ToList();
        var left = World.Random.NextDouble() * scaled.Sum(entry => entry.Weight);
        foreach (var (key, weight) in scaled)
            if ((left -= weight) < 0)
                return key;
        return "";
    }

    ChaosRejection Buy(Player player)
    {
        var price = Rules.BuyPrice(player.Data.Today.Of(Bought));
        if (price == 0)
            return ChaosRejection.MaxBought;
        if (!player.TrySpendGems(price))
            return ChaosRejection.NotEnoughGems;
        player.Data.Today.Add(Bought);
        return ChaosRejection.None;
    }

    /// <summary>Who has found something may give friends a turn each.</summary>
    ChaosRejection Invite(Player player, string[] names, out int invited)
    {
        invited = 0;
        if (!player.ChaosFound)
            return ChaosRejection.NothingToInvite;
        if (names.Length > Rules.InviteMax)
            return ChaosRejection.TooMany;
        foreach (var name in names.Distinct())
        {
            if (!player.Data.Friends.Contains(name))
                return ChaosRejection.NotFriends;
            if (World.PlayerNamed(name) is not { } friend || friend.Data.Today.Of(Received) >= Rules.InviteReceiveMax)
                continue;
            friend.Data.Today.Add(Received);
            invited++;
            Send(friend, ChaosRejection.None, [], 0, fresh: true);
        }
        player.ChaosFound = false;
        return invited > 0 ? ChaosRejection.None : ChaosRejection.FriendInviteFull;
    }

    void Send(Player player, ChaosRejection rejection, List<ItemStack> rewards, int invited, bool fresh = false)
    {
        var bought = player.Data.Today.Of(Bought);
        player.Send(new ChaosStatePacket
        {
            Rejection = rejection,
            TurnsLeft = (byte)TurnsLeft(player),
            TurnsTotal = (byte)(Rules.TurnsFor(player.VipLevel) + bought + player.Data.Today.Of(Received)),
            Bought = (byte)bought,
            MaxBought = (byte)Math.Min(Rules.MaxBought, byte.MaxValue),
            NextBuyPrice = Rules.BuyPrice(bought),
            GemCost = Rules.GemCost,
            Fresh = fresh,
            CanInvite = player.ChaosFound,
            InviteMax = (byte)Rules.InviteMax,
            Invited = (byte)invited,
            RewardGoods = [.. rewards.Select(item => item.Id)],
            RewardCounts = [.. rewards.Select(item => (ushort)item.Quantity)],
        });
    }
}

sealed partial class Player
{
    /// <summary>The last search found something of which friends may have a share.</summary>
    public bool ChaosFound { get; set; }
}
