namespace Tarvex.Core;

/// <summary>
/// All that a player can ask of the server: a call for each line of input.schema, and those written here, which do more than hand their
/// arguments on. A call without a result is a command; a task is completed by the server's answer, and always ends: what cannot be
/// answered any more counts as refused.
/// </summary>
public partial interface ITarvexOps
{
    ITarvexAdminOps admin { get; }

    void SendEvent(ClientEvent id);
    Task<IReadOnlyList<ILocationInfo>> GetLocations(uint pinId, uint stage);
}
