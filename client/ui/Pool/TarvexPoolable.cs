using Ostrel;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Stands at the top of a template whose copies go back to their pool instead of being destroyed.</summary>
public class TarvexPoolable : Component, IPackable
{
    private TarvexPoolEntry? _pool;
    private bool _appQuit;

    /// <summary>Another one each time it is released.</summary>
    public uint gen { get; private set; }

    public void Release()
    {
        // At the end of the game everything goes, and nothing may be moved meanwhile.
        if (_appQuit || !isAlive)
            return;

        gen++;
        _pool?.Release(this);
        OnReleased();
    }

    internal void Init(TarvexPoolEntry pool) => _pool = pool;

    protected virtual void OnReleased() { }

    protected override void OnQuit() => _appQuit = true;
}
