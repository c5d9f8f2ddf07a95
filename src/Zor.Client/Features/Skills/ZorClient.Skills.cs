/*
 * Keeps the learned skills, the skill window and the skill bar in step with the server.
 * TickSkillPanel collects what the player asked for in the window and sends it; ReadSkillList and
 * ApplySkillBar take in what the server says. The board is a computed view of role, learned
 * levels, points and gold, so RebuildSkillBoard has to run after a change to these for the window
 * to show it.
 */
namespace Zor.Client;

/// <summary>What the character can learn, and the window for it.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Skills Skills = new();
    }

    /// <summary>What the character has learned, and where it lies on the bar.</summary>
    internal sealed class Skills
    {
        /// <summary>
        /// Skill id to level. The dictionary is refilled and never replaced, which SendLearnSkill
        /// relies on.
        /// </summary>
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

    void ToggleSkillPanel(IPanel? from = null) => Turn(_character.Skills.Panel, () =>
    {
        var skills = _character.Skills;
        skills.Panel.Visible = !skills.Panel.Visible;
        if (!skills.Panel.Visible) return;
        skills.Panel.PlaceOnce();
        RebuildSkillBoard();
    }, from);

    void RebuildSkillBoard()
    {
        // Without the own character or the catalog the board stays as it was.
        if (Me is not { } me || SkillCatalogs.Skills is not { } catalog) return;
        var skills = _character.Skills;
        var scriptures = ScriptureCatalog.IsLoaded ? ScriptureCatalog.Current : null;
        skills.Board.Rebuild(catalog, me.Role, me.BaseClass, skills.Learned, skills.Points, _character.Bag.Gold, scriptures);
    }

    void TickSkillPanel()
    {
        var skills = _character.Skills;
        if (ZorInput.KeyDown(Key.S)) ToggleSkillPanel();
        if (skills.Panel.TakeCloseRequest())
        {
            skills.Panel.Visible = false;
            skills.Panel.CloseMenu();
        }

        if (skills.Panel.TakeAssignRequest(out var skillId, out var barSlot))
        {
            // A refused assignment changes neither the bar nor the server's copy.
            if (MayUse(skillId))
            {
                skills.Bar.Assign(barSlot, skillId);
                SendSkillBar();
            }

            RebuildSkillBoard();
        }

        if (skills.Panel.TakeLearnRequest() is not 0 and var wanted) SendLearnSkill(wanted);
    }

    /// <summary>0 empties a slot.</summary>
    bool MayUse(int skillId) => skillId == 0
        || (Me is { } me && SkillCatalogs.Skills is { } skills && skills.TryGet(skillId, out var skill) && skill.LearnableBy(me.Role, me.BaseClass));

    void ReadSkillList(ref PacketReader reader)
    {
        var skills = _character.Skills;
        var list = SkillListPacket.ReadHeader(ref reader);
        skills.Points = list.SkillPoints;
        // The list is complete, so a skill that it doesn't name is no longer learned.
        skills.Learned.Clear();
        for (var i = 0; i < list.Count; i++)
        {
            var skill = SkillListPacket.ReadSkill(ref reader);
            skills.Learned[skill.SkillId] = skill.Level;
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
        // Copied before AutoAssign to see whether it moved anything. The bar is sent only if it
        // changed and the player has arranged it; a bar filled purely by AutoAssign stays on this
        // side.
        var before = _character.Skills.Bar.Export();
        _character.Skills.Bar.AutoAssign(SkillCatalogs.Skills, _character.Skills.Learned, skill => skill.LearnableBy(me.Role, me.BaseClass));
        if (_character.Skills.Bar.PlayerHasAssigned && !before.AsSpan().SequenceEqual(_character.Skills.Bar.Export())) SendSkillBar();
    }

    /// <summary>
    /// The order of the cases matters: after a change of class the arriving bar wins, even over the
    /// player's own arrangement. Otherwise an arrangement made here is sent back over the saved
    /// one, and only an untouched bar takes the saved slots.
    /// </summary>
    void ApplySkillBar(int[]? saved)
    {
        var skills = _character.Skills;
        if (skills.BarSwitchesClass)
        {
            skills.BarSwitchesClass = false;
            skills.Bar.SwitchClass(saved);
        }
        else if (skills.Bar.PlayerHasAssigned) SendSkillBar();
        else if (saved != null) skills.Bar.Restore(saved);
    }

    void SendSkillBar() => Send(new SkillBarIntentPacket { SkillIds = _character.Skills.Bar.Export() });

    void SendLearnSkill(int skillId)
    {
        // The lambda reads the level from the same dictionary that ReadSkillList refills, so it
        // sees the new level once the purchase has gone through.
        var learned = _character.Skills.Learned;
        // Its refusal is told like that of a cast.
        SendOnce(new LearnSkillIntentPacket { SkillId = skillId }, ServerOpcode.None, () => learned.GetValueOrDefault(skillId));
    }
}
