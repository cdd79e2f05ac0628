using System.Numerics;
using Game.Art.Places;
using Vessel.Models;

namespace Game.Art.Locations;

/// <summary>The walls that hide nobody: those at the back of a room. Behind them lies the rest of the house.</summary>
internal static class BackWalls
{
    // Walls are built in short parts, since fog is only worked out at corners.
    public const float Part = 4;

    private const float Depth = 13;

    /// <param name="from">Where they begin along both sides.</param>
    /// <param name="roof">How bright they are on top.</param>
    /// <param name="adorn">Is called at each part, whose front lies at z = 0 and looks along -z.</param>
    public static void Build(PlaceBuilder place, Vector2 size, float from, float height, uint color, float roof, Action<MeshBuilder> adorn)
    {
        for (var along = from + Part / 2; along < Math.Max(size.X, size.Y) + Depth; along += Part)
        {
            Build(new Vector3(along, 0, size.Y), 0);
            Build(new Vector3(size.X, 0, along), 90);
        }

        void Build(Vector3 middle, float yaw)
        {
            place.mesh.Place(middle, yaw).Paint(color).Box(new Vector3(0, height / 2, Depth / 2), new Vector3(Part, height, Depth)).Paint(color, roof)
                .Box(new Vector3(0, height + 0.02f, Depth / 2 + 0.35f), new Vector3(Part, 0.04f, Depth));
            adorn(place.mesh);
        }
    }
}
