/*
 * Turns what a player does and where they face into numbers that pick and place the pictures of
 * each layer. Dir4 folds eight facings into four views and ActionFor picks the row; OrderFor then
 * gives the layers to draw, and AnimationOf, the nudges and LayerScale are asked for each one. The
 * answers depend on the sheets, weapon type and mount held by the rest of the class. The flags for
 * sheets that need special placing are set once by NoteOddSheets, while the mount may change later
 * through SetMount.
 */
namespace Zor.Client;

public sealed partial class AvatarLayers
{
    /// <summary>Rows of the sheets; each holds one animation a view.</summary>
    public const int Stand = 0, Walk = 1, Slash = 3, RideStand = 5, RideWalk = 6, Stab = 7, Shoot = 8, Cast = 9, Die = 11;

    /// <summary>The four views.</summary>
    public const int Back = 0, Front = 1, Left = 2, Right = 3;

    const int SecondSlash = 4;

    /// <summary>The weapon types in the order of their blocks in a sheet of weapon glow.</summary>
    static readonly string[] GlowTypeOrder = ["DaoGam", "Kiem", "Chuy", "Cung", "Truong", "Quat", "Thuong"];

    // Some staffs were painted too near to the body, or too low, for someone who stands sideways.
    static readonly int[] SideStandStaffOut = [2901, 2902, 2903, 2904, 2905, 2906, 2907, 2910];
    static readonly int[] SideStandStaffLow = [2902, 2903, 2905, 2908];
    const int StaffAnim = 2901;

    /// <summary>
    /// The ordinary leg sheet, put aside while flying legs take its slot; null at other times.
    /// AnimationOf and the nudges read it to tell which kind of legs is in place.
    /// </summary>
    SheetSource? _walkingLegs;
    bool _plainLegs, _staffOut, _staffLow, _bushyHair;
    float _backArmorNudge, _frontArmorNudge;
    int _glowBlock;

    /// <summary>South shows the front, every facing with east or west in it a side.</summary>
    public static int Dir4(Direction8 facing) => facing switch
    {
        Direction8.S => Front,
        Direction8.N => Back,
        Direction8.NW or Direction8.W or Direction8.SW => Left,
        _ => Right,
    };

    /// <summary>The row that shows a state.</summary>
    public int ActionFor(CharacterState state, bool alive)
    {
        // Wings do not count as riding: their wearer keeps the Stand and Walk rows, the two for
        // which WingAnimation has pictures.
        var rides = _sheets[Mount] != null && !Wings;
        return state switch
        {
            _ when !alive => Die,
            CharacterState.Skill when WeaponType == "Truong" => Cast,
            CharacterState.Skill or CharacterState.Attack => WeaponType switch { "DaoGam" => Stab, "Cung" => Shoot, _ => Slash },
            CharacterState.Run => rides ? RideWalk : Walk,
            _ => rides ? RideStand : Stand,
        };
    }

    public static bool IsBlow(int action) => action is Slash or SecondSlash or Stab or Shoot or Cast;

    /// <summary>Fans whirl through the air in a blow.</summary>
    public bool SpinsFan(int action) => WeaponType == "Quat" && action is (Slash or SecondSlash);

    public int[] OrderFor(int action, int direction) => AvatarOrders.For(action, direction, WeaponType, Wings);

    /// <summary>The animation of a layer's sheet; below zero the layer is not drawn.</summary>
    public int AnimationOf(int layer, int action, int direction)
    {
        // Sheets of the body have no row for the second slash.
        var row = action > SecondSlash ? action - 1 : action;
        // Legs and armour have five animations a row, with two for the front, so side views move
        // up by one. Armour uses the second front for women: a woman walking towards the viewer
        // gets 1 + 1 + 5 * 1 = 7, a man 6. Legs skip it and go 0, 1, 3, 4.
        var side = direction >= Left ? 1 : 0;
        return layer switch
        {
            Head => direction + 4 * row,
            Hair => direction + 4 * action,
            Armor => direction + (direction == Front && Female ? 1 : side) + 5 * action,
            Leg => _walkingLegs != null ? WingAnimation(action, direction) : direction + side + 5 * row,
            Weapon => Wings || action > LastActionWithWeapon ? -1 : direction + 4 * action,
            Mount when Wings => WingAnimation(action, direction),
            Mount => action is RideStand or RideWalk ? direction + 4 * (action - RideStand) : -1,
            WeaponTrail => Wings ? -1 : TrailAnimation(action, direction),
            WeaponGlow => Wings ? -1 : GlowAnimation(action, direction),
            _ => 0,
        };
    }

    /// <summary>How far a layer is moved, in base pixels.</summary>
    public float NudgeX(int layer, int action, int direction) => layer switch
    {
        Leg when _plainLegs && _walkingLegs == null => action == Walk && direction == Right ? 2 : direction == Back ? -0.5f : -1,
        Armor => direction switch { Back => _backArmorNudge, Front => _frontArmorNudge, _ => 0 },
        Weapon when _staffOut && action == Stand => direction switch { Left => -4, Right => 4, _ => 0 },
        _ => 0,
    };

    public float NudgeY(int layer, int action, int direction) => layer switch
    {
        Leg when _plainLegs && _walkingLegs == null && action == Walk && direction == Right => -1,
        Weapon when _staffLow && action == Stand && direction >= Left => 2,
        _ => 0,
    };

    /// <summary>
    /// Applies to side views only; from behind and from the front every layer keeps its size.
    /// </summary>
    public float LayerScale(int layer, int action, int direction) => layer switch
    {
        _ when direction < Left => 1,
        Head => 1.1f,
        Hair when _bushyHair => action switch { Stand or RideStand => 0.92f, Walk or RideWalk => 0.9f, _ => 1 },
        _ => 1,
    };

    /// <summary>
    /// Beyond this row AnimationOf hides the weapon. Other types, and bare hands, end at Cast,
    /// which leaves out Die.
    /// </summary>
    int LastActionWithWeapon => WeaponType switch { "DaoGam" => Stab, "Cung" => Shoot, "Quat" or "Thuong" => RideWalk, _ => Cast };

    /// <summary>
    /// Sheets of wings and flying legs hold the walking views at 0 to 3 and the standing side views
    /// at 4 and 5. Standing seen from behind or from the front shares the walking animation, and
    /// other actions show nothing.
    /// </summary>
    static int WingAnimation(int action, int direction) => action switch
    {
        Walk => direction,
        Stand => direction >= Left ? direction + 2 : direction,
        _ => -1,
    };

    /// <summary>
    /// Daggers and bows have one set of four views, for their own blow. The other types have two,
    /// so a second slash to the left is 2 + 4 = 6.
    /// </summary>
    int TrailAnimation(int action, int direction) => (WeaponType, action) switch
    {
        ("DaoGam", Stab) or ("Cung", Shoot) => direction,
        ("DaoGam" or "Cung", _) => -1,
        (_, Slash) => direction,
        (_, SecondSlash) => direction + 4,
        _ => -1,
    };

    int GlowAnimation(int action, int direction)
    {
        // A weapon type that GlowTypeOrder lacks, the empty one included, has index -1 and so
        // block -16.
        if (_glowBlock < 0) return -1;
        // A block is four actions of four views. A bow is fourth in the list, so its block starts
        // at 48 and walking to the left is 48 + 4 + 2 = 54. Of the remaining actions, only a fan's
        // draw orders include the glow, and it then shows the block's first animation.
        var animation = action switch
        {
            Stand => _glowBlock + direction,
            Walk => _glowBlock + 4 + direction,
            RideStand => _glowBlock + 8 + direction,
            RideWalk => _glowBlock + 12 + direction,
            _ => WeaponType == "Thuong" ? -1 : _glowBlock,
        };
        // A sheet may end before the later blocks; what lies past its end is not drawn.
        return _sheets[WeaponGlow] is { } glow && animation >= glow.AnimationCount ? -1 : animation;
    }

    /// <summary>
    /// Must run after the sheets are loaded, since it compares legs, hair, armour and weapon with
    /// known sprites. A mount set later does not alter these flags.
    /// </summary>
    void NoteOddSheets()
    {
        _plainLegs = !Female && SheetSource.Is(_sheets[Leg], ArtFolder.PlayerBody, LegMale, LegAnim);
        _bushyHair = SheetSource.Is(_sheets[Hair], ArtFolder.PlayerHair, HairAnim, HairAnim);
        _backArmorNudge = SheetSource.Is(_sheets[Armor], ArtFolder.PlayerArmor, DefaultArmorSprite, DefaultArmorAnim) ? 0.5f : 0;
        _frontArmorNudge = SheetSource.Is(_sheets[Armor], ArtFolder.PlayerArmor, 2001, 1001) ? 0.5f : 0;
        _staffOut = SideStandStaffOut.Any(sprite => SheetSource.Is(_sheets[Weapon], ArtFolder.PlayerWeapon, sprite, StaffAnim));
        _staffLow = SideStandStaffLow.Any(sprite => SheetSource.Is(_sheets[Weapon], ArtFolder.PlayerWeapon, sprite, StaffAnim));
        _glowBlock = 16 * Array.IndexOf(GlowTypeOrder, WeaponType);
    }
}
