using System.Text.RegularExpressions;
using Zor.Content;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The Chinese tables against the texts that they translate. A source text that changes by a letter loses its translation.</summary>
public sealed partial class TranslationTests
{
    static readonly string Root = FindRoot();
    static readonly Dictionary<string, string> Texts = Read("zh_ui"), Data = Read("zh_data");

    static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Zor.slnx"))) folder = folder.Parent!;
        return folder.FullName;
    }

    static Dictionary<string, string> Read(string name) =>
        Loc.ParseTable(File.ReadAllText(Path.Combine(Root, "src", "Zor.Desktop", "Resources", "Lang", name + ".json")));

    [Fact]
    public void The_screens_before_the_game_speak_Chinese()
    {
        var screens = Directory.EnumerateFiles(Path.Combine(Root, "src", "Zor.Client", "Core", "Screens"), "*.cs")
            .Append(Path.Combine(Root, "src", "Zor.Client", "Core", "ScreenFlow.cs"))
            .Append(Path.Combine(Root, "src", "Zor.Client", "Core", "ZorClient.SignInTexts.cs"));
        var missing = screens.SelectMany(file => Translated().Matches(File.ReadAllText(file)))
            .SelectMany(match => match.Groups["text"].Captures)
            .Select(text => Regex.Unescape(Seam().Replace(text.Value, "").Trim('"')))
            .Where(text => !Texts.ContainsKey(text));
        Assert.Equal([], missing);
    }

    public static TheoryData<string> ConfigFiles => [.. SampleConfig.Names];

    [Theory]
    [MemberData(nameof(ConfigFiles))]
    public void So_does_the_sample_world(string file)
    {
        var missing = new List<string>();
        LocJson.Rewrite(SampleConfig.Read(file), text =>
        {
            if (!Data.ContainsKey(text)) missing.Add(text);
            return null;
        });
        Assert.Equal([], missing);
    }

    /// <summary>The helpers' whole sentences, in quotation marks; their names stay as they are.</summary>
    [Fact]
    public void So_do_the_helpers_of_the_realm()
    {
        var sources = Directory.EnumerateFiles(Path.Combine(Root, "src", "Zor.Realm", "Features"), "CompanionFeature*.cs");
        var said = sources.SelectMany(file => Sentence().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).ToList();
        Assert.NotEmpty(said);
        Assert.Equal([], said.Where(text => Data.GetValueOrDefault($"“{text}”") is not ['“', .., '”']));
    }

    /// <summary>What the realm tells in words of its own, with names and numbers in it.</summary>
    [Fact]
    public void So_does_the_realm()
    {
        var sources = Directory.EnumerateFiles(Path.Combine(Root, "src", "Zor.Realm"), "*.cs", SearchOption.AllDirectories);
        var told = sources.SelectMany(file => Told().Matches(File.ReadAllText(file))).Select(match =>
        {
            var count = 0;
            return Hole().Replace(match.Groups[1].Value, _ => $"{{{count++}}}");
        }).Where(text => text.Any(char.IsLetter)).ToList();
        Assert.NotEmpty(told);
        Assert.Equal([], told.Where(text => !Data.ContainsKey(text)));
    }

    [Fact]
    public void Places_and_people_have_one_name()
    {
        var names = NpcsAndMaps().Select(name => (Name: name, InText: new Regex($@"(?<!\w){Regex.Escape(name)}(?!\w)", RegexOptions.IgnoreCase)))
            .OrderByDescending(each => each.Name.Length).ToList();
        var wrong = new List<string>();
        foreach (var (text, translation) in Texts.Concat(Data))
        {
            // What is left when the longer names are told: one may hold another.
            var rest = text;
            foreach (var (name, inText) in names)
            {
                if (!inText.IsMatch(rest)) continue;
                rest = inText.Replace(rest, "");
                if (!translation.Contains(Data[name], StringComparison.Ordinal)) wrong.Add($"{name} ({Data[name]}) in: {translation}");
            }
        }

        Assert.Equal([], wrong);
    }

    static IEnumerable<string> NpcsAndMaps()
    {
        var maps = MapCatalog.Parse(SampleConfig.Read("maps.json"));
        return maps.All.Select(map => map.DisplayName).Concat(NpcCatalog.Parse(SampleConfig.Read("npcs.json"), maps).All.Select(npc => npc.DisplayName)).Distinct();
    }

    [Fact]
    public void A_translation_says_the_same_numbers()
    {
        var wrong = Texts.Concat(Data).Where(entry => Numbers(entry.Key) != Numbers(entry.Value)).Select(entry => entry.Key);
        Assert.Equal([], wrong);
    }

    /// <summary>Many sentences are put together, and one piece closes the bracket that another has opened.</summary>
    [Fact]
    public void A_bracket_is_closed_as_it_was_opened()
    {
        var wrong = new List<string>();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(Root, "src", "Zor.Client"), "*.cs", SearchOption.AllDirectories))
        {
            var open = new Stack<char>();
            foreach (Match piece in Piece().Matches(File.ReadAllText(file)))
            {
                if (!piece.Groups["text"].Success) open.Clear();
                var text = Regex.Unescape(piece.Groups["text"].Value);
                if (piece.Groups["asked"].Success) text = Texts.GetValueOrDefault(text, text);
                foreach (var c in text)
                    if (c is '(' or '（') open.Push(c);
                    else if (c is ')' or '）' && open.TryPop(out var opened) && (opened, c) is ('(', '）') or ('（', ')')) wrong.Add($"{Path.GetFileName(file)}: {text}");
            }
        }

        Assert.Equal([], wrong);
    }

    /// <summary>A decimal comma becomes a point in Chinese.</summary>
    static string Numbers(string text) => string.Join(' ', Number().Matches(text).Select(match => match.Value.Replace(',', '.')).Order(StringComparer.Ordinal));

    /// <summary>The texts of a call, of which one may be chosen, and each may be written in several pieces.</summary>
    [GeneratedRegex("""Loc\.[TN]\((?:[^"()]*\? )?(?<text>"[^"]*"(?:\s*\+ "[^"]*")*)(?:\s*: (?<text>"[^"]*"))?""")]
    private static partial Regex Translated();

    /// <summary>A text, which may be translated, or the end of a sentence's pieces.</summary>
    [GeneratedRegex("""(?<asked>Loc\.[TF]\()?"(?<text>(?:[^"\\\n]|\\.)*)"|;|=>""")]
    private static partial Regex Piece();

    [GeneratedRegex("""
        "([^"]+[.!?])"
        """)]
    private static partial Regex Sentence();

    [GeneratedRegex("""
        Tell\([^"\n]*"([^"]+)"
        """)]
    private static partial Regex Told();

    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Hole();

    [GeneratedRegex("""
        "\s*\+ "
        """)]
    private static partial Regex Seam();

    /// <summary>Not those in the names of weekdays, which Vietnamese counts from Monday = 2.</summary>
    [GeneratedRegex(@"\{\d+[^}]*\}|(?<!^Thứ )\d+(?:[.,]\d+)*")]
    private static partial Regex Number();
}
