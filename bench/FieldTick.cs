/*
 * Times FieldSystem on a farm with growing numbers of mobs and a fixed group of opponents. Each
 * row gets its own Realm, which loads the game's data from the assets folder and serves as server,
 * clock and logger at once. The printed factor compares the cost per entity with that of the first
 * row, so it stays near 1.0 while the cost grows in proportion to the number.
 */
using Ostrel;
using Tarvex.Core;
using Tarvex.Core.Systems.Field;

namespace Bench;

/// <summary>One tick of a farm full of fighting mobs. Wanted: under 1 ms with 100 of them, and no growth with the square of their number.</summary>
internal static class FieldTick
{
    /// <summary>
    /// They are the same kind of mob as the enemies, only on the players' team, so that both sides
    /// find somebody to fight.
    /// </summary>
    private const int Fighters = 20;

    public static void Run()
    {
        var first = 0.0;
        foreach (var mobs in new[] { 10, 50, 100, 200, 400 })
        {
            var realm = new Realm();
            var field = realm.OpenFarm();
            AddMobs(field, mobs, Team.EnemyA);
            AddMobs(field, Fighters, Team.Player);
            var systems = new FieldSystem(field, realm, new ServerFieldContext());
            var tick = Measure.Of(10, () =>
            {
                realm.currentTick += 1;
                systems.Execute();
            });

            // Zero means that no row has been measured yet. If 30 entities take 90 us, first is 3.
            // A later row with 220 entities and 1320 us costs 6 for each and prints 2.0.
            first = first == 0 ? tick.us / (mobs + Fighters) : first;
            Console.WriteLine($"{mobs,3} mobs, {Fighters} fighters {tick}: {tick.us / (mobs + Fighters) / first:0.0} times the first row for each");
        }
    }

    private static void AddMobs(FieldSpace field, int count, Team team)
    {
        var info = field.refs.mobInfoSpace.FindByIdent("mob_pistol")!;
        // The seed is the count, so each run of the benchmark places the mobs alike. The width
        // bounds both axes, with 5 units kept free at the edge.
        var (random, size) = (new Random(count), (int)field.info.sizeComp!.w);
        for (var i = 0; i < count; i++)
        {
            var place = field.grid.FindClosestUnblocked(new FixedPoint(random.Next(5, size - 5), random.Next(5, size - 5)), NavGridLayer.Walk);
            // With this much health nobody dies during the measurement, so the number of entities
            // stays what the row says.
            field.CreateEnemy(info, new FixedPlacement(place, random.Next(360)), team)!.SetHealth(int.MaxValue, int.MaxValue);
        }
    }

    private sealed class Realm : IServerRealm, ITicking, IQzLogger
    {
        public Realm()
        {
            var folder = Path.Combine(AppContext.BaseDirectory, "assets");
            // The files load in the order that refs.txt gives, and Init follows when all are in.
            // Property initialisers run before this body, so refs already exists here.
            foreach (var file in File.ReadAllLines(Path.Combine(folder, "refs.txt")))
                refs.Load(File.ReadAllBytes(Path.Combine(folder, file)), this);
            refs.Init();
            refs.scriptRegistry.Load(File.ReadAllBytes(Path.Combine(folder, "scripts.bin")));
            script = new TarvexScript(refs, this);
        }

        public Tick currentTick { get; set; } = (Tick)1000;
        public TarvexRefsWorld refs { get; } = new();
        public TarvexScript script { get; }
        public TarvexEnviroment env => TarvexEnviroment.Production;
        public IQzLogger logger => this;

        public FieldSpace OpenFarm() => new LocationSpace(this, this).CreateEntity()
            .SetInfo(refs.locationInfoSpace.FindByIdent("farm_1")!.id)
            .SetPin(refs.pinInfoSpace.FindByIdent("farm_1")!.id, stage: 1)
            .EnsureFieldComp().space;

        public void Log(string message) { }
        /// <summary>
        /// Throwing stops the benchmark at the first error, so that no time is printed for a field
        /// that is broken.
        /// </summary>
        public void LogError(string message) => throw new InvalidOperationException(message);

        public IServerUser? GetUser(Guid guid) => null;
        IUser? IRealm.GetUser(Guid guid) => null;
        public IClan? GetClan(Guid guid) => null;
        public (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user) => default;
    }
}
