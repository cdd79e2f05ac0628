/*
 * Draws items with one of four builds of the same shader, picked by whether there are shadows and
 * whether a light map is found. Draw hands over the common light values first, then those that
 * only some builds use along with their textures, and last lets the scene pass draw the items.
 */
using System.Numerics;
using Raylib_cs;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>Draws lit surfaces. Without a shadow map the sun reaches everything.</summary>
internal sealed class WorldPass(ScenePass scene, TexturePass textures)
{
    private const int ShadowSlot = 1;
    private const int LightMapSlot = 2;
    private const float Vignette = 0.21f;

    private readonly ShaderProgram _plain = new("world.vert", "world.frag");
    private readonly ShaderProgram _shadowed = new("world.vert", "world.frag", "SHADOWS");
    private readonly ShaderProgram _lamplit = new("world.vert", "world.frag", "LIGHT_MAP");
    private readonly ShaderProgram _shadowedLamplit = new("world.vert", "world.frag", "SHADOWS", "LIGHT_MAP");

    public void Draw(
        List<DrawItem> items, uint layers, Lighting light, in Matrix4x4 viewProjection, Vector3 eye, Vector2 size, ShadowPass? shadows)
    {
        ScenePass.Begin();
        var lamps = textures.Find(light.lightMap);
        // Zero from Find counts as no light map. The two conditions below match this choice, so a
        // shader gets values only for what it was built with.
        var shader = (shadows, lamps) switch
        {
            (null, 0) => _plain,
            (null, _) => _lamplit,
            (_, 0) => _shadowed,
            _ => _shadowedLamplit,
        };
        shader.Use();
        SetLight(shader, light, eye);
        // Both sides of the size are divisors here and mustn't be zero.
        shader.Set("vignette", new Vector3(1 / size.X, 1 / size.Y, Vignette));
        if (shadows is not null)
        {
            shader.Set("shadowViewProjection", shadows.viewProjection);
            shader.Set("shadowOpacity", light.shadowOpacity);
            shader.Set("shadowMap", ShadowSlot);
            Bind(ShadowSlot, shadows.map);
        }

        if (lamps != 0)
        {
            shader.Set("lightMapPlace", light.lightMapPlace);
            shader.Set("lightMapStrength", light.lightMapStrength);
            shader.Set("lightMapSpread", light.lightMapSpread);
            shader.Set("lightMap", LightMapSlot);
            Bind(LightMapSlot, lamps);
        }

        scene.Draw(items, shader, viewProjection, layers);
    }

    private static void Bind(int slot, uint texture)
    {
        // A texture goes to the active slot. Without the return to slot 0, a later bind that names
        // no slot would replace this one.
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
    }

    private static void SetLight(ShaderProgram shader, Lighting light, Vector3 eye)
    {
        shader.Set("eye", eye);
        shader.Set("sunDirection", light.sunDirection);
        shader.Set("sunColor", light.sunColor);
        shader.Set("skyColor", light.skyColor);
        shader.Set("groundColor", light.groundColor);
        shader.Set("fogColor", light.fogColor);
        shader.Set("lowFogColor", light.lowFogColor ?? light.fogColor);
        // A lift of 2 and a slope of 0.25 give 0.5; without slope it is 1.
        shader.Set("lowFogShare", 1 - light.fogLift * light.fogSlope);
        shader.Set("emission", light.emission);
        shader.Set("fogRange", new Vector4(light.fogStart, 1 / light.fogLength, light.fogDensity, light.fogSlope));
    }
}
