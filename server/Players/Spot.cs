namespace Tarvex.Server;

/// <summary>
/// Where a player stands. Locations don't outlive the server, but players who come back stand there again, and groups meet in one place.
/// </summary>
/// <param name="pin">0 on the map.</param>
/// <param name="room">The location's own id.</param>
public readonly record struct Spot(uint pin, byte stage, FixedPoint at, Guid room)
{
    public static Spot Of(ServerUser user)
    {
        var (field, agent) = user.realm.GetCurrentFieldSpace(user.entity);
        return field?.location is { pinComp: { } pin } location && agent?.placementComp is { } placement
            ? new Spot(pin.id, pin.stage, new FixedPoint(placement.x, placement.y), location.guidComp?.val ?? Guid.Empty)
            : default;
    }

    public static Spot ReadFrom(VeskReadStream stream, bool hasRoom = true) => new(
        stream.ReadLEB(), stream.ReadU8(), new FixedPoint(stream.ReadFixed(), stream.ReadFixed()), hasRoom ? stream.ReadGuid() : Guid.Empty);

    public void WriteTo(VeskWriteStream stream)
    {
        stream.WriteLEB(pin);
        stream.WriteU8(stage);
        stream.WriteFixed(at.x);
        stream.WriteFixed(at.y);
        stream.WriteGuid(room);
    }
}
