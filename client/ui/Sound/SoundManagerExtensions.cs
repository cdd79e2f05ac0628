/*
 * Picks one sound for the type of a consumed thing and plays it with the defaults of Play.
 */
using Tarvex.Core;

namespace TarvexLib;

public static class SoundManagerExtensions
{
    /// <summary>
    /// A type without an arm of its own falls to UiDrag instead of throwing.
    /// </summary>
    public static void PlayConsumeSound(this ISoundManager soundManager, ConsumeType type) => soundManager.Play(type switch
    {
        ConsumeType.Drink or ConsumeType.Potion => SoundName.PlayerDrink,
        ConsumeType.Eat => SoundName.PlayerEat,
        ConsumeType.Pill => SoundName.PlayerPill,
        ConsumeType.Bandage => SoundName.PlayerBandage,
        ConsumeType.Heal => SoundName.PlayerHeal,
        ConsumeType.Book => SoundName.PlayerRead,
        _ => SoundName.UiDrag,
    });
}
