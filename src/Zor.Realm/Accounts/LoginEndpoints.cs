/*
 * Takes a player from a name and password to a ticket for the game server. Register and login both
 * answer with a login token; enter takes that token, checks the server, the character and the free
 * places, and answers with a short-lived ticket, the game's address and a session key. The rate
 * limits live in memory for as long as the mapped app, so a restart begins them afresh.
 */
using System.Collections.Concurrent;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Registration, login, the server list and the way into a game server.</summary>
static class LoginEndpoints
{
    const int TicketSeconds = 60;
    const int LoginsPerMinute = 10;

    public static void Map(WebApplication app, RealmState realm)
    {
        // One limit for the whole realm, not one per caller. It is taken after the name and
        // password pass their rules but before the name is known to be free, so a taken name uses
        // up an attempt as well.
        var registrations = new RateLimit(realm.Options.MaxRegistrationsPerHour, TimeSpan.FromHours(1));

        // For each account, so that nobody gets far by guessing its password; unknown names share one.
        var logins = new ConcurrentDictionary<long, RateLimit>();

        app.MapPost("/auth/register", (LoginRequestDto body) =>
        {
            var name = AccountRules.Normalize(body.Username);
            if ((AccountRules.UsernameProblem(name) ?? AccountRules.PasswordProblem(body.Password)) is { } problem)
                return AccountService.Refuse(StatusCodes.Status400BadRequest, problem);
            if (!registrations.TryTake())
                return AccountService.Refuse(StatusCodes.Status429TooManyRequests, "too_many_registrations");
            return realm.Accounts.Register(name, body.Password) is { } account
                ? Results.Json(realm.Accounts.IssueToken(account, remember: false), AccountJson.Options)
                : AccountService.Refuse(StatusCodes.Status409Conflict, "username_taken");
        });

        app.MapPost("/auth/login", (LoginRequestDto body) =>
        {
            var name = AccountRules.Normalize(body.Username);
            if ((AccountRules.UsernameProblem(name) ?? AccountRules.PasswordProblem(body.Password)) is { } problem)
                return AccountService.Refuse(StatusCodes.Status400BadRequest, problem);
            var account = realm.Accounts.Find(name);
            // Unknown names use key 0, which no account can have because Register treats id 0 as a
            // conflict. The attempt is taken before the password is checked, so correct logins
            // count too: after ten within the limit's minute, even the right password can get
            // "rate_limited".
            if (!logins.GetOrAdd(account?.Id ?? 0, _ => new RateLimit(LoginsPerMinute, TimeSpan.FromMinutes(1))).TryTake())
                return AccountService.Refuse(StatusCodes.Status429TooManyRequests, "rate_limited");
            // A null account is passed on deliberately: the password is hashed all the same and
            // the result is false, so both cases give the same answer.
            if (!AccountStore.IsPasswordOf(account, body.Password))
                return AccountService.Refuse(StatusCodes.Status401Unauthorized, "invalid_credentials");
            // Comes after the password check, so only someone who knows the password learns of the
            // ban.
            if (account.Banned) return AccountService.Refuse(StatusCodes.Status403Forbidden, "banned");
            realm.Game.LockBag(account.Id);
            return Results.Json(realm.Accounts.IssueToken(account, body.Remember), AccountJson.Options);
        });

        app.MapGet("/servers", () => Results.Json(
            new ServerListDto
            {
                Servers =
                [
                    new ServerSummaryDto(
                        realm.Options.ServerId,
                        realm.Options.ServerName,
                        realm.Options.Region,
                        "online",
                        realm.Game.PlayerCount,
                        realm.Options.MaxPlayers),
                ],
            },
            AccountJson.Options));

        app.MapPost("/auth/enter", async (HttpRequest request, EnterRequestDto body) =>
        {
            if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
            if (body.ServerId != realm.Options.ServerId)
                return AccountService.Refuse(StatusCodes.Status404NotFound, "unknown_server");
            var character = await CharacterEndpoints.SummaryOf(realm, account, body.ServerId);
            // Having no character is a normal answer, not a refusal: the client is told to create
            // one first.
            if (character == null)
                return Results.Json(new EnterResponseDto(EnterResponseDto.NeedCharacter), AccountJson.Options);
            // A character already online may enter a full server, since it holds a place already.
            // With 100 places and 100 players, a newcomer gets "server_full" but a player coming
            // back after a lost line gets a ticket.
            if (realm.Game.PlayerCount >= realm.Options.MaxPlayers && !realm.Game.IsOnline(character.CharacterId))
                return AccountService.Refuse(StatusCodes.Status503ServiceUnavailable, "server_full");

            // The encoded ticket and the session key both come from this one ticket and
            // TicketSecret, so they belong together and must be sent as a pair.
            var ticket = GameTicket.Create(account.Id, character.CharacterId, body.ServerId, TicketSeconds);
            return Results.Json(
                new EnterResponseDto(
                    "ok",
                    character,
                    new TicketResponseDto(
                        ticket.Encode(realm.TicketSecret),
                        body.ServerId,
                        realm.Options.ServerName,
                        $"127.0.0.1:{realm.Game.Port}",
                        ticket.ExpiresUnix,
                        Convert.ToBase64String(SessionKey.Derive(realm.TicketSecret, ticket)))),
                AccountJson.Options);
        });
    }
}
