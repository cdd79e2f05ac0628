/*
 * Checks the presenters of smart buttons, for the most part together with the view they drive.
 * Attach builds the view inside a panel and binds a click counter to the presenter. Changes made
 * at the presenter wait in the queue until it is executed, so the look property runs it first and
 * then describes the view in words. Choice binds several buttons to one guard, for the test that
 * only one of them is busy at a time.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Input;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui.Buttons;

public sealed class SmartButtonTests : ToolkitTests
{
    private static readonly ButtonLook EnabledLook = new(null, Rgba.Hex(1), Rgba.Hex(11));
    private static readonly ButtonLook PressedLook = new(null, Rgba.Hex(2), Rgba.Hex(12));
    private static readonly ButtonLook DisabledLook = new(null, Rgba.Hex(3), Rgba.Hex(13));

    private readonly SceneObject _content = new("Content");
    private readonly TextLabel _label = new();
    private readonly CanvasGroup _group = new();
    private TarvexTextButtonPresenter _presenter = null!;
    private TarvexTextButton _view = null!;
    private int _clicks;

    private string look
    {
        get
        {
            queue.Execute();
            // The states are told apart by the back colour, which differs in the three looks. A
            // colour that is neither of the first two is taken as disabled.
            var state = _view.back.color == EnabledLook.back ? "enabled" : _view.back.color == PressedLook.back ? "pressed" : "disabled";
            return _content.transform.localScale.X < 1 ? state + " small" : state;
        }
    }

    [SetUp]
    public void Attach()
    {
        var back = new Image();
        _view = new TarvexTextButton
        {
            back = back, label = _label, contentRoot = _content, hasScale = true,
            enabledLook = EnabledLook, pressedLook = PressedLook, disabledLook = DisabledLook,
        };
        var label = new SceneObject("Label") { parts = { _label } };
        var button = new SceneObject("Button") { parts = { back, _view }, children = { _content, label } };
        _ = new SceneObject("Panel") { parts = { _group }, children = { button } };
        _presenter = new TarvexTextButtonPresenter(queue);
        _presenter.onClick.Bind(() => _clicks++);
        _view.Attach(_presenter);
    }

    [Test]
    public async Task OneTapStartsOneOperation()
    {
        var answer = new TaskCompletionSource<int>();
        // The operation stays unfinished until answer gets its result, so the button is busy when
        // the click and the submit arrive, and neither is counted.
        var operation = _presenter.Run(() => answer.Task);
        _view.OnPointerClick(Controls.pointer);
        _view.OnSubmit();
        Assert.That((_clicks, look), Is.EqualTo((0, "pressed small")));

        answer.SetResult(5);
        Assert.That(await operation, Is.EqualTo(5));
        _view.OnPointerClick(Controls.pointer);
        Assert.That((_clicks, look), Is.EqualTo((1, "enabled")));
    }

    [Test]
    public void FailedOperationFreesItsButton()
    {
        Assert.That(() => _presenter.Run(() => Task.FromException(new TarvexException("refused"))), Throws.TypeOf<TarvexException>());
        // Here the operation throws before it gives back a task, where the line above gives back a
        // failed one. The return type is written out because a throw has no type of its own.
        Assert.That(() => _presenter.Run(Task () => throw new TarvexException("refused")), Throws.TypeOf<TarvexException>());
        Assert.That((_presenter.isBusy, look), Is.EqualTo((false, "enabled")));
    }

    [Test]
    public void OfSeveralButtonsOneIsBusyAtATime()
    {
        var (other, asked) = (new TarvexSmartButtonPresenter(queue), new List<TaskCompletionSource>());
        var choice = new Choice([_presenter, other], () =>
        {
            asked.Add(new TaskCompletionSource());
            return asked[^1].Task;
        });
        choice.AttachView(_view);
        for (var answered = 0; answered < 2; answered++)
        {
            // The first click starts the operation and takes the shared guard; the other two find
            // it taken, so asked grows by one in each round.
            other.OnPointerClick();
            _presenter.OnPointerClick();
            other.OnPointerClick();
            Assert.That((asked.Count, other.isBusy, _presenter.isBusy), Is.EqualTo((answered + 1, true, false)));
            // A cancelled operation has to free the guard as well: only then can the second round
            // reach a count of 2.
            asked[answered].SetCanceled();
        }
    }

    [Test]
    public void DisabledButtonTakesClicksUntilItShows()
    {
        _presenter.SetEnabled(false);
        // The presenter is disabled already, but the view has not heard of it, so this click
        // counts. Reading look in the next line runs the queue, and the click after that is
        // dropped.
        _view.OnPointerClick(Controls.pointer);
        Assert.That((_clicks, look), Is.EqualTo((1, "disabled")));

        _view.OnPointerClick(Controls.pointer);
        Assert.That(_clicks, Is.EqualTo(1));
    }

    [TestCase("disabled")]
    [TestCase("hidden")]
    [TestCase("resting")]
    public void PressEndsWhateverHappensToTheButton(string happening)
    {
        _view.OnPointerDown(Controls.pointer);
        Assert.That(look, Is.EqualTo("pressed small"));

        Switch(false);
        queue.Execute();
        // Only the disabled button gets its release, while it is still off. The hidden and the
        // resting one get none, and their press must end all the same.
        if (happening == "disabled")
            _view.OnPointerUp(Controls.pointer);
        Switch(true);
        Assert.That(look, Is.EqualTo("enabled"));

        void Switch(bool isOn)
        {
            if (happening == "disabled")
                _presenter.SetEnabled(isOn);
            else if (happening == "hidden")
                _presenter.SetVisible(isOn);
            else
                _group.isInteractable = isOn;
        }
    }

    [Test]
    public void RestingGroupStopsClicks()
    {
        _group.isInteractable = false;
        _view.OnPointerClick(Controls.pointer);
        Assert.That(_clicks, Is.Zero);
    }

    [Test]
    public void HiddenButtonComesBack()
    {
        _presenter.SetVisible(false);
        queue.Execute();
        Assert.That(_view.sceneObject.isActive, Is.False);

        _presenter.SetVisible(true);
        _presenter.SetText("Take all");
        // One run of the queue brings back both the visibility and the text that was set before
        // the view was shown.
        queue.Execute();
        Assert.That((_view.sceneObject.isActive, _label.text, _label.color), Is.EqualTo((true, "Take all", EnabledLook.body)));
    }

    [TestCase(0u, "0/5", false)]
    [TestCase(2u, "2/5", true)]
    public void CounterGivesWayWhenNoneIsLeft(uint left, string counter, bool isCounted)
    {
        var presenter = new TarvexAdsButtonPresenter(queue);
        presenter.SetInfo("Watch", left, 5);
        Assert.That((presenter.counter, presenter.isCounterActive), Is.EqualTo((counter, isCounted)));
    }

    [Test]
    public void PriceIsInBollarsUnlessSaidOtherwise()
    {
        var presenter = new TarvexPriceButtonPresenter(queue);
        Assert.That(presenter.moneyIconName, Is.EqualTo("ui_bollars"));
        presenter.SetMoneyIcon(UserExtensions.MoneyKind.Chaching);
        Assert.That(presenter.moneyIconName, Is.EqualTo("ui_coin"));
    }

    private sealed class Choice(TarvexSmartButtonPresenter[] buttons, Func<Task> operation) : TarvexSinglePresenter
    {
        protected override void OnAttached()
        {
            // One guard is shared by all the buttons bound here; a guard for each would let two
            // operations run at once.
            var guard = new QzAsyncGuard();
            foreach (var button in buttons)
                Bind(button, guard, operation);
        }
    }
}
