/*
 * Turns each account operation into a path, a request body and a reply type, and leaves the
 * transfer to Get or Post. Those two are iterators, so nothing is sent until the caller steps the
 * returned routine for the first time. They yield once per step until the request is done and then
 * hand it to Finish, which reads the reply and chooses the callback. TimeoutSeconds is the only
 * state the calls share, and it is read when a request starts.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>
/// The account service's calls. Each returns a routine that waits for the answer over frames and then calls exactly one of
/// its callbacks, on the main thread.
/// </summary>
public static class AuthApi
{
    /// <summary>A service that accepts a call and never answers counts as unreachable after this long.</summary>
    public static double TimeoutSeconds { get; set; } = 100;

    const string Json = "application/json";

    /// <summary>
    /// Replies with the same type as Login, so a caller can handle both answers in one way.
    /// </summary>
    public static IEnumerator Register(
        string baseUrl, string username, string password, Action<LoginResponseDto>? onSuccess, Action<AuthError>? onError) =>
        Post(baseUrl + "/auth/register", "", new LoginRequestDto(username, password), onSuccess, onError);

    public static IEnumerator Login(
        string baseUrl,
        string username,
        string password,
        bool remember,
        Action<LoginResponseDto>? onSuccess,
        Action<AuthError>? onError) =>
        Post(baseUrl + "/auth/login", "", new LoginRequestDto(username, password, remember), onSuccess, onError);

    /// <summary>
    /// Sends no token, so the list can be asked for before anyone has logged in.
    /// </summary>
    public static IEnumerator ListServers(
        string baseUrl, Action<ServerListDto>? onSuccess, Action<AuthError>? onError) =>
        Get(baseUrl + "/servers", "", onSuccess, onError);

    public static IEnumerator Enter(
        string baseUrl, string token, string serverId, Action<EnterResponseDto>? onSuccess, Action<AuthError>? onError) =>
        Post(baseUrl + "/auth/enter", token, new EnterRequestDto(serverId), onSuccess, onError);

    public static IEnumerator CreateCharacter(
        string baseUrl,
        string token,
        string serverId,
        string name,
        string factionKey,
        string baseClassKey,
        string sexKey,
        Action<CharacterSummaryDto>? onSuccess,
        Action<AuthError>? onError) =>
        Post(
            baseUrl + "/characters",
            token,
            new CreateCharacterRequestDto(serverId, name, factionKey, baseClassKey, sexKey),
            onSuccess,
            onError);

    /// <summary>
    /// The service answers with a bare JSON array, which is wrapped here so that callers get a list
    /// object like those of the other calls. An empty array is still a success, with no items.
    /// </summary>
    public static IEnumerator ListCharacters(
        string baseUrl, string token, string serverId, Action<CharacterListDto>? onSuccess, Action<AuthError>? onError) =>
        Get<CharacterSummaryDto[]>(
            baseUrl + "/characters?serverId=" + Uri.EscapeDataString(serverId),
            token,
            items => onSuccess?.Invoke(new CharacterListDto { Items = items }),
            onError);

    public static IEnumerator ListTopUpPacks(
        string baseUrl, string token, Action<TopUpPackListDto>? onSuccess, Action<AuthError>? onError) =>
        Get(baseUrl + "/payments/packs", token, onSuccess, onError);

    public static IEnumerator CreateTopUpOrder(
        string baseUrl,
        string token,
        string serverId,
        string packKey,
        Action<TopUpOrderDto>? onSuccess,
        Action<AuthError>? onError) =>
        Post(baseUrl + "/payments/orders", token, new CreateTopUpOrderRequestDto(serverId, packKey), onSuccess, onError);

    /// <summary>
    /// The code becomes part of the path, so it is escaped: a "/" in it turns into "%2F" and cannot
    /// start another segment.
    /// </summary>
    public static IEnumerator GetTopUpOrder(
        string baseUrl, string token, string payCode, Action<TopUpOrderDto>? onSuccess, Action<AuthError>? onError) =>
        Get(baseUrl + "/payments/orders/" + Uri.EscapeDataString(payCode), token, onSuccess, onError);

    /// <summary>
    /// The invariant culture keeps the number in the URL independent of the player's language
    /// settings.
    /// </summary>
    public static IEnumerator ListTopUpOrders(
        string baseUrl, string token, int days, Action<TopUpOrderListDto>? onSuccess, Action<AuthError>? onError) =>
        Get(
            baseUrl + "/payments/orders?days=" + days.ToString(CultureInfo.InvariantCulture), token, onSuccess, onError);

    public static IEnumerator GetVip(
        string baseUrl, string token, string serverId, Action<VipDto>? onSuccess, Action<AuthError>? onError) =>
        Get(baseUrl + "/vip?serverId=" + Uri.EscapeDataString(serverId), token, onSuccess, onError);

    public static IEnumerator GetFirstTopUp(
        string baseUrl, string token, string serverId, Action<FirstTopUpDto>? onSuccess, Action<AuthError>? onError) =>
        Get(baseUrl + "/first-topup?serverId=" + Uri.EscapeDataString(serverId), token, onSuccess, onError);

    static IEnumerator Get<T>(string url, string token, Action<T>? onSuccess, Action<AuthError>? onError)
        where T : class
    {
        // The request is released when the routine ends. A caller that gives up earlier must
        // dispose the enumerator, or this using block is never left.
        using var request = new WebRequest("GET", url, TimeoutSeconds, headers: Authorization(token));
        while (!request.Done) yield return null;
        // Runs inside the using block, so the request is still open while its text is read and the
        // callback runs.
        Finish(request, onSuccess, onError);
    }

    static IEnumerator Post<T>(string url, string token, object body, Action<T>? onSuccess, Action<AuthError>? onError)
        where T : class
    {
        // The parameter is declared as object, so the runtime type is passed to have the
        // properties of the actual request written.
        var bytes = JsonSerializer.SerializeToUtf8Bytes(body, body.GetType(), AccountJson.Options);
        using var request = new WebRequest("POST", url, TimeoutSeconds, bytes, Json, headers: Authorization(token));
        while (!request.Done) yield return null;
        Finish(request, onSuccess, onError);
    }

    /// <summary>
    /// An empty or null token yields no header at all rather than a "Bearer " with nothing after
    /// it.
    /// </summary>
    static (string, string)[] Authorization(string token) =>
        string.IsNullOrEmpty(token) ? [] : [("Authorization", "Bearer " + token)];

    static void Finish<T>(WebRequest request, Action<T>? onSuccess, Action<AuthError>? onError)
        where T : class
    {
        // The error body is optional: if it is missing or unreadable, Parse gives null and
        // AuthError turns the missing code into "". The status and the request's own error text
        // are passed on in either case.
        if (!request.Ok)
            onError?.Invoke(new AuthError(request.Status, Parse<ErrorBodyDto>(request.Text)?.Error, request.Error));
        else if (Parse<T>(request.Text) is { } reply) onSuccess?.Invoke(reply);
        else onError?.Invoke(new AuthError(request.Status, "", Loc.T("phản hồi không đọc được")));
    }

    static T? Parse<T>(string text)
        where T : class
    {
        if (string.IsNullOrEmpty(text)) return null;
        try
        {
            // Only the parsing stands inside the try, so an exception thrown by a callback is not
            // swallowed here. Text that is the JSON literal null returns null without an
            // exception.
            return JsonSerializer.Deserialize<T>(text, AccountJson.Options);
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }
}
