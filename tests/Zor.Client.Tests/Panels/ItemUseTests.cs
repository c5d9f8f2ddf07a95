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
        Enter();
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        Assert.True(GoodsCatalog.Current.TryGet(key, out var goods));
        Bag(Client) = [default, new SlotView(ItemKind.Goods, goods.Id, count, 0, 0)];
        UseItem(Client, 1);
        UseItem(Client, 0);
        UseItem(Client, 2);

        var asked = AskedSlot(Client) == 1 ? "how many" : Chest(Client).Visible ? "which" : Speaking(Client) ? "what to say" : Notice;
        Assert.Equal((sent, question), (Server.Take<UseItemIntentPacket>().Count, asked));
        Assert.Equal(asked is "how many" or "what to say", ClosePrompt(Client));
    }

    [Fact]
    public void Pets_get_the_food_of_their_age()
    {
        var (child, adult) = (new PetRecord { Id = 1, Stage = PetStage.Child, Feeding = 5 }, new PetRecord { Id = 2, Stage = PetStage.Adult, Feeding = 5 });
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        Assert.Equal((true, false), Takes("ThucAnThu"));
        Assert.Equal((false, true), Takes("DaiDiaTinhHoa"));
        Assert.Equal((false, false), Takes("PhucSinhThao"));

        (bool, bool) Takes(string key)
        {
            Assert.True(GoodsCatalog.Current.TryGet(key, out var goods));
            return (ZorClient.CanTake(child, goods.Use!.Pet!), ZorClient.CanTake(adult, goods.Use!.Pet!));
        }
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_bag")] static extern ref SlotView[] Bag(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_useCountSlot")] static extern ref int AskedSlot(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_speakerPromptOpen")] static extern ref bool Speaking(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_choiceChest")] static extern ref ChoiceChestPanel Chest(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendUseItem")] static extern void UseItem(ZorClient client, int slot);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "ClosePrompt")] static extern bool ClosePrompt(ZorClient client);
}
