namespace Zor.Client;

/// <summary>The account service's complaints about user names and passwords, in words.</summary>
public static class AccountText
{
    /// <summary>Empty for any other code.</summary>
    public static string Describe(string? code) => code switch
    {
        "invalid_username_length" => Loc.T("Tên đăng nhập phải dài từ ") + AccountRules.MinUsernameLength + Loc.T(" tới ")
            + AccountRules.MaxUsernameLength + Loc.T(" ký tự."),
        "invalid_username_chars" => Loc.T("Tên đăng nhập chỉ gồm chữ không dấu, số và _ . -"),
        "password_too_short" => Loc.T("Mật khẩu phải dài ít nhất ") + AccountRules.MinPasswordLength + Loc.T(" ký tự."),
        "password_too_long" => Loc.T("Mật khẩu dài quá ") + AccountRules.MaxPasswordLength + Loc.T(" ký tự."),
        "missing_credentials" => Loc.T("Chưa nhập đủ tài khoản và mật khẩu."),
        _ => "",
    };
}
