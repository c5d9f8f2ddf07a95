namespace Zor.Client;

public sealed partial class ZorClient
{
    const double LevelUpSeconds = 3;
    const double RewardLabelSeconds = 3;

    /// <summary>Experience that arrives before then is labelled as a quest's.</summary>
    double _questRewardExpectedUntil;

    void ApplyExperience(ExperienceChangedPacket change)
    {
        if (change.EntityId != _myEntityId) return;
        (_experience, _experienceRequired) = (change.Experience, change.Required);
        if (change.Flags.HasFlag(ExperienceFlags.LeveledUp))
        {
            _levelUpFlashUntil = Clock.Now + LevelUpSeconds;
            if (Me is { Body: { } body })
                _floating.Add(body.Position + Vector3.UnitY * 0.6f, Loc.T("LÊN CẤP ") + change.Level + "!", LevelUpPop, Clock.Now);
        }
        else if (change.Gained > 0)
            _gains.Add("+" + Money.Format(change.Gained) + " EXP" + TakeExperienceSource(), GainFeed.Experience, Clock.Now);
    }

    /// <summary>A quest or a pill explains one gain only.</summary>
    string TakeExperienceSource()
    {
        if (Clock.Now < _questRewardExpectedUntil)
        {
            _questRewardExpectedUntil = 0;
            return Loc.T(" (nhiệm vụ)");
        }

        if (Clock.Now >= _pillExpExpectedUntil) return "";
        _pillExpExpectedUntil = 0;
        return Loc.T(" (đan)");
    }

    void ApplyCharacterStats(CharacterStatsPacket stats)
    {
        if (stats.EntityId != _myEntityId) return;
        ObservePowerChange(stats);
        (_myStats, _hasMyStats) = (stats, true);
        _sheet.ApplyStats(stats);
        if (stats.SkillPoints == _skillPoints) return;
        // A new level brings points without a new list of skills.
        _skillPoints = stats.SkillPoints;
        RebuildSkillBoard();
    }

    void ReadSkillList(ref PacketReader reader)
    {
        var list = SkillListPacket.ReadHeader(ref reader);
        _skillPoints = list.SkillPoints;
        _learnedSkills.Clear();
        for (var i = 0; i < list.Count; i++)
        {
            var skill = SkillListPacket.ReadSkill(ref reader);
            _learnedSkills[skill.SkillId] = skill.Level;
        }

        FillSkillBar();
        RebuildSkillBoard();
    }

    /// <summary>Gives new skills a place on the bar; without the own character it can't be known which fit.</summary>
    void FillSkillBar()
    {
        var me = Me;
        _skillBarWaitsForMe = me == null;
        if (me == null) return;
        var before = _skillBar.Export();
        _skillBar.AutoAssign(SkillCatalogs.Skills, _learnedSkills, skill => skill.LearnableBy(me.Role, me.BaseClass));
        if (_skillBar.PlayerHasAssigned && !before.AsSpan().SequenceEqual(_skillBar.Export())) SendSkillBar();
    }

    void ApplySkillBar(int[]? saved)
    {
        if (_skillBarClassSwitch)
        {
            _skillBarClassSwitch = false;
            _skillBar.SwitchClass(saved);
        }
        else if (_skillBar.PlayerHasAssigned) SendSkillBar();
        else if (saved != null) _skillBar.Restore(saved);
    }

    void ApplyClassAdvanceRejected(ClassAdvanceRejection reason)
    {
        _classAdvance.Failure = ClassAdvancePanel.Describe(reason);
        ShowNotice(_classAdvance.Failure);
    }

    void ApplyClassChange(ClassChangeResultPacket change) => ApplyClassChangeResult(change.Result, change.Role, change.ItemName);

    void ApplyScriptureState(ScriptureStatePacket state)
    {
        if (state.Result == ScriptureResult.Ok && !_scriptureActiveRole.IsNone && state.ActiveRole != _scriptureActiveRole) _skillBarClassSwitch = true;
        _scriptureOpened = state.Opened;
        (_scriptureActiveRole, _scriptureHomeRole) = (state.ActiveRole, state.HomeRole);
        _scriptureSwitchReadyAt = Clock.Now + state.SwitchCooldownSeconds;
        if (state.Result == ScriptureResult.State) return;

        _scripturePanel.Waiting = false;
        var skillName = SkillCatalogs.Skills is { } skills && skills.TryGet(state.NewSkillId, out var skill) ? skill.DisplayName : "";
        var text = ScriptureBoard.Describe(state.Result, skillName);
        (_scripturePanel.Message, _scripturePanel.MessageGood) = (text, state.Result == ScriptureResult.Ok);
        if (state.Result != ScriptureResult.Ok || state.NewSkillId != 0) ShowNotice(text);
        RebuildSkillBoard();
    }

    void ApplyPetState(PetStatePacket state)
    {
        (_pets, _fragmentCounts) = ([.. state.Pets], []);
        for (var i = 0; i < state.FragmentSpecies.Length; i++) _fragmentCounts[state.FragmentSpecies[i]] = state.FragmentCounts[i];
        ShowNoticeUnlessEmpty(PetText.Rejection(state.Rejection));
        ShowNoticeUnlessEmpty(PetText.Notice(state.Notice, FindPet(state.NoticePet)));
    }

    void ApplyTitleState(TitleStatePacket state)
    {
        (_titles, _titleActive) = (OwnedTitle.Read(state, Clock.RealTime), state.Active);
        _world?.SetTitle(_myEntityId, state.Active);
        ShowNoticeUnlessEmpty(TitleRejectionText(state.Rejection));
    }

    void ApplyVipState(VipStatePacket state)
    {
        _vipLevel = state.Level;
        _vipFreeTeleports = state.FreeTeleportsLeft == VipStatePacket.Unlimited ? -1 : state.FreeTeleportsLeft;
        _vipRevives = state.RevivesLeft;
    }

    void ApplyRenameResult(RenameResultPacket result)
    {
        _renameWaiting = false;
        if (result.Result == RenameResult.Ok)
        {
            CloseRenamePrompt();
            ShowNotice(Loc.T("Đã đổi tên thành «") + result.Name + "».");
        }
        else ShowNotice(RenameResultText(result.Result));
    }
}
