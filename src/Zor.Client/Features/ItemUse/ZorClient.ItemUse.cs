/*
 * Turns a click on goods in the bag into a use packet, and applies the server's answer to it.
 * SendUseItem picks the way by the kind of goods: some open a prompt or panel first, the others go
 * through UseGoods to SendUseItemPacket. Answers given later come back through UseSeveral for a
 * count and TickChoiceChest for a chest option. ApplyItemUsed then starts cool-downs and shows
 * gains, while ApplyItemUseRejected words the refusal.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        /// <summary>When each cool-down group of goods is ready again.</summary>
        public readonly Dictionary<string, double> CooldownEnds = [];
    }

    partial class ConnectionScope
    {
        public readonly ChoiceChestPanel ChoiceChest = new();
    }

    /// <summary>How long the experience of a pill is awaited after its use.</summary>
    const double PillSeconds = 3;

    /// <summary>Uses goods of the bag, or opens what must be answered first.</summary>
    void SendUseItem(int bagSlot)
    {
        // As a uint a negative slot becomes a huge number, so this one comparison turns away both
        // -1 and a slot past the end.
        if (MyEntityId == 0 || (uint)bagSlot >= (uint)_character.Bag.Slots.Length) return;
        var item = _character.Bag.Slots[bagSlot];
        if (item is not { Kind: ItemKind.Goods, Quantity: > 0 } || ItemStatsText.Goods(item.Id) is not { Use: { } use } goods) return;
        switch (use.Kind)
        {
            case GoodsUseKind.ClassChange: UseClassCard(goods, use); break;
            case GoodsUseKind.Rename: _connection.Rename.Open(MyCharacterName); break;
            case GoodsUseKind.Speaker: _character.Speaker.Open(goods); break;
            default:
                // Eggs go out at once as a single use, while other pet goods take their own way;
                // only goods without a pet part reach UseGoods.
                if (use.Pet is { Kind: not PetGoodsKind.Egg } pet) UsePetGoods(bagSlot, pet);
                else if (use.Pet != null) SendUseItemPacket(bagSlot, goods.Id, 0, 1);
                else UseGoods(bagSlot, item.Quantity, goods, use);
                break;
        }
    }

    void UseGoods(int bagSlot, int quantity, GoodsDefinition goods, GoodsUse use)
    {
        // If a count is asked below, answering may take longer than this wait lasts, so UseSeveral
        // sets it anew.
        if (use.Kind == GoodsUseKind.Exp) _character.Experience.PillUntil = Clock.Now + PillSeconds;
        // A chest that chooses by level, or that has a single option, needs no question and is
        // sent with choice 0.
        if (use is { Kind: GoodsUseKind.Choice, ByLevel: false, Choices.Count: > 1 }) OpenChoiceChest(bagSlot, goods);
        else if (quantity > 1 && ItemUseRules.AsksQuantity(use.Kind)) _character.UseCount.Open(bagSlot, goods);
        else SendUseItemPacket(bagSlot, goods.Id, 0, 1);
    }

    void UseSeveral(int bagSlot, ushort goodsId, int count)
    {
        if (ItemStatsText.Goods(goodsId)?.Use is not { } use) return;
        if (use.Kind == GoodsUseKind.Exp) _character.Experience.PillUntil = Clock.Now + PillSeconds;
        SendUseItemPacket(bagSlot, goodsId, 0, count);
    }

    /// <summary>
    /// Slot, choice and count each travel as one byte, so callers have to keep them within 0 to
    /// 255.
    /// </summary>
    void SendUseItemPacket(int bagSlot, ushort goodsId, int choice, int count) =>
        Send(new UseItemIntentPacket { BagSlot = (byte)bagSlot, GoodsId = goodsId, Choice = (byte)choice, Count = (byte)count });

    void OpenChoiceChest(int bagSlot, GoodsDefinition chest)
    {
        var (me, ids) = (Me, IdCatalog.IsLoaded ? IdCatalog.Current : null);
        // Without a player or an id catalog no filter is passed at all. With one, an item whose
        // definition is unknown counts as wearable, so only a known mismatch is marked.
        _connection.ChoiceChest.Open(bagSlot, chest, me == null || ids == null ? null : item => item.Kind switch
        {
            ItemKind.Weapon => ItemStatsText.Weapon(item.Id) is not { } weapon || ids.CanHoldWeapon(me.Role, me.BaseClass, weapon.Type.Type),
            ItemKind.Armor => ItemStatsText.Armor(item.Id) is not { } armour || armour.Type.Allows(ids, me.BaseClass),
            _ => true,
        });
    }

    void TickChoiceChest()
    {
        if (!_connection.ChoiceChest.TakeChoice(out var slot, out var goodsId, out var choice)) return;
        // The bag may have changed while the panel was open, so the slot must still hold the same
        // goods before its number is sent.
        if (_character.Bag.GoodsAt(slot) is { Quantity: > 0 } item && item.Id == goodsId)
            SendUseItemPacket(slot, goodsId, choice, 1);
        else ShowNotice(NpcFunctionText.ItemUseRejected(ItemUseRejection.SlotChanged, 0));
    }

    void ApplyItemUsed(ItemUsedPacket used)
    {
        if (used.SkillKey != 0) _character.Skills.Bar.ResumeCooldown(used.SkillKey, Clock.Now, used.CooldownSeconds);
        // Stored as a point in time, not a duration: 8 seconds told at clock 100 are kept as 108.
        if (used is { CooldownGroup.Length: > 0, CooldownSeconds: > 0 }) _character.CooldownEnds[used.CooldownGroup] = Clock.Now + used.CooldownSeconds;
        ShowBoxGain(used.GoldGained, used.GemsGained);
        _character.Box.Items = "";
    }

    /// <summary>
    /// The first three cases need the goods' definition; when it is unknown, the general text for
    /// the reason is shown.
    /// </summary>
    void ApplyItemUseRejected(ItemUseRejectedPacket refused) => ShowNotice((refused.Reason, ItemStatsText.Goods(refused.GoodsId)) switch
    {
        (ItemUseRejection.LevelTooLow, { Use: { } use } goods) => LevelWanted(goods, use),
        // A potion for one of the two is refused although the other may be low.
        (ItemUseRejection.AlreadyFull, { Use.Mp: 0 }) => Loc.T("Máu đang đầy."),
        (ItemUseRejection.AlreadyFull, { Use.Hp: 0 }) => Loc.T("Mana đang đầy."),
        _ => NpcFunctionText.ItemUseRejected(refused.Reason, refused.SecondsLeft),
    });

    static string LevelWanted(GoodsDefinition goods, GoodsUse use) =>
        Loc.T("Cần cấp ") + use.NeedLevel + Loc.T(" để dùng ") + goods.DisplayName + Loc.T(".");
}
