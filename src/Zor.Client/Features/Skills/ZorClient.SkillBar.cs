namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Skills Skills = new();
    }

    partial class ConnectionScope
    {
        public readonly Casting Cast = new();
    }

    /// <summary>The skill that the own character casts now.</summary>
    internal sealed class Casting
    {
        /// <summary>The skill that the own character casts, and when it began and ends.</summary>
        public int SkillId;
        public double StartedAt;
        public double EndsAt;
    }

    /// <summary>What the character has learned, and where it lies on the bar.</summary>
    internal sealed class Skills
    {
        public readonly Dictionary<int, int> Learned = [];
        public int Points;
        public readonly SkillBoard Board = new();
        public readonly SkillPanel Panel = new();
        public readonly SkillBar Bar = new();

        /// <summary>The skill bar is filled when the own character appears.</summary>
        public bool BarWaitsForMe;

        /// <summary>The next skill bar that arrives belongs to another class.</summary>
        public bool BarSwitchesClass;
    }

    /// <summary>The server ends a cast a little later than the client.</summary>
    const double CastSlack = 1;

    static readonly Key[] SkillKeys = [Key.Alpha1, Key.Alpha2, Key.Alpha3, Key.Alpha4, Key.Alpha5];

    void TickSkillBar()
    {
        _character.Skills.Bar.Refresh(SkillCatalogs.Skills, _character.Skills.Learned, _character.Stats.Mp, Clock.Now);
        _character.Skills.Bar.SetPageSize(SkillBar.DesktopPageSize);
        if (Typing) return;
        if (ZorInput.KeyDown(Key.Q)) _character.Skills.Bar.PreviousPage();
        if (ZorInput.KeyDown(Key.E)) _character.Skills.Bar.NextPage();
        var pressed = Array.FindIndex(SkillKeys, ZorInput.KeyDown);
        if (pressed >= 0) CastSlot(_character.Skills.Bar.VisibleSlot(pressed));
        if (_touchAction != TouchAction.CastSkill) return;
        _touchAction = TouchAction.None;
        CastSlot(_touchSkillSlot);
    }

    void CastSlot(int slot)
    {
        var skill = _character.Skills.Bar[slot];
        if (skill.Empty) return;
        if (!skill.Ready) ShowNotice(skill.Name + ": " + skill.Blocked);
        else if (_connection.Cast.SkillId != 0 && Clock.Now < _connection.Cast.EndsAt + CastSlack) ShowNotice(DescribeSkill(SkillRejection.Casting));
        else
        {
            ChaseDuelOpponentIfIdle();
            SendUseSkill(skill.SkillId, TargetId);
        }
    }
}
