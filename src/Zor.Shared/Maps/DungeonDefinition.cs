namespace Zor.Shared;

/// <summary>A series of floors that a party enters through an NPC.</summary>
public sealed class DungeonDefinition(
    string key, ushort id, string displayName, int needLevel, int maxPlayers, IReadOnlyList<string> maps,
    IReadOnlyList<string> npcs, string returnMap, string reviveMap, IReadOnlyDictionary<string, string> hard)
{
    public string Key => key;
    public ushort Id => id;
    public string DisplayName => displayName;
    public int NeedLevel => needLevel;
    public int MaxPlayers => maxPlayers;

    /// <summary>The floors in order.</summary>
    public IReadOnlyList<string> Maps => maps;

    public string EntranceMap => maps[0];

    /// <summary>The NPCs that let a party in.</summary>
    public IReadOnlyList<string> Npcs => npcs;

    /// <summary>Where players leave it to.</summary>
    public string ReturnMap => returnMap;

    public string ReviveMap => reviveMap;

    /// <summary>The hard mode's monsters in place of the usual ones.</summary>
    public IReadOnlyDictionary<string, string> HardMonsters => hard;

    public bool HasHard => hard.Count > 0;

    public string? HardMonster(string? monsterKey) =>
        monsterKey is null ? null : hard.GetValueOrDefault(monsterKey, monsterKey);

    public override string ToString() => key;
}
