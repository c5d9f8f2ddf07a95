namespace Zor.Client;

/// <summary>
/// What the client knows lives as long as the program, the signed-in character or the connection. Of the last two each
/// feature declares its part in its own file, as one object in the scope that it belongs to. When a time ends, its whole scope
/// is made anew, so that nothing can be left over.
/// </summary>
public sealed partial class ZorClient
{
    /// <summary>Ends when the character leaves, whether for another one or for the login screen.</summary>
    sealed partial class CharacterScope;

    /// <summary>Ends when the server lets the character in: what still holds then, it tells again.</summary>
    sealed partial class ConnectionScope;

    CharacterScope _character = new();
    ConnectionScope _connection = new();

    void BeginConnection()
    {
        _connection = new ConnectionScope();
        Awaited.ForgetAll();
    }

    void BeginCharacter()
    {
        _character = new CharacterScope();
        BeginConnection();
    }
}
