/*
 * Puts a soft spot around each lamp in each frame, as strong as the global _AdditiveFactor says,
 * and none while that is zero or less.
 */
using System.Numerics;
using Vessel.Effects;
using Vessel.Render;

namespace Game.Art.Lights;

/// <summary>The air shines around lamps when it is dark.</summary>
public sealed class LampHalo(IReadOnlyList<Lamp> lamps) : Renderer
{
    private const float Strength = 0.2f;

    private static readonly int AdditiveFactor = ShaderProperty.IdOf("_AdditiveFactor");

    protected override void Collect(Frame frame, in Matrix4x4 viewProjection)
    {
        var strength = RenderWorld.globals.GetFloat(AdditiveFactor) * Strength;
        if (strength <= 0)
            return;

        var (sprite, world) = (frame.effects.Find(ParticleKind.SoftSpot), transform.localToWorld);
        for (var i = 0; i < lamps.Count; i++)
        {
            var lamp = lamps[i];
            // Width goes with the root of area: power 0.04 gives 0.9, and from 2.56 on it stays
            // 1.6.
            var radius = 0.8f + 0.5f * MathF.Min(1.6f, MathF.Sqrt(lamp.power));
            // Lamp colours were squared into light; the root turns them back.
            frame.effects.Spot(sprite, Vector3.Transform(lamp.place, world), radius, new Vector4(Vector3.SquareRoot(lamp.color), strength), glow: 1);
        }
    }
}
