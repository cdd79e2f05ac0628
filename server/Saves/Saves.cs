namespace Tarvex.Server;

/// <summary>The numbers stand in the file.</summary>
public enum SaveKind
{
    User = 1,
    Home = 2,
    Lot = 3,
    Scores = 4,
    Clan = 5,
    Offers = 6,
    Spot = 7,
}

/// <summary>States by kind and id.</summary>
public sealed class Saves(Database database)
{
    public VeskSpan? Read(SaveKind kind, Guid id)
    {
        var states = database.Query(
            "SELECT state FROM saves WHERE kind = $1 AND id = $2", row => row.GetFieldValue<byte[]>(0), (int)kind, id.ToByteArray());
        return states is [var state] ? new VeskSpan(state) : default(VeskSpan?);
    }

    /// <summary>Each state of the kind by itself. One that cannot be read is left out, and keeps nobody from playing.</summary>
    public void ReadEach(SaveKind kind, Action<VeskSpan> read)
    {
        foreach (var state in database.Query("SELECT state FROM saves WHERE kind = $1", row => row.GetFieldValue<byte[]>(0), (int)kind))
        {
            try
            {
                read(state);
            }
            catch (Exception e)
            {
                database.logger.LogException(e, $"A save of kind {kind} cannot be read, and is left out");
            }
        }
    }

    public void Write(SaveKind kind, Guid id, VeskSpan state) => database.Execute(
        "INSERT INTO saves (kind, id, state) VALUES ($1, $2, $3) ON CONFLICT (kind, id) DO UPDATE SET state = excluded.state",
        (int)kind, id.ToByteArray(), state.ToArray());

    public void Remove(SaveKind kind, Guid id) =>
        database.Execute("DELETE FROM saves WHERE kind = $1 AND id = $2", (int)kind, id.ToByteArray());

    /// <summary>
    /// Writes what belongs to one moment: all of it or nothing. A thing that went from one player to another must never be with both.
    /// </summary>
    public void WriteTogether(Action write) => database.Write(write);
}
