/*
 * Binds node numbers and function names to classes that put mobs, stacks, chests, money and the
 * like into a pool. Once Register has run, the registry can build a node by handing its factory
 * the stream, from which the operands are read. When a script runs, Eval looks at context.owner
 * and adds only if that is the kind of pool it wants: ChunkPool, StackPool or BankPool. The
 * results follow no common rule: nodes that fill a ChunkPool return false even after adding, while
 * the money and diary nodes return true even without a pool.
 */
namespace Tarvex.Core;

/// <summary>
/// The game's own script nodes. They add to the pool that the script runs for, if it is one that they know, so one script can serve
/// several callers.
/// </summary>
internal static class ScriptNodes
{
    public static void Register(TarvexRefsWorld refs)
    {
        var registry = refs.scriptRegistry;
        // The numbers and the operands that a factory reads have to match the script data: a
        // factory that reads too much or too little shifts whatever is read next.
        registry.AddNode(51, (_, stream) => new MobPoolScript(stream.ReadLEB()));
        registry.AddNode(52, (_, stream) => new ItemPoolScript(ScriptedStack.Read(refs, stream)));
        registry.AddNode(53, (_, stream) => new ChestPoolScript(refs.chestInfoSpace.GetEntity(stream.ReadLEB())));
        // Arguments are evaluated from left to right, so the chachings node comes first in the
        // stream.
        registry.AddNode(54, (_, stream) => new MoneyPoolScript(registry.ReadNode(stream), registry.ReadNode(stream)));
        registry.AddNode(55, (_, stream) => new GraffitiPoolScript(stream.ReadLEB()));
        registry.AddNode(56, (_, stream) => new TeleportPoolScript((TeleportGroup)stream.ReadU8()));
        registry.AddNode(57, (_, stream) => new BuildingPoolScript(refs, stream.ReadLEB()));
        registry.AddNode(58, (_, stream) => new DiaryExperiencePoolScript(registry.ReadNode(stream)));

        registry.AddFunc("diary.premium", new BankActionScript(BankAction.BuyPremiumDiary, isAlwaysTrue: true));
        registry.AddFunc("bank_pocket", new BankActionScript(BankAction.BuyPocket));
        registry.AddFunc("bank_chachings_subscription", new BankActionScript(BankAction.BuyChachingsSubscription));
    }

    /// <summary>
    /// Rounds down and skips what isn't positive: 2.7 adds 2, while 0.9 adds no entry. The series
    /// may be null, and then nothing is added.
    /// </summary>
    private static void AddWhole(this SeriesValue? series, Script.Result amount)
    {
        if (Fixed.Floor(amount) is var whole and > 0)
            series?.Add((uint)whole);
    }

    private sealed class MobPoolScript(uint mobId) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            (context.owner as ChunkPool)?.mobs.Add(mobId);
            return false;
        }
    }

    private sealed class ItemPoolScript(ScriptedStack scripted) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            // Drawn before the owner is checked, so the result tells whether a stack came out even
            // where no pool takes it.
            var stack = scripted.Eval(context);
            if (stack.isEmpty)
                return false;

            if (context.owner is not StackPool pool)
                return true;

            // Merging needs both a pool that allows it and an item with a stackable component,
            // which gives the limit of a stack. Otherwise the stack gets an entry of its own.
            if (pool.isStackable && scripted.itemInfo.stackableComp is { } stackable)
                pool.AddStackable(stack, stackable.limit);
            else
                pool.items.Add(stack);
            return true;
        }
    }

    private sealed class ChestPoolScript(ChestInfoEntity? chestInfo) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            // An unknown chest, or one without a kind, is passed over, since the kind is the key
            // of the list.
            if (chestInfo?.kindComp is { } kind && context.owner is ChunkPool pool)
                pool.GetChestList(kind.val).Add(chestInfo.id);

            return false;
        }
    }

    private sealed class MoneyPoolScript(Script.INode chachings, Script.INode bollars) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            // The parentheses below end the null-conditional chain, so both amounts are evaluated
            // even without a pool, and AddWhole then gets a null series.
            var pool = context.owner as BankPool;
            (pool?.chachings).AddWhole(chachings.Eval(context));
            (pool?.bollars).AddWhole(bollars.Eval(context));
            return true;
        }
    }

    private sealed class GraffitiPoolScript(uint graffitiId) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            (context.owner as ChunkPool)?.graffiti.Add(graffitiId);
            return false;
        }
    }

    private sealed class TeleportPoolScript(TeleportGroup group) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            // Only the number of entries counts.
            (context.owner as ChunkPool)?.GetTeleportList(group).Add(0);
            return false;
        }
    }

    private sealed class BuildingPoolScript(TarvexRefsWorld refs, uint buildingId) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            if (refs.buildingInfoSpace.GetEntity(buildingId) is not { } building || context.owner is not BankPool pool)
                return false;

            pool.buildings.Add(building);
            return true;
        }
    }

    private sealed class DiaryExperiencePoolScript(Script.INode diaryExp) : Script.INode
    {
        /// <summary>
        /// Unlike in MoneyPoolScript, the amount is not evaluated when the owner is no BankPool,
        /// because the whole chain stops at the null.
        /// </summary>
        public Script.Result Eval(Script.Context context)
        {
            (context.owner as BankPool)?.diaryExp.AddWhole(diaryExp.Eval(context));
            return true;
        }
    }

    private sealed class BankActionScript(BankAction action, bool isAlwaysTrue = false) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            var pool = context.owner as BankPool;
            pool?.actions.Add(action);
            // Without a BankPool, only an action registered with isAlwaysTrue, here diary.premium,
            // yields true.
            return pool is not null || isAlwaysTrue;
        }
    }

    /// <summary>A stack whose numbers are drawn anew each time.</summary>
    private sealed class ScriptedStack(
        ItemInfoEntity itemInfo, Script.INode? countNode, Script.INode? durabilityNode, Script.INode? chargeNode)
    {
        public ItemInfoEntity itemInfo { get; } = itemInfo;

        public static ScriptedStack Read(TarvexRefsWorld refs, VeskReadStream stream)
        {
            // The order is fixed: item id, flags, then the nodes for count, durability and charge,
            // each there only if its flag is set.
            var itemId = stream.ReadILEB();
            var flags = (InventoryStack.Flags)stream.ReadU8();
            return new ScriptedStack(
                refs.itemInfoSpace.GetEntity((uint)itemId) ?? throw new KeyNotFoundException($"Item with {itemId} not found"),
                ReadNode(InventoryStack.Flags.Count),
                ReadNode(InventoryStack.Flags.Durabillity),
                ReadNode(InventoryStack.Flags.Charge));

            Script.INode? ReadNode(InventoryStack.Flags flag) => flags.Has(flag) ? refs.scriptRegistry.ReadNode(stream) : null;
        }

        public InventoryStack Eval(Script.Context context)
        {
            var count = Eval(countNode, 1);
            // Without a node, a durable item gets the durability of its component. An item without
            // the component gets 0, and its node, if there is one, is read but not evaluated.
            var durability = itemInfo.durableComp is { } durable ? Eval(durabilityNode, durable.durability) : 0;
            var charge = itemInfo.chargeComp is { } chargeable ? Eval(chargeNode, chargeable.capacity) : 0;
            return new InventoryStack(itemInfo.id, count, (ushort)charge, (ushort)durability);

            // Drops the fraction: a result of 3.75 gives 3.
            uint Eval(Script.INode? node, uint defaultValue) =>
                node is null ? defaultValue : (uint)(node.Eval(context).value.raw / Fixed.One.raw);
        }
    }
}
