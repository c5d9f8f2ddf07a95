/*
 * Checks three books that live in a character's save as one line of text: mounts with their end
 * times, trait lines of mounts, and titles with their picks. Each book is tried in two ways. One
 * test makes a series of calls on a single book, where every step builds on the state left by the
 * one before, and compares the text at the end. The other parses damaged text and expects the
 * readable entries to survive while the rest is dropped or mended.
 */
using Xunit;

namespace Zor.Shared.Tests;

/// <summary>The books of mounts, their traits, and titles, with the texts in which they are saved.</summary>
public class SavedBookTests
{
    const long Now = 1_700_000_000, Day = 86400;

    [Fact]
    public void Mounts_are_prolonged_and_doubled()
    {
        var book = new MountBook();
        Assert.Equal(12, book.Grant(12, 30, Now));
        // The second grant adds to the old end, not to the day it is made: 30 + 30 days after Now,
        // though a day has passed.
        Assert.Equal(12, book.Grant(12, 30, Now + Day));
        Assert.True(book.TryGetUntil(12, out var until) && until == Now + 60 * Day);
        Assert.False(book.NeedsRoom(12, 0));
        // Zero days means for good. From here on a further permanent grant needs a place of its
        // own, while a rented one does not.
        book.Grant(12, 0, Now);
        Assert.True(book.NeedsRoom(12, 0) && !book.NeedsRoom(12, 5));
        // The second permanent 12 is kept as a copy with the id 61440, whose image is 12. Renting
        // what is owned for good just returns 12; mount 0 and a copy's id cannot be granted and
        // give 0.
        Assert.Equal([61440, 12, 0, 0], new[] { book.Grant(12, 0, Now), book.Grant(12, 5, Now), book.Grant(0, 0, Now), book.Grant(61440, 0, Now) });
        Assert.Equal((2, 12, 0), (book.CountOf(12, Now), book.ImageOf(61440), book.ImageOf(61441)));

        book.Grant(9, 1, Now);
        Assert.True(book.Select(9, Now));
        Assert.Equal(12, book.Usable(Now + 2 * Day)); // the rented one has ended
        book.Unselect();
        Assert.Equal(0, book.Usable(Now));
        // The "!" says that no mount is ridden, and the number after it is the 12 that took over
        // from the ended 9. Entries stand in order of id, and a copy carries its image after "@".
        Assert.Equal($"!12|9={Now + Day},12=0,61440=0@12", book.Format());
    }

    /// <summary>
    /// An ended mount (15=99) is kept. An image on a plain id is dropped, a copy without an image
    /// is dropped whole, and a chosen mount that is not in the book becomes 0.
    /// </summary>
    [Theory]
    [InlineData("!12|12=0,15=99,61440=0@12", "!12|12=0,15=99,61440=0@12")]
    [InlineData("7|7=0,8=0@7,61440=0,61441=0@7", "7|7=0,61441=0@7")]
    [InlineData("5|7=0,x=1,=3,8=-1,0=0", "0|7=0")]
    [InlineData("rác", "")]
    public void A_mount_book_keeps_what_can_be_read(string text, string kept) =>
        Assert.Equal(kept, MountBook.Parse(text).Format());

    [Fact]
    public void Refining_spares_the_locked_lines()
    {
        // Mount 12 has 3 opened lines and the lock mask 1; each line is attribute.quality.value,
        // and the middle one is empty.
        var book = MountTraitBook.Parse("12=3+1:0.4.100,,6.2.20");
        Assert.Equal(new Attributes(100, 0, 0, 0, 0, 0), book.Bonus(12));
        Assert.Equal(20, book.Resist(12));
        Assert.False(book.Refine(12, 0b111, _ => 0, gems: true));
        // Locking the middle line keeps it empty while both others are rolled anew, and the new
        // mask 2 is saved. With 0b111 nothing would be left to roll, so that call is refused.
        Assert.True(book.Refine(12, 0b010, _ => 0, gems: true));
        Assert.Equal("12=3+2:0.0.9,,0.0.9", book.Format());

        Assert.False(book.EnsureFirst(12, _ => 0));
        // The number is the most lines allowed: 3 are open already, so 3 refuses, and 10 opens
        // just one more.
        Assert.False(book.Unlock(12, 3, _ => 0));
        Assert.True(book.Unlock(12, 10, _ => 0) && book.Opened(12) == 4);
        // A mask is valid if it leaves a line unlocked and touches only opened ones; 0b1000 means
        // a fourth line of three.
        Assert.Equal([true, false, false, false, true], new[] { (3, 0b11), (3, 0b111), (3, 0b1000), (8, 0xFF), (8, 0x7F) }
            .Select(pair => MountTraitBook.ValidLocks(pair.Item1, pair.Item2)));
    }

    /// <summary>
    /// One or two opened lines are still written with three places, and 9 is cut to 8. Mount 0 is
    /// dropped; a line with attribute 7 or quality 5 is emptied, but its mount stays.
    /// </summary>
    [Theory]
    [InlineData("12=2+3:0.4.100", "12=2:0.4.100,,")] // both lines locked: no lock
    [InlineData("5=9:1.0.10", "5=8:1.0.10,,,,,,,")]
    [InlineData("0=1:0.0.9;3=1:7.0.10;4=1:0.5.10", "3=1:,,;4=1:,,")]
    public void A_trait_book_keeps_what_can_be_read(string text, string kept) =>
        Assert.Equal(kept, MountTraitBook.Parse(text).Format());

    [Fact]
    public void Titles_are_prolonged_and_worn()
    {
        var book = new TitleBook();
        Assert.True(book.Grant(7, 30, Now, 5) && book.Grant(7, 30, Now + Day, 5));
        Assert.True(book.TryGetUntil(7, out var until) && until == Now + 60 * Day);
        // Picks must differ from each other and lie below the number of choices, here 5.
        Assert.False(book.SetPicks(7, [0, 0, 1], 5, Now) || book.SetPicks(7, [0, 1, 5], 5, Now));
        Assert.True(book.SetPicks(7, [4, 0, 2], 5, Now));
        book.Grant(3, 0, Now, 2);
        // The first title granted is worn at once and the second does not replace it. Title 3 has
        // only 2 choices, so its starting picks are 0.1.1 and not 0.1.2.
        Assert.Equal($"7|3=0:0.1.1;7={until}:4.0.2", book.Format());
        // The end itself no longer counts, and unlike a mount, an ended title does not give way to
        // another: title 3 is held for good, yet the answer is 0.
        Assert.Equal(0, book.Usable(until));

        for (ushort title = 100; book.Count < TitleRules.MaxTitles; title++) book.Grant(title, 1, Now, 3);
        Assert.False(book.Grant(999, 0, Now + 99 * Day, 3)); // ended titles take room too
        // Title 100 already has its place, so a full book can still prolong it.
        Assert.True(book.Grant(100, 0, Now + 99 * Day, 3));
    }

    /// <summary>
    /// A chosen title that is missing becomes 0; an entry with a negative end or only two picks is
    /// dropped.
    /// </summary>
    [Theory]
    [InlineData("5|5=0:0.1.2", "5|5=0:0.1.2")]
    [InlineData("9|5=0:0.1.2;5=-1:0.1.2;6=0:0.1", "0|5=0:0.1.2")]
    [InlineData("abc", "0|")]
    public void A_title_book_keeps_what_can_be_read(string text, string kept) =>
        Assert.Equal(kept, TitleBook.Parse(text).Format());
}
