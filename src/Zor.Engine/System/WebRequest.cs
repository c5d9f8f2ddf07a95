using System.Net;
using System.Text;

namespace Zor.Engine;

/// <summary>One HTTP request that runs by itself and is polled by a routine. A status of 400 or more is a failure with its body kept.</summary>
public sealed class WebRequest : IDisposable
{
    /// <summary>What a service says fits well into it; packs name their own size.</summary>
    const long MostBytes = 8 << 20;

    const string Silence = "Nothing arrived for too long";

    sealed record Answer(int Status, byte[] Bytes, string Error);

    static readonly HttpClient Texts = Connect(DecompressionMethods.All), Packs = Connect(DecompressionMethods.None);

    readonly CancellationTokenSource _stop = new();
    readonly TimeSpan _patience;
    readonly Task<Answer> _task;

    /// <param name="seconds">It is given up when nothing arrives for so long.</param>
    /// <param name="mostBytes">A longer answer is a failure, and no more than this is ever kept of it.</param>
    public WebRequest(string method, string url, double seconds, byte[]? body = null, string? contentType = null, long mostBytes = MostBytes, params (string Name, string Value)[] headers)
        : this(Texts, method, url, seconds, body, contentType, mostBytes, headers)
    {
    }

    WebRequest(HttpClient client, string method, string url, double seconds, byte[]? body, string? contentType, long mostBytes, (string Name, string Value)[] headers)
    {
        _patience = TimeSpan.FromSeconds(seconds);
        _stop.CancelAfter(_patience);
        _task = Task.Run(() => Send(client, method, url, body, contentType, mostBytes, headers));
    }

    public static WebRequest Get(string url, double seconds, long mostBytes = MostBytes) => new("GET", url, seconds, mostBytes: mostBytes);

    /// <summary>Fetches a file that is packed already, byte for byte: unpacked on the way, a short answer could fill the memory.</summary>
    public static WebRequest GetPack(string url, double seconds, long size) => new(Packs, "GET", url, seconds, null, null, size, []);

    public bool Done => _task.IsCompleted;
    public bool Ok => Done && _task.Result is { Error: "" };
    /// <summary>The line may still stand, but nothing came over it any more.</summary>
    public bool WentSilent => Error == Silence;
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

    static HttpClient Connect(DecompressionMethods unpacked) => new(new SocketsHttpHandler
    {
        AutomaticDecompression = unpacked,
        PooledConnectionLifetime = TimeSpan.FromMinutes(2),
        Proxy = new OutsideProxy(HttpClient.DefaultProxy),
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    async Task<Answer> Send(HttpClient client, string method, string url, byte[]? body, string? contentType, long mostBytes, (string Name, string Value)[] headers)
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
            using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, _stop.Token).ConfigureAwait(false);
            var status = (int)response.StatusCode;
            if (await Receive(response.Content, mostBytes).ConfigureAwait(false) is not { } bytes)
                return new Answer(status, [], $"The answer is longer than {mostBytes} bytes");
            return new Answer(status, bytes, status < 400 ? "" : $"HTTP {status} {response.ReasonPhrase}".TrimEnd());
        }
        catch (OperationCanceledException)
        {
            return new Answer(0, [], Silence);
        }
        catch (Exception e)
        {
            // Address and answer come from outside: whatever is wrong with them, whoever asked gets an answer.
            return new Answer(0, [], e.InnerException is { } inner ? $"{e.Message} {inner.Message}" : e.Message);
        }
    }

    /// <summary>Null when it is too long. A slow line may take its time, as long as something arrives.</summary>
    async Task<byte[]?> Receive(HttpContent content, long mostBytes)
    {
        var told = content.Headers.ContentLength ?? 0;
        if (told > mostBytes) return null;
        var body = new MemoryStream((int)told);
        var piece = new byte[1 << 16];
        using var stream = await content.ReadAsStreamAsync(_stop.Token).ConfigureAwait(false);
        for (int read; (read = await stream.ReadAsync(piece, _stop.Token).ConfigureAwait(false)) > 0; body.Write(piece, 0, read))
        {
            _stop.CancelAfter(_patience);
            if (body.Length + read > mostBytes) return null;
        }

        return body.Length == body.Capacity ? body.GetBuffer() : body.ToArray();
    }
}
