namespace Zor.Shared;

/// <summary>The quality in whose colour pet goods show; gold pets have one that goods themselves lack.</summary>
public static class PetGoodsLook
{
    static ItemQuality? _gold;
    static int _language;

    /// <summary>Made anew after a change of language, for its name.</summary>
    public static ItemQuality Gold
    {
        get
        {
            if (_gold is null || _language != Loc.Revision)
            {
                _language = Loc.Revision;
                _gold = new(GoodsPetUse.GoldLook, Loc.T("Hoàng Kim"), "#F09A00", 4);
            }

            return _gold;
        }
    }

    public static ItemQuality? Quality(GoodsDefinition? goods)
    {
        if (goods?.Use?.Pet is not { } pet) return goods?.Quality;
        if (pet.Look == GoodsPetUse.GoldLook) return Gold;
        var id = pet.Kind == PetGoodsKind.Fragment ? pet.FragmentSpecies : pet.EggSpecies;
        if (id == 0 || !PetCatalog.IsLoaded || !PetCatalog.Current.TryGetSpecies(id, out var species))
            return goods.Quality;
        return species.Quality == GoodsPetUse.GoldLook
            ? Gold
            : GoodsCatalog.StandardQualities.GetValueOrDefault(species.Quality, goods.Quality);
    }
}
