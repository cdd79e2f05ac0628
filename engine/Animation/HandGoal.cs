using System.Numerics;

namespace Vessel.Animation;

/// <summary>Where a hand should be in this frame, in the world. Without weight it follows the clips.</summary>
public sealed class HandGoal
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
    public float positionWeight;
    public float rotationWeight;
}
