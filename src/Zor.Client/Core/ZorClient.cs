namespace Zor.Client;

/// <summary>
/// The whole client: what it knows of account, session, own character and world, and every screen, panel and model. It
/// lives as long as the program. Its methods lie in one file for each feature, beside what they serve.
/// </summary>
public sealed partial class ZorClient
{
    public const int DefaultViewRadius = 22;

    // Account and server.

    public string ServerId { get; private set; } = "server_001";

    /// <summary>The account that signed in.</summary>
    public string Username { get; private set; } = "";
    string _serverName = "";

    /// <summary>The account service's token of this run; empty when signed out.</summary>
    string _loginToken = "";
    long _characterId;
    public string CharacterName { get; private set; } = "";
    public string RoleKey { get; private set; } = "";

    // Screens, boot and language.

    readonly ScreenFlow _flow = new();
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

    /// <summary>Shows the network read-out.</summary>
    public bool ShowDebug { get; set; }

    // Session and transport.

    IGameTransport? _transport;

    /// <summary>Every message is written here; it is free again when the transport has taken it.</summary>
    readonly byte[] _sendBuffer = new byte[ProtocolInfo.MaxPacketSize];

    /// <summary>The own character in the world; 0 until the server has let it in.</summary>
    int _myEntityId;

    /// <summary>0 while there is no answer, 1 accepted, -1 rejected.</summary>
    int _handshakeOutcome;
    DisconnectReason _handshakeRejection;
    float _graceSeconds = ReconnectPolicy.DefaultGraceSeconds;
    int _reconnectAttempts;
    double _reconnectReadyAt;

    /// <summary>Real time of the last resume or focus gain.</summary>
    double _resumedAt;
    double _nextPingTime, _pingSentAt = -1;
    int _rttMs = -1;
    long _bytesAtMark;
    double _bandwidthMarkTime;
    double _bytesPerSecond = -1;
    public int ViewRadius { get; set; } = DefaultViewRadius;

    // Own character and world.

    /// <summary>The client's place in the scene; everything of the world hangs below it.</summary>
    readonly SceneObject _root = new("Zor Client");
    WorldView? _world;
    Camera? _camera;
    SceneObject? _placeholderGround;
    string _mapKey = "", _mapName = "";
    int _zoneIndex;

    /// <summary>Where the client expects the own character to be.</summary>
    Vector3 _intendedPosition;
    Vector3 _lastSentPosition;
    Direction8 _facing, _lastSentFacing;
    ushort _moveSequence;
    double _nextMoveSendTime, _nextIdleSendTime, _nextAttackSendTime;
    int _reconcileCount;
    Vector3? _moveTarget;
    readonly MoveTrail _moveTrail = new();
    int _targetEntityId;
    bool _chaseTarget;

    /// <summary>The player chose the target, or a duel did: it isn't replaced by a nearer one.</summary>
    bool _targetPinned;
    bool _wasAlive = true;
    int _myMp, _myMaxMp;
    CharacterStatsPacket _myStats;
    bool _hasMyStats;
    long _myGold, _myGems;
    long _experience, _experienceRequired;
    double _levelUpFlashUntil, _combatUntil, _combatLineUntil;
    string _lastCombatLine = "";
    SlotView[] _bag = [], _worn = [];
    readonly Dictionary<int, int> _learnedSkills = [];
    int _skillPoints, _touchSkillSlot;
    int _vipLevel, _vipFreeTeleports, _vipRevives;

    /// <summary>The NPC whose service windows are open, and the one that the player walks to.</summary>
    NpcDefinition? _npcAtPanels, _pendingNpc;
    bool _storageAsked, _mailBadgeSeen, _zoneLabelPressed;

    /// <summary>Whose effects the server reports.</summary>
    int _watchedTarget;
    string _noticeMessage = "";
    double _noticeUntil;
    TouchAction _touchAction;
    readonly List<WornView> _playerInfoWorn = [];
    readonly List<GuildMemberView> _rosterPage = [];
    readonly List<GuildListRow> _guildListPage = [];
    readonly List<ApplicantView> _applicantPage = [];
    readonly List<FriendView> _friendPage = [];
    readonly List<EnemyView> _enemyPage = [];
    double _questSpotsSyncAt;

    /// <summary>Tiles a second on foot.</summary>
    public float MoveSpeed { get; set; } = 5.9136f;

    /// <summary>From the point that the camera follows to the camera.</summary>
    public Vector3 CameraOffset { get; set; } = new(0, 16.2f, -4.35f);
    public float OrthoSizePc { get; set; } = 11;
    public float OrthoSizeHandheld { get; set; } = 9;

    readonly GateView _gates = new();
    readonly NpcView _npcs = new();
    readonly MapGroundView _ground = new();
    readonly WeatherView _weather = new();
    readonly GroundLootView _groundLoot = new();
    readonly QuestSpotView _questSpots = new();
    readonly MoveMarker _moveMarker = new();
    readonly TargetMarker _targetMarker = new();
    readonly SkillEffectView _skillEffects = new();
    readonly FloatingText _floating = new();
    readonly AutoFight _autoFight = new();

    // Panels, menus and models.

    readonly PanelStack _panels = new();
    readonly GainFeed _gains = new();
    readonly List<ISessionScoped> _sessionScoped = [];
    readonly ZoneBoard _zoneBoard = new();
    readonly ZonePanel _zonePanel = new();
    readonly ChatLog _chatLog = new();
    readonly ChatPanel _chatPanel = new();
    readonly SkillBoard _skillBoard = new();
    readonly SkillPanel _skillPanel = new();
    readonly SocialState _social = new();
    readonly SocialPanel _socialPanel = new();
    readonly GuildPanel _guildPanel = new();
    readonly PartyHud _partyHud = new();
    readonly ContextMenu _selfMenu = new(Loc.T("menu bản thân"));
    readonly ContextMenu _partyMenu = new(Loc.T("menu tổ đội"));
    readonly PlayerInfoPanel _playerInfo = new();
    readonly ClassAdvancePanel _classAdvance = new();
    readonly NpcDialogPanel _npcDialog = new();
    readonly ShopPanel _shop = new();
    readonly StoragePanel _storage = new();
    readonly BlacksmithPanel _smith = new();
    readonly QuestPanel _questPanel = new();
    readonly QuestLog _questLog = new();
    readonly TradePanel _trade = new();
    readonly NoticeBoard _notices = new();
    readonly FriendPanel _friendPanel = new();
    readonly PlayerMenu _playerMenu = new();
    readonly SkillBar _skillBar = new();
    readonly Joystick _joystick = new();
    readonly MiniMapPanel _miniMap = new();
    readonly LeaderboardPanel _leaderboard = new();
    readonly WorldMapPanel _worldMap = new();
    readonly GiftcodePanel _giftcode = new();
    readonly LootFilterPanel _lootFilter = new();
    readonly QuizPanel _quiz = new();
    readonly MailPanel _mail = new();
    readonly NewsPanel _news = new();
    readonly ExchangePanel _exchange = new();
    readonly TopUpPanel _topUp = new();
    readonly VipPanel _vipPanel = new();
    readonly ChoiceChestPanel _choiceChest = new();
    readonly ClassChangePanel _classChange = new();
    readonly FirstTopUpPanel _firstTopUpPanel = new();
    readonly BookPanel _books = new();
    readonly MountPanel _mountPanel = new();
    readonly TitlePanel _titlePanel = new();
    readonly EffectBar _effectBar = new();
    readonly EffectBar _targetEffects = new();
    readonly CharacterSheet _sheet = new();
    readonly TouchMenu _touchMenu = new();
    readonly SettingsPanel _settings;
    readonly ChaosPanel _chaosPanel = new();
    readonly EventBook _eventBook = new();
    readonly EventPanel _eventPanel = new();
    readonly PetPanel _petPanel = new();
    readonly ScripturePanel _scripturePanel = new();
    readonly ScriptureBoard _scriptureBoard = new();
    readonly ShopContentsAssembler _shopPages = new();

    public ZorClient() => _settings = new SettingsPanel(_lootFilter);

    /// <summary>The own character's view while it is in the world.</summary>
    EntityView? Me => _myEntityId == 0 ? null : _world?.Get(_myEntityId);

    /// <summary>Where the player is; tests look here.</summary>
    internal ScreenFlow Flow => _flow;

    static string AuthUrl => BuildInfo.AuthUrl;

    MapDefinition? CurrentMap => MapCatalog.IsLoaded && MapCatalog.Current.TryGet(_mapKey, out var map) ? map : null;

    /// <summary>On a map that a group has for itself.</summary>
    bool InDungeon => CurrentMap is { Instanced: true };

    /// <summary>The key of the own faction; empty when unknown.</summary>
    string MyFactionKey() =>
        Me is { Faction.IsNone: false } me && IdCatalog.IsLoaded && IdCatalog.Current.Factions.TryById(me.Faction, out var faction) ? faction.Key : "";

    void ResetVipState() => (_vipLevel, _vipFreeTeleports, _vipRevives) = (0, 0, 0);
}
