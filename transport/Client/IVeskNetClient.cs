using System.Net;

namespace Ostrel.Net;

/// <summary>The way to the game server: at most one channel is open at a time.</summary>
public interface IVeskNetClient
{
    /// <summary>Closes the current channel and opens one to the server. The secret is copied.</summary>
    IVeskNetChannel Connect(Guid user, VeskSpan secret, EndPoint endPoint, VeskNetPolicy policy);

    /// <summary>Closes the local UDP socket. Logins from now on use this port; with 0 the system chooses one for each.</summary>
    void Start(int port);

    /// <summary>Runs early in each frame: clock, reading, silence.</summary>
    ISystem recvSystem { get; }

    /// <summary>Runs last in each frame.</summary>
    ISystem sendSystem { get; }
}
