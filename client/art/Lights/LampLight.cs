using System.Numerics;
using Vessel.Effects;
using Vessel.Render;

namespace Game.Art.Lights;

/// <summary>Draws pools of light into the light map. The lower a lamp hangs, the smaller and brighter its pool.</summary>
public sealed class LampLight(IReadOnlyList<Lamp> lamps) : Renderer
{
    // Those under a roof light the room and not the street.
    private const float Highest = 5;

    // On grass the colour of a flame would look green.
    private static readonly Vector3 Warmth = new(1, 0.84f, 0.6f);

    protected override void Collect(Frame frame, in Matrix4x4 viewProjection)
    {
        var (sprite, world) = (frame.lights.Find(ParticleKind.SoftSpot), transform.localToWorld);
        // Foreach over the interface would allocate in each frame.
        for (var i = 0; i < lamps.Count; i++)
        {
            var lamp = lamps[i];
            var place = Vector3.Transform(lamp.place, world);
            var nearness = 1 - place.Y / Highest;
            if (nearness <= 0)
                continue;

            var size = MathF.Min(1.6f, MathF.Sqrt(lamp.power));
            var color = new Vector4(lamp.color * Warmth * (colors?.glow ?? 1) * MathF.Min(0.7f, size * (0.4f + 0.6f * nearness)), 1);
            var reach = 2.8f + 1.7f * size + 0.4f * place.Y;
            var middle = place + Vector3.TransformNormal(lamp.facing, world) * reach * 0.4f;
            // The inner one makes it brightest right below the lamp.
            Pool(middle, reach, color);
            Pool(middle, reach * 0.5f, color * 0.6f);
        }

        void Pool(Vector3 middle, float reach, Vector4 color)
        {
            var (right, ahead) = (new Vector3(reach, 0, 0), new Vector3(0, 0, reach));
            frame.lights.Quad(
                sprite, middle - right + ahead, middle - right - ahead, middle + right - ahead, middle + right + ahead, color with { W = 1 }, glow: 1);
        }
    }
}
