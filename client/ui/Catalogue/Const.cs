/*
 * Turns values of the game into names of colours and sprites: rarity, chat decor, bank badge, task
 * category, shop type and kind of money each go through a switch or a test. The methods keep no
 * state and return names only; the colour itself is looked up elsewhere, as StringExtensions.Paint
 * does through ColorProvider. Values that nothing matches get a default name, except shop types,
 * which throw.
 */
using System.Numerics;
using Tarvex.Core;
using Vessel.Maths;

namespace TarvexLib;

/// <summary>Names and numbers that screens share, and which of them stand for a value of the game.</summary>
public static partial class Const
{
    /// <summary>
    /// Ranks count from 1. Both 0 and whatever lies above 5 get the first colour, so callers need
    /// no range check.
    /// </summary>
    public static string GetRareColorIdx(uint rarity) => rarity switch
    {
        2 => Colors.Rare.Second,
        3 => Colors.Rare.Third,
        4 => Colors.Rare.Fourth,
        5 => Colors.Rare.Fifth,
        _ => Colors.Rare.First,
    };

    /// <summary>
    /// Falls back like GetRareColorIdx: rarity 7 gives the pair of the first rank.
    /// </summary>
    public static (string upper, string lower) GetSlotRareColorIdx(uint rarity) => rarity switch
    {
        2 => (Colors.SlotRare.SecondUp, Colors.SlotRare.SecondDown),
        3 => (Colors.SlotRare.ThirdUp, Colors.SlotRare.ThirdDown),
        4 => (Colors.SlotRare.FourthUp, Colors.SlotRare.FourthDown),
        5 => (Colors.SlotRare.FifthUp, Colors.SlotRare.FifthDown),
        _ => (Colors.SlotRare.FirstUp, Colors.SlotRare.FirstDown),
    };

    /// <summary>
    /// The range is tested first because GetRareColorIdx would give 0 or 6 the first rare colour,
    /// while such mobs get a white name.
    /// </summary>
    public static string GetMobNameColorIdx(uint rarity) => rarity is >= 1 and <= 5 ? GetRareColorIdx(rarity) : Colors.Default.White;

    public static string GetChatColorIdx(ChatDecor decor) => decor switch
    {
        ChatDecor.Chat2 => Colors.ChatRare.Second,
        ChatDecor.Chat3 => Colors.ChatRare.Third,
        ChatDecor.Chat4 => Colors.ChatRare.Fourth,
        ChatDecor.Chat5 => Colors.ChatRare.Fifth,
        _ => Colors.Rare.First,
    };

    public static string GetBankBadgeColorIdx(BankBadge badge) => badge switch
    {
        BankBadge.Sale => Colors.Bank.Sale,
        BankBadge.Limited => Colors.Bank.Limited,
        BankBadge.Best => Colors.Bank.Best,
        _ => Colors.Bank.New,
    };

    /// <summary>
    /// The flag matters for completed tasks alone: with it they fall through to the half
    /// transparent grey, while active and temporary ones keep their colour.
    /// </summary>
    public static string GetColorByTaskCategory(TaskCategory category, bool isSemiTransparent = false) => category switch
    {
        TaskCategory.Active => Colors.Default.GreenLight,
        TaskCategory.Temporary => Colors.Rare.Third,
        TaskCategory.Completed when !isSemiTransparent => Colors.Default.GreyLight,
        _ => Colors.Default.GreyLightA50,
    };

    /// <summary>
    /// Has no fallback: a shop type without a line here ends in a SwitchExpressionException as soon
    /// as its icon is asked for.
    /// </summary>
    public static string GetIconByShopType(ShopType category) => category switch
    {
        ShopType.Weapon => Sprites.EquipWeapon,
        ShopType.Clothes => Sprites.EquipBody,
        ShopType.Resource => Sprites.UiBankResources,
        ShopType.Perk => Sprites.UiBankPerks,
        ShopType.Heal => Sprites.UiPerkOptions,
        ShopType.Food or ShopType.Kitchen => Sprites.UiFood,
        ShopType.Atm or ShopType.Antique => throw new ArgumentOutOfRangeException(nameof(category), category, "No seller has this shop"),
    };

    public static class Camera
    {
        public const float VisibleAreaRadius = 10;

        public static readonly Quaternion Rotation = Projection.Euler(0, 0, -45);
    }

    /// <summary>Pictures within texts.</summary>
    public static class RichSprites
    {
        public const string UiBollars = Sprites.UiBollars;
        public const string UiChachings = Sprites.UiCoin;

        public static string GetIconName(UserExtensions.MoneyKind kind) =>
            kind == UserExtensions.MoneyKind.Chaching ? UiChachings : UiBollars;

        public static string GetStringIcon(UserExtensions.MoneyKind kind) => GetIconName(kind).ToRichSprite();
    }
}
