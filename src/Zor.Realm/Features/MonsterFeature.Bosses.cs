namespace Zor.Realm;

/// <summary>
/// Whoever steps back from each stroke of a boss leads him away from his ground, and must not lose there what he has won. So a boss
/// leads the fight back, and isn't healed at once when it pauses.
/// </summary>
sealed partial class MonsterFeature
{
    const float Ground = 15, StepsBack = 10;
    const double RestSeconds = 30;

    /// <summary>Once he has struck outside his ground and would have to go still further, he draws back some steps.</summary>
    static void KeepToGround(Monster boss, float away, bool near)
    {
        if (away < boss.DrawsBackTo) (boss.DrawsBackTo, boss.HasStruck) = (null, false);
        else if (!near && away > Ground && boss is { DrawsBackTo: null, HasStruck: true }) boss.DrawsBackTo = away - StepsBack;
    }

    /// <summary>At home he stays wounded for a while, if anybody is about who could go on. He is told.</summary>
    static bool MayRest(Monster boss, double now)
    {
        if (boss.Hp == boss.MaxHp || !HuntersOf(boss).Any()) return false;
        boss.HealsAt = now + RestSeconds;
        foreach (var hunter in HuntersOf(boss))
            ChatFeature.Tell(hunter, $"{boss.Name} đã về chỗ cũ. Nửa phút nữa không ai đánh thì vết thương lành hết.");
        return true;
    }

    static IEnumerable<Player> HuntersOf(Monster monster) => monster.Hurts.Keys.Where(hunter => hunter.Alive && hunter.Zone == monster.Zone);
}
