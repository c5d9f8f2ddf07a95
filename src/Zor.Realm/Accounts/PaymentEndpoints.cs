using System.Security.Cryptography;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using QRCoder;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Top-up orders, the first top-up gift and VIP. No money moves here: every order counts as paid after a few seconds.</summary>
static class PaymentEndpoints
{
    const int OrderSeconds = 900;
    const int MaxOpenOrders = 5;
    static readonly TimeSpan PaidAfter = TimeSpan.FromSeconds(8);

    static readonly TopUpPackDto[] Packs =
    [
        new("goi10", 10_000, 100), new("goi20", 20_000, 210), new("goi50", 50_000, 550),
        new("goi100", 100_000, 1_150), new("goi200", 200_000, 2_400), new("goi500", 500_000, 6_250),
    ];

    sealed record Order(string PayCode, long AccountId, long CharacterId, TopUpPackDto Pack, DateTime At)
    {
        public bool Delivered { get; set; }
    }

    public static void Map(WebApplication app, RealmState realm)
    {
        var orders = new List<Order>();

        app.MapGet("/payments/packs", (HttpRequest request) =>
            AccountService.TryAccount(realm, request, out _, out var refusal)
                ? Json(new TopUpPackListDto { Enabled = true, Items = Packs })
                : refusal);

        app.MapPost("/payments/orders", (HttpRequest request, CreateTopUpOrderRequestDto body) =>
        {
            if (!TryCharacter(realm, request, body.ServerId, out var account, out var character, out var refusal))
                return refusal;
            if (Packs.FirstOrDefault(pack => pack.Key == body.PackKey) is not { } pack)
                return AccountService.Refuse(StatusCodes.Status400BadRequest, "unknown_pack");
            lock (orders)
            {
                if (orders.Count(order => order.AccountId == account.Id && !order.Delivered && SecondsLeft(order) > 0) >= MaxOpenOrders)
                    return AccountService.Refuse(StatusCodes.Status429TooManyRequests, "too_many_open");
                var order = new Order(
                    "ZOR" + RandomNumberGenerator.GetInt32(100_000, 1_000_000), account.Id, character.Id, pack, DateTime.UtcNow);
                orders.Add(order);
                _ = DeliverLater(realm, account, order);
                return Json(Describe(order, request, realm.Options.Switches.HoldOrders));
            }
        });

        app.MapGet("/payments/orders/{payCode}", (HttpRequest request, string payCode) =>
        {
            if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
            lock (orders)
            {
                if (orders.Find(order => order.PayCode == payCode && order.AccountId == account.Id) is not { } order)
                    return AccountService.Refuse(StatusCodes.Status404NotFound, "not_found");
                return Json(Describe(order, request, realm.Options.Switches.HoldOrders));
            }
        });

        app.MapGet("/payments/orders", (HttpRequest request, int? days) =>
        {
            if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
            var since = DateTime.UtcNow.AddDays(-Math.Clamp(days ?? 30, 1, 365));
            lock (orders)
                return Json(new TopUpOrderListDto
                {
                    Items =
                    [
                        .. orders.Where(order => order.AccountId == account.Id && order.At >= since)
                            .Select(order => Describe(order, request, realm.Options.Switches.HoldOrders)),
                    ],
                });
        });

        // The picture is fetched without a token; the pay code in it is all that it tells.
        app.MapGet("/payments/qr/{payCode}.png", (string payCode) =>
        {
            using var data = QRCodeGenerator.GenerateQrCode(payCode, QRCodeGenerator.ECCLevel.M);
            return Results.Bytes(new PngByteQRCode(data).GetGraphic(8), "image/png");
        });

        app.MapGet("/first-topup", (HttpRequest request, string? serverId) =>
            TryCharacter(realm, request, serverId, out var account, out _, out var refusal)
                ? Json(VipFeature.FirstTopUp with { Granted = account.FirstTopUpGranted })
                : refusal);

        app.MapGet("/vip", (HttpRequest request, string? serverId) =>
            TryCharacter(realm, request, serverId, out var account, out _, out var refusal) ? Json(VipOf(account)) : refusal);
    }

    /// <summary>The gems come even when the player has closed the window.</summary>
    static async Task DeliverLater(RealmState realm, Account account, Order order)
    {
        await Task.Delay(PaidAfter);
        if (realm.Options.Switches.HoldOrders) return;
        order.Delivered = true;
        var first = !account.FirstTopUpGranted && order.Pack.AmountVnd >= VipFeature.FirstTopUp.MinVnd;
        realm.Accounts.Update(account, each =>
        {
            each.VipPoints += order.Pack.Gems;
            each.FirstTopUpGranted |= first;
        });
        if (realm.Characters.ById(order.CharacterId) is { } character) realm.Game.TopUp(character, order.Pack, first);
    }

    static int SecondsLeft(Order order) => Math.Max(0, OrderSeconds - (int)(DateTime.UtcNow - order.At).TotalSeconds);

    static TopUpOrderDto Describe(Order order, HttpRequest request, bool held)
    {
        var left = SecondsLeft(order);
        return new TopUpOrderDto(
            order.PayCode,
            order.Pack.Key,
            order.Pack.AmountVnd,
            order.Pack.Gems,
            order.Delivered ? "delivered" : left == 0 ? "expired" : held ? "on_hold" : "pending",
            left,
            "Ngân hàng Luyện Tập",
            "THU",
            "0000 0000 0000",
            "TIEN KHONG THAT",
            $"{request.Scheme}://{request.Host}/payments/qr/{order.PayCode}.png");
    }

    static VipDto VipOf(Account account)
    {
        var level = VipFeature.LevelOf(account.VipPoints);
        return new VipDto
        {
            Level = level,
            Points = account.VipPoints,
            NextPoints = level < VipPerks.MaxLevel ? VipFeature.Thresholds[level] : 0,
            MaxLevel = VipPerks.MaxLevel,
            Levels =
            [
                .. Enumerable.Range(1, VipPerks.MaxLevel).Select(each => VipFeature.RewardOf(each) with { Granted = account.VipRewardsSent >= each }),
            ],
        };
    }

    static bool TryCharacter(
        RealmState realm,
        HttpRequest request,
        string? serverId,
        out Account account,
        out CharacterData character,
        out IResult refusal)
    {
        character = null!;
        if (!AccountService.TryAccount(realm, request, out account!, out refusal!)) return false;
        if (string.IsNullOrEmpty(serverId))
            refusal = AccountService.Refuse(StatusCodes.Status400BadRequest, "missing_server");
        else if (realm.Characters.OfAccount(account.Id, serverId) is { } found) character = found;
        else refusal = AccountService.Refuse(StatusCodes.Status404NotFound, "no_character");
        return character != null;
    }

    static IResult Json(object body) => Results.Json(body, AccountJson.Options);
}
