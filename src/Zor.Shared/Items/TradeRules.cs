namespace Zor.Shared;

public static class TradeRules
{
    /// <summary>How near the partners must be to begin, and how much farther apart they may drift.</summary>
    public const double Range = 10, KeepRangeFactor = 1.5;
    public const double InviteSeconds = 30, InviteCooldownSeconds = 3;
    public const int MaxItems = 20;
    public const long MaxGold = 100_000_000;

    public static bool Tradeable(WeaponDefinition? weapon, bool bound) =>
        weapon is { Exchangeable: true } && !bound && weapon.Bind != BindType.OnPickup;

    public static bool Tradeable(GoodsDefinition? goods) => goods is { Exchangeable: true };

    public static bool TradeableArmor(bool bound) => !bound;
}
