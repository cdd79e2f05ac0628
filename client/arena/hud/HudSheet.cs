/*
 * Sets up still pictures of the arena for the gallery. Each entry opens a gallery game, lets Enter
 * place the player in a location with gear, tasks and an agent, adds what its picture needs, and
 * then shows the arena scene. State of the world is written before ShowScene, while anything that
 * touches presenters or views of the scene comes after it. Enter works on location id 1
 * throughout, and entries that need the same location elsewhere must use that id too.
 */
using System.Numerics;
using Game.Art;
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

/// <summary>The HUD in the middle of a fight that stands still.</summary>
internal static class HudSheet
{
    /// <summary>
    /// Id of the one task that Enter leaves active and tracked, with a progress count of 8, after
    /// completing all the others.
    /// </summary>
    private const uint Hunt = 32;

    /// <summary>
    /// The position of an entry is the equipment slot it goes to, because Fill writes by index;
    /// inserting or dropping an entry shifts everything behind it.
    /// </summary>
    private static readonly (string item, uint count)[] Worn =
    [
        ("pistol_2", 1), ("medkit", 3), ("golf_1", 1), ("impact_grenade", 4), ("jacket_02", 1), ("pants_02", 1), ("boots_02", 1), ("", 0), ("bag_2", 1),
        ("charm_speed_increase_2", 1),
    ];

    [GalleryEntry("hud")]
    private static void ShowFight(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        var field = EnterFarm(game);
        var enemy = field.CreateEntity().SetMob(14).SetEnemy(Team.EnemyA).SetPlacement(25, 43, 200)
            .SetHealth(25, 70).SetActivity(ActivityType.Move, default, 0);
        field.players.First().SetAttackTarget(enemy.id).SetBorder(default).SetActivity(ActivityType.Aim, default, 0).SetAimTarget(24, 43);
        var jacket = game.me.equipmentComp!.slots[EquipmentSlot.Jacket];
        // Overrides the two thirds of durability that Fill gave the jacket, so it has to come
        // after EnterFarm.
        jacket.Set(jacket.stack.WithDurability(1));
        field.CreateEntity().SetChest(1).SetPlacement(21, 40, 0).SetInteractable(Interaction.Chest);

        var scene = new ArenaScenePresenter(game.core, game.flow);
        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, scene);
        scene.hud.emotePanel.OnToogleClicked();
        // The button is driven as a player would do it: execute, press, then drag without closing,
        // so the picture catches the grenade in the middle of being aimed.
        scene.hud.grenadeButton.Execute();
        scene.hud.grenadeButton.OnPointerDown();
        scene.hud.grenadeButton.OnDrag(new Vector2(-20, 60), isClosing: false);
    });

    [GalleryEntry("madness")]
    private static void ShowMadness(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        var field = EnterFarm(game);
        var charm = ((TarvexRefsWorld)game.core.refs).itemInfoSpace.FindByIdent("charm_reflect_2")!.id;
        field.players.First().SetCharmEffect(charm, (Tick)1000);
        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, new ArenaScenePresenter(game.core, game.flow));
    });

    /// <summary>
    /// Three pictures from one setup, told apart by the activity. Wait and FakeDeath make
    /// ArenaCanvasesControllerPresenter hide the HUD canvas, while Move does not, so the match
    /// canvas can be seen with and without it.
    /// </summary>
    [GalleryEntry("hud_match", ActivityType.Move), GalleryEntry("hud_match_start", ActivityType.Wait), GalleryEntry("hud_match_flat", ActivityType.FakeDeath)]
    private static void ShowMatch(GalleryStage stage, ActivityType activity) => GalleryGame.Open(stage, game =>
    {
        var field = Enter(game, "arena_tier_1");
        var server = ((TarvexWorld)game.core.world).serverWorld;
        server.myUser.SetLocation(1, field.players.First().id);
        // The match lives on the server's side of the world, in a location with the same id 1 that
        // the player is put into on the line above.
        var location = server.locationSpace.EnsureEntity(1);
        location.EnsureMatchComp().Fill(1, (Tick)2000, ["Bobbin", "Thimble", "Mira", "Velcro", "Moth"]);
        // Five values for the five names filled in above; keep both lists equally long.
        location.EnsureMatchPointsComp().val.AddRange([120, 455, 280, 390, 5]);
        game.me.SetMatch(1, default);
        field.players.First().SetPlacement(26, 27, 45).SetActivity(activity, default, 0).SetActivityDuration(100);
        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, new ArenaScenePresenter(game.core, game.flow));
    });

    /// <summary>Where one puts the name down, and reads those of the winners.</summary>
    [GalleryEntry("hud_lobby")]
    private static void ShowLobby(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        Enter(game, "arena").players.First().SetPlacement(21, 27, 0);
        var chat = (ChatContent)game.flow.chat.locContent;
        chat.PushMsg(new ChatMessage(Tick.Zero, "", Lang.Tr(Terms.UiChatEnteredLoc, "Bruno".Bold()), ChatDecor.Simple, MessageSender.System));
        chat.PushMsg(new ChatMessage(Tick.Zero, "Лена", "Кто видел мой носок? Левый, пахнет лавандой.", ChatDecor.Simple, MessageSender.Default));
        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, new ArenaScenePresenter(game.core, game.flow));
        // These views exist only once the scene is shown, so the lookup and the texts set by hand
        // must follow ShowScene.
        var system = stage.root.GetBelow<SystemInfoView>()!;
        (system.rttLabel.text, system.fpsLabel.text) = ("23ms", "60fps");
        system.sceneObject.SetActive(true);
        var winners = stage.root.GetBelow<ArenaTopLeadeboardsView>()!;
        winners.SetLabels($"{Lang.Tr(Terms.ArenaLeaderbordsWinners)}\nBruno\nЛена\nZoë");
        winners.SetVisible(true);
    });

    /// <summary>What people say at the edges of the picture, and in the middle.</summary>
    [GalleryEntry("speech")]
    private static void ShowSpeech(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        EnterFarm(game);
        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, new ArenaScenePresenter(game.core, game.flow));
        // Offsets from a point close to the player's place at 22, 41. One bubble falls near the
        // middle and the others around it, some far enough out to test the edges.
        foreach (var (right, away) in (ReadOnlySpan<(float, float)>)[(0, -1), (-9, 0), (9, -2), (0, 8), (-7, -6)])
        {
            var place = new Vector3(22, 2, 41) + GameView.Seen(right, away);
            game.flow.notificationManager.Show(NotificationType.Speech, new NotifyInfo(Lang.Tr(Terms.SpeechThoughtPool[^2]), place));
        }
    });

    public static FieldSpace EnterFarm(GalleryGame game) => Enter(game, "farm_1");

    public static FieldSpace Enter(GalleryGame game, string ident)
    {
        var (refs, me) = ((TarvexRefsWorld)game.core.refs, game.me);
        var place = refs.locationInfoSpace.FindByIdent(ident)!.id;
        var location = ((TarvexWorld)game.core.world).locationSpace.EnsureEntity(1).SetInfo(place).SetPin(place, 1);
        location.EnsureEventBusComp();
        var field = location.EnsureFieldComp().space;
        me.SetName("Mira").SetHealth(84, 145).SetGrowth(1500, 4).SetLook(Gender.Female, 1, 0, 3, 1).SetPin(place, PinOwner.Local).SetFoodBonus(0, 1, default)
            .SetDiary(default, exp: 0, awardedLevel: 0, isPaid: false, isWelcomePopupShown: true, isActive: true);
        me.EnsureHintsComp().val.Add((uint)HintIndex.SafePocket);
        // The containers get their size first, since Fill writes straight into slots by index and
        // does not enlarge anything.
        me.EnsureEquipmentComp().container.SetSize((uint)Worn.Length);
        me.EnsureInventoryComp().container.SetSize(20);
        Fill(game, me.equipmentComp!.container, Worn);
        Fill(game, me.inventoryComp!.container, [("axe_3", 1), ("cookies", 4), ("tuft", 50), ("wood", 38), ("soap", 22)]);

        var agent = field.CreateEntity().SetPlayer(Guid.NewGuid()).SetPresence(PlayerStatus.Active).SetMob(1).SetEnemy(Team.Player).SetPlacement(22, 41, 45)
            .SetActivity(ActivityType.Move, default, 0);
        me.LinkAgent(agent);
        me.SetLocation(1, agent.id);
        // Nobody can answer popups on a picture.
        me.EnsureHintsComp().val.Add((uint)HintIndex.SafePocket);
        // All tasks are completed first and Hunt is reopened afterwards; the other way round the
        // loop would complete it again.
        foreach (var task in refs.taskInfoSpace)
            ((TaskSpace)game.core.world.tasks).EnsureEntity(task.id).SetCompleted();
        ((TaskSpace)game.core.world.tasks).EnsureEntity(Hunt).RemoveCompletedComp().SetActive().SetTracked(true).SetStep(1).EnsureProgressComp().counts.Add(8);
        return field;
    }

    /// <summary>
    /// Puts each thing into the slot of its own index and skips names that no item has, leaving
    /// that slot as it was. Charge becomes half the capacity and durability two thirds, cut to
    /// whole numbers: a capacity of 30 gives 15, a durability of 100 gives 66. Items without these
    /// components get 0. The container must have at least as many slots as there are things.
    /// </summary>
    public static void Fill(GalleryGame game, InventoryContainer slots, (string item, uint count)[] things)
    {
        foreach (var (i, (name, count)) in things.Index())
        {
            if (((TarvexRefsWorld)game.core.refs).itemInfoSpace.FindByIdent(name) is { } item)
            {
                var (charge, durability) = ((item.chargeComp?.capacity ?? 0) / 2, (item.durableComp?.durability ?? 0) * 2 / 3);
                slots.slots[i].Set(new InventoryStack(item.id, count, (ushort)charge, (ushort)durability));
            }
        }
    }
}
