/*
 * Derives sprite names from items, charm effects and clan images by fixed rules, without checking
 * that such a sprite exists.
 */
using System.Collections.Concurrent;
using Tarvex.Core;

namespace TarvexLib;

/// <summary>Which sprite stands for a thing of the game.</summary>
public static class IconExtensions
{
    private const int ClanIconCount = 9;

    // Screens ask again and again.
    private static readonly ConcurrentDictionary<string, string> ItemIcons = [];

    /// <summary>
    /// An icon of the item's own wins. Otherwise the name comes from its ident, so "sword" gives
    /// "item_sword", and is kept so that the text is built only once for each ident.
    /// </summary>
    public static string GetIconName(this ITarvexItemInfoEntity item) =>
        item.icon?.name ?? ItemIcons.GetOrAdd(item.ident?.name ?? "", static ident => $"item_{ident}");

    /// <summary>
    /// An effect without a line here throws, so a new one needs its sprite at the same time.
    /// </summary>
    public static string GetSharmEffectSpriteId(this CharmEffectType effect) => effect switch
    {
        CharmEffectType.SpeedIncrease => "buff_boot",
        CharmEffectType.ExplosionIncrease => "buff_grenade",
        CharmEffectType.KillRewardIncrease => "buff_bollar",
        CharmEffectType.HealthRegeneration => "buff_heal",
        CharmEffectType.ProtectionIncrease => "buff_shield",
        CharmEffectType.AttackIncrease => "buff_target",
        CharmEffectType.Reflect => "buff_thorns",
        CharmEffectType.EnemySpeedDecrease => "buff_snail",
        CharmEffectType.EnemyStun => "buff_hammer",
        CharmEffectType.ViewScale => "buff_eye",
    };

    /// <param name="image">From 0 on; unknown ones look like the first.</param>
    public static string GetClanIconName(byte image) => $"image_clan_0{(image < ClanIconCount ? image + 1 : 1)}";
}
