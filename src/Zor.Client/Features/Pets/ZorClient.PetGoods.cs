namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>The pet that goes with the player.</summary>
    PetRecord? FollowerPet => _character.Pets.Owned.Find(pet => pet is { Carried: true, IsEgg: false });

    /// <summary>
    /// Gives goods to a pet that can use them: the one chosen in the pets' window, else the one that follows, else the first.
    /// </summary>
    void UsePetGoods(int bagSlot, GoodsPetUse use)
    {
        if (use.Kind == PetGoodsKind.Fragment)
        {
            _character.Pets.Panel.ShowSpecies(use.FragmentSpecies);
            return;
        }

        var chosen = _character.Pets.Panel.Visible ? FindPet(_character.Pets.Panel.SelectedId) : null;
        var pet = CanTake(chosen, use) ? chosen : CanTake(FollowerPet, use) ? FollowerPet : _character.Pets.Owned.Find(pet => CanTake(pet, use));
        if (pet != null)
        {
            SendPetIntent(ActionFor(use.Kind), pet.Id, bagSlot: bagSlot);
            return;
        }

        ShowNotice(_character.Pets.Owned.Count > 0 ? Loc.T("Không có pet nào dùng được món này lúc này.") : Loc.T("Bạn chưa có pet nào — mở trứng pet trước."));
        if (!_character.Pets.Panel.Visible) _character.Pets.Panel.Toggle();
    }

    static PetAction ActionFor(PetGoodsKind kind) => kind switch
    {
        PetGoodsKind.Food => PetAction.Feed,
        PetGoodsKind.Revive => PetAction.Revive,
        PetGoodsKind.Book => PetAction.LearnBook,
        PetGoodsKind.Reset => PetAction.ResetPoints,
        PetGoodsKind.Equip => PetAction.Equip,
        PetGoodsKind.Exp => PetAction.UseExp,
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };

    internal static bool CanTake(PetRecord? pet, GoodsPetUse use)
    {
        if (pet == null) return false;
        var adult = pet.Stage == PetStage.Adult;
        return use.Kind switch
        {
            // Essences are for grown pets, all other food for the young.
            PetGoodsKind.Food => pet is { IsEgg: false, Fainted: false } && adult == (use.Food == PetFood.Essence),
            PetGoodsKind.Revive => pet.Fainted,
            PetGoodsKind.Reset => adult && pet.AbilityTotal > 0,
            PetGoodsKind.Exp => adult && !pet.Fainted,
            _ => adult,
        };
    }
}
