/*
 * Stages scenes for the gallery in the real arena, with agents that are put into the field by
 * hand. Open enters the farm and gives a Cast to the scene, which adds agents, then calls Begin to
 * show the arena and run a timed script. The script only sets components such as activity,
 * reference and damage; the arena's systems pick them up and drive the views, so the scene tests
 * the same path as the game.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;
using Vessel.Scene;

namespace Game;

/// <summary>
/// Agents that show what they can do, on the farm. Nobody is hurt: there are no rules here. With its fifteen agents it is also what must run
/// well without a graphics card.
/// </summary>
internal static class FightSheet
{

    [GalleryEntry("arena_fight")]
    private static void ShowFight(GalleryStage stage) => Open(stage, 1.3f, cast =>
    {
        var golfer = cast.AddMob("mob_d1_normal_golf1", 24, 43.5f, 135);
        var big = cast.AddMob("mob_big_bat", 26.5f, 41, 90);
        var small = cast.AddMob("mob_bat", 21, 43, 200);
        var victim = cast.AddMob("mob_d1_easy_fist0", 24.5f, 38.8f, 90);
        var otto = cast.AddPlayer("shotgun_2", 2, 20.5f, 38.5f, -90);
        // The grenade must be among the equipment here, or the throw below would have nothing in
        // the hand.
        var grenadier = cast.AddPlayer("pistol_1", 1, 18.5f, 41, -90, "impact_grenade");
        cast.AddPlayer("bat_0", 1, 19, 43.5f, 0).SetStats(0, 0, 1);
        cast.AddPlayer("pistol_2", 2, 17.5f, 38, -60);
        var rifleman = cast.AddPlayer("rifle_3", 2, 22.5f, 36, -30);
        FieldEntity[] crowd =
        [
            cast.AddMob("mob_bat", 27.5f, 44, 120), cast.AddMob("mob_d1_normal_golf1", 22, 46.5f, 160), cast.AddMob("mob_d1_easy_fist0", 25, 46, 150),
            cast.AddMob("mob_big_bat", 29, 39, 80), cast.AddMob("mob_d1_easy_fist0", 27, 37.5f, 70),
        ];
        cast.Begin(async () =>
        {
            // Blows start at 0.7 seconds and the victim falls at 0.85, both within the 1.3 given
            // to Open. It gets up at about 2.85.
            await Time.Delay(0.7f);
            cast.Act(cast.me, ActivityType.Attack, golfer);
            cast.Act(golfer, ActivityType.Attack, cast.me);
            cast.Act(small, ActivityType.Attack, cast.me);
            cast.Act(big, ActivityType.EmoteJoy);
            // Animator_Throw ignores the event unless an aim is set, so it is set together with
            // the activity.
            cast.Act(grenadier, ActivityType.ThrowGrenade).SetAimTarget(23, 42);
            cast.Act(otto, ActivityType.Attack, victim);
            cast.Act(rifleman, ActivityType.Attack, crowd[^1]);
            foreach (var felted in crowd)
                cast.Act(felted, ActivityType.Attack, rifleman);
            await Time.Delay(0.15f);
            // Must precede the death: PlayDeath looks in the damage for the attacker, here otto,
            // and takes the push from his last shown attack.
            victim.EnsureDamageComp().Add(new Damage(otto.id, 20, 0, default));
            cast.Act(victim, ActivityType.Death);
            // Leaves the damage in place for a frame, so that the systems can see it along with
            // the death.
            await Time.NextFrame();
            victim.RemoveDamageComp();
            await Time.Delay(2);
            // Move is no kind of death, so ArenaRagdollActualizeSystem takes the victim out of its
            // ragdoll.
            cast.Act(victim, ActivityType.Move);
        });
    });

    /// <summary>Behind a tree and behind a house.</summary>
    [GalleryEntry("arena_hidden_tree", 46.2f, 9.5f), GalleryEntry("arena_hidden_house", 16.5f, 19.6f)]
    private static void ShowHidden(GalleryStage stage, float x, float y) => GalleryGame.Open(stage, game =>
    {
        // Moves the player to the spot given in the gallery entry before the scene is shown.
        HudSheet.EnterFarm(game).players.First().SetPlacement((Fixed)x, (Fixed)y, 0);
        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, new ArenaScenePresenter(game.core, game.flow));
    });

    private static void Open(GalleryStage stage, float seconds, Action<Cast> play) => GalleryGame.Open(stage, game =>
    {
        stage.shotSeconds = seconds;
        // EnterFarm runs before the constructor of Cast, which needs the player's location to find
        // me.
        play(new Cast(game, HudSheet.EnterFarm(game)));
    });

    /// <summary>
    /// Adds and directs the agents of one scene. It writes to the field and does not touch the
    /// views.
    /// </summary>
    private sealed class Cast(GalleryGame game, FieldSpace field)
    {
        private readonly TarvexRefsWorld _refs = (TarvexRefsWorld)game.core.refs;

        public FieldEntity me { get; } = (FieldEntity)field[game.core.world.me.location!.agentId]!;

        public void Begin(Func<Task> play)
        {
            // Call this after the first agents are added. The script is started without being
            // awaited, so Begin returns while it still runs.
            game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, new ArenaScenePresenter(game.core, game.flow));
            play().Forget();
        }

        public FieldEntity AddMob(string kind, float x, float y, int r)
        {
            // The kind must exist and have a weapon; a misspelt name fails on the next lines and
            // not here.
            var info = _refs.mobInfoSpace.FindByIdent(kind)!;
            var mob = Add(x, y, r).SetMob(info.id).SetEnemy(Team.EnemyA).SetHealth(25, 70);
            Equip(mob, _refs.itemInfo[info.weaponComp!.id]!.ident!.name);
            return mob;
        }

        /// <summary>
        /// The tier sets both look and clothes: 2 gives jacket_02, hat_02 and bag_2. The names put
        /// a 0 before it, so it should have one digit.
        /// </summary>
        public FieldEntity AddPlayer(string weapon, int tier, float x, float y, int r, string grenade = "")
        {
            var player = Add(x, y, r).SetMob(1).SetEnemy(Team.Player).SetPlayer(Guid.NewGuid()).SetPresence(PlayerStatus.Active).SetHealth(80, 100)
                .SetLook((Gender)(tier % 2), (byte)tier, (byte)tier, 1, (byte)tier);
            Equip(player, weapon, "", "", grenade, $"jacket_0{tier}", $"pants_0{tier}", $"boots_0{tier}", $"hat_0{tier}", $"bag_{tier}");
            return player;
        }

        public FieldEntity Act(FieldEntity who, ActivityType type, FieldEntity? target = null)
        {
            // Set before the activity, as ArenaActivitySystem reads the target from the reference
            // when it shows the activity. Without a target an earlier reference stays.
            if (target is not null)
                who.SetReference(target.id);
            // The current tick marks a new start, which ApplyActivity needs in order to show the
            // same type again.
            return who.SetActivity(type, who.currentTick, 0);
        }

        /// <summary>
        /// Agents begin in Move, so that the first Act is a change of activity.
        /// </summary>
        private FieldEntity Add(float x, float y, int r) =>
            field.CreateEntity().SetPlacement((Fixed)x, (Fixed)y, r).SetActivity(ActivityType.Move, default, 0);

        private void Equip(FieldEntity who, params string[] items)
        {
            var slots = who.EnsureEquipmentComp().container;
            // The container gets its full number of slots before Fill puts items into it.
            slots.SetSize(EquipmentSlot.Count);
            HudSheet.Fill(game, slots, [.. items.Select(item => (item, 1u))]);
        }
    }
}
