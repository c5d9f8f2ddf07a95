/*
 * Lets a signed-in account create its character and list it. Both endpoints first resolve the
 * bearer token to an account, then reach the characters through realm.Game.Ask, which hands the
 * callback the world. Creation checks the request, adds the character to the world, waits for the
 * save and takes the character out again if that fails. SummaryOf is shared with the login
 * endpoints, which use it to see whether an account has a character to enter with.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Making and listing characters: one for each account on a server.</summary>
static class CharacterEndpoints
{
    public static void Map(WebApplication app, RealmState realm)
    {
        app.MapPost("/characters", async (HttpRequest request, CreateCharacterRequestDto body) =>
        {
            if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
            if (body.ServerId != realm.Options.ServerId)
                return AccountService.Refuse(StatusCodes.Status404NotFound, "unknown_server");

            var roles = realm.Content.Roles;
            var name = CharacterNameRules.Normalize(body.Name);
            var sex = SexNames.Parse(body.SexKey);
            // The first failed check names the problem, so a bad name is reported even when the
            // faction is unknown too. A hidden base class gets the same answer as one that does
            // not exist. A name the content disallows is refused here with 400 "name_taken", while
            // a refusal from TryAdd below goes out with 409.
            var problem = !CharacterNameRules.IsValid(name) || !CharacterNameRules.IsLegible(name) ? "invalid_name"
                : !realm.Content.AllowsName(name) ? "name_taken"
                : !roles.Factions.TryByKey(body.FactionKey, out _) ? "unknown_faction"
                : !roles.BaseClasses.TryByKey(body.BaseClassKey, out var baseClass) || baseClass.Hidden ? "unknown_base_class"
                : !SexNames.IsValid(sex) ? "unknown_sex"
                : null;
            if (problem != null) return AccountService.Refuse(StatusCodes.Status400BadRequest, problem);

            var character = new CharacterData
            {
                AccountId = account.Id,
                ServerId = body.ServerId,
                Name = name,
                Faction = body.FactionKey,
                BaseClass = body.BaseClassKey,
                Sex = sex,
            };
            // Preparing and adding share one Ask, and the result is null on success or else the
            // code to send as the refusal.
            var taken = await realm.Game.Ask(world =>
            {
                world.PrepareNewCharacter(character);
                return world.Characters.TryAdd(character);
            });
            if (taken != null) return AccountService.Refuse(StatusCodes.Status409Conflict, taken);
            // The character is already in the world at this point, so success is answered only
            // once the save is confirmed. Without the removal below, the player would be told
            // "not_saved" and yet the character would stay in the world.
            if (await realm.Game.Saved()) return Results.Json(Summary(realm, character), AccountJson.Options);
            await realm.Game.Ask(world => world.Characters.Remove(character));
            return AccountService.RefuseUnsaved();
        });

        app.MapGet("/characters", async (HttpRequest request, string? serverId) =>
        {
            if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
            // Without a serverId in the query, this realm's own server is meant.
            var summary = await SummaryOf(realm, account, serverId ?? realm.Options.ServerId);
            CharacterSummaryDto[] items = summary == null ? [] : [summary];
            return Results.Json(items, AccountJson.Options);
        });
    }

    /// <summary>Null when the account has no character there.</summary>
    public static Task<CharacterSummaryDto?> SummaryOf(RealmState realm, Account account, string serverId) => realm.Game.Ask(world =>
        world.Characters.OfAccount(account.Id, serverId) is { } character ? Summary(realm, character) : null);

    static CharacterSummaryDto Summary(RealmState realm, CharacterData character)
    {
        var roles = realm.Content.Roles;
        return new CharacterSummaryDto(
            character.Id,
            character.Name,
            character.Role,
            NameOf(roles.Roles, character.Role),
            character.BaseClass,
            NameOf(roles.BaseClasses, character.BaseClass),
            character.Faction,
            NameOf(roles.Factions, character.Faction),
            SexNames.Key(character.Sex),
            character.Level,
            character.ServerId);
    }

    /// <summary>
    /// A key missing from the table gives an empty display name instead of an error.
    /// </summary>
    static string NameOf<T>(IdTable<T> table, string key)
        where T : struct => table.TryByKey(key, out var entry) ? entry.DisplayName : "";
}
