/*
 * Reads perks and judges what may be done with them, without changing any. Level and points come
 * from the player's perk space, and the thresholds between levels from the perk table through
 * GetLimit. What a perk does is read elsewhere, from the equipped slots: GetPerkValue finds the
 * first slot of the wanted kind and lets GetBonus turn its level into a number. The agent, user
 * and weapon style versions all lead there.
 */
namespace Tarvex.Core;

/// <summary>Perks are learned by points, and work while they are equipped.</summary>
public static class PerkExtensions
{
    /// <summary>What one can be good at from the start: reading maps, fists, sprinting, locks.</summary>
    public static readonly uint[] StartingPerks = [11, 1, 14, 16];

    /// <summary>
    /// A perk that is missing, or has no level yet, counts as level 0, which CanEquipPerk takes as
    /// not learned.
    /// </summary>
    public static uint GetLevel(this ITarvexPerkEntity perk) => perk.level?.val ?? 0;
    public static uint GetLevel(this ITarvexPerkSpace perks, uint perkId) => perks[perkId]?.GetLevel() ?? 0;
    public static uint GetPoints(this ITarvexPerkEntity perk) => perk.points?.val ?? 0;
    public static uint GetPoints(this ITarvexPerkSpace perks, uint perkId) => perks[perkId]?.GetPoints() ?? 0;

    /// <summary>
    /// The level is the index into the limits. With limits 0, 10, 30 and level 1, this gives 10 and
    /// GetPointsForNextLevel gives 30.
    /// </summary>
    public static uint GetPointsForCurrLevel(this ITarvexPerkSpace perks, uint perkId) => GetLimit(perks, perkId, perks.GetLevel(perkId)) ?? 0;

    /// <summary>The largest number when there is no next level.</summary>
    public static uint GetPointsForNextLevel(this ITarvexPerkSpace perks, uint perkId) =>
        GetLimit(perks, perkId, perks.GetLevel(perkId) + 1) ?? uint.MaxValue;

    /// <summary>
    /// Three limits make level 2 the highest, as 2 + 1 reaches the count. For a perk without level
    /// data this is false, and so is CanLevelUp, so one is not the opposite of the other.
    /// </summary>
    public static bool IsAtMaxLevel(this ITarvexPerkSpace perks, uint perkId) =>
        perks.refs.perkInfo[perkId]?.level is { } level && perks.GetLevel(perkId) + 1 >= level.limits.Count;

    /// <summary>
    /// Does not compare with <see cref="GetPointsForNextLevel"/>: points can reach the number that stands for "no next level" there.
    /// </summary>
    public static bool CanLevelUp(this ITarvexPerkSpace perks, uint perkId) =>
        GetLimit(perks, perkId, perks.GetLevel(perkId) + 1) is { } limit && perks.GetPoints(perkId) >= limit;

    public static IPerkSlot? GetSlotOrDefault(this ITarvexPerks perks, uint index) =>
        index < perks.slots.Count ? perks.slots[(int)index] : null;

    public static bool IsEmpty(this IPerkSlot slot) => slot.id == 0;
    public static IPerkSlot? FindEmptySlot(this ITarvexPerks perks) => perks.slots.FirstOrDefault(slot => slot.IsEmpty());
    /// <summary>
    /// Gives the index that the slot itself carries, or -1 when no slot has the perk. Id 0 marks a
    /// free slot, so asking for 0 finds a free one.
    /// </summary>
    public static int FindEquippedIndex(this ITarvexPerks perks, uint perkId) => (int?)perks.slots.FirstOrDefault(slot => slot.id == perkId)?.index ?? -1;
    public static bool IsEquipped(this ITarvexPerks perks, uint perkId) => perks.FindEquippedIndex(perkId) >= 0;

    public static CanEquipResult CanEquipPerk(this ITarvexUserEntity user, ITarvexPerkSpace perkSpace, uint perkId, uint slotIndex)
    {
        if (!user.IsAtHome())
            return CanEquipResult.NeedGoToHome;
        if (user.perks is not { } perks || perks.IsEquipped(perkId))
            return CanEquipResult.NotOk;
        // Comes after the checks for home and for being equipped, so a low level is reported only
        // when those have passed.
        if (perkSpace.GetLevel(perkId) == 0)
            return CanEquipResult.LowPerkLevel;

        // An index past the end gives null, which is not true, and so ends as NotOk just like an
        // occupied slot.
        return perks.GetSlotOrDefault(slotIndex)?.IsEmpty() == true ? CanEquipResult.Ok : CanEquipResult.NotOk;
    }

    public static CanUnequipResult CanUnequipPerk(this ITarvexUserEntity user, uint slotIndex)
    {
        if (!user.IsAtHome())
            return CanUnequipResult.NeedGoToHome;

        // Comparing with false makes missing perks and a bad index NotOk, together with a slot
        // that is already empty.
        return user.perks?.GetSlotOrDefault(slotIndex)?.IsEmpty() == false ? CanUnequipResult.Ok : CanUnequipResult.NotOk;
    }

    public static int GetPerkValue(this ITarvexFieldEntity agent, PerkBonusKind kind) =>
        agent.perks is { } perks ? perks.GetPerkValue(kind, agent.space.refs, agent.equipment) : 0;

    public static int GetPerkValue(this ITarvexUserEntity user, PerkBonusKind kind) =>
        user.perks is { } perks ? perks.GetPerkValue(kind, user.space.refs, user.equipment) : 0;

    /// <summary>Of several equipped perks of one kind only the first counts.</summary>
    public static int GetPerkValue(this ITarvexPerks perks, PerkBonusKind kind, ITarvexRefsWorld refs, ITarvexInventory? equipment)
    {
        for (var i = 0; i < perks.slots.Count; i++)
        {
            var slot = perks.slots[i];
            // Skips free slots, unknown perks and other kinds. The first match returns below, so
            // the order of the slots decides between two perks of one kind.
            if (slot.id == 0 || refs.perkInfo[slot.id] is not { } info || info.kind?.val != kind)
                continue;

            // Equipment adds one level at most, however many pieces have the effect. With values
            // 5, 8, 12, a slot at level 2 is raised to 3, and GetBonus holds it at the last value,
            // 12.
            var level = slot.level + (equipment?.HasEffect(ItemEffectKind.PerkLevelBonus) == true ? 1u : 0);
            return (int)info.GetBonus(level);
        }

        return 0;
    }

    /// <summary>Beyond its last value a perk keeps that one.</summary>
    public static uint GetBonus(this ITarvexPerkInfoEntity info, uint level) =>
        info.bonus is { values.Count: > 0 } bonus ? bonus.values[(int)Math.Min(level, (uint)bonus.values.Count - 1)] : 0;

    /// <summary>
    /// Melee is a range of the enum: whatever is ordered up to LastMelee counts, so the place of a
    /// new style there decides its perk.
    /// </summary>
    public static int GetPerkBonusForWeaponStyle(this ITarvexFieldEntity agent, WeaponStyle style) => style switch
    {
        <= WeaponStyle.LastMelee => agent.GetPerkValue(PerkBonusKind.Melee),
        WeaponStyle.Pistol => agent.GetPerkValue(PerkBonusKind.Pistol),
        WeaponStyle.Rifle => agent.GetPerkValue(PerkBonusKind.Rifle),
        WeaponStyle.Shotgun => agent.GetPerkValue(PerkBonusKind.Shotgun),
        _ => 0,
    };

    /// <summary>
    /// Asks for the slot after those already there: with 3 slots, the price of number 4. Without
    /// perks the number passed on is null.
    /// </summary>
    public static uint? GetNextSlotPrice(this ITarvexUserEntity user) =>
        user.space.refs.global.constants?.GetPerkSlotPrice((uint?)user.perks?.slots.Count + 1);

    /// <summary>
    /// Null stands for both an unknown perk and a level beyond the table, and each caller chooses
    /// what that means.
    /// </summary>
    private static uint? GetLimit(ITarvexPerkSpace perks, uint perkId, uint level) =>
        perks.refs.perkInfo[perkId]?.level is { } info && level < info.limits.Count ? info.limits[(int)level] : null;
}
