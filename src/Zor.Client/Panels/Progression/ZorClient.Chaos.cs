namespace Zor.Client;

public sealed partial class ZorClient
{
    ChaosStatePacket _chaos;

    // The sparks around the glowing round buttons of the HUD.
    readonly float[] _giftAngle = new float[3];
    readonly float[] _giftDirection = new float[3];
    readonly float[] _giftTurnAt = new float[3];
    double _giftTickedAt = -1;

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
