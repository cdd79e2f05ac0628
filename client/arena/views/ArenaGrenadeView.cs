using TarvexLib;

namespace Game;

/// <summary>A grenade, in the hand or on its way.</summary>
public sealed class ArenaGrenadeView : TarvexPoolable
{
    /// <summary>It has lain there long enough.</summary>
    public bool shouldRelease { get; private set; }

    /// <summary>True for what lies there until somebody slips on it.</summary>
    public bool shouldStayAfterExplosion { get; private set; }

    protected override void OnReleased()
    {
        base.OnReleased();
        (shouldRelease, shouldStayAfterExplosion) = (false, false);
    }
}
