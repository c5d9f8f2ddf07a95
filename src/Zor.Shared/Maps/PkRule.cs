namespace Zor.Shared;

/// <summary>A map's player-killing rule; the configuration writes it by name.</summary>
public enum PkRule : byte
{
    Duel = 0,
    Territory = 1,
    GuildWar = 2,
}
