namespace Zor.Client;

/// <summary>Every window and menu of the playing screen.</summary>
public sealed partial class ZorClient
{
    readonly PanelStack _panels = new();

    /// <summary>The order decides how windows stack that open in the same frame.</summary>
    void RegisterPanels()
    {
        var (mine, now) = (_character, _connection);
        _panels.Clear();
        IPanel[] panels =
        [
            now.ClassAdvance, now.Npc.Dialog, now.Shop, now.Storage, now.Smith, now.QuestPanel, now.Trade, mine.Sheet, now.Zones.Panel,
            mine.Skills.Panel, now.PartyPanel, now.Leaderboard, now.PlayerInfo, mine.WorldMap, now.Giftcode, mine.Settings, mine.LootFilter,
            now.Quiz, now.Mail, mine.News, now.Events.Panel, now.Exchange, mine.TopUp.Panel, mine.Vip.Panel, now.ChoiceChest, now.ClassChange,
            mine.Scriptures.Panel, mine.FirstTopUp.Panel, now.Books, mine.Mounts.Panel, mine.Titles.Panel, mine.Pets.Panel, mine.Chaos.Panel,
            now.Guild, now.Friends,
        ];
        foreach (var panel in panels) _panels.Register(panel);
        foreach (var menu in new IPanel[] { now.PlayerMenu, now.SelfMenu, now.PartyMenu }) _panels.RegisterMenu(menu);

        mine.Sheet.AutoSellMark = mine.LootFilter.Marks;
        mine.Sheet.Connect(
            SendEquip, SendUnequip, SendDropItem, SendRequestItemDetail,
            slot => SendShowOff((byte)slot, false), slot => SendShowOff((byte)slot, true), ShowNotice);
        mine.Sheet.UseItem = SendUseItem;
        mine.Sheet.Dismantle = SendDismantle;
        mine.News.Bind(mine.Events, EventItemName, EventNpcLabel);
        mine.Quests.BagCount = CountBagGoods;
        mine.Quests.MyFaction = MyFactionKey;
        now.Guild.MyFaction = MyFactionKey;
    }

    /// <summary>For the buttons and keys that show and hide a window: one that lies under others comes to the top first.</summary>
    /// <param name="from">The window that holds the button.</param>
    void Turn(IPanel panel, Action toggle, IPanel? from = null)
    {
        if (!_panels.Uncover(panel, from)) toggle();
    }

    /// <summary>Escape closes one thing at a time, and at last takes the keyboard from its field.</summary>
    void ClosePanels()
    {
        // The question still lies on top when the player has turned to something else.
        if (CurrentPrompt() is { Visible: true } prompt) prompt.Close();
        else if (_connection.Journey.Ask != null) _connection.Journey.Ask = null;
        else if (_panels.TypesBelow || !_panels.CloseTopmost())
        {
            Gui.Focus("");
            _character.Chat.Panel.CloseMenu();
            _character.Chat.Panel.CloseLists();
        }
    }

    void CloseRowMenus()
    {
        _connection.Friends.CloseMenu();
        _connection.Guild.CloseMenu();
        _character.Chat.Panel.CloseMenu();
        _connection.Leaderboard.CloseMenu();
    }
}
