using Xunit;

namespace Zor.Shared.Tests;

/// <summary>
/// Faults of a configuration reader: a small valid file, one place of it changed, and the error that must follow.
/// </summary>
static class ConfigFaults
{
    /// <summary>
    /// Checks that the file with <paramref name="old"/> replaced fails with this message. "§" in the new text marks
    /// the place whose line the message must name, and is taken out; <paramref name="line"/> gives it otherwise.
    /// </summary>
    public static void Check(
        string valid, string old, string changed, string message, Action<string> parse, int line = 0)
    {
        var at = valid.IndexOf(old, StringComparison.Ordinal);
        Assert.True(at >= 0, $"'{old}' is not in the fixture");
        var text = valid[..at] + changed + valid[(at + old.Length)..];
        var mark = text.IndexOf('§');
        if (mark >= 0) line = text[..mark].Count(c => c == '\n') + 1;
        var fault = Record.Exception(() => parse(text.Replace("§", "")));
        switch (fault)
        {
            case ConfigException config:
                Assert.EndsWith(" — " + message, config.Message);
                Assert.Equal(line, config.Line);
                break;
            case JsonException json:
                Assert.EndsWith(message, json.Message);
                Assert.Equal(line, json.Line);
                break;
            default:
                Assert.Fail($"'{message}' expected, but: {fault?.ToString() ?? "no fault"}");
                break;
        }
    }
}
