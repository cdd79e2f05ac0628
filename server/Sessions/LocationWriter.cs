namespace Tarvex.Server;

/// <summary>Writes locations into state packets: what one has changed in a tick only once, however many players are there.</summary>
public sealed class LocationWriter(LocationSpace space)
{
    private readonly Dictionary<uint, VeskWriteStream> _changes = [];
    private Tick _tick;

    /// <summary>Writes what leads a client from the location it knows to the one it is in. Returns the one it knows then.</summary>
    public uint Write(VeskWriteStream stream, uint locationId, uint knownId, int room)
    {
        var location = space.GetEntity(locationId);
        if (location is null)
        {
            if (knownId != 0)
                WriteEmpty(stream);
            return 0;
        }

        if (locationId == knownId)
        {
            if (location.IsChanged())
                stream.WriteBytes(GetChanges(location));
            return knownId;
        }

        var start = stream.buffer.length;
        stream.WriteILEB(-StateSpaceId.Location);
        stream.WriteILEB((int)locationId);
        stream.WriteEntity(location);
        stream.WriteLEB(0);
        if (stream.buffer.length - start <= room)
            return locationId;

        // Left to the next packet, which has nothing else to carry.
        stream.buffer.length = start;
        WriteEmpty(stream);
        return 0;
    }

    private static void WriteEmpty(VeskWriteStream stream)
    {
        stream.WriteILEB(-StateSpaceId.Location);
        stream.WriteLEB(0);
    }

    private VeskSpan GetChanges(LocationEntity location)
    {
        if (_tick != space.currentTick)
        {
            _tick = space.currentTick;
            foreach (var written in _changes.Values)
                written.Reset();
        }

        if (!_changes.TryGetValue(location.id, out var changes))
            _changes.Add(location.id, changes = new VeskWriteStream(4096));

        if (changes.span.length == 0)
        {
            changes.WriteILEB(StateSpaceId.Location);
            changes.WriteILEB((int)location.id);
            changes.WriteDelta(space, location);
            changes.WriteLEB(0);
        }

        return changes.span;
    }
}
