/*
 * Tests how the quest log turns server reports and local facts such as level, faction, day and bag
 * into quest states. From these states come the marks over NPCs, the rows of a dialogue and the
 * tab of the tracker. The quests and the Report helper come from the base class; a test reports a
 * state and then asks the log, often passing the level along.
 */
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class QuestLogTests : QuestTest
{
    [Fact]
    public void A_report_counts_once_its_last_page_is_there()
    {
        Report([At(Hunt, 1)]);
        // The elements are evaluated left to right, so their order is the order of arrival. Page 1
        // comes without a page 0, and page 2 skips page 1, so neither completes a report and the
        // old state stays.
        Assert.Equal([false, false, false], new[] { Page(1), Page(0), Page(2) });
        Assert.True(Log.IsActive(Hunt) && Log.CompletedCount == 0);
        // Page 1 alone can't continue the broken report; a new page 0 starts again, and the second
        // page 2 finds nothing left to complete. Completed quests are gathered from all three
        // pages, but of the active ones only the last page's 102 counts.
        Assert.Equal([false, false, false, true, false], new[] { Page(1), Page(0), Page(1), Page(2), Page(2) });
        Assert.Equal((1, true, 3), (Log.ActiveCount, Log.IsActive(102), Log.CompletedCount));

        bool Page(byte page) => Log.Apply(new() { Page = page, PageCount = 3, Active = [At((ushort)(100 + page), 0)], Completed = [page], Repeats = [] });
    }

    /// <summary>
    /// Daily may be done twice a day, but being outgrown at level 21 outranks that. Gather fails
    /// because Hunt is not completed, and Foreign because of the faction. Fair closes the day after
    /// its window ends, while a day of 0 does not close it.
    /// </summary>
    [Theory]
    [InlineData(Hunt, 9, QuestStatus.Unavailable)]
    [InlineData(Hunt, 10, QuestStatus.Available)]
    [InlineData(Gather, 10, QuestStatus.Unavailable)]
    [InlineData(Foreign, 10, QuestStatus.Unavailable)]
    [InlineData(Daily, 20, QuestStatus.Available)]
    [InlineData(Daily, 21, QuestStatus.Outgrown)]
    [InlineData(Daily, 20, QuestStatus.DoneToday, 2)]
    [InlineData(Daily, 21, QuestStatus.Outgrown, 2)]
    [InlineData(Fair, 99, QuestStatus.Available)]
    [InlineData(Fair, 99, QuestStatus.Closed, 0, 20251226)]
    [InlineData(Fair, 99, QuestStatus.Available, 0, 0)]
    public void What_is_to_be_had_depends_on_level_faction_day_and_what_was_done(ushort quest, int level, QuestStatus status, byte times = 0, int today = 20251224)
    {
        Report(dailyTimes: times, today: today);
        Assert.Equal(status, Log.StatusOf(Quest(quest), level));
    }

    [Fact]
    public void What_is_collected_counts_while_it_is_in_the_bag()
    {
        // The lambda captures this variable, so changing it alters the bag without a new report.
        var inBag = 9;
        Log.BagCount = goods => goods == "Sen" ? inBag : 0;
        Assert.Equal(0, Log.ProgressOf(Quest(Gather)));
        // The nine in the bag are capped at the five needed. Later three in the bag give "(3/5)"
        // although the report said 5, so the bag decides and not the reported progress.
        Report([At(Gather, 5)], [Hunt]);
        // Whatever would bar an accepted quest no longer does.
        Assert.Equal((5, QuestStatus.Ready, "?"), (Log.ProgressOf(Quest(Gather)), Log.StatusOf(Quest(Gather), 1), Log.Marker(Quest(Gather), 1)));
        inBag = 3;
        Assert.Equal((QuestStatus.InProgress, "(3/5)"), (Log.StatusOf(Quest(Gather), 1), Log.Marker(Quest(Gather), 1)));
    }

    [Fact]
    public void The_strongest_mark_stands_over_an_NPC()
    {
        Assert.Equal((NpcQuestMark.OfferLocked, NpcQuestMark.Offer), (Mark(Farmer, 9), Mark(Farmer, 10)));
        // Later is reported as completed because the farmer would otherwise still offer it and
        // show a mark. Once Hunt has its 3 of 3, the girl's Ready outranks the offers she also
        // has.
        Report([At(Hunt, 1)], [Later]);
        Assert.Equal((NpcQuestMark.None, NpcQuestMark.Offer), (Mark(Farmer, 10), Mark(Girl, 10)));
        Report([At(Hunt, 3)], [Later]);
        Assert.Equal(NpcQuestMark.Ready, Mark(Girl, 10));

        NpcQuestMark Mark(NpcDefinition npc, int level) => Log.NpcMark(npc.Key, QuestCatalog.Current.AtNpc(npc.Key), level);
    }

    [Fact]
    public void A_dialogue_lists_first_what_can_be_handed_in_and_says_why_the_rest_waits()
    {
        // The day lies after Fair's window, yet Fair was already accepted and can still be handed
        // in.
        Report([At(Hunt, 3), At(Fair, 0)], today: 20251230);
        var rows = NpcDialogRows.Build(Girl, RoleId.None, 10, 20, QuestCatalog.Current.AtNpc(Girl.Key), Log);
        Assert.Equal(
            [
                ("Kho đồ", ""), ("Trả lời câu hỏi", ""), ("? Săn", ""), ("? Hội", ""), ("! Ngày", ""),
                ("· Hái", "Phải xong \"Săn\" trước."), ("· Ma", "Nhiệm vụ của phe khác."),
            ],
            rows.Select(row => (row.Label, row.Reason)));
        Assert.All(rows, row => Assert.Equal(row.Reason.Length == 0, row.Enabled));

        Log.Clear();
        // Hunt is given by the farmer, so asking at the girl gives a disabled row that names him.
        var elsewhere = NpcDialogRows.Quest(Girl, Quest(Hunt), 10, Log);
        Assert.Equal((false, "Nhận ở Lão Nông."), (elsewhere.Enabled, elsewhere.Reason));
    }

    [Fact]
    public void Only_the_player_turns_to_the_tracker_s_other_tab()
    {
        // Neither an accepted quest nor an empty list of them moves the tab; only Open does.
        var tracked = new TrackedQuests();
        Assert.False(OffersAfter());
        tracked.Open(offers: true);
        Assert.True(OffersAfter([At(Hunt, 0)]));
        tracked.Open(offers: false);
        Assert.False(OffersAfter([], [Hunt]));

        bool OffersAfter(QuestProgressEntry[]? active = null, ushort[]? completed = null)
        {
            Report(active, completed);
            tracked.Expire();
            tracked.Refresh(Log, 10, (0, -1));
            return tracked.Offers;
        }
    }
}
