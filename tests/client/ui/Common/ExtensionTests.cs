/*
 * Checks helpers for text, icons, ground picking, input locks and task timeouts. The 1920 x 1080
 * screen from the base class gives the picking test its middle pixel, and the logger of the
 * toolkit tests shows what a timed-out task reports later.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Physics;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.ui.Common;

public sealed class ExtensionTests : CanvasTests
{
    [TestCase(999, "999")]
    [TestCase(1000, "1 000")]
    [TestCase(-1234, "-1 234")]
    [TestCase(1234567, "1 234 567")]
    public void ThousandsStandApart(int number, string text) =>
        Assert.That(number.ToStringWithSeparatedThousandths(), Is.EqualTo(text));

    /// <summary>
    /// Bold is applied before Paint, so its tag lies inside the colour; the sprite is joined on
    /// afterwards and stays unpainted.
    /// </summary>
    [Test]
    public void TextIsMarkedUpForLabels() => Assert.That(
        "ui_coin".ToRichSprite() + "5".Bold().Paint(Colors.Text.Red),
        Is.EqualTo("<sprite name=\"ui_coin\"><color=#FF5757><b>5</b></color>"));

    /// <summary>
    /// The number counts from 0 and the file name from 1, so 8 is the last image and 9 falls back
    /// to the first.
    /// </summary>
    [TestCase(0, "image_clan_01")]
    [TestCase(8, "image_clan_09")]
    [TestCase(9, "image_clan_01")]
    public void UnknownClanImageIsTheFirst(byte image, string sprite) =>
        Assert.That(IconExtensions.GetClanIconName(image), Is.EqualTo(sprite));

    [Test]
    public void TapFindsTheGround()
    {
        // Turned 90 degrees about X, the camera looks straight down, so the ray through the middle
        // pixel keeps x = 3 and z = 4.
        var camera = new SceneObject("Camera").Add(new Camera());
        (camera.transform.position, camera.transform.euler) = (new Vector3(3, 10, 4), new Vector3(90, 0, 0));
        var middle = new Vector2(960, 540);
        // The roof is not on the ground layer: alone it yields no hit, and later it does not block
        // the ground beneath it.
        _ = new SceneObject("Roof") { transform = { localPosition = new Vector3(3, 5, 4) }, parts = { new BoxShape() } };
        Assert.That(camera.TryGetRaycastGroundPoint(middle, out _), Is.False);

        var ground = new SceneObject("Ground") { layer = RaycastExtension.GetLayer(Const.Layers.Ground) };
        // Two units high and centred on the origin, the box has its top at y = 1, which is the
        // height expected below.
        ground.Add(new BoxShape { size = new Vector3(100, 2, 100) });
        Assert.That(camera.TryGetRaycastGroundPoint(middle, out var point), Is.True);
        Assert.That(Vector3.Distance(point, new Vector3(3, 1, 4)), Is.LessThan(0.01f));
    }

    [Test]
    public void LocksAreCounted()
    {
        var locks = new LockManager();
        var heard = 0;
        locks.changedSignal.Bind(() => heard++);
        locks.AddLock(InputLockType.Tutorial);
        locks.AddLock(InputLockType.Tutorial);
        locks.ReleaseLock(InputLockType.Tutorial);
        // Two locks less one release leave one. The listener hears four calls, one more than the
        // three changes.
        Assert.That((locks.hasLock, heard), Is.EqualTo((true, 4)));

        locks.Reset();
        // If this release took the count to -1, the next lock would only bring it back to 0 and
        // hasLock would be false.
        locks.ReleaseLock(InputLockType.Tutorial);
        locks.AddLock(InputLockType.Tutorial);
        Assert.That(locks.hasLock, "a needless release does not count");
    }

    [Test]
    public async Task WaitEndsWithTheTaskOrTheTime()
    {
        Assert.That(() => Task.FromException(new TarvexException("lost")).WithTimeout(5), Throws.TypeOf<TarvexException>());

        var late = new TaskCompletionSource();
        // Running out of time ends the wait without an exception. The task lives on, and its later
        // failure must reach the log because nobody awaits it any more.
        await late.Task.WithTimeout(0);
        late.SetException(new TarvexException("too late"));
        Assert.That(logger.errors, Has.One.Contains("too late"));
    }
}
