/*
 * Checks when components hear of creation, frames, hiding, copying and destruction. Diaries on the
 * objects write their callbacks into one shared list, and each Diary.Read empties it, so an
 * assertion covers only what happened since the reading before. Some diaries carry an action that
 * changes the tree in the middle of a callback, to pin down what the rest of the tree then hears.
 */
using Vessel.Scene;

namespace Vessel.Tests.Scene;

public sealed class LifeTests : SceneTests
{
    /// <summary>
    /// The Loop.Quit that ends each test makes living diaries write once more, so the list has to
    /// be emptied before the next one.
    /// </summary>
    [SetUp]
    public void Forget() => Diary.lines.Clear();

    [Test]
    public void CallbacksComeInOrder()
    {
        var thing = new SceneObject { parts = { new Diary() } };
        Assert.That(Diary.Read(), Is.EqualTo("awake on"));

        Loop.Step(0.1f);
        Assert.That(Diary.Read(), Is.EqualTo("start update animate late"));

        // The object is active already, so this writes nothing.
        thing.SetActive(true);
        Loop.Pause(true);
        thing.SetActive(false);
        Loop.Step(0.1f);
        Assert.That(Diary.Read(), Is.EqualTo("pause off"), "what is hidden is not updated");

        // Nobody has called Pause(false), yet the next step updates: Pause sends its callback but
        // does not hold back Loop.Step.
        thing.SetActive(true);
        Loop.Step(0.1f);
        Assert.That(Diary.Read(), Is.EqualTo("on update animate late"), "it starts only once");

        Loop.Quit();
        Assert.That(Diary.Read(), Is.EqualTo("quit off end"));
    }

    [Test]
    public void SubtreeFollowsTheObjectsAbove()
    {
        var child = new SceneObject { parts = { new Diary { name = "child-" } } };
        var parent = new SceneObject { children = { child } };
        parent.SetActive(false);
        Assert.That((child.isActive, child.isActiveInHierarchy), Is.EqualTo((true, false)));

        child.transform.SetParent(null);
        child.Get<Diary>()!.isEnabled = false;
        // The diary went off with the line before, so hiding its object adds nothing, and neither
        // does enabling it below a hidden object.
        child.SetActive(false);
        child.Get<Diary>()!.isEnabled = true;
        Assert.That(Diary.Read(), Is.EqualTo("child-awake child-on child-off child-on child-off"));
    }

    [Test]
    public void ObjectMayHideItselfWhileItIsShown()
    {
        var panel = new SceneObject("Panel");
        panel.SetActive(false);
        // The panel is hidden, so adding a diary does not wake it yet. The action later runs
        // inside the first diary's enabling, before the second diary and the child have had their
        // turn.
        panel.Add(new Diary { name = "1-", enabled = () => panel.SetActive(false) });
        panel.Add(new Diary { name = "2-" });
        panel.children.Add(new SceneObject { parts = { new Diary { name = "child-" } } });
        Diary.Read();

        panel.SetActive(true);
        Assert.That(Diary.Read(), Is.EqualTo("1-awake 1-on 1-off"), "nobody else hears of it");
        Assert.That(panel.isActiveInHierarchy, Is.False);
    }

    [Test]
    public void WhatAStartMakesIsStartedInTheSameFrame()
    {
        // The new object is made during the update. It starts before the animate phase of the same
        // frame, but gets no update in it, so new-update is missing below.
        var _ = new SceneObject
        {
            parts = { new Diary { updated = () => new SceneObject().Add(new Diary { name = "new-" }) } },
        };
        Loop.Step(0.1f);
        Assert.That(Diary.Read(), Is.EqualTo("awake on start update new-awake new-on new-start animate new-animate late new-late"));
    }

    [Test]
    public void TemplateWakesWhenTheWholeTreeStands()
    {
        var template = new Template("Row", () => new SceneObject
        {
            parts = { new Diary { name = "row-" } },
            children = { new SceneObject("Icon") { parts = { new Diary { name = "icon-" } } } },
        });
        // Reading the sample makes sure that its tree has been built before the silence is
        // checked.
        Assert.That(template.sample.Get<Diary>(), Is.Not.Null);
        Loop.Step(0.1f);
        Assert.That(Diary.Read(), Is.Empty, "the sample never lives");

        var list = new SceneObject("List");
        var row = template.Create(list.transform);
        Assert.That(Diary.Read(), Is.EqualTo("row-awake row-on icon-awake icon-on"));

        row.transform.localPosition = new(1, 2, 3);
        row.SetActive(false);
        Diary.Read();
        var copy = row.Copy(list.transform);
        Assert.That(Diary.Read(), Is.Empty, "a copy of a hidden row is hidden");
        Assert.That((copy.name, copy.transform.localPosition, copy.children.count), Is.EqualTo(("Row", row.transform.localPosition, 1)));
    }

    [Test]
    public void DestroyedObjectStaysUntilTheFrameIsDrawn()
    {
        var child = new SceneObject { parts = { new Diary { name = "child-" } } };
        var thing = new SceneObject { parts = { new Diary() }, children = { child } };
        Diary.Read();

        thing.Destroy();
        var wasAliveWhenDrawn = false;
        // The action passed to Step runs as the drawing, and Destroy takes effect only after it.
        // The whole subtree then goes off before the first end is written.
        Loop.Step(0.1f, () => wasAliveWhenDrawn = thing.isAlive);
        Assert.That((wasAliveWhenDrawn, thing.isAlive, child.isAlive), Is.EqualTo((true, false, false)));
        Assert.That(Diary.Read(), Does.EndWith("off child-off end child-end"));

        // A destroyed object ignores being shown and writes nothing.
        thing.SetActive(true);
        Loop.Step(0.1f);
        Assert.That(Diary.Read(), Is.Empty);
    }

    [Test]
    public void PooledChildSurvivesTheEndOfItsCarrier()
    {
        var pool = new SceneObject("Pool");
        var stars = new SceneObject("Stars");
        var carrier = new SceneObject
        {
            parts = { new Diary { destroyed = () => stars.transform.SetParent(pool.transform, keepsWorldPlace: false) } },
            children = { stars, new SceneObject("Hat") },
        };
        // Fetched while stars still holds index 0; the destroyed action takes it out of this list.
        var hat = carrier.children[1];

        // The carrier's own destroyed callback comes before its children are destroyed, which
        // leaves time to move stars away. The hat stays and ends with the carrier.
        carrier.DestroyNow();
        Assert.That((stars.isAlive, stars.isActiveInHierarchy, hat.isAlive), Is.EqualTo((true, true, false)));
    }
}
