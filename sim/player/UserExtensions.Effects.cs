/*
 * Answers questions about what currently affects a user, computed from the user's components on
 * each call and without changing them. Bonuses are whole percentages that add up: a perk of 10,
 * food of 15 and a monolith give 10 + 15 + 20 = 45 for XP. Missing components count as no effect,
 * so a user without growth has tier 1. HasTierMismatch and CanResurrect serve CanConsume as
 * reasons to refuse.
 */
namespace Tarvex.Core;

public static partial class UserExtensions
{
    private const int MonolithXpBonus = 20;
    private const int SafeSlotsOfEffect = 5;

    /// <summary>In percent.</summary>
    public static int GetXpBonus(this ITarvexUserEntity user) =>
        user.GetPerkValue(PerkBonusKind.XP) + user.GetFoodBonus(FoodBonusKind.XP) + user.GetMonolithBonus();

    public static int GetFoodBonus(this ITarvexUserEntity user, FoodBonusKind kind)
    {
        // A user has one food bonus at a time, so a bonus of another kind gives 0 here.
        if (user.foodBonus is not { val: > 0 } bonus || bonus.kind != kind)
            return 0;

        // Worn items can strengthen the food bonus itself, so XP from food grows with them too.
        return user.HasItemEffect(ItemEffectKind.FoodEffectBonus)
            ? QzMath.IncByPercent(bonus.val, TarvexRefsWorld.ItemEffectFoodEffectBonus, 0.0001f)
            : (int)bonus.val;
    }

    /// <summary>
    /// The component's presence alone counts; its content is not read.
    /// </summary>
    public static int GetMonolithBonus(this ITarvexUserEntity user) => user.monolithBonus is null ? 0 : MonolithXpBonus;
    public static bool HasItemEffect(this ITarvexUserEntity user, ItemEffectKind kind) => user.equipment?.HasEffect(kind) == true;

    /// <summary>How many slots, from the first on, keep their things when the player dies.</summary>
    public static int GetSafeSlotsCount(this ITarvexUserEntity user) =>
        (int)(user.pocket?.count ?? 0) + (user.HasItemEffect(ItemEffectKind.SafeSlots) ? SafeSlotsOfEffect : 0);

    /// <summary>The tier of the things that suit the player's level.</summary>
    public static uint GetTier(this ITarvexUserEntity user) => user.growth?.level switch
    {
        >= 20 => 3,
        >= 12 => 2,
        _ => 1,
    };

    public static bool IsInStealth(this ITarvexUserEntity user) => user.stats?.stealth == 1;
    public static bool CanResurrect(this UserEntity user) => user.resurrectionComp.IsActive();

    /// <summary>
    /// Accepts null, so callers need no check of their own. The finish tick is already outside:
    /// with a finish at 100, tick 99 is active and tick 100 is not.
    /// </summary>
    public static bool IsActive<TEntity>(this ResurrectionComponent<TEntity>? resurrection) where TEntity : class, ITickChangeableEntity =>
        resurrection is not null && resurrection.currentTick < resurrection.finishTick;

    /// <summary>Whether the item is too good for the match that the player is registered for.</summary>
    public static bool HasTierMismatch(this ITarvexUserEntity user, ITarvexItemInfoEntity item) =>
        user.match is { } match && user.space.refs.matchInfo[match.infoId] is { } info && (item.tier?.val ?? 0) > (info.limits?.tier ?? 0);
}
