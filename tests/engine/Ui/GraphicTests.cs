/*
 * Checks the quads that single graphics produce: partly filled images, images with borders, vertex
 * effects, and text. Each test places a graphic with At below canvas, draws it, and changes its
 * properties between drawings to see the quads follow. Positions count from the top left, so a
 * larger y lies lower.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Vessel.Tests.Ui;

public sealed class GraphicTests : UiTests
{
    /// <summary>
    /// A quarter of 100 by 40. The straight fills keep a strip of 25 or 10 at the side they start
    /// from; the round ones start at the top and cover the upper right or upper left quarter.
    /// </summary>
    [TestCase(ImageFill.Right, 0, 0, 25, 40)]
    [TestCase(ImageFill.Left, 75, 0, 25, 40)]
    [TestCase(ImageFill.Down, 0, 0, 100, 10)]
    [TestCase(ImageFill.Up, 0, 30, 100, 10)]
    [TestCase(ImageFill.Clockwise, 50, 0, 50, 20)]
    [TestCase(ImageFill.CounterClockwise, 0, 0, 50, 20)]
    public void FilledImageShowsItsShare(ImageFill fill, float x, float y, float width, float height)
    {
        var image = new Image { fill = fill, fillAmount = 0.25f };
        canvas.children.Add(At(0, 0, 100, 40, image));
        var quads = Draw();
        // A fill may consist of several quads, so the bounds of all of them are compared.
        Assert.That(quads.Min(quad => quad.x), Is.EqualTo(x));
        Assert.That(quads.Min(quad => quad.y), Is.EqualTo(y));
        Assert.That(quads.Max(quad => quad.right), Is.EqualTo(x + width));
        Assert.That(quads.Max(quad => quad.bottom), Is.EqualTo(y + height));

        image.fillAmount = 0;
        Assert.That(Draw(), Is.Empty);
        // Amounts above 1 count as full.
        image.fillAmount = 7;
        Assert.That(Draw().Max(quad => quad.bottom), Is.EqualTo(40));
    }

    [Test]
    public void BorderKeepsItsShape()
    {
        canvas.children.Add(At(0, 0, 300, 200, new Image { sprite = UiWorld.FindSprite("card") }));
        canvas.children.Add(At(0, 0, 300, 200, new Image { sprite = UiWorld.FindSprite("card"), fill = ImageFill.Right, fillAmount = 0.01f }));
        var quads = Draw();
        // The border is 10 wide and makes nine quads, of which the first and the last are corners
        // that keep their size.
        Assert.That(quads[0], Is.EqualTo(new Rect(0, 0, 10, 10)));
        Assert.That(quads[8], Is.EqualTo(new Rect(290, 190, 10, 10)));
        // One percent of 300 is 3, so only the left column remains, cut to that width; its rows
        // keep their heights of 10, 180 and 10.
        Assert.That(quads[9..], Is.EqualTo(new[] { new Rect(0, 0, 3, 10), new Rect(0, 10, 3, 180), new Rect(0, 190, 3, 10) }));

        canvas.children[0].Get<Image>()!.SetNativeSize();
        Assert.That(canvas.children[0].rect.size, Is.EqualTo(new Vector2(32)));
    }

    [Test]
    public void EffectSeesTheWholeGraphicAlsoWhereItIsCut()
    {
        var window = At(0, 0, 100, 50, new ClipMask());
        window.children.Add(At(0, 0, 100, 100, new Image(), new Fading()));
        canvas.children.Add(window);
        var quad = Quads()[0];
        Assert.That(quad.Max(corner => corner.position.Y), Is.EqualTo(50));
        // The effect gives 255 at the top and 0 at y = 100, and the cut at 50 blends them to
        // 127.5, rounded to 128. Run after the cut, it would give 127.
        Assert.That(quad.Select(corner => (int)corner.color.r).Distinct().Order(), Is.EqualTo(new[] { 128, 255 }));
    }

    [TestCase(TextAlign.Left, 0f, 0f, 0f)]
    [TestCase(TextAlign.Center, 0.5f, 0.5f, 0.5f)]
    [TestCase(TextAlign.Right, 1f, 1f, 1f)]
    public void TextLiesWhereItIsAligned(TextAlign align, float vertical, float shareX, float shareY)
    {
        foreach (var fit in Enum.GetValues<TextFit>())
        {
            var label = new TextLabel { text = "Lime", align = align, verticalAlign = vertical, fit = fit, fontSize = 30 };
            var thing = At(100, 100, 400, 200, label);
            canvas.children.Add(thing);
            var quads = Draw();
            var (left, right) = (quads.Min(quad => quad.x), quads.Max(quad => quad.right));
            // Half the text's width plus a share of the free space. The tolerances are needed
            // because the quads enclose letters and not the measured lines.
            Assert.That((left + right) / 2, Is.EqualTo(100 + label.textSize.X / 2 + (400 - label.textSize.X) * shareX).Within(3), $"{fit}");
            Assert.That(quads.Min(quad => quad.y), Is.EqualTo(100 + (200 - label.textSize.Y) * shareY).Within(12), $"{fit}");
            // Removed in each round, or the next Draw would include this label too.
            thing.DestroyNow();
        }
    }

    [Test]
    public void TextOfAnotherSizeKeepsItsLettersWhole()
    {
        var label = new TextLabel { text = "<b>A</b>B <sprite name=\"coin\">", hasTags = true };
        canvas.children.Add(At(0, 0, 400, 40, label));
        // Both weights of letters carry 255 as their source and the sprite carries 0; the space
        // makes no quad.
        Assert.That(Quads().Select(quad => quad[0].source), Is.EqualTo(new[] { 255, 255, 0 }));

        var size = Draw()[0].width;
        canvas.children[0].transform.localScale = new Vector3(2);
        Assert.That(Draw()[0].width, Is.EqualTo(2 * size).Within(0.1));
    }

    private sealed class Fading : Component, IVertexEffect
    {
        public void Change(Span<UiVertex> corners)
        {
            // The ref is needed to change the corners in place. Only y from 0 to 100 keeps the
            // result within a byte.
            foreach (ref var corner in corners)
                corner.color = corner.color with { r = (byte)(255 - corner.position.Y * 2.55f) };
        }
    }
}
