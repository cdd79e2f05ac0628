using System.Numerics;
using Vessel.Render;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>Draws lit surfaces. Without a shadow map the sun reaches everything.</summary>
internal sealed class WorldPass(ScenePass scene, uint? shadowMap)
{
    private const int ShadowSlot = 1;
    private const float Vignette = 0.42f;

    private readonly ShaderProgram _shader = new("scene.vert", "scene.frag", shadowMap is null ? [] : ["SHADOWS"]);

    public void Draw(Frame frame, in Matrix4x4 viewProjection, in Matrix4x4 shadowViewProjection, int width, int height)
    {
        ScenePass.Begin();
        _shader.Use();
        SetLight(frame.lighting, frame.camera.position);
        _shader.Set("vignette", new Vector3(1f / width, 1f / height, Vignette));
        _shader.Set("shadowViewProjection", shadowViewProjection);
        if (shadowMap is { } map)
        {
            _shader.Set("shadowMap", ShadowSlot);
            Rlgl.ActiveTextureSlot(ShadowSlot);
            Rlgl.EnableTexture(map);
            Rlgl.ActiveTextureSlot(0);
        }

        scene.Draw(frame.items, _shader, viewProjection);
    }

    private void SetLight(Lighting light, Vector3 eye)
    {
        _shader.Set("eye", eye);
        _shader.Set("sunDirection", light.sunDirection);
        _shader.Set("sunColor", light.sunColor);
        _shader.Set("skyColor", light.skyColor);
        _shader.Set("groundColor", light.groundColor);
        _shader.Set("fogColor", light.fogColor);
        _shader.Set("fogRange", new Vector2(light.fogStart, 1 / light.fogLength));
    }
}
