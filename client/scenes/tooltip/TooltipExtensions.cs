/*
 * Turns item definitions and the player's running effects into TooltipData. Explain builds its
 * texts from the components that an item has: ordered switches choose the category and the bonus
 * line, and GetStats adds a row per value. ExplainBuffs gathers the running effects and drops the
 * expired ones. An empty string stands for a part that has nothing to say. No state is kept here,
 * so a result holds the values of the moment of the call.
 */
using System.Globalization;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Says what an item is and does, and what helps the player at the moment.</summary>
public static class TooltipExtensions
{
    public static TooltipData Explain(this ITarvexItemInfoEntity item, ITarvexRefsWorld refs)
    {
        var (name, desc) = item.GetNameAndDesc(refs);
        // An item without a rarity counts as 1, and 1 has no text of its own: only from 2 on does
        // the rarity get a word.
        var rarity = item.rare?.val ?? 1;
        // A missing tier and tier 0 both give an empty string. The filter below drops empty parts
        // before joining, so " / " appears only when tier and rarity are both there.
        var tier = item.tier is { val: > 0 } ? $"{Lang.Tr(Terms.TooltipTier)} {LangExtensions.GetRomeNumber(item.tier.val).Bold()}" : "";
        var rare = rarity > 1 ? Lang.Tr(LangExtensions.GetRareLang(rarity)) : "";
        return new TooltipData(item.GetStackCategoryLabel())
        {
            title = name, desc = desc, rarity = rarity, rarityAndTier = string.Join(" / ", new[] { tier, rare }.Where(part => part != "")),
            bonus = item.GetBonus(), stats = [.. item.GetStats()],
        };
    }

    /// <param name="agent">The player's own; none outside locations.</param>
    /// <returns>Null if nothing helps the player.</returns>
    public static TooltipData? ExplainBuffs(this ITarvexUserEntity user, ITarvexFieldEntity? agent)
    {
        var buffs = new List<TooltipBuffStat>();
        if (user.foodBonus is { } food)
            Add("buff_food", food.kind, (uint)user.GetFoodBonus(food.kind), food.expireTick);
        if (user.resurrection is { } potion)
            buffs.Add(new TooltipBuffStat("buff_res", FoodBonusKind.Resurrection.GetName(), potion.finishTick));
        // Three things must hold: there is an agent, it has a charm effect, and the refs know that
        // charm item. If one fails, this buff is left out and the others still show.
        if (agent?.charmEffect is { } effect && user.space.refs.itemInfo[effect.charmId]?.charm is { } charm)
            buffs.Add(new TooltipBuffStat(charm.charmEffectType.GetSharmEffectSpriteId(), charm.GetEffect(), effect.finishTick));
        if (user.monolithBonus is { } monolith)
            Add("buff_exp", FoodBonusKind.XP, (uint)user.GetMonolithBonus(), monolith.expireTick);

        // An effect is over at its very tick: with currentTick 500, an expireTick of 500 goes and
        // 501 stays. Removing them before the count lets a list of only expired effects return
        // null.
        buffs.RemoveAll(buff => buff.expireTick <= user.currentTick);
        return buffs.Count > 0 ? new TooltipData(Lang.Tr(Terms.TooltipBuffsTitle)) { buffs = buffs } : null;

        // Joins the name and the described value into one white, bold label. The value is already
        // worked out for the user by the caller.
        void Add(string icon, FoodBonusKind kind, uint value, Tick expireTick) => buffs.Add(new TooltipBuffStat(
            icon, $"{kind.GetName()} {kind.GetDesc(value)}".Paint(Colors.Default.White).Bold(), expireTick));
    }

    /// <summary>
    /// The first matching arm wins, so order matters for items with several components. A weapon of
    /// a listed style is never named by its other parts, and something that heals counts as
    /// pharmacy even if it is also eaten or drunk.
    /// </summary>
    public static string GetStackCategoryLabel(this ITarvexItemInfoEntity item) => Lang.Tr(item switch
    {
        { weapon.style: WeaponStyle.Bat or WeaponStyle.GolfClub or WeaponStyle.Sword } => Terms.TooltipCategoryMelee,
        { weapon.style: WeaponStyle.Pistol } => Terms.TooltipCategoryPistol,
        { weapon.style: WeaponStyle.Rifle } => Terms.TooltipCategoryRifle,
        { weapon.style: WeaponStyle.Shotgun } => Terms.TooltipCategoryShotgun,
        { weapon.style: WeaponStyle.Crossbow } => Terms.TooltipCategoryUniqueWeapon,
        { charm: not null } => Terms.TooltipCategoryCharm,
        { grenade: not null } => Terms.TooltipCategoryGrenade,
        { heal: not null } or { bonus.kind: FoodBonusKind.Resurrection } => Terms.TooltipCategoryPharm,
        { consumable.type: ConsumeType.Drink or ConsumeType.Eat } => Terms.TooltipCategoryFood,
        { id: InventoryExtensions.BollarItemId } => Terms.TooltipCategoryMoney,
        { dress: not null } => Terms.TooltipCategoryDress,
        { bag: not null } => Terms.TooltipCategoryBag,
        { perk: not null } => Terms.TooltipCategoryJournal,
        { antique: not null } => Terms.TooltipCategoryAntique,
        { resource: not null } => Terms.TooltipCategoryResource,
        _ => Terms.TooltipCategoryOther,
    });

    /// <summary>
    /// The order of the yields is the order of the rows. The view has a fixed number of rows and
    /// shows the first ones, so a stat added early can push a later one out.
    /// </summary>
    private static IEnumerable<TooltipItemStat> GetStats(this ITarvexItemInfoEntity item)
    {
        if (item.weapon is { } weapon)
        {
            yield return Stat(Terms.TooltipDamage, weapon.damage);
            yield return Stat(Terms.TooltipAttackSpeed, Seconds(weapon.duration));
        }

        if (item.armor is { } armor)
            yield return Stat(Terms.TooltipArmor, armor.val);
        if (item.bag is { } bag)
            yield return Stat(Terms.TooltipSlots, bag.size);
        if (item.speed is { } speed)
            yield return Stat(Terms.TooltipSpeed, $"{speed.bonus}%");

        if (item.grenade is { } grenade)
        {
            // Delay and duration are both in ticks, and a zero leaves its row out instead of
            // showing "0".
            foreach (var (term, ticks) in (IEnumerable<(string, uint)>)[(Terms.TooltipDelay, grenade.delay), (Terms.TooltipDuration, grenade.duration)])
            {
                if (ticks != 0)
                    yield return Stat(term, Seconds(ticks));
            }

            if (grenade.damage != 0)
                yield return Stat(Terms.TooltipDamage, grenade.damage);
            yield return Stat(Terms.TooltipRange, grenade.range.ToString());
            yield return Stat(Terms.TooltipRadius, grenade.radius.ToString());
            if (grenade.style == GrenadeStyle.Stun)
                yield return Stat(Terms.TooltipStun, Seconds(grenade.duration));
            if (grenade.style == GrenadeStyle.SlowDown)
                yield return Stat(Terms.TooltipBonusSpeed, $"-{AgentExtensions.SlowDownPercent}%");
        }

        if (item.mine is { } mine)
        {
            if (mine.delay != 0)
                yield return Stat(Terms.TooltipDelay, Seconds(mine.delay));
            if (mine.damage != 0)
                yield return Stat(Terms.TooltipDamage, mine.damage);
            yield return Stat(Terms.TooltipRange, mine.range.ToString());
            yield return Stat(Terms.TooltipRadius, mine.radius.ToString());
        }

        // More than one step means healing spread over time, shown as an amount and a duration.
        // With one step or none, the amount is shown alone as health.
        if (item.heal is { steps: > 1 } meal)
        {
            yield return Stat(Terms.TooltipDigest, meal.amount);
            yield return Stat(Terms.TooltipDuration, meal.steps);
        }
        else if (item.heal is { } heal)
        {
            yield return Stat(Terms.TooltipHealth, heal.amount);
        }

        if (item.charm is { duration: > 0 } charm)
            yield return Stat(Terms.TooltipDuration, charm.duration);
        if (item.bonus is { } bonus)
        {
            yield return new TooltipItemStat(bonus.kind.GetName(), bonus.kind.GetDesc(bonus.val));
            yield return Stat(Terms.TooltipDuration, TimeHelper.FormatTimeSpan(bonus.duration));
        }
    }

    /// <summary>
    /// A charm with a duration is described by its effect and ends here. One with duration 0 goes
    /// on to the switch like other items.
    /// </summary>
    private static string GetBonus(this ITarvexItemInfoEntity item)
    {
        if (item.charm is { duration: > 0 } charm)
            return Lang.Tr(Terms.TooltipCharm, [charm.GetEffect()]);

        // The first match decides even when it yields null: an item whose effect kind is None gets
        // no bonus line, and its modification is not looked at.
        var term = item switch
        {
            { weapon.style: WeaponStyle.Crossbow } => Terms.TooltipBonusCrossbow,
            { effect: { } effect } => GetTerm(effect.kind),
            { modified: { } modified } => modified.val.GetTerm(),
            { weapon: not null, stun: not null } => Terms.TooltipBonusHammerStun,
            _ => null,
        };
        return term is null ? "" : Lang.Tr(term);
    }

    /// <summary>
    /// There is no default arm, so a value that is not listed throws. A new modification needs its
    /// arm here, with null if it has no text.
    /// </summary>
    internal static string? GetTerm(this ModificationType type) => type switch
    {
        ModificationType.Damage => Terms.TooltipBonusModDamage,
        ModificationType.Charge => Terms.TooltipBonusModAmmo,
        ModificationType.Armor => Terms.TooltipBonusModArmor,
        ModificationType.None => null,
    };

    /// <summary>
    /// As above, an unlisted kind throws, while None means that there is nothing to tell.
    /// </summary>
    private static string? GetTerm(ItemEffectKind kind) => kind switch
    {
        ItemEffectKind.MatchZoneBonus => Terms.TooltipBonusArenaPoints,
        ItemEffectKind.PerkLevelBonus => Terms.TooltipBonusPerksMaxLvl,
        ItemEffectKind.KillerRecovery => Terms.TooltipBonusVampire,
        ItemEffectKind.WeaponDurability => Terms.TooltipBonusWeaponDurability,
        ItemEffectKind.MinimapScale => Terms.TooltipBonusMinimapScale,
        ItemEffectKind.ApplyStunAndSlowdownResist => Terms.TooltipBonusApplyStunAndSlowdownResist,
        ItemEffectKind.SlowdownEnemies => Terms.TooltipBonusSlowdownNearby,
        ItemEffectKind.FoodEffectBonus => Terms.TooltipBonusFoodEffect,
        ItemEffectKind.SafeSlots => Terms.TooltipBonusPockets,
        ItemEffectKind.LootBonus => Terms.TooltipBonusExtraLootpack,
        ItemEffectKind.None => null,
    };

    public static string GetEffect(this ITarvexItemInfoCharm charm) => charm.charmEffectType.GetLang(charm.effectValue, Colors.Default.White);

    private static TooltipItemStat Stat(string term, uint value) => Stat(term, value.ToPooledString());

    private static TooltipItemStat Stat(string term, string value) => new(Lang.Tr(term), value);

    /// <summary>
    /// The cast keeps the fraction: one and a half times TicksPerSecond reads "1.5". The invariant
    /// culture makes it a point in every language.
    /// </summary>
    private static string Seconds(uint ticks) => ((float)ticks / TimeExtensions.TicksPerSecond).ToString(CultureInfo.InvariantCulture);
}
