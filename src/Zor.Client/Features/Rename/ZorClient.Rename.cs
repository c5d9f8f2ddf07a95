/*
 * Shows what the rename prompt makes of a server result as a notice.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly RenamePrompt Rename = new();
    }

    void ApplyRenameResult(RenameResultPacket result) => ShowNotice(_connection.Rename.Apply(result));
}
