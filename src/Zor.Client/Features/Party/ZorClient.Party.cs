namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly SocialPanel PartyPanel = new();
        public readonly PartyHud PartyHud = new();
        /// <summary>A refusal is worded by what was asked for.</summary>
        public PartyAction LastPartyAction;
    }
}
