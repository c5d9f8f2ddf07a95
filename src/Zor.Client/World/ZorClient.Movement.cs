namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>The own character is walking.</summary>
    bool _selfMoving;

    void HandleMovement()
    {
    }

    /// <summary>Sends the character to a place, or with none drops every walking order.</summary>
    void CommandMove(Vector3? destination)
    {
        _moveTarget = destination;
        if (destination != null) return;
        _chaseTarget = false;
        _pendingNpc = null;
    }
}
