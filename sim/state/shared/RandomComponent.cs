namespace Tarvex.Core;

/// <summary>A random stream whose state is replicated, so that the client draws the numbers that the server will draw.</summary>
public abstract class RandomComponent<TEntity> : TickingComponent<TEntity>, IQzRandom, ITickSyncable
    where TEntity : class, ITickChangeableEntity
{
    public uint seed { get; private set; }

    public int Sample()
    {
        // The step never leaves 0: a stream that nobody seeded would let every chance come true.
        if (seed == 0)
            seed = (uint)QzRandom.global.Range(1, int.MaxValue - 1);

        seed = QzXorShiftRandom.NextSample(seed);
        MarkChanged();
        return (int)(seed % int.MaxValue);
    }

    public void Set(uint newSeed)
    {
        seed = newSeed;
        MarkChanged();
    }

    public bool Validate(ITickSyncable comp) => seed == ((RandomComponent<TEntity>)comp).seed;

    public void CopyFrom(ITickSyncable comp)
    {
        var other = (RandomComponent<TEntity>)comp;
        seed = other.seed;
        changedTick = other.changedTick;
    }

    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        stream.BeginDict();
        stream.WriteField("seed", seed);
        stream.End();
    }

    public void WriteTo(VeskWriteStream stream) => stream.WriteU32(seed);
    public void ReadFrom(VeskReadStream stream) => Set(stream.ReadU32());

    protected override void Reset() => seed = 0;
}
