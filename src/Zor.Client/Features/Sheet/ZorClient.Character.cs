namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly CharacterSheet Sheet = new();
        /// <summary>What the service windows know of single items, made once since they are handed over every frame.</summary>
        public ItemDetailLookup? KnownDetails;
    }

    const float PickupRange = 2.5f;

    void TogglePanels()
    {
        _character.Sheet.Visible = !_character.Sheet.Visible;
        if (_character.Sheet.Visible) _character.Sheet.PlaceOnce();
    }

    void ToggleSkillPanel()
    {
        _character.Skills.Panel.Visible = !_character.Skills.Panel.Visible;
        if (!_character.Skills.Panel.Visible) return;
        _character.Skills.Panel.PlaceOnce();
        RebuildSkillBoard();
    }

    void RebuildSkillBoard()
    {
        if (Me is { } me && SkillCatalogs.Skills is { } skills)
            _character.Skills.Board.Rebuild(
                skills, me.Role, me.BaseClass, _character.Skills.Learned, _character.Skills.Points, _character.Bag.Gold, ScriptureCatalog.IsLoaded ? ScriptureCatalog.Current : null);
    }

    /// <summary>Character sheet, bag, settings and the skill window.</summary>
    void TickSkillPanel()
    {
        if (ZorInput.KeyDown(Key.S) && !Typing) ToggleSkillPanel();
        TakeSheetButton();
        if (_character.Sheet.TakeBagBuyRequest()) SendBuyBagSlot();
        if (_character.Sheet.TakeBagSortRequest()) SendSortBag();
        TickSettings();
        if (_character.LootFilter.TakeSave(out var filter)) SendLootFilter(filter);
        if (Me is { } me) _character.LootFilter.Bind(_character.Bag.Slots, me.Level, me.Role, me.BaseClass);

        _character.Sheet.BagLockLabel = BagLockButtonLabel;
        if (_character.Sheet.TakeBagLockRequest()) OpenBagLockPrompt(false);
        _character.Sheet.VipLevel = _character.Vip.Level;
        var service = _character.Sheet.TakeBagVipRequest();
        if (service != 0) OpenVipPanel(service);
        DockStorage();
        if (_character.Sheet.TakeBagSplitRequest(out var slot, out var count)) SendSplitBag(slot, count);
        if (_character.Sheet.TakeBagSwapRequest(out var from, out var to)) SendSwapBag(from, to);
        TakeSkillRequests();
    }

    /// <summary>The character sheet leads to the other windows of the character.</summary>
    void TakeSheetButton()
    {
        switch (_character.Sheet.TakeButton())
        {
            case CharacterPanel.Button.Skills: ToggleSkillPanel(); break;
            case CharacterPanel.Button.Books: _connection.Books.Toggle(); break;
            case CharacterPanel.Button.Mounts: _character.Mounts.Panel.Toggle(); break;
            case CharacterPanel.Button.Pets: _character.Pets.Panel.Toggle(); break;
            case CharacterPanel.Button.Titles: _character.Titles.Panel.Toggle(); break;
        }
    }

    /// <summary>Shows the character as it is now.</summary>
    void BindSheet(EntityView? me)
    {
        if (!_character.Sheet.Visible || me == null) return;
        var faction = IdCatalog.IsLoaded && !me.Faction.IsNone ? IdCatalog.Current.Factions.DisplayName(me.Faction) : "";
        _character.Sheet.Bind(_character.Bag.Worn, _character.Bag.Slots, new CharacterIdentity(me.Name, me.ClassName, faction, me.Level, me.MaxHp, _character.Stats.MaxMp), _connection.Social.GuildName);
    }

    void TickSettings()
    {
        if (_character.Settings.TakeGraphicsChange(out var saving)) SetGraphicsSaving(saving);
        _character.Settings.Saving = GraphicsSaving;
        if (_character.Settings.TakeWeatherChange(out var weather)) SetWeatherOn(weather);
        _character.Settings.Weather = WeatherOn;
        if (_character.Settings.TakeAutoPartyChange(out var autoParty)) SetAutoParty(autoParty);
        _character.Settings.AutoParty = AutoPartyOn;
    }

    void TakeSkillRequests()
    {
        if (_character.Skills.Panel.TakeCloseRequest())
        {
            _character.Skills.Panel.Visible = false;
            _character.Skills.Panel.CloseMenu();
        }

        if (_character.Skills.Panel.TakeAssignRequest(out var skillId, out var barSlot))
        {
            if (MayUse(skillId))
            {
                _character.Skills.Bar.Assign(barSlot, skillId);
                SendSkillBar();
            }

            RebuildSkillBoard();
        }

        SendLearnSkill(_character.Skills.Panel.TakeLearnRequest());
    }

    /// <summary>0 empties a slot.</summary>
    bool MayUse(int skillId) => skillId == 0
        || (Me is { } me && SkillCatalogs.Skills is { } skills && skills.TryGet(skillId, out var skill) && skill.LearnableBy(me.Role, me.BaseClass));

    void TickClassAdvance()
    {
        _connection.PlayerInfo.Tick();
        var role = _connection.ClassAdvance.TakeChoice();
        if (role.IsNone) return;
        SendClassAdvance(role);
        _connection.ClassAdvance.Close();
    }

    void TickPickup()
    {
        if (!ZorInput.KeyDown(Key.X) || Typing || Me is not { Body: { } body }) return;
        var (x, y) = WorldView.ToServer(body.Position);
        var pile = _connection.GroundLoot.Piles.Nearest(x, y, PickupRange);
        if (pile != 0) SendPickup(pile);
        else TryGatherQuestSpot(body.Position);
    }
}
