/*
 * Makes the items that the tests share and translates between slots and short texts. AddTo first
 * creates an entity for each name and then gives it its traits, on which other refs and the tests
 * build. Both kinds of Fill read their text through Parse, and Show writes slots back in the same
 * notation, so a test can set up and compare an inventory as one string.
 */
namespace Tarvex.Core.Tests;

/// <summary>
/// Items by name, and slots as text: "wood:7 - sword@50" is seven of wood, an empty slot, and a sword with a durability of 50.
/// </summary>
public static class TestItems
{
    /// <summary>
    /// Show looks a name up by its number, so the numbers have to be unique as well as the names.
    /// </summary>
    private static readonly Dictionary<string, uint> Ids = new()
    {
        ["wood"] = 1, ["stone"] = 2, ["bollars"] = 51, ["chachings"] = 52, ["fists"] = 201, ["sword"] = 202, ["pistol"] = 203,
        ["apple"] = 300, ["bandage"] = 301, ["potion"] = 302, ["mine"] = 303, ["grenade"] = 310, ["helmet"] = 320, ["boots"] = 321,
        ["bag3"] = 330, ["bag5"] = 331, ["charm"] = 340, ["charm2"] = 341, ["bigcharm"] = 342, ["relic"] = 350,
    };

    /// <summary>
    /// An unknown name throws, so a slip in a test's text fails at once instead of giving an empty
    /// slot.
    /// </summary>
    public static uint IdOf(string name) => Ids[name];

    public static void AddTo(TarvexRefsWorld refs)
    {
        // Done for all names before the first Add, which only looks entities up and would find
        // nothing otherwise.
        foreach (var (name, id) in Ids)
            refs.itemInfoSpace.EnsureEntity(id).SetIdent(name);

        // The numbers are the stack sizes. Parse does not compare a count with them, so a text can
        // ask for more than a stack holds.
        Add("wood").SetStackable(10).SetResource();
        Add("stone").SetStackable(20);
        Add("bollars").SetStackable(100);
        Add("chachings").SetStackable(100);
        // Same delay, duration and range as the sword, so that the two differ in their damage
        // alone, 1 against 9.
        Add("fists").SetWeapon(damage: 1, delay: 2, duration: 5, range: 1, missChance: 0, pierce: 0, WeaponStyle.Fists);
        Add("sword").SetWeapon(damage: 9, delay: 2, duration: 5, range: 1, missChance: 0, pierce: 0, WeaponStyle.Sword).SetDurable(100).SetTier(3)
            .SetTradePrice(10, 20).SetPrice(bollars: 50, chaching: 0);
        Add("pistol").SetWeapon(damage: 9, delay: 2, duration: 5, range: 9, missChance: 0, pierce: 0, WeaponStyle.Pistol).SetDurable(200).SetCharge(12, 20, 1);
        Add("apple").SetStackable(5).SetConsumable(ConsumeMethod.Immediate, ConsumeType.Eat).SetBonus(FoodBonusKind.Speed, val: 10, duration: 100)
            .SetTradePrice(1, 2).SetPrice(bollars: 3, chaching: 0);
        Add("bandage").SetStackable(5).SetConsumable(ConsumeMethod.Continuous, ConsumeType.Bandage).SetHeal(amount: 20, steps: 4);
        Add("potion").SetConsumable(ConsumeMethod.Immediate, ConsumeType.Potion).SetBonus(FoodBonusKind.Resurrection, val: 1, duration: 100);
        Add("mine").SetStackable(5).SetConsumable(ConsumeMethod.Immediate, ConsumeType.Mine).SetMine(range: 1, radius: 2, damage: 9, pierce: 0, delay: 5);
        Add("grenade").SetStackable(5).SetGrenade(range: 5, radius: 2, damage: 9, delay: 5, duration: 5, pierce: 0, GrenadeStyle.Frag);
        Add("helmet").SetDress(DressPart.Hat, 0).SetDurable(50).SetArmor(10);
        Add("boots").SetDress(DressPart.Boots, 0).SetDurable(50).SetSpeed(5);
        Add("bag3").SetBag(3);
        Add("bag5").SetBag(5);
        Add("charm").SetCharm(1, 10, 5, CharmEffectType.SpeedIncrease).SetRare(1);
        Add("charm2").SetCharm(2, 10, 5, CharmEffectType.SpeedIncrease).SetRare(2);
        Add("bigcharm").SetCharm(3, 10, 5, CharmEffectType.SpeedIncrease).SetRare(5);
        Add("relic").SetStackable(10).SetAntique(25).SetExchangeable();

        ItemInfoEntity Add(string name) => refs.itemInfoSpace.GetEntity(IdOf(name))!;
    }

    public static void Fill<TEntity>(this RecipeComponent<TEntity> recipe, string text) where TEntity : class, IEntity
    {
        // Adds to what the recipe already holds. Blanks are not skipped here: an empty text or a
        // double blank gives an empty name, which throws.
        foreach (var stack in text.Split(' '))
            recipe.Add(Parse(stack));
    }

    /// <summary>Slots that the text does not reach become empty.</summary>
    public static void Fill(this IReadOnlyList<InventorySlot> slots, string text)
    {
        // Here blanks are skipped, so an empty text clears all slots. An empty slot in between
        // needs its dash, as position alone decides: "- - boots" reaches slot 2. Stacks beyond the
        // last slot are dropped without a word.
        var stacks = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < slots.Count; i++)
            slots[i].Set(i < stacks.Length ? Parse(stacks[i]) : InventoryStack.empty);
    }

    /// <summary>Without the empty slots at the end.</summary>
    public static string Show(this IReadOnlyList<InventorySlot> slots) =>
        string.Join(' ', slots.Select(slot => Show(slot.stack))).TrimEnd('-', ' ');

    private static InventoryStack Parse(string text)
    {
        if (text == "-")
            return InventoryStack.empty;

        // The durability is cut off first, then the count, so both together read "wood:7@5".
        // Without an @ it is 0, which for a thing that wears out means broken; above 65535 the
        // parsing throws.
        var (rest, durability) = text.Split('@') is [var left, var right] ? (left, ushort.Parse(right)) : (text, (ushort)0);
        return rest.Split(':') is [var name, var count]
            ? new InventoryStack(IdOf(name), uint.Parse(count), 0, durability)
            : new InventoryStack(IdOf(rest), 1, 0, durability);
    }

    private static string Show(InventoryStack stack)
    {
        // Dashes between filled slots stay, so positions can be read off; those at the end are
        // trimmed by the caller.
        if (stack.isEmpty)
            return "-";

        var name = Ids.First(entry => entry.Value == stack.itemId).Key;
        // A count of 1 and a durability of 0 are left out, just as Parse fills them in:
        // "sword:1@0" comes back as "sword".
        return name + (stack.count == 1 ? "" : $":{stack.count}") + (stack.durability == 0 ? "" : $"@{stack.durability}");
    }
}
