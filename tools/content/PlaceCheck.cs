/*
 * Fills the locations of each pin's stages in a realm without players, and notes what a player
 * could not get to there. Run hands Check one location at a time; Check builds it, and Flood
 * spreads over the grid from the entrances and returns the cells reached. Interactable things are
 * then tried with CanUse, which casts rays from those cells, while mobs and patrol points only
 * have to stand on one of them. The realm and the set of mistakes already told are shared by these
 * calls, and a location is destroyed before the next is made.
 */
using Tarvex.Core;
using Tarvex.Core.Systems.Field;

namespace Tarvex.Content;

/// <summary>Fills each place as the server does, and walks from its entrances to all that players can use there.</summary>
public sealed class PlaceCheck(TarvexRefsWorld refs, Mistakes mistakes)
{
    private const int MostRooms = 9;

    // The last steps lead straight to the thing, from no farther away than this.
    private static readonly Fixed LastSteps = 3;

    private readonly CheckRealm _realm = new(refs);

    // Clans find the same as others in most places: once is enough.
    private readonly HashSet<(string, string)> _told = [];

    public void Run()
    {
        foreach (var pin in refs.pinInfoSpace)
        {
            // An absent stage is passed over but still counted, so a pin with only its first and
            // third plan is checked as stages 1 and 3.
            foreach (var (stage, plan) in new StageInfoComponent<PinInfoEntity>?[] { pin.stage1Comp, pin.stage2Comp, pin.stage3Comp }.Index())
            {
                foreach (var location in plan?.fields ?? [])
                    Check(pin, (byte)(stage + 1), plan!, location);
            }
        }
    }

    private void Check(PinInfoEntity pin, byte stage, StageInfoComponent<PinInfoEntity> plan, uint locationId)
    {
        var location = _realm.locationSpace.CreateEntity().SetInfo(locationId).SetPin(pin.id, stage);
        var space = location.EnsureFieldComp().space;
        space.Fill(plan, _realm, MostRooms);
        // Flood reads the grid of this space, so filling it and starting its obstacles both have
        // to come first.
        new ObstacleSystem(space).Startup();

        var spawns = space.info.spawnInfoSubspaceComp!.space;
        var reached = Flood(space, spawns.GetEntrancePoints().Select(point => point.placementComp!.GetPlacement().pos));
        var things = space.entities.Where(entity => entity.interactableComp is not null).ToList();
        foreach (var thing in things)
        {
            if (!CanUse(space.grid, reached, thing))
                Add($"{Describe(thing)} cannot be reached");
            // A distance of zero or less means that the two touch or overlap. Where several do,
            // the first in the list is named.
            if (things.Find(other => other != thing && thing.DistanceTo(other, FieldExtensions.GetDistanceContext.Interact) <= Fixed.Zero) is { } other)
                Add($"{Describe(thing)} stands in {Describe(other)}");
        }

        foreach (var mob in space.entities.Where(entity => entity.mobComp is not null && !reached.Contains(space.grid.ToGridPoint(entity.GetPosition()))))
            Add($"{mob.identComp?.name} at {mob.GetPosition()} cannot get away");
        // Spawns can share points, hence Distinct. An id in a path has to be a row of the same
        // spawn table, and that row needs a placement.
        foreach (var point in spawns.entities.SelectMany(spawn => spawn.patrolPathComp?.points ?? []).Distinct().Select(id => spawns.GetEntity(id)!))
        {
            if (!reached.Contains(space.grid.ToGridPoint(point.placementComp!.GetPlacement().pos)))
                Add($"nobody gets to {point.identComp?.name}");
        }

        location.Destroy();

        void Add(string mistake)
        {
            var place = $"location {space.info.identComp?.name}";
            // The text holds the position, so a thing at the same spot in several stages is told
            // once, and told again where it stands elsewhere.
            if (_told.Add((place, mistake)))
                mistakes.Add(place, mistake);
        }
    }

    private static string Describe(FieldEntity thing) => $"{thing.identComp?.name ?? thing.interactableComp!.interaction.ToString()} at {thing.GetPosition()}";

    /// <summary>All cells to which one can walk.</summary>
    private static HashSet<QzIntPoint> Flood(FieldSpace space, IEnumerable<FixedPoint> entrances)
    {
        // Entrance cells count as reached without a look at whether they are blocked.
        var reached = entrances.Select(space.grid.ToGridPoint).ToHashSet();
        var open = new Queue<QzIntPoint>(reached);
        while (open.TryDequeue(out var cell))
        {
            for (var i = 0; i < 9; i++)
            {
                // Runs through the 3 by 3 block around the cell: i = 5 gives (1, 0), i = 6 gives
                // (-1, 1). The middle, i = 4, is the cell itself, which is in the set already.
                var next = cell + new QzIntPoint(i % 3 - 1, i / 3 - 1);
                // Add is false for a cell seen before, so none is queued twice. The queue runs dry
                // only if blocked cells close the area in.
                if (!space.grid.IsGridBlocked(next, NavGridLayer.Walk) && reached.Add(next))
                    open.Enqueue(next);
            }
        }

        return reached;
    }

    /// <summary>Whether there is a place from which one sees the thing, and gets near enough by going straight towards it.</summary>
    private static bool CanUse(NavGrid grid, HashSet<QzIntPoint> reached, FieldEntity thing)
    {
        // The thickness is added because distances below are measured to the middle of the thing,
        // not to its edge.
        var (at, reach) = (thing.GetPosition(), TarvexRefsWorld.InteractionDistanceClient + thing.GetThickness(FieldExtensions.GetDistanceContext.Interact));
        var far = new FixedPoint(reach + LastSteps, reach + LastSteps);
        var (min, max) = (grid.ToGridPoint(at - far), grid.ToGridPoint(at + far));
        for (var y = min.y; y <= max.y; y++)
        {
            for (var x = min.x; x <= max.x; x++)
            {
                if (!reached.Contains(new QzIntPoint(x, y)))
                    continue;

                var from = grid.ToFixedPoint(new QzIntPoint(x, y));
                // The walk may stop short of the thing, as long as it stops within reach; the look
                // has to get through. The second ray is cast only where the first was good enough.
                if (grid.Raycast(from, at, NavGridLayer.Walk).pos.DistanceTo(at) < reach && grid.Raycast(from, at, NavGridLayer.Look).isOk)
                    return true;
            }
        }

        return false;
    }

    /// <summary>A server without players.</summary>
    private sealed class CheckRealm : IServerRealm
    {
        public CheckRealm(TarvexRefsWorld refs)
        {
            this.refs = refs;
            script = new TarvexScript(refs, logger);
            // Comes last because it hands out this realm, which has its refs and script by now.
            locationSpace = new LocationSpace(new SimpleTicker(), this);
        }

        public TarvexRefsWorld refs { get; }
        public TarvexEnviroment env => TarvexEnviroment.Production;
        public TarvexScript script { get; }
        public IQzLogger logger { get; } = new StrictLogger();
        public LocationSpace locationSpace { get; }

        /// <summary>
        /// The lookups from here on find nobody, so whatever fills a place must do without users,
        /// clans and agents.
        /// </summary>
        public IServerUser? GetUser(Guid guid) => null;
        IUser? IRealm.GetUser(Guid guid) => null;
        public IClan? GetClan(Guid guid) => null;
        public (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user) => default;
    }
}
