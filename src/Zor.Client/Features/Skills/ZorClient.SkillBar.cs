namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>The server ends a cast a little later than the client.</summary>
    const double CastSlack = 1;

    static readonly Key[] SkillKeys = [Key.Alpha1, Key.Alpha2, Key.Alpha3, Key.Alpha4, Key.Alpha5];

    void TickSkillBar()
    {
        _skillBar.Refresh(SkillCatalogs.Skills, _learnedSkills, _myMp, Clock.Now);
        _skillBar.SetPageSize(SkillBar.DesktopPageSize);
        if (Typing) return;
        if (ZorInput.KeyDown(Key.Q)) _skillBar.PreviousPage();
        if (ZorInput.KeyDown(Key.E)) _skillBar.NextPage();
        var pressed = Array.FindIndex(SkillKeys, ZorInput.KeyDown);
        if (pressed >= 0) CastSlot(_skillBar.VisibleSlot(pressed));
        if (_touchAction != TouchAction.CastSkill) return;
        _touchAction = TouchAction.None;
        CastSlot(_touchSkillSlot);
    }

    void CastSlot(int slot)
    {
        var skill = _skillBar[slot];
        if (skill.Empty) return;
        _combatUntil = Clock.Now + CombatMemorySeconds;
        if (!skill.Ready) ShowNotice(skill.Name + ": " + skill.Blocked);
        else if (_castSkillId != 0 && Clock.Now < _castEndsAt + CastSlack) ShowNotice(DescribeSkill(SkillRejection.Casting));
        else
        {
            ChaseDuelOpponentIfIdle();
            SendUseSkill(skill.SkillId, _targetEntityId);
        }
    }
}
