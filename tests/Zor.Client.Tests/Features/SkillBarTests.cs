/*
 * Checks how the skill bar fills itself, keeps what the player arranged or saved, tells why a
 * skill must wait, and turns its pages. Fill offers the learned skills as the game would, and
 * Export shows the ten slots, where 0 is an empty one.
 */
namespace Zor.Client.Tests;

public sealed class SkillBarTests : SkillTest
{
    readonly SkillBar _bar = new();

    void Fill(params int[] learned) => _bar.AutoAssign(Skills, Learned(learned), skill => skill.LearnableBy(Swordsman));

    [Fact]
    public void It_fills_itself_until_the_player_arranges_it()
    {
        // The passive skill and the one of another role are passed over, and of the twelve others
        // only ten find a slot.
        Fill([Passive, Other, .. Enumerable.Range(1, 12)]);
        Assert.Equal(Enumerable.Range(1, 10), _bar.Export());

        // Skill 3 already sits in slot 2, so it changes places with skill 8 from slot 7 instead of
        // appearing twice.
        _bar.Assign(7, 3);
        Assert.Equal([1, 2, 8, 4, 5, 6, 7, 3, 9, 10], _bar.Export());
        _bar.Assign(0, 0);
        Fill([.. Enumerable.Range(1, 12)]);
        Assert.Equal(0, _bar.SkillAt(0));
    }

    [Fact]
    public void A_saved_bar_stays_as_it_was_and_takes_in_only_what_is_learned_later()
    {
        // A saved bar is refused when its length is wrong or an id is negative.
        Assert.False(_bar.Restore([1, 2, 3]));
        Assert.False(_bar.Restore([1, 2, 3, -4, 0, 0, 0, 0, 0, 0]));
        Assert.True(_bar.Restore([5, 5, 0, 2, 0, 0, 0, 0, 0, 0]));
        // The repeated 5 has been dropped. Skill 1 is not added, because the first fill after a
        // restore only notes what is known already.
        Fill(1, 2, 5);
        Assert.Equal([5, 0, 0, 2, 0, 0, 0, 0, 0, 0], _bar.Export());
        // Skill 6 is new since then and takes the first empty slot.
        Fill(1, 2, 5, 6);
        Assert.Equal([5, 6, 0, 2, 0, 0, 0, 0, 0, 0], _bar.Export());
    }

    [Fact]
    public void A_bar_of_which_nothing_can_be_used_any_more_begins_anew()
    {
        _bar.Restore([Other, 0, 0, 0, 0, 0, 0, 0, 0, 0]);
        // The only saved skill belongs to another role, so the bar counts as never arranged and
        // fills up afresh.
        Fill(Other, 4, 6);
        Assert.False(_bar.PlayerHasAssigned);
        Assert.Equal([4, 6], _bar.Export()[..2]);
    }

    [Fact]
    public void A_bar_that_the_player_has_emptied_stays_empty()
    {
        Fill(4);
        _bar.Assign(0, 0);
        Fill(4);
        Assert.Equal(new int[SkillBar.Slots], _bar.Export());
    }

    [Fact]
    public void A_slot_tells_why_its_skill_must_wait()
    {
        _bar.Restore([Shared1, Shared2, 3, 4, 0, 0, 0, 0, 0, 0]);
        _bar.StartCooldown(Skills, Shared1, 10, 4);
        // Skills 1 and 2 share a cooldown group, so both wait. It began at 10 and lasts 4, so at
        // 11 there are 3 seconds left, or 0.75. Skill 3 costs 12 mana and only 11 are there.
        _bar.Refresh(Skills, Learned(Shared1, Shared2, 3), life: 30, mana: 11, now: 11);
        Assert.Equal(["hồi chiêu", "hồi chiêu", "thiếu MP", ""], _bar.All.Take(4).Select(slot => slot.Blocked!));
        Assert.Equal((0.75f, 3f, false), (_bar[1].CooldownFraction, _bar[1].CooldownSeconds, _bar[1].Ready));
        // A forgotten skill keeps its place.
        Assert.True(_bar[3].Empty);
        _bar.Refresh(Skills, Learned(4), life: 30, mana: 12, now: 14);
        Assert.True(_bar[3].Ready);
        // The skill costs 5 life, and having exactly 5 is not enough, while exactly 12 mana was.
        _bar.Refresh(Skills, Learned(4), life: 5, mana: 12, now: 14);
        Assert.Equal("thiếu HP", _bar[3].Blocked);
    }

    [Fact]
    public void Pages_go_round_and_fit_their_size()
    {
        // Going back from page 0 leads to the last page. With five slots to a page, place 4 there
        // is slot 9 and place 5 does not exist.
        _bar.PreviousPage();
        Assert.Equal((1, 9, -1), (_bar.Page, _bar.VisibleSlot(4), _bar.VisibleSlot(5)));
        _bar.SetPageSize(3);
        Assert.Equal((1, 4), (_bar.Page, _bar.Pages));
        _bar.SetPageSize(10);
        // Ten slots fit on one page, so page 1 is gone and the bar returns to page 0.
        Assert.Equal(0, _bar.Page);
    }
}
