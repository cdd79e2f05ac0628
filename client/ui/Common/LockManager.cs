using Ostrel;

namespace TarvexLib;

public enum InputLockType
{
    Tutorial = 0,
}

/// <summary>While the tutorial points at one thing, nothing else takes the player's input. The locks are counted.</summary>
public sealed class LockManager
{
    private readonly QzSignalEmitter _changedSignal = new(emitOnBind: true);
    private int _tutorialLocks;

    public bool hasLock => _tutorialLocks > 0;

    /// <summary>Also calls back when bound.</summary>
    public IQzSignal changedSignal => _changedSignal;

    public void AddLock(InputLockType type) => Set(type == InputLockType.Tutorial ? _tutorialLocks + 1 : _tutorialLocks);

    public void ReleaseLock(InputLockType type) => Set(type == InputLockType.Tutorial ? Math.Max(0, _tutorialLocks - 1) : _tutorialLocks);

    public void Reset() => Set(0);

    private void Set(int locks)
    {
        _tutorialLocks = locks;
        _changedSignal.Emit();
    }
}
