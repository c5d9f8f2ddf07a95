namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Stats Stats = new();
        public readonly Experience Experience = new();
    }

    /// <summary>The numbers of the own character.</summary>
    internal sealed class Stats
    {
        public CharacterStatsPacket Sheet;
        public bool Known;
        public int Mp;
        public int MaxMp;
    }

    /// <summary>The way to the next level, and where the next gain comes from.</summary>
    internal sealed class Experience
    {
        public long Now;
        public long Required;
        public double FlashUntil;

        /// <summary>Experience that arrives before then is labelled as a quest's.</summary>
        public double QuestUntil;

        /// <summary>Experience that arrives before then is labelled as a pill's.</summary>
        public double PillUntil;
    }

    const double LevelUpSeconds = 3;
    const double RewardLabelSeconds = 3;

    void ApplyExperience(ExperienceChangedPacket change)
    {
        if (change.EntityId != MyEntityId) return;
        (_character.Experience.Now, _character.Experience.Required) = (change.Experience, change.Required);
        if (change.Flags.HasFlag(ExperienceFlags.LeveledUp))
        {
            _character.Experience.FlashUntil = Clock.Now + LevelUpSeconds;
            if (Me is { Body: { } body })
                _connection.Floating.Add(body.Position + Vector3.UnitY * 0.6f, Loc.T("LÊN CẤP ") + change.Level + "!", LevelUpPop, Clock.Now);
        }
        else if (change.Gained > 0)
            _connection.Gains.Add("+" + Money.Format(change.Gained) + " EXP" + TakeExperienceSource(), GainFeed.Experience, Clock.Now);
    }

    /// <summary>A quest or a pill explains one gain only.</summary>
    string TakeExperienceSource()
    {
        if (Clock.Now < _character.Experience.QuestUntil)
        {
            _character.Experience.QuestUntil = 0;
            return Loc.T(" (nhiệm vụ)");
        }

        if (Clock.Now >= _character.Experience.PillUntil) return "";
        _character.Experience.PillUntil = 0;
        return Loc.T(" (đan)");
    }

    void ApplyCharacterStats(CharacterStatsPacket stats)
    {
        if (stats.EntityId != MyEntityId) return;
        ObservePowerChange(stats);
        (_character.Stats.Sheet, _character.Stats.Known) = (stats, true);
        _character.Sheet.ApplyStats(stats);
        if (stats.SkillPoints == _character.Skills.Points) return;
        // A new level brings points without a new list of skills.
        _character.Skills.Points = stats.SkillPoints;
        RebuildSkillBoard();
    }

    void ReadSkillList(ref PacketReader reader)
    {
        var list = SkillListPacket.ReadHeader(ref reader);
        _character.Skills.Points = list.SkillPoints;
        _character.Skills.Learned.Clear();
        for (var i = 0; i < list.Count; i++)
        {
            var skill = SkillListPacket.ReadSkill(ref reader);
            _character.Skills.Learned[skill.SkillId] = skill.Level;
        }

        FillSkillBar();
        RebuildSkillBoard();
    }

    /// <summary>Gives new skills a place on the bar; without the own character it can't be known which fit.</summary>
    void FillSkillBar()
    {
        var me = Me;
        _character.Skills.BarWaitsForMe = me == null;
        if (me == null) return;
        var before = _character.Skills.Bar.Export();
        _character.Skills.Bar.AutoAssign(SkillCatalogs.Skills, _character.Skills.Learned, skill => skill.LearnableBy(me.Role, me.BaseClass));
        if (_character.Skills.Bar.PlayerHasAssigned && !before.AsSpan().SequenceEqual(_character.Skills.Bar.Export())) SendSkillBar();
    }

    void ApplySkillBar(int[]? saved)
    {
        if (_character.Skills.BarSwitchesClass)
        {
            _character.Skills.BarSwitchesClass = false;
            _character.Skills.Bar.SwitchClass(saved);
        }
        else if (_character.Skills.Bar.PlayerHasAssigned) SendSkillBar();
        else if (saved != null) _character.Skills.Bar.Restore(saved);
    }

    void ApplyClassAdvanceRejected(ClassAdvanceRejection reason)
    {
        _connection.ClassAdvance.Failure = ClassAdvancePanel.Describe(reason);
        ShowNotice(_connection.ClassAdvance.Failure);
    }

    void ApplyClassChange(ClassChangeResultPacket change) => ApplyClassChangeResult(change.Result, change.Role, change.ItemName);

    void ApplyScriptureState(ScriptureStatePacket state)
    {
        if (state.Result == ScriptureResult.Ok && !_character.Scriptures.ActiveRole.IsNone && state.ActiveRole != _character.Scriptures.ActiveRole) _character.Skills.BarSwitchesClass = true;
        _character.Scriptures.Opened = state.Opened;
        (_character.Scriptures.ActiveRole, _character.Scriptures.HomeRole) = (state.ActiveRole, state.HomeRole);
        _character.Scriptures.SwitchReadyAt = Clock.Now + state.SwitchCooldownSeconds;
        if (state.Result == ScriptureResult.State) return;

        _character.Scriptures.Panel.Waiting = false;
        var skillName = SkillCatalogs.Skills is { } skills && skills.TryGet(state.NewSkillId, out var skill) ? skill.DisplayName : "";
        var text = ScriptureBoard.Describe(state.Result, skillName);
        (_character.Scriptures.Panel.Message, _character.Scriptures.Panel.MessageGood) = (text, state.Result == ScriptureResult.Ok);
        if (state.Result != ScriptureResult.Ok || state.NewSkillId != 0) ShowNotice(text);
        RebuildSkillBoard();
    }

    void ApplyPetState(PetStatePacket state)
    {
        (_character.Pets.Owned, _character.Pets.Fragments) = ([.. state.Pets], []);
        for (var i = 0; i < state.FragmentSpecies.Length; i++) _character.Pets.Fragments[state.FragmentSpecies[i]] = state.FragmentCounts[i];
        ShowNoticeUnlessEmpty(PetText.Rejection(state.Rejection));
        ShowNoticeUnlessEmpty(PetText.Notice(state.Notice, FindPet(state.NoticePet)));
    }

    void ApplyTitleState(TitleStatePacket state)
    {
        (_character.Titles.Owned, _character.Titles.Active) = (OwnedTitle.Read(state, Clock.RealTime), state.Active);
        _world?.SetTitle(MyEntityId, state.Active);
        ShowNoticeUnlessEmpty(TitleRejectionText(state.Rejection));
    }

    void ApplyRenameResult(RenameResultPacket result)
    {
        _character.Rename.Waiting = false;
        if (result.Result == RenameResult.Ok)
        {
            CloseRenamePrompt();
            ShowNotice(Loc.T("Đã đổi tên thành «") + result.Name + "».");
        }
        else ShowNotice(RenameResultText(result.Result));
    }
}
