namespace Ostrel.Net;

/// <summary>The server's end of one client's channel. Sending is refused while too much is on its way: try again later.</summary>
public interface IVeskNetPeer : IVeskNetChannel
{
    /// <summary>The account whose secret the client has shown to know.</summary>
    Guid user { get; }
}
