namespace TarvexLib;

/// <summary>Every HTTP request of the game, and its own files by their address.</summary>
public interface ITarvexNetwork
{
    Task<byte[]> Get(string uri);

    /// <summary>
    /// For the binary services. What a refusal means is in the kind of <see cref="TarvexException"/>; a conflict is an answer.
    /// </summary>
    Task<byte[]> Post(string uri, byte[] body);

    Task<byte[]> Post(string uri, string json);
}
