/*
 * Checks where canvases place their objects, in which order they draw them, and how groups and
 * masks change what is drawn. Tests build objects below canvas and compare the quads that come
 * out, as rectangles from Draw or as corners from Quads. Anchors and anchored positions count
 * upward from the bottom, while the drawn rectangles count downward from the top left.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Vessel.Tests.Ui;

public sealed class CanvasTests : UiTests
{
    [Test]
    public void ObjectsFollowTheCornersOfTheScreen()
    {
        canvas.children.Add(new SceneObject
        {
            rect = { anchor = new Vector2(1, 0), anchoredPosition = new Vector2(-32, 32), sizeDelta = new Vector2(200, 100) },
            parts = { new Image() },
        });
        var shade = new SceneObject { parts = { new Image() } };
        shade.rect.Fill(left: 10, bottom: 20, right: 30, top: 40);
        canvas.children.Add(shade);

        // On a screen of 1920 by 1080 the first lies at 1920 - 32 - 200 = 1688 and 1080 - 32 - 100
        // = 948. The second is 1920 - 10 - 30 = 1880 wide and 1080 - 40 - 20 = 1020 high.
        Assert.That(Draw(), Is.EqualTo(new[] { new Rect(1688, 948, 200, 100), new Rect(10, 40, 1880, 1020) }));

        Screen.Resize(1280, 960);
        // The scale follows the height alone: 960 / 1080 is about 0.89, so the margin of 32
        // becomes about 28.4 pixels on both sides.
        var unit = 960 / 1080f;
        var corner = Draw()[0];
        Assert.That(corner.right, Is.EqualTo(1280 - 32 * unit).Within(0.1));
        Assert.That(corner.bottom, Is.EqualTo(960 - 32 * unit).Within(0.1));
    }

    [Test]
    public void HigherAndNearerCanvasesAreDrawnLater()
    {
        // The widths serve as names. Lower order comes first, then the greater distance, so 3
        // precedes 2; 1 and 4 tie and keep the order of creation. The nested canvas with order 9
        // leaves its parent's place and comes last.
        foreach (var (order, distance, width) in new[] { (5, 10f, 1f), (0, 10f, 2f), (0, 20f, 3f), (5, 10f, 4f) })
            new SceneObject { parts = { new Canvas { order = order, planeDistance = distance } }, children = { At(0, 0, width, 9, new Image()) } };
        canvas.children.Add(At(0, 0, 5, 9, new Image(), new Canvas { order = 9 }));
        canvas.children.Add(At(0, 0, 6, 9, new Image()));

        Assert.That(Draw().Select(quad => quad.width), Is.EqualTo(new[] { 6, 3, 2, 1, 4, 5 }));
    }

    [Test]
    public void GroupsFadeEverythingBelowThem()
    {
        var group = new CanvasGroup { alpha = 0.5f };
        var inner = new CanvasGroup { alpha = 0.5f };
        var panel = new SceneObject
        {
            parts = { group, new Image() },
            children =
            {
                new SceneObject { parts = { inner, new Image() } },
                new SceneObject { parts = { new Canvas(), new Image { color = Rgba.Hex(0, 0.5f) } } },
            },
        };
        canvas.children.Add(panel);
        // Alphas multiply down the tree, also through a nested canvas: 0.5 gives 128, and 0.5 *
        // 0.5 gives 64.
        Assert.That(Quads().Select(quad => (int)quad[0].color.a), Is.EqualTo(new[] { 128, 64, 64 }));

        inner.ignoresParents = true;
        Assert.That(Quads()[1][0].color.a, Is.EqualTo(128));

        // At zero the whole subtree is left out, even the inner group that ignores its parents.
        group.alpha = 0;
        Assert.That(Draw(), Is.Empty);
    }

    [Test]
    public void MaskCutsWhatLiesBelowIt()
    {
        canvas.children.Add(new SceneObject
        {
            rect = { anchor = new Vector2(0, 1), sizeDelta = new Vector2(100, 100) },
            parts = { new ClipMask { top = 10 } },
            children = { At(50, 50, 100, 100, new Image()), At(0, 0, 20, 20, new Image()), At(200, 0, 20, 20, new Image()) },
        });
        // The first image reaches from 50 to 150 and is cut at 100, and its texture coordinates
        // must shrink with it, or the picture would be squeezed. The second loses its upper 10
        // pixels to top.
        var (half, top) = (Quads()[0], Draw()[1]);
        Assert.That(half[2].position, Is.EqualTo(new Vector2(100, 100)));
        Assert.That(half[2].uv.X, Is.LessThan(UiWorld.FindSprite("ui_blank").uv.right).And.GreaterThan(half[0].uv.X));
        Assert.That(top, Is.EqualTo(new Rect(0, 10, 20, 10)));
        Assert.That(Draw(), Has.Length.EqualTo(2), "the last one lies outside");
    }

    [Test]
    public void TurnedImageIsCutAsWell()
    {
        var card = At(0, 0, 100, 100, new Image());
        card.rect.pivot = new Vector2(0.5f);
        card.transform.localRotation = Projection.Euler(0, 0, 45);
        canvas.children.Add(new SceneObject
        {
            rect = { anchor = new Vector2(0, 1), anchoredPosition = new Vector2(100, -100), sizeDelta = new Vector2(60, 60) },
            parts = { new ClipMask() }, children = { card },
        });

        // Its middle lies on the mask's corner, so a quarter of it is left: a square cut off by one slanted edge.
        var corners = Quads().SelectMany(quad => quad).Select(corner => corner.position).ToArray();
        Assert.That(corners.Aggregate(Vector2.Min), Is.EqualTo(new Vector2(100, 100)));
        Assert.That(corners.Aggregate(Vector2.Max), Is.EqualTo(new Vector2(160, 160)));
        // The slanted edge lies 50 from the middle, where x + y has grown by 50 * sqrt(2), about
        // 70.7. The bounds above cannot show it, as the mask ends at 60 already.
        Assert.That(corners.Max(corner => corner.X + corner.Y), Is.EqualTo(200 + 50 * MathF.Sqrt(2)).Within(0.01));
    }
}
