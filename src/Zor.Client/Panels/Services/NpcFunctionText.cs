/*
 * Turns reasons and notices about NPC services into text by taking the enum member's own name,
 * with DungeonNotice.None giving an empty string so that no notice means no text.
 */
namespace Zor.Client;

/// <summary>What the player reads about NPC services.</summary>
public static class NpcFunctionText
{
    public static string ShopRejected(ShopRejection reason) => reason.ToString();

    public static string BlacksmithRejected(BlacksmithRejection reason) => reason.ToString();

    public static string BlacksmithDone(BlacksmithAction action, int gemLevel) => action.ToString();

    public static string QuestRejected(QuestRejection reason, QuestDefinition? quest) => reason.ToString();

    public static string Dungeon(DungeonNotice notice, ushort dungeonId, int seconds) => notice == DungeonNotice.None ? "" : notice.ToString();
}
