/*
 * Checks that players can get to the things in the game's real locations, using the server's data
 * and navigation grid without a rendered scene. Open builds a location, ObstacleSystem enters its
 * obstacles into the grid, and WalkTo sends an agent to a thing from many sides. The steps come
 * from Walk, which drives the client's approach code and applies the moves it asks for. Ways that
 * fail are gathered in _stuck, so one run can report many of them. Obstacles have to be in the
 * grid before anybody walks.
 */
using Game.Art.Locations;
using Game.Art.Props;
using Ostrel;
using Tarvex.Core;
using Tarvex.Core.Systems.Field;
using Tarvex.Server;
using Tarvex.Testing;

namespace Game.Tests.arena;

/// <summary>A player who walks up to a thing must get near enough to touch it, or would try for ever.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class ReachTests : IDisposable
{
    private const uint MostRooms = 9;
    /// <summary>
    /// Enough for the short ways that WalkTo tries; a long way needs its own limit.
    /// </summary>
    private const int MostTicks = 100;

    /// <summary>
    /// How far an agent moves in one tick when the client asks for a direction of length 1.
    /// </summary>
    private static readonly Fixed Step = Fixed.FromRaw(35);

    private readonly SteppedGame _game = new(RealWorld.Create);
    /// <summary>
    /// Buffer that CanLeave hands to the navigation on each call, so its content holds just until
    /// the next one.
    /// </summary>
    private readonly List<FixedPoint> _path = [];
    /// <summary>
    /// Filled by WalkTo and by the furniture test. A test that wants failures there to count must
    /// assert that it is empty.
    /// </summary>
    private readonly List<string> _stuck = [];

    private ServerRealm realm => _game.server.realm;

    public void Dispose() => _game.Dispose();

    /// <summary>From all sides, or from one at least if it is furniture.</summary>
    [Test]
    public void WhatStandsInTheWayCanBeTouched()
    {
        var place = new FixedPoint(Fixed.FromRaw(1007), Fixed.FromRaw(1013));
        foreach (var prefab in realm.refs.prefabInfoSpace)
        {
            if (prefab is not { thicknessComp: { } thickness, spawnInfoSubspaceComp.space.entities: var parts })
                continue;

            // A grid of its own for each prefab, so that no other thing can stop the rays.
            var grid = new NavGrid(20, 20, rStep: 4, gap: Fixed.FromRaw(20));
            foreach (var part in parts)
                grid.FillObstacle(new NavGridObstacle(new FixedPlacement(place, 0).Transform(part.placementComp!.GetPlacement()),
                    new FixedPoint(part.obstacleComp!.rx, part.obstacleComp.ry), part.obstacleComp.shape, part.obstacleComp.mask));

            // Sends 36 rays from 6 away towards the middle and measures how far from it they stop.
            // If that is more than the thickness, a player is held off before touching. With stops
            // between 0.8 and 1.3, furniture is judged by 0.8 and anything else by 1.3.
            var stops = Around(place, 6).Select(from => (float)grid.Raycast(from, place, NavGridLayer.Walk).pos.DistanceTo(place));
            var farthest = parts.Any(part => part.dynamicComp is not null) ? stops.Min() : stops.Max();
            Assert.That(farthest, Is.LessThanOrEqualTo((float)thickness.radius), prefab.identInfoComp!.name);
        }
    }

    /// <summary>What looks solid without a prefab, as the counters in town do, has its obstacle from its row in the location.</summary>
    [Test]
    public void NobodyStandsInACounter()
    {
        foreach (var info in realm.refs.locationInfoSpace)
        {
            var grid = Open(info, rooms: 1).grid;
            // The plans lie in X and Z, while the field calls the same ground x and y, so Z
            // becomes y.
            foreach (var (ident, place, _, _) in LocationPlans.Get(info.prefabComp!.name).placed.Where(thing => PropModels.Names.Contains(thing.ident)))
                Assert.That(grid.IsGridBlocked(grid.ToGridPoint(new FixedPoint((Fixed)place.X, (Fixed)place.Z)), NavGridLayer.Walk), ident);
        }
    }

    [Test]
    public void WhereverTheHandLightsUpThePlayerGetsThere()
    {
        foreach (var info in realm.refs.locationInfoSpace)
        {
            var field = Open(info, info.identComp!.name == "home" ? MostRooms : ClanHouse.RoomCount);
            var obstacles = new ObstacleSystem(field);
            obstacles.Startup();
            // Tries the location at every tier of its buildings. Each pass enters the obstacles
            // again, since Improve has changed the buildings, and the loop ends when none has a
            // next tier. With one building of a single tier and another of three, there are three
            // passes.
            do
            {
                obstacles.Execute();
                // Copied to a list because WalkTo adds an agent to the field and removes it again.
                foreach (var thing in field.entities.Where(thing => thing.interactableComp is not null).ToList())
                    WalkTo(thing);
            }
            while (Improve(field));
        }

        Assert.That(_stuck, Is.Empty);
    }

    [Test]
    public void WhoComesToACounterLooksAtItAndStopsBesideTheSeller()
    {
        // The least distance allowed between a stop and the middle of a townsperson.
        const float shoulders = 0.6f;
        // The greatest turn, to either side, that may be left between the way one looks on
        // stopping and the counter.
        const int aside = 20;

        var field = Open(realm.refs.locationInfoSpace.FindByIdent("city")!, rooms: 1);
        new ObstacleSystem(field).Startup();
        var people = Pegtowners.All.Select(person => (person.name, place: new FixedPoint((Fixed)person.place.X, (Fixed)person.place.Z))).ToList();
        foreach (var thing in field.entities.Where(thing => thing.interactableComp is not null).ToList())
        {
            // A start every 2 degrees gives 180 directions on each of the four rings, fine enough
            // to find a narrow spot beside a seller.
            var stops = WalkTo(thing, degrees: 2);
            Assert.That(stops.Where(stop => people.Any(person => (float)stop.place.DistanceTo(person.place) < shoulders)), Is.Empty, thing.identComp?.name);
            Assert.That(stops.Where(stop => Fixed.Abs(stop.turn) > aside), Is.Empty, thing.identComp?.name);
        }
    }

    /// <summary>Each of these ways leads through the corner of something that fills only a half of its cell.</summary>
    [TestCase("task03_farm1", 3.00f, 24.36f, 29.31f, 34.42f)]
    [TestCase("event_d1_solo_killboss", 9.64f, 21.24f, 36.94f, 36.71f)]
    [TestCase("event_d3_solo_killboss", 38.88f, 15.12f, 10.79f, 26.61f)]
    public void NobodyStopsAtACornerOnALongWay(string place, float x, float y, float toX, float toY)
    {
        var field = Open(realm.refs.locationInfoSpace.FindByIdent(place)!, rooms: 1);
        new ObstacleSystem(field).Startup();
        var goal = new FixedPoint((Fixed)toX, (Fixed)toY);
        // The last two numbers of a case need not be exact: they pick the interactable thing
        // nearest to them.
        var thing = field.entities.Where(thing => thing.interactableComp is not null).MinBy(thing => (float)thing.GetPosition().DistanceTo(goal))!;
        var agent = field.CreateEntity().SetMob(TarvexRefsWorld.PlayerMobId).SetPlacement((Fixed)x, (Fixed)y, 0);
        var walk = new Walk(new ArenaWorld(field, agent, new ReactiveSystem()), TestOps.Create());
        // The way is far longer than those WalkTo tries, so the usual 100 ticks are raised to
        // 1000. On failure the message tells where the agent got caught.
        Assert.That(walk.Reaches(thing, mostTicks: 1000), Is.True, $"{agent.GetPosition()}");
    }

    /// <summary>The target stands in a corner behind the wall, where no path leads.</summary>
    [TestCase(64.50f, 16.30f, 64.38f, 15.22f)]
    [TestCase(61.74f, 11.63f, 62.51f, 11.70f)]
    [TestCase(64.27f, 14.63f, 64.25f, 15.76f)]
    public void NobodyGoesToAndFroAtTheBarnsWall(float x, float y, float targetX, float targetY)
    {
        var field = Open(realm.refs.locationInfoSpace.FindByIdent("farm_1")!, rooms: 1);
        new ObstacleSystem(field).Startup();
        // The target has a team, health and a thickness, so the mob below has something to be set
        // against.
        var target = Add(targetX, targetY).SetEnemy(Team.Player).SetHealth(1, 1).SetThickness(Fixed.FromRaw(40));
        var player = Add(x, y);
        // The mob starts on the very spot of the player, so both the client's walking and the
        // server's chasing are tried from there.
        var mob = field.CreateEnemy(realm.refs.mobInfoSpace.FindByIdent("mob_d1_hard_fist0")!, player.placementComp!.GetPlacement(), Team.EnemyA)!;
        mob.SetAgro(target);
        var (walk, agro) = (new Walk(new ArenaWorld(field, player, new ReactiveSystem()), TestOps.Create()), new AgroSystem(field, realm));
        var places = new List<(FixedPoint, FixedPoint)>();
        for (var tick = 0; tick < 60; tick++)
        {
            // The smallest distance there is keeps the player trying to get closer, which is what
            // could make it swing between two cells.
            walk.StepTo(target, Fixed.Epsilon);
            agro.Execute();
            places.Add((player.GetPosition(), mob.GetPosition()));
        }

        // The first 40 ticks are for getting as near as possible. In the last 20 neither may move:
        // one that steps between two cells would already give two different pairs.
        Assert.That(places.TakeLast(20).Distinct().Count(), Is.EqualTo(1), string.Join(' ', places));

        FieldEntity Add(float x, float y) =>
            field.CreateEntity().SetMob(TarvexRefsWorld.PlayerMobId).SetPlacement((Fixed)x, (Fixed)y, 0).SetActivity(ActivityType.Move, Tick.Zero, 0);
    }

    [Test]
    public void NoBenchShutsAnythingOrAnybodyIn()
    {
        const int homes = 30;

        // A fixed seed, so that a failure comes back with the same homes on the next run.
        var random = new Random(7);
        var furniture = realm.refs.buildingInfoSpace.entities.Where(row => row.insideComp is not null).ToList();
        for (var home = 0; home < homes; home++)
        {
            // The upper bound of Next is exclusive, so this gives 1 to 9 rooms.
            var rooms = (uint)random.Next(1, (int)MostRooms + 1);
            var field = Open(realm.refs.locationInfoSpace.FindByIdent("home")!, rooms);
            // Many of the 400 tries find their cell taken or not allowed and are passed over,
            // which leaves a home packed as the rules permit.
            for (var i = 0; i < 400; i++)
            {
                var (x, y, piece) = ((uint)random.Next(20), (uint)random.Next(20), furniture[random.Next(furniture.Count)]);
                if (field.CanPlaceBuilding(x, y, rooms, piece, null) == CanPlaceBuildingResult.Ok)
                    field.CreateBuilding(piece, x, y, random.Next(4) * 90);
            }

            // Comes after the furnishing, so that the pieces are among the obstacles.
            new ObstacleSystem(field).Startup();
            foreach (var piece in field.entities.Where(thing => thing.buildingComp is not null).ToList())
                WalkTo(piece);
            for (var cell = 0u; cell < 400; cell++)
            {
                // Numbers the 20 by 20 cells row by row: cell 47 is x 7, y 2.
                var (x, y) = (cell % 20, cell / 20);
                // Looks just at cells of rooms that are open and have no building on them. A cell
                // without a room tier, or with tier 0, is left out.
                if (realm.refs.homeGridHelper.GetCellInfo(x, y).roomTier is > 0 and var room && room <= rooms && field.GetBuilding(x, y) is null
                    && !CanLeave(field, HomeGridHelper.FromHomeGridToWorld(x, y)))
                    _stuck.Add($"who stands in cell {x}, {y}");
            }
        }

        Assert.That(_stuck, Is.Empty);
    }

    /// <summary>A place as players find it.</summary>
    private FieldSpace Open(LocationInfoEntity info, uint rooms)
    {
        // The field is filled from a pin, so the first pin whose first stage lists the location is
        // taken. A location without one ends the test with an exception.
        var pin = realm.refs.pinInfoSpace.entities.First(pin => pin.stage1Comp?.fields.Contains(info.id) == true);
        var field = realm.locationSpace.CreateEntity().SetInfo(info.id).SetPin(pin.id, 1).EnsureFieldComp().space;
        field.Fill(pin.stage1Comp!, realm, rooms);
        return field;
    }

    /// <summary>Gives each building its next tier, if there is one.</summary>
    private static bool Improve(FieldSpace field)
    {
        var improved = 0;
        foreach (var building in field.entities.Where(thing => thing.buildingComp is not null).ToList())
        {
            if (building.buildingComp!.GetCurrentAndNextInfos().next is not { } next)
                continue;

            // Prefab and building components are ensured again after the new id is set, since they
            // depend on which building it is.
            building.SetBuilding(next.id).EnsurePrefabComponents().EnsureBuildingComponents();
            improved++;
        }

        return improved > 0;
    }

    /// <summary>From all around, wherever one can stand and sees the thing.</summary>
    /// <param name="degrees">How far apart the ways begin.</param>
    /// <returns>Where those stop who were not near enough at once, and by how much they would have to turn to face the thing.</returns>
    private List<(FixedPoint place, Fixed turn)> WalkTo(FieldEntity thing, int degrees = 10)
    {
        // A walk that fails still adds its last place if the agent moved at all.
        var stops = new List<(FixedPoint, Fixed)>();
        var (field, at, size) = (thing.space, thing.GetPosition(), (float)thing.GetThickness(FieldExtensions.GetDistanceContext.Interact));
        var agent = field.CreateEntity().SetMob(TarvexRefsWorld.PlayerMobId).SetPlacement(0, 0, 0);
        var walk = new Walk(new ArenaWorld(field, agent, new ReactiveSystem()), TestOps.Create());
        // Four rings around the thing, measured from its edge: with a size of 0.5 they lie at 0.9,
        // 1.9, 2.9 and 3.9. A start counts if the thing can be seen from it and the entrance
        // reached, so places behind walls are not held against the thing.
        var starts = new[] { 0.4f, 1.4f, 2.4f, 3.4f }.SelectMany(far => Around(at, size + far, degrees))
            .Where(from => field.grid.Raycast(from, at, NavGridLayer.Look).isOk && CanLeave(field, from)).ToList();
        foreach (var from in starts)
        {
            agent.SetPlacement(from.x, from.y, 0);
            // Reaches does not move an agent that is near enough already, so the comparison with
            // the start below leaves such agents out of the stops.
            if (!walk.Reaches(thing))
                _stuck.Add($"{Describe()} from {from}, only to {agent.GetPosition()}");
            if (agent.GetPosition() != from)
                stops.Add((agent.GetPosition(), agent.Locate(thing).angle));
        }

        // Without this, a thing that is wholly shut in would pass, as no walk could fail.
        if (starts.Count == 0)
            _stuck.Add($"{Describe()} from anywhere");
        // The agent must not stay behind in a field where further things are tried.
        agent.Destroy();
        return stops;

        string Describe() => $"{field.info.identComp!.name}: to {thing.identComp?.name ?? thing.DeducePrefab()?.identInfoComp!.name} at {at}";
    }

    /// <summary>
    /// Starts on the x axis and stops before 360, so no point comes twice: 10 degrees give 36
    /// points. At distance 2, angle 90 gives an offset of (0, 2). A step of 0 would never end.
    /// </summary>
    private static IEnumerable<FixedPoint> Around(FixedPoint place, float distance, int degrees = 10)
    {
        for (var angle = 0; angle < 360; angle += degrees)
        {
            var (sin, cos) = Math.SinCos(angle * Math.PI / 180);
            yield return place + new FixedPoint((Fixed)(distance * cos), (Fixed)(distance * sin));
        }
    }

    /// <summary>
    /// True if a way leads from here to the location's first entrance. A blocked cell is refused
    /// before any search.
    /// </summary>
    private bool CanLeave(FieldSpace field, FixedPoint from)
    {
        if (field.grid.IsGridBlocked(field.grid.ToGridPoint(from), NavGridLayer.Walk))
            return false;

        var entrance = field.info.spawnInfoSubspaceComp!.space.GetEntrancePoints().First().placementComp!.GetPlacement().pos;
        field.grid.Navigate(from, entrance, NavGridLayer.Walk, _path, steps: 100_000);
        // The path has to end exactly at the entrance; one that is empty or ends elsewhere means
        // no way out.
        return _path is [.., var end] && end == entrance;
    }

    /// <summary>The client's own way of walking up to something.</summary>
    private sealed class Walk(ArenaWorld world, (ITarvexOps ops, TestOps log) server)
        : ApproachIntentSystem<IntentActionComponent>(new IntentSpace().CreateEntity(), world, server.ops)
    {
        /// <summary>
        /// Measures before each step, so who is near enough at the start returns true without
        /// moving.
        /// </summary>
        public bool Reaches(FieldEntity thing, int mostTicks = MostTicks)
        {
            for (var tick = 0; tick < mostTicks; tick++)
            {
                if (_world.myAgent.DistanceTo(thing, FieldExtensions.GetDistanceContext.Interact) <= TarvexRefsWorld.InteractionDistanceClient)
                    return true;

                StepTo(thing, TarvexRefsWorld.InteractionDistanceClient + thing.GetThickness(FieldExtensions.GetDistanceContext.Interact));
            }

            return false;
        }

        public void StepTo(FieldEntity thing, Fixed distance)
        {
            // Emptied first, so that what is read below was asked for in this tick.
            server.log.calls.Clear();
            MoveTowards(thing, distance);
            var me = (FieldEntity)_world.myAgent;
            // Moves just when exactly one call was made and it begins with two Fixed values, the
            // direction. No call means standing still. The direction (1, 0) moves the agent one
            // Step along x, with the grid deciding what is in the way.
            if (server.log.calls is [(_, [Fixed x, Fixed y, ..])])
                me.MoveAlong(new FixedPoint(x, y) * Step, me.space.grid);
        }

        /// <summary>
        /// Reaches and StepTo drive the movement directly, so nothing is decided here.
        /// </summary>
        protected override IntentAction Execute(IntentActionComponent component) => Keep;
    }
}
