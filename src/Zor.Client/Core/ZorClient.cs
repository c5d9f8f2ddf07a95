namespace Zor.Client;

/// <summary>
/// The whole client, which lives as long as the program. Here is what all its parts share; everything else lies in one file for
/// each feature, beside the windows that it serves: what the feature knows, its tick, its messages and its requests. What ends
/// earlier than the program is in the two scopes.
/// </summary>
public sealed partial class ZorClient
{
    readonly ScreenFlow _flow = new();
    readonly CityBackdrop _backdrop = new();

    /// <summary>The client's place in the scene; everything of the world hangs below it.</summary>
    readonly SceneObject _root = new("Zor Client");
    WorldView? _world;
    Camera? _camera;

    /// <summary>The account service's token of this run; empty when signed out.</summary>
    string _loginToken = "";
    string _serverName = "";
    IGameTransport? _transport;

    /// <summary>One line about boot, connection and session.</summary>
    string _status = Loc.T("đang khởi động...");

    /// <summary>What a button of the HUD asked for; the frame takes it.</summary>
    TouchAction _touchAction;
    int _touchSkillSlot;

    public string ServerId { get; private set; } = "server_001";

    /// <summary>The account that signed in.</summary>
    public string Username { get; private set; } = "";
    public string CharacterName => _character.Name;
    public string RoleKey => _character.RoleKey;

    /// <summary>Where the player is; tests look here.</summary>
    internal ScreenFlow Flow => _flow;

    static string AuthUrl => BuildInfo.AuthUrl;

    /// <summary>The own character in the world; 0 until the server has let it in.</summary>
    int MyEntityId => _connection.MyEntityId;

    /// <summary>The own character's view while it is in the world.</summary>
    EntityView? Me => MyEntityId == 0 ? null : _world?.Get(MyEntityId);
    string MyCharacterName => Me?.Name ?? "";

    /// <summary>The key of the own faction; empty when unknown.</summary>
    string MyFactionKey() =>
        Me is { Faction.IsNone: false } me && IdCatalog.IsLoaded && IdCatalog.Current.Factions.TryById(me.Faction, out var faction) ? faction.Key : "";

    /// <summary>Where the client expects the own character to be.</summary>
    Vector3 Here => _connection.Walk.Position;
    string MapKey => _connection.Place.MapKey;
    MapDefinition? CurrentMap => MapCatalog.IsLoaded && MapCatalog.Current.TryGet(MapKey, out var map) ? map : null;
    int TargetId => _connection.Target.EntityId;
}
