namespace Zor.Client;

public sealed partial class ZorClient
{
    readonly List<ushort> _mountIds = [];
    readonly List<ushort> _mountImages = [];

    /// <summary>Real time; 0 for never.</summary>
    readonly List<double> _mountEndsAt = [];
    readonly List<byte> _mountOpened = [];
    readonly List<byte> _mountLocks = [];
    readonly List<byte> _mountCapacity = [];
    readonly List<MountTrait> _mountTraits = [];
    readonly List<int> _mountIconIds = [];
    ushort _mountActive, _mountRiding;

    bool MountHudShowing => false;
    Rect MountButtonRect => default;

    void TickMount()
    {
    }

    void TickMountPanel()
    {
    }

    void ApplyMountState(MountStatePacket state)
    {
        ClearMounts();
        (_mountActive, _mountRiding) = (state.Active, state.Riding);
        _mountIds.AddRange(state.Mounts);
        _mountImages.AddRange(state.Images);
        foreach (var seconds in state.SecondsLeft) _mountEndsAt.Add(seconds == 0 ? 0 : Clock.RealTime + seconds);
        _mountOpened.AddRange(state.Opened);
        _mountLocks.AddRange(state.Locks);
        _mountCapacity.AddRange(state.Capacity);
        _mountTraits.AddRange(state.Traits);
    }

    void ClearMounts()
    {
        (_mountActive, _mountRiding) = (0, 0);
        _mountIds.Clear();
        _mountImages.Clear();
        _mountEndsAt.Clear();
        _mountOpened.Clear();
        _mountLocks.Clear();
        _mountCapacity.Clear();
        _mountTraits.Clear();
    }
}
