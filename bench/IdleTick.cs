/*
 * Times a tree of 100 systems over one space and compares it with 100 bare loops over an array of
 * the same entities. The factor shows what the systems add to merely looking at each place.
 */
using Ostrel;

namespace Bench;

/// <summary>One tick of 100 systems over a space of 1,000 entities in which nothing happens. Wanted: nothing allocated.</summary>
internal static class IdleTick
{
    public static void Run()
    {
        var clock = new BenchClock();
        var space = new BenchSpace(clock, entities: 1000);
        var tree = new CompoundSystem();
        for (var i = 0; i < 100; i++)
            tree.Add(new IdleSystem(space));
        // Startup runs once, after the last system is added and before the first Execute.
        tree.Startup();

        var entities = space.ToArray();
        var plain = Measure.Of(1, () =>
        {
            for (var i = 0; i < 100; i++)
            {
                foreach (var entity in entities)
                    _ = entity.placeComp!.x > int.MaxValue - 1;
            }
        });
        var tick = Measure.Of(1, () =>
        {
            clock.currentTick += 1;
            tree.Execute();
        });

        Console.WriteLine($"loops {plain}");
        Console.WriteLine($"tick  {tick}: {tick.us / plain.us:0.0} times the loops");
    }

    private sealed class IdleSystem(BenchSpace space) : ComponentSystem<BenchSpace, BenchEntity, PlaceComponent>(space)
    {
        /// <summary>
        /// Places start with x from 1 to 1000 and nothing changes them, so the answer is Keep each
        /// time and no entity is dropped.
        /// </summary>
        protected override EntityAction Execute(BenchEntity entity, PlaceComponent place) =>
            place.x == int.MaxValue ? EntityAction.DropEntity : EntityAction.Keep;
    }
}
