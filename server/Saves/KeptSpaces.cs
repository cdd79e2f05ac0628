namespace Tarvex.Server;

/// <summary>
/// Spaces as they are saved: each behind its wire id and its length, as its components are. So a build that knows other spaces, components
/// or fields can read them. What has not changed is not written anew.
/// </summary>
public sealed class KeptSpaces(params (int id, ITickingSpace space)[] spaces)
{
    private static readonly VeskWriteStream Writer = new(8192) { hasLengths = true };

    private readonly (byte[] bytes, Tick tick)[] _written = new (byte[], Tick)[spaces.Length];

    public ReadOnlySpan<(int id, ITickingSpace space)> all => spaces;

    public bool IsChangedSince(Tick tick)
    {
        foreach (var (_, space) in spaces)
        {
            if (space.changedTick >= tick)
                return true;
        }

        return false;
    }

    public void WriteTo(VeskWriteStream stream)
    {
        for (var i = 0; i < spaces.Length; i++)
        {
            var (id, space) = spaces[i];
            if (_written[i].bytes is null || space.changedTick >= _written[i].tick)
            {
                // Also if the last change was in the tick of the last save: more may have changed after that.
                Writer.Reset();
                Writer.WriteSpace(space);
                _written[i] = (Writer.span.ToArray(), space.currentTick);
            }

            stream.WriteLEB((uint)id);
            stream.WriteVarBytes(_written[i].bytes);
        }

        stream.WriteLEB(0);
    }

    public void ReadFrom(VeskReadStream stream)
    {
        while (stream.ReadLEB() is var id and not 0)
        {
            var bytes = stream.ReadVarBytes();
            foreach (var (known, space) in spaces)
            {
                if (known == id)
                    space.ReadFrom(new VeskReadStream(bytes) { hasLengths = true });
            }
        }
    }
}
