/*
 * Plays pointer input to a canvas and checks which components hear of it, and in what order. The
 * Ear classes write their name and the event to the shared list, and Heard joins that list and
 * empties it, so each check sees only what came since the last one. Press, MoveTo, Release and
 * Click come from the base class, as does the canvas. The pointer keeps its place between calls,
 * so something it already lies on hears no second enter.
 */
using System.Numerics;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Tests.Ui;
using Vessel.Ui;

namespace Vessel.Tests.Input;

public sealed class PointerTests : UiTests
{
    private readonly List<string> _heard = [];

    [Test]
    public void PressAndReleaseMakeAClick()
    {
        canvas.children.Add(At(0, 0, 100, 100, new Image(), new Ear(_heard, "button")));
        Click(50, 50);
        Assert.That(Heard(), Is.EqualTo("button+enter button+down button+up button+click"));

        Press(50, 50);
        Release(200, 50);
        // The move to 200 is told before the release, so exit comes first. The button still hears
        // up, but gets no click.
        Assert.That(Heard(), Is.EqualTo("button+down button+exit button+up"), "released beside it");
    }

    /// <summary>
    /// After a click, something new in the same place is deaf for a while: 0.2 seconds are too
    /// short, 0.4 are enough. A click 40 units away counts at once. In the last case 0.5 seconds
    /// have passed since the click, but only 0.2 since EndClick, and those are what counts.
    /// </summary>
    [TestCase(0.2f, 50, false, Description = "the second half of a double click")]
    [TestCase(0.4f, 50, true)]
    [TestCase(0.2f, 90, true, Description = "somewhere else")]
    [TestCase(0.2f, 50, false, 0.3f, Description = "the first has only just had its effect")]
    public void ClickIsNotMeantForWhatHasJustComeToItsPlace(float pause, int x, bool isMeant, float answer = 0)
    {
        var (first, next) = (new Ear(_heard, "first"), new Ear(_heard, "next"));
        canvas.children.Add(At(0, 0, 100, 100, new Image(), first));
        Click(50, 50);
        Click(50, 50);
        // Two clicks split the text into three pieces.
        Assert.That(Heard().Split("first+click"), Has.Length.EqualTo(3), "what stays can be clicked as fast as one likes");

        first.sceneObject.SetActive(false);
        canvas.children.Add(At(0, 0, 100, 100, new Image(), next));
        if (answer > 0)
        {
            Loop.Step(answer);
            Controls.EndClick(first);
        }

        Loop.Step(pause);
        Click(x, 50);
        Assert.That(Heard().Contains("next+click"), Is.EqualTo(isMeant));
    }

    [Test]
    public void DragThatStartsOnAButtonMovesTheListAroundIt()
    {
        // The button itself takes no drags, so the drag goes to the list that holds it.
        var list = At(0, 0, 500, 500, new Image(), new DragEar(_heard, "list"));
        list.children.Add(At(0, 0, 100, 100, new Image(), new Ear(_heard, "button")));
        canvas.children.Add(list);

        Press(50, 50);
        // A move of 5 units is still part of the press, while the 40 units below begin a drag.
        // That takes the press away from the button, which hears up and no click.
        MoveTo(55, 50);
        Assert.That(Heard(), Is.EqualTo("button+enter button+down"), "an unsteady hand is no drag");

        MoveTo(50, 90);
        Release(50, 90);
        Assert.That(Heard(), Is.EqualTo("button+up list+begin list+drag list+end"));
    }

    [Test]
    public void DropComesBeforeTheEndOfTheDrag()
    {
        canvas.children.Add(At(0, 0, 100, 100, new Image(), new Ear(_heard, "from"), new DragEar(_heard, "from")));
        canvas.children.Add(At(100, 0, 100, 100, new Image(), new DropEar(_heard, "to")));
        Press(50, 50);
        MoveTo(150, 50);
        Release(150, 50);
        // The drop goes to what lies under the pointer, while up and end go to where the press
        // began.
        Assert.That(Heard(), Is.EqualTo("from+enter from+down from+exit from+begin from+drag from+up to+drop from+end"), "and no click");
    }

    [Test]
    public void LostFocusEndsAPressWithoutClickOrDrop()
    {
        canvas.children.Add(At(0, 0, 100, 100, new Image(), new Ear(_heard, "from"), new DragEar(_heard, "from"), new DropEar(_heard, "from")));
        Press(50, 50);
        MoveTo(50, 80);
        // Empties the list, so that press and drag so far stay out of the check.
        Heard();
        // Losing focus ends press and drag at once, and the release after it must find nothing
        // left to end.
        Loop.Focus(false);
        Release(50, 80);
        Assert.That(Heard(), Is.EqualTo("from+up from+end"));

        Press(50, 50);
        // A second press without a release closes the first with up but no click; only the pair
        // that belongs together clicks.
        Press(50, 50);
        Release(50, 50);
        Assert.That(Heard(), Is.EqualTo("from+down from+up from+down from+up from+click"), "a press can also follow another");
    }

    [TestCase("nothing", "top", Description = "the later child lies above")]
    [TestCase("graphic", "bottom")]
    [TestCase("group", "bottom")]
    [TestCase("mask", "bottom")]
    [TestCase("order", "bottom")]
    [TestCase("hidden", "bottom")]
    public void TopmostGraphicIsHit(string change, string expected)
    {
        var top = At(0, 0, 100, 100, new Image(), new Ear(_heard, "top"));
        // Cuts off the left 60 units, so the pointer at 50 falls outside what still shows of the
        // top image.
        var mask = new ClipMask { left = change == "mask" ? 60 : 0 };
        canvas.children.Add(At(0, 0, 100, 100, new Image(), new Ear(_heard, "bottom")));
        canvas.children.Add(new SceneObject
        {
            rect = { anchor = new Vector2(0, 1) }, parts = { new CanvasGroup { catchesTouches = change != "group" }, mask }, children = { top },
        });
        top.Get<Image>()!.isTouchable = change != "graphic";
        // A canvas of its own with order 1 lifts the bottom image above its later sibling.
        if (change == "order")
            canvas.children[0].Add(new Canvas { order = 1 });
        top.SetActive(change != "hidden");

        MoveTo(50, 50);
        Assert.That(Heard(), Is.EqualTo($"{expected}+enter"));
    }

    [Test]
    public void TurnedButtonIsHitWhereItShows()
    {
        var button = At(100, 100, 100, 100, new Image(), new Ear(_heard, "button"));
        button.transform.localEuler = new Vector3(0, 0, 45);
        canvas.children.Add(button);
        // Turned by 45 degrees about its corner at (100, 100), the square becomes a diamond
        // reaching to about (241, 100). This point lies only in the unturned square, the next one
        // only in the diamond.
        MoveTo(110, 190);
        Assert.That(_heard, Is.Empty);
        MoveTo(230, 100);
        Assert.That(Heard(), Is.EqualTo("button+enter"));
    }

    private string Heard()
    {
        var heard = string.Join(' ', _heard);
        _heard.Clear();
        return heard;
    }

    private sealed class Ear(List<string> heard, string name)
        : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
    {
        public void OnPointerDown(Pointer pointer) => heard.Add($"{name}+down");
        public void OnPointerUp(Pointer pointer) => heard.Add($"{name}+up");
        public void OnPointerClick(Pointer pointer) => heard.Add($"{name}+click");
        public void OnPointerEnter(Pointer pointer) => heard.Add($"{name}+enter");
        public void OnPointerExit(Pointer pointer) => heard.Add($"{name}+exit");
    }

    private sealed class DragEar(List<string> heard, string name) : Component, IDrag
    {
        public void OnBeginDrag(Pointer pointer) => heard.Add($"{name}+begin");
        public void OnDrag(Pointer pointer) => heard.Add($"{name}+drag");
        public void OnEndDrag(Pointer pointer) => heard.Add($"{name}+end");
    }

    private sealed class DropEar(List<string> heard, string name) : Component, IDrop
    {
        public void OnDrop(Pointer pointer) => heard.Add($"{name}+drop");
    }
}
