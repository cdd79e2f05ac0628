/*
 * Tests how light reaches the shaders and how lamps are found in a mesh. The first two tests let a
 * weather or lightmap object write its values to the global shader state and read them back by
 * property id. The last one builds a mesh from glowing parts and asks which of them count as
 * lamps, and where they face.
 */
using System.Numerics;
using Game.Art.Lights;
using Game.Art.Places;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.arena;

public sealed class LightTests : ui.ToolkitTests
{
    private static readonly int LightMapTex = ShaderProperty.IdOf("_LightMapTex");
    /// <summary>
    /// Scale in X and Y, offset in Z and W, as the sums in the lamp test use them.
    /// </summary>
    private static readonly int LightMapPlace = ShaderProperty.IdOf("_LightMapTex_ST");
    private static readonly int FogColor = ShaderProperty.IdOf("_FogColor");

    [Test]
    public void HourMixesTheColorsOfTheWeatherAlsoWhereAPainterIsMissing()
    {
        // Black at 0 and white at 1. Hour 12 is half of the day, so the fog's red has to be 0.5.
        var weather = WeatherControl.Create(new WeatherConfig { fogColor = new Gradient((0, Rgba.Hex(0)), (1, Rgba.White)) });
        // With this painter missing, the remaining colors must still be written.
        weather.sunPainter = null;
        weather.SetHour(12);

        Assert.That(RenderWorld.globals.Get(FogColor).X, Is.EqualTo(0.5f).Within(0.01f));
    }

    [TestCase(1)]
    [TestCase(2)]
    public void ShadersFindTheLightOfALampWhereTheMapShowsIt(int aspect)
    {
        var player = new SceneObject("Player");
        player.transform.position = new Vector3(31, 0, -7);
        var painter = new SceneObject("Light").Add(new LightmapPainter { follow = player.transform, size = 20, aspect = aspect });
        // The step lets the painter follow the player, and Collect then gathers the frame. Before
        // both have run, there is no map to read.
        Loop.Step(0.1f);
        var frame = new Frame(null!, new SpriteSheet());
        RenderWorld.Collect(frame, 1);

        var map = RenderWorld.globals.GetTexture(LightMapTex)!;
        Assert.That(frame.textures, Does.Contain(map));
        // Away from the player by 3 in X and -5 in Z, so that a swapped or mirrored axis shows up.
        var lamp = new Vector3(34, 2, -12);
        var seen = Vector4.Transform(lamp, map.viewProjection);
        var place = RenderWorld.globals.Get(LightMapPlace);
        // The projection yields -1 to 1 and a texture is read from 0 to 1, hence half plus 0.5:
        // the centre, 0, becomes 0.5. Scale and offset have to lead a world position to that same
        // point.
        Assert.That(lamp.X * place.X + place.Z, Is.EqualTo(seen.X / 2 + 0.5f).Within(1e-4f));
        Assert.That(lamp.Z * place.Y + place.W, Is.EqualTo(seen.Y / 2 + 0.5f).Within(1e-4f));

        painter.isEnabled = false;
        Loop.Step(0.1f);
        RenderWorld.Collect(frame, 1);
        // The texture and the shader switch have to go together, or shaders would go on reading a
        // map that is no longer painted.
        Assert.That((frame.textures.Count, RenderWorld.globals.IsOn(ShaderGlobals.LightMap)), Is.EqualTo((0, false)), "released");
    }

    [Test]
    public void WhatGlowsIsALampAndShinesWhereItFaces()
    {
        var mesh = new MeshBuilder();
        mesh.Lamp(new Vector3(5, 0, 5), yaw: 0);
        // A glowing square whose four corners face -Z, which is the direction the lamp found in it
        // must report.
        mesh.Place(new Vector3(20, 1.5f, 20)).Paint(0xFFD07A, glow: 0.4f).Quad(
            new Corner(new Vector3(0, 0, 0), -Vector3.UnitZ), new Corner(new Vector3(0, 1, 0), -Vector3.UnitZ),
            new Corner(new Vector3(1, 1, 0), -Vector3.UnitZ), new Corner(new Vector3(1, 0, 0), -Vector3.UnitZ));
        // A tiny glowing box. It must not be counted, which leaves the lantern and the square.
        mesh.Place(new Vector3(40, 1, 40)).Paint(0xFFFFFF, glow: 0.3f).Box(default, new Vector3(0.05f));

        var lamps = Lamp.FindIn(mesh.Build());
        Assert.That(lamps, Has.Count.EqualTo(2), "an eye only gleams");
        Assert.That(lamps[0].facing.Length(), Is.LessThan(0.1f), "a lantern shines all around");
        Assert.That(lamps[1].facing.Z, Is.EqualTo(-1).Within(0.01f));
    }
}
