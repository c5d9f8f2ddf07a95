/*
 * Checks how TextLayout cuts text into lines, measures it, finds characters under a point and
 * writes quads. The line-breaking cases go through Lines, which returns the text of each line so
 * that a test can name its breaks. The other tests look at a layout directly, or at the vertices
 * it leaves in a QuadList.
 */
using System.Numerics;
using System.Text;

namespace Zor.Engine.Tests;

public class TextLayoutTests
{
    /// <summary>
    /// Slices the layout's own text, not the argument, since Start and End index into layout.Text.
    /// </summary>
    static string[] Lines(string text, float width)
    {
        var layout = TextLayout.Get(text, size: 20, width: width);
        return [.. layout.Lines.Select(line => layout.Text[line.Start..line.End])];
    }

    /// <summary>
    /// A space at a break stays on the line before it, while a newline belongs to no line and
    /// leaves an empty one at the end. A word with no place to break is cut between letters, and a
    /// width of 0.1 still gets one character per line.
    /// </summary>
    [Theory]
    [InlineData("một hai ba", 60, "một ", "hai ba")]
    [InlineData("một\nhai", 1000, "một", "hai")]
    [InlineData("một\n", 1000, "một", "")]
    [InlineData("", 1000, "")]
    [InlineData("nghiêngngả", 50, "nghi", "êngn", "gả")]
    [InlineData("中文字", 0.1f, "中", "文", "字")]
    public void Lines_break_where_they_may(string text, float width, params string[] lines) => Assert.Equal(lines, Lines(text, width));

    /// <summary>
    /// The width is that of three characters plus 1, so a fourth never fits. The full stop
    /// therefore pulls 字 down with it, and the opening bracket, though third, moves on to its word.
    /// </summary>
    [Theory]
    [InlineData("中文字。", "中文", "字。")]
    [InlineData("中文（字）", "中文", "（字）")]
    public void Chinese_marks_stay_with_their_words(string text, params string[] lines)
        => Assert.Equal(lines, Lines(text, TextLayout.Get("中文字", size: 20).Size.X + 1));

    [Fact]
    public void A_text_breaks_at_the_same_places_at_every_scale()
    {
        const string text = "Người chơi đã rời khỏi tổ đội và không thể nhận thưởng của phó bản này nữa.";
        var small = TextLayout.Get(text, size: 13, width: 130);
        // Size and width grow by the same factor, 13 to 17.81 and 130 to 178.1, so the breaks must
        // not shift through rounding.
        var large = TextLayout.Get(text, size: 13 * 1.37f, width: 130 * 1.37f);
        Assert.Equal(small.Lines.Select(l => l.End), large.Lines.Select(l => l.End));
        Assert.All(small.Lines, line => Assert.True(line.Width <= 130));
    }

    [Theory]
    [InlineData("một hai ba bốn năm")]
    [InlineData("中文字中文字中文字")]
    [InlineData("à nghiêngngả")]
    public void Lines_that_follow_the_first_are_moved_in(string text)
    {
        var layout = TextLayout.Create(text, new TextMarks(text.Length), null, FontStyle.Normal, 20, width: 90, indent: 30);
        // At least two lines are needed, or the indent of 30 below would go unchecked.
        Assert.InRange(layout.Lines.Count, 2, 5);
        Assert.All(layout.Lines, (line, i) => Assert.Equal(i == 0 ? 0 : 30, layout.CaretX(line.Start)));
        Assert.All(layout.Lines, line => Assert.InRange(line.Width, 1, 90));
    }

    [Fact]
    public void Decomposed_letters_are_composed()
        => Assert.Equal(TextLayout.Get("Tiếng Việt").Size, TextLayout.Get("Tiếng Việt".Normalize(NormalizationForm.FormD)).Size);

    [Fact]
    public void A_point_finds_its_character_in_a_wrapped_centred_text()
    {
        var layout = TextLayout.Get("một hai ba bốn", size: 20, width: 70);
        var box = new Rect(10, 20, 200, 100);
        for (var i = 0; i < layout.Text.Length; i++)
        {
            if (layout.Text[i] == ' ') continue;
            var place = layout.CharacterBox(i, box, TextAnchor.MiddleCenter);
            // The point lies 1 right of and 5 below the corner of the character's box, and must
            // lead back to the same index.
            Assert.Equal(i, layout.IndexAt(place.Position + new Vector2(1, 5), box, TextAnchor.MiddleCenter));
        }
    }

    [Fact]
    public void Drawing_writes_the_rim_below_the_letters_and_obeys_the_clip()
    {
        var quads = new QuadList { Clip = new Rect(0, 0, 300, 100) };
        var layout = TextLayout.Get("Ngô", size: 20);
        layout.Draw(quads, Matrix3x2.CreateScale(1.5f), new Rect(0, 0, 100, 30), TextAnchor.UpperLeft, Color.White, new Outline(Color.Black));
        // Three letters, each written once as rim and once as fill, make 6 quads. Black comes
        // first and white last, so the fill covers the rim.
        Assert.Equal(6, quads.Count);
        Assert.Equal(Color.Black.ToRgba(), quads.Vertices[0].Color);
        Assert.Equal(Color.White.ToRgba(), quads.Vertices[^1].Color);
        // The clip now ends at y 5 and the text box starts at y 50, so the second drawing must add
        // nothing to the 6 quads already there.
        quads.Clip = new Rect(0, 0, 300, 5);
        layout.Draw(quads, Matrix3x2.Identity, new Rect(0, 50, 100, 30), TextAnchor.UpperLeft, Color.White);
        Assert.Equal(6, quads.Count);
    }
}
