using System.Diagnostics;
using Game;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Assets;
using Vessel.Scene;

namespace Play.Tests;

/// <summary>What players do, from the first frame on.</summary>
internal static class Stories
{
    private static readonly Dictionary<string, Func<Player, Task>> All = new()
    {
        [nameof(WayToTown)] = WayToTown, [nameof(WayToThirdFarm)] = WayToThirdFarm, [nameof(OwnWay)] = OwnWay,
        [nameof(FirstDay)] = FirstDay, [nameof(ServerDies)] = ServerDies, [nameof(TenVisits)] = TenVisits,
        [nameof(Farm)] = Farm, [nameof(Windows)] = Windows, [nameof(AwayFromTheWindow)] = AwayFromTheWindow,
        [nameof(ServerOfFriends)] = ServerOfFriends,
    };

    private static ILocalServer localServer => QzInject.StaticContainer.Resolve<ILocalServer>()!;

    public static async Task Play(string name, string pictures)
    {
        // On a busy machine, the server needs longer than any player has patience.
        await localServer.EnsureRunning();
        await All[name](new Player(pictures));
    }

    public static async Task FirstDay(Player player)
    {
        await Arrive(player);
        player.TakePicture("first place");
        await EmptyFirstChest(player);
        await Dress(player);
        await SendHomeFirstFelted(player);
        await Quit(player);
    }

    /// <summary>From the first click to the first farm and into town, on nothing but hints, trails and the map.</summary>
    public static async Task WayToTown(Player player)
    {
        await Arrive(player);
        var (tasks, newcomer) = (player.core.world.tasks, new Newcomer(player));
        await newcomer.PlayUntil("back stairs", () => newcomer.IsAt("task01_stage2"), seconds: 180);
        await newcomer.PlayUntil("home", () => newcomer.IsAt("home"), seconds: 180);
        await newcomer.PlayUntil("iron plate", () => tasks.IsStepActive(3, 1), seconds: 240);
        await newcomer.PlayUntil("first farm", () => newcomer.IsAt("task03_farm1"));
        await newcomer.PlayUntil("town", () => newcomer.IsAt("city"), seconds: 180);
        await Quit(player);
    }

    /// <summary>On from there, over a better bench and a chest to the next two farms.</summary>
    public static async Task WayToThirdFarm(Player player)
    {
        await player.WaitFor("the map", () => player.flow.sceneManager is { isLoading: false, currentScene: MapScenePresenter });
        var (tasks, newcomer) = (player.core.world.tasks, new Newcomer(player));
        await newcomer.PlayUntil("money in the wall", () => tasks.IsStepCompleted(3, 2), seconds: 180);
        await newcomer.PlayUntil("better bench", () => tasks.IsStepCompleted(3, 4), seconds: 180);
        await newcomer.PlayUntil("chest", () => tasks.IsStepCompleted(53, 1));
        await newcomer.PlayUntil("caravan", () => newcomer.IsAt("task04_caravan"));
        await newcomer.PlayUntil(
            "offer of a bag", () => newcomer.IsAt("task04_caravan") && player.flow.popup.IsOpened<ConfirmImagePopupPresenter>(), seconds: 180);
        await newcomer.PlayUntil("third farm", () => newcomer.IsAt("farm_1") && player.arena.currentAttackTarget != 0, seconds: 180);
        await Quit(player);
    }

    /// <summary>A player who ignores all hints gets on as well.</summary>
    public static async Task OwnWay(Player player)
    {
        await Arrive(player);
        var newcomer = new Newcomer(player, isHeedful: false);
        await newcomer.PlayUntil("back stairs", () => newcomer.IsAt("task01_stage2"), seconds: 240);
        await newcomer.PlayUntil("home", () => newcomer.IsAt("home"), seconds: 240);
        await newcomer.PlayUntil("a farm", () => newcomer.IsAt("farm_1"), seconds: 240);
        await Quit(player);
    }

    /// <summary>From the map to a farm, to death there, and home.</summary>
    public static async Task Farm(Player player)
    {
        await Enter(player, "farm_1");

        // To the nearest pack, with empty hands.
        var pack = player.enemies.Where(enemy => player.enemies.Count(other => enemy.GetPosition().DistanceTo(other.GetPosition()) < 5) > 2)
            .MinBy(enemy => enemy.GetPosition().DistanceTo(player.position))!;
        await player.WalkTo(pack, () => player.isFlat || player.position.DistanceTo(pack.GetPosition()) < 1);
        player.TakePicture("pack");
        await player.WaitFor("the own end", () => player.isFlat, seconds: 60);
        await player.Click(Terms.UiDeathRebornBtn);
        await player.WaitFor("home", () => player.core.world.me.IsAtHome() && player.isInPlace);
        player.TakePicture("home");
        await player.Click(Terms.UiDeathMercyButton);
        await player.WaitFor("a free view", () => !player.flow.popup.isAnyOpened);
        await Quit(player);
    }

    /// <summary>Looks into each window that the menu leads to.</summary>
    public static async Task Windows(Player player)
    {
        await Enter(player, "city");
        var menu = Player.See<HudMenuView>()!;
        string[] stillDrying = [Lang.Tr(Terms.UiHudMenuCar), Lang.Tr(Terms.UiHudMenuPets)];
        foreach (var row in menu.rows.views.Where(row => !stillDrying.Contains(row.button.label.text)))
        {
            await player.Click(menu.menuButton.sceneObject);
            await player.Click(row.button.sceneObject);
            await player.WaitFor(row.button.label.text, () => player.flow.popup.isAnyOpened);
            await Time.Delay(1);
            player.TakePicture(row.button.label.text);
            player.Press("Escape");
            await player.WaitFor("a free view", () => !player.flow.popup.isAnyOpened);
        }

        await Quit(player);
    }

    public static async Task ServerDies(Player player)
    {
        await Arrive(player);
        await WaitForSave(player);
        KillServer();
        // The game starts another server at once, and without a message.
        await localServer.EnsureRunning();
        await player.WaitFor("the loss of the connection", () => player.core.sessionStatus != SessionStatus.Online);
        player.TakePicture("offline");
        await player.WaitFor("the same place again", () => player.core.sessionStatus == SessionStatus.Online && player.isInPlace);
        player.TakePicture("online again");
        await Quit(player);
    }

    /// <summary>
    /// The player has started the server alone. When it ends, the game waits for it to be started again, since others may play there, too.
    /// </summary>
    public static async Task ServerOfFriends(Player player)
    {
        var data = Deployment.current.dataFolder;
        await Arrive(player);
        await WaitForSave(player);
        KillServer();
        await player.WaitFor("the loss of the connection", () => player.core.sessionStatus != SessionStatus.Online);
        await Time.Delay(2);
        using var again = GameProgram.StartServer(Path.Combine(data, "server"));
        ushort port;
        try
        {
            await localServer.EnsureRunning();
            await player.WaitFor("the same server", () => player.core.sessionStatus == SessionStatus.Online && player.isInPlace);
            (port, var process) = ServerFolder.ReadPort(Path.Combine(data, "server"))!.Value;
            if (process != 0)
                throw new InvalidOperationException("The game has not waited for it.");
        }
        finally
        {
            // Also if the story breaks off: the test waits until nobody can write errors any more.
            again.Kill();
            again.WaitForExit();
        }

        // This time it does not come back, and another server gets its port.
        using var other = GameProgram.StartServer(Path.Combine(data, "other"), port);
        try
        {
            await player.WaitFor("word of it", () => player.flow.popup.isAnyOpened, seconds: 60);
            player.TakePicture("gone");
            await player.Click(Terms.UiOkButton);
            await localServer.EnsureRunning();
            await player.WaitFor("a server of the game's own", () => player.core.sessionStatus == SessionStatus.Online && player.isInPlace);
            await Quit(player);
        }
        finally
        {
            other.Kill();
        }
    }

    /// <summary>The window is minimised for longer than the server waits for a silent client.</summary>
    public static async Task AwayFromTheWindow(Player player)
    {
        await Arrive(player);
        var connects = player.core.connectCounter;
        player.hands.Minimize(true);

        // By a timer, since the game itself may stand still, and repeatedly, since real window managers send more than one message, too.
        var manager = new Hands();
        await using var back = new Timer(_ => manager.Minimize(false), null, dueTime: 15000, period: 1000);
        await player.WaitFor("the end of the window", () => Raylib_cs.Raylib.IsWindowMinimized());
        await player.WaitFor("the window again", () => !Raylib_cs.Raylib.IsWindowMinimized());
        await Time.Delay(5);
        if (player.core.connectCounter != connects || player.core.sessionStatus != SessionStatus.Online)
            throw new InvalidOperationException("The session has ended meanwhile.");

        await Quit(player);
    }

    /// <summary>The town has most of everything that could stay in memory.</summary>
    public static async Task TenVisits(Player player)
    {
        await Enter(player, "city");
        await Reenter(player);
        var before = Count();
        for (var i = 0; i < 10; i++)
            await Reenter(player);

        // The window frees the buffers of a model when it has not been drawn for a while.
        await player.WaitFor($"no more than {before} again", () => IsNoMore(Count(), before));
        await Quit(player);

        (int objects, int assets, long kilobytes) Count() =>
            (player.CountObjects(), AssetCatalogue.heldCount, GC.GetTotalMemory(forceFullCollection: true) >> 10);

        static bool IsNoMore((int objects, int assets, long kilobytes) now, (int objects, int assets, long kilobytes) before) =>
            now.objects <= before.objects && now.assets <= before.assets && now.kilobytes < before.kilobytes + 1024;
    }

    /// <summary>The server saves every three seconds of its own time; before that there was no such player.</summary>
    private static Task WaitForSave(Player player)
    {
        var arrived = player.core.time.serverTick;
        return player.WaitFor("the next save", () => player.core.time.serverTick > arrived + TimeExtensions.InTicks(seconds: 4));
    }

    private static void KillServer()
    {
        var server = Process.GetProcessesByName("Tarvex.Server").Single(IsOurs);
        server.Kill();
        server.WaitForExit();

        static bool IsOurs(Process server)
        {
            try
            {
                return File.ReadAllText($"/proc/{server.Id}/cmdline").Contains($"--data\0{Deployment.current.dataFolder}/server\0");
            }
            catch (IOException)
            {
                // It was the server of another story, which has just ended.
                return false;
            }
        }
    }

    private static async Task EmptyFirstChest(Player player)
    {
        var chest = player.arena.field.First(entity => entity.ident?.name == "chest_1");
        await player.WalkTo(chest, () => player.arena.currentInteractionTarget == chest.id);
        player.TakePicture("chest");
        await player.Click(player.hud.interactButton.sceneObject);
        await player.WaitFor("its things", () => Player.See<PlayerPopupView>() is { isAttached: true });
        player.TakePicture("things of the chest");
        await player.Click(Terms.UiLootTakeAll);
        await player.WaitFor("the empty chest", () => Player.See<PlayerPopupView>() is null);
    }

    /// <summary>The guide allows nothing else.</summary>
    private static async Task Dress(Player player)
    {
        (string item, int place)[] things = [("task1_stage_1_shotgun_1", 0), ("bat_0", 1), ("jacket_01", 4)];

        await player.Click(player.hud.inventoryButton.sceneObject);
        await player.WaitFor("the bag", () => Player.See<PlayerPopupView>() is { isAttached: true });
        var window = Player.See<PlayerPopupView>()!;
        foreach (var (item, place) in things)
        {
            var found = player.core.world.me.inventory!.FindSlotWith(item)!;
            await player.Drag(window.inventoryPanel.slots[found.index].sceneObject, window.equipPanel.slots[place].sceneObject);
            await player.WaitFor($"{item} in its place", () => !player.core.world.me.equipment!.slots[place].isEmpty);
            player.TakePicture(item);
        }

        await player.Click(window.closeButton!.sceneObject);
        await player.WaitFor("the way on", () => Player.See<PlayerPopupView>() is null);
    }

    private static async Task SendHomeFirstFelted(Player player)
    {
        var enemy = player.enemies.MinBy(enemy => enemy.GetPosition().DistanceTo(player.position))!;
        await player.WalkTo(enemy, () => player.arena.currentAttackTarget == enemy.id);
        await player.Hold(player.hud.attackButton.sceneObject, async () =>
        {
            await player.WaitFor("a hit", () => enemy.health?.val < enemy.health?.max);
            player.TakePicture("fight");
            await player.WaitFor("the enemy's end", () => enemy.GetActivity().IsKindOfDeath() || enemy.health is null);
        });
        player.TakePicture("won");
    }

    private static async Task Enter(Player player, string pin)
    {
        // Pictures of one day can be compared with those of another.
        (AdminSettings.isTimeOverriden, AdminSettings.hour) = (true, 13);
        await player.WaitFor("the map", () => player.flow.sceneManager is { isLoading: false, currentScene: MapScenePresenter });
        player.TakePicture("map");
        await player.core.ops.Enter(player.core.refs.pinInfo.First(info => info.identInfo?.name == pin).id, 1, default);
        await player.WaitFor(pin, () => player.isInPlace);
        player.TakePicture(pin);
    }

    private static async Task Reenter(Player player)
    {
        var scene = player.flow.sceneManager.currentScene;
        player.flow.sceneManager.ReloadScene();
        await player.WaitFor("the place anew", () => player.flow.sceneManager.currentScene != scene && player.isInPlace);
    }

    private static async Task Arrive(Player player)
    {
        await player.Click(Terms.UiAcceptAndPlayButton);
        await player.Click(Terms.UiOkButton);
        await player.Click(Terms.UiEditCreate);
        await player.WaitFor("the first place", () => player.isInPlace);
    }

    private static async Task Quit(Player player)
    {
        player.Press("Escape");
        await player.Click(Terms.UiPopupConfirmQuitQuit);
    }
}
