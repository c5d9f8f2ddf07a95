/*
 * Pins down how combat stats are scaled: the rounding of one value, the link from a stat name to
 * the record properties it moves, the two stages of the resistances, and the names of the
 * elements. The tests share one read-only Stats record and compare the scaled result with it.
 */
namespace Zor.Shared.Tests;

public class StatRecordsTests
{
    static readonly CombatStats Stats = new(
        100, 50, 7, 11, 9, 20, new(10, 3, 7, 8, 9), 5, 6, 7, 8, 9, 1.5, 2, 10, 0, 0.5);

    /// <summary>
    /// 5 × 1.5 = 7.5 gives 8, but 7 × 1.5 = 10.5 gives 10, because a half goes to the even side;
    /// -2.5 gives -2 by the same rule. A product beyond int ends at int.MaxValue instead of
    /// wrapping.
    /// </summary>
    [Theory]
    [InlineData(1.5, 0, 5, 8)]
    [InlineData(1.5, 0, 7, 10)]
    [InlineData(0, -2.5, 99, -2)]
    [InlineData(1e12, 0, 5, int.MaxValue)]
    public void Scaling_rounds_halves_to_the_even_neighbour(double multiply, double add, int value, int expected) =>
        Assert.Equal(expected, new StatScale(multiply, add).Apply(value));

    [Fact]
    public void Stat_names_reach_their_fields()
    {
        string[] names =
        [
            "MaxHp", "MaxMp", "PhysicalAttack", "MagicAttack", "Defence", "Hit", "PhysicalCrit", "Dodge",
            "MagicCrit", "AttackInterval", "CriticalDamage", "HolyResist", "NatureResist", "Agility", "Luck",
        ];
        string[] changed = [.. names.Select(name => name + ": " + string.Join(' ', Changed(name)))];
        Assert.Equal(
        [
            "MaxHp: MaxHp", "MaxMp: MaxMp", "PhysicalAttack: MinPhysicalAttack MaxPhysicalAttack",
            "MagicAttack: MagicAttack", "Defence: Defense", "Hit: HitLevel", "PhysicalCrit: CriticalLevel",
            "Dodge: DuckLevel", "MagicCrit: MagicCriticalLevel", "AttackInterval: AttackInterval",
            "CriticalDamage: CriticalBonus", "HolyResist: Resistances", "NatureResist: Resistances MagicResist",
            "Agility: Agility", "Luck: Lucky",
        ], changed);

        static IEnumerable<string> Changed(string stat)
        {
            // Doubling shows only on a property that isn't 0, so a field tested this way must not
            // be 0 in Stats.
            var scaled = Stats.Modified(name => name == stat ? new(name == "NatureResist" ? 0 : 2, 0) : StatScale.Unchanged, true);
            return typeof(CombatStats).GetProperties()
                .Where(p => !Equals(p.GetValue(Stats), p.GetValue(scaled))).Select(p => p.Name);
        }
    }

    [Fact]
    public void Resistances_round_after_each_of_the_two_stages()
    {
        // All five go from 5 to 7.5, so 8; the third is scaled again under its own name, 8 × 1.5 =
        // 12. Rounding once at the end would turn 11.25 into 11.
        var scaled = MagicResistances.Uniform(5).Scaled(name => name is "MagicResist" or "IceResist" ? new(1.5, 0) : StatScale.Unchanged);
        Assert.Equal(new MagicResistances(8, 8, 12, 8, 8), scaled);
        Assert.Equal(3, Stats.MagicResist);
    }

    [Fact]
    public void Elements_know_their_harm_names()
    {
        Assert.Equal(MagicElement.Soil, MagicElements.FromHarmType("Nature"));
        Assert.Equal(MagicElement.All, MagicElements.FromHarmType("holy"));
        Assert.Equal("FireDealt", MagicElements.DealtStat(MagicElement.Fire));
        Assert.Null(MagicElements.ResistStat(MagicElement.All));
        Assert.Null(MagicElements.TakenStat((MagicElement)77));
    }
}
