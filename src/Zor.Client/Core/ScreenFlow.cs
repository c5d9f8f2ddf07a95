namespace Zor.Client;

/// <summary>The top-level screens.</summary>
public enum AppScreen : byte
{
    Splash = 6,
    ServerSelect = 7,
    Login = 0,
    CreateCharacter = 1,
    Register = 5,

    /// <summary>Entering a game server, or entering it again.</summary>
    Connecting = 2,
    Playing = 3,

    /// <summary>The connection was lost, or the server ended it.</summary>
    Disconnected = 4,
}

/// <summary>The one place where the top-level screen changes, with the message that goes with it.</summary>
public sealed class ScreenFlow
{
    public AppScreen Screen { get; private set; } = AppScreen.Login;

    public string Message { get; private set; } = "";

    public void ToLogin(string? message = null) => Go(AppScreen.Login, message);
    public void ToSplash() => Go(AppScreen.Splash);
    public void ToServerSelect() => Go(AppScreen.ServerSelect);
    public void ToRegister() => Go(AppScreen.Register);
    public void ToCreateCharacter() => Go(AppScreen.CreateCharacter);
    public void ToConnecting() => Go(AppScreen.Connecting);
    public void ToPlaying() => Go(AppScreen.Playing);
    public void ToDisconnected(string? message) => Go(AppScreen.Disconnected, message);

    /// <summary>Back to the login screen, where the reason stays readable.</summary>
    public void Acknowledge() => ToLogin(Message);

    /// <summary>The server ended the session; some reasons want the player to sign in again.</summary>
    public void Kicked(DisconnectReason reason)
    {
        var signInAgain = reason is DisconnectReason.InvalidTicket or DisconnectReason.TicketExpired or DisconnectReason.WrongServer
            or DisconnectReason.UnknownCharacter or DisconnectReason.Banned;
        if (signInAgain) ToLogin(Describe(reason));
        else ToDisconnected(Describe(reason));
    }

    public static string Describe(DisconnectReason reason) => Loc.T(reason switch
    {
        DisconnectReason.InvalidTicket or DisconnectReason.TicketExpired => "Phiên đăng nhập đã hết hạn. Đăng nhập lại.",
        DisconnectReason.WrongServer => "Nhân vật này không thuộc máy chủ vừa chọn.",
        DisconnectReason.ProtocolMismatch => "Bản game đã cũ. Tải lại bản mới rồi vào lại.",
        DisconnectReason.AlreadyOnline =>
            "Tài khoản này đang chơi ở một thiết bị khác. Thiết bị đó vừa bị ngắt kết nối — hãy đăng nhập lại để vào game.",
        DisconnectReason.ServerFull => "Máy chủ đang đầy. Thử lại sau ít phút.",
        DisconnectReason.Kicked => "Bạn vừa bị quản trị viên ngắt kết nối.",
        DisconnectReason.Shutdown => "Máy chủ đang bảo trì. Thử lại sau ít phút.",
        DisconnectReason.UnknownCharacter => "Không tìm thấy nhân vật.",
        DisconnectReason.Banned => "Tài khoản này đã bị khoá. Liên hệ hỗ trợ nếu bạn cho là nhầm.",
        DisconnectReason.Idle => "Bạn đã đứng yên quá lâu nên bị ngắt kết nối.",
        DisconnectReason.LoggedInElsewhere => "Tài khoản của bạn vừa được đăng nhập ở một thiết bị khác nên phiên này bị ngắt.",
        _ => "Mất kết nối tới máy chủ.",
    });

    void Go(AppScreen screen, string? message = null) => (Screen, Message) = (screen, message ?? "");
}
