namespace Zor.Client;

public sealed partial class ZorClient
{
    const float ConfigTimeoutSeconds = 15;
    const float BootArtFrom = 0.1f, BootCatalogsFrom = 0.8f, BootBackdropFrom = 0.9f;

    /// <summary>Whoever enters the world so soon after a boot that has brought everything need not wait for another one.</summary>
    const double FreshSeconds = 60;

    readonly SplashScreen _splash = new();
    bool _booting;

    /// <summary>0 to 1; negative when unknown.</summary>
    float _bootProgress = -1;

    /// <summary>From then on the world may have changed since the last boot, or something of it is still missing.</summary>
    double _staleFrom = double.PositiveInfinity;

    /// <summary>What is wrong with a file that the world needs; empty when nothing is.</summary>
    string _dataProblem = "";

    /// <summary>The next load replaces every catalog.</summary>
    bool _reloadCatalogs;

    /// <summary>Of the files that the catalogs were read from. Another game with the same data folder may have fetched newer ones.</summary>
    string? _catalogVersion;

    /// <summary>When the art had changed last as its first pictures were read.</summary>
    DateTime _artTime = AssetCache.ChangedAt;

    /// <summary>Synchronises and loads the game's data; at most one runs at a time.</summary>
    /// <param name="anew">Throws away what was downloaded before.</param>
    IEnumerator Boot(bool anew = false)
    {
        if (_booting) yield break;
        (_bootProgress, _booting, _splash.Status, _staleFrom) = (0, true, "", Clock.RealTime + FreshSeconds);
        try
        {
            if (anew) yield return DeleteDownloads();
            yield return SyncAndLoadCatalogs();
        }
        finally
        {
            _booting = false;
        }

        if (ConfigLoader.Source == ConfigSource.Cache && IdCatalog.IsLoaded && MapCatalog.IsLoaded)
        {
            // Downloading, reading and composing leave a lot behind, and nothing on the first screens would ever collect it.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
            Preferences.SetInt(DataReadyKey, 1);
            _backdrop.Live = true;
            if (_flow.Screen == AppScreen.Splash) OpenServerSelect();
        }
        else if (_flow.Screen == AppScreen.Splash) _splash.Status = _status;
    }

    void TickSplash()
    {
        _splash.Loading = _booting;
        if (_booting) (_splash.Status, _splash.Progress) = (_status, _bootProgress);
        else if (_splash.TakeTap()) Routines.Start(Boot());
    }

    IEnumerator SyncAndLoadCatalogs()
    {
        yield return SyncConfig();
        if (ConfigLoader.Source != ConfigSource.Cache)
        {
            _status = _dataProblem = NoDataText;
            yield break;
        }

        yield return SyncArt();
        _bootProgress = BootCatalogsFrom;
        yield return LoadCatalogs();
        if (ConfigCache.HasGaps)
        {
            // What was damaged on this machine is thrown away by now.
            yield return SyncConfig();
            yield return LoadCatalogs();
        }

        _bootProgress = BootBackdropFrom;
        if (!CityBackdrop.IsCached && MapCatalog.IsLoaded) yield return CityBackdrop.Prebake(NoteBackdrop);
    }

    IEnumerator SyncConfig()
    {
        var revision = ConfigCache.Revision;
        _status = Loc.T("đang chuẩn bị thế giới...");
        yield return HomeService.Await(share => _bootProgress = share);
        (_status, _bootProgress) = (Loc.T("đang tải dữ liệu game..."), 0);
        yield return ConfigCache.Sync(AuthUrl, ConfigTimeoutSeconds, source => ConfigLoader.Source = source, WarnOfData);
        if (ConfigCache.Revision != revision || ConfigCache.CachedManifest?.Version != _catalogVersion) _reloadCatalogs = true;
    }

    IEnumerator SyncArt()
    {
        yield return HomeService.Await();
        var before = AssetCache.ChangedAt;
        yield return AssetCache.Sync(AuthUrl, ConfigTimeoutSeconds, (_, index, total) =>
        {
            _bootProgress = total <= 0 ? BootArtFrom : BootArtFrom + (BootCatalogsFrom - BootArtFrom) * (index - 1) / total;
            _status = Loc.T("đang tải hình ảnh ") + index + "/" + total + "...";
        }, WarnOfData);
        // What another game has fetched is noticed with the next map.
        if (AssetCache.ChangedAt == before) yield break;
        _artTime = AssetCache.ChangedAt;
        ForgetPictures();
        CityBackdrop.ClearCache();
    }

    /// <summary>
    /// Reads the files whose catalogs are missing, or all after a change of data or language. One worker reads them in one go:
    /// waiting for the next frame after each file would take longer than the reading.
    /// </summary>
    IEnumerator LoadCatalogs()
    {
        var (loaded, version) = (new List<DataFile>(), ConfigCache.CachedManifest?.Version);
        var reading = Task.Run(() => ReadCatalogs(loaded));
        while (!reading.IsCompleted) yield return null;
        foreach (var file in loaded) file.Loaded();
        if (loaded.Count > 0) Loc.Expire();
        if (reading.GetAwaiter().GetResult()) (_reloadCatalogs, _catalogVersion) = (false, version);
    }

    /// <returns>False when something is missing without which the others are of no use.</returns>
    bool ReadCatalogs(List<DataFile> loaded)
    {
        _dataProblem = "";
        var wanted = false;
        foreach (var file in DataFile.All)
        {
            if (file.IsLoaded is { } isLoaded) wanted = (_reloadCatalogs || !isLoaded()) && file.CanLoad();
            if (!wanted) continue;
            if (file.Status != null) _status = Loc.T(file.Status);
            string? problem = null;
            ConfigLoader.LoadJson(file.Name, file.Load, () => loaded.Add(file), message => problem = message);
            if (problem == null) continue;
            WarnOfData(file.Failure + problem + file.Loss);
            if (file.Vital) _dataProblem = Loc.T(file.Failure) + problem;
            if (!file.Essential) continue;
            _status = _dataProblem;
            return false;
        }

        return true;
    }

    /// <summary>Throws away the session, the remembered login and everything downloaded, and starts over.</summary>
    void ClearDownloadedData()
    {
        SendLeave();
        CleanUpSession();
        _loginToken = "";
        _loginScreen.Remember = false;
        _ = _savedLogin.Token(); // It may never have been offered, and only what was read is forgotten.
        ForgetSavedLogin();
        _hasPlayed = false;
        _backdrop.Release();
        _backdrop.Live = false;
        ForgetPictures();
        CityBackdrop.ClearCache();
        ConfigLoader.Source = ConfigSource.None;
        Preferences.Delete(DataReadyKey);
        _splash.Status = _status = "";
        _flow.ToSplash();
        Routines.Start(Boot(anew: true));
    }

    /// <summary>Thousands of files, so a worker deletes them.</summary>
    static IEnumerator DeleteDownloads()
    {
        var work = Task.Run(() =>
        {
            DeleteFolder(ConfigCache.CacheDirectory);
            DeleteFolder(AssetCache.CacheDirectory);
        });
        while (!work.IsCompleted) yield return null;
    }

    /// <summary>Whoever is on his way into the world leaves the cities behind the login for later.</summary>
    bool NoteBackdrop(int index, int total)
    {
        if (_flow.Screen == AppScreen.Connecting) return false;
        _bootProgress = BootBackdropFrom + (1 - BootBackdropFrom) * index / total;
        _status = Loc.T("đang chuẩn bị nền thành trì ") + index + "/" + total + "...";
        return true;
    }

    /// <summary>Also which ones were missing. The map that was shown last is built anew when somebody enters it again.</summary>
    void ForgetPictures()
    {
        ArtLibrary.Clear();
        SheetSource.Clear();
        MapLayouts.Clear();
        _gates.Clear();
        _npcs.Clear();
        _ground.Clear();
    }

    /// <summary>Another game with the same data folder may have thrown the art away and fetched it anew. Until it is whole, the old pictures serve.</summary>
    void NoticeOtherArt()
    {
        var changed = AssetCache.ChangedAt;
        if (changed == _artTime || AssetCache.KeepsOut) return;
        _artTime = changed;
        ForgetPictures();
    }

    void WarnOfData(string warning)
    {
        _staleFrom = 0;
        Log.Warn("[Zor] " + warning);
    }

    static void DeleteFolder(string path)
    {
        try
        {
            if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[Zor] không xoá được " + path + ": " + e.Message);
        }
    }
}
