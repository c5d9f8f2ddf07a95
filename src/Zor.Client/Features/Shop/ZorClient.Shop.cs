namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly ShopPanel Shop = new();
        public readonly ShopContentsAssembler ShopPages = new();
    }
}
