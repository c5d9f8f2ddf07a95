using System.Security.Cryptography;
using System.Text;

namespace Zor.Shared;

/// <summary>Keeps a weak or published ticket secret out of the services' settings.</summary>
public static class TicketSecretRules
{
    public const int MinLength = 32;

    /// <summary>SHA-256 of the default secret of old sample settings, with which anybody could sign tickets.</summary>
    const string RetiredHash = "dab5ad8461806d9a96c90215a9877a38c8efbbe2b854d217ff5531816aeb41bc";

    /// <summary>What is wrong with a configured secret, or null.</summary>
    public static string? Problem(string? secret)
    {
        if (string.IsNullOrWhiteSpace(secret))
            return Loc.T("Thiếu Zor:TicketSecret. Đặt trong appsettings.Local.json (đã gitignore) hoặc ")
                + Loc.T("biến môi trường Zor__TicketSecret, và dùng ĐÚNG một chuỗi cho cả Auth Server ")
                + Loc.T("lẫn Game Server.");
        if (secret.Length < MinLength)
            return Loc.T("Zor:TicketSecret quá ngắn (") + secret.Length + Loc.T(" ký tự, cần ít nhất ") + MinLength
                + Loc.T("). Sinh một chuỗi ngẫu nhiên, ví dụ: openssl rand -hex 32");
        if (HashOf(secret) == RetiredHash)
            return Loc.T("Zor:TicketSecret đang là chuỗi mặc định CŨ của repo — chuỗi ấy đã công khai, ")
                + Loc.T("ai cũng ký được vé bằng nó. Sinh chuỗi mới: openssl rand -hex 32");
        return null;
    }

    public static string HashOf(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
