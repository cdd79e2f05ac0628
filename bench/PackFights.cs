using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;

namespace Bench;

/// <summary>
/// What a pack of three costs whoever has the power that the map asks for, as a share of the health: alone, with a charm of rank 5, and with
/// a grenade. Wanted: nearly half everywhere, and a fifth less with each of these.
/// </summary>
internal static class PackFights
{
    private const int Rounds = 4;
    private const int PackSize = 3;

    private static readonly Fixed PackRadius = 5;
    private static readonly string[] Weapons = ["pistol", "shotgun", "rifle"];
    private static readonly string[] Helps =
        ["", "charm_speed_increase_5", "charm_enemy_speed_decrease_5", "charm_reflect_5", "slow_down_grenade"];

    // By place: the level, what follows the weapon's name, and what follows those of the clothes.
    private static readonly (string pin, uint level, string weapon, string? suit)[] Visits =
    [
        ("farm_1", 5, "_1", null), ("farm_2", 7, "_1", "_01"), ("farm_3", 14, "_2", "_02"), ("farm_4", 22, "_3", "_03"),
        ("farm_8", 30, "_3_damage", "_03_armor"),
    ];

    public static void Run()
    {
        foreach (var help in Helps)
        {
            var costs = Visits.Select(visit => Weapons.Average(weapon => Measure(visit.pin, visit.level, weapon + visit.weapon, visit.suit, help)));
            Console.WriteLine($"{(help == "" ? "alone" : help),-30} {string.Join(", ", Visits.Zip(costs, (visit, cost) => $"{visit.pin} {cost:P0}"))}");
        }
    }

    private static double Measure(string pin, uint level, string weapon, string? suit, string help)
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        player.EnterFarm(game, pin, level);
        var (agent, field) = (player.serverAgent!, player.serverAgent!.space);
        var mobs = field.living.Where(mob => mob.playerComp is null).ToList();
        var packs = FindPacks(field, mobs);
        game.Change(() => mobs.ForEach(mob => mob.Destroy()));

        var costs = new List<double>();
        var fighter = new Fighter(player);
        for (var round = 0; round < Rounds; round++)
        {
            foreach (var pack in packs)
            {
                var middle = pack.Aggregate(FixedPoint.zero, (sum, mob) => sum + mob.place.pos) / PackSize;
                game.Change(() =>
                {
                    player.Equip(weapon, suit, help);
                    var start = FindStart(field, middle);
                    agent.SetPlacement(start.x, start.y, 0);
                });
                game.Run(ms: 1000);
                game.Change(() => fighter.enemies = [.. pack.Select(mob => field.CreateEnemy(mob.info, mob.place, Team.EnemyA)!)]);
                game.Run(ms: 200);
                player.core.ops.UseCharm();
                costs.Add(Fight(game, fighter, agent));
            }
        }

        return costs.Average();
    }

    /// <summary>Health comes back at once, so that what is lost can be more than there is.</summary>
    private static double Fight(SteppedGame game, Fighter fighter, FieldEntity agent)
    {
        const int maxTicks = 1200;
        var (lost, health) = (0, agent.healthComp!);
        for (var tick = 0; tick < maxTicks && fighter.enemies.Count > 0; tick++)
        {
            fighter.Act();
            game.Run(ms: 100);
            lost += (int)health.max - health.val;
            if (health.val < health.max)
                game.Change(() => health.Set((int)health.max, health.max));
        }

        game.Change(() => fighter.enemies.ForEach(mob => mob.Destroy()));
        return lost / (double)health.max;
    }

    /// <summary>Where mobs stand together, with three of those who live in the place.</summary>
    private static List<List<(MobInfoEntity info, FixedPlacement place)>> FindPacks(FieldSpace field, List<FieldEntity> mobs)
    {
        var random = new Random(1);
        var infos = mobs.Select(mob => field.refs.mobInfoSpace.GetEntity(mob.mobComp!.id)!).ToList();
        var common = infos.Where(info => info is { lootComp: not null, grenadeComp: null }).ToList();
        var places = infos.Zip(mobs).Where(mob => common.Contains(mob.First)).Select(mob => mob.Second.placementComp!.GetPlacement()).ToList();
        var packs = new List<List<(MobInfoEntity, FixedPlacement)>>();
        while (places.Count > 0)
        {
            var together = places.Where(place => place.pos.DistanceTo(places[0].pos) < PackRadius).Take(PackSize).ToList();
            places.RemoveAll(place => place.pos.DistanceTo(together[0].pos) < PackRadius);
            if (together.Count == 1)
                continue;

            while (together.Count < PackSize)
                together.Add(new FixedPlacement(field.grid.FindClosestUnblocked(together[0].pos + FixedPoint.one, NavGridLayer.Walk), 0));
            packs.Add([.. together.Select(place => (common[random.Next(common.Count)], place))]);
        }

        return packs;
    }

    /// <summary>Where the player begins: some way off, with nothing between there and the pack.</summary>
    private static FixedPoint FindStart(FieldSpace field, FixedPoint middle)
    {
        for (var distance = 10; distance > 5; distance--)
        {
            for (var angle = 0; angle < 360; angle += 30)
            {
                var place = middle + FixedPoint.Rotation(angle) * distance;
                if (Fighter.IsInside(field, place) && field.grid.Raycast(middle, place, NavGridLayer.Walk).isOk)
                    return place;
            }
        }

        return field.grid.FindClosestUnblocked(middle, NavGridLayer.Walk);
    }
}
