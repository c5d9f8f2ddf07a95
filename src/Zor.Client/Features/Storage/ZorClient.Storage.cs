namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Storage Storage = new();
    }

    /// <summary>The storage's window.</summary>
    internal sealed class Storage
    {
        public readonly StoragePanel Panel = new();
        public bool Asked;
        public bool WasDocked;
    }
}
