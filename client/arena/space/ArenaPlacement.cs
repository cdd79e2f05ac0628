using System.Numerics;
using Ostrel;
using Vessel.Maths;

namespace Game;

/// <param name="position">On the ground: the field's x and y, which are the scene's x and z.</param>
/// <param name="rotation">In degrees, against the clock as the field counts.</param>
public readonly record struct ArenaPlacement(Vector2 position, float rotation)
{
    public Quaternion sceneRotation => Projection.Euler(0, -rotation);
}

/// <summary>How far something had come at one moment.</summary>
public readonly record struct ArenaProgress(Tick tick, uint val);
