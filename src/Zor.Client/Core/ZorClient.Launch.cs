namespace Zor.Client;

public sealed partial class ZorClient : IGame
{
    const string ServerKey = "zor.server", ServerNameKey = "zor.serverName", DataReadyKey = "zor.dataReady";

    static readonly Color BackgroundColor = new(0.09f, 0.1f, 0.13f);
    static readonly Color GroundColor = new(0.16f, 0.18f, 0.16f);

    static ZorClient? _running;

    SceneObject? _placeholderGround;

    /// <summary>The game's data were downloaded and loaded once.</summary>
    static bool DataReady => Preferences.GetInt(DataReadyKey) == 1;

    /// <summary>The one client of the program, made on the first call.</summary>
    public static ZorClient AutoBoot()
    {
        if (_running != null) return _running;
        // Ready by the time the window is open.
        Resources.Prefetch("Ui/Login/Sprite/background", "Ui/Login/Sprite/logo", "Ui/Login/Sprite/system");
        if (!DataReady) Resources.Prefetch("Ui/Login/Sprite/human");
        return _running = new ZorClient();
    }

    void IGame.Start() => Launch();

    /// <summary>Builds everything that lives as long as the program and shows the first screen.</summary>
    public void Launch()
    {
        ClientLanguage.Init();
        ClientLanguage.Changed += NoteLanguageChange;
        SheetSource.LightArt = GraphicsSaving;
        BuildPlaceholderScene();
        _world = new WorldView(_root);
        BeginCharacter();

        ServerId = Preferences.GetString(ServerKey, ServerId);
        _serverName = Preferences.GetString(ServerNameKey);
        _loginScreen.ServerName = _serverName;
        _loginScreen.Remember = _savedLogin.Wanted;
        LoadTopButtonsCollapsed();
        _loginScreen.Prefill(_savedLogin.User, "");
        ShowFirstScreen();
    }

    /// <summary>The data are downloaded on the splash the first time, and behind the other screens from then on.</summary>
    void ShowFirstScreen()
    {
        if (!DataReady)
        {
            _flow.ToSplash();
            return;
        }

        _backdrop.Live = true;
        if (Preferences.GetString(ServerKey).Length == 0 || _serverName.Length == 0) OpenServerSelect();
        else
        {
            OfferSavedAccount();
            _flow.ToLogin();
        }

        Routines.Start(Boot());
    }

    void NoteLanguageChange() => _languageChanged = true;

    /// <summary>What shows before the first map, and where a map has no ground art.</summary>
    void BuildPlaceholderScene()
    {
        _camera = Camera.Main ??= new Camera();
        _camera.Position = CameraOffset;
        _camera.Rotation = LookAlong(-CameraOffset);
        _camera.Size = FittedOrthoSize();
        (_camera.Near, _camera.Far, _camera.ClearColor) = (0.3f, 200, BackgroundColor);
        WorldCamera.Attach(_camera, GraphicsSaving ? SavingWorldScale : 1);

        _placeholderGround = new SceneObject("Mặt đất", _root)
        {
            LocalScale = new Vector3(12, 1, 12),
            Renderer = new ShapeRenderer(Shape.Plane) { Color = GroundColor, Order = -1000 },
        };
    }

    /// <summary>Turns the forward axis to a direction that lies north or south, the up axis staying up.</summary>
    static Quaternion LookAlong(Vector3 direction)
    {
        var forward = Vector3.Normalize(direction);
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(forward.X, forward.Z), -MathF.Asin(forward.Y), 0);
    }

    public void OnPause(bool paused)
    {
        if (!paused) _resumedAt = Clock.RealTime;
    }

    public void OnFocusChanged(bool focused)
    {
        if (focused) _resumedAt = Clock.RealTime;
        DesktopWindow.NoteFocus(focused);
    }

    public void Shutdown()
    {
        SendLeave();
        ClientLanguage.Changed -= NoteLanguageChange;
        _transport?.Dispose();
        _transport = null;
        _canvases?.Destroy();
        _world?.Dispose();
        _gates.Clear();
        _npcs.Clear();
        _skillEffects.Clear();
        _character.Dispose();
        _connection.Dispose();
        _ground.Dispose();
    }
}
