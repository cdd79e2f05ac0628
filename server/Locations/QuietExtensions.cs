namespace Tarvex.Server;

public static class QuietExtensions
{
    private static readonly Fixed AtPost = 1;

    /// <summary>Whether nothing goes on that whoever comes later could miss: no fight, no fire, and all guards are back.</summary>
    public static bool IsQuiet(this FieldSpace field)
    {
        if (field.location.matchComp is not null)
            return false;

        foreach (var thing in field)
        {
            if (thing is not { agroComp: null, grenadeComp: null, damageAreaComp: null, mineExplosionComp: null, deadComp: null, charmEffectComp: null }
                || thing.GetActivity() != ActivityType.Move
                || thing.guardComp is { } guard && thing.GetPosition().DistanceTo(new FixedPoint(guard.x, guard.y)) > AtPost)
                return false;
        }

        return true;
    }
}
