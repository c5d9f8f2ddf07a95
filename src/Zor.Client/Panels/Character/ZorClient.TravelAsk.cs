namespace Zor.Client;

public sealed partial class ZorClient
{
    // The question whether to teleport or to walk.
    bool _askOpen, _askAccepted;
    string _askMap = "";
    float _askX, _askY;
    NpcDefinition? _askNpc;
    QuestDefinition? _askQuest;
    int _askRealm, _askNode;

    Rect AskRect => default;

    void DrawTeleportAsk()
    {
    }
}
