using Ostrel;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Stands at the top of a template whose copies go back to their pool instead of being destroyed.</summary>
public class TarvexPoolable : Component, IPackable
{
    private TarvexPoolEntry? _pool;
    private bool _appQuit;
    private bool _isSpare;

    /// <summary>Another one each time it is released.</summary>
    public uint gen { get; private set; }

    /// <summary>Does nothing if it has gone back already, as effects do by themselves: else two would get it next.</summary>
    public void Release()
    {
        // At the end of the game everything goes, and nothing may be moved meanwhile.
        if (_appQuit || _isSpare || !isAlive)
            return;

        gen++;
        _isSpare = _pool is not null;
        _pool?.Release(this);
        OnReleased();
    }

    internal void Init(TarvexPoolEntry pool) => (_pool, _isSpare) = (pool, true);

    internal void Take() => _isSpare = false;

    protected virtual void OnReleased() { }

    protected override void OnQuit() => _appQuit = true;
}
