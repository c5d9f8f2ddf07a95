/*
 * Takes orders for gem packs and pays them out by mail. Order puts a new order both in the
 * account's purse, which keeps the history, and in _open, which is the work list of Tick. Once an
 * order is old enough, Tick takes it off _open and hands it to Deliver, which adds the VIP points
 * and sends the gems and whatever bonuses they bring. Withdraw only succeeds while the order is
 * still in _open. Register adds no handlers, so orders come in through direct calls.
 */
using System.Security.Cryptography;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Orders of gems, and all that comes with them by mail. No money moves here: every order counts as paid after a few seconds.</summary>
sealed class TopUpFeature : Feature
{
    /// <summary>
    /// Past this age an order no longer counts towards MaxOpenOrders.
    /// </summary>
    const int OrderSeconds = 900;
    const int MaxOpenOrders = 5;
    const int OrdersKept = 100;
    static readonly TimeSpan PaidAfter = TimeSpan.FromSeconds(8);

    public static readonly TopUpPackDto[] Packs =
    [
        new("goi10", 10_000, 100), new("goi20", 20_000, 210), new("goi50", 50_000, 550),
        new("goi100", 100_000, 1_150), new("goi200", 200_000, 2_400), new("goi500", 500_000, 6_250),
    ];

    public static readonly FirstTopUpDto FirstTopUp = new()
    {
        Enabled = true,
        MinVnd = 10_000,
        Gold = 20_000,
        Gems = 50,
        Items = [new("RuongTanThu", 1), new("RuongGiapTanThu", 1), new("TheBachMa7", 1)],
    };

    /// <summary>Orders to be paid out, with their accounts.</summary>
    readonly List<(long Account, TopUpOrder Order)> _open;

    /// <summary>
    /// Undelivered orders are picked up again from the purses. Their age runs from At, so one that
    /// is already older than PaidAfter is due at the first Tick that isn't held back.
    /// </summary>
    public TopUpFeature(GameWorld world)
        : base(world) =>
        _open =
        [
            .. World.Purses.Read(purse => purse.Orders.Where(order => !order.Delivered).Select(order => (purse.Id, order)))
                .SelectMany(orders => orders),
        ];

    public override void Register(Handlers on)
    {
    }

    /// <summary>
    /// The cast drops fractions: after 100.9 seconds 100 are subtracted and 800 are left. From 900
    /// seconds on the result stays 0.
    /// </summary>
    public static int SecondsLeft(TopUpOrder order) => Math.Max(0, OrderSeconds - (int)(DateTime.UtcNow - order.At).TotalSeconds);

    /// <summary>Null when too many orders of the account wait for their money.</summary>
    public TopUpOrder? Order(CharacterData character, TopUpPackDto pack)
    {
        if (_open.Count(open => open.Account == character.AccountId && SecondsLeft(open.Order) > 0) >= MaxOpenOrders) return null;
        var order = new TopUpOrder
        {
            PayCode = "ZOR" + RandomNumberGenerator.GetInt32(100_000, 1_000_000),
            CharacterId = character.Id,
            PackKey = pack.Key,
            AmountVnd = pack.AmountVnd,
            Gems = pack.Gems,
            At = DateTime.UtcNow,
        };
        var orders = World.Purses.Of(character.AccountId).Orders;
        orders.Add(order);
        // This shortens the purse's history only; _open has its own entry for an order that still
        // waits.
        if (orders.Count > OrdersKept) orders.RemoveAt(0);
        _open.Add((character.AccountId, order));
        return order;
    }

    /// <returns>False when it has been paid out already.</returns>
    public bool Withdraw(TopUpOrder order)
    {
        var at = _open.FindIndex(open => open.Order == order);
        if (at < 0) return false;
        World.Purses.Of(_open[at].Account).Orders.Remove(order);
        _open.RemoveAt(at);
        return true;
    }

    public bool IsOpen(string payCode) => _open.Exists(open => open.Order.PayCode == payCode);

    /// <summary>The gems come even when the player has closed the window.</summary>
    public override void Tick(double now)
    {
        if (_open.Count == 0 || World.Options.Switches.HoldOrders) return;
        // FindAll returns a list of its own, so entries can be removed from _open inside the loop.
        foreach (var (account, order) in _open.FindAll(open => DateTime.UtcNow - open.Order.At >= PaidAfter))
        {
            _open.Remove((account, order));
            if (World.Characters.ById(order.CharacterId) is { } character) Deliver(World.Purses.Of(account), order, character);
        }
    }

    void Deliver(Purse purse, TopUpOrder order, CharacterData character)
    {
        // The constructor skips delivered orders, so this mark keeps the order from being paid
        // again after a new start.
        order.Delivered = true;
        // Only the gems of the pack count here, not those from bonus mails. It has to come before
        // the loop over the VIP rewards, which reads the new total.
        purse.VipPoints += order.Gems;
        Send("Nạp ngọc", "Cảm ơn thiếu hiệp! Ngọc đã nạp ở trong thư này.", 0, order.Gems);
        if (!purse.FirstTopUpGranted && order.AmountVnd >= FirstTopUp.MinVnd)
        {
            purse.FirstTopUpGranted = true;
            Send(
                "Quà nạp đầu", "Món quà cho lần nạp đầu tiên.", FirstTopUp.Gold, FirstTopUp.Gems,
                [.. FirstTopUp.Items.Select(item => World.Content.Make(item.Key, item.Count))]);
        }

        foreach (var (title, body, gold, gems) in TopUpEvents.Count(purse, order.AmountVnd, DateTime.Now)) Send(title, body, gold, gems);
        // One order can pass several levels, and each gets its own mail. With no points before, a
        // pack of 1,150 gems passes 100, 500 and 1,000, so the rewards of levels 1, 2 and 3 go
        // out. The counter in the purse keeps a level from being rewarded twice.
        while (purse.VipRewardsSent < VipFeature.LevelOf(purse.VipPoints))
        {
            var reward = VipFeature.RewardOf(++purse.VipRewardsSent);
            Send(
                $"Quà VIP {reward.Level}", $"Chúc mừng đạt VIP {reward.Level}!", reward.Gold, reward.Gems,
                [.. reward.Items.Select(item => World.Content.Make(item.Key, item.Count))]);
        }

        // The mail needs only the character's data, but the level shown in the game has to be
        // refreshed for a player who is there.
        if (World.PlayerOf(character.Id) is { } player)
        {
            World.Vip.Refresh(player);
            World.Chaos.SendState(player); // Where a higher level has more turns.
        }

        void Send(string title, string body, long gold, long gems, params ItemStack[] items) =>
            World.Mail.Deliver(character, MailKind.Reward, title, body, gold, gems, items);
    }
}
