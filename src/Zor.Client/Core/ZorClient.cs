namespace Zor.Client;

/// <summary>
/// The whole client: what it knows of account, session, own character and world, and every screen, panel and model. It
/// lives as long as the program. Its methods lie in one file for each feature, beside what they serve.
/// </summary>
public sealed partial class ZorClient
{
    public const int DefaultViewRadius = 22;

    string _serverName = "";

    /// <summary>The account service's token of this run; empty when signed out.</summary>
    string _loginToken = "";
    long _characterId;
    readonly SplashScreen _splash = new();
    readonly ServerSelectScreen _serverSelect = new();
    readonly LoginScreen _loginScreen = new();
    readonly RegisterScreen _registerScreen = new();
    readonly CharacterCreateScreen _createScreen = new();
    readonly DisconnectedScreen _disconnectedScreen = new();
    readonly CityBackdrop _backdrop = new();
    bool _loadingServers;
    string _createFailure = "", _registerFailure = "";
    bool _booting;

    /// <summary>0 to 1; negative when unknown.</summary>
    float _bootProgress = -1;

    /// <summary>One line about boot, connection and session.</summary>
    string _status = Loc.T("đang khởi động...");

    /// <summary>The next load replaces every catalog.</summary>
    bool _reloadCatalogs;
    bool _languageChanged, _languageReloading;

    /// <summary>Asks the GUI pass to take the keyboard from its fields.</summary>
    bool _releaseKeyboardFocus;

    /// <summary>Every message is written here; it is free again when the transport has taken it.</summary>
    readonly byte[] _sendBuffer = new byte[ProtocolInfo.MaxPacketSize];

    /// <summary>0 while there is no answer, 1 accepted, -1 rejected.</summary>
    int _handshakeOutcome;
    DisconnectReason _handshakeRejection;
    float _graceSeconds = ReconnectPolicy.DefaultGraceSeconds;
    int _reconnectAttempts;
    double _reconnectReadyAt;

    /// <summary>Real time of the last resume or focus gain.</summary>
    double _resumedAt;
    WorldView? _world;
    Camera? _camera;
    SceneObject? _placeholderGround;
    int _touchSkillSlot;
    TouchAction _touchAction;
    readonly List<ApplicantView> _applicantPage = [];
    readonly GateView _gates = new();
    readonly NpcView _npcs = new();
    readonly MapGroundView _ground = new();
    readonly WeatherView _weather = new();
    readonly QuestSpotView _questSpots = new();
    readonly MoveMarker _moveMarker = new();
    readonly TargetMarker _targetMarker = new();
    readonly SkillEffectView _skillEffects = new();
    readonly MiniMapPanel _miniMap = new();
    readonly TouchMenu _touchMenu = new();

    // Account and server.

    public string ServerId { get; private set; } = "server_001";

    /// <summary>The account that signed in.</summary>
    public string Username { get; private set; } = "";

    public string CharacterName { get; private set; } = "";

    public string RoleKey { get; private set; } = "";

    // Screens, boot and language.

    readonly ScreenFlow _flow = new();

    /// <summary>Shows the network read-out.</summary>
    public bool ShowDebug { get; set; }

    // Session and transport.

    IGameTransport? _transport;

    public int ViewRadius { get; set; } = DefaultViewRadius;

    // Own character and world.

    /// <summary>The client's place in the scene; everything of the world hangs below it.</summary>
    readonly SceneObject _root = new("Zor Client");

    /// <summary>Tiles a second on foot.</summary>
    public float MoveSpeed { get; set; } = 5.9136f;

    /// <summary>From the point that the camera follows to the camera.</summary>
    public Vector3 CameraOffset { get; set; } = new(0, 16.2f, -4.35f);

    public float OrthoSizePc { get; set; } = 11;

    public float OrthoSizeHandheld { get; set; } = 9;

    // Panels, menus and models.

    readonly Joystick _joystick = new();

    /// <summary>The own character in the world; 0 until the server has let it in.</summary>
    int MyEntityId => _connection.MyEntityId;

    string MapKey => _connection.Place.MapKey;

    /// <summary>Where the client expects the own character to be.</summary>
    Vector3 Here => _connection.Walk.Position;

    int TargetId => _connection.Target.EntityId;

    /// <summary>The own character's view while it is in the world.</summary>
    EntityView? Me => MyEntityId == 0 ? null : _world?.Get(MyEntityId);

    string MyCharacterName => Me?.Name ?? "";

    /// <summary>Where the player is; tests look here.</summary>
    internal ScreenFlow Flow => _flow;

    static string AuthUrl => BuildInfo.AuthUrl;

    MapDefinition? CurrentMap => MapCatalog.IsLoaded && MapCatalog.Current.TryGet(MapKey, out var map) ? map : null;

    /// <summary>The key of the own faction; empty when unknown.</summary>
    string MyFactionKey() =>
        Me is { Faction.IsNone: false } me && IdCatalog.IsLoaded && IdCatalog.Current.Factions.TryById(me.Faction, out var faction) ? faction.Key : "";
}
