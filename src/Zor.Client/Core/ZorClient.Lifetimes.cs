namespace Zor.Client;

/// <summary>
/// What the client knows lives as long as the program, the signed-in character or the connection. Of the last two each
/// feature declares its part in its own file, as one object in the scope that it belongs to. When a time ends, its whole scope
/// is made anew, and so are the windows and the HUD: nothing can be left over but how the player has set them.
/// </summary>
public sealed partial class ZorClient
{
    /// <summary>
    /// What the server has told of the character. A lost line takes nothing of it, since no server has to tell it again. Ends when the
    /// character leaves, whether for another one or for the login screen.
    /// </summary>
    internal sealed partial class CharacterScope : IDisposable
    {
        public void Dispose()
        {
            Sheet.Dispose();
            Mounts.Panel.Close();
            QuestSpots.Clear();
            StopTopUp(TopUp);
        }
    }

    /// <summary>
    /// The world around the character with what goes on there, and the windows that show what was asked for. Ends when the server lets
    /// the character in: it shows its world anew then, and answers nothing that was asked before.
    /// </summary>
    internal sealed partial class ConnectionScope : IDisposable
    {
        public void Dispose() => PlayerInfo.Dispose();
    }

    CharacterScope _character = new();
    ConnectionScope _connection = new();

    // Tests look here.
    internal CharacterScope Character => _character;
    internal ConnectionScope Connection => _connection;

    void BeginCharacter()
    {
        var before = _character;
        before.Dispose();
        _character = new CharacterScope();
        _character.Chat.Panel.SetUpAs(before.Chat.Panel);
        BeginConnection();
    }

    void BeginConnection()
    {
        var before = _connection;
        before.Dispose();
        _connection = new ConnectionScope { PartyHud = { Collapsed = before.PartyHud.Collapsed } };
        Awaited.ForgetAll();
        _character.Notices.DropInvites(NoticeBoard.Action.PartyInvite);
        _character.Notices.DropInvites(NoticeBoard.Action.GuildInvite);
        _character.Sheet.EndDrag();
        _world?.Reset();
        RegisterPanels();
        BuildCanvases();
    }
}
