/*
 * Adds up the same two fields in three ways: over a plain array, over the space's group, and
 * through a ComponentSystem. The array holds the very component objects that the group leads to,
 * so the printed factors show the cost of reaching them, not of a different layout.
 */
using Ostrel;

namespace Bench;

/// <summary>Walks a group of 10,000 entities with two components. Wanted: within 6 times of a loop over an array of the same objects.</summary>
internal static class GroupWalk
{
    public static void Run()
    {
        var space = new BenchSpace(new BenchClock(), entities: 10_000);
        // The constructor gives each entity both components, so the group holds all 10,000.
        var group = space.GetGroup<PlaceComponent, SpeedComponent>();
        var array = group.Select(entity => (place: entity.placeComp!, speed: entity.speedComp!)).ToArray();
        var system = new SumSystem(space);
        var sum = 0L;

        var plain = Measure.Of(20, () =>
        {
            foreach (var (place, speed) in array)
                sum += place.x + speed.y;
        });
        var walk = Measure.Of(20, () =>
        {
            foreach (var entity in group)
                sum += entity.placeComp!.x + entity.speedComp!.y;
        });
        var pass = Measure.Of(20, system.Execute);

        Console.WriteLine($"array  {plain}");
        Console.WriteLine($"group  {walk}: {walk.us / plain.us:0.0} times the array");
        Console.WriteLine($"system {pass}: {pass.us / plain.us:0.0} times the array");
    }

    private sealed class SumSystem(BenchSpace space) : ComponentSystem<BenchSpace, BenchEntity, PlaceComponent, SpeedComponent>(space)
    {
        private long _sum;

        protected override EntityAction Execute(PlaceComponent place, SpeedComponent speed)
        {
            _sum += place.x + speed.y;
            // Keep leaves the entity as it is, so each pass meets the same number.
            return EntityAction.Keep;
        }
    }
}
