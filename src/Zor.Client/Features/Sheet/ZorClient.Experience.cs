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
            if (Me is { Body: { } body })
                _connection.Floating.Add(body.Position + Vector3.UnitY * 0.6f, Loc.T("LÊN CẤP ") + change.Level + Loc.T("!"), LevelUpPop, Clock.Now);
        }
        else if (change.Gained > 0)
            _connection.Gains.Add("+" + Money.Format(change.Gained) + " EXP" + TakeExperienceSource(), GainFeed.Experience, Clock.Now);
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
