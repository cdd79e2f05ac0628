/*
 * Checks extension methods that turn directions, grid cells, canvas places and anchors into
 * numbers. Most cases compare one call with a value worked out by hand. The canvas test builds its
 * expectations from the current Screen sizes instead, so it does not depend on a fixed resolution.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui.Common;

public sealed class EngineExtensionTests : ToolkitTests
{
    /// <summary>
    /// Angles start at up and grow clockwise within 0 to 360, so left is 270 and not -90.
    /// </summary>
    [TestCase(0, 1, 0)]
    [TestCase(1, 0, 90)]
    [TestCase(0, -1, 180)]
    [TestCase(-1, 0, 270)]
    public void AnglesGoLikeACompass(float x, float y, float angle) =>
        Assert.That(new Vector2(x, y).Angle(), Is.EqualTo(angle));

    /// <summary>
    /// Opposite in sense to Angle above: a quarter turn takes right to up. The tolerance absorbs
    /// the rounding of sine and cosine.
    /// </summary>
    [Test]
    public void RotationGoesAgainstTheClock() =>
        Assert.That(Vector2.Distance(new Vector2(2, 0).Rotate(90), new Vector2(0, 2)), Is.LessThan(0.0001f));

    /// <summary>
    /// Coordinates are divided by 3 and cut toward zero: 7.9 gives 2, and -4.5 / 3 = -1.5 gives -1.
    /// The middle is the cell times 3 plus 1.5, hence 7.5 and -1.5.
    /// </summary>
    [TestCase(7.9f, -4.5f, 2, -1, 7.5f, -1.5f)]
    [TestCase(3, 2.9f, 1, 0, 4.5f, 1.5f)]
    public void HomeHasCellsOfThreeUnits(float x, float y, int cellX, int cellY, float middleX, float middleY)
    {
        var point = new Vector2(x, y);
        Assert.That(point.FromWorldToHomeGrid(), Is.EqualTo(new QzIntPoint(cellX, cellY)));
        Assert.That(point.AlignWorldPosForHomeGrid(), Is.EqualTo(new Vector2(middleX, middleY)));
    }

    [Test]
    public void BarShowsWhatIsThereAndWhatCanBe()
    {
        var images = Enumerable.Range(0, 5).Select(_ => new SceneObject().Add<Image>()).ToArray();
        var (full, empty) = (new Rgba(1, 0, 0), new Rgba(2, 0, 0));
        // Two full and two empty make the maximum of four; the fifth image is switched off.
        images.FillItemBar(2, 4, full, empty);
        Assert.That(images.Select(image => image.sceneObject.isActive), Is.EqualTo(new[] { true, true, true, true, false }));
        Assert.That(images.Take(4).Select(image => image.color), Is.EqualTo(new[] { full, full, empty, empty }));
    }

    [Test]
    public void PlacesOfTheWorldAreFoundOnTheCanvas()
    {
        var canvas = new SceneObject().Add<Canvas>();
        canvas.SetCanvasRendering(planeDistance: 50, order: 3);
        Loop.Step(0.1f);
        var camera = new SceneObject().Add(new Camera { flatSize = 10 });
        var (width, height) = (Screen.size.X, Screen.size.Y);

        // flatSize is half the height in view, so 5 of 10 units lies halfway to the top edge, a
        // quarter of uiSize.Y. The depth becomes the plane distance of 50, not the point's 20.
        var mark = canvas.PositionFromTransfToRectTransf(new Vector3(0, 5, 20), camera);
        Assert.That(Vector3.Distance(mark, new Vector3(0, Screen.uiSize.Y / 4, 50)), Is.LessThan(0.01f));
        Assert.That(canvas.PositionFromScreenToRectTransform(new Vector2(width, 0)), Is.EqualTo((Screen.uiSize / 2).ToV3()));
        // Pixels count down from the upper left, the result counts up from the lower left, and
        // both axes run from 0 to 2.
        Assert.That(new Vector2(width, 0).NormalizeMousePos(), Is.EqualTo(new Vector2(2, 2)));
        Assert.That(new Vector2(width / 2, height).NormalizeMousePos(), Is.EqualTo(new Vector2(1, 0)));
        Assert.That(camera.GetOrthographicSize(), Is.EqualTo(new Vector2(10 * width / height, 10)));

        // Without a flat size the camera has perspective. A point behind it must then land beyond
        // the canvas edge, and asking for the orthographic size throws.
        camera.flatSize = 0;
        var behind = canvas.PositionFromTransfToRectTransf(new Vector3(0, 0, -20), camera);
        Assert.That(MathF.Abs(behind.X), Is.GreaterThan(Screen.uiSize.X / 2), "it would show up mirrored");
        Assert.That(camera.GetOrthographicSize, Throws.ArgumentException.With.Message.EqualTo("Not orthographic camera"));
    }

    [Test]
    public void RectangleCoversAShareOfItsParent()
    {
        var panel = new SceneObject();
        panel.rect.size = new Vector2(200, 100);
        var bar = new SceneObject();
        bar.transform.SetParent(panel.transform);
        // The end of 3 is limited to 1, leaving 0.75 of 200 = 150.
        bar.rect.SetHorizontalSizeByAnchor(0.25f, 3);
        Assert.That(bar.rect.size, Is.EqualTo(new Vector2(150, 100)));
        // The start of -1 is limited to 0, so the height is half of 100. The width returns to the
        // full 200, so the two calls do not add up.
        bar.rect.SetVerticalSizeByAnchor(-1, 0.5f);
        Assert.That(bar.rect.size, Is.EqualTo(new Vector2(200, 50)));

        panel.transform.ClearChildren();
        Assert.That((panel.children.count, bar.isAlive), Is.EqualTo((0, false)));
    }
}
