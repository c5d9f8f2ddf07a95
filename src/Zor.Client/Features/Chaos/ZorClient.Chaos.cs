namespace Zor.Client;

public sealed partial class ZorClient
{
    ChaosStatePacket _chaos;

    void TickChaosPanel()
    {
    }

    void ApplyChaosState(ChaosStatePacket state) => _chaos = state;

    void ClearChaos()
    {
        _chaos = default;
        _chaosPanel.Close();
    }
}
