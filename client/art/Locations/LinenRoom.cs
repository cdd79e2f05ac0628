using System.Numerics;
using Game.Art.Places;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Locations;

/// <summary>A cupboard that one can walk into: planks, panels, and linen as far as one sees.</summary>
internal static class LinenRoom
{
    private const float Height = 5.8f;
    private const uint Panel = 0x8A5E3A;

    public static void Build(PlaceBuilder place, Vector2 size)
    {
        const float length = 2.4f;
        const float width = 0.78f;

        // Seen through the gaps.
        place.flat.Place(new Vector3(size.X / 2, -0.02f, size.Y / 2)).Paint(0x4A3020).Slab(size.X, size.Y);
        for (var row = 0; row * width < size.Y; row++)
            for (var i = 0; i * length < size.X + length; i++)
                place.flat.Place(new Vector3((i + row % 3 * 0.3f) * length, 0, row * width)).Paint(0x9A6C42, place.random.Between(0.86f, 1.04f))
                    .Slab(length - 0.03f, width - 0.04f);
        BackWalls.Build(place, size, 0, Height, Panel, roof: 0.4f, mesh => mesh.Part(default).Paint(Panel, 0.8f)
            .Box(new Vector3(BackWalls.Part / 2, Height / 2, -0.03f), new Vector3(0.24f, Height - 0.02f, 0.08f)));
    }

    /// <summary>A low ledge towards the viewer, full of towels, so that pictures of the room do not end in darkness there.</summary>
    public static void Sill(PlaceBuilder place, Rect area)
    {
        const float height = 0.85f;
        const float pile = 1.5f;

        var middle = new Vector3(area.center.X, 0, area.center.Y);
        place.mesh.Place(middle).Paint(0xA06E3E).Box(new Vector3(0, height / 2, 0), new Vector3(area.width, height, area.height)).Paint(0xC08A52)
            // Two such ledges meet in the corner.
            .Box(new Vector3(0, height, 0), new Vector3(area.width + 0.1f, area.width > area.height ? 0.1f : 0.11f, area.height + 0.1f));
        for (var x = pile / 2; x < area.width; x += pile)
            for (var z = pile / 2; z < area.height; z += pile)
                place.mesh.Towels(new Vector3(area.right - x, height + 0.05f, area.bottom - z), place.random.Between(-4, 4), place.random.Next(1, 4),
                    new Vector3(1.25f, 0.27f, 1.15f), place.random);
    }

    /// <summary>A shelf in the middle of the room, with more on top. One looks over it.</summary>
    public static void Rack(PlaceBuilder place, Vector3 middle, float yaw, float length)
    {
        const float height = 2.5f;

        place.mesh.Shelf(middle, yaw, length, height, 2, place.random);
        place.mesh.Place(middle, yaw).Paint(0xD09C62).Box(new Vector3(0, height, 0), new Vector3(length + 0.1f, 0.12f, 1.6f));
        for (var x = 0.8f; x < length - 0.5f; x += 1.45f)
        {
            var at = middle + Vector3.Transform(new Vector3(x - length / 2, height + 0.06f, 0), Projection.Euler(0, yaw));
            if (place.random.Next(4) > 0)
                place.mesh.Towels(at, yaw + place.random.Between(-6, 6), place.random.Next(1, 4), new Vector3(1.2f, 0.27f, 1.15f), place.random);
        }
    }
}
