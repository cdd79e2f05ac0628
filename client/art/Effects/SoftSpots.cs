using System.Numerics;
using Vessel.Effects;
using Vessel.Maths;
using Vessel.Ui;

namespace Game.Art.Effects;

/// <summary>
/// Steam, fluff and flashes: one soft round sprite, put into the UI list before the HUD. So they cost no pass of their own, but nothing
/// in the world can hide them. All move by formula and keep no state.
/// </summary>
public sealed class SoftSpots(QuadList ui, Viewpoint camera, SpriteSheet sprites)
{
    private static readonly Vector3 SteamColor = new(0.93f, 0.95f, 0.96f);
    private static readonly Vector3 WoolColor = new(0.97f, 0.94f, 0.88f);

    public void Draw(Vector3 place, float radius, Vector3 color, float alpha)
    {
        if (!camera.TryWorldToScreen(place, ui.size, out var point))
            return;

        var depth = Vector3.Dot(place - camera.position, Vector3.Transform(Vector3.UnitZ, camera.rotation));
        var size = radius * ui.size.Y / (MathF.Tan(float.DegreesToRadians(camera.fovY) / 2) * depth);
        ui.Image(sprites[ParticleKind.SoftSpot], Rect.Around(point, size, size), Rgba.From(color, alpha));
    }

    /// <summary>Rises for ever from a vent.</summary>
    public void Steam(Vector3 vent, float size, float seconds)
    {
        const int spots = 11;
        for (var i = 0; i < spots; i++)
        {
            var age = seconds * 0.22f + (float)i / spots + vent.X * 0.37f;
            var turn = MathF.Floor(age) * 1.7f + i * 2.4f;
            age -= MathF.Floor(age);
            var drift = new Vector3(MathF.Sin(turn) * 0.25f + age * 0.5f, age * 2.4f, MathF.Cos(turn) * 0.25f - age * 0.3f);
            Draw(vent + drift * size, (0.3f + 0.75f * age) * size, SteamColor, 0.55f * MathF.Sin(MathF.PI * MathF.Sqrt(age)));
        }
    }

    /// <summary>What a hit knocks out: no wounds here, only fluff.</summary>
    /// <param name="age">0 to 1.</param>
    public void Fluff(Vector3 place, float size, float age)
    {
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var reach = MathF.Sqrt(age) * (0.5f + i % 4 * 0.16f);
            var way = new Vector3(cos * reach, i % 3 * 0.22f - 0.1f - age * age * 0.6f, sin * reach);
            Draw(place + way * size, (0.13f + i % 3 * 0.05f) * size, WoolColor, MathF.Min(1, 2.6f * (1 - age)));
        }
    }

    public void Flash(Vector3 place, float size, float age)
    {
        Draw(place, size * (0.5f + age), new Vector3(1, 0.78f, 0.36f), 0.7f * (1 - age));
        Draw(place, size * 0.45f, new Vector3(1, 0.97f, 0.86f), 1 - age);
    }
}
