/*
 * Plays whole sessions against a real realm through a `Player`, leaves with `ReturnToLogin` or
 * loses the line, enters again and compares what the client holds before and after. `Known` turns
 * the character's state into text for such a comparison, while `Texts` walks the client's objects
 * by reflection and gathers the strings it reaches. Packets go straight through the client's
 * private `Send`, so the tests need no chat box or bag window. What the server tells comes in with
 * the frames that the player runs, so a wait has to stand between an action and a check that rests
 * on its answer.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A session ends, and another one begins on the same machine: of the same player or of somebody else.</summary>
public sealed class NextSessionTests : DataFolderTest
{
    /// <summary>
    /// `DeclaredOnly` because `Texts` climbs the base types itself: private fields of a base type
    /// don't show on the derived one, and inherited public ones would be met twice.
    /// </summary>
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Nothing shows what lies in these: the rows of the last message, and framed names by name.</summary>
    static readonly string[] Scratch = ["_rosterPage", "_guildTexts"];

    readonly Player _player;

    // Not at the field: the player's folder must be there first.
    public NextSessionTests() => _player = new Player();

    public override void Dispose()
    {
        // The realm keeps its data below `App.DataFolder`, so it is stopped before the base class
        // has its turn.
        _player.Dispose();
        base.Dispose();
    }

    [Fact]
    public void NothingIsLeftOfWhoPlayedBefore()
    {
        _player.MakeCharacter("testlan");
        _player.WaitFor(AppScreen.Playing);
        foreach (var line in new[] { "/level 20", "/gold 1234067", "/give " + GuildRules.FoundingCardKey, "Ai bán ngựa?" }) Say(line);
        Send(_player.Client, new GuildIntentPacket { Action = GuildAction.Create, Target = "Bang Gió" });
        string[] own = ["testlan", "Lê Thanh", "Bang Gió", "Ai bán ngựa?", Money.Format(1_234_567)];
        _player.WaitUntil(() => _player.Client.Character.Social.GuildName.Length > 0 && _player.Client.Character.Chat.Log.Count > 0, "not everything has happened");
        var shown = Texts();
        // Proves that the search finds each of these words while they are there; without it, the
        // empty result at the end could come from a search that sees nothing.
        Assert.All(own, word => Assert.Contains(shown, text => text.Words.Contains(word)));

        _player.Client.ReturnToLogin();
        _player.Register("testmai");
        // The form still holds "testlan": three letters go, "test" stays, and "mai" makes it
        // "testmai". The tab then leads to the password and Return sends the form.
        _player.Type(new string('\b', 3) + "mai\tmatkhau1\n");
        _player.WaitFor(AppScreen.CreateCharacter);
        _player.Type("Hoa Mai");
        _player.Click(484, 540);
        _player.WaitFor(AppScreen.Playing);
        // Waits for the new character's own bag, so that the old sum had its chance to be
        // replaced.
        _player.WaitUntil(() => _player.Client.Character.Bag.GoldKnown, "the new character has no bag");
        // A word counts inside a longer text too, as a name within a notice would. The places come
        // along in the result, so a failure tells which field kept what.
        Assert.Equal([], Texts().Where(text => Array.Exists(own, text.Words.Contains)));
    }

    /// <summary>Answers got lost with the line, but not what the server did.</summary>
    [Fact]
    public void AfterALostConnectionAllIsAsAfterANewLogin()
    {
        _player.MakeCharacter("testlan");
        _player.WaitFor(AppScreen.Playing);
        string[] cards = ["TheHoTuyet", "TheTanHiep", "TrungHoangKim"];
        foreach (var line in new[] { "/level 40", "/gems 500", "/give LoaNho 3" }.Concat(cards.Select(card => "/give " + card))) Say(line);
        // The slots are looked up in the client's own bag, so the cards must have arrived before
        // the answers are held back.
        _player.WaitUntil(() => cards.All(card => SlotOf(card) >= 0), "the cards didn't come");

        // From here on the client's bag stands still, which keeps the slot numbers below valid
        // while the cards are used up on the server.
        _player.Realm.Switches.Withhold = _ => true;
        foreach (var card in cards) Send(_player.Client, new UseItemIntentPacket { BagSlot = (byte)SlotOf(card), GoodsId = IdOf(card) });
        Send(_player.Client, new BagLockIntentPacket { Action = BagLockAction.Set, NewPassword = "123456" });
        foreach (var line in new[] { "/learn", "/gold 5000", "/war 60" }) Say(line);
        // Gives the realm time to carry all of this out before the line is cut; no answer can be
        // waited for.
        _player.Settle(0.5);
        _player.Realm.Drop(_player.Client.Character.Id);
        _player.WaitFor(AppScreen.Connecting);
        // Lifted after the old connection has gone, so its answers stay lost, but before the wait
        // for Playing, which needs the server to answer.
        _player.Realm.Switches.Withhold = null;
        _player.WaitFor(AppScreen.Playing);
        _player.Settle(0.5);
        var (afterwards, mine) = (Known(), _player.Client.Character);
        // Shows that the three cards did take effect. Otherwise both snapshots could agree merely
        // because nothing had happened.
        Assert.Equal((1, 1, 1), (mine.Mounts.Owned.Length, mine.Titles.Owned.Length, mine.Pets.Owned.Count));

        _player.Client.ReturnToLogin();
        _player.Type("\tmatkhau1\n");
        _player.WaitFor(AppScreen.Playing);
        _player.Settle(0.5);
        // The fresh login is the measure: what the client knew after reconnecting must match it.
        Assert.Equal(Known(), afterwards);
    }

    [Fact]
    public void SkillsGoOnRestingWhileTheirCharacterIsAway()
    {
        _player.MakeCharacter("testlan");
        _player.WaitFor(AppScreen.Playing);
        foreach (var line in new[] { "/level 20", "/learn" }) Say(line);
        _player.WaitUntil(() => _player.Client.Character.Skills.Bar.All.Any(CanUse), "nothing was learned");
        Send(_player.Client, new UseSkillIntentPacket { SkillId = _player.Client.Character.Skills.Bar.All.First(CanUse).SkillId });
        _player.WaitUntil(Rests, "the skill wasn't used");
        _player.Client.ReturnToLogin();
        _player.Type("\tmatkhau1\n");
        _player.WaitFor(AppScreen.Playing);
        _player.WaitUntil(Rests, "the skill is shown as ready");

        // No enemy is at hand, so the skill must do without one. More than 10 seconds of rest
        // leaves time to leave and sign in again; a skill resting 2 seconds could be ready by
        // then, and the last wait would fail for no good reason.
        static bool CanUse(SkillBar.Slot slot) => !slot.Empty && SkillCatalogs.Skills!.TryGet(slot.SkillId, out var skill)
            && skill.At(slot.Level) is { Target: not SkillTarget.Enemy, CooldownSeconds: > 10 };
        bool Rests() => _player.Client.Character.Skills.Bar.All.Any(slot => slot.CooldownSeconds > 0);
    }

    [Fact]
    public void TheQuestTrackerStaysAsItWasSet()
    {
        _player.MakeCharacter("testlan");
        _player.WaitFor(AppScreen.Playing);
        // Until the day is known, the statuses below would be read from quests nobody has told of
        // yet.
        _player.WaitUntil(() => _player.Client.Character.Quests.Today != 0, "the quests were not told");
        var quest = QuestCatalog.Current.All.First(quest => _player.Client.Character.Quests.StatusOf(quest, 1) == QuestStatus.Available);
        var giver = NpcCatalog.Current.All.First(npc => npc.Key == quest.GiverKey);
        // Invariant, because a culture with a decimal comma would write 12.5 as "12,5" in the
        // command.
        Say(FormattableString.Invariant($"/go {giver.MapKey} {giver.X} {giver.Y}"));
        Send(_player.Client, new QuestIntentPacket { Action = QuestAction.Accept, QuestId = quest.Id });
        _player.WaitUntil(() => _player.Client.Character.Quests.ActiveCount > 0, "the quest wasn't taken");
        _player.Settle(0.5);
        var tracker = Tracker(_player.Client);
        tracker.Open(offers: true);
        tracker.Collapsed = true;

        _player.Client.ReturnToLogin();
        _player.Type("\tmatkhau1\n");
        _player.WaitFor(AppScreen.Playing);
        _player.WaitUntil(() => _player.Client.Character.Quests.ActiveCount > 0, "the quest is gone");
        _player.Settle(0.5);
        // Fetched again, since the variable still points to the tracker of the session before and
        // would pass even if the client now held another one.
        tracker = Tracker(_player.Client);
        Assert.Equal((true, true), (tracker.Offers, tracker.Collapsed));
    }

    /// <summary>
    /// An unknown key ends the test with its name, rather than letting a wrong id travel on.
    /// </summary>
    static ushort IdOf(string goods) => GoodsCatalog.Current.TryGet(goods, out var found) ? found.Id : throw new KeyNotFoundException(goods);

    /// <summary>
    /// The first matching slot, or -1 if there is none. Callers rule out -1 before they cast to a
    /// byte.
    /// </summary>
    int SlotOf(string goods) => Array.FindIndex(_player.Client.Character.Bag.Slots, slot => slot.Kind == ItemKind.Goods && slot.Id == IdOf(goods));

    void Say(string line) => Send(_player.Client, new ChatMessagePacket { Text = line });

    /// <summary>What the server has told of the character.</summary>
    string Known()
    {
        var mine = _player.Client.Character;
        // Text rather than objects, so that two snapshots compare by content and a failure shows
        // the differing line. `EntityId` is set to 0 because it belongs to one stay in the world
        // and not to the character. `IncludeFields` matters: public fields would otherwise be left
        // out, and differences in them would go unnoticed.
        return JsonSerializer.Serialize(
            new object?[]
            {
                mine.Bag, mine.Stats.Sheet with { EntityId = 0 }, mine.Skills.Learned, mine.Skills.Points, mine.Mounts.Owned, mine.Titles.Owned,
                mine.Titles.Active, mine.Pets.Owned, mine.Experience.Required, mine.Chaos.State?.TurnsLeft, mine.Quests.ActiveIds,
                mine.BagLock?.HasPassword, mine.Social.GuildName, mine.Social.GuildRank,
            },
            new JsonSerializerOptions { IncludeFields = true, WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
    }

    /// <summary>All that the client holds in words, and where.</summary>
    List<(string Place, string Words)> Texts()
    {
        var found = new List<(string, string)>();
        // By reference, so that objects pointing at each other end the walk, while two equal but
        // separate lists are both searched.
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var waiting = new Stack<(string Place, object Value)>();
        waiting.Push(("client", _player.Client));
        // Static fields outlive a session, so they are starting points as well. Open generic types
        // are left out, as their static fields can't be read without type arguments.
        foreach (var type in typeof(ZorClient).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters)) Look(type.Name, null, type, BindingFlags.Static);
        while (waiting.TryPop(out var next))
        {
            var (place, value) = next;
            // Strings come first because a string is itself enumerable and would fall apart into
            // letters. Other collections are followed by their items, not their inner fields; a
            // dictionary yields pairs, whose key and value are then looked at as fields.
            if (value is string words) found.Add((place, words));
            else if (value is IEnumerable list)
            {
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

        // Decides what is worth following. Long flat arrays are passed over: one of 4096 items is
        // still walked, one of 4097 isn't.
        void Push(string place, object? value)
        {
            var type = value?.GetType();
            // The connection holds no words but sealed bytes, and its own thread changes them meanwhile.
            if (type == null || type.IsPrimitive || type.IsEnum || value is Delegate or MemberInfo or UdpGameTransport or Array { Rank: 1, Length: > 4096 }) return;
            // Keeps the walk out of the platform's own objects, except for collections, strings
            // and value types, which can carry the game's words.
            var ours = type.IsValueType || value is string or IEnumerable || type.FullName!.StartsWith("Zor.", StringComparison.Ordinal);
            // A boxed value is a new object each time, so `seen` couldn't recognise it and isn't
            // asked. A string object shared by two fields is listed once, under the place that was
            // reached first.
            if (ours && !type.Name.EndsWith("Catalog", StringComparison.Ordinal) && (type.IsValueType || seen.Add(value!))) waiting.Push((place, value!));
        }
    }

    /// <summary>
    /// Bound by name at run time: renaming the private field breaks this call when a test runs, not
    /// when it is built.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_tracked")] static extern ref TrackedQuests Tracker(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "Send")] static extern void Send<T>(ZorClient client, T packet) where T : struct, IClientPacket;
}
