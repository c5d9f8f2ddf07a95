/*
 * Paints one small chat face on a brush whose origin is the middle of the face, with y growing
 * downward. Paint turns the emote number into a choice of eyes, mouth and skin colour, lays down
 * the head, then calls Eye once for each side and Speak once. Extras that belong to a single
 * emote, such as tears or horns, come last and so lie over the face. No state is kept between
 * calls, so the look depends on the number alone.
 */
using System.Numerics;
using SkiaSharp;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>Sixteen little faces for the chat, 32 units wide around their middle.</summary>
static class EmoteArt
{
    enum Eyes { Dots, Arcs, Shut, Angry, Hearts, Wide, Wink, Glasses, Crossed }

    /// <summary>
    /// Laugh and Tongue have no case of their own in Speak and share its default branch, so a new
    /// member without a case would be drawn as a laughing mouth.
    /// </summary>
    enum Mouth { Smile, Laugh, Sad, Wail, Flat, Open, Tongue, Grit, Kiss, Smirk }

    public static void Paint(Brush brush, int emote)
    {
        // Number 16 is reached through the discard arm, and so is any number outside 1 to 15. The
        // horns further down test for 16 itself, so 0 or 17 gives the same violet face without
        // horns.
        var (eyes, mouth, face) = emote switch
        {
            1 => (Eyes.Dots, Mouth.Smile, Amber),
            2 => (Eyes.Arcs, Mouth.Laugh, Amber),
            3 => (Eyes.Shut, Mouth.Wail, Amber),
            4 => (Eyes.Angry, Mouth.Grit, Cinnabar.Light(0.25f)),
            5 => (Eyes.Hearts, Mouth.Laugh, Amber),
            6 => (Eyes.Wide, Mouth.Open, Amber),
            7 => (Eyes.Shut, Mouth.Flat, Tone.Hex(0xB9C8E4)),
            8 => (Eyes.Glasses, Mouth.Smirk, Amber),
            9 => (Eyes.Dots, Mouth.Flat, Amber),
            10 => (Eyes.Arcs, Mouth.Smile, Plum),
            11 => (Eyes.Wink, Mouth.Smile, Amber),
            12 => (Eyes.Wink, Mouth.Tongue, Amber),
            13 => (Eyes.Dots, Mouth.Sad, Amber),
            14 => (Eyes.Crossed, Mouth.Open, Moss.Light(0.35f)),
            15 => (Eyes.Wink, Mouth.Kiss, Amber),
            _ => (Eyes.Angry, Mouth.Smirk,
                Violet.Light(0.3f)),
        };
        // The head has to come first, for shine, cheeks, eyes and mouth are all painted on top of
        // it. Its radius of 14 leaves two units on each side of the 32 for what sticks out.
        brush.Form(Shape.Oval(0, 0, 14, 14), face, 1.1f, 0.6f);
        brush.Radial(-5, -7, 6, 4.4f, SKColors.White.Fade(0.7f));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Radial(side * 8.4f, 3, 3.6f, 2.4f, Rose.Fade(0.6f));
            Eye(brush, eyes, side);
        }

        Speak(brush, mouth);
        if (emote == 3)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Smooth(side * 6.4f, 0, side * 8.4f, 6, side * 8, 11, side * 5.4f, 11, side * 5, 5), Azure.Light(0.45f), 0.9f, 0.35f);
        // The second mark sits three units further right and three higher: the first starts at (8,
        // -10), the second at (11, -13).
        if (emote == 7)
            for (var i = 0; i < 2; i++)
                brush.Stroke(Shape.Polygon(8 + i * 3, -10 - i * 3, 11 + i * 3, -10 - i * 3, 8 + i * 3, -7 - i * 3, 11 + i * 3, -7 - i * 3), Ink, 0.8f);
        if (emote is 9 or 13)
            brush.Form(Shape.Smooth(10.4f, -12, 10.4f, -12, 13, -7, 10.6f, -5, 8, -7), Azure.Light(0.4f), 1, 0.35f);
        if (emote == 15) Heart(brush, 10, 6, 3.6f);
        // The width falls from 2 at the root to 0.2 at the tip, which makes the horn pointed.
        if (emote == 16)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Ribbon([new(side * 7, -11), new(side * 11, -14), new(side * 10.4f, -16)], t => 2 * (1 - t * 0.9f)), Lacquer, 1, 0.4f);
    }

    /// <summary>
    /// Serves both as an eye and as the kiss beside the mouth. The outline spans one size to either
    /// side and below, so the kiss at x = 10 with size 3.6 ends at 13.6, inside the 16 units.
    /// </summary>
    static void Heart(Brush brush, float x, float y, float size) =>
        brush.Form(Shape.Smooth(x, y + size, x, y + size, x - size, y - size * 0.1f, x - size * 0.7f, y - size * 0.85f, x, y - size * 0.3f, x, y - size * 0.3f,
            x + size * 0.7f, y - size * 0.85f, x + size, y - size * 0.1f), Cinnabar, 1, 0.4f);

    static void Eye(Brush brush, Eyes eyes, float side)
    {
        float x = side * 4.9f, y = -2.4f;
        // A wink is settled before the switch: side -1 becomes an open dot and side 1 an arc. That
        // is why the switch has no case for it.
        if (eyes == Eyes.Wink) eyes = side < 0 ? Eyes.Dots : Eyes.Arcs;
        switch (eyes)
        {
            case Eyes.Arcs: brush.Stroke(Shape.Line(x - 2.6f, y + 1, x, y - 1.8f, x + 2.6f, y + 1), Ink, 1.5f); break;
            case Eyes.Shut: brush.Stroke(Shape.Line(x - 2.6f, y - 0.6f, x, y + 1.4f, x + 2.6f, y - 0.6f), Ink, 1.5f); break;
            case Eyes.Hearts: Heart(brush, x, y, 3.5f); break;
            case Eyes.Crossed:
                brush.Stroke(new Vector2(x - 2, y - 2), new Vector2(x + 2, y + 2), Ink, 1.5f);
                brush.Stroke(new Vector2(x + 2, y - 2), new Vector2(x - 2, y + 2), Ink, 1.5f);
                break;
            case Eyes.Glasses:
                brush.Form(Shape.Smooth(x - 4, y - 2.6f, x + 4, y - 2.6f, x + 3, y + 2.4f, x - 3, y + 2.4f), Ink, 0.8f, 0.3f);
                brush.Stroke(new Vector2(x - 2.4f, y + 0.8f), new Vector2(x + 0.4f, y - 1.6f), SKColors.White.Fade(0.8f), 0.9f);
                // The bridge does not depend on the side, so both calls draw it in the same place,
                // and the second lays it over the lens just painted.
                brush.Stroke(new Vector2(-2, y - 1.6f), new Vector2(2, y - 1.6f), Ink, 1.2f);
                break;
            default:
                // Dots, Wide and Angry meet here. The white must lie under the pupil, and a wide
                // eye gets a round pupil of 1.7 where the others get one 2.3 high.
                if (eyes == Eyes.Wide) brush.Form(Shape.Oval(x, y, 3.5f, 3.9f), White, 0.4f, 0.4f);
                brush.Oval(x, y, 1.7f, eyes == Eyes.Wide ? 1.7f : 2.3f, Ink);
                brush.Dot(x - 0.5f, y - 0.8f, 0.6f, SKColors.White);
                // Multiplying by side mirrors the brow so that its inner end is the lower one: on
                // the right it runs from (2.1, -4.4) up to (7.9, -7.2).
                if (eyes == Eyes.Angry)
                    brush.Stroke(new Vector2(x - side * 2.8f, y - 2), new Vector2(x + side * 3, y - 4.8f), Ink, 1.6f);
                break;
        }
    }

    static void Speak(Brush brush, Mouth mouth)
    {
        var red = Tone.Hex(0x8C2F34);
        switch (mouth)
        {
            case Mouth.Smile: brush.Stroke(Shape.Line(-4.6f, 4.4f, 0, 7.6f, 4.6f, 4.4f), Ink, 1.4f); break;
            case Mouth.Smirk: brush.Stroke(Shape.Line(-3.4f, 6.4f, 1, 6.6f, 4.8f, 3.8f), Ink, 1.4f); break;
            case Mouth.Sad: brush.Stroke(Shape.Line(-4, 8, 0, 5, 4, 8), Ink, 1.4f); break;
            case Mouth.Flat: brush.Stroke(new Vector2(-3.4f, 6.4f), new Vector2(3.4f, 6.4f), Ink, 1.4f); break;
            case Mouth.Open: brush.Form(Shape.Oval(0, 7, 2.7f, 3.4f), red, 0.6f, 0.4f); break;
            case Mouth.Wail: brush.Form(Shape.Smooth(-4.6f, 8.6f, 0, 3.4f, 4.6f, 8.6f, 0, 9.6f), red, 0.6f, 0.4f); break;
            case Mouth.Grit:
                brush.Form(Shape.Box(-4.6f, 4.4f, 9.2f, 4.4f, 1.6f), White, 0.4f, 0.5f);
                // Three lines at -2.3, 0 and 2.3 part the 9.2 wide box into four equal teeth.
                for (var i = -1; i <= 1; i++)
                    brush.Stroke(new Vector2(i * 2.3f, 4.6f), new Vector2(i * 2.3f, 8.6f), Ink, 0.6f);
                break;
            case Mouth.Kiss: brush.Form(Shape.Oval(0.6f, 6.4f, 1.7f, 1.5f), Cinnabar, 1, 0.4f); break;
            default:
                brush.Form(Shape.Smooth(-5.8f, 3.2f, -5.8f, 3.2f, 5.8f, 3.2f, 5.8f, 3.2f, 3.6f, 9, 0, 10.6f, -3.6f, 9), red, 0.6f, 0.4f);
                // The tongue that is stuck out reaches down to 13, past the lip at 10.6, while the
                // laughing one ends at 10.5 and stays within the mouth.
                brush.Form(mouth == Mouth.Tongue ? Shape.Smooth(-2.6f, 6, 2.6f, 6, 2.8f, 11, 0, 13, -2.8f, 11) : Shape.Oval(0, 9, 2.9f, 1.5f), Rose, 0.9f, 0.3f);
                break;
        }
    }
}
