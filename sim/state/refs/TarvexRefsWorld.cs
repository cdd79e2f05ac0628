namespace Tarvex.Core;

/// <summary>All reference data.</summary>
public sealed partial class TarvexRefsWorld : TarvexRefsTables, ITarvexRefsWorld
{
    public TarvexRefsWorld() => ScriptNodes.Register(this);

    public Script.Registry scriptRegistry { get; } = new();
}
