using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// Everything that is kept of a character. Only the game server's thread changes it once the character has entered the
/// world; the account service reads the few plain values that its summary shows.
/// </summary>
#pragma warning disable CS0649 // the reader of the files assigns them
sealed class CharacterData
{
    public long Id;
    public long AccountId;
    public string ServerId = "";
    public string Name = "";
    public string Faction = "";
    public string BaseClass = "";

    /// <summary>Empty until the character has chosen one.</summary>
    public string Role = "";
    public Sex Sex;
    public int Level = 1;
    public long Experience;
    public long Gold;
    public long Gems;

    public string Map = "";
    public float X;
    public float Y;
    public int Hp = -1;
    public int Mp = -1;
}
