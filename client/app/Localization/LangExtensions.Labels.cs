/*
 * Turns enum values and tier numbers into texts for the player. Nearly all methods choose a term
 * in a switch and pass it to Lang.Tr; where a value may have no text, the switch gives null and
 * TrOrEmpty makes that an empty string. GetRareLang stops at the term and leaves translating to
 * its caller. Some switches have no fallback arm: there a value that is not listed throws a
 * SwitchExpressionException, so a new enum member needs an arm of its own.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public static partial class LangExtensions
{
    /// <summary>
    /// The numeral for n stands at index n - 1. The length is also the upper limit in
    /// GetRomeNumber, so adding numerals at the end is enough to extend the range.
    /// </summary>
    private static readonly string[] RomeNumbers = ["I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"];

    /// <summary>
    /// Terms, not texts, so a line is translated when it is asked for and follows the current
    /// language. Shops may have different numbers of lines, as Perk has three. Atm and Antique have
    /// no entry, and GetShopSellerDesc answers them with an empty text.
    /// </summary>
    private static readonly Dictionary<ShopType, string[]> SellerDescs = new()
    {
        [ShopType.Weapon] = [Terms.UiShopSellerWeaponDesc1, Terms.UiShopSellerWeaponDesc2],
        [ShopType.Clothes] = [Terms.UiShopSellerClothesDesc1, Terms.UiShopSellerClothesDesc2],
        [ShopType.Resource] = [Terms.UiShopSellerResourceDesc1, Terms.UiShopSellerResourceDesc2],
        [ShopType.Perk] = [Terms.UiShopSellerPerkDesc1, Terms.UiShopSellerPerkDesc2, Terms.UiShopSellerPerkDesc3],
        [ShopType.Heal] = [Terms.UiShopSellerHealDesc1, Terms.UiShopSellerHealDesc2],
        [ShopType.Food] = [Terms.UiShopSellerFoodDesc1, Terms.UiShopSellerFoodDesc2],
        [ShopType.Kitchen] = [Terms.UiShopSellerKitchenDesc1, Terms.UiShopSellerKitchenDesc2],
    };

    /// <param name="isCraft">For the list of what can be built.</param>
    public static string GetHomeRoomName(uint tier, bool isCraft) => TrOrEmpty(tier switch
    {
        1 => Terms.BuildingLivingName,
        2 => isCraft ? Terms.BuildingBathroomName : Terms.BuildingBathroomRoom,
        3 => Terms.BuildingGarageName,
        4 => Terms.BuildingKitchenName,
        5 => Terms.BuildingWorkshopName,
        6 => Terms.BuildingCorridorName,
        7 => Terms.BuildingBedroomName,
        8 => Terms.BuildingCabinetName,
        9 => Terms.BuildingWarehouseName,
        _ => null,
    });

    /// <summary>
    /// Clan rooms count their tiers apart from home rooms: tier 2 is a bedroom here, but a bathroom
    /// in GetHomeRoomName. Tiers outside 1 to 5 give an empty text.
    /// </summary>
    public static string GetClanRoomName(uint tier) => TrOrEmpty(tier switch
    {
        1 => Terms.BuildingClanHallName,
        2 => Terms.BuildingClanBedroomName,
        3 => Terms.BuildingClanWorkshopName,
        4 => Terms.BuildingClanGreenhouseName,
        5 => Terms.BuildingClanRangeName,
        _ => null,
    });

    /// <summary>
    /// Atm and Antique are listed with null on purpose: they give an empty text, while a type
    /// without an arm throws.
    /// </summary>
    public static string GetShopTypeName(this ShopType type) => TrOrEmpty(type switch
    {
        ShopType.Weapon => Terms.UiShopSellerWeapon,
        ShopType.Clothes => Terms.UiShopSellerClothes,
        ShopType.Resource => Terms.UiShopSellerResource,
        ShopType.Perk => Terms.UiShopSellerPerk,
        ShopType.Heal => Terms.UiShopSellerHeal,
        ShopType.Food => Terms.UiShopSellerFood,
        ShopType.Kitchen => Terms.UiShopKitchen,
        ShopType.Atm or ShopType.Antique => null,
    });

    /// <summary>
    /// The name of the seller, where GetShopTypeName gives that of the shop. Both switches must
    /// cover the same types, or one of them throws for a type that the other knows.
    /// </summary>
    public static string GetShopSellerName(this ShopType type) => TrOrEmpty(type switch
    {
        ShopType.Weapon => Terms.UiShopSellerWeaponName,
        ShopType.Clothes => Terms.UiShopSellerClothesName,
        ShopType.Resource => Terms.UiShopSellerResourceName,
        ShopType.Perk => Terms.UiShopSellerPerkName,
        ShopType.Heal => Terms.UiShopSellerHealName,
        ShopType.Food => Terms.UiShopSellerFoodName,
        ShopType.Kitchen => Terms.UiShopKitchenName,
        ShopType.Atm or ShopType.Antique => null,
    });

    /// <summary>One of the lines with which the seller greets.</summary>
    public static string GetShopSellerDesc(this ShopType type, QzRandom random) =>
        SellerDescs.TryGetValue(type, out var terms) ? Lang.Tr(random.Element(terms)) : "";

    /// <summary>
    /// Tiers 1 to 3 have a name; 0 and anything above 3 give an empty text.
    /// </summary>
    public static string GetArenaName(uint tier) => TrOrEmpty(tier switch
    {
        1 => Terms.UiMatchRegisterCardArena1,
        2 => Terms.UiMatchRegisterCardArena2,
        3 => Terms.UiMatchRegisterCardArena3,
        _ => null,
    });

    /// <summary>
    /// Checks the range before the lookup: 4 reads index 3 and gives IV, while 0 and 11 give an
    /// empty text instead of an index error.
    /// </summary>
    public static string GetRomeNumber(uint number) => number >= 1 && number <= RomeNumbers.Length ? RomeNumbers[number - 1] : "";

    /// <summary>The term, not its text.</summary>
    public static string GetRareLang(uint rarity) => rarity switch
    {
        1 => Terms.TooltipRare1,
        2 => Terms.TooltipRare2,
        3 => Terms.TooltipRare3,
        4 => Terms.TooltipRare4,
        5 => Terms.TooltipRare5,
        _ => "",
    };

    /// <summary>
    /// Each kind has a term, so there is no empty case here; only the amount from GetDesc can be
    /// empty.
    /// </summary>
    public static string GetName(this FoodBonusKind kind) => Lang.Tr(kind switch
    {
        FoodBonusKind.MaxHp => Terms.TooltipBonusMaxHealth,
        FoodBonusKind.Speed => Terms.TooltipBonusSpeed,
        FoodBonusKind.XP => Terms.TooltipBonusXpGain,
        FoodBonusKind.Resurrection => Terms.TooltipBonusResurrection,
    });

    /// <summary>
    /// The amount that goes with GetName, not translated: MaxHp with 15 gives 15, Speed or XP with
    /// 15 gives 15%. Resurrection has no amount, so its value is ignored.
    /// </summary>
    public static string GetDesc(this FoodBonusKind kind, uint value) => kind switch
    {
        FoodBonusKind.MaxHp => value.ToPooledString(),
        FoodBonusKind.Speed or FoodBonusKind.XP => $"{value}%",
        FoodBonusKind.Resurrection => "",
    };

    /// <param name="colorName">One of <see cref="Colors"/>, for the coloured part of the text.</param>
    public static string GetLang(this CharmEffectType type, uint value, string colorName) => Lang.Tr(type switch
    {
        CharmEffectType.SpeedIncrease => Terms.TooltipSpeedIncrease,
        CharmEffectType.ExplosionIncrease => Terms.TooltipExplosionIncrease,
        CharmEffectType.KillRewardIncrease => Terms.TooltipKillRewardIncrease,
        CharmEffectType.HealthRegeneration => Terms.TooltipHealthRegeneration,
        CharmEffectType.ProtectionIncrease => Terms.TooltipProtectionIncrease,
        CharmEffectType.AttackIncrease => Terms.TooltipAttackIncrease,
        CharmEffectType.Reflect => Terms.TooltipReflect,
        CharmEffectType.EnemySpeedDecrease => Terms.TooltipEnemySpeedDecrease,
        CharmEffectType.EnemyStun => Terms.TooltipEnemyStun,
        CharmEffectType.ViewScale => Terms.TooltipViewScale,
    }, [value, ColorProvider.GetHex(colorName)]);

    /// <summary>
    /// Each arm calls Lang.Tr itself, because the count has to go into the text along with the
    /// term.
    /// </summary>
    public static string GetLang(this TaskCategory category, int count) => category switch
    {
        TaskCategory.Active => Lang.Tr(Terms.UiTasksCategoryActive, count),
        TaskCategory.Temporary => Lang.Tr(Terms.UiTasksCategoryTemporary, count),
        TaskCategory.Completed => Lang.Tr(Terms.UiTasksCategoryCompleted, count),
    };

    /// <summary>
    /// Any kind other than the two dumpsters is called a plain chest, so a new kind gets that name
    /// without an error.
    /// </summary>
    public static string GetLang(this ChestKind kind) => Lang.Tr(kind switch
    {
        ChestKind.DumpsterBig => Terms.UiLootDumpsterBig,
        ChestKind.DumpsterSmall => Terms.UiLootDumpsterSmall,
        _ => Terms.UiLootChest,
    });

    /// <summary>
    /// Slots that are neither for dress nor for weapons borrow the name of the home chest building,
    /// so a change to that term shows here too.
    /// </summary>
    public static string GetLang(this InventorySlotAcceptedKind kind) => Lang.Tr(kind switch
    {
        InventorySlotAcceptedKind.Dress => Terms.UiStorageDress,
        InventorySlotAcceptedKind.Weapon => Terms.UiStorageWeapon,
        _ => Terms.BuildingHomeChest1Name,
    });

    /// <summary>
    /// Has no fallback: a new category throws until it is given a term.
    /// </summary>
    public static string GetLang(this PerkCategory category) => Lang.Tr(category switch
    {
        PerkCategory.Weapon => Terms.UiPerksWeapon,
        PerkCategory.Consumables => Terms.UiPerksConsumables,
        PerkCategory.Stats => Terms.UiPerksStats,
    });

    /// <summary>
    /// Null means that there is nothing to say, and it must not reach Lang.Tr. The methods that
    /// explain refused actions rely on this as well.
    /// </summary>
    private static string TrOrEmpty(string? term) => term is null ? "" : Lang.Tr(term);
}
