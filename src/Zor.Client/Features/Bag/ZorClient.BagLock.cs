/*
 * Stores the lock state from the server with the character, where SendDropItem reads it, and
 * passes it to the connection's prompt, whose answer becomes a notice unless empty.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        /// <summary>None until the server has told it.</summary>
        public BagLockStatePacket? BagLock;
    }

    partial class ConnectionScope
    {
        public readonly BagLockPrompt BagLock = new();
    }

    void ApplyBagLockState(BagLockStatePacket state)
    {
        _character.BagLock = state;
        ShowNoticeUnlessEmpty(_connection.BagLock.Apply(state));
    }
}
