namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly QuestLog Quests = new();
    }

    partial class ConnectionScope
    {
        public readonly QuestPanel QuestPanel = new();
    }
}
