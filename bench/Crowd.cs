/*
 * Builds a grid of animated figures once, then times two stages apart: stepping each animator by a
 * sixtieth of a second, and collecting the render world into a frame. The sum of both medians is
 * the cost of the crowd per frame.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Bench;

/// <summary>Forty running characters: clips, bones, and both meshes of each. Wanted: under 1 ms, nothing allocated.</summary>
internal static class Crowd
{
    public static void Run()
    {
        const int count = 40;
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.transform.localPosition, camera.transform.localRotation) = (new Vector3(0, 40, -40), Projection.Euler(45, 0));
        // ToArray builds the figures here. A lazy query would build them again inside each
        // measured run.
        var animators = Enumerable.Range(0, count).Select(Create).ToArray();
        var sprites = new SpriteSheet();
        var fonts = new FontSet(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));
        var frame = new Frame(new QuadList(sprites, fonts), sprites);

        var pose = Measure.Of(10, () =>
        {
            foreach (var animator in animators)
                animator.Step(1 / 60f);
        });
        var skin = Measure.Of(10, () => RenderWorld.Collect(frame, 16 / 9f));
        Console.WriteLine($"pose {pose}");
        Console.WriteLine($"skin {skin}");
        // Both medians are microseconds for the whole crowd, so 600 and 300 print as 0.90 ms.
        Console.WriteLine($"{count} characters: {(pose.us + skin.us) / 1000:0.00} ms");
    }

    private static Animator Create(int i)
    {
        var vav = new SceneObject("Vav");
        // Eight to a row, two units apart: integer division gives the row, so i = 39 stands in
        // column 7 of row 4, at x = 6 and z = 3.
        vav.transform.localPosition = new Vector3(i % 8 * 2 - 8, 0, i / 8 * 2 - 5);
        var look = VavLook.Of(i % 2 == 0 ? Sex.Male : Sex.Female, i % 3, i % 5, i % 5, i % 4);
        var animator = vav.AddFigure(VavModel.Build(look, VavDress.Suit(i % 3 + 1), "rifle_1", "bag_1"));
        animator.values[AnimatorValues.IdOf("MoveSpeed")] = 3;
        return animator;
    }
}
