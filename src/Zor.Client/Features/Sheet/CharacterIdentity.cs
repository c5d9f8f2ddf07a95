namespace Zor.Client;

/// <summary>Who somebody is, for the windows that tell of a character.</summary>
/// <param name="FactionName">Empty when unknown, as is the role's.</param>
public readonly record struct CharacterIdentity(string Name, string RoleName, string FactionName, int Level, int MaxHp, int MaxMp);
