namespace Tarvex.Core;

/// <summary>Does nothing unless a player asks for it. In most ticks nobody asks for more than a step, and it need not run.</summary>
public interface IRequestSystem : IExecuteSystem;

public static class RequestExtensions
{
    /// <summary>Whether the player does no more than walk in this tick, or nothing at all.</summary>
    public static bool IsStep(this InputEntity input) =>
        input.componentCount == (input.metaComp is null ? 0 : 1) + (input.moveComp is null ? 0 : 1);
}
