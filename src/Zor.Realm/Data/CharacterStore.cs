using System.Globalization;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The characters, one file each.</summary>
sealed class CharacterStore
{
    readonly string _folder;
    readonly Action<string> _log;
    readonly Lock _lock = new();
    readonly Dictionary<long, CharacterData> _characters = [];

    public CharacterStore(string dataFolder, Action<string> log)
    {
        _folder = Path.Combine(dataFolder, "characters");
        _log = log;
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
            if (OfAccount(character.AccountId, character.ServerId) != null)
                return "already_has_character";
            if (ByName(character.Name) != null)
                return "name_taken";
            character.Id = _characters.Keys.DefaultIfEmpty(1000).Max() + 1;
            _characters[character.Id] = character;
        }
        Save(character);
        return null;
    }

    public void Save(CharacterData character)
    {
        try
        {
            SafeFile.Write(PathOf(character.Id), SafeFile.ToJson(character));
        }
        catch (IOException e)
        {
            _log($"character {character.Id} not saved: {e.Message}");
        }
    }

    string PathOf(long id) => Path.Combine(_folder, id.ToString(CultureInfo.InvariantCulture) + ".json");
}
