/*
 * Holds the lists a new character is chosen from, the current choice and the text that explains
 * one row of it. Fill has to run first, since the lists stay empty until a catalog is loaded, and
 * it can be called repeatedly because it acts only on a changed catalog. Describe rebuilds its
 * text only when the row, faction, class or language revision differs from the last call.
 */
namespace Zor.Client;

/// <summary>The rows of the character screen; one of them is explained.</summary>
public enum ChoiceRow
{
    Name,
    Faction,
    Sex,
    Class,
}

/// <summary>What a new character can be, what is chosen of it, and what each choice means.</summary>
public sealed class CharacterChoice
{
    (ChoiceRow, FactionId?, BaseClassId?, int Language) _described;
    string _description = "";
    IdCatalog? _ids;

    public IReadOnlyList<IdEntry<FactionId>> Factions { get; private set; } = [];
    public IReadOnlyList<IdEntry<BaseClassId>> BaseClasses { get; private set; } = [];
    /// <summary>
    /// The setters check no range; an index past the list makes Faction or BaseClass null.
    /// </summary>
    public int FactionIndex { get; set; }
    public int BaseClassIndex { get; set; }
    public Sex Sex { get; set; } = Sex.Male;

    public bool IsEmpty => Factions.Count == 0 || BaseClasses.Count == 0;
    public IdEntry<FactionId>? Faction => Factions.ElementAtOrDefault(FactionIndex);
    public IdEntry<BaseClassId>? BaseClass => BaseClasses.ElementAtOrDefault(BaseClassIndex);

    /// <summary>Takes the lists from the roles file; a new one comes with every change of language.</summary>
    public void Fill()
    {
        if (!IdCatalog.IsLoaded || _ids == IdCatalog.Current) return;
        _ids = IdCatalog.Current;
        Factions = _ids.Factions.All;
        BaseClasses = [.. _ids.BaseClasses.All.Where(entry => !entry.Hidden)];
        // Keeps the choice when a new catalog is shorter: index 5 of 3 entries becomes 2. The
        // inner Max matters for an empty list, where an upper bound of -1 would make Clamp throw.
        FactionIndex = Math.Clamp(FactionIndex, 0, Math.Max(0, Factions.Count - 1));
        BaseClassIndex = Math.Clamp(BaseClassIndex, 0, Math.Max(0, BaseClasses.Count - 1));
        // The ids may be the same in the new catalog while its names differ, so the kept text has
        // to go.
        _described = default;
    }

    public void Randomise()
    {
        FactionIndex = Random.Shared.Next(Factions.Count);
        BaseClassIndex = Random.Shared.Next(BaseClasses.Count);
        Sex = Random.Shared.Next(2) == 0 ? Sex.Male : Sex.Female;
    }

    public string Describe(ChoiceRow row)
    {
        var wanted = (row, Faction?.Id, BaseClass?.Id, Loc.Revision);
        // The length test covers a key equal to the default one, for which no text has been made
        // yet.
        if (_described == wanted && _description.Length > 0) return _description;
        _described = wanted;
        return _description = row switch
        {
            ChoiceRow.Name => Loc.T("Tên nhân vật dài ") + CharacterNameRules.MinLength + "–" + CharacterNameRules.MaxLength
                + Loc.T(" ký tự, chỉ gồm chữ, số và dấu cách đơn. Tên không đổi được sau khi tạo."),
            ChoiceRow.Faction => Faction?.DisplayName + "\n" + Faction?.Description,
            ChoiceRow.Sex => Loc.T("Mời lựa chọn giới tính. Giới tính chỉ đổi dáng nhân vật, không đổi chỉ số."),
            _ => BaseClass?.DisplayName + "\n" + BaseClass?.Description + "\n" + AdvancePreview(),
        };
    }

    /// <summary>The weapons and the roles that wait at the class advance.</summary>
    string AdvancePreview()
    {
        if (_ids == null || Faction == null || BaseClass == null) return "";
        var roles = _ids.RolesOf(Faction.Id, BaseClass.Id);
        if (roles.Count == 0) return "";
        var weapons = roles.ConvertAll(role => WeaponNames(role.Weapons));
        // Weapons are put beside each role only if some role's list differs from the first;
        // otherwise the common line above the roles says it all.
        var differ = weapons.Exists(names => names != weapons[0]);
        var names = roles.Select((role, i) => differ ? role.DisplayName + " (" + weapons[i] + ")" : role.DisplayName);
        return Loc.T("Vũ khí: ") + WeaponNames(roles.SelectMany(role => role.Weapons).Distinct())
            + Loc.T("\nCấp ") + _ids.ClassAdvanceLevel + Loc.T(" chọn một trong: ") + string.Join(" · ", names);
    }

    string WeaponNames(IEnumerable<WeaponType> weapons) => string.Join(", ", weapons.Select(weapon => _ids!.Weapons.DisplayName(weapon)));
}
