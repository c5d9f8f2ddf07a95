/*
 * Holds the pet state of the character and carries the panel's wishes to the server. ApplyPetState
 * replaces the lists with those of a message and shows its notices. TickPetPanel hands the lists
 * to the visible panel, takes a request from it, finds the goods in the bag and calls
 * SendPetIntent. Sending leaves the lists untouched; changes come back through ApplyPetState.
 */
namespace Zor.Client;

/// <summary>The pets that the character owns, as the server last told them, and what the bag holds for them.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Pets Pets = new();
    }

    /// <summary>The pets that the character owns, as the server last told them.</summary>
    internal sealed class Pets
    {
        // Replaced whole by each message of the server.
        public List<PetRecord> Owned = [];
        /// <summary>
        /// Count by species. It is rebuilt along with Owned, so a species missing from the latest
        /// message has no entry.
        /// </summary>
        public Dictionary<byte, int> Fragments = [];
        public readonly PetPanel Panel = new();
    }

    PetRecord? FindPet(uint id) => _character.Pets.Owned.Find(pet => pet.Id == id);

    /// <summary>
    /// A bagSlot of -1 means that no goods go with the action.
    /// </summary>
    void SendPetIntent(PetAction action, uint petId, byte arg = 0, int bagSlot = -1, string name = "")
    {
        var intent = new PetIntentPacket { Action = action, PetId = petId, Arg = arg, BagSlot = (short)bagSlot, Name = name };
        if (action is PetAction.Fuse or PetAction.LearnBook or PetAction.UseExp) SendOnce(intent, ServerOpcode.PetState);
        else Send(intent);
    }

    void TickPetPanel()
    {
        var pets = _character.Pets;
        if (!pets.Panel.Visible) return;
        pets.Panel.Bind(pets.Owned, pets.Fragments, CountPetGoods(), _character.Stats.Sheet.Level);
        if (!pets.Panel.TakeRequest(out var asked)) return;
        // Pairs the slot to use with the notice for when there is none. Actions that need no goods
        // give -1 with an empty text, and the empty text lets them through the check below.
        var (slot, missing) = asked.Action switch
        {
            PetAction.Feed => (FindPetGoods(PetGoodsKind.Food, asked.Food), Loc.T("Túi không có ") + PetText.FoodName(asked.Food) + Loc.T(".")),
            PetAction.Revive => (FindPetGoods(PetGoodsKind.Revive), Loc.T("Túi không có Cuộn Phục Sinh Pet.")),
            PetAction.ResetPoints => (FindPetGoods(PetGoodsKind.Reset), Loc.T("Túi không có Tẩy Điểm Pet.")),
            PetAction.LearnBook => (FindPetGoods(PetGoodsKind.Book), Loc.T("Túi không có Sách Kỹ Năng Pet.")),
            PetAction.UseExp => (FindPet(asked.PetId) is { } pet ? BestExpPill(pet) : -1, Loc.T("Túi không có Linh Đan Dị Thú — mua ở Thần Y, Tạp Hoá.")),
            _ => (-1, ""),
        };
        if (slot < 0 && missing.Length > 0) ShowNotice(missing);
        else SendPetIntent(asked.Action, asked.PetId, asked.Arg, slot, asked.Name);
    }

    /// <summary>
    /// The one test of what counts as pet goods, shared by counting and searching. Other items,
    /// empty slots and goods without a use for pets give null.
    /// </summary>
    static GoodsPetUse? PetUseOf(SlotView slot) => slot is { Kind: ItemKind.Goods, Quantity: > 0 } ? ItemStatsText.Goods(slot.Id)?.Use?.Pet : null;

    PetSupplies CountPetGoods()
    {
        var supplies = new PetSupplies();
        foreach (var slot in _character.Bag.Slots)
            if (PetUseOf(slot) is { } use) supplies = supplies.With(use, slot.Quantity);
        return supplies;
    }

    /// <summary>The first slot of the bag with such goods, or -1.</summary>
    int FindPetGoods(PetGoodsKind kind, PetFood food = default) =>
        Array.FindIndex(_character.Bag.Slots, slot => PetUseOf(slot) is { } use && use.Kind == kind && (kind != PetGoodsKind.Food || use.Food == food));

    int BestExpPill(PetRecord pet) => BestExpPill(_character.Bag.Slots, PetLogic.MinutesToCeiling(pet, _character.Stats.Sheet.Level));

    /// <summary>The largest pill of which nothing is lost; when all are too large, the smallest. -1 when there is none.</summary>
    internal static int BestExpPill(SlotView[] bag, int ceiling)
    {
        var (best, minutes) = (-1, 0);
        for (var i = 0; i < bag.Length; i++)
        {
            if (PetUseOf(bag[i]) is not { Kind: PetGoodsKind.Exp } pill) continue;
            // With a ceiling of 60 and pills of 120, 30, 60 and 90, the choice goes from 120 to 30
            // to 60 and stays there. With only 120 and 90 it ends at 90. Equal pills keep the
            // earlier slot.
            var better = pill.ExpMinutes <= ceiling ? minutes > ceiling || pill.ExpMinutes > minutes : minutes > ceiling && pill.ExpMinutes < minutes;
            if (best < 0 || better) (best, minutes) = (i, pill.ExpMinutes);
        }

        return best;
    }

    void ApplyPetState(PetStatePacket state)
    {
        // The lists are replaced before the notices, because FindPet must look up the noticed pet
        // in the new list.
        var pets = _character.Pets;
        (pets.Owned, pets.Fragments) = ([.. state.Pets], []);
        // The two arrays run in parallel, so there must be a count for each species.
        for (var i = 0; i < state.FragmentSpecies.Length; i++) pets.Fragments[state.FragmentSpecies[i]] = state.FragmentCounts[i];
        ShowNoticeUnlessEmpty(PetText.Rejection(state.Rejection));
        ShowNoticeUnlessEmpty(PetText.Notice(state.Notice, FindPet(state.NoticePet)));
    }
}
