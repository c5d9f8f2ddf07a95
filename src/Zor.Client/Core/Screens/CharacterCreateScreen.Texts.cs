namespace Zor.Client;

public sealed partial class CharacterCreateScreen
{
    enum Field : byte
    {
        Name = 0,
        Faction = 1,
        Sex = 2,
        Class = 3,
    }

    /// <summary>The row that the description is about.</summary>
    Field _focusRow;

    /// <summary>What the kept description was made for.</summary>
    (Field Row, int Faction, int Class, string Language) _described;
    string _description = "";

    string Description()
    {
        var wanted = (_focusRow, _faction, _class, Loc.Language);
        if (wanted == _described) return _description;
        _described = wanted;
        return _description = Describe();
    }

    string Describe() => _focusRow switch
    {
        Field.Name => Loc.T("Tên nhân vật dài ") + CharacterNameRules.MinLength + "–" + CharacterNameRules.MaxLength
            + Loc.T(" ký tự, chỉ gồm chữ, số và dấu cách đơn. Tên không đổi được sau khi tạo."),
        Field.Faction => _factions[_faction].DisplayName + "\n" + _factions[_faction].Description,
        Field.Sex => Loc.T("Mời lựa chọn giới tính. Giới tính chỉ đổi dáng nhân vật, không đổi chỉ số."),
        _ => _classes[_class].DisplayName + "\n" + _classes[_class].Description + "\n" + AdvancePreview(FactionKey, BaseClassKey),
    };

    /// <summary>The roles among which the class will choose in this faction, and their weapons; empty when it has none there.</summary>
    public static string AdvancePreview(string factionKey, string baseClassKey)
    {
        var ids = IdCatalog.Current;
        if (!ids.Factions.TryByKey(factionKey, out var faction) || !ids.BaseClasses.TryByKey(baseClassKey, out var baseClass)) return "";
        var roles = ids.RolesOf(faction.Id, baseClass.Id);
        if (roles.Count == 0) return "";

        var arms = roles.ConvertAll(role => Join(role.Weapons));
        // The roles' own weapons are worth saying only where they differ.
        var names = arms.TrueForAll(text => text == arms[0])
            ? roles.Select(role => role.DisplayName)
            : roles.Zip(arms, (role, text) => $"{role.DisplayName} ({text})");
        return Loc.T("Vũ khí: ") + Join(roles.SelectMany(role => role.Weapons).Distinct())
            + "\n" + Loc.T("Cấp ") + ids.ClassAdvanceLevel + Loc.T(" chọn một trong: ") + string.Join(" · ", names);

        string Join(IEnumerable<WeaponType> weapons) => string.Join(", ", weapons.Select(ids.Weapons.DisplayName));
    }
}
