/*
 * Pins down the rules for user names, e-mail addresses, ticket secrets, signed game tickets and
 * the session keys derived from them. Names and addresses pass through Normalize before Problem,
 * which answers null for good input and a code otherwise. The ticket tests share one static secret
 * and vary a single ticket, so an expected result points at one changed field. The last test
 * compares JSON bodies by writing them out again.
 */
using System.Text;
using System.Text.Json;
using Xunit;

namespace Zor.Shared.Tests;

public class AccountTests
{
    static readonly byte[] Secret = Encoding.UTF8.GetBytes("một bí mật đủ dài cho hai dịch vụ");

    /// <summary>
    /// The accepted row holds a dot, an underscore, a digit and a hyphen, so it is the accented
    /// letters that sink the fourth row. Outer spaces are trimmed before counting, which leaves "
    /// ab  " with two characters.
    /// </summary>
    [Theory]
    [InlineData("ab", "invalid_username_length")]
    [InlineData("  ab  ", "invalid_username_length")]
    [InlineData(null, "invalid_username_length")]
    [InlineData("thiếu-hiệp", "invalid_username_chars")]
    [InlineData("a b c", "invalid_username_chars")]
    [InlineData(" Kiem.Khach_9- ", null)]
    public void Usernames(string? name, string? problem) =>
        Assert.Equal(problem, AccountRules.UsernameProblem(AccountRules.Normalize(name)));

    [Theory]
    [InlineData("A@B.c", null)]
    [InlineData("@b.c", "invalid_email")]
    [InlineData("a@b.", "invalid_email")]
    [InlineData("a@.bc", "invalid_email")]
    [InlineData("a@bc", "invalid_email")]
    [InlineData("a@b@c.d", "invalid_email")]
    [InlineData("a b@c.d", "invalid_email")]
    public void Emails(string email, string? problem) =>
        Assert.Equal(problem, EmailRules.Problem(EmailRules.Normalize(email)));

    [Fact]
    public void ATicketIsWorthOnlyWhatItsSignatureSays()
    {
        var ticket = GameTicket.Create(7, 42, "s1", 60);
        var text = ticket.Encode(Secret);
        Assert.Equal(TicketValidation.Valid, GameTicket.Validate(text, Secret, "s1", out var read));
        Assert.Equal(ticket, read);

        var parts = text.Split('.');
        var other = (ticket with { CharacterId = 43 }).Encode(Secret).Split('.');
        // A good signature is not enough: the bodies with a missing field or a "|" inside the
        // server id are signed with the right secret and still count as malformed, because "|"
        // separates the fields. Swapping in the body for character 43 under the old signature
        // gives BadSignature. An expiry equal to the current second has already expired, so the
        // last case cannot turn valid while the test runs.
        var cases = new (string? Text, TicketValidation Expected)[]
        {
            (null, TicketValidation.Malformed),
            ("", TicketValidation.Malformed),
            (text + ".x", TicketValidation.Malformed),
            ($"{parts[0]}.{parts[1]}.!!", TicketValidation.Malformed),
            ($"v2.{parts[1]}.{parts[2]}", TicketValidation.VersionMismatch),
            ($"{parts[0]}.{other[1]}.{parts[2]}", TicketValidation.BadSignature),
            (ticket.Encode([1, 2, 3]), TicketValidation.BadSignature),
            (SignedToken.Encode("v1", "7|42|s1|0|99999999999", Secret), TicketValidation.Malformed),
            ((ticket with { ServerId = "s|1" }).Encode(Secret), TicketValidation.Malformed),
            ((ticket with { ServerId = "s2" }).Encode(Secret), TicketValidation.WrongServer),
            ((ticket with { ExpiresUnix = GameTicket.UtcNow }).Encode(Secret), TicketValidation.Expired),
        };
        foreach (var (candidate, expected) in cases)
            Assert.Equal(expected, GameTicket.Validate(candidate, Secret, "s1", out _));
    }

    [Fact]
    public void EveryTicketHasItsOwnSessionKey()
    {
        var ticket = GameTicket.Create(7, 42, "s1", 60);
        var key = SessionKey.Derive(Secret, ticket);
        Assert.Equal(32, key.Length);
        // The nonce alone changes the key, which is why an empty one has to throw instead of
        // giving a key.
        Assert.NotEqual(key, SessionKey.Derive(Secret, ticket with { Nonce = GameTicket.NewNonce() }));
        Assert.Throws<ArgumentException>(() => SessionKey.Derive(Secret, ticket with { Nonce = "" }));
    }

    /// <summary>
    /// The third secret has 36 characters and passes the length rule, so it must be caught by a
    /// comparison of its own.
    /// </summary>
    [Theory]
    [InlineData(" ", "Thiếu Zor:TicketSecret")]
    [InlineData("0123456789012345678901234567890", "(31 ký tự, cần ít nhất 32)")]
    [InlineData("zor-default-ticket-secret-do-not-use", "chuỗi mặc định CŨ")]
    public void WeakTicketSecretsAreNamed(string secret, string words)
    {
        Assert.Contains(words, TicketSecretRules.Problem(secret));
        Assert.Null(TicketSecretRules.Problem(Convert.ToHexString(new byte[32])));
    }

    [Fact]
    public void ANullCountsAsAMissingMember()
    {
        foreach (var body in typeof(AccountJson).Assembly.GetTypes().Where(type => type.Name.EndsWith("Dto", StringComparison.Ordinal)))
        {
            var nulls = body.GetProperties().Select(member => $"\"{member.Name}\": null");
            // Comparing the rewritten JSON needs no equality on the types and shows a default that
            // a null has overwritten.
            Assert.Equal(Reread("{}", body), Reread($"{{ {string.Join(", ", nulls)} }}", body));
        }

        Assert.Equal(
            Reread("""{ "servers": [{ "serverId": "s1" }] }""", typeof(ServerListDto)),
            Reread("""{ "servers": [null, { "serverId": "s1", "region": null, "maxPlayers": null }] }""", typeof(ServerListDto)));

        static string Reread(string text, Type body) =>
            JsonSerializer.Serialize(JsonSerializer.Deserialize(text, body, AccountJson.Options), body, AccountJson.Options);
    }
}
