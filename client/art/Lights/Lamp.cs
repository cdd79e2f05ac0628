using System.Numerics;
using Vessel.Models;

namespace Game.Art.Lights;

/// <summary>Something that shines: a lantern, a window, a fire.</summary>
/// <param name="place">The middle of what glows.</param>
/// <param name="facing">Where to it shines, on the ground; short if it shines all around.</param>
/// <param name="power">Square metres that glow fully.</param>
/// <param name="color">As light, not as the screen shows it.</param>
public readonly record struct Lamp(Vector3 place, Vector3 facing, float power, Vector3 color)
{
    // What glows less than this lights nothing: eyes and buttons only gleam.
    private const int Gleam = 89;
    private const float LeastPower = 0.04f;

    // What glows nearer together than this is one lamp.
    private const float Size = 0.9f;

    /// <summary>Whatever glows in the meshes throws light, so nobody has to say where the lamps are.</summary>
    public static List<Lamp> FindIn(params ReadOnlySpan<MeshData> meshes)
    {
        var lamps = new List<Lamp>();
        foreach (var mesh in meshes)
            Add(lamps, mesh.vertices, mesh.indices);
        lamps.RemoveAll(lamp => lamp.power < LeastPower);
        return lamps;
    }

    private static void Add(List<Lamp> lamps, Vertex[] vertices, int[] indices)
    {
        for (var i = 0; i < indices.Length; i += 3)
        {
            var (a, b, c) = (vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
            if (a.color.a < Gleam)
                continue;

            var face = Vector3.Cross(b.position - a.position, c.position - a.position) / 2;
            var power = face.Length() * a.color.a / 255;
            if (power > 0)
                Join(lamps, new Lamp((a.position + b.position + c.position) / 3, face with { Y = 0 } / face.Length(), power, a.color.rgb * a.color.rgb));
        }
    }

    private static void Join(List<Lamp> lamps, Lamp part)
    {
        var index = lamps.FindIndex(lamp => Vector3.DistanceSquared(lamp.place, part.place) < Size * Size);
        if (index < 0)
        {
            lamps.Add(part);
            return;
        }

        var lamp = lamps[index];
        var share = part.power / (lamp.power + part.power);
        lamps[index] = new Lamp(
            Vector3.Lerp(lamp.place, part.place, share), Vector3.Lerp(lamp.facing, part.facing, share), lamp.power + part.power,
            Vector3.Lerp(lamp.color, part.color, share));
    }
}
