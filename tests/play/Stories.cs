using Game;
using Tarvex.Core;
using TarvexLib;

namespace Play.Tests;

/// <summary>What players do, from the first frame on.</summary>
internal static class Stories
{
    private static readonly Dictionary<string, Func<Player, Task>> All = new() { [nameof(FirstDay)] = FirstDay };

    public static Task Play(string name, string pictures) => All[name](new Player(pictures));

    public static async Task FirstDay(Player player)
    {
        await player.Click(Terms.UiAcceptAndPlayButton);
        await player.Click(Terms.UiEditCreate);
        await player.WaitFor("the first place", () => player.isInPlace);
        player.TakePicture("first place");
        await EmptyFirstChest(player);
        await DrawShotgun(player);
        await SendHomeFirstFelted(player);
        await Quit(player);
    }

    private static async Task EmptyFirstChest(Player player)
    {
        var hud = Player.See<HudView>()!;
        await player.Hold("w", () => player.WaitFor("the height of the chest", () => player.position.y > 8));
        await player.Hold("d", () => player.WaitFor("a chest within reach", () => hud.interactButton.alphaDamper.alpha == 1));
        player.TakePicture("chest");
        await player.Click(hud.interactButton.sceneObject);
        await player.WaitFor("the open chest", () => Player.See<PlayerPopupView>() is not null);
        await player.WaitFor("its things", () => Player.See<PlayerPopupView>() is { isAttached: true });
        player.TakePicture("things of the chest");
        await player.Click(Terms.UiLootTakeAll);
        await player.WaitFor("the empty chest", () => Player.See<PlayerPopupView>() is null);
        player.TakePicture("chest is empty");
    }

    private static async Task DrawShotgun(Player player)
    {
        await player.Click(Player.See<HudView>()!.inventoryButton.sceneObject);
        await player.WaitFor("the bag", () => Player.See<PlayerPopupView>() is { isAttached: true });
        var things = player.core.world.me.inventory!.slots;
        var found = things.First(slot => slot.GetItemInfo()?.charge is not null);
        var window = Player.See<PlayerPopupView>()!;
        await player.Drag(window.inventoryPanel.slots[found.index].sceneObject, window.equipPanel.slots[0].sceneObject);
        await player.WaitFor("a weapon in the hand", () => !player.core.world.me.equipment!.slots[0].isEmpty);
        player.TakePicture("armed");
        await player.Press("Escape");
        await player.WaitFor("the way on", () => Player.See<PlayerPopupView>() is null);
    }

    private static async Task SendHomeFirstFelted(Player player)
    {
        await player.Hold("w", () => player.WaitFor("an enemy", () => player.agent?.attackTarget?.id > 0));
        var enemy = player.agent!.space[player.agent.attackTarget!.id]!;
        await player.Hold(Player.See<HudView>()!.attackButton.sceneObject, async () =>
        {
            await player.WaitFor("a hit", () => enemy.health?.val < enemy.health?.max);
            player.TakePicture("fight");
            await player.WaitFor("the enemy's end", () => enemy.GetActivity().IsKindOfDeath() || enemy.health is null);
        });
        player.TakePicture("won");
    }

    private static async Task Quit(Player player)
    {
        await player.Press("Escape");
        await player.Click(Terms.UiOkButton);
    }
}
