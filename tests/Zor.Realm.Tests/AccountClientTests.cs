/*
 * Drives the client's account calls as coroutines, the way the engine would, and checks what comes
 * back through their two callbacks. Call takes a function that starts such a coroutine, steps it
 * to its end and hands back the reply or the error, whichever arrived. Two tests run against a
 * real TestRealm. The one about strange answers puts a bare TCP listener in its place, so that it
 * can choose the exact bytes of the response, or send none.
 */
using System.Collections;
using System.Net;
using System.Net.Sockets;
using Zor.Client;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>The client's account calls against the real service, stepped as the engine steps them.</summary>
public class AccountClientTests
{
    /// <summary>
    /// Runs as one story, since later steps need the earlier ones: the token comes from
    /// registering, and the name refusals are asked for by an account that already has a character.
    /// </summary>
    [Fact]
    public async Task TheCallsOfTheSignInRoad()
    {
        await using var realm = new TestRealm();
        var url = realm.Host.AccountUrl;
        var login = await Call<LoginResponseDto>((ok, no) => AuthApi.Register(url, "khach.moi", "matkhau", ok, no));
        var token = login.Reply!.Token;
        var again = await Call<LoginResponseDto>((ok, no) => AuthApi.Login(url, "Khach.Moi", "matkhau", true, ok, no));
        // The login differs from the registration in letter case and still finds the account. Its
        // flag has to give a token that lasts strictly longer than the one from registering.
        Assert.True(again.Reply!.TokenExpiresUnix > login.Reply.TokenExpiresUnix);
        var made = await Call<CharacterSummaryDto>(
            (ok, no) => AuthApi.CreateCharacter(url, token, "s1", "Tân Khách", "Long", "Martial", "Female", ok, no));
        Assert.Equal("Tân Khách", made.Reply!.Name);
        var list = await Call<CharacterListDto>((ok, no) => AuthApi.ListCharacters(url, token, "s1", ok, no));
        // The two summaries were read from separate responses, so this compares their values.
        Assert.Equal(made.Reply, Assert.Single(list.Reply!.Items));

        (string Code, Func<Action<CharacterSummaryDto>, Action<AuthError>, IEnumerator> Make)[] refusals =
        [
            ("already_has_character", (ok, no) => AuthApi.CreateCharacter(url, token, "s1", "Tên Khác", "Long", "Martial", "Male", ok, no)),
            ("invalid_name", (ok, no) => AuthApi.CreateCharacter(url, token, "s1", "a  b", "Long", "Martial", "Male", ok, no)),
            ("invalid_name", (ok, no) => AuthApi.CreateCharacter(url, token, "s1", "\u3164\u3164\u3164\u3164\u3164", "Long", "Martial", "Male", ok, no)),
            ("unknown_faction", (ok, no) => AuthApi.CreateCharacter(url, token, "s1", "Tên Khác", "?", "Martial", "Male", ok, no)),
            ("unknown_server", (ok, no) => AuthApi.CreateCharacter(url, token, "s 2&x", "Tên Khác", "Long", "Martial", "Male", ok, no)),
            ("invalid_token", (ok, no) => AuthApi.CreateCharacter(url, "x", "s1", "Tên Khác", "Long", "Martial", "Male", ok, no)),
        ];
        // Error is read with ?. so that a call which wrongly succeeds shows up as a null code
        // beside the expected one.
        foreach (var (code, make) in refusals) Assert.Equal(code, (await Call(make)).Error?.Code);
        Assert.Equal("invalid_credentials", (await Call<LoginResponseDto>(
            (ok, no) => AuthApi.Login(url, "khach.moi", "saimatkhau", false, ok, no))).Error!.Code);
        Assert.Equal("username_taken", (await Call<LoginResponseDto>(
            (ok, no) => AuthApi.Register(url, "KHACH.moi", "matkhau", ok, no))).Error!.Code);
    }

    [Fact]
    public async Task GuessingAPasswordEndsSoon()
    {
        await using var realm = new TestRealm();
        foreach (var name in new[] { "khach", "nguoila" }) await realm.Call<LoginResponseDto>("/auth/register", new LoginRequestDto(name, "matkhau"));
        // Ten wrong guesses are still answered as wrong. The eleventh try is refused although its
        // password is right, while the other name, calling from the same place, gets in.
        for (var i = 0; i < 10; i++) Assert.Equal("invalid_credentials", await Login("khach", $"doanmo{i}"));
        Assert.Equal("rate_limited", await Login("khach", "matkhau"));
        Assert.Equal("", await Login("nguoila", "matkhau"));

        async Task<string> Login(string name, string password) =>
            (await realm.Call<LoginResponseDto>("/auth/login", new LoginRequestDto(name, password))).Error;
    }

    /// <summary>
    /// A 200 is no success by itself: with an empty body or HTML it ends as an error that keeps
    /// status 200 and has an empty code. The code is filled only where the body is JSON with an
    /// error field.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n", 200, "")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\n<html>", 200, "")]
    [InlineData("HTTP/1.1 500 Oops\r\nContent-Length: 6\r\n\r\n<html>", 500, "")]
    [InlineData("HTTP/1.1 429 Slow\r\nContent-Length: 24\r\n\r\n{\"error\":\"rate_limited\"}", 429, "rate_limited")]
    [InlineData(null, 0, "")]
    public async Task StrangeAnswersAndNoneEndInOneError(string? answer, int status, string code)
    {
        // Port 0 lets the system choose a free port, which LocalEndpoint tells afterwards.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // Where no answer comes, nobody need accept: the request may be given up before it has connected.
        var serving = answer == null ? Task.CompletedTask : Task.Run(async () =>
        {
            using var client = await listener.AcceptTcpClientAsync();
            var stream = client.GetStream();
            await stream.ReadAtLeastAsync(new byte[4096], 1, throwOnEndOfStream: false);
            await stream.WriteAsync(System.Text.Encoding.ASCII.GetBytes(answer));
        });

        var patience = AuthApi.TimeoutSeconds;
        // The timeout is static and so shared with other calls, which is why the old value is kept
        // and put back. Half a second is enough where silence is the expected outcome.
        AuthApi.TimeoutSeconds = answer == null ? 0.5 : 10; // The first call of a process may be slow.
        var (reply, error) = await Call<ServerListDto>((ok, no) => AuthApi.ListServers($"http://{listener.LocalEndpoint}", ok, no));
        AuthApi.TimeoutSeconds = patience;
        Assert.Null(reply);
        Assert.Equal((status, code, status == 0), (error!.Status, error.Code, error.Unreachable));
        // Awaiting the serving task brings out an exception thrown in it.
        await serving;
    }

    static async Task<(T? Reply, AuthError? Error)> Call<T>(Func<Action<T>, Action<AuthError>, IEnumerator> call)
        where T : class
    {
        T? reply = null;
        AuthError? error = null;
        var answers = 0;
        var steps = call(
            value =>
            {
                reply = value;
                answers++;
            },
            value =>
            {
                error = value;
                answers++;
            });
        // Each check of the condition takes the coroutine one step further, until MoveNext says
        // that it has ended.
        await TestPlayer.Until(() => !steps.MoveNext());
        // Exactly one callback may have run, once: neither silence nor both a reply and an error
        // will do.
        Assert.Equal(1, answers);
        return (reply, error);
    }
}
