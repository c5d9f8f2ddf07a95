using Zor.Shared;

namespace Zor.Realm;

/// <summary>Owns the floors on which some friends play a dungeon. It outlasts their party, which may change on the way.</summary>
sealed class DungeonRun(DungeonDefinition dungeon, bool hard)
{
    public DungeonDefinition Dungeon => dungeon;
    public bool Hard => hard;
}
