namespace Ostrel.Net;

public enum VeskNetChannelStatus
{
    Connecting,
    Online,
    Closed,
}

/// <summary>One connection between a client and the game server. It carries whole messages, in order.</summary>
public interface IVeskNetChannel
{
    VeskNetChannelStatus status { get; }

    /// <summary>False when the channel cannot take the message: it is not online, or too much is on its way already.</summary>
    bool TrySend(VeskSpan message);

    /// <summary>Copies the next message to the start of the buffer, which must hold the longest one.</summary>
    bool TryRecv(VeskSpan buffer, out int written);

    void Close();

    /// <summary>Silence does not end the channel before this time.</summary>
    long holdTs { get; }

    /// <summary>When something last came from the other end, or when the channel began.</summary>
    long lastRecvMs { get; }

    /// <summary>0 where nobody measures it.</summary>
    float roundTripTimeMs { get; }
    float jitter { get; }
}

public static class VeskNetExtensions
{
    public static bool IsClosed(this IVeskNetChannel channel) => channel.status == VeskNetChannelStatus.Closed;
}
