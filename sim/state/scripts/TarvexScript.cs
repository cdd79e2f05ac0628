/*
 * Looks up a script by name and runs it with this object as the context's resolver; an unknown
 * name is logged, not thrown.
 */
namespace Tarvex.Core;

/// <summary>Runs the functions of the script file.</summary>
public sealed class TarvexScript(TarvexRefsWorld refs, IQzLogger logger) : Script.IResolver
{
    public Script.Result Invoke(string name, Script.IEntity? entity)
    {
        if (!refs.scriptRegistry.TryInvokeScript(name, new Script.Context(this, entity, other: null), out var result))
            logger.LogError($"failed to locate script '{name}'");

        return result;
    }

    /// <summary>
    /// Gives null for a T that the global random source doesn't implement.
    /// </summary>
    T? Script.IResolver.Get<T>(Script.Context context) where T : class => QzRandom.global as T;
}
