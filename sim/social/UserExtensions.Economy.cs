/*
 * Sums the value of a user's items by kind and records it as one entry in the user's trackSpace.
 * TrackEconomy picks the stacks through CollectStacks, where the action decides whether carried
 * things, the stash or the collections count, and feeds them to EconomySum. TrackHome runs it
 * twice, so the stash and the collections become separate entries.
 */
namespace Tarvex.Core;

public static partial class UserExtensions
{
    /// <summary>Notes what the player's things are worth, by kind.</summary>
    public static void TrackEconomy(this IServerUser user, TrackAction action)
    {
        var sum = new EconomySum();
        var refs = user.entity.space.refs;
        var field = user.realm.GetCurrentFieldSpace(user.entity).space;
        var isMatch = action is TrackAction.Arena_Start or TrackAction.Arena_Finish;
        foreach (var stack in CollectStacks(user.entity, field, action))
        {
            // Items without a row in the reference table are skipped. For the arena actions, so
            // are those whose tier doesn't fit, while other actions count them.
            if (refs.itemInfo[stack.itemId] is { } info && !(isMatch && user.entity.HasTierMismatch(info)))
                sum.Add(info, stack);
        }

        // Weapon and armor are rounded down only after summing: two weapons worth 10.5 each give
        // 21, not 20.
        var track = user.trackSpace.CreateEntity().SetAction(TrackGroup.Economy, action).SetEconomy(
            sum.bollars, sum.sale, Fixed.Floor(sum.weapon), Fixed.Floor(sum.armor), sum.grenade, sum.heal, sum.food, sum.book, sum.resource);
        // Without a field there are no player stats to read, so this part of the entry is left
        // unset.
        if (field is not null)
            track.SetTier(field.GetPlayerStats(user.entity.authComp?.id ?? Guid.Empty).userLocId);
    }

    /// <summary>Notes what the player leaves behind at home. Elsewhere nothing.</summary>
    public static void TrackHome(this IServerUser user)
    {
        // Comparing with true also sends a user without a field away, as the chain then gives
        // null.
        if (user.realm.GetCurrentFieldSpace(user.entity).space?.location.IsHome() != true)
            return;

        user.TrackEconomy(TrackAction.Stash);
        user.TrackEconomy(TrackAction.Collections);
    }

    /// <summary>
    /// Stash and Collections outside the home fall through to the empty list, as do actions not
    /// named here. TrackEconomy still writes an entry then, with zero sums.
    /// </summary>
    private static IEnumerable<InventoryStack> CollectStacks(UserEntity user, FieldSpace? field, TrackAction action) => action switch
    {
        TrackAction.Enter or TrackAction.Death or TrackAction.Map or TrackAction.Arena_Start or TrackAction.Arena_Finish =>
            Stacks(user.inventoryComp?.slots).Concat(Stacks(user.equipmentComp?.slots)),

        // The homes of all players run side by side. The player's own is the one that the player is in: there are no visits.
        TrackAction.Stash when field is { location.pinComp.id: HomePinId } => CollectStash(field),
        TrackAction.Collections when field is { location.pinComp.id: HomePinId } =>
            field.entities.SelectMany(entity => Stacks(entity.collectionComp?.slots)),
        _ => [],
    };

    private static IEnumerable<InventoryStack> CollectStash(FieldSpace home)
    {
        // Players standing in the home are left out, or what they carry would count as stash.
        var things = home.entities.Where(entity => entity.playerComp is null);
        return things.SelectMany(entity => Stacks(entity.inventoryComp?.slots))
            .Concat(things.SelectMany(entity => Stacks(entity.equipmentComp?.slots)))
            .Concat(home.entities.SelectMany(CollectIngredients));

        // Ingredients already put into a workbench still count: a recipe with 3 of an item and 2
        // pieces in progress yields a stack of 6.
        IEnumerable<InventoryStack> CollectIngredients(FieldEntity entity) =>
            entity.workbenchComp is { } bench && home.refs.craftInfo[bench.recipeId]?.recipe is { } recipe
                ? recipe.stacks.Select(stack => new InventoryStack(stack.itemId, stack.count * bench.itemInProgressCount, stack.charge, stack.durability))
                : [];
    }

    private static IEnumerable<InventoryStack> Stacks(IEnumerable<InventorySlot>? slots) => slots?.Select(slot => slot.stack) ?? [];

    private struct EconomySum
    {
        public int bollars;
        public int sale;
        public Fixed weapon;
        public Fixed armor;
        public int grenade;
        public int heal;
        public int food;
        public int book;
        public int resource;

        public void Add(ITarvexItemInfoEntity info, InventoryStack stack)
        {
            var value = info.economy?.val ?? 0;
            // A product too big for an int wraps round instead of throwing.
            var total = unchecked(value * (int)stack.count);
            // Value shrinks with wear: 30 of 120 durability left on an item worth 200 gives 50.
            // Items without a durability above 0 keep their full value, which also avoids dividing
            // by zero.
            var worn = info.durable is { durability: > 0 } durable ? (Fixed)stack.durability / (int)durable.durability * value : value;

            // The kinds don't exclude each other: an antique weapon adds to both sale and weapon.
            bollars += info.id == InventoryExtensions.BollarItemId ? total : 0;
            sale += info.antique is null ? 0 : total;
            weapon += info.weapon is null ? 0 : worn;
            armor += info.dress is null && info.bag is null ? 0 : worn;
            grenade += info.grenade is null ? 0 : total;
            heal += info.consumable?.type is ConsumeType.Pill or ConsumeType.Bandage or ConsumeType.Heal ? total : 0;
            food += info.consumable?.type is ConsumeType.Drink or ConsumeType.Eat ? total : 0;
            book += info.perk is null ? 0 : total;
            resource += info.resource is null ? 0 : total;
        }
    }
}
