/*
 * Checks the texts of items from single numbers up to the whole tooltip, with the small catalogs
 * that the base class loads. The text helpers turn a slot, and the server's detail if there is
 * one, into lines, and the tooltip's content gathers these into rows. Expected values can be
 * followed by hand from the base class's items. The last two tests look at where the tooltip is
 * placed and at the colours of gem streaks.
 */
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ItemTextTests : ItemTest
{
    [Fact]
    public void Base_numbers_are_listed_with_their_signs()
    {
        // Defence is listed even at 0, while other numbers that are 0 are left out.
        Assert.Equal(["Phòng thủ 0", "Sức mạnh +7", "Sát thương vật lý +2,5%", "Loại giáp: Trang sức"], Stats(ClothHat, false));
        Assert.Equal(["Sát thương 90–110", "Tầm đánh 1.8  ·  nhịp 1.3s", "Nhanh nhẹn +10"], Stats(IronSword, false));
        // Looking at somebody else's weapon leaves out the line with range and pace.
        Assert.Equal(["Sát thương 90–110", "Nhanh nhẹn +10"], Stats(IronSword, true));
        Assert.Empty(Stats(Armor(999), false));

        static List<string> Stats(SlotView slot, bool inspect)
        {
            var lines = new List<string>();
            ItemStatsText.AppendBaseStats(slot, lines, inspect);
            return lines;
        }
    }

    /// <summary>
    /// Ten per mille are one percent, so 125 reads 12,5%. A decimal of zero isn't written.
    /// </summary>
    [Theory]
    [InlineData(0, "0%")]
    [InlineData(5, "0,5%")]
    [InlineData(120, "12%")]
    [InlineData(125, "12,5%")]
    public void Per_mille_read_as_percent(ushort permille, string expected) => Assert.Equal(expected, EnhanceText.Percent(permille));

    /// <summary>
    /// Grade 2 has 100 per mille of an average attack of 100 and grade 1 has 30, hence +10 and +3;
    /// grade 3 takes what is left of the total. Agility 10 gains 2.9, cut to 2: grade 2 adds 1,
    /// grade 1 rounds to nothing, and grade 3 gets the other 1. For the hat, 10% of 100 defence is
    /// 10: grade 1 takes 8, so grade 2 gets 2 instead of its 5.
    /// </summary>
    [Fact]
    public void Gems_tell_what_each_grade_adds_the_best_first()
    {
        // Of 290 in a thousand, normal gems give 100 and chipped ones 30.
        Assert.Equal(
            ["0 Phụ ma tăng 29%", "3 Sát thương +15", "3 Nhanh nhẹn +1", "2 Sát thương +10", "2 Nhanh nhẹn +1", "1 Sát thương +3"],
            Lines(Gems(290, 30, 100, 3, 2, 1), IronSword));
        // More than the whole is cut, and what rounds to nothing goes to the best.
        Assert.Equal(["0 Phụ ma tăng 10%", "2 Thủ +2", "1 Thủ +8"], Lines(Gems(100, 80, 50, 1, 2), Hat));
        // Holes of -1 hold no gem, so even the headline is missing.
        Assert.Empty(Lines(Gems(290, 0, 0, -1, -1), IronSword));
        // The item is unknown: the headline needs the detail alone, but there are no numbers to
        // raise.
        Assert.Equal(["0 Phụ ma tăng 29%"], Lines(Gems(290, 0, 0, 3), Armor(999)));

        // Passes either armour or weapon and null for the other. The headline carries 0 where
        // other lines have their grade.
        static IEnumerable<string> Lines(ItemDetailPacket detail, SlotView slot)
        {
            var lines = new List<EnhanceText.Line>();
            var weapon = slot.Kind == ItemKind.Weapon;
            EnhanceText.AppendLines(detail, lines, weapon ? null : ItemStatsText.Armor(slot.Id), weapon ? ItemStatsText.Weapon(slot.Id) : null);
            return lines.Select(line => line.Gem + " " + line.Text);
        }
    }

    [Fact]
    public void Items_compare_by_every_number_that_either_has()
    {
        // Differences are the first item less the second: defence 0 against 100 gives -100. The
        // percentage is compared in per mille, so 2.5 becomes 25.
        Assert.Equal(
            [new("Sức mạnh", 7), new("Sát thương vật lý (‰)", 25), new("Phòng thủ", -100)],
            ItemCompareText.Compare(ClothHat, null, Hat, null));
        // Details without holes raise nothing, so the gem's tenth shows in full. Both ends of the
        // attack rise by 10, a tenth of the average, not by 9 and 11.
        Assert.Equal(
            [new("Sát thương thấp nhất", 10), new("Sát thương cao nhất", 10), new("Nhanh nhẹn", 1)],
            ItemCompareText.Compare(IronSword, Gems(100, 0, 0, 3), IronSword, Gems(100)));
        Assert.Empty(ItemCompareText.Compare(IronSword, null, Hat, null));
        // The sign for less is the true minus, not a hyphen.
        Assert.Equal(("+7", "−7"), (ItemCompareText.Signed(7), ItemCompareText.Signed(-7)));
    }

    [Fact]
    public void A_set_counts_whole_pieces_and_names_what_a_change_does_to_it()
    {
        var (sets, set) = (SetCatalog.Current, SetCatalog.Current.All[0]);
        // The boots are broken and don't count, which leaves 2 of 4. Their line has no tick
        // although they are worn.
        List<WornPiece> three = [SetText.PieceOf(Coat, false), SetText.PieceOf(Gloves, false), SetText.PieceOf(Boots, true)];
        var lines = SetText.Lines(sets, set, three);
        Assert.Equal(("Bộ Sắt (2/4)", false), (lines.Title, lines.Active));
        Assert.Equal(["    Mũ: Mũ Sắt", "✓ Áo: Áo Sắt", "✓ Găng: Găng Sắt", "    Giày: Giày Sắt"], lines.Pieces.Select(piece => piece.Text));
        Assert.Equal("Bộ Sắt", SetText.Lines(sets, set, null).Title);

        three[2] = SetText.PieceOf(Boots, false);
        Assert.Equal(("Hoàn thành bộ Sắt", true), (Change(three, Hat, false, out var gain), gain));
        Assert.Null(Change(three, Hat, true, out _));
        // The candidate takes the place of the piece in its own slot, so the cloth hat pushes out
        // the fourth piece.
        Assert.Equal(("Mất hiệu ứng bộ Sắt", false), (Change([.. three, SetText.PieceOf(Hat, false)], ClothHat, false, out gain), gain));

        string? Change(List<WornPiece> worn, SlotView candidate, bool broken, out bool gain) => ItemCompareText.SetLine(sets, worn, candidate, broken, out gain);
    }

    [Fact]
    public void The_tooltip_tells_strangers_less_and_waits_for_details()
    {
        // Answers for the two hats that the iron one is worn, and for anything else that the slot
        // is empty.
        WornLookup worn = (SlotView candidate, out SlotView item, out ItemDetailPacket? detail) =>
        {
            (item, detail) = (Hat, Gems(0));
            return candidate.Id is 1 or 5;
        };
        // No detail has come yet: a row says so and the power stays empty, but all that the
        // catalog knows is already shown. Rows without text part the sections.
        var waiting = ItemInfoContent.Of(ClothHat, null, false, true, "Sai phái", worn);
        Assert.Equal("", waiting.Power);
        Assert.Equal(
            [
                null, "Đang tải chi tiết...", "Phòng thủ 0", "Sức mạnh +7", "Sát thương vật lý +2,5%", "Loại giáp: Trang sức",
                null, "So với Mũ Sắt đang mặc:", "Sức mạnh +7", "Sát thương vật lý (‰) +25", "Phòng thủ −100",
                null, "Yêu cầu:", "Nhân vật cấp 1", "Phái: Mọi phái", "Sai phái",
                null, "Giá: 6 vàng",
            ],
            waiting.Rows.Select(row => row.Text));

        var strange = ItemInfoContent.Of(Hat, Gems(0) with { CombatPower = -1234, Flags = ItemDetailFlags.Bound | ItemDetailFlags.Broken }, true, true, null, worn);
        Assert.Equal("Lực chiến −1,234", strange.Power);
        Assert.Contains(new("Độ bền 40/50  — ĐÃ GÃY"), strange.Rows);
        // The hat is bound, belongs to the set and has a worn one to compare with, so each of
        // these rows would show up if the tooltip weren't for a stranger.
        Assert.DoesNotContain(strange.Rows, row => row.Text is { } text && (text.Contains("Giá:") || text.Contains("Khoá") || text.Contains("So với") || text.Contains("/4)")));
    }

    /// <summary>Nobody answers for an item in the storage: its tooltip mustn't wait, nor make up a combat power.</summary>
    [Fact]
    public void An_item_without_details_shows_what_its_slot_tells()
    {
        var broken = Hat with { Durability = 0 };
        // Seen makes a detail from the slot itself, so a durability of 0 is enough to call the
        // item broken.
        var stored = ItemInfoContent.Of(broken, ItemInfoPopup.Seen(broken), false, false, null, null);
        Assert.Equal("", stored.Power);
        Assert.Equal("Độ bền 0/50  — ĐÃ GÃY", stored.Rows[1].Text);
    }

    /// <summary>
    /// The tooltip is 300 by 200. At 1200 it wouldn't fit to the right and goes left: 1211.5 less
    /// 300 gives 911.5. Beside the slot it keeps a gap of 4: 100 + 46 + 4 is 150, and 1200 - 4 -
    /// 300 is 896. Too low at 650, it rises to 720 - 200 - 4, which is 516.
    /// </summary>
    [Theory]
    [InlineData(100, 100, false, 134.5f, 134.5f)]
    [InlineData(1200, 100, false, 911.5f, 134.5f)]
    [InlineData(1200, 100, true, 896, 100)]
    [InlineData(100, 650, true, 150, 516)]
    public void The_tooltip_stays_on_the_screen(float x, float y, bool beside, float left, float top)
    {
        var place = ItemInfoPopup.Place(new(x, y, 46, 46), new(0, 0, 1280, 720), new(300, 200), beside);
        Assert.Equal((left, top), (place.X, place.Y));
    }

    /// <summary>One streak for every three gems, in the colour of its last one.</summary>
    [Theory]
    [InlineData(new sbyte[] { 3, 3, 3, 3, 2 }, "white gold")]
    [InlineData(new sbyte[] { 3, 1, 1, 1 }, "blue blue")]
    public void Gems_run_in_streaks_of_three(sbyte[] holes, string expected)
    {
        // Five gems make two streaks, as a group that isn't full counts too: the third gem colours
        // the first and the fifth the second. In 3, 1, 1, 1 the best gem comes first and so
        // decides no colour.
        var gems = GemPack.Of(holes);
        var colors = Enumerable.Range(0, ItemView.StreakCount(gems)).Select(i => ItemView.StreakColor(gems, i) switch
        {
            { B: 1, R: 1 } => "white",
            { R: 1 } => "gold",
            _ => "blue",
        });
        Assert.Equal(expected, string.Join(' ', colors));
    }
}
