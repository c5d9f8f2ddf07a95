/*
 * Serves manifests, configuration files and packs by asking realm.Files for each, and answers 404
 * "not_found" whenever it returns null.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Zor.Realm;

/// <summary>The downloads: configuration files and art packs with their manifests. Packs are the same on every platform.</summary>
static class ContentEndpoints
{
    const string Json = "application/json; charset=utf-8";

    public static void Map(WebApplication app, RealmState realm)
    {
        var files = realm.Files;
        var switches = realm.Options.Switches;

        // WrongHashOf is handed to both manifest calls on each request, so this switch can affect
        // what the manifests say but is not passed to the downloads below.
        app.MapGet("/config/manifest", () => Text(files.ConfigManifest(switches.WrongHashOf)));
        app.MapGet("/assets/manifest", () => Text(files.PackManifest(switches.WrongHashOf)));
        app.MapGet("/config/{name}", (string name) =>
            files.Config(name) is { } bytes ? Results.Bytes(bytes, Json) : NotFound());
        // Packs are sent from a path on disk, whereas configuration files come as bytes.
        app.MapGet("/assets/{name}", (string name) =>
            files.PackPath(name) is { } path ? Results.File(path, "application/zip") : NotFound());
    }

    static IResult Text(string? manifest) => manifest == null ? NotFound() : Results.Text(manifest, Json);

    static IResult NotFound() => AccountService.Refuse(StatusCodes.Status404NotFound, "not_found");
}
