/*
 * Checks which keeper a shop, smith or quest window belongs to when the player turns from one to
 * another, walks off or gets a late reply. The constructor loads real sample catalogs and places
 * the character between two keepers. Ask opens a service as a dialog row would and Answer plays
 * the server's reply, so a test can let the two cross. A shop shows only after its reply.
 */
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>Between the physician and the smith of a caravan, who stand five tiles apart.</summary>
public sealed class KeeperTests : ClientTest
{
    const string Physician = "ThanYSa", Smith = "ThoRenSa";

    public KeeperTests()
    {
        // Each catalog is built on the one before: the NPCs need the maps and the quests need the
        // NPCs.
        var maps = MapCatalog.Load(SampleConfig.Read("maps.json"));
        QuestCatalog.Load(SampleConfig.Read("quests.json"), NpcCatalog.Load(SampleConfig.Read("npcs.json"), maps));
        Enter();
        Hear(new ZoneChangedPacket { MapKey = "SaMacVongAm", MapDisplayName = "", X = 20, Y = 41 });
        Hear(Spawn(Me, x: 20, y: 41));
    }

    ShopPanel Shop => Client.Connection.Shop;
    QuestPanel Page => Client.Connection.QuestPanel;

    static NpcDefinition Npc(string key) => NpcCatalog.Current.All.Single(npc => npc.Key == key);

    /// <summary>
    /// Quest stays 0 for services that are not about a quest.
    /// </summary>
    void Ask(string npc, NpcFunction function, ushort quest = 0) => Serve(Client, function, Npc(npc), new(function, "", QuestId: quest));

    void Answer(string npc) => Hear(new ShopContentsPacket { NpcKey = npc, PageCount = 1, Entries = [] });

    [Fact]
    public void A_shop_keeps_its_keeper_whatever_quests_are_looked_at()
    {
        Ask(Physician, NpcFunction.Shop);
        Answer(Physician);
        // Called twice so that the quest log opens and shuts again, leaving the shop as the window
        // in question.
        Log(Client);
        Log(Client);
        Ask(Smith, NpcFunction.Quest, QuestCatalog.Current.AtNpc(Smith)[0].Id);
        Assert.True(Page.Visible);
        // Drops what asking has sent, so that the sale is the only shop packet left to check.
        Server.Sent.Clear();
        Sell(Client, ShopAction.Sell);
        Assert.Equal(Physician, Assert.Single(Server.Take<ShopIntentPacket>()).NpcKey);

        // Seven tiles from the one, two from the other.
        Hear(Spawn(Me, x: 25, y: 41));
        Assert.Equal((false, true), (Shop.Visible, Page.Visible));
    }

    [Fact]
    public void Who_turns_to_another_keeper_has_done_with_the_first()
    {
        Ask(Physician, NpcFunction.Shop);
        Answer(Physician);
        Ask(Smith, NpcFunction.Blacksmith);
        Assert.Equal((false, true), (Shop.Visible, Client.Connection.Smith.Visible));

        // The answer of the one who was left in the meantime comes too late.
        Ask(Physician, NpcFunction.Shop);
        Ask(Smith, NpcFunction.Shop);
        Answer(Physician);
        Assert.False(Shop.Visible);
        Answer(Smith);
        Assert.True(Shop.Visible);
    }

    [Theory]
    [InlineData("")]
    [InlineData("NguoiLa")]
    public void A_shop_of_nobody_known_opens_too(string npc)
    {
        // Unlike the late reply of a known keeper, a reply under one of these keys opens the shop
        // although the physician was asked.
        Ask(Physician, NpcFunction.Shop);
        Answer(npc);
        Assert.True(Shop.Visible);
    }

    [Fact]
    public void Return_is_not_the_smiths_while_a_question_lies_above_him()
    {
        Ask(Smith, NpcFunction.Blacksmith);
        // On the first pass only the smith is open and Return must not start typing in the chat.
        // On the second the rename question lies above him and Return does reach the chat.
        foreach (var asked in new[] { false, true })
        {
            if (asked) Client.Connection.Rename.Open("Lan");
            Device.SetKey(Key.Return, true);
            Frame();
            Device.SetKey(Key.Return, false);
            Assert.Equal(asked, Client.Character.Chat.Panel.Typing);
        }
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "OpenNpcService")] static extern void Serve(ZorClient client, NpcFunction function, NpcDefinition npc, NpcDialogRow row);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "ToggleQuestLog")] static extern void Log(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendShopIntent")]
    static extern void Sell(
        ZorClient client, ShopAction action, ItemKind kind = ItemKind.Armor, int itemId = 0, int bagSlot = 0, int quantity = 1, ShopCurrency payWith = ShopCurrency.Gold);
}
