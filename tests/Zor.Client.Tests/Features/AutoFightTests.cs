/*
 * Tests the decisions of AutoFight alone, without a client or a server. Time is handed in as plain
 * seconds and monsters as small records, so each rule can be checked at its exact limit. What
 * happened is reported with the Note methods, and the next question must take it into account, so
 * the order of the calls matters.
 */
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class AutoFightTests
{
    const int Me = 4, Mate = 9;

    readonly AutoFight _fight = new();

    public AutoFightTests() => _fight.Start();

    [Fact]
    public void It_drinks_for_life_first_and_waits_when_nothing_is_left_to_drink()
    {
        PotionNeed Need(double now) => _fight.NeedPotion(29, 100, 29, 100, now, 0, 0);
        Assert.Equal(PotionNeed.Hp, Need(1));
        // Nothing was sent, so health is left alone for 30 seconds: at 2 the answer is still mana,
        // at 31 it is health again. The mana potion sent at 1 only blocks until 2.
        _fight.NotePotion(PotionNeed.Hp, 1, sent: false);
        Assert.Equal(PotionNeed.Mp, Need(1));
        _fight.NotePotion(PotionNeed.Mp, 1, sent: true);
        Assert.Equal((PotionNeed.None, PotionNeed.Mp, PotionNeed.Hp), (Need(1.5), Need(2), Need(31)));
        _fight.SetPotionThresholds(0, 0);
        Assert.Equal(PotionNeed.None, Need(99));
    }

    [Fact]
    public void Of_two_mates_each_takes_another_of_two_monsters()
    {
        // Both monsters are equally far away, so only the sharing among mates can tell them apart.
        List<AutoFight.Candidate> monsters = [new(1, 5, 0), new(2, 5, 0)];
        List<AutoFight.Mate> mates = [new(Me, 0, 0), new(Mate, 0, 0)];
        _fight.NoteMates(mates, Me);
        var mine = _fight.PickNextTarget(monsters, 0, 0, 0);
        _fight.NoteMates(mates, Mate);
        Assert.NotEqual(mine, _fight.PickNextTarget(monsters, 0, 0, 0));
    }

    [Fact]
    public void It_leaves_monsters_to_others_and_keeps_to_the_one_it_has_struck()
    {
        List<AutoFight.Candidate> monsters = [new(1, 2, 0), new(2, 7, 0)];
        // The mate's blow at 10 keeps monster 1 his at 12, though it is nearer. At 15 it is free
        // again.
        _fight.NoteHit(Mate, 1, Me, 10);
        Assert.Equal(2, _fight.PickNextTarget(monsters, 0, 0, 12));
        Assert.Equal(1, _fight.PickNextTarget(monsters, 0, 0, 15));

        Assert.Equal(1, _fight.BetterTarget(monsters, 2, 0, 0, 15));
        // His own blow ties him to monster 2: there is no better target at 15, and he turns on an
        // attacker only at 20.
        _fight.NoteHit(Me, 2, Me, 15);
        Assert.Equal(0, _fight.BetterTarget(monsters, 2, 0, 0, 15));
        Assert.False(_fight.ShouldTurnOn(1, 2, 15));
        Assert.True(_fight.ShouldTurnOn(1, 2, 20));
    }

    [Fact]
    public void A_chase_that_gets_nowhere_is_given_up_for_a_while()
    {
        Assert.False(_fight.NoteChase(1, 9, false, 0));
        Assert.False(_fight.NoteChase(1, 8, false, 2));
        // Coming nearer by 0.2 does not count as progress, or the chase would not be given up a
        // tenth of a second later.
        Assert.False(_fight.NoteChase(1, 7.8f, false, 4.9));
        Assert.True(_fight.NoteChase(1, 7.8f, false, 5));
        // Given up at 5, the monster is left alone for 30 seconds, up to but not including 35.
        Assert.Equal((true, false), (_fight.IsUnreachable(1, 34), _fight.IsUnreachable(1, 35)));
    }

    [Fact]
    public void It_helps_itself_first_and_then_its_attacks_take_turns()
    {
        var ids = IdCatalog.Build(Zor.Content.SampleConfig.Read("roles.json"));
        var skills = SkillCatalog.Parse("""
            { "skills": [
              { "key": "A", "id": 1, "name": "A", "roles": ["KiemHiep"], "active": true, "levels": [{ "level": 1, "targetType": "Enemy" }] },
              { "key": "B", "id": 2, "name": "B", "roles": ["KiemHiep"], "active": true, "levels": [{ "level": 1, "targetType": "Enemy", "distance": 4 }] },
              { "key": "C", "id": 3, "name": "C", "roles": ["KiemHiep"], "active": true, "levels": [{ "level": 1, "targetType": "Self", "effects": [{ "kind": "Buff", "id": 70 }] }] }
            ] }
            """, ids);
        SkillBar.Slot[] slots = [.. new[] { 1, 2, 3 }.Select(id => new SkillBar.Slot { SkillId = id, Level = 1, Ready = true })];
        var (helped, distance, now, cast) = (false, 2f, 0.0, new List<int>());
        for (; now < 5; now += 0.5)
        {
            // From the seventh round on the target is 5 away, out of reach for skill 1.
            if (now >= 3) distance = 5;
            var slot = _fight.PickSlot(slots, skills, new(distance, 2, 10, 10, false, _ => helped, _ => false), now);
            cast.Add(slot);
            if (slot < 0) continue;
            // The functions passed to PickSlot read this variable, so after its first cast the
            // buff counts as present and slot 2 is not chosen again.
            helped |= slot == 2;
            _fight.NoteCast(slots[slot].SkillId, now);
        }

        // Farther away only the long one reaches.
        Assert.Equal([2, 0, 1, 0, 1, 0, 1, 1, 1, 1], cast);
        Assert.True(_fight.SentByAuto(2, now));
        _fight.NoteRejected(2, now);
        // Only skill 2 reaches this far and it was just refused, so no slot is left.
        Assert.Equal(-1, _fight.PickSlot(slots, skills, new(5, 2, 10, 10, false, _ => true, _ => false), now + 1));
    }
}
