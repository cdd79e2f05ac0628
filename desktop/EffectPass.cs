/*
 * Draws the effect quads of the chosen layers, run by run, blended with premultiplied alpha and
 * tested against the depth already there.
 */
using System.Numerics;
using Raylib_cs;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>Draws what is see-through. Solid things hide it, but it hides nothing itself.</summary>
internal sealed class EffectPass
{
    private readonly ShaderProgram _shader = new("effect.vert", "effect.frag");
    /// <summary>
    /// The offsets follow from the sizes: three floats fill bytes 0 to 11, two more 12 to 19, four
    /// single bytes 20 to 23.
    /// </summary>
    private readonly QuadBuffers<EffectVertex> _buffers = new(
        new VertexPart(3, Gl11.Float, 0), new VertexPart(2, Gl11.Float, 12), new VertexPart(4, Gl11.UnsignedByte, 20));

    public void Draw(EffectList effects, uint layers, uint sprites, in Matrix4x4 viewProjection)
    {
        var run = 0;
        // Fetched before any state changes, so a frame without effects costs nothing here; the
        // loop below draws this run before it asks for the next.
        var vertices = effects.NextSeenBy(layers, ref run);
        if (vertices.IsEmpty)
            return;

        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        _shader.Use();
        _shader.Set("viewProjection", viewProjection);
        _shader.Set("sprites", 0);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(sprites);
        for (; !vertices.IsEmpty; vertices = effects.NextSeenBy(layers, ref run))
            _buffers.Draw(vertices);
        // While the mask is off, even clearing the depth buffer has no effect.
        Rlgl.EnableDepthMask();
    }
}
