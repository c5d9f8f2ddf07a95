namespace Zor.Client;

public sealed partial class ZorClient
{
    const float PickupRange = 2.5f;

    void TogglePanels()
    {
        _sheet.Visible = !_sheet.Visible;
        if (_sheet.Visible) _sheet.PlaceOnce();
    }

    void ToggleSkillPanel()
    {
        _skillPanel.Visible = !_skillPanel.Visible;
        if (!_skillPanel.Visible) return;
        _skillPanel.PlaceOnce();
        RebuildSkillBoard();
    }

    void RebuildSkillBoard()
    {
        if (Me is { } me && SkillCatalogs.Skills is { } skills)
            _skillBoard.Rebuild(
                skills, me.Role, me.BaseClass, _learnedSkills, _skillPoints, _myGold, ScriptureCatalog.IsLoaded ? ScriptureCatalog.Current : null);
    }

    /// <summary>Character sheet, bag, settings and the skill window.</summary>
    void TickSkillPanel()
    {
        if (ZorInput.KeyDown(Key.S) && !Typing) ToggleSkillPanel();
        TakeSheetButton();
        if (_sheet.TakeBagBuyRequest()) SendBuyBagSlot();
        if (_sheet.TakeBagSortRequest()) SendSortBag();
        TickSettings();
        if (_lootFilter.TakeSave(out var filter)) SendLootFilter(filter);
        if (Me is { } me) _lootFilter.Bind(_bag, me.Level, me.Role, me.BaseClass);

        _sheet.BagLockLabel = BagLockButtonLabel;
        if (_sheet.TakeBagLockRequest()) OpenBagLockPrompt(false);
        _sheet.VipLevel = _vipLevel;
        var service = _sheet.TakeBagVipRequest();
        if (service != 0) OpenVipPanel(service);
        DockStorage();
        if (_sheet.TakeBagSplitRequest(out var slot, out var count)) SendSplitBag(slot, count);
        if (_sheet.TakeBagSwapRequest(out var from, out var to)) SendSwapBag(from, to);
        TakeSkillRequests();
    }

    /// <summary>The character sheet leads to the other windows of the character.</summary>
    void TakeSheetButton()
    {
        switch (_sheet.TakeButton())
        {
            case CharacterPanel.Button.Skills: ToggleSkillPanel(); break;
            case CharacterPanel.Button.Books: _books.Toggle(); break;
            case CharacterPanel.Button.Mounts: _mountPanel.Toggle(); break;
            case CharacterPanel.Button.Pets: _petPanel.Toggle(); break;
            case CharacterPanel.Button.Titles: _titlePanel.Toggle(); break;
        }
    }

    /// <summary>Shows the character as it is now.</summary>
    void BindSheet(EntityView? me)
    {
        if (!_sheet.Visible || me == null) return;
        var faction = IdCatalog.IsLoaded && !me.Faction.IsNone ? IdCatalog.Current.Factions.DisplayName(me.Faction) : "";
        _sheet.Bind(_worn, _bag, new CharacterIdentity(me.Name, me.ClassName, faction, me.Level, me.MaxHp, _myMaxMp), _social.GuildName);
    }

    void TickSettings()
    {
        if (_settings.TakeGraphicsChange(out var saving)) SetGraphicsSaving(saving);
        _settings.Saving = GraphicsSaving;
        if (_settings.TakeWeatherChange(out var weather)) SetWeatherOn(weather);
        _settings.Weather = WeatherOn;
        if (_settings.TakeAutoPartyChange(out var autoParty)) SetAutoParty(autoParty);
        _settings.AutoParty = AutoPartyOn;
    }

    void TakeSkillRequests()
    {
        if (_skillPanel.TakeCloseRequest())
        {
            _skillPanel.Visible = false;
            _skillPanel.CloseMenu();
        }

        if (_skillPanel.TakeAssignRequest(out var skillId, out var barSlot))
        {
            if (MayUse(skillId))
            {
                _skillBar.Assign(barSlot, skillId);
                SendSkillBar();
            }

            RebuildSkillBoard();
        }

        SendLearnSkill(_skillPanel.TakeLearnRequest());
    }

    /// <summary>0 empties a slot.</summary>
    bool MayUse(int skillId) => skillId == 0
        || (Me is { } me && SkillCatalogs.Skills is { } skills && skills.TryGet(skillId, out var skill) && skill.LearnableBy(me.Role, me.BaseClass));

    void TickClassAdvance()
    {
        _playerInfo.Tick();
        var role = _classAdvance.TakeChoice();
        if (role.IsNone) return;
        SendClassAdvance(role);
        _classAdvance.Close();
    }

    void TickPickup()
    {
        if (!ZorInput.KeyDown(Key.X) || Typing || Me is not { Body: { } body }) return;
        var (x, y) = WorldView.ToServer(body.Position);
        var pile = _groundLoot.Nearest(x, y, PickupRange);
        if (pile != 0) SendPickup(pile);
        else TryGatherQuestSpot(body.Position);
    }
}
