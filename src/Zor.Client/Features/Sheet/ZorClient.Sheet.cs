namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly CharacterSheet Sheet = new();
        public readonly Stats Stats = new();

        /// <summary>What the service windows know of single items, made once since they are handed over every frame.</summary>
        public ItemDetailLookup? KnownDetails;
    }

    /// <summary>The numbers of the own character.</summary>
    internal sealed class Stats
    {
        public CharacterStatsPacket Sheet;
        public bool Known;
        public int Mp;
        public int MaxMp;

        /// <summary>0 while it is unknown.</summary>
        public float AttackRange => Sheet.AttackRange;
    }

    void TogglePanels() => Turn(_character.Sheet, () =>
    {
        var sheet = _character.Sheet;
        sheet.Visible = !sheet.Visible;
        if (sheet.Visible) sheet.PlaceOnce();
    });

    void TickSheet()
    {
        var sheet = _character.Sheet;
        TakeSheetButton();
        if (sheet.TakeBagBuyRequest()) SendBuyBagSlot();
        if (sheet.TakeBagSortRequest()) SendSortBag();
        if (_character.BagLock is { } bagLock)
        {
            sheet.BagLockLabel = BagLockPrompt.ButtonLabel(bagLock);
            if (sheet.TakeBagLockRequest()) _connection.BagLock.Open(bagLock);
        }

        sheet.VipLevel = _character.Vip.Level;
        var service = sheet.TakeBagVipRequest();
        if (service != 0) OpenVipPanel(service);
        DockStorage();
        if (sheet.TakeBagSplitRequest(out var slot, out var count)) SendSplitBag(slot, count);
        if (sheet.TakeBagSwapRequest(out var from, out var to)) SendSwapBag(from, to);
    }

    /// <summary>The character sheet leads to the other windows of the character.</summary>
    void TakeSheetButton()
    {
        var (mine, books) = (_character, _connection.Books);
        switch (mine.Sheet.TakeButton())
        {
            case CharacterPanel.Button.Skills: ToggleSkillPanel(mine.Sheet); break;
            case CharacterPanel.Button.Books: Turn(books, books.Toggle, mine.Sheet); break;
            case CharacterPanel.Button.Mounts: Turn(mine.Mounts.Panel, mine.Mounts.Panel.Toggle, mine.Sheet); break;
            case CharacterPanel.Button.Pets: Turn(mine.Pets.Panel, mine.Pets.Panel.Toggle, mine.Sheet); break;
            case CharacterPanel.Button.Titles: Turn(mine.Titles.Panel, mine.Titles.Panel.Toggle, mine.Sheet); break;
            case CharacterPanel.Button.Scriptures: Turn(mine.Scriptures.Panel, mine.Scriptures.Panel.Toggle, mine.Sheet); break;
        }
    }

    /// <summary>Hands over the character as it is now, also while the sheet is closed: every tooltip compares with what it wears.</summary>
    void BindSheet(EntityView? me)
    {
        if (me == null) return;
        var faction = IdCatalog.IsLoaded && !me.Faction.IsNone ? IdCatalog.Current.Factions.DisplayName(me.Faction) : "";
        var identity = new CharacterIdentity(me.Name, me.ClassName, faction, me.Level, me.MaxHp, _character.Stats.MaxMp);
        _character.Sheet.Bind(_character.Bag.Worn, _character.Bag.Slots, identity, _character.Social.GuildName);
    }

    void ApplyCharacterStats(CharacterStatsPacket stats)
    {
        if (stats.EntityId != MyEntityId) return;
        ObservePowerChange(stats);
        (_character.Stats.Sheet, _character.Stats.Known) = (stats, true);
        _character.Sheet.ApplyStats(stats);
    }
}
