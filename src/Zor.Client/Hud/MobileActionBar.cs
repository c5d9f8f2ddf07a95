namespace Zor.Client;

/// <summary>The touch layout's arc of skill buttons.</summary>
public sealed class MobileActionBar
{
    /// <summary>The finger that holds the attack or the switch button; -1 for none.</summary>
    public int BusyPointer => -1;
}
