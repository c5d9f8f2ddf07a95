namespace Zor.Client;

/// <summary>A service in an NPC's dialogue, with what the core needs to carry it out.</summary>
/// <param name="Reason">Why a disabled row can't be picked.</param>
/// <param name="QuestId">The dungeon's id on a dungeon's row.</param>
/// <param name="Hard">The dungeon's hard mode.</param>
public readonly record struct NpcDialogRow(
    NpcFunction Function,
    string Label,
    bool Enabled = true,
    string Reason = "",
    ushort QuestId = 0,
    bool Hard = false,
    bool Repair = false,
    bool Exchange = false,
    bool Storage = false,
    long EventId = 0);
