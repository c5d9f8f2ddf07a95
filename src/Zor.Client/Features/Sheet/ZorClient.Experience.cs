namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Experience Experience = new();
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

    static readonly Color LevelUpPop = new(1, 0.85f, 0.2f);

    void ApplyExperience(ExperienceChangedPacket change)
    {
        var experience = _character.Experience;
        if (change.EntityId != MyEntityId) return;
        (experience.Now, experience.Required) = (change.Experience, change.Required);
        if (change.Flags.HasFlag(ExperienceFlags.LeveledUp))
        {
            experience.FlashUntil = Clock.Now + LevelUpSeconds;
            if (Me is { Body: { } body } me) TellLevel(me, body.Position + Vector3.UnitY * 0.6f, change.Level);
        }
        else if (change.Gained > 0)
            _connection.Gains.Add("+" + Money.Format(change.Gained) + " EXP" + TakeExperienceSource(), GainFeed.Experience, Clock.Now);
    }

    /// <summary>At the hero's feet, but above his name and guild where the button that picks up reaches up to him, or the gains over it.</summary>
    void TellLevel(EntityView me, Vector3 feet, int level)
    {
        // Both often come only after the words, with the loot of the same kill.
        var button = PickupButtonRect(HudLayout.Safe);
        var busy = Rect.FromEdges(button.X, button.Y - GainFeed.HeightOfTwo, button.Right, button.Bottom);
        var lift = 0f;
        // As wide as the words and as high as they rise.
        if (TryProject(feet, out var point) && busy.Overlaps(new Rect(point.X - 60, point.Y - 50, 120, 64)))
            (feet, lift) = (WorldView.HeadAnchor(me, _camera, HeadPad), me.GuildName.Length > 0 ? -45 : -31);
        _connection.Floating.Add(feet, Loc.T("LÊN CẤP ") + level + Loc.T("!"), LevelUpPop, Clock.Now, offsetY: lift);
    }

    /// <summary>A quest or a pill explains one gain only.</summary>
    string TakeExperienceSource()
    {
        var experience = _character.Experience;
        if (Clock.Now < experience.QuestUntil)
        {
            experience.QuestUntil = 0;
            return Loc.T(" (nhiệm vụ)");
        }

        if (Clock.Now >= experience.PillUntil) return "";
        experience.PillUntil = 0;
        return Loc.T(" (đan)");
    }
}
