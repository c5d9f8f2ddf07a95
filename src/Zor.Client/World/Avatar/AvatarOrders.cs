namespace Zor.Client;

/// <summary>The layers of an avatar in the order in which they are drawn, for every action and view.</summary>
public static class AvatarOrders
{
    /// <summary>
    /// One row an action; seen from behind, from the front and from a side. From back to front: H head, h hair or hat,
    /// A armour, L legs, W weapon, M mount, a armour glow, t weapon trail, g weapon glow, D the dead body.
    /// </summary>
    static readonly string[][] Layers =
    [
        ["WLAgHhaM", "LAHhWgaM", "WgLAHhaM"], // standing
        ["LAHhWgaM", "WgLAHhaM", "WgHhLAaM"], // walking
        ["LAHhWaM", "WLAHhaM", "WLAHhaM"],
        ["tWLAHhaM", "LAHhWtaM", "HhLAWtaM"], // slashing
        ["tWLAHhaM", "LAHhWtaM", "HhLAWtaM"],
        ["MLAHhWg", "WgLAHhM", "WgMLAHh"], // riding
        ["MLAHhWg", "WgLAHhM", "WgMLAHh"],
        ["tWLAHhM", "LAHhWtM", "tWHhLAM"], // stabbing
        ["tWLAHhM", "LAHhWtM", "HhLAWtM"], // shooting
        ["WLAHhM", "LAHhWM", "WHhLAM"], // casting
        ["LAHhM", "HhLAM", "HhLAM"],
        ["D", "D", "D"],
    ];

    const string Letters = "HhALWMa?tg??D";

    static readonly int[][][] Plain = Derive(order => order);
    static readonly int[][][] WeaponInFront = Derive(BringWeapon);
    static readonly int[][][] WeaponBehind = Derive(HideWeapon);
    static readonly int[][][] Winged = Derive(order => "M" + order);
    static readonly int[][][] WingedWeaponInFront = Derive(order => BringWeapon("M" + order));
    static readonly int[][][] WingedWeaponBehind = Derive(order => HideWeapon("M" + order));

    /// <summary>The layer slots from back to front, each at most once.</summary>
    /// <param name="wings">Wings are behind everything unless one sees the avatar's back.</param>
    public static int[] For(int action, int direction, string weaponType, bool wings)
    {
        bool back = direction == AvatarLayers.Back, front = direction == AvatarLayers.Front;
        var walks = action == AvatarLayers.Walk;
        // Spears and fans are held so that they lie before or behind the whole body.
        var (inFront, behind) = weaponType switch
        {
            "Thuong" when action <= AvatarLayers.Walk => (back, front),
            "Quat" when action < AvatarLayers.Die => (!back && !(front && walks), back || front && walks),
            _ => (false, false),
        };
        var winged = wings && !back;
        var orders = inFront ? winged ? WingedWeaponInFront : WeaponInFront
            : behind ? winged ? WingedWeaponBehind : WeaponBehind
            : winged ? Winged : Plain;
        return orders[action][Math.Min(direction, 2)];
    }

    static string BringWeapon(string order) => order.Replace("W", "").Replace("g", "") + "Wg";

    static string HideWeapon(string order) => order.StartsWith('M') ? "MWg" + order : "Wg" + order;

    static int[][][] Derive(Func<string, string> change) =>
        [.. Layers.Select(row => row.Select(order => change(order).Distinct().Select(letter => Letters.IndexOf(letter)).ToArray()).ToArray())];
}
