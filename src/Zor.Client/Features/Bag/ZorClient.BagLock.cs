namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly BagLockPrompt BagLock = new();
    }

    void ApplyBagLockState(BagLockStatePacket state) => ShowNoticeUnlessEmpty(_connection.BagLock.Apply(state));
}
