namespace Zor.Engine;

/// <summary>One HTTP request that runs by itself and is polled by a routine. A status of 400 or more is a failure with its body kept.</summary>
public sealed class WebRequest : IDisposable
{
    /// <param name="seconds">Time-out over the whole transfer.</param>
    public WebRequest(string method, string url, double seconds, byte[]? body = null, string? contentType = null, params (string Name, string Value)[] headers)
        => throw new NotImplementedException();

    public static WebRequest Get(string url, double seconds) => new("GET", url, seconds);

    public bool Done => throw new NotImplementedException();
    public bool Ok => throw new NotImplementedException();
    /// <summary>HTTP status, 0 when no answer came.</summary>
    public int Status => throw new NotImplementedException();
    /// <summary>The body as UTF-8 without byte-order mark.</summary>
    public string Text => throw new NotImplementedException();
    public byte[] Bytes => throw new NotImplementedException();
    public string Error => throw new NotImplementedException();
    public void Dispose() => throw new NotImplementedException();
}
