/*
 * Boxes sit in one of two lists according to their trigger flag, and enter or leave them as their
 * components are enabled, disabled or switched. Rays are tested in three dimensions against the
 * solid list alone. TellTriggers compares the overlaps seen from above with the pairs remembered
 * from its previous call, and tells both objects of a pair about each change. Leaving is told
 * before entering.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Physics;

/// <summary>Finds what a ray hits, and tells who enters and leaves trigger boxes.</summary>
public static class BoxWorld
{
    private static readonly List<BoxShape> Solids = [];
    private static readonly List<BoxShape> Triggers = [];
    private static readonly HashSet<(BoxShape trigger, BoxShape solid)> Inside = [];
    /// <summary>
    /// Filled first and walked afterwards: a told part may enable or disable a box, and editing
    /// Solids or Triggers during their own loops would throw.
    /// </summary>
    private static readonly List<(BoxShape trigger, BoxShape solid)> Changes = [];

    /// <summary>The nearest point of a solid box.</summary>
    /// <param name="layers">One bit for each layer that counts.</param>
    public static bool TryHit(Ray ray, float distance, uint layers, out Vector3 point)
    {
        var nearest = distance;
        var isHit = false;
        foreach (var box in Solids)
        {
            // The shift comes before the mask, so layer 3 needs the bit of value 8. A hit exactly
            // at the distance limit still counts.
            if ((layers >> box.sceneObject.layer & 1) == 0 || !TryHit(box, ray, out var length) || length > nearest)
                continue;

            nearest = length;
            isHit = true;
        }

        point = isHit ? ray.origin + ray.direction * nearest : default;
        return isHit;
    }

    internal static void Add(BoxShape box) => (box.isTrigger ? Triggers : Solids).Add(box);

    /// <summary>
    /// Tries both lists, so it works whatever the flag says; removing an absent box does nothing.
    /// </summary>
    internal static void Remove(BoxShape box)
    {
        Solids.Remove(box);
        Triggers.Remove(box);
    }

    internal static void TellTriggers()
    {
        Changes.Clear();
        foreach (var pair in Inside)
        {
            if (!pair.trigger.isActiveAndEnabled || !pair.solid.isActiveAndEnabled || !Overlap(pair.trigger, pair.solid))
                Changes.Add(pair);
        }

        foreach (var pair in Changes)
        {
            Inside.Remove(pair);
            Tell(pair, isInside: false);
        }

        Changes.Clear();
        foreach (var trigger in Triggers)
        {
            foreach (var solid in Solids)
            {
                // Inside.Add must come last: it stores the pair, and returns false for one already
                // known, so staying inside is not told again.
                if (trigger.sceneObject != solid.sceneObject && Overlap(trigger, solid) && Inside.Add((trigger, solid)))
                    Changes.Add((trigger, solid));
            }
        }

        foreach (var pair in Changes)
            Tell(pair, isInside: true);
    }

    private static void Tell((BoxShape trigger, BoxShape solid) pair, bool isInside)
    {
        Tell(pair.trigger.sceneObject, pair.solid.sceneObject, isInside);
        Tell(pair.solid.sceneObject, pair.trigger.sceneObject, isInside);
    }

    private static void Tell(SceneObject to, SceneObject other, bool isInside)
    {
        for (var i = 0; i < to.parts.count; i++)
        {
            if (!to.parts[i].isActiveAndEnabled)
                continue;

            // A part that throws is reported, and the remaining parts still hear of the change.
            try
            {
                to.parts[i].TellTrigger(other, isInside);
            }
            catch (Exception exception)
            {
                Loop.Report(exception);
            }
        }
    }

    /// <summary>Seen from above. Two turned rectangles lie apart if one of their sides separates them.</summary>
    private static bool Overlap(BoxShape first, BoxShape second)
    {
        var (middle, right, forward) = first.Footprint();
        var (otherMiddle, otherRight, otherForward) = second.Footprint();
        var way = otherMiddle - middle;
        // Height plays no part, and touching edges overlap. Unturned unit boxes 0.8 apart in x
        // give 0.4 against a reach of 0.5 along right, so they touch; at 1.2 apart, 0.6 exceeds
        // it.
        return Touches(right) && Touches(forward) && Touches(otherRight) && Touches(otherForward);

        // Sides of a box are at right angles, so each is also the normal of the other.
        bool Touches(Vector2 axis) => MathF.Abs(Vector2.Dot(way, axis)) <= Reach(right, axis) + Reach(forward, axis)
            + Reach(otherRight, axis) + Reach(otherForward, axis);
    }

    private static float Reach(Vector2 side, Vector2 axis) => MathF.Abs(Vector2.Dot(side, axis));

    private static bool TryHit(BoxShape box, Ray ray, out float length)
    {
        length = 0;
        // A world matrix without an inverse, such as one with a zero scale, counts as a miss.
        if (!Matrix4x4.Invert(box.transform.localToWorld, out var toLocal))
            return false;

        // The direction keeps its length in this, so distances along it stay those of the world.
        var origin = Vector3.Transform(ray.origin, toLocal) - box.center;
        var direction = Vector3.TransformNormal(ray.direction, toLocal);
        // Starting at 0 cuts off what lies behind the ray, and an origin inside the box gives
        // length 0.
        var (enter, leave) = (0f, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            var half = box.size[axis] / 2;
            // A ray parallel to these two faces can't be divided by its direction; it only has to
            // start between them.
            if (direction[axis] == 0)
            {
                if (MathF.Abs(origin[axis]) > half)
                    return false;
                continue;
            }

            // From -5 along +1 with half 0.5 this gives 4.5 and 5.5; a negative direction swaps
            // them, hence Min and Max below.
            var (near, far) = ((-half - origin[axis]) / direction[axis], (half - origin[axis]) / direction[axis]);
            enter = MathF.Max(enter, MathF.Min(near, far));
            leave = MathF.Min(leave, MathF.Max(near, far));
        }

        length = enter;
        return enter <= leave;
    }
}
