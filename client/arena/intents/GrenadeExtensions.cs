using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public static class GrenadeExtensions
{
    private const float Gravity = 8;
    private const float ExtraSpeed = 0.5f;

    // A point exactly at the greatest distance could count as beyond it.
    private static readonly Fixed Margin = Fixed.FromRaw(20);

    /// <summary>Where on the field the player aims; the corner of it if there is nothing to throw.</summary>
    public static Vector2 GetAimPoint(this GrenadeButtonPresenter button, ArenaWorld world)
    {
        if (world.meArena?.instanceComp?.positionRoot is not { } me || world.myAgent.equipment is not { slots.Count: > EquipmentSlot.Grenade } equipment
            || equipment.slots[EquipmentSlot.Grenade].GetItemInfo()?.grenade is not { } grenade)
            return Vector2.Zero;

        var direction = Vector3.Transform(button.intent.ToV3(), Const.Camera.Rotation).XY();
        return me.position.XZ() + direction * (float)(world.myAgent.GetThrowReach(grenade) - Margin);
    }

    /// <summary>
    /// Where the grenade is thrown to. The agent is ahead of the picture from which the player aims, and a walking one takes another step before the throw is
    /// checked: without allowing for that, far throws against the way walked would be refused.
    /// </summary>
    public static FixedPoint GetThrowPoint(this GrenadeButtonPresenter button, ArenaWorld world, bool isWalking)
    {
        var (agent, aim) = (world.myAgent, button.GetAimPoint(world));
        var (from, point) = (agent.GetPosition(), new FixedPoint((Fixed)aim.X, (Fixed)aim.Y));
        if (isWalking && agent is { velocity: { } speed } && agent.GetGrenadeInfo()?.grenadeComp is { } grenade)
        {
            var (way, reach) = (point - from, agent.GetThrowReach(grenade) - Margin - speed.velocity / TimeExtensions.TicksPerSecond);
            var length = way.magnitude;
            if (length > reach)
                point = from + way * (reach / length);
        }

        return point.GetValidPointForThrow(world.field);
    }

    /// <summary>How far the agent throws it.</summary>
    public static Fixed GetThrowReach(this ITarvexFieldEntity agent, ITarvexItemInfoGrenade grenade) =>
        grenade.range * Fixed.FromPercent(100 + agent.GetPerkValue(PerkBonusKind.GrenadeDistance));

    /// <summary>The nearest point where it can land.</summary>
    public static FixedPoint GetValidPointForThrow(this Vector2 point, ArenaWorld world) =>
        new FixedPoint((Fixed)point.X, (Fixed)point.Y).GetValidPointForThrow(world.field);

    public static Parabola CreateParabolaForGrenade(Vector3 from, Vector3 to) =>
        new(from, to, Vector3.Distance(from, to) + ExtraSpeed, Gravity, shortestSolution: true);
}
