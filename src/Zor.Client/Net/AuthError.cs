namespace Zor.Client;

/// <summary>Why an account-service call failed: the HTTP status (0 without an answer), the service's code, a detail for the log.</summary>
public sealed class AuthError(long status, string? code, string? detail)
{
    public long Status { get; } = status;
    public string Code { get; } = code ?? "";
    public string Detail { get; } = detail ?? "";

    public bool Unreachable => Status == 0;

    public bool Is(string code) => Code == code;

    public override string ToString() => $"{Status} {Code} {Detail}";
}
