/*
 * Plays the client against a test server and checks how bag goods, pet food, the bag lock and
 * loudspeaker lines behave. Tests of the whole client call Enter first, feed packets in through
 * Hear and read the outcome from Server, Notice or the panels. The pet and banner tests need no
 * entered client and work on records or on a banner with its own root node. The accessors at the
 * end reach client members that the tests cannot call directly.
 */
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ItemUseTests : ClientTest
{
    const string Nothing = "";

    /// <summary>What a use sends at once, and what it asks instead.</summary>
    [Theory]
    [InlineData("BinhHPBe", 9, 1, Nothing)]
    [InlineData("RuongNgoc", 1, 1, Nothing)]
    [InlineData("RuongNgoc", 5, 0, "how many")]
    [InlineData("KinhNghiemDan", 3, 0, "how many")]
    [InlineData("RuongTruyenThuyet", 1, 0, "which")]
    [InlineData("TrungPhoThong", 1, 1, Nothing)]
    [InlineData("ThucAnThu", 1, 0, "Bạn chưa có pet nào — mở trứng pet trước.")]
    [InlineData("LoaNho", 1, 0, "what to say")]
    public void Goods_are_used_at_once_or_after_a_question(string key, int count, int sent, string question)
    {
        // Three slots are tried on a bag of two: slot 1 holds the goods, slot 0 is empty and slot
        // 2 lies past the end. The expected count covers all three calls, so the empty and the
        // missing slot must neither send nor throw.
        Enter();
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        Assert.True(GoodsCatalog.Current.TryGet(key, out var goods));
        Bag(Client) = [default, new SlotView(ItemKind.Goods, goods.Id, count, 0, 0)];
        UseItem(Client, 1);
        UseItem(Client, 0);
        UseItem(Client, 2);

        // The checks run from the most specific question to the least. Notice is read only when no
        // count, chest or speaker is open, so a refusal text shows up as the question of its row.
        var asked = AskedSlot(Client) == 1 ? "how many" : Chest(Client).Visible ? "which" : Speaking(Client) ? "what to say" : Notice;
        Assert.Equal((sent, question), (Server.Take<UseItemIntentPacket>().Count, asked));
        // Only the count and the speaker count as an open prompt; the choice chest and a plain
        // notice do not.
        Assert.Equal(asked is "how many" or "what to say", Asks(Client));
    }

    [Fact]
    public void Pets_get_the_food_of_their_age()
    {
        // Both pets have the same Feeding, so Stage alone can make the results differ.
        var (child, adult) = (new PetRecord { Id = 1, Stage = PetStage.Child, Feeding = 5 }, new PetRecord { Id = 2, Stage = PetStage.Adult, Feeding = 5 });
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        Assert.Equal((true, false), Takes("ThucAnThu"));
        Assert.Equal((false, true), Takes("DaiDiaTinhHoa"));
        Assert.Equal((false, false), Takes("PhucSinhThao"));

        (bool, bool) Takes(string key)
        {
            Assert.True(GoodsCatalog.Current.TryGet(key, out var goods));
            // A good without a pet use would throw here instead of giving false, so Takes suits
            // only food for pets.
            return (ZorClient.CanTake(child, goods.Use!.Pet!), ZorClient.CanTake(adult, goods.Use!.Pet!));
        }
    }

    [Fact]
    public void A_refusal_for_the_bag_lock_asks_for_the_code_once()
    {
        Enter();
        Hear(new BagLockStatePacket { HasPassword = true, Unlocked = true });
        Assert.False(Asks(Client));
        // The first refusal opens the prompt and the second arrives while a code is half entered.
        // Submit must still send "123456", which shows that the repeated refusal did not empty the
        // field.
        Hear(new BagLockStatePacket { HasPassword = true, Result = BagLockResult.Required });
        Codes(Client)[0] = "123456";
        Hear(new BagLockStatePacket { HasPassword = true, Result = BagLockResult.Required });
        Client.Connection.BagLock.Submit();
        Frame();
        Assert.Equal(new BagLockIntentPacket { Action = BagLockAction.Unlock, Password = "123456" }, Server.Take<BagLockIntentPacket>().Single());

        // The wait is told in minutes rounded up: 61 seconds become 2 minutes. Too many tries also
        // empties the typed code, while the plain refusal above left it alone.
        Hear(new BagLockStatePacket { HasPassword = true, Action = BagLockAction.Unlock, Result = BagLockResult.TooManyTries, SecondsLeft = 61 });
        Assert.Equal(("", "Nhập sai quá nhiều lần — 2 phút nữa mới thử lại được."), (Codes(Client)[0], Notice));
        Hear(new BagLockStatePacket { HasPassword = true, Unlocked = true, Action = BagLockAction.Unlock });
        Assert.False(Asks(Client));
    }

    [Fact]
    public void Loudspeakers_are_heard_one_after_the_other_and_the_last_twenty_at_most()
    {
        var banner = new SpeakerBanner(new Node("root"));
        for (var i = 1; i <= 25; i++) banner.Say("Lan", "câu " + i);
        var heard = new List<string>();
        for (var now = 100.0; now < 300; now += 4)
        {
            banner.Tick(true, now);
            heard.Add(banner.Line);
        }

        Assert.Equal(["📢 Lan: câu 6", "📢 Lan: câu 6", "📢 Lan: câu 7"], heard.Take(3));
        Assert.Equal(("📢 Lan: câu 25", ""), (heard[39], heard[40]));
    }

    [Fact]
    public void Who_speaks_is_read_to_the_end_of_a_long_line()
    {
        var root = new Node("root");
        var banner = new SpeakerBanner(root);
        // The long text holds a speaker mark of its own, which must scroll with the words and not
        // pass for the name of who speaks.
        banner.Say("Lan", string.Concat(Enumerable.Repeat("câu dài ", 25)) + "📢 Hùng: câu khác");
        var band = root.Find("SpeakerBanner")!;
        var (name, text) = (band.Find("Name")!, band.Find("Window")!.Find("Text")!);
        banner.Tick(true, 100);
        var (stands, runs) = (name.CanvasRect, text.CanvasRect);
        // Seven seconds later the name stands where it stood, while the text has run more than 500
        // units to the left.
        banner.Tick(true, 107);
        Assert.Equal(stands, name.CanvasRect);
        Assert.True(text.CanvasRect.X < runs.X - 500);
    }

    static ref SlotView[] Bag(ZorClient client) => ref client.Character.Bag.Slots;
    static int AskedSlot(ZorClient client) => client.Character.UseCount.Slot;
    static bool Speaking(ZorClient client) => client.Character.Speaker.Visible;
    static ChoiceChestPanel Chest(ZorClient client) => client.Connection.ChoiceChest;
    /// <summary>
    /// The runtime finds the target by this string and the signature, so a renamed client method
    /// still compiles here and fails only when the accessor is called.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendUseItem")] static extern void UseItem(ZorClient client, int slot);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "get_PromptOpen")] static extern bool Asks(ZorClient client);
    static string[] Codes(ZorClient client) => client.Connection.BagLock.Codes;
}
