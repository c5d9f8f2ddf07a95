using System.Globalization;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The characters, one file each.</summary>
sealed class CharacterStore
{
    const int DaysReserved = 7;

    readonly string _folder;
    readonly SaveQueue _saves;
    readonly Lock _lock = new();
    readonly Dictionary<long, CharacterData> _characters = [];

    public CharacterStore(string dataFolder, SaveQueue saves)
    {
        _folder = Path.Combine(dataFolder, "characters");
        _saves = saves;
        Directory.CreateDirectory(_folder);
        foreach (var path in Directory.GetFiles(_folder, "*.json"))
        {
            var character = SafeFile.ReadJson<CharacterData>(path)!;
            _characters[character.Id] = character;
        }
    }

    public CharacterData? ById(long id)
    {
        lock (_lock)
            return _characters.GetValueOrDefault(id);
    }

    public CharacterData? OfAccount(long accountId, string serverId)
    {
        lock (_lock)
            return _characters.Values.FirstOrDefault(c => c.AccountId == accountId && c.ServerId == serverId);
    }

    public CharacterData? ByName(string name)
    {
        lock (_lock)
            return _characters.Values.FirstOrDefault(c => c.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Who has changed the name may go back to the old one for a while, and nobody else may have it.</summary>
    public bool IsReserved(string name, CharacterData self) => All().Exists(each => each != self
        && each.OldName.Equals(name, StringComparison.OrdinalIgnoreCase)
        && DateTime.UtcNow - each.RenamedAt < TimeSpan.FromDays(DaysReserved));

    /// <summary>The realm's own helpers have names too.</summary>
    public bool IsTaken(string name, CharacterData self) =>
        (ByName(name) is { } other && other != self) || IsReserved(name, self)
        || CompanionFeature.Names.Contains(name, StringComparer.OrdinalIgnoreCase);

    public List<CharacterData> All()
    {
        lock (_lock)
            return [.. _characters.Values];
    }

    /// <summary>Null, or the code of why there can be no such character.</summary>
    public string? Add(CharacterData character)
    {
        lock (_lock)
        {
            if (OfAccount(character.AccountId, character.ServerId) != null) return "already_has_character";
            if (IsTaken(character.Name, character)) return "name_taken";
            character.Id = _characters.Keys.DefaultIfEmpty(1000).Max() + 1;
            _characters[character.Id] = character;
        }

        Save(character);
        return null;
    }

    /// <summary>Gives a character another name, also where others have it on a list. Returns all that has changed.</summary>
    public List<CharacterData> Rename(CharacterData character, string name)
    {
        var old = character.Name;
        (character.Name, character.OldName, character.RenamedAt) = (name, old, DateTime.UtcNow);
        return All().FindAll(each => each == character
            | Replace(each.Friends, old, name) | Replace(each.Blocked, old, name) | Replace(each.FriendsAsked, old, name));
    }

    /// <summary>Takes the character's state now; the file is written soon after, away from the caller's thread.</summary>
    public void Save(CharacterData character)
    {
        if (character.Id < 0) return;
        _saves.Put(PathOf(character.Id), SafeFile.ToJson(character));
    }

    static bool Replace(List<string> names, string old, string name)
    {
        var at = names.IndexOf(old);
        if (at >= 0) names[at] = name;
        return at >= 0;
    }

    static bool Replace(Dictionary<string, DateTime> names, string old, string name) =>
        names.Remove(old, out var at) && names.TryAdd(name, at);

    string PathOf(long id) => Path.Combine(_folder, id.ToString(CultureInfo.InvariantCulture) + ".json");
}
