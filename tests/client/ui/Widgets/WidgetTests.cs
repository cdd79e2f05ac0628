/*
 * Tries small widgets one by one: each test builds its own scene, steps frames or calls the widget
 * directly, and compares the numbers that come out. Widgets that ease towards a value are looked
 * at early, to see them on their way, and again after many frames, to see them arrive.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui.Widgets;

public sealed class WidgetTests : CanvasTests
{
    [Test]
    public void FigureSpinsOnAndLooksAheadAgain()
    {
        var figure = new SceneObject("Figure").transform;
        Add(0, 0, 1000, 100, new Image(), new HeroRotation { root = figure, speed = 0.5f });
        Press(100, 50);
        MoveTo(200, 50);
        // A drag of 100 at speed 0.5 turns the figure by 50 degrees, against the direction of the
        // drag.
        Assert.That(figure.localEuler.Y, Is.EqualTo(-50).Within(0.01f));

        Release(200, 50);
        MoveTo(0, 0);
        // The figure goes on turning after the release, so its angle has already left -50.
        Assert.That(figure.localEuler.Y, Is.Not.EqualTo(-50).Within(1));
        for (var i = 0; i < 200; i++)
            Loop.Step(FrameSeconds);
        // W is 1 or -1 when there is no rotation, as a quaternion and its negative mean the same
        // one; hence the absolute value.
        Assert.That(MathF.Abs(figure.localRotation.W), Is.EqualTo(1).Within(0.001f));
    }

    /// <summary>
    /// The scale is the larger aspect ratio divided by the smaller. The picture has 1920 / 1080 =
    /// 1.7778; a screen of 2000 by 1000 has 2, and 2 / 1.7778 = 1.125. At 1600 by 1200 it is 1.7778
    /// / 1.3333.
    /// </summary>
    [TestCase(2000, 1000, 1.125f)]
    [TestCase(1600, 1200, 1.33333f)]
    [TestCase(1920, 1080, 1)]
    public void PictureCoversScreensOfAnyShape(int width, int height, float scale)
    {
        Screen.Resize(width, height);
        var picture = Add(0, 0, 1920, 1080, new ScalerToShrink());
        Loop.Step(FrameSeconds);
        Assert.That(picture.transform.localScale.X, Is.EqualTo(scale).Within(0.0001f));
    }

    [Test]
    public void ListThatFitsStandsStill()
    {
        var content = new SceneObject("Content") { rect = { anchor = new Vector2(0, 1), sizeDelta = new Vector2(100, 10_000) } };
        var handle = new SceneObject("Handle");
        var bar = Add(200, 0, 20, 300, new Scrollbar { handle = handle.rect }).Get<Scrollbar>()!;
        bar.sceneObject.children.Add(handle);
        var scroll = new ScrollView { content = content.rect, verticalBar = bar };
        Add(0, 0, 100, 300, new Image(), scroll, new ScrollStateApplier { scroll = scroll }).children.Add(content);

        content.rect.anchoredPosition = new Vector2(0, 500);
        Loop.Step(FrameSeconds);
        Loop.Step(FrameSeconds);
        // The plain share in view would be 300 / 10,000 = 0.03, so the expected 0.15 keeps the
        // handle larger than that.
        Assert.That((scroll.isEnabled, handle.isActive, bar.size), Is.EqualTo((true, true, 0.15f)));

        // Now 200 fits into 300: scrolling goes off, the handle hides, and the offset of 500 must
        // return to zero or the content would stay out of place.
        content.rect.sizeDelta = new Vector2(100, 200);
        Loop.Step(FrameSeconds);
        Assert.That((scroll.isEnabled, handle.isActive, content.rect.anchoredPosition), Is.EqualTo((false, false, Vector2.Zero)));
    }

    [Test]
    public void GroupFadesSoftly()
    {
        var group = new CanvasGroup();
        var damper = new TarvexAlphaDamper { canvasGroup = group, alpha = 0.3f };
        Add(0, 0, 100, 100, group, damper);
        Loop.Step(FrameSeconds);
        // After one frame the value has left 1 but must not have jumped to its target.
        Assert.That(group.alpha, Is.InRange(0.31f, 0.99f));
        for (var i = 0; i < 20; i++)
            Loop.Step(FrameSeconds);
        Assert.That(group.alpha, Is.EqualTo(0.3f).Within(0.001f));
    }

    [Test]
    public void NumberFollowsItsTarget()
    {
        var number = new Interpolator(5, 0.15f);
        // A target only 0.00005 away is ignored, and the value stays at exactly 5.
        number.Set(5.00005f);
        number.Update();
        Assert.That((float)number, Is.EqualTo(5), "near enough");

        number.Set(10);
        for (var i = 0; i < 20; i++)
            number.Update();
        Assert.That((float)number, Is.EqualTo(10).Within(0.001f));
    }

    [TestCase(ScreenSafeAreaApplier.Method.Anchor, 0.05f, 0)]
    [TestCase(ScreenSafeAreaApplier.Method.Offset, 0, 96)]
    public void PanelKeepsAwayFromTheNotch(ScreenSafeAreaApplier.Method method, float anchor, float offset)
    {
        var back = new SceneObject("Back");
        var panel = Add(0, 0, 100, 100);
        panel.children.Add(back);
        back.rect.Fill();
        var left = new ScreenSafeAreaApplier.Extent { extend = true, overshoot = { back.rect } };
        var applier = panel.Add(new ScreenSafeAreaApplier { panel = panel.rect, method = method, left = left });

        // The left inset is 120 of 2400 pixels, which is 0.05 as an anchor, or 96 units on a
        // canvas 1920 wide. The right side has an inset of 120 too, but only left is set, so
        // anchorMax stays 1. The back reaches out by the same 96 to fill the gap.
        applier.Apply(new Vector2(2400, 1080), new Rect(120, 0, 2160, 1080));
        Assert.That((panel.rect.anchorMin.X, panel.rect.offsetMin.X, panel.rect.anchorMax.X), Is.EqualTo((anchor, offset, 1f)));
        Assert.That(back.rect.offsetMin.X, Is.EqualTo(-96));
    }

    /// <summary>
    /// Without frames the answers are zero. The counter keeps three frames, so in the last case the
    /// 5 drops out. The average is taken over the rates, (30 + 60 + 60) / 3 = 50, and not over the
    /// time, which would give 45.
    /// </summary>
    [TestCase(new float[0], 0, 0, 0)]
    [TestCase(new[] { 30f, 60f, 60f }, 30, 60, 50)]
    [TestCase(new[] { 5f, 30f, 60f, 60f }, 30, 60, 50)]
    public void RateCountsTheLastFrames(float[] rates, float min, float max, float avg)
    {
        var counter = new FpsCounter(3);
        foreach (var rate in rates)
        {
            Loop.Step(1 / rate);
            counter.Update();
        }

        var fps = counter.Export();
        Assert.That(new[] { fps.min, fps.max, fps.avg }, Is.EqualTo(new[] { min, max, avg }).Within(0.001f));
    }
}
