namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public bool MailBadgeSeen;
    }

    partial class ConnectionScope
    {
        public readonly MailPanel Mail = new();
    }
}
