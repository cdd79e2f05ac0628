using System.Numerics;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>Draws the inner side of a slightly grown hull, dark: what looks out behind the model is its outline.</summary>
internal sealed class OutlinePass(ScenePass scene)
{
    private readonly ShaderProgram _shader = new("outline.vert", "outline.frag");

    public void Draw(List<DrawItem> items, uint layers, in Matrix4x4 viewProjection, Vector3 eye, float width)
    {
        ScenePass.Begin(showsInside: true);
        _shader.Use();
        _shader.Set("eye", eye);
        _shader.Set("outlineWidth", width);
        scene.Draw(items, _shader, viewProjection, layers, DrawParts.Outline);
    }
}
