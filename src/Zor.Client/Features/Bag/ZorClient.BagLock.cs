namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly BagLockPrompt BagLock = new();
    }

    void TickBagLock()
    {
        if (_connection.BagLock.TakeRequest(out var intent)) Send(intent);
    }

    void ApplyBagLockState(BagLockStatePacket state) => ShowNoticeUnlessEmpty(_connection.BagLock.Apply(state));
}
