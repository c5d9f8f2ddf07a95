/*
 * Paints a standing or fallen figure by calling the painters of legs, robe, head, hair, hat and
 * weapon in layers. Paint scales the whole figure, then works upward from legs or shadow to the
 * robe and the head, which gets a frame of its own at the pose's head. Optional parts of Person
 * are left out when null. Fallen reuses Paint in a turned frame with a changed copy of the person.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>The looks of a townsman or of a creature on two legs, dressed from the same wardrobe as players.</summary>
sealed record Person(Attire Attire, HairStyle Hair)
{
    public HatLook? Hat { get; init; }
    public WeaponLook? Weapon { get; init; }
    public SKColor? Beard { get; init; }
    /// <summary>
    /// When set, it replaces the skin of the attire for the robe painter and is handed to the head
    /// painter too; null keeps the attire's own.
    /// </summary>
    public SKColor? Skin { get; init; }
    public SKColor? Eyes { get; init; }
    public SKColor Trousers { get; init; } = Tone.Hex(0x4A4658);

    /// <summary>What the off hand holds or the body wears besides.</summary>
    public Action<Brush, Pose>? Extra { get; init; }

    /// <summary>Replaces face and hair.</summary>
    public Action<Brush, Pose>? Head { get; init; }

    /// <summary>
    /// No legs are painted, only a small shadow on the ground.
    /// </summary>
    public bool Floats { get; init; }
    public SKColor? Glow { get; init; }
    public float Scale { get; init; } = 1;
}

static class PersonArt
{
    /// <summary>Players are drawn a little narrower and lower than their sheets; everyone else is painted that way.</summary>
    public const float Width = 0.9f, Height = 0.81f;

    public static void Paint(Brush brush, Person person, Pose pose)
    {
        using var _ = brush.Turned(0, 0, 0, Width * person.Scale, Height * person.Scale);
        if (person.Glow is { } glow) brush.Radial(0, -22, 26, 34, glow.Fade(0.36f));
        // Seen from behind and not striking, the weapon is in front of the body and must be
        // painted first to be covered. Otherwise it comes last, and this flag keeps it from being
        // painted twice.
        var weaponFirst = person.Weapon is not null && pose is { View: View.Back, Striking: false };
        if (weaponFirst) WeaponArt.Held(brush, pose, person.Weapon!.Value);
        if (!person.Floats) LegArt.Paint(brush, pose, person.Trousers, Palette.DarkWood);
        else brush.Contact(0, 0, 9, 3, 0.25f);
        RobeArt.Paint(brush, pose, person.Skin is { } skin ? person.Attire with { Skin = skin } : person.Attire, person.Hair.Woman);
        using (brush.Turned(pose.Head.X, pose.Head.Y))
        {
            if (person.Head is { } head) head(brush, pose);
            else
            {
                HeadArt.Paint(brush, pose.View, pose.Striking, person.Skin, person.Eyes);
                // A hat takes the place of the hair painter and gets only the hair's colour.
                if (person.Hat is { } hat) HatArt.Paint(brush, pose.View, hat, pose.Sway, person.Hair.Color);
                else HairArt.Paint(brush, pose.View, person.Hair, pose.Sway);
                if (person.Beard is { } beard && pose.View != View.Back) Beard(brush, beard, pose);
            }
        }

        person.Extra?.Invoke(brush, pose);
        if (person.Weapon is { } weapon && !weaponFirst) WeaponArt.Held(brush, pose, weapon);
    }

    public static void Beard(Brush brush, SKColor color, Pose pose)
    {
        var x = pose.View == View.Right ? 2.4f : 0;
        brush.Form(Shape.Smooth(x - 3.2f, 4.6f, x - 3.2f, 4.6f, x - 2.4f, 9, x + pose.Sway * 0.6f, 14, x + 2.4f, 9, x + 3.2f, 4.6f, x + 3.2f, 4.6f, x, 5.7f), color, 0.9f, 0.35f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Ribbon([new(x, 3.9f), new(x + side * 2.4f, 4.2f), new(x + side * 3.7f, 7)], t => 0.65f * (1 - t * 0.7f)), color.Light(0.1f), 0.8f, 0.25f);
    }

    /// <summary>A lying figure for whoever has fallen.</summary>
    public static void Fallen(Brush brush, Person person)
    {
        // Needed for the shadow and the offset only, since Paint applies the person's scale
        // itself.
        var s = person.Scale;
        brush.Contact(0, -1, 22 * s, 6 * s);
        using var _ = brush.Turned(18 * s, -3 * s, -90, 0.86f, 1);
        Paint(brush, person with { Weapon = null, Floats = true, Glow = null }, Pose.Of(Act.Stand, View.Front, 0));
    }
}
