/*
 * Runs a realm in a process of its own, lets two fresh characters per life send it deeds in random
 * order, kills it after a random time and reads the database straight from the data folder.
 * Newcomer gives each a known stock that is on the disk before the clock starts, Deeds and Trade
 * send packets without waiting for answers, and Check compares the saved characters and guild with
 * that stock. The lives share one data folder, so a restart must also keep the characters of
 * earlier lives whole. The sums know only the deeds played here, so a new kind of deed needs its
 * place in them.
 */
using System.Diagnostics;
using System.Globalization;
using Xunit.Abstractions;
using Zor.Shared;
using static Zor.Realm.Tests.SampleGoods;

namespace Zor.Realm.Tests;

/// <summary>
/// A realm is killed at any moment while two characters trade, found a guild, donate, buy in its shop, have gems set, open
/// chests, take gifts and empty their mailboxes. Whatever is in the file then must add up. ZOR_KILLS says how often.
/// </summary>
public sealed class KillTests(ITestOutputHelper output) : IDisposable
{
    const int Gold = 60_000, Donation = 1000, Things = 20, Stones = 3, Chests = 8;
    /// <summary>
    /// Anything but a whole number makes the parse throw while the type is initialised, and then
    /// the test cannot run.
    /// </summary>
    static readonly int Kills = int.Parse(Environment.GetEnvironmentVariable("ZOR_KILLS") ?? "4", CultureInfo.InvariantCulture);

    readonly string _data = Directory.CreateTempSubdirectory("zor-realm").FullName;
    /// <summary>
    /// The test loads the content too, because it needs item ids for its packets and blacksmith
    /// prices and starter potions for its sums.
    /// </summary>
    readonly RealmContent _content = new(new RealmOptions { ContentFolder = TestRealm.Content.Value, DataFolder = "." });
    readonly Random _random = new();

    public void Dispose() => Directory.Delete(_data, recursive: true);

    [Fact]
    public async Task AKilledRealmKeepsWholeDeedsOnly()
    {
        var (deeds, lost) = (new Dictionary<string, int>(), TimeSpan.Zero);
        for (var life = 1; life <= Kills; life++)
        {
            using var process = await RealmProcess.Start(TestRealm.Content.Value, _data);
            await using var realm = new TestRealm(process.Url);
            using var founder = await Newcomer(realm, $"Bang Chủ {life}", $"test{life}a");
            using var friend = await Newcomer(realm, $"Bằng Hữu {life}", $"test{life}b");
            var donations = new List<TimeSpan>();
            // The clock starts only when both newcomers are saved, so the kill cannot hit their
            // preparation. Check gets both by name, and a missing one would throw.
            var clock = Stopwatch.StartNew();
            // A draw near zero kills the realm before a guild is founded, which is why a missing
            // guild is passed on as null and counts as an empty fund.
            var end = TimeSpan.FromMilliseconds(_random.Next(2500));
            while (clock.Elapsed < end)
            {
                // Each round asks for the deeds anew and shuffles them, so buying may come before
                // founding and the kill meets ever different neighbours.
                foreach (var deed in Deeds(founder, friend, $"Bang {life}").OrderBy(_ => _random.Next()).ToList())
                {
                    await deed();
                    await Task.Delay(_random.Next(8));
                    // This leaves only the round; one more donation is sent before the outer loop
                    // sees that time is up.
                    if (clock.Elapsed >= end) break;
                }

                founder.Player.Send(new GuildIntentPacket { Action = GuildAction.Donate, Target = $"{Donation}" });
                await Task.Delay(10);
                // The fund divided by one donation is the number the realm has confirmed: 3000
                // gives 3. Those confirmed together get the same time. Without a guild packet told
                // is null, the comparison is false and nothing is added.
                var told = founder.Player.Latest<GuildStatePacket>()?.Fund / Donation;
                while (donations.Count < told) donations.Add(clock.Elapsed);
            }

            process.Kill();
            var killed = clock.Elapsed;
            // Opened only after the kill, and disposed at the end of this life, before the next
            // realm starts on the same folder.
            using var database = new RealmDatabase(_data);
            var characters = database.Load<CharacterData>("characters").ToDictionary(character => character.Name);
            var guilds = database.Load<Guild>("guilds").ToDictionary(guild => guild.Name);
            // Earlier lives are checked again after each kill, but their counts go into a
            // dictionary that is thrown away, so that a deed is reported once.
            for (var each = 1; each <= life; each++)
                Check(characters[$"Bang Chủ {each}"], characters[$"Bằng Hữu {each}"], guilds.GetValueOrDefault($"Bang {each}"), each == life ? deeds : []);

            // With 7 donations confirmed and 5000 in the saved fund, kept is 5, and donations[5]
            // is when the sixth, the oldest lost one, was confirmed. From there to the kill is the
            // play that was lost.
            var kept = (int)((guilds.GetValueOrDefault($"Bang {life}")?.Fund ?? 0) / Donation);
            if (kept < donations.Count && killed - donations[kept] is var late && late > lost) lost = late;
        }

        output.WriteLine($"{Kills} kills; the longest time lost was {lost.TotalSeconds:0.00} s; kept were "
            + string.Join(", ", deeds.Select(deed => $"{deed.Value} × {deed.Key}")));
        Assert.True(lost < TimeSpan.FromSeconds(10), $"{lost} of play are lost");
    }

    /// <summary>A character with two stacks that stay in their slots.</summary>
    sealed record Hero(TestPlayer Player, string Name, byte ThingsSlot, byte ChestSlot) : IDisposable
    {
        public void Dispose() => Player.Dispose();
    }

    async Task<Hero> Newcomer(TestRealm realm, string name, string account)
    {
        var token = await realm.NewCharacter(name, account: account);
        var player = await TestPlayer.Enter(await realm.Ticket(token));
        foreach (var line in new[]
        {
            "/level 30", "/vip 12", $"/gold {Gold}", $"/give {GuildRules.FoundingCardKey}", $"/give DaDichChuyen {Things}",
            $"/give DaDucSo {Stones}", $"/give DaPhuMaSo {Stones}", $"/give RuongTanThu {Chests}",
        })
            player.Say(line);
        // The chests are asked for in the last line, so their arrival stands for all the lines
        // before it.
        var bag = await player.Bag(bag => bag.Count(IdOf("RuongTanThu")) == Chests);

        // An order is answered, even with a refusal, when all that was before is on the disk.
        await realm.Call<TopUpOrderDto>("/payments/orders", new CreateTopUpOrderRequestDto("s1", ""), token);
        return new Hero(player, name, SlotOf("DaDichChuyen"), SlotOf("RuongTanThu"));

        // First throws when the goods are missing, so a failed preparation shows here and not
        // later as a wrong sum.
        byte SlotOf(string key) => bag.Items.First(item => item.Kind == ItemKind.Goods && item.ItemId == IdOf(key)).Slot;
    }

    /// <summary>What can be done now; the realm refuses what makes no sense, or comes too soon.</summary>
    IEnumerable<Func<Task>> Deeds(Hero founder, Hero friend, string guild)
    {
        // Drawn once a round for both heroes, from 0 to 2. The hole may not be drilled yet; Check
        // counts only gems that really sit in a hole.
        var hole = (byte)_random.Next(Stones);
        yield return () => Trade(founder, friend);
        yield return () => Tell(founder, new GuildIntentPacket { Action = GuildAction.Create, Target = guild });
        yield return () => Tell(founder, new GuildIntentPacket { Action = GuildAction.BuyShop, Target = $"{IdOf("LoaNho")}:1" });
        foreach (var hero in new[] { founder, friend })
        {
            yield return () => Tell(hero, Smith(BlacksmithAction.Drill, 0, "DaDucSo"));
            yield return () => Tell(hero, Smith(BlacksmithAction.Inlay, hole, "DaPhuMaSo"));
            yield return () => Tell(hero, new UseItemIntentPacket { BagSlot = hero.ChestSlot, GoodsId = IdOf("RuongTanThu") });
            yield return () => Tell(hero, new GiftcodeIntentPacket { Code = GiftcodeRules.NewbieCode, Confirm = true });
            yield return () => Tell(hero, new DailyGiftIntentPacket { Kind = DailyGiftKind.Attendance });
            yield return () => Tell(hero, new MailIntentPacket { Action = MailAction.ClaimAll });
        }
    }

    /// <summary>
    /// The weapon is worn, hence Equipped, and Slot names a place on the body, the same one whose
    /// holes Check reads.
    /// </summary>
    BlacksmithIntentPacket Smith(BlacksmithAction action, byte hole, string stone) =>
        new() { Action = action, Slot = (byte)_content.WeaponSlot, Equipped = true, Hole = hole, StoneId = IdOf(stone) };

    /// <summary>Goods go one way and gold the other.</summary>
    async Task Trade(Hero founder, Hero friend)
    {
        // The two players have separate connections, so nothing orders their packets but the
        // pauses: Accept needs the invitation, Lock the offers and Confirm both locks. A trade
        // that fails for bad timing moves nothing, and the sums still hold.
        await Tell(founder, new TradeIntentPacket { Action = TradeAction.Invite, TargetName = friend.Name });
        await Task.Delay(10);
        await Tell(friend, new TradeIntentPacket { Action = TradeAction.Accept });
        await Task.Delay(10);
        await Tell(founder, new TradeIntentPacket { Action = TradeAction.SetOffer, Slots = [founder.ThingsSlot], Quantities = [2] });
        await Tell(friend, new TradeIntentPacket { Action = TradeAction.SetOffer, Gold = 300 });
        foreach (var action in new[] { TradeAction.Lock, TradeAction.Confirm })
        {
            await Task.Delay(10);
            await Tell(founder, new TradeIntentPacket { Action = action });
            await Tell(friend, new TradeIntentPacket { Action = action });
        }
    }

    static Task Tell<T>(Hero hero, T packet)
        where T : struct, IClientPacket
    {
        // No answer is awaited, so the kill can fall between a packet and the saving of what it
        // did.
        hero.Player.Send(packet);
        return Task.CompletedTask;
    }

    /// <summary>Every sum holds at any moment between two deeds, and at none within one.</summary>
    void Check(CharacterData founder, CharacterData friend, Guild? guild, Dictionary<string, int> deeds)
    {
        CharacterData[] both = [founder, friend];
        // Nobody applies to the guild, so its first member is the founder, who also makes the
        // donations and buys in the shop.
        var member = guild?.Members[0];
        var holes = both.Select(each => each.Worn[_content.WeaponSlot]!.Holes).ToList();
        var gems = holes.Sum(each => each.Count(gem => gem != GemLevel.Empty));
        // A used code and a day of attendance each bring one mail with gold, and the sum of gifts
        // relies on that.
        var codes = both.Sum(each => each.GiftcodesUsed.Count);
        var days = both.Sum(each => each.AttendanceDays);
        // Contribution is 1 point per 100 donated, so a donation of 1000 earns 10. Points spent on
        // these goods are added back before comparing.
        var bought = Count("LoaNho");
        // An opened chest must have left a weapon in a bag: with 5 of the 16 opened, 11 chests and
        // 5 weapons are wanted.
        var chests = Count("RuongTanThu");
        var mails = both.SelectMany(each => each.Mails).ToList();
        var waiting = mails.Where(mail => !mail.Claimed).ToList();
        // Fees are worked out from the weapons: a hole has cost its drilling, a filled one its
        // inlay as well. Two holes with a gem in the first make DrillCost(0) + DrillCost(1) +
        // InlayCost(0).
        var fees = holes.Sum(each => each.Index().Sum(hole =>
            _content.Enhance.DrillCost(hole.Index, 1) + (hole.Item == GemLevel.Empty ? 0 : _content.Enhance.InlayCost(hole.Index, 1))));
        // What mails bring is added to the wanted side, and what still waits in them to the found
        // side, so claiming changes no sum. For gold, 2 × (500 + 60,000) = 121,000 plus the gold
        // of the mails must equal purses, waiting mails, fund and fees; a trade only moves 300
        // between purses.
        var potion = _content.StarterPotions().First();

        (string What, long Wanted, long Found)[] sums =
        [
            ("gold", 2 * (500 + Gold) + mails.Sum(mail => mail.Gold),
                both.Sum(each => each.Gold) + waiting.Sum(mail => mail.Gold) + (guild?.Fund ?? 0) + fees),
            ("gems", mails.Sum(mail => mail.Gems), both.Sum(each => each.Gems) + waiting.Sum(mail => mail.Gems)),
            ("gifts", codes + days, mails.Count(mail => mail.Gold > 0)),
            ("goods traded", 2 * Things, Count("DaDichChuyen")),
            ("founding cards", 2, Count(GuildRules.FoundingCardKey) + (guild == null ? 0 : 1)),
            ("drills", 2 * Stones, Count("DaDucSo") + holes.Sum(each => each.Length)),
            ("gem stones", 2 * Stones, Count("DaPhuMaSo") + gems),
            ("chests", 2 * Chests, chests + both.Sum(each => each.Bag.Count(item => item?.Kind == ItemKind.Weapon))),
            ("contribution", (guild?.Fund ?? 0) / 100, (member?.Contribution ?? 0) + bought * GuildFeature.ShopGoods.First(goods => goods.Key == "LoaNho").Points),
            ("potions", 2 * potion.Quantity + PotionsIn(mails), CountOf(potion.Id) + PotionsIn(waiting)),
        ];
        // Broken sums become lines of text compared with an empty list, so one failure names them
        // all.
        Assert.Equal([], sums.Where(sum => sum.Wanted != sum.Found).Select(sum => $"{founder.Name}, {sum.What}: {sum.Wanted} wanted, {sum.Found} found"));

        // A trade takes 2 things from the founder, so 14 left of 20 mean 3 trades.
        Note("trades", (Things - founder.Bag.Sum(item => item?.Id == IdOf("DaDichChuyen") ? item.Quantity : 0)) / 2);
        Note("guilds", guild == null ? 0 : 1);
        Note("donations", (int)((guild?.Fund ?? 0) / Donation));
        Note("guild goods", bought);
        Note("gems set", gems);
        Note("chests opened", 2 * Chests - chests);
        Note("gifts", codes + days);
        Note("mails taken", mails.Count(mail => mail.Claimed));

        int PotionsIn(List<MailRecord> letters) =>
            letters.SelectMany(mail => mail.Items).Where(item => item.Id == potion.Id).Sum(item => item.Quantity);

        int Count(string key) => CountOf(IdOf(key));

        int CountOf(ushort id) =>
            both.SelectMany(each => each.Bag).Where(item => item?.Kind == ItemKind.Goods && item.Id == id).Sum(item => item!.Quantity);

        void Note(string deed, int count) => deeds[deed] = deeds.GetValueOrDefault(deed) + count;
    }
}
