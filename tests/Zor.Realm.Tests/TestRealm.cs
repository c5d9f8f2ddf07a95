using System.Net.Http.Headers;
using System.Net.Http.Json;
using Zor.Content;
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>A realm with the sample world on free ports, its data in a folder that goes away with it.</summary>
public sealed class TestRealm : IAsyncDisposable
{
    internal static readonly Lazy<string> Content = new(() =>
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "content");
        SampleConfig.WriteTo(Path.Combine(folder, "config"));
        return folder;
    });

    readonly HttpClient _http = new();
    readonly string _url;
    readonly string? _ownData;
    readonly List<string> _log = [];
    int _accounts;

    /// <param name="data">A folder to keep, for a realm that is started again.</param>
    /// <param name="content">Another world than the sample.</param>
    public TestRealm(TimeSpan? grace = null, string? data = null, string? content = null, int connections = 1000)
    {
        data ??= _ownData = Directory.CreateTempSubdirectory("zor-realm").FullName;
        Host = RealmHost.Start(new RealmOptions
        {
            ContentFolder = content ?? Content.Value,
            DataFolder = data,
            ReconnectGrace = grace ?? TimeSpan.FromSeconds(45),
            MaxConnections = connections,
            Log = text =>
            {
                lock (_log)
                    _log.Add(text);
            },
        });
        _url = Host.AccountUrl;
    }

    /// <summary>Speaks to a realm in another process, which has no host here.</summary>
    public TestRealm(string url) => (_url, Host) = (url, null!);

    public RealmHost Host { get; }

    public RealmSwitches Switches => Host.Switches;

    /// <summary>What went wrong inside; a test that expects nothing of the kind checks that it is empty.</summary>
    public string Log
    {
        get
        {
            lock (_log)
                return string.Join('\n', _log);
        }
    }

    public async ValueTask DisposeAsync()
    {
        if (Host != null) await Host.DisposeAsync();
        _http.Dispose();
        if (_ownData != null) Directory.Delete(_ownData, recursive: true);
    }

    public async Task<(int Status, T? Reply, string Error)> Call<T>(string path, object? body = null, string token = "")
        where T : class
    {
        using var request = new HttpRequestMessage(body == null ? HttpMethod.Get : HttpMethod.Post, _url + path);
        if (body != null) request.Content = JsonContent.Create(body, body.GetType(), options: AccountJson.Options);
        if (token.Length > 0) request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token);
        using var response = await _http.SendAsync(request);
        if (response.IsSuccessStatusCode)
            return ((int)response.StatusCode, await response.Content.ReadFromJsonAsync<T>(AccountJson.Options), "");
        var error = await response.Content.ReadFromJsonAsync<ErrorBodyDto>(AccountJson.Options);
        return ((int)response.StatusCode, null, error!.Error);
    }

    public async Task<byte[]> Download(string path) => await _http.GetByteArrayAsync(_url + path);

    /// <summary>Registers an account with a character of its own and returns its login token.</summary>
    /// <param name="account">How the account's name begins; test accounts may give commands to the realm.</param>
    public async Task<string> NewCharacter(
        string name, string faction = "Long", string baseClass = "Martial", string account = "test")
    {
        var login = await Call<LoginResponseDto>(
            "/auth/register", new LoginRequestDto($"{account}{++_accounts}", "matkhau"));
        var token = login.Reply!.Token;
        var created = await Call<CharacterSummaryDto>(
            "/characters", new CreateCharacterRequestDto("s1", name, faction, baseClass, "Male"), token);
        Assert.Equal(("", name), (created.Error, created.Reply?.Name));
        return token;
    }

    public async Task<EnterResponseDto> Ticket(string token) =>
        (await Call<EnterResponseDto>("/auth/enter", new EnterRequestDto("s1"), token)).Reply!;

    /// <summary>Waits until the realm has let a character go: whoever is back before takes up the old visit.</summary>
    public Task Gone(long characterId) => TestPlayer.Until(() => !Host.IsOnline(characterId), "the character to leave");

    /// <summary>A player who stands in the world.</summary>
    public async Task<TestPlayer> Enter(string name, string faction = "Long", string baseClass = "Martial") =>
        await TestPlayer.Enter(await Ticket(await NewCharacter(name, faction, baseClass)));
}
