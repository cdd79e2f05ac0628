/*
 * Registers scripts that put fixed content into the pool which the context names as owner, as a
 * script's output is not its return value. Giving wraps such an action as a script node and
 * reports success unless the action throws.
 */
namespace Tarvex.Core.Tests;

/// <summary>Scripts by name, without a file: what they give to whoever runs them.</summary>
public static class TestScripts
{
    /// <summary>
    /// If the owner is no ChunkPool, the cast yields null and nothing is added, without an error.
    /// </summary>
    public static void AddMobScript(this TarvexRefsWorld refs, string name, params uint[] mobs) =>
        refs.scriptRegistry.AddFunc(name, new Giving(pool => (pool as ChunkPool)?.mobs.AddRange(mobs)));

    public static void AddLootScript(this TarvexRefsWorld refs, string name, params InventoryStack[] stacks) =>
        refs.scriptRegistry.AddFunc(name, new Giving(pool => (pool as StackPool)?.items.AddRange(stacks)));

    public static void AddFailingScript(this TarvexRefsWorld refs, string name) =>
        refs.scriptRegistry.AddFunc(name, new Giving(_ => throw new InvalidDataException("bad script")));

    private sealed class Giving(Action<Script.IEntity?> give) : Script.INode
    {
        public Script.Result Eval(Script.Context context)
        {
            give(context.owner);
            return true;
        }
    }
}
