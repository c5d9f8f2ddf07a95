using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Making and listing characters: one for each account on a server.</summary>
static class CharacterEndpoints
{
    public static void Map(WebApplication app, RealmState realm)
    {
        app.MapPost("/characters", (HttpRequest request, CreateCharacterRequestDto body) =>
        {
            if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
            if (body.ServerId != realm.Options.ServerId)
                return AccountService.Refuse(StatusCodes.Status404NotFound, "unknown_server");

            var roles = realm.Content.Roles;
            var name = CharacterNameRules.Normalize(body.Name);
            var sex = SexNames.Parse(body.SexKey);
            var problem = !CharacterNameRules.IsValid(name) || !realm.Content.Filter.IsCleanName(name) ? "invalid_name"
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
            realm.Game.PrepareNewCharacter(character);
            return realm.Characters.Add(character) is { } taken
                ? AccountService.Refuse(StatusCodes.Status409Conflict, taken)
                : Results.Json(Summary(realm, character), AccountJson.Options);
        });

        app.MapGet("/characters", (HttpRequest request, string? serverId) =>
        {
            if (!AccountService.TryAccount(realm, request, out var account, out var refusal)) return refusal;
            var character = realm.Characters.OfAccount(account.Id, serverId ?? realm.Options.ServerId);
            CharacterSummaryDto[] items = character == null ? [] : [Summary(realm, character)];
            return Results.Json(items, AccountJson.Options);
        });
    }

    public static CharacterSummaryDto Summary(RealmState realm, CharacterData character)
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

    static string NameOf<T>(IdTable<T> table, string key)
        where T : struct => table.TryByKey(key, out var entry) ? entry.DisplayName : "";
}
