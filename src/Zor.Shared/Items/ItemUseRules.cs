namespace Zor.Shared;

public static class ItemUseRules
{
    public const int ExpBoostMultiplier = 2;
    public const int DamageBoostMultiplier = 2;

    /// <summary>The most units that one use takes.</summary>
    public const int MaxUsesPerIntent = 99;

    public const string SpeakerGoodsKey = "LoaNho";
    public const string QuestCategory = "NhiemVu";
    public const string EventMaterialCategory = "SuKienNguyenLieu";

    public const int MaxChoices = 8;

    /// <summary>For each option of a chest and each row of a loot box.</summary>
    public const int MaxChoiceItems = 8;

    public const int MaxPresetHoles = 12;

    /// <summary>Whether several units can be used at once.</summary>
    public static bool AsksQuantity(GoodsUseKind kind) => kind is GoodsUseKind.Chest or GoodsUseKind.Exp or GoodsUseKind.Choice
        or GoodsUseKind.EventBox or GoodsUseKind.LootBox or GoodsUseKind.ExpBoost;
}
