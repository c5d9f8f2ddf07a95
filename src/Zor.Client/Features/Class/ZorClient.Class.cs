namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly ClassAdvancePanel ClassAdvance = new();
        public readonly ClassChangePanel ClassChange = new();
    }
}
