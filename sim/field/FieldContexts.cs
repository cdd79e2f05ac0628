namespace Tarvex.Core.Systems.Field;

/// <summary>Says who runs a field.</summary>
public interface IFieldContext;

/// <summary>The client runs its copy for its own agent only; all others come from the server.</summary>
public sealed class ClientFieldContext(FieldEntity me) : IFieldContext
{
    public FieldEntity me { get; } = me;
}

public sealed class ServerFieldContext : IFieldContext;

internal static class FieldContextExtensions
{
    /// <summary>Whether the rules that run for each agent run for this one here.</summary>
    public static bool Runs(this IFieldContext ctx, bool isServer, FieldEntity agent) => isServer || ((ClientFieldContext)ctx).me == agent;
}
