/*
 * Sets up a gallery scene that compares ways to change the look of one object: crates of one mesh,
 * a flickering lamp, a sign that turns to the camera and a patch of mist. The local function Put
 * does the repeated work of placing an object, giving it a mesh and extra components, and writing
 * its note.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Places;
using Game.Art.Props;
using Vessel.Gallery;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>What can be hung onto a thing to give it a look of its own.</summary>
internal static class DecorSheet
{
    [GalleryEntry("decor")]
    private static void Show(GalleryStage stage)
    {
        var ground = new MeshBuilder().Paint(0xB9AF9C).Box(new Vector3(0, -0.1f, 0), new Vector3(24, 0.2f, 24)).Build();
        stage.Add("Ground").Add(new MeshRenderer { mesh = ground, parts = DrawParts.Surface });
        var crate = new MeshBuilder();
        crate.Crate(default, 15, 1.4f);
        // Three crates share this mesh. The tint goes through a property block and VertexPainter
        // swaps in a recoloured copy, so the first crate keeps the colours built here.
        var shared = crate.Build();

        Put("as it is", -4.5f, shared);
        Put("tinted", -2.25f, shared, new TintPainter { color1 = new Vector4(0.55f, 0.85f, 1, 1) });
        Put("painted", 0, shared, new VertexPainter { color = Rgba.Hex(0xD77F8E) });

        var lamp = new MeshBuilder();
        lamp.NightLight(default);
        // First and last colour are the same, since GlowNeon wraps its time from 1 back to 0 and a
        // difference would show as a jump.
        var glow = new Gradient((0, Rgba.Hex(0xFFD070)), (0.5f, Rgba.Hex(0x70FFD0)), (1, Rgba.Hex(0xFFD070)));
        Put("flickering", 2.25f, lamp.Build(), new GlowNeon { overrideColor = true, color = glow, neonFlicker = Curve.EaseInOut, time = 0.4f })
            .transform.localScale = new Vector3(3);

        var sign = Put("looking at you", 4.5f, PropModels.Get("TutorMark").body);
        sign.Add(new Billboard { billboardTransform = sign.transform });
        stage.Add("Mist", GameView.Seen(0, 3)).Add(new FastFog { size = new Vector3(5, 0.5f, 5), gridResolution = (4, 4), expandBounds = 1.6f });
        stage.Look(new Vector3(0, 0.5f, 0), GameView.Pitch, GameView.Yaw, 13);

        SceneObject Put(string note, float right, MeshData mesh, params ReadOnlySpan<Component> parts)
        {
            var thing = stage.Add(note, GameView.Seen(right, 0));
            // TintPainter, VertexPainter and GlowNeon look this renderer up on their object when
            // they start.
            thing.Add(new MeshRenderer { mesh = mesh });
            foreach (var part in parts)
                thing.Add(part);
            stage.Note(note, GameView.Seen(right, -1.2f));
            return thing;
        }
    }
}
