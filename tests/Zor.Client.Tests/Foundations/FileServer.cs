/*
 * Serves an in-memory table of files over HTTP and notes each request. The constructor finds a
 * port, starts the listener and sets off the Answer loop, which takes one request at a time until
 * Dispose closes the listener. Paths are compared as sent, query included.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Zor.Client.Tests;

/// <summary>A web server on loopback with files that a test changes, and a list of what was asked for.</summary>
sealed class FileServer : IDisposable
{
    readonly HttpListener _listener = new();

    public FileServer()
    {
        // Port 0 lets the system choose a free one. The probe has to let go of it before the
        // HttpListener can take it.
        using (var probe = new TcpListener(IPAddress.Loopback, 0))
        {
            probe.Start();
            Url = $"http://127.0.0.1:{((IPEndPoint)probe.LocalEndpoint).Port}/";
        }

        _listener.Prefixes.Add(Url);
        _listener.Start();
        // Not awaited: it runs beside the test and ends by itself when the listener closes.
        _ = Answer();
    }

    public string Url { get; }
    public Dictionary<string, byte[]> Files { get; } = [];
    public List<string> Requests { get; } = [];

    /// <summary>The status for what isn't there.</summary>
    public int Refusal { get; set; } = 404;

    /// <summary>
    /// The path needs its leading slash and its query, as in "/assets/manifest?platform=pc".
    /// </summary>
    public void Put(string path, string text) => Files[path] = Encoding.UTF8.GetBytes(text);

    /// <summary>What was asked for since the last call.</summary>
    public string[] TakeRequests()
    {
        string[] requests = [.. Requests];
        Requests.Clear();
        return requests;
    }

    public void Dispose() => _listener.Close();

    async Task Answer()
    {
        while (_listener.IsListening)
        {
            try
            {
                var context = await _listener.GetContextAsync();
                var path = context.Request.RawUrl!;
                // Noted before the answer goes out, so a client that has its answer finds the
                // request in the list.
                Requests.Add(path);
                var found = Files.TryGetValue(path, out var file);
                context.Response.StatusCode = found ? 200 : Refusal;
                context.Response.Close(file ?? [], willBlock: true);
            }
            catch (Exception fault) when (fault is HttpListenerException or ObjectDisposedException)
            {
                // Closing the listener makes the waiting call throw, which is the normal end of
                // the loop.
                return;
            }
        }
    }
}
