/*
 * Gives the benchmarks a space to work on, whose constructor fills it with entities that carry a
 * place and a speed, both made of three integers. Time stands still unless a benchmark raises the
 * clock's currentTick. Values go in through Set, which marks the component as changed, and
 * ReadFrom uses Set too.
 */
using Ostrel;

namespace Bench;

internal sealed class BenchClock : ITicking
{
    public Tick currentTick { get; set; } = (Tick)1;
}

/// <summary>A space of things that stand somewhere and move.</summary>
internal sealed class BenchSpace : TickingSpace<BenchSpace, BenchEntity>
{
    public BenchSpace(ITicking clock, int entities = 0) : base(clock, size: 40, capacity: 256)
    {
        // BenchEntity asks for its components by these same ids, 1 and 2, so both places must
        // change together.
        RegisterComponent<PlaceComponent>(1, "place");
        RegisterComponent<SpeedComponent>(2, "speed");
        for (var i = 1; i <= entities; i++)
        {
            var entity = CreateEntity();
            // The values depend on i alone, so two spaces of equal size start out equal: for i = 8
            // the place is (8, -8, 90) and the speed (1, 3, 0).
            entity.EnsureComponent<PlaceComponent>().Set(i, -i, 90);
            entity.EnsureComponent<SpeedComponent>().Set(i % 7, i % 5, 0);
        }
    }

    protected override BenchEntity NewEntity() => new(this);
}

internal sealed class BenchEntity(BenchSpace space) : TickingSpace<BenchSpace, BenchEntity>.Entity(space)
{
    public PlaceComponent? placeComp => GetComponent<PlaceComponent>(1);
    public SpeedComponent? speedComp => GetComponent<SpeedComponent>(2);
}

internal sealed class PlaceComponent : VectorComponent;

internal sealed class SpeedComponent : VectorComponent;

internal abstract class VectorComponent : TickingComponent<BenchEntity>, IVeskSerializable
{
    public int x;
    public int y;
    public int r;

    public void Set(int newX, int newY, int newR)
    {
        (x, y, r) = (newX, newY, newR);
        MarkChanged();
    }

    public void WriteTo(IVeskStructuredWriteStream stream) => throw new NotSupportedException();

    public void WriteTo(VeskWriteStream stream)
    {
        stream.WriteILEB(x);
        stream.WriteILEB(y);
        stream.WriteILEB(r);
    }

    /// <summary>
    /// C# evaluates arguments from left to right, so the three reads follow the order x, y, r of
    /// WriteTo.
    /// </summary>
    public void ReadFrom(VeskReadStream stream) => Set(stream.ReadILEB(), stream.ReadILEB(), stream.ReadILEB());

    protected override void Reset() => (x, y, r) = (0, 0, 0);
}
