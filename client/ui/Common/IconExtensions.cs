using System.Collections.Concurrent;
using Tarvex.Core;

namespace TarvexLib;

/// <summary>Which sprite stands for a thing of the game.</summary>
public static class IconExtensions
{
    private const int ClanIconCount = 9;

    private static readonly string[] CharmIcons =
    [
        "buff_boot", "buff_grenade", "buff_bollar", "buff_heal", "buff_shield",
        "buff_target", "buff_thorns", "buff_snail", "buff_hammer", "buff_eye",
    ];

    // Screens ask again and again.
    private static readonly ConcurrentDictionary<string, string> ItemIcons = [];

    public static string GetIconName(this ITarvexItemInfoEntity item) =>
        item.icon?.name ?? ItemIcons.GetOrAdd(item.ident?.name ?? "", static ident => $"item_{ident}");

    public static string GetSharmEffectSpriteId(this CharmEffectType effect) => CharmIcons.ElementAtOrDefault((int)effect) ?? "";

    /// <param name="image">From 0 on; unknown ones look like the first.</param>
    public static string GetClanIconName(byte image) => $"image_clan_0{(image < ClanIconCount ? image + 1 : 1)}";
}
