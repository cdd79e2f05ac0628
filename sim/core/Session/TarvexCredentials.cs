using System.Net;

namespace Tarvex.Core;

/// <summary>Who plays, and on which game server. Refers to the caller's secret and does not copy it.</summary>
public readonly struct TarvexCredentials(Guid guid, VeskSpan auth, IPEndPoint endPoint)
{
    public static readonly TarvexCredentials Standalone = new(Guid.Empty, VeskSpan.empty, new IPEndPoint(IPAddress.Broadcast, 0));

    public readonly Guid guid = guid;
    public readonly VeskSpan auth = auth;
    public readonly IPEndPoint endPoint = endPoint;

    /// <summary>For logs, so the secret stays out.</summary>
    public override string ToString() => $"{guid.ToZBase32()}|***|{endPoint.Address}|{endPoint.Port}";
}
