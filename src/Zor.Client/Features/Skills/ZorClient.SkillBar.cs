/*
 * Turns the number keys, Q and E for the pages, and a touched slot into casts from the skill bar;
 * both ways end in CastSlot, which explains a blocked skill instead of sending it.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    static readonly Key[] SkillKeys = [Key.Alpha1, Key.Alpha2, Key.Alpha3, Key.Alpha4, Key.Alpha5];

    void TickSkillBar()
    {
        var skills = _character.Skills;
        // Comes first, so that CastSlot judges by this tick's life, mana and time.
        skills.Bar.Refresh(SkillCatalogs.Skills, skills.Learned, Me?.Hp ?? 0, _character.Stats.Mp, Clock.Now);
        skills.Bar.SetPageSize(SkillBar.DesktopPageSize);
        if (ZorInput.KeyDown(Key.Q)) skills.Bar.PreviousPage();
        if (ZorInput.KeyDown(Key.E)) skills.Bar.NextPage();
        var pressed = Array.FindIndex(SkillKeys, ZorInput.KeyDown);
        if (pressed >= 0) CastSlot(skills.Bar.VisibleSlot(pressed));
        if (_touchAction != TouchAction.CastSkill) return;
        // Cleared before the cast, so one touch casts once.
        _touchAction = TouchAction.None;
        CastSlot(_touchSkillSlot);
    }

    void CastSlot(int slot)
    {
        var skill = _character.Skills.Bar[slot];
        if (skill.Empty) return;
        if (!skill.Ready) ShowNotice(skill.Name + ": " + skill.Blocked);
        else if (_connection.Cast.Running) ShowNotice(DescribeSkill(SkillRejection.Casting));
        else
        {
            ChaseDuelOpponentIfIdle();
            SendUseSkill(skill.SkillId, TargetId);
        }
    }
}
