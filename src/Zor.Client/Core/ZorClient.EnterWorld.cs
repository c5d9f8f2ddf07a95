namespace Zor.Client;

/// <summary>From a signed-in account to standing in the world, with a new character on the way when there is none.</summary>
public sealed partial class ZorClient
{
    const double EnterAnswerSeconds = 8;

    readonly CharacterCreateScreen _createScreen = new();
    string _createFailure = "", _registerFailure = "";

    /// <summary>Somebody has been in the world since the game was started.</summary>
    bool _hasPlayed;

    IEnumerator EnterWorldFlow()
    {
        _flow.ToConnecting();
        return ToItsEnd(EnterWorld(), _flow.ToLogin);
    }

    /// <summary>A flow that breaks off must not leave the player on the connecting screen.</summary>
    IEnumerator ToItsEnd(IEnumerator flow, Action<string?> giveUp)
    {
        var session = _session;
        try
        {
            yield return flow;
        }
        finally
        {
            if (session == _session && _flow.Screen == AppScreen.Connecting)
                giveUp(Loc.T("Không vào được: máy chủ trả lời sai. Thử lại sau."));
        }
    }

    /// <param name="updated">The world's data are those of this moment, and what is still missing can't be had.</param>
    IEnumerator EnterWorld(bool updated = false)
    {
        var session = _session;
        // The map can't be shown without its data, and a boot throws away the pictures of a world that it finds.
        while (_booting || _languageReloading || LanguageReloadDue) yield return null;
        if (session != _session) yield break;

        _status = Loc.T("Đang đăng nhập");
        var reply = new Reply<EnterResponseDto>();
        yield return Call(reply, (url, done, failed) => AuthApi.Enter(url, _loginToken, ServerId, done, failed));
        if (session != _session) yield break;
        if (reply.Value is not { } entered)
        {
            if (!TokenRejected(reply.Error) && !ServerGone(reply.Error)) _flow.ToLogin(DescribeEnterFailure(reply.Error));
        }
        else if (!updated && Clock.RealTime >= _staleFrom) yield return UpdateData();
        else if (entered.Status == EnterResponseDto.NeedCharacter) yield return OpenCharacterCreation();
        else if (entered.Ticket is not { } ticket || !TryReadKey(ticket.SessionKey, out _))
            _flow.ToLogin(Loc.T("Auth không trả khoá phiên — server cũ?"));
        else if (!_hasPlayed && _dataProblem.Length > 0 && !DataFile.IsWorldLoaded) _flow.ToLogin(_dataProblem);
        else yield return JoinServer(ticket, entered.Character ?? new CharacterSummaryDto());
    }

    /// <summary>
    /// The game may have been open for days while the world has changed, or something was lost on the way: whoever enters gets the
    /// data of this moment, or reads what is wrong with them. What can't be had keeps nobody out who was in before.
    /// </summary>
    IEnumerator UpdateData()
    {
        var session = _session;
        yield return Boot();
        if (session != _session) yield break;
        if (!_hasPlayed && (ConfigCache.HasGaps || AssetCache.KeepsOut)) _flow.ToLogin(AssetCache.Problem ?? NoDataText);
        else yield return EnterWorld(updated: true); // The ticket may have run out meanwhile.
    }

    IEnumerator OpenCharacterCreation()
    {
        var session = _session;
        if (!IdCatalog.IsLoaded)
        {
            _status = Loc.T("đang nạp lại bảng dữ liệu...");
            yield return Boot();
            if (session != _session) yield break;
        }

        _createFailure = IdCatalog.IsLoaded ? "" : Loc.T("Chưa nạp được bảng nghề từ máy chủ. Bấm Thử lại.");
        _createScreen.Reset();
        _flow.ToCreateCharacter();
    }

    IEnumerator JoinServer(TicketResponseDto ticket, CharacterSummaryDto character)
    {
        var session = _session;
        (_character.Name, _character.RoleKey) = (character.Name, character.RoleKey ?? "");
        _status = Loc.T("đang nối tới ") + Loc.T(ticket.DisplayName) + "...";
        var reached = false;
        // Every map has gates: while the server is asked there is time to read them.
        Task.Run(GateView.LoadSheet);
        yield return OpenSession(ticket, character.CharacterId, EnterAnswerSeconds, () =>
        {
            reached = true;
            _status = Loc.T("đang xin vào thành...");
        });
        if (session != _session) yield break;
        if (_handshakeOutcome == 1) ShowWorld();
        else if (_handshakeOutcome == -1) _flow.Kicked(_handshakeRejection);
        else _flow.ToLogin(reached ? Loc.T("Máy chủ mất kết nối.") : Loc.T("Không nối được tới ") + ticket.Endpoint + Loc.T("."));
    }

    void ShowWorld()
    {
        (_hasPlayed, _staleFrom) = (true, 0);
        _flow.ToPlaying();
        _backdrop.Release();
        // No password is kept while the game runs.
        _loginScreen.Prefill(Username, "");
        _registerScreen.Reset();
    }

    void TickCreateScreen()
    {
        if (_createScreen.TakeReload()) Routines.Start(ReloadCatalogsFlow());
        else if (_createScreen.TakeCancel())
        {
            _loginToken = "";
            _createScreen.Release();
            _flow.ToLogin();
        }
        else if (_createScreen.TakeSubmit())
        {
            _createFailure = "";
            Routines.Start(CreateCharacterFlow(
                _createScreen.CharacterName, _createScreen.FactionKey, _createScreen.BaseClassKey, _createScreen.SexKey));
        }
    }

    IEnumerator CreateCharacterFlow(string name, string faction, string baseClass, string sex)
    {
        var session = _session;
        var reply = new Reply<CharacterSummaryDto>();
        _createScreen.Busy = true;
        try
        {
            yield return Call(reply, (url, done, failed) =>
                AuthApi.CreateCharacter(url, _loginToken, ServerId, name, faction, baseClass, sex, done, failed));
        }
        finally
        {
            _createScreen.Busy = false;
        }

        if (session != _session) yield break;
        if (reply.Value != null)
        {
            _createScreen.Release();
            (_character.Name, _character.RoleKey) = (name, "");
            yield return EnterWorldFlow();
        }
        else if (TokenRejected(reply.Error) || ServerGone(reply.Error)) _createScreen.Release();
        else _createFailure = DescribeCreateFailure(reply.Error);
    }

    IEnumerator ReloadCatalogsFlow()
    {
        _createScreen.Busy = true;
        _createFailure = "";
        try
        {
            yield return Boot();
        }
        finally
        {
            _createScreen.Busy = false;
        }

        if (!IdCatalog.IsLoaded) _createFailure = Loc.T("Vẫn chưa nạp được. Kiểm tra Auth Server rồi bấm Thử lại.");
    }
}
