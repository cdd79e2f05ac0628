namespace Tarvex.Core;

/// <summary>All reference data.</summary>
public sealed partial class TarvexRefsWorld : TarvexRefsTables, ITarvexRefsWorld;
