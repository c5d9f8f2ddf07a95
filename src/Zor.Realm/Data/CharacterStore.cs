using Zor.Shared;

namespace Zor.Realm;

sealed class CharacterStore(RealmDatabase database) : RecordTable<CharacterData>(database, "characters")
{
    const long FirstId = 1001;

    public CharacterData? OfAccount(long accountId, string serverId) =>
        Find(character => character.AccountId == accountId && character.ServerId == serverId);

    /// <summary>The realm's own people. They can be looked up like everybody, but nothing of them is kept.</summary>
    public List<CharacterData> Residents { get; } = [];

    /// <summary>Who is called so, or was until lately: others may not know it yet.</summary>
    public CharacterData? ByName(string name)
    {
        return Residents.Find(IsMeant) ?? Find(IsMeant) ?? Find(character => character.Keeps(name));

        bool IsMeant(CharacterData character) => CharacterNameRules.Same(character.Name, name);
    }

    /// <summary>Who has changed the name may go back to the old one for a while, and nobody else may have it.</summary>
    public bool IsReserved(string name, CharacterData self) =>
        Read(each => each != self && each.NamesKept.Any(old => CharacterNameRules.LookAlike(old, name))).Contains(true);

    /// <summary>Also by somebody whose name only looks the same.</summary>
    public bool IsTaken(string name, CharacterData self)
    {
        return Residents.Exists(IsOther) || Read(IsOther).Contains(true) || IsReserved(name, self);

        bool IsOther(CharacterData character) => character != self && CharacterNameRules.LookAlike(character.Name, name);
    }

    /// <summary>Null, or the code of why there can be no such character.</summary>
    public string? TryAdd(CharacterData character)
    {
        if (OfAccount(character.AccountId, character.ServerId) != null) return "already_has_character";
        if (IsTaken(character.Name, character)) return "name_taken";
        character.Id = NextId(FirstId);
        Add(character);
        return null;
    }

    /// <summary>Gives a character another name, also where others have it on a list.</summary>
    public void Rename(CharacterData character, string name)
    {
        var old = character.Name;
        character.Name = name;
        character.OldNames = new(character.OldNames) { [old] = DateTime.UtcNow }; // The account service may be reading the old ones.
        foreach (var other in FindAll(each => each.Friends.Contains(old) || each.Blocked.Contains(old) || each.FriendsAsked.ContainsKey(old)
            || each.Enemies.Exists(enemy => enemy.Name == old)))
        {
            other.Enemies = other.Enemies.ConvertAll(enemy => enemy.Name == old ? enemy with { Name = name } : enemy);
            Replace(other.Friends, old, name);
            Replace(other.Blocked, old, name);
            if (other.FriendsAsked.Remove(old, out var at)) other.FriendsAsked.TryAdd(name, at);
        }
    }

    static void Replace(List<string> names, string old, string name)
    {
        if (names.IndexOf(old) is var at and >= 0) names[at] = name;
    }
}
