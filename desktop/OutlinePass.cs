using System.Numerics;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>Draws the inner side of a slightly grown hull, dark: what looks out behind the model is its outline.</summary>
internal sealed class OutlinePass(ScenePass scene)
{
    private readonly ShaderProgram _shader = new("scene.vert", "scene.frag", "OUTLINE");

    public void Draw(Frame frame, in Matrix4x4 viewProjection, float width)
    {
        ScenePass.Begin(showsInside: true);
        _shader.Use();
        _shader.Set("eye", frame.camera.position);
        _shader.Set("outlineWidth", width);
        scene.Draw(frame.items, _shader, viewProjection, DrawParts.Outline);
    }
}
