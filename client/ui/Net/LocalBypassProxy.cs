using System.Net;

namespace TarvexLib;

/// <summary>No proxy leads back to this machine, where the game's own server is. For all else, it is as the machine is set up.</summary>
public sealed class LocalBypassProxy(IWebProxy present) : IWebProxy
{
    public ICredentials? Credentials
    {
        get => present.Credentials;
        set => present.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => present.GetProxy(destination);
    public bool IsBypassed(Uri host) => host.IsLoopback || present.IsBypassed(host);
}
