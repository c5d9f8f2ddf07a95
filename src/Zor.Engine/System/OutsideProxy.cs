using System.Net;

namespace Zor.Engine;

/// <summary>The system's proxy, but never for this machine's own services: no proxy reaches the realm that the game brings along.</summary>
sealed class OutsideProxy(IWebProxy system) : IWebProxy
{
    public ICredentials? Credentials
    {
        get => system.Credentials;
        set => system.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => system.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || system.IsBypassed(host);
}
