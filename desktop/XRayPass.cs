using System.Numerics;
using Raylib_cs;
using Vessel.Maths;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>Draws those parts of figures that something hides, in one colour.</summary>
internal sealed class XRayPass(ScenePass scene)
{
    private readonly ShaderProgram _shader = new("xray.vert", "xray.frag");

    public void Draw(List<DrawItem> items, uint layers, in Matrix4x4 viewProjection, Vector3 eye, Rgba color)
    {
        ScenePass.Begin();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        _shader.Use();
        _shader.Set("eye", eye);

        // First only the depth, then only what lies at it: where an arm is before the body, the colour must not lie twice.
        foreach (var (comparison, tint) in (ReadOnlySpan<(int, Vector4)>)[(Gl11.Greater, default), (Gl11.Equal, color.rgba)])
        {
            Gl11.SetDepthTest(comparison);
            _shader.Set("tint", tint);
            scene.Draw(items, _shader, viewProjection, layers, DrawParts.Outline);
        }

        Gl11.SetDepthTest(Gl11.LessOrEqual);
    }
}
