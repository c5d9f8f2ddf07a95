/*
 * Runs the screens for choosing a server, signing in and registering. The tick methods take what a
 * screen asks for and either move _flow or start a routine; the routines reach the account service
 * through Call, which leaves its outcome in a Reply. Sign-in, registration and the remembered
 * account remember _session before they wait and give up if it has changed since. When they
 * succeed, they set Username and _loginToken and only then go on to EnterWorldFlow.
 */
namespace Zor.Client;

/// <summary>What the screens before the game ask for, and the account calls that answer it.</summary>
public sealed partial class ZorClient
{
    /// <summary>One of the two is set when a call has ended.</summary>
    sealed class Reply<T>
        where T : class
    {
        /// <summary>
        /// An iterator can't have an out parameter, so the result travels in this object: the
        /// caller makes it, the callbacks in Call fill it, and the caller reads it after the wait.
        /// </summary>
        public T? Value;
        public AuthError? Error;
    }

    /// <summary>A call that hangs counts as a service that can't be reached.</summary>
    const double AccountCallSeconds = 15;

    readonly SavedLogin _savedLogin = new();
    readonly ServerSelectScreen _serverSelect = new();
    readonly LoginScreen _loginScreen = new();
    readonly RegisterScreen _registerScreen = new();
    /// <summary>
    /// Guards both places that start LoadServersFlow, the refresh and OpenServerSelect, against a
    /// second call while one is running.
    /// </summary>
    bool _loadingServers;

    void TickServerSelect()
    {
        if (_serverSelect.TakeRefresh() && !_loadingServers) Routines.Start(LoadServersFlow());
        if (!_serverSelect.TakeChoice(out var server)) return;
        ServerId = server.ServerId;
        _serverName = server.DisplayName;
        Preferences.SetString(ServerKey, ServerId);
        Preferences.SetString(ServerNameKey, _serverName);
        _loginScreen.ServerName = _serverName;
        // Comes after the server is stored and before the login screen is shown; the offer itself
        // may arrive some frames later, as its routine waits for the store.
        OfferSavedAccount();
        _flow.ToLogin();
    }

    void TickLoginScreen()
    {
        if (_loginScreen.TakeDismissed()) _flow.ToLogin();
        // From here on the requests form one chain, so a tick handles at most one of them, and
        // changing the server goes before a submit.
        if (_loginScreen.TakeChangeServer()) OpenServerSelect();
        else if (_loginScreen.TakeRegisterRequest())
        {
            _registerScreen.Reset();
            _registerFailure = "";
            _flow.ToRegister();
        }
        else if (_loginScreen.TakeSwitchAccount())
        {
            ForgetSavedLogin();
            _loginScreen.Prefill("", "");
        }
        else if (_loginScreen.TakeConfirmSaved()) Routines.Start(ConfirmSavedAccountFlow());
        else if (_loginScreen.TakeSubmit()) Routines.Start(SignInFlow(_loginScreen.Username, _loginScreen.Password));
    }

    void TickRegisterScreen()
    {
        if (_registerScreen.TakeDismissed()) _registerFailure = "";
        if (_registerScreen.TakeCancel()) _flow.ToLogin();
        else if (_registerScreen.TakeSubmit())
        {
            _registerFailure = "";
            Routines.Start(RegisterFlow(_registerScreen.Username, _registerScreen.Password));
        }
    }

    void OpenServerSelect()
    {
        _flow.ToServerSelect();
        if (!_loadingServers) Routines.Start(LoadServersFlow());
    }

    IEnumerator LoadServersFlow()
    {
        (_loadingServers, _serverSelect.Error, _serverSelect.Loading) = (true, "", true);
        var reply = new Reply<ServerListDto>();
        try
        {
            yield return Call(reply, AuthApi.ListServers);
        }
        finally
        {
            // The flag has to fall however the call ends; left up, it would keep later loads from
            // starting.
            _loadingServers = _serverSelect.Loading = false;
        }

        // On failure a problem known to HomeService wins over the service's own error. Of the
        // codes only directory_unavailable has its own text; the rest, a time-out included, reads
        // as a network problem.
        if (reply.Value != null) _serverSelect.SetServers(reply.Value.Servers, ServerId);
        else
            _serverSelect.Error = HomeService.Problem ?? Loc.T(reply.Error?.Is("directory_unavailable") == true
                ? "Máy chủ danh bạ không trả lời. Thử lại sau ít phút."
                : "Không gọi được máy chủ đăng nhập. Kiểm tra mạng rồi bấm Làm mới.");
    }

    IEnumerator SignInFlow(string username, string password)
    {
        var session = _session;
        // Read once before the wait, so that the wish sent to the service and the decision to save
        // below agree even if the box is changed meanwhile.
        var remember = _loginScreen.Remember;
        Username = username;
        var reply = new Reply<LoginResponseDto>();
        _loginScreen.Busy = true;
        try
        {
            yield return Call(reply, (url, done, failed) => AuthApi.Login(url, username, password, remember, done, failed));
        }
        finally
        {
            _loginScreen.Busy = false;
        }

        // Stands after the finally, so that Busy falls for an overtaken sign-in too, and before
        // anything that would store its token.
        if (session != _session) yield break;
        if (reply.Value is not { } login)
        {
            _flow.ToLogin(DescribeLoginFailure(reply.Error));
            yield break;
        }

        _loginToken = login.Token;
        if (remember)
        {
            // Saving goes first, because the offer reads the name and token back from _savedLogin.
            _savedLogin.Save(username, login.Token, login.TokenExpiresUnix);
            OfferSavedAccount();
        }
        else ForgetSavedLogin();
        yield return EnterWorldFlow();
    }

    IEnumerator RegisterFlow(string username, string password)
    {
        var session = _session;
        var reply = new Reply<LoginResponseDto>();
        _registerScreen.Busy = true;
        try
        {
            yield return Call(reply, (url, done, failed) => AuthApi.Register(url, username, password, done, failed));
        }
        finally
        {
            _registerScreen.Busy = false;
        }

        if (session != _session) yield break;
        if (reply.Value is not { } login)
        {
            // A failed registration stays on its own screen: the text goes to _registerFailure,
            // and the flow isn't moved.
            _registerFailure = DescribeRegisterFailure(reply.Error);
            yield break;
        }

        (Username, _loginToken) = (username, login.Token);
        // Whoever goes back from the new character finds the new account, and not the remembered one over it.
        _loginScreen.SavedAccount = "";
        _loginScreen.Prefill(username, password);
        yield return EnterWorldFlow();
    }

    /// <summary>Signs in with the remembered token.</summary>
    IEnumerator ConfirmSavedAccountFlow()
    {
        var session = _session;
        // The store answers with a task, which the loop below looks at once a frame, together with
        // the end of booting. A null result means that there is no token to use, and the player
        // has to sign in by hand.
        var token = _savedLogin.Token();
        _loginScreen.Busy = true;
        try
        {
            while (_booting || !token.IsCompleted) yield return null;
        }
        finally
        {
            _loginScreen.Busy = false;
        }

        if (session != _session) yield break;
        if (token.Result == null)
        {
            ForgetSavedLogin();
            _flow.ToLogin(Loc.T("Phiên đăng nhập đã hết hạn. Đăng nhập lại."));
            yield break;
        }

        (Username, _loginToken) = (_savedLogin.User, token.Result);
        yield return EnterWorldFlow();
    }

    /// <summary>Puts the remembered account in the place of the fields, if its store really has it.</summary>
    void OfferSavedAccount()
    {
        if (_loginScreen.Remember) Routines.Start(OfferSavedAccountFlow());
        else _loginScreen.SavedAccount = "";
    }

    IEnumerator OfferSavedAccountFlow()
    {
        // The password at the start is kept for comparison: if it was empty and is "a" when the
        // token arrives, nothing is offered and the fields stay as they are.
        var (token, typed) = (_savedLogin.Token(), _loginScreen.Password);
        while (!token.IsCompleted) yield return null;
        // Whoever has begun to type meanwhile keeps the fields.
        var offered = token.Result != null && _loginScreen.Remember && _loginScreen.Password == typed;
        _loginScreen.SavedAccount = offered ? _savedLogin.User : "";
        if (offered) _loginScreen.Prefill(_savedLogin.User, "");
    }

    /// <summary>The user name stays remembered.</summary>
    void ForgetSavedLogin()
    {
        _loginScreen.SavedAccount = "";
        _savedLogin.Forget(_loginScreen.Remember);
    }

    static IEnumerator Call<T>(Reply<T> reply, Func<string, Action<T>, Action<AuthError>, IEnumerator> call)
        where T : class
    {
        // The time limit lies inside the lambda, so it covers the call alone and not the wait for
        // HomeService before it.
        yield return AskService(url => Within(AccountCallSeconds, call(url, value => reply.Value = value, error => reply.Error = error)));
        // When neither callback left anything, an error is filled in, so callers find a value or
        // an error; an error that the service gave is kept.
        if (reply.Value == null) reply.Error ??= new AuthError(0, "", "time-out");
    }

    /// <summary>Calls the account service where it runs at this moment.</summary>
    static IEnumerator AskService(Func<string, IEnumerator> call)
    {
        // AuthUrl is read after this wait and not before, so the call gets the address that holds
        // then.
        yield return HomeService.Await();
        yield return call(AuthUrl);
    }
}
