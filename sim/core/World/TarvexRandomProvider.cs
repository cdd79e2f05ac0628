namespace Tarvex.Core;

/// <summary>Numbered random streams whose states are part of the world.</summary>
public sealed class TarvexRandomProvider(RandomSpace space) : IQzRandomProvider
{
    public IQzRandom this[int id] => space.EnsureEntity((uint)id).EnsureRandomComp();
}
