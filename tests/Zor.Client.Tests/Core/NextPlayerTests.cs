/*
 * Lets one player make a character, chat and found a guild, then signs in another in the same
 * client and searches its memory for words of the first. Texts does the search: it starts from the
 * client and the static fields of its assembly, follows fields and items from a stack, and returns
 * each string with the path to it.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>Two people play one after the other at the same machine.</summary>
public sealed class NextPlayerTests : DataFolderTest
{
    /// <summary>
    /// Private fields of a base class are not listed for the derived type, so Texts climbs from
    /// type to type and asks each only for its own fields.
    /// </summary>
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Nothing shows what lies in these: the rows of the last message, and framed names by name.</summary>
    static readonly string[] Scratch = ["_rosterPage", "_guildTexts"];

    readonly Player _player;

    // Not at the field: the player's folder must be there first.
    public NextPlayerTests() => _player = new Player();

    public override void Dispose()
    {
        _player.Dispose();
        base.Dispose();
    }

    [Fact]
    public void NothingIsLeftOfWhoPlayedBefore()
    {
        _player.MakeCharacter("testlan");
        _player.WaitFor(AppScreen.Playing);
        foreach (var line in new[] { "/level 20", "/gold 1234067", "/give " + GuildRules.FoundingCardKey, "Ai bán ngựa?" }) Send(_player.Client, new ChatMessagePacket { Text = line });
        Send(_player.Client, new GuildIntentPacket { Action = GuildAction.Create, Target = "Bang Gió" });
        string[] own = ["testlan", "Lê Thanh", "Bang Gió", "Ai bán ngựa?", Money.Format(1_234_567)];
        _player.WaitUntil(() => _player.Client.Connection.Social.GuildName.Length > 0 && _player.Client.Character.Chat.Log.Count > 0, "not everything has happened");
        var shown = Texts();
        // Shows that the search can find each word while it is there; without this, the empty
        // result at the end would prove nothing.
        Assert.All(own, word => Assert.Contains(shown, text => text.Words.Contains(word)));

        _player.Client.ReturnToLogin();
        _player.Register("testmai");
        // Three backspaces and three letters turn the name left in the form, testlan, into
        // testmai.
        _player.Type(new string('\b', 3) + "mai\tmatkhau1\n");
        _player.WaitFor(AppScreen.CreateCharacter);
        _player.Type("Hoa Mai");
        _player.Click(484, 540);
        _player.WaitFor(AppScreen.Playing);
        _player.WaitUntil(() => _player.Client.Character.Bag.GoldKnown, "the new character has no bag");
        Assert.Equal([], Texts().Where(text => Array.Exists(own, text.Words.Contains)));
    }

    /// <summary>All that the client holds in words, and where.</summary>
    List<(string Place, string Words)> Texts()
    {
        var found = new List<(string, string)>();
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var waiting = new Stack<(string Place, object Value)>();
        waiting.Push(("client", _player.Client));
        foreach (var type in typeof(ZorClient).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters)) Look(type.Name, null, type, BindingFlags.Static);
        while (waiting.TryPop(out var next))
        {
            var (place, value) = next;
            if (value is string words) found.Add((place, words));
            else if (value is IEnumerable list)
            {
                // Collections are walked by their items and not by their fields, so unused room
                // inside a list is not searched.
                foreach (var item in list) Push(place, item);
            }
            else for (var type = value.GetType(); type != null; type = type.BaseType) Look(place, value, type, BindingFlags.Instance);
        }

        return found;

        void Look(string place, object? owner, Type type, BindingFlags kind)
        {
            foreach (var field in type.GetFields(Own | kind))
                if (!field.IsLiteral && !field.FieldType.IsPrimitive && !Scratch.Contains(field.Name)) Push(place + "." + field.Name, field.GetValue(owner));
        }

        void Push(string place, object? value)
        {
            var type = value?.GetType();
            if (type == null || type.IsPrimitive || type.IsEnum || value is Delegate or MemberInfo or Array { Rank: 1, Length: > 4096 }) return;
            // Objects of the platform are not entered, only structs, strings, collections and the
            // game's own types. This keeps the search from wandering through the runtime.
            var ours = type.IsValueType || value is string or IEnumerable || type.FullName!.StartsWith("Zor.", StringComparison.Ordinal);
            // References are remembered by identity, which ends cycles. Structs are boxed anew at
            // each read, so remembering them would be useless. Catalogs are passed over by the end
            // of their type name.
            if (ours && !type.Name.EndsWith("Catalog", StringComparison.Ordinal) && (type.IsValueType || seen.Add(value!))) waiting.Push((place, value!));
        }
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "Send")] static extern void Send<T>(ZorClient client, T packet) where T : struct, IClientPacket;
}
