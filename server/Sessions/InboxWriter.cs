namespace Tarvex.Server;

/// <summary>Writes a player's inbox into state packets. It may be longer than a message: what finds no room follows in the next ones.</summary>
public sealed class InboxWriter(InboxSpace space)
{
    private const int MaxEntryLength = 64;

    // Small, since whatever else happens reaches the player only behind it.
    private const int MaxLength = 8192;

    /// <summary>What the client has yet to hear of, the latest on top: the player may be waiting for that.</summary>
    private readonly Stack<uint> _untold = [];
    private bool _hasBegun;

    /// <param name="isFree">False while earlier packets still wait: then only what has changed in this tick is added to them.</param>
    public void Write(VeskWriteStream stream, int room, bool isFree)
    {
        var waiting = isFree ? 0 : _untold.Count;
        NoteChanges();
        var end = stream.buffer.length + Math.Min(room, MaxLength) - MaxEntryLength;
        if (_untold.Count == waiting || stream.buffer.length >= end)
            return;

        stream.WriteILEB(StateSpaceId.Inbox);
        while (_untold.Count > waiting && stream.buffer.length < end)
            Write(stream, _untold.Pop());
        stream.WriteLEB(0);
    }

    private void NoteChanges()
    {
        if (!_hasBegun)
        {
            _hasBegun = true;
            foreach (var entry in space)
                _untold.Push(entry.id);
        }
        else if (space.IsChanged())
        {
            foreach (var id in space.changedEntityIds)
                _untold.Push(id);
        }
    }

    private void Write(VeskWriteStream stream, uint id)
    {
        // The client may know an earlier state of it.
        stream.WriteILEB(-(int)id);
        if (space.GetEntity(id) is not { } entry)
            return;

        stream.WriteILEB((int)id);
        stream.WriteEntity(entry);
    }
}
