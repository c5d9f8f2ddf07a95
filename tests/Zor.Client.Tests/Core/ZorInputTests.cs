/*
 * Checks that letters from a Vietnamese keyboard program count as the Telex key that typed them.
 * One test maps single characters, and the others send key events through Gui and move Clock.Frame
 * by hand, because KeyDown answers for one frame at a time. The frame counter and the noted keys
 * are static, so the tests skip some frames to get clear of each other.
 */
using Zor.Engine;

namespace Zor.Client.Tests;

public sealed class ZorInputTests
{
    /// <summary>
    /// The last key typed decides: ấ is a, a, s and gives S, while â alone gives A. A digit or half
    /// a surrogate pair gives no key.
    /// </summary>
    [Theory]
    [InlineData('ấ', Key.S)]
    [InlineData('Ấ', Key.S)]
    [InlineData('â', Key.A)]
    [InlineData('ư', Key.W)]
    [InlineData('ừ', Key.F)]
    [InlineData('ộ', Key.J)]
    [InlineData('đ', Key.D)]
    [InlineData('k', Key.K)]
    [InlineData('5', Key.None)]
    [InlineData('\ud83d', Key.None)]
    public void An_accent_tells_the_key_that_typed_it(char character, Key key) => Assert.Equal(key, ZorInput.TelexTrigger(character));

    [Fact]
    public void An_accent_counts_as_its_key_in_the_next_frame_only()
    {
        Gui.Run(() => ZorInput.NoteGuiEvent(Gui.Current));
        Clock.Frame += 10;
        Type('ư');
        Assert.False(ZorInput.KeyDown(Key.W));
        Clock.Frame++;
        Assert.True(ZorInput.KeyDown(Key.W));
        Clock.Frame++;
        Assert.False(ZorInput.KeyDown(Key.W));

        // The key itself was seen: its accent is no second press.
        Gui.Hear(EventType.KeyDown, key: Key.S);
        Type('á');
        Clock.Frame++;
        Assert.False(ZorInput.KeyDown(Key.S));
    }

    /// <summary>Some keyboard programs erase the end of the word for each accent, and write it anew.</summary>
    [Theory]
    [InlineData("", 1, "ẽ", "X")]
    [InlineData("", 1, "ex", "X")] // the accent is taken back
    [InlineData("", 2, "èn", "F")]
    [InlineData("", 4, "đườn", "F")]
    [InlineData("", 3, "ôngs", "S")]
    [InlineData("\u202F", 2, "ex", "X")]
    public void A_word_that_is_written_anew_counts_as_one_key(string before, int erased, string written, string expected)
    {
        Gui.Run(() => ZorInput.NoteGuiEvent(Gui.Current));
        foreach (var letter in before) Type(letter);
        // Each erasing falls in a frame of its own, while the letters after it share one.
        for (var i = 0; i < erased; i++, Clock.Frame++) Gui.Hear(EventType.KeyDown, key: Key.Backspace);
        foreach (var letter in written) Type(letter);
        Clock.Frame++;
        // Collects all the letters that are down, so a second key would show up beside the
        // expected one.
        Assert.Equal(expected, string.Concat("ABCDEFGHIJKLMNOPQRSTUVWXYZ".Where(letter => ZorInput.KeyDown((Key)char.ToLower(letter)))));
        Clock.Frame += 5;
    }

    static void Type(char character) => Gui.Hear(EventType.KeyDown, character: character);
}
