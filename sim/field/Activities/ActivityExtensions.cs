/*
 * Sorts activity kinds into groups and gives the tick counts tied to them. The methods hold no
 * state: each answers from the value passed in. Activity systems choose their kinds through
 * IsConsume, IsEmote and IsUnlock, while starting an activity consults IsRepeatable, IsKindOfDeath
 * and NeedToInterruptStealth. A kind newly added to the enum falls into the groups written with
 * "is not" and stays out of the listed ones, so check both sorts when adding one.
 */
using static Tarvex.Core.ActivityType;

namespace Tarvex.Core;

/// <summary>What one may do during an activity, and how long it takes.</summary>
public static class ActivityExtensions
{
    /// <summary>Whether it takes its time, which must be the same for client and server.</summary>
    public static bool IsBusy(this ActivityType type) => type is not (Move or Manage);

    public static bool IsBattleable(this ActivityType type) => type is Attack or Reload or Aim or ThrowGrenade;
    public static bool IsUnlock(this ActivityType type) => type is UnlockDefault or UnlockBang or Paint;
    public static bool IsConsume(this ActivityType type) => type is Consume or ConsumeBandage or ConsumePotion or ConsumeMine or ConsumeConfetti;
    /// <summary>
    /// Relies on the order of the enum: whatever is declared from EmoteFirst through EmoteLast
    /// counts, both ends included.
    /// </summary>
    public static bool IsEmote(this ActivityType type) => type is >= EmoteFirst and <= EmoteLast;

    /// <summary>
    /// Of the consume kinds, ConsumeMine is the one left out, so laying a mine pins the agent to
    /// the spot.
    /// </summary>
    public static bool IsMovable(this ActivityType type) =>
        type is Move or Attack or Reload or Aim or ThrowGrenade or Consume or FakeHeal or ConsumeBandage or ConsumePotion or ConsumeConfetti;

    public static bool IsInterruptibleByDamage(this ActivityType type) =>
        type.IsUnlock() || type.IsEmote() || type is Gather or Teleport or ConsumeMine or ConsumeConfetti;

    public static bool IsStealthable(this ActivityType type) =>
        type is not (Attack or ThrowGrenade or OpenBox or Poo or FakeDeath or Wait or Stun or TradePromote or ConsumeMine);

    /// <summary>
    /// Paint may be left, although the two other unlock kinds may not.
    /// </summary>
    public static bool IsLeavable(this ActivityType type) =>
        type is not (UnlockDefault or UnlockBang or Manage or FakeDeath or Stun or TradePromote or ConsumeMine);

    /// <summary>
    /// Attack is exempt because the hit still has to know whether it came out of stealth;
    /// AttackActivitySystem leaves stealth itself when the blow lands.
    /// </summary>
    public static bool NeedToInterruptStealth(this ActivityType type) => type is not (Move or Attack);
    public static bool IsKindOfDeath(this ActivityType type) => type is Death or FakeDeath;
    /// <summary>
    /// CanStartActivity asks this when the wanted kind is already running, so a second Stun starts
    /// the stun anew.
    /// </summary>
    public static bool IsRepeatable(this ActivityType type) => type is Move or Confused or Stun;
    public static bool IsResetable(this ActivityType type) => type is Manage;

    /// <summary>The client cannot know of these, so the server's word holds at once.</summary>
    public static bool IsMispredicted(this ActivityType type) => type is Death or FakeDeath or Stun;
    public static bool IsConsumeMispredictable(this ActivityType type) => type is ConsumeMine or ConsumeConfetti;

    /// <summary>
    /// An item without a consumable part gives null here and so falls through to plain Consume.
    /// </summary>
    public static ActivityType GetConsumeActivity(this ITarvexItemInfoEntity info) => info.consumable?.type switch
    {
        ConsumeType.Bandage => ConsumeBandage,
        ConsumeType.Mine => ConsumeMine,
        ConsumeType.Confetti => ConsumeConfetti,
        ConsumeType.Potion => ConsumePotion,
        _ => Consume,
    };

    /// <summary>Ticks until the item works, until the activity ends, and until the next item may be used.</summary>
    public static (uint apply, uint finish, uint block) GetConsumeTicks(this ActivityType type) => type switch
    {
        ConsumePotion => (30, 30, 30),
        ConsumeMine => (20, 20, 0),
        ConsumeConfetti => (11, 25, 0),
        _ => (5, 7, 10),
    };

    /// <summary>In ticks, for activities that always take the same time.</summary>
    public static uint GetDuration(this ActivityType type) => type switch
    {
        Confused => 150,
        Poo or Teleport => 20,
        FakeDeath => 100,
        TradePromote => 300,
        _ => 0,
    };

    /// <summary>
    /// EmoteActivitySystem ends an emote once more ticks than this have passed: EmoteHi, at 21,
    /// ends in the 22nd tick after its start.
    /// </summary>
    public static uint GetEmoteDuration(this ActivityType type) => type switch
    {
        EmoteHi => 21,
        EmoteJoy => 40,
        EmoteSadness => 26,
        EmoteDance1 or EmoteDance2 => 600,
        _ => 20,
    };

    public static bool HasArmorPerk(this ConsumeType type) =>
        type is ConsumeType.Drink or ConsumeType.Eat or ConsumeType.Pill or ConsumeType.Bandage or ConsumeType.Heal or ConsumeType.Potion;
}
