/*
 * Lets two players with the same weapon and suit fight in a stepped game and prints how many
 * seconds of game time pass until one is down to 1 health. Each tier gets a fresh game, in which
 * both players enter the farm at the tier's level and the mobs are removed. The weapons of a tier
 * then share that game, so Fight sets up gear, position and health anew each time.
 */
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;

namespace Bench;

/// <summary>How long a fight between two players in equal gear lasts. Wanted: 8 to 14 seconds.</summary>
internal static class Duels
{
    /// <summary>
    /// The suit is an ending that Equip puts behind the name of each piece of clothing, so "_01"
    /// turns Jacket into "jacket_01".
    /// </summary>
    private static readonly (uint level, string suit, string[] weapons)[] Tiers =
    [
        (8, "_01", ["pistol_1", "shotgun_1", "rifle_1", "golf_1", "toy_hammer_1"]),
        (15, "_02", ["pistol_2", "shotgun_2", "rifle_2", "knife_2", "crossbow_2"]),
        (25, "_03", ["pistol_3", "shotgun_3", "rifle_3", "axe_3", "sword_3", "crossbow_2_damage"]),
        (32, "_03_armor", ["pistol_3_damage", "shotgun_3_damage", "rifle_3_damage", "axe_3_damage", "sword_3_damage", "grenade_launcher"]),
    ];

    public static void Run()
    {
        foreach (var (level, suit, weapons) in Tiers)
        {
            using var game = new SteppedGame(RealWorld.Create);
            SteppedClient[] players = [game.AddPlayer("Wool"), game.AddPlayer("Felt")];
            foreach (var player in players)
            {
                player.SkipStory();
                player.EnterFarm(game, "farm_2_pvp", level);
            }

            var field = players[0].serverAgent!.space;
            // ToList takes a copy first, because destroying mobs while walking the living ones
            // would change what is being walked.
            game.Change(() => field.living.Where(mob => mob.playerComp is null).ToList().ForEach(mob => mob.Destroy()));
            foreach (var weapon in weapons)
                Console.WriteLine($"{weapon,-20} {Fight(game, players, weapon, suit):0.0} s");
        }
    }

    private static double Fight(SteppedGame game, SteppedClient[] players, string weapon, string suit)
    {
        game.Change(() =>
        {
            var place = players[0].serverAgent!.GetPosition();
            foreach (var player in players)
            {
                player.Equip(weapon, suit);
                player.serverAgent!.SetPlacement(place.x, place.y, 0).SetImmortalLowHp();
            }
        });
        game.Run(ms: 500);
        // Health is filled only after the new gear has had 500 ms to settle, and the clock is read
        // after that, so the preparation doesn't count.
        game.Change(() =>
        {
            foreach (var health in players.Select(player => player.serverAgent!.healthComp!))
                health.Set((int)health.max, health.max);
        });

        var startMs = game.timer.realtimeMs;
        // The fight is over at 1 health, not at 0.
        while (players.All(player => player.serverAgent!.healthComp!.val > 1))
        {
            foreach (var (i, player) in players.Index())
            {
                if (player.serverAgent!.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).isDischarged)
                    player.core.ops.Reload();
                else
                    player.core.ops.Attack(players[1 - i].serverAgent!.id);
            }

            // Orders are given every 100 ms, so the duration is only as fine as that step.
            game.Run(ms: 100);
        }

        return (game.timer.realtimeMs - startMs) / 1000.0;
    }
}
