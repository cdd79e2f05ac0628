using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public static class ArenaWorldExtensions
{
    /// <summary>Near enough to the player for badges, timers and effects.</summary>
    public static bool IsNear(this ArenaWorld world, ITarvexFieldEntity entity) =>
        entity.GetPosition().DistanceTo(world.myAgent.GetPosition()) <= (int)Const.Camera.VisibleAreaRadius;

    /// <summary>Takes something from the pool that shows on the screen over its place in the arena.</summary>
    public static T TakeBadge<T>(this ArenaWorld world, string name) where T : TarvexPoolable
    {
        var badge = world.arenaPool.Take<T>(name);
        badge.transform.SetParent(world.healthCanvasRoot, keepsWorldPlace: false);
        badge.transform.localScale = Vector3.One;
        return badge;
    }
}
