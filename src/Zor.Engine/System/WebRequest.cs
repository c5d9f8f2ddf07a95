using System.Net;
using System.Text;

namespace Zor.Engine;

/// <summary>One HTTP request that runs by itself and is polled by a routine. A status of 400 or more is a failure with its body kept.</summary>
public sealed class WebRequest : IDisposable
{
    /// <summary>What a service says fits well into it; files name their own size.</summary>
    const long MostBytes = 8 << 20;

    sealed record Answer(int Status, byte[] Bytes, string Error);

    static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(2),
        Proxy = new OutsideProxy(HttpClient.DefaultProxy),
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    readonly CancellationTokenSource _stop = new();
    readonly Task<Answer> _task;

    /// <param name="seconds">Time-out over the whole transfer.</param>
    /// <param name="mostBytes">A longer answer is a failure, and no more than this is ever kept of it.</param>
    public WebRequest(string method, string url, double seconds, byte[]? body = null, string? contentType = null, long mostBytes = MostBytes, params (string Name, string Value)[] headers)
    {
        var token = _stop.Token;
        _stop.CancelAfter(TimeSpan.FromSeconds(seconds));
        _task = Task.Run(() => Send(method, url, body, contentType, mostBytes, headers, token));
    }

    public static WebRequest Get(string url, double seconds, long mostBytes = MostBytes) => new("GET", url, seconds, mostBytes: mostBytes);

    public bool Done => _task.IsCompleted;
    public bool Ok => Done && _task.Result is { Error: "" };
    /// <summary>HTTP status, 0 when no answer came.</summary>
    public int Status => Done ? _task.Result.Status : 0;
    /// <summary>The body as UTF-8 without byte-order mark.</summary>
    public string Text
    {
        get
        {
            ReadOnlySpan<byte> bytes = Bytes;
            return Encoding.UTF8.GetString(bytes.StartsWith(Encoding.UTF8.Preamble) ? bytes[3..] : bytes);
        }
    }
    public byte[] Bytes => Done ? _task.Result.Bytes : [];
    public string Error => Done ? _task.Result.Error : "";

    /// <summary>Aborts it when it still runs. The results of a finished one stay.</summary>
    public void Dispose()
    {
        if (!Done) _stop.Cancel();
    }

    static async Task<Answer> Send(string method, string url, byte[]? body, string? contentType, long mostBytes, (string Name, string Value)[] headers, CancellationToken token)
    {
        try
        {
            using var request = new HttpRequestMessage(new HttpMethod(method), url);
            if (body != null)
            {
                request.Content = new ByteArrayContent(body);
                if (contentType != null) request.Content.Headers.TryAddWithoutValidation("Content-Type", contentType);
            }

            foreach (var (name, value) in headers) request.Headers.TryAddWithoutValidation(name, value);
            using var response = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, token).ConfigureAwait(false);
            await response.Content.LoadIntoBufferAsync(mostBytes, token).ConfigureAwait(false);
            var bytes = await response.Content.ReadAsByteArrayAsync(token).ConfigureAwait(false);
            var status = (int)response.StatusCode;
            return new Answer(status, bytes, status < 400 ? "" : $"HTTP {status} {response.ReasonPhrase}".TrimEnd());
        }
        catch (OperationCanceledException)
        {
            return new Answer(0, [], "The request took too long");
        }
        catch (Exception e)
        {
            // Address and answer come from outside: whatever is wrong with them, whoever asked gets an answer.
            return new Answer(0, [], e.InnerException is { } inner ? $"{e.Message} {inner.Message}" : e.Message);
        }
    }
}
