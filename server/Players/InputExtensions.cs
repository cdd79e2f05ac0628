namespace Tarvex.Server;

public static class InputExtensions
{
    /// <summary>Whether the player does no more than walk in this tick, or nothing at all.</summary>
    public static bool IsStep(this InputEntity input) =>
        input.componentCount == (input.metaComp is null ? 0 : 1) + (input.moveComp is null ? 0 : 1);
}
