using System.Diagnostics.CodeAnalysis;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The HTTP side of the realm, on loopback only. Its endpoints stand in one file a subject; this one starts it and holds
/// what they share: refusals and the check of the bearer token.
/// </summary>
sealed class AccountService : IAsyncDisposable
{
    const int MaxBodyBytes = 16 * 1024;

    /// <summary>How long the end waits for requests that are still coming in.</summary>
    static readonly TimeSpan LastCalls = TimeSpan.FromSeconds(1);

    readonly WebApplication _app;

    AccountService(WebApplication app) => _app = app;

    public string Url => _app.Urls.First();

    public static AccountService Start(RealmState realm)
    {
        // The usual builders read settings from the current folder and watch everything below it for changes.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Services.AddRoutingCore();
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = LastCalls);
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Limits.MaxRequestBodySize = MaxBodyBytes);
        builder.WebHost.UseUrls($"http://127.0.0.1:{realm.Options.AccountPort}");
        builder.Services.ConfigureHttpJsonOptions(json =>
        {
            json.SerializerOptions.RespectNullableAnnotations = true;
        });

        builder.Services.AddSingleton<IHostLifetime, OwnersLifetime>();

        var app = builder.Build();
        app.Use((context, next) => Guard(realm, context, next));
        LoginEndpoints.Map(app, realm);
        CharacterEndpoints.Map(app, realm);
        PaymentEndpoints.Map(app, realm);
        ContentEndpoints.Map(app, realm);
        app.StartAsync().GetAwaiter().GetResult();
        return new AccountService(app);
    }

    /// <summary>
    /// The service ends when its owner says so. The usual lifetime would take the system's signals to end the program for itself,
    /// and the game would run on without a service.
    /// </summary>
    sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync();
        await _app.DisposeAsync();
    }

    public static IResult Refuse(int status, string code) =>
        Results.Json(new ErrorBodyDto(code), AccountJson.Options, statusCode: status);

    /// <summary>The disk takes nothing.</summary>
    public static IResult RefuseUnsaved() => Refuse(StatusCodes.Status507InsufficientStorage, "not_saved");

    /// <summary>The account behind a request's bearer token, or the refusal to send.</summary>
    public static bool TryAccount(
        RealmState realm,
        HttpRequest request,
        [NotNullWhen(true)] out Account? account,
        [NotNullWhen(false)] out IResult? refusal)
    {
        const string scheme = "Bearer ";
        var header = request.Headers.Authorization.ToString();
        var token = header.StartsWith(scheme, StringComparison.Ordinal) ? header[scheme.Length..] : null;
        refusal = !realm.Accounts.TryByToken(token, out account) ? Refuse(StatusCodes.Status401Unauthorized, "invalid_token")
            : account.Banned ? Refuse(StatusCodes.Status403Forbidden, "banned")
            : null;
        return refusal == null;
    }

    static async Task Guard(RealmState realm, HttpContext context, RequestDelegate next)
    {
        var switches = realm.Options.Switches;
        if (switches.AccountDelay > TimeSpan.Zero) await Task.Delay(switches.AccountDelay, context.RequestAborted);
        if (switches.AccountFailure is var (status, code))
        {
            await Refuse(status, code).ExecuteAsync(context);
            return;
        }

        try
        {
            await next(context);
        }
        catch (Exception e) when (e is not OperationCanceledException and not BadHttpRequestException)
        {
            // The path only: bodies and headers hold passwords and tokens.
            realm.Options.Faults.Note($"{context.Request.Method} {context.Request.Path}", e);
            var answer = e is SqliteException ? RefuseUnsaved() : Refuse(StatusCodes.Status500InternalServerError, "internal");
            if (!context.Response.HasStarted) await answer.ExecuteAsync(context);
        }
    }
}
