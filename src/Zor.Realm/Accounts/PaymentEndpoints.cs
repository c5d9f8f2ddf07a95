/*
 * Serves the web side of buying gems: the pack list, orders and their states, the QR picture with
 * a pay code, the first top-up gift and the VIP table. Map registers the routes at start. Handlers
 * that need game state pass a function to realm.Game.Ask, so purses and orders are read and
 * changed inside the world and not on the request's own thread. InWorld adds the search for the
 * caller's character on the named server; the other account routes go by the account alone.
 * Describe and VipOf turn the world's records into replies.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using QRCoder;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Top-up orders, the first top-up gift and VIP, as the world has them.</summary>
static class PaymentEndpoints
{
    public static void Map(WebApplication app, RealmState realm)
    {
        app.MapGet("/payments/packs", (HttpRequest request) =>
            AccountService.TryAccount(realm, request, out _, out var refusal)
                ? Json(new TopUpPackListDto { Enabled = true, Items = TopUpFeature.Packs })
                : refusal);

        app.MapPost("/payments/orders", async (HttpRequest request, CreateTopUpOrderRequestDto body) =>
        {
            // Set inside the world's function and read after it, because the steps below need to
            // know whether an order was made. It stays null on each refusal.
            TopUpOrder? order = null;
            // The pack is checked before an order is asked for, so an unknown key gives 400 and
            // adds nothing. Order answers null when it makes none, which becomes 429.
            var reply = await InWorld(realm, request, body.ServerId, (world, character) =>
                TopUpFeature.Packs.FirstOrDefault(pack => pack.Key == body.PackKey) is not { } pack
                    ? AccountService.Refuse(StatusCodes.Status400BadRequest, "unknown_pack")
                : (order = world.TopUps.Order(character, pack)) == null
                    ? AccountService.Refuse(StatusCodes.Status429TooManyRequests, "too_many_open")
                : Json(Describe(order, request, world)));
            // The reply is held back until the save is known. If it failed, the new order is
            // withdrawn, and the caller hears of the failure only when Withdraw answers true;
            // otherwise the first reply stands.
            var saved = await realm.Game.Saved();
            // Who pays for an order that a restart forgets would get nothing.
            return saved || order == null || !await realm.Game.Ask(world => world.TopUps.Withdraw(order))
                ? reply
                : AccountService.RefuseUnsaved();
        });

        // Only the caller's own purse is searched, so the pay code of another account gives the
        // same 404 as one that does not exist.
        app.MapGet("/payments/orders/{payCode}", async (HttpRequest request, string payCode) =>
            AccountService.TryAccount(realm, request, out var account, out var refusal)
                ? await realm.Game.Ask(world => world.Purses.Of(account.Id).Orders.Find(order => order.PayCode == payCode) is { } order
                    ? Json(Describe(order, request, world))
                    : AccountService.Refuse(StatusCodes.Status404NotFound, "not_found"))
                : refusal);

        app.MapGet("/payments/orders", async (HttpRequest request, int? days) =>
        {
            if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
            // A span back from this moment, not from midnight. No value means 30 days, 0 or less
            // becomes 1, and 1000 becomes 365, which also keeps AddDays within the dates it can
            // handle.
            var since = DateTime.UtcNow.AddDays(-Math.Clamp(days ?? 30, 1, 365));
            return await realm.Game.Ask(world => Json(new TopUpOrderListDto
            {
                Items = [.. world.Purses.Of(account.Id).Orders.Where(order => order.At >= since).Select(order => Describe(order, request, world))],
            }));
        });

        // The picture is fetched without a token; the pay code in it is all that it tells.
        app.MapGet("/payments/qr/{payCode}.png", async (string payCode) =>
        {
            // Asked at each fetch, so the picture is gone as soon as the order is no longer open.
            if (!await realm.Game.Ask(world => world.TopUps.IsOpen(payCode)))
                return AccountService.Refuse(StatusCodes.Status404NotFound, "not_found");
            using var data = QRCodeGenerator.GenerateQrCode(payCode, QRCodeGenerator.ECCLevel.M);
            return Results.Bytes(new PngByteQRCode(data).GetGraphic(8), "image/png");
        });

        // The gift is one shared record; "with" makes a copy, so the flag of one account does not
        // show up for another. Purses.Of adds an empty purse for an account that has none yet.
        app.MapGet("/first-topup", (HttpRequest request, string? serverId) => InWorld(realm, request, serverId, (world, character) =>
            Json(TopUpFeature.FirstTopUp with { Granted = world.Purses.Of(character.AccountId).FirstTopUpGranted })));

        app.MapGet("/vip", (HttpRequest request, string? serverId) => InWorld(realm, request, serverId, (world, character) =>
            Json(VipOf(world.Purses.Of(character.AccountId)))));
    }

    static TopUpOrderDto Describe(TopUpOrder order, HttpRequest request, GameWorld world)
    {
        // Taken once, so that the state and the countdown in one reply agree. Delivered is tested
        // first: a paid order with 0 seconds left is "delivered", not "expired". "on_hold" can
        // only show while time is left.
        var left = TopUpFeature.SecondsLeft(order);
        return new TopUpOrderDto(
            order.PayCode,
            order.PackKey,
            order.AmountVnd,
            order.Gems,
            order.Delivered ? "delivered" : left == 0 ? "expired" : world.Options.Switches.HoldOrders ? "on_hold" : "pending",
            left,
            "Ngân hàng Luyện Tập",
            "THU",
            "0000 0000 0000",
            "TIEN KHONG THAT",
            $"{request.Scheme}://{request.Host}/payments/qr/{order.PayCode}.png");
    }

    static VipDto VipOf(Purse purse)
    {
        // Thresholds counts from 0, so the entry at the present level belongs to the next one: at
        // level 2, Thresholds[2] is what level 3 needs. At the top level 0 is sent instead of
        // reading further. VipRewardsSent is a count from level 1 up, so 2 marks levels 1 and 2 as
        // granted.
        var level = VipFeature.LevelOf(purse.VipPoints);
        return new VipDto
        {
            Level = level,
            Points = purse.VipPoints,
            NextPoints = level < VipPerks.MaxLevel ? VipFeature.Thresholds[level] : 0,
            MaxLevel = VipPerks.MaxLevel,
            Levels =
            [
                .. Enumerable.Range(1, VipPerks.MaxLevel).Select(each => VipFeature.RewardOf(each) with { Granted = purse.VipRewardsSent >= each }),
            ],
        };
    }

    /// <summary>Answers on the world's thread, for the account's character on that server.</summary>
    static async Task<IResult> InWorld(
        RealmState realm, HttpRequest request, string? serverId, Func<GameWorld, CharacterData, IResult> answer)
    {
        if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
        if (string.IsNullOrEmpty(serverId)) return AccountService.Refuse(StatusCodes.Status400BadRequest, "missing_server");
        // Search and answer share one Ask, so the answer gets the character as it was just found.
        return await realm.Game.Ask(world => world.Characters.OfAccount(account.Id, serverId) is { } character
            ? answer(world, character)
            : AccountService.Refuse(StatusCodes.Status404NotFound, "no_character"));
    }

    static IResult Json(object body) => Results.Json(body, AccountJson.Options);
}
