namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly RenamePrompt Rename = new();
    }

    void ApplyRenameResult(RenameResultPacket result)
    {
        if (result.Result == RenameResult.Ok) _character.Chat.Log.Rename(MyCharacterName, result.Name);
        ShowNotice(_connection.Rename.Apply(result));
    }
}
