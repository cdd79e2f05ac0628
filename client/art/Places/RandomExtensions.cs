using System.Numerics;

namespace Game.Art.Places;

public static class RandomExtensions
{
    public static float Between(this Random random, float from, float to) => float.Lerp(from, to, random.NextSingle());

    /// <summary>A point of the ground within a square around the origin.</summary>
    public static Vector3 OnGround(this Random random, float reach) =>
        new(random.Between(-reach, reach), 0, random.Between(-reach, reach));
}
