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
        await Quit(player);
    }

    private static async Task Quit(Player player)
    {
        await player.Press("Escape");
        await player.Click(Terms.UiOkButton);
    }
}
