using System.Numerics;
using SkiaSharp;
using Zor.Shared;

namespace Zor.Content;

/// <summary>
/// The layers of a player's avatar as sheets. All of them come from the same poses and share frame counts and holds, so
/// that any hair, hat, armour and weapon fit together in every frame. Where the client moves or scales a layer by itself,
/// the layer is painted the other way round.
/// </summary>
static class AvatarSheets
{
    static readonly Act[] Rows = [Act.Stand, Act.Walk, Act.Turn, Act.Slash, Act.Sweep, Act.RideStand, Act.RideWalk, Act.Stab, Act.Shoot, Act.Cast];

    /// <summary>Legs and heads have no row of their own for the second sweep; riding stands in its place.</summary>
    static readonly Act[] ShortRows = [Act.Stand, Act.Walk, Act.Turn, Act.Slash, Act.RideStand, Act.RideWalk, Act.Stab, Act.Shoot, Act.Cast];

    static readonly View[] Views = [View.Back, View.Front, View.Left, View.Right];
    static readonly SKRect Reach = new(-46, -74, 46, 16);
    static readonly SKRect HeadReach = new(-18, -22, 18, 24);

    /// <summary>Rows 2 and 4 are never chosen and show what stands before them.</summary>
    static Act Shown(Act act) => act switch { Act.Turn => Act.Walk, Act.Sweep => Act.Slash, _ => act };

    static Pose PoseOf(Act act, View view, int frame) => Pose.Of(Shown(act), view == View.Left ? View.Right : view, frame);

    /// <summary>One animation whose frames are painted pose by pose; the left view mirrors the right one.</summary>
    static void Animation(SheetArt sheet, Act act, View view, object kind, Action<Brush, Pose, int> paint)
    {
        act = Shown(act);
        sheet.Animation(Enumerable.Range(0, Pose.Frames(act)).Select(frame =>
        {
            var pose = PoseOf(act, view, frame);
            var picture = sheet.Picture((kind, act, pose.View, frame), Reach, (brush, variant) => paint(brush, pose, variant));
            return new Cel(Pose.Delay(act), new Piece(picture, Mirrored: view == View.Left));
        }));
    }

    /// <summary>One animation of something on the head: few pictures, moved along by whole pixels.</summary>
    static void HeadAnimation(SheetArt sheet, Act act, View view, Action<Brush, Pose, int> paint)
    {
        act = Shown(act);
        sheet.Animation(Enumerable.Range(0, Pose.Frames(act)).Select(frame =>
        {
            var pose = PoseOf(act, view, frame);
            // Half pixels and three steps of sway are as fine as the eye can follow.
            float x = MathF.Floor(pose.Head.X), y = MathF.Floor(pose.Head.Y);
            var part = new Vector2(MathF.Round((pose.Head.X - x) * 2) / 2, MathF.Round((pose.Head.Y - y) * 2) / 2);
            var sway = MathF.Round(pose.Sway * 2) / 2;
            var drawn = pose with { Sway = sway };
            var picture = sheet.Picture((pose.View, part, sway, pose.Striking, act == Act.Walk), HeadReach, (brush, variant) =>
            {
                using var _ = brush.Turned(part.X, part.Y);
                paint(brush, drawn, variant);
            });
            return new Cel(Pose.Delay(act), new Piece(picture, view == View.Left ? -(int)x : (int)x, (int)y, view == View.Left));
        }));
    }

    public static SheetArt Head()
    {
        var sheet = new SheetArt(ArtFolder.PlayerBody, "351", "351");
        foreach (var act in ShortRows)
            foreach (var view in Views)
                HeadAnimation(sheet, act, view, (brush, pose, _) =>
                {
                    // The client shows heads a tenth larger in the side views.
                    using var __ = brush.Turned(0, pose.View == View.Right ? 0.9f : 0, 0, pose.View == View.Right ? 1 / 1.1f : 1);
                    HeadArt.Paint(brush, pose.View, pose.Striking);
                });
        return sheet;
    }

    /// <summary>The four default heads of hair: men and women of Ma Tông, men and women of the other factions.</summary>
    public static SheetArt Hair()
    {
        HairStyle[] styles =
        [
            new(Tone.Hex(0x4A4258), Palette.Violet, false, Wild: true), new(Tone.Hex(0x5B3F6E), Palette.Lacquer, true),
            new(Palette.Hair, Palette.Lacquer, false), new(Tone.Hex(0x4A3230), Palette.Plum, true),
        ];
        var sheet = new SheetArt(ArtFolder.PlayerHair, "301", "301", "303", "305", "307");
        foreach (var act in Rows)
            foreach (var view in Views)
                HeadAnimation(sheet, act, view, (brush, pose, variant) =>
                {
                    // Only the first sprite is shrunk by the client, and only in the side views.
                    var shrunk = variant > 0 || pose.View != View.Right || pose.Striking ? 1 : pose.Act == Act.Walk ? 0.9f : 0.92f;
                    using var _ = brush.Turned(0, (1 - 1 / shrunk) * 12, 0, 1 / shrunk);
                    HairArt.Paint(brush, pose.View, styles[variant], pose.Sway);
                });
        return sheet;
    }

    public static SheetArt Hats(string folder, string sheetName, IReadOnlyList<string> sprites, IReadOnlyList<HatLook> looks)
    {
        var sheet = new SheetArt(folder, sheetName, sprites);
        foreach (var act in Rows)
            foreach (var view in Views)
                HeadAnimation(sheet, act, view, (brush, pose, variant) => HatArt.Paint(brush, pose.View, looks[variant], pose.Sway));
        return sheet;
    }

    /// <summary>Legs of men in plain clothes and of everyone else.</summary>
    public static SheetArt Legs()
    {
        var sheet = new SheetArt(ArtFolder.PlayerBody, "353", "353", "354");
        foreach (var act in ShortRows)
            foreach (var view in (ReadOnlySpan<View>)[View.Back, View.Front, View.Front, View.Left, View.Right])
                Animation(sheet, act, view, view == View.Left, (brush, pose, variant) =>
                {
                    var (x, y) = variant == 0 ? Nudged(view, Shown(act)) : default;
                    using var _ = brush.Turned(view == View.Left ? -x : x, y);
                    LegArt.Paint(brush, pose, variant == 0 ? Tone.Hex(0x6E5A58) : Tone.Hex(0x4A4658), variant == 0 ? Palette.DarkWood : Tone.Hex(0x4B3A40));
                });
        return sheet;
    }

    static (float X, float Y) Nudged(View view, Act act) =>
        view == View.Right && act == Act.Walk ? (-2, -1) : view == View.Back ? (0.5f, 0) : (1, 0);

    public static SheetArt FlyingLegs()
    {
        var sheet = new SheetArt(ArtFolder.PlayerBody, "356", "356", "357");
        foreach (var (view, act) in (ReadOnlySpan<(View, Act)>)[(View.Back, Act.Stand), (View.Front, Act.Stand), (View.Left, Act.Walk), (View.Right, Act.Walk), (View.Left,
            Act.Stand), (View.Right, Act.Stand)])
            sheet.Animation(Enumerable.Range(0, 4).Select(frame =>
            {
                var pose = PoseOf(Act.Stand, view, frame);
                float swing = MathF.Sin(frame * MathF.PI / 2) * 0.6f, trail = act == Act.Walk ? 4.5f : 1;
                pose = pose.View == View.Right
                    ? pose with { FootA = new(-trail - 2 - swing, 1.2f - trail * 0.3f), FootB = new(-trail + 1.4f + swing, 2) }
                    : pose with { FootA = new(-2.2f, 2.2f + swing), FootB = new(2.2f, 1 - swing) };
                var picture = sheet.Picture((act, pose.View, frame), Reach, (brush, variant) =>
                    LegArt.Paint(brush, pose, variant == 0 ? Tone.Hex(0x6E5A58) : Tone.Hex(0x4A4658), Palette.DarkWood, grounded: false));
                return new Cel(Pose.Delay(Act.Stand), new Piece(picture, Mirrored: view == View.Left));
            }));
        return sheet;
    }

    public static SheetArt Corpse()
    {
        var sheet = new SheetArt(ArtFolder.PlayerBody, "330", "330");
        var pose = Pose.Of(Act.Stand, View.Front, 0);
        var picture = sheet.Picture(0, Reach, (brush, _) =>
        {
            brush.Contact(0, -2, 26, 7);
            using var turned = brush.Turned(22, -4, -90, 0.92f, 1);
            LegArt.Paint(brush, pose, Tone.Hex(0x6E5A58), Palette.DarkWood, grounded: false);
            RobeArt.Paint(brush, pose, Wardrobe.Plain, false);
            using var head = brush.Turned(pose.Head.X, pose.Head.Y, 8);
            HeadArt.Paint(brush, View.Front, striking: false, asleep: true);
            HairArt.Paint(brush, View.Front, new(Palette.Hair, Palette.Lacquer, false), 0);
        });
        sheet.Animation(new Cel(9, new Piece(picture)));
        return sheet;
    }

    public static SheetArt Armor(string sheetName, IReadOnlyList<string> sprites, IReadOnlyList<Attire> looks)
    {
        var sheet = new SheetArt(ArtFolder.PlayerArmor, sheetName, sprites);
        foreach (var act in Rows)
            foreach (var (view, woman) in (ReadOnlySpan<(View, bool)>)[(View.Back, false), (View.Front, false), (View.Front, true), (View.Left, false), (View.Right, false)])
                Animation(sheet, act, view, woman, (brush, pose, variant) =>
                {
                    using var _ = brush.Turned(view == View.Back && sprites[variant] == "352" && sheetName == "1025" ? -0.5f : 0, 0);
                    RobeArt.Paint(brush, pose, looks[variant], woman);
                });
        return sheet;
    }

    public static SheetArt Weapons(string sheetName, WeaponKind kind, IReadOnlyList<string> sprites, IReadOnlyList<WeaponLook> looks)
    {
        var sheet = new SheetArt(ArtFolder.PlayerWeapon, sheetName, sprites);
        var open = kind == WeaponKind.Quat ? OpenFan(sheet, looks) : 0;
        var rows = kind switch { WeaponKind.DaoGam => 8, WeaponKind.Cung => 9, WeaponKind.Truong => 10, _ => 7 };
        foreach (var act in Rows[..rows])
            foreach (var view in Views)
            {
                if (kind == WeaponKind.Quat && Shown(act) == Act.Slash)
                    sheet.Animation(Enumerable.Range(0, Pose.Frames(act)).Select(frame =>
                    {
                        var hand = PoseOf(act, view, frame).Main;
                        var x = view == View.Left ? -hand.X : hand.X;
                        return new Cel(Pose.Delay(act), new Piece(open, (int)MathF.Round(x), (int)MathF.Round(hand.Y)));
                    }));
                else
                    Animation(sheet, act, view, 0, (brush, pose, variant) => WeaponArt.Held(brush, pose, looks[variant]));
            }

        return sheet;
    }

    /// <summary>The fan that whirls in a blow: the sheet's first clip, 49 pixels wide, with its hub in the middle.</summary>
    static int OpenFan(SheetArt sheet, IReadOnlyList<WeaponLook> looks) =>
        sheet.Picture("open", new SKRect(-24, -24, 25, 25), (brush, variant) =>
        {
            using var _ = brush.Turned(0.5f, 0.4f, -90);
            // Half open: a wider one would be a disc that hides the fighter.
            WeaponArt.Fan(brush, looks[variant], 14.5f, 130);
        }, whole: true);

    /// <summary>The arc of light that a blow leaves behind.</summary>
    public static SheetArt Trail(string sheetName, string sprite, WeaponKind kind, SKColor hue)
    {
        var sheet = new SheetArt(ArtFolder.PlayerWeaponTrail, sheetName, sprite) { Scale = 2 };
        var act = kind switch { WeaponKind.DaoGam => Act.Stab, WeaponKind.Cung => Act.Shoot, _ => Act.Slash };
        foreach (var view in Views)
            Animation(sheet, act, view, 0, (brush, pose, _) => TrailArt.Paint(brush, pose, act, kind, hue));
        return sheet;
    }

    /// <summary>Light that runs along a weapon, for every kind of weapon that is carried.</summary>
    public static SheetArt WeaponGlow(string sheetName, string sprite, SKColor hue, float strength)
    {
        var sheet = new SheetArt(ArtFolder.PlayerWeaponGlow, sheetName, sprite) { Scale = 2 };
        foreach (var kind in Enum.GetValues<WeaponKind>())
            foreach (var act in (ReadOnlySpan<Act>)[Act.Stand, Act.Walk, Act.RideStand, Act.RideWalk])
                foreach (var view in Views)
                    Animation(sheet, act, view, kind, (brush, pose, _) => TrailArt.Glow(brush, pose, kind, hue, strength));
        return sheet;
    }

    /// <summary>Motes of light that rise around an armour.</summary>
    public static SheetArt ArmorGlow(string sheetName, string sprite, SKColor hue, float strength)
    {
        var sheet = new SheetArt(ArtFolder.PlayerArmorGlow, sheetName, sprite) { Scale = 2 };
        sheet.Animation(Enumerable.Range(0, 8).Select(frame =>
            new Cel(1, new Piece(sheet.Picture(frame, Reach, (brush, _) => TrailArt.Motes(brush, frame / 8f, hue, strength))))));
        return sheet;
    }
}
