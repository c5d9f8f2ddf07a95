/*
 * Turns the codes in an AuthError into texts for the player, with one method for each kind of
 * request, since the same code or a missing error reads differently in each. TokenRejected and
 * ServerGone do more: they clear what the refusal made useless, move the player to the fitting
 * screen and return true if the error was theirs.
 */
namespace Zor.Client;

/// <summary>What the account service's refusals mean to the player.</summary>
public sealed partial class ZorClient
{
    static string UnreachableText =>
        HomeService.Problem ?? Loc.T("Không gọi được máy chủ đăng nhập. Kiểm tra mạng rồi thử lại.");

    static string NoDataText =>
        HomeService.Problem ?? Loc.T("Chưa tải được dữ liệu game từ máy chủ — kiểm tra mạng rồi thử lại.");

    static string UnsavedText => Loc.T("Máy chủ không ghi được lên ổ đĩa. Xem còn chỗ trống không rồi thử lại.");

    /// <summary>The token is of no more use: back to the login screen.</summary>
    bool TokenRejected(AuthError? error)
    {
        // A null error has no code and leaves here too, so error is known to be there below.
        if (error?.Code is not ("invalid_token" or "banned")) return false;
        // The stored login goes before the login screen comes, so that the refused token isn't
        // offered again there.
        ForgetSavedLogin();
        _loginToken = "";
        _flow.ToLogin(error.Is("banned")
            ? ScreenFlow.Describe(DisconnectReason.Banned)
            : Loc.T("Phiên đăng nhập đã hết hạn. Đăng nhập lại."));
        return true;
    }

    /// <summary>The chosen server is no more: the player chooses another one.</summary>
    bool ServerGone(AuthError? error)
    {
        if (error?.Is("unknown_server") != true) return false;
        // The name and the stored choice go, but ServerId is left alone here; TickServerSelect
        // sets it with the next choice.
        _serverName = _loginScreen.ServerName = "";
        Preferences.Delete(ServerKey);
        Preferences.Delete(ServerNameKey);
        OpenServerSelect();
        return true;
    }

    /// <summary>
    /// A code without its own case is put to AccountText; if that has no text for it, the failure
    /// is told as an unreachable service.
    /// </summary>
    public static string DescribeLoginFailure(AuthError? error) => error?.Code switch
    {
        null => Loc.T("Không đăng nhập được."),
        "invalid_credentials" => Loc.T("Sai tài khoản hoặc mật khẩu."),
        "banned" => ScreenFlow.Describe(DisconnectReason.Banned),
        "rate_limited" => Loc.T("Bạn thao tác quá nhanh. Đợi một lát rồi thử lại."),
        var code => AccountText.Describe(code) is { Length: > 0 } text ? text : UnreachableText,
    };

    public static string DescribeRegisterFailure(AuthError? error) => error?.Code switch
    {
        null => Loc.T("Không tạo được tài khoản."),
        "not_saved" => UnsavedText,
        "username_taken" => Loc.T("Tên đăng nhập này đã có người dùng."),
        "too_many_registrations" => Loc.T("Mạng của bạn vừa đăng ký quá nhiều tài khoản. Bạn thử lại sau."),
        var code => AccountText.Describe(code) is { Length: > 0 } text ? text : UnreachableText,
    };

    /// <summary>
    /// Null has its own case, so the last one can use error freely. An unknown code is shown as the
    /// error's own text here, unless the service couldn't be reached.
    /// </summary>
    public static string DescribeCreateFailure(AuthError? error) => error?.Code switch
    {
        null => Loc.T("Không tạo được nhân vật."),
        "not_saved" => UnsavedText,
        "name_taken" => Loc.T("Tên nhân vật này đã có người dùng."),
        "invalid_name" => Loc.T("Tên nhân vật dài ") + CharacterNameRules.MinLength + "–" + CharacterNameRules.MaxLength
            + Loc.T(" ký tự, chỉ gồm chữ, số và dấu cách đơn."),
        "already_has_character" => Loc.T("Tài khoản này đã có nhân vật ở máy chủ đang chọn."),
        "unknown_faction" => Loc.T("Chưa chọn phe."),
        "unknown_base_class" => Loc.T("Chưa chọn nghề chính."),
        "unknown_sex" => Loc.T("Chưa chọn giới tính."),
        _ => error.Unreachable ? UnreachableText : error.ToString(),
    };

    /// <summary>
    /// No error at all is told like server_unavailable, as maintenance.
    /// </summary>
    public static string DescribeEnterFailure(AuthError? error) => error?.Code switch
    {
        null or "server_unavailable" => Loc.T("Máy chủ đang bảo trì."),
        "server_full" => ScreenFlow.Describe(DisconnectReason.ServerFull),
        "directory_unavailable" => Loc.T("Danh bạ máy chủ không phản hồi. Thử lại sau."),
        _ => error.Unreachable ? UnreachableText : error.ToString(),
    };
}
