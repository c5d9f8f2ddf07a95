namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Chaos Chaos = new();
    }

    /// <summary>The chaos void.</summary>
    internal sealed class Chaos
    {
        public ChaosStatePacket State;
        public readonly ChaosPanel Panel = new();
    }

    void TickChaosPanel()
    {
    }

    void ApplyChaosState(ChaosStatePacket state) => _character.Chaos.State = state;
}
