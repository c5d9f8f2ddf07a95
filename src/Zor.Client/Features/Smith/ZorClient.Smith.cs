namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly BlacksmithPanel Smith = new();
        /// <summary>Shown when the server has dismantled the item.</summary>
        public string DismantleNotice = "";
    }
}
