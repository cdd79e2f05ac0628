/*
 * Checks popups from the call that shows them to the end of the task that carries their answer.
 * ShowPopup enters the presenter with the manager at once; the container bound to the presenter's
 * type then opens its view over the next frames, passing through Opening, Opened, Closing and
 * Closed. Frames pass only in _popups.Run, so the numbers given to it are part of what is tested.
 * A type has to be bound to a container before it is shown, otherwise the task ends with a logged
 * error.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Assets;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui.Popup;

public sealed class PopupTests : ToolkitTests
{
    private TestPopups _popups = null!;
    private TarvexPopupContainer _container = null!;

    [SetUp]
    public void AddPopups()
    {
        AssetCatalogue.Add(new Template("QuestionPopup", () =>
        {
            var close = new TarvexButton();
            return new SceneObject
            {
                parts = { new QuestionView { closeButton = close } },
                children = { new SceneObject("Close") { parts = { close } } },
            };
        }));
        // Has no popup view among its parts, which serves the test of popups that cannot open.
        AssetCatalogue.Add(new Template("EmptyPopup", () => new SceneObject()));
        _popups = new TestPopups(logger, queue);
        _container = _popups.AddContainer();
        _popups.registry.BindPopup<Question>(_container);
    }

    [Test]
    public void PopupComesAnswersAndGoes()
    {
        var question = _popups.Ask();
        var answer = _popups.manager.ShowPopup(question);
        // Shown but not yet drawn: the manager already counts it as opened, while nothing covers
        // the screen until the first frame has run.
        Assert.That((_popups.manager.isAnyOpened, _popups.manager.AnyFullScreen()), Is.EqualTo((true, false)), "it comes with the frame");

        _popups.Run();
        // The shade has an alpha of 102 out of 255, which is 0.4, and takes no clicks until the
        // popup is fully open.
        Assert.That((State(), _container.shadeImage.color.a, _container.shadeCanvasGroup.isInteractable),
            Is.EqualTo((PopupContainerStatus.Opening, (byte)102, false)));
        Assert.That((_popups.manager.AnyFullScreen(), _popups.sounds.played.Single()), Is.EqualTo((true, SoundName.UiOpen)));

        _popups.Run(2);
        Assert.That((State(), _container.shadeCanvasGroup.alpha, _container.shadeCanvasGroup.isInteractable),
            Is.EqualTo((PopupContainerStatus.Opened, 1f, true)), "0.25 seconds take three frames");
        Assert.That(_container.sceneObject.GetBelow<QuestionView>()!.transform.localPosition.Y, Is.EqualTo(40));

        // Hide hands over the answer, but the task completes only when the popup is gone: two
        // frames are spent closing and the third ends both.
        question.Hide("yes");
        _popups.Run(2);
        Assert.That((State(), answer.IsCompleted), Is.EqualTo((PopupContainerStatus.Closing, false)));
        _popups.Run();
        Assert.That(State(), Is.EqualTo(PopupContainerStatus.Closed));
        Assert.That((_container.sceneObject.isActive, _container.shadeGO.isActive), Is.EqualTo((false, false)));
        Assert.That((answer.IsCompleted, answer.Result, _popups.manager.isAnyOpened), Is.EqualTo((true, "yes", false)));
    }

    // Of a screen that is 1920 units wide, and of one of 1440.
    [TestCase(1920, 1080, 1728, 1f)]
    [TestCase(1280, 960, 1728, 1440 / 1776f)]
    [TestCase(1280, 960, 600, 1f)]
    public void PopupIsNeverWiderThanTheScreen(int width, int height, float popupWidth, float scale)
    {
        _popups.manager.ShowPopup(_popups.Ask());
        _popups.Run(5);
        var popup = _container.sceneObject.GetBelow<QuestionView>()!;
        // The size is set on a popup that is already open, so the fit must be made again in a
        // later frame. At 1280 by 960 the screen is 1080 * 4 / 3 = 1440 units wide; a popup of
        // 1728 is scaled by 1440 / 1776, about 0.81, and comes out some 1401 wide. One of 600 fits
        // and keeps its scale.
        popup.sceneObject.rect.size = new Vector2(popupWidth, 900);
        try
        {
            Screen.Resize(width, height);
            _popups.Run();
            Assert.That(popup.transform.localScale.X, Is.EqualTo(scale).Within(0.001f), "also while it is open");
        }
        finally
        {
            // The screen is shared by all tests, so its size is put back even when the check
            // fails.
            Screen.Resize(1920, 1080);
        }
    }

    [TestCase("shade", false, true)]
    [TestCase("shade", true, false)]
    [TestCase("back", false, true)]
    [TestCase("back", true, false)]
    [TestCase("close", false, true)]
    [TestCase("close", true, true)]
    public void ImportantPopupClosesByItsButtonOnly(string way, bool isImportant, bool closes)
    {
        var question = _popups.Ask();
        if (isImportant)
            question.SetImportant();
        // None of the three ways passes an answer of its own, so the task ends with the result set
        // here.
        question.SetResult("none");
        var answer = _popups.manager.ShowPopup(question);
        _popups.Run(5);

        // The shade and the back key leave an important popup open; its close button works in
        // either case.
        switch (way)
        {
            case "shade":
                _container.shadeButton!.onClick.Invoke();
                break;
            case "back":
                _popups.manager.OnBackClicked();
                break;
            default:
                _container.sceneObject.GetBelow<QuestionView>()!.closeButton!.onClick.Invoke();
                break;
        }

        _popups.Run(3);
        Assert.That(answer.IsCompleted, Is.EqualTo(closes));
        // The click is heard only when the popup really closes, so an ignored way stays silent.
        Assert.That(_popups.sounds.played, Is.EqualTo(closes ? new[] { SoundName.UiOpen, SoundName.UiClick } : [SoundName.UiOpen]));
        // Result is read only for a finished task; on a popup that stays open it would block for
        // ever.
        if (closes)
            Assert.That(answer.Result, Is.EqualTo("none"));
    }

    [Test]
    public void WhoAwaitsAPopupGoesOnWhileItCloses()
    {
        var question = _popups.Ask();
        question.isAskedAgain = true;
        var answers = new List<string?>();
        // Runs as far as its first await, so the popup has been shown before the loop begins.
        AskTwice();

        foreach (var answer in new[] { "first", "second" })
        {
            _popups.Run(5);
            question.Hide(answer);
            _popups.Run(3);
            // After the first answer one entry is there and the popup is up again. After the
            // second, two are added at once: the answer and the word on whether anything is still
            // open.
            Assert.That(answers, Has.Count.EqualTo(answer == "first" ? 1 : 3), "in the frame in which the popup is gone");
        }

        Assert.That(answers, Is.EqualTo(new[] { "first", "second", "closed" }));

        async void AskTwice()
        {
            answers.Add(await _popups.manager.ShowPopup(question));
            // This runs as soon as the first answer is there, so the manager must already have let
            // the popup go, or the same presenter could not be shown again.
            var second = _popups.manager.ShowPopup(question);
            Assert.That(_popups.manager.isAnyOpened, "the same popup is shown again at once");
            answers.Add(await second);
            answers.Add(_popups.manager.isAnyOpened ? "open" : "closed");
        }
    }

    [Test]
    public void SecondShowOfAKindIsRefusedWhileItIsOpen()
    {
        var first = _popups.Ask();
        var answers = new[] { first, _popups.Ask() }.Select(question => _popups.manager.ShowPopup(question)).ToArray();
        // Two different refusals: another presenter of the same type logs an error and its task
        // ends, while the very same presenter only logs a message. The first popup stays open
        // through both.
        _popups.manager.ShowPopup(first);
        _popups.Run(2);

        Assert.That(answers.Select(answer => answer.IsCompleted), Is.EqualTo(new[] { false, true }));
        Assert.That(logger.errors, Is.EqualTo(new[] { "Second show for Question" }));
        Assert.That(logger.messages, Is.EqualTo(new[] { "Stack already contains Question" }));
        Assert.That(_popups.manager.GetOpened<Question>(), Is.SameAs(first));
    }

    [Test]
    public void ShowWaitsForTheCloseOfItsKind()
    {
        var first = _popups.Ask();
        _popups.manager.ShowPopup(first);
        _popups.Run(2);
        // Opening takes three frames and only two have run, so the close starts from a popup that
        // is half open.
        first.Hide();
        _popups.Run();
        Assert.That(State(), Is.EqualTo(PopupContainerStatus.Closing), "from within its opening");

        var second = _popups.Ask();
        // The container is still closing the first popup, so the second has to wait for it. The
        // repeated Hide is meant for a presenter that is already leaving and must not close its
        // successor.
        _popups.manager.ShowPopup(second);
        first.Hide();
        _popups.Run(3);
        Assert.That(second.isAttached);
        _popups.Run(5);
        Assert.That(State(), Is.EqualTo(PopupContainerStatus.Opened), "the late wish to close was for the first one");
    }

    [Test]
    public void HideAllKeepsImportantPopups()
    {
        var other = _popups.AddContainer();
        _popups.registry.BindPopup<Question, OtherQuestion>(other);
        var open = _popups.Ask();
        var openAnswer = _popups.manager.ShowPopup(open);
        _popups.Run(5);
        var important = new Message(_popups.sounds, queue).SetImportant();
        _popups.manager.ShowPopup(important);
        var waiting = new OtherQuestion(_popups.sounds, queue);
        var waitingAnswer = _popups.manager.ShowPopup(waiting);
        // The important popup was shown later and is not active while the question is still there;
        // it becomes so once HideAll has taken the question away.
        Assert.That(_popups.manager.IsOpenedAndActive<Question>() && !_popups.manager.IsOpenedAndActive<Message>());

        _popups.manager.HideAll();
        Assert.That((_popups.manager.IsOpened<Question>(), _popups.manager.IsOpenedAndActive<Message>()), Is.EqualTo((false, true)));
        // The open popup still has to play its closing, so its task waits for the frames below.
        // The waiting one has nothing to close and its task ends at once.
        Assert.That((openAnswer.IsCompleted, waitingAnswer.IsCompleted), Is.EqualTo((false, true)), "what did not open yet never does");

        _popups.Run(5);
        Assert.That((openAnswer.IsCompleted, waiting.isAttached, other.sceneObject.isActive), Is.EqualTo((true, false, false)));
    }

    [Test]
    public void ImportantPopupsChangePlacesWhenTheOthersGo()
    {
        var (lower, upper) = (_popups.Ask(), _popups.Ask());
        // Four popups of one type are shown with no frame in between. HideAll takes the plain
        // ones, and of the two that are left GetOpened gives the one shown later.
        foreach (var popup in new[] { lower.SetImportant(), _popups.Ask(), upper.SetImportant(), _popups.Ask() })
            _popups.manager.ShowPopup(popup);

        _popups.manager.HideAll();
        Assert.That(_popups.manager.GetOpened<Question>(), Is.SameAs(upper));
    }

    [Test]
    public void SharedContainerMovesAtItsOwnSpeed()
    {
        // A second type is bound to the same container. It opens in the three frames that a
        // Question takes, still Opening after two and Opened after the third.
        _popups.registry.BindPopup<OtherQuestion>(_container);
        _popups.manager.ShowPopup(new OtherQuestion(_popups.sounds, queue));
        _popups.Run(2);
        Assert.That(State(), Is.EqualTo(PopupContainerStatus.Opening));
        _popups.Run();
        Assert.That(State(), Is.EqualTo(PopupContainerStatus.Opened));
    }

    /// <summary>
    /// Three ways to fail: the template throws while it loads, it loads but has no popup view, or
    /// no container is bound to the type. Each must end the task, leave nothing open and log one
    /// error.
    /// </summary>
    [TestCase("BrokenPopup", "no such picture")]
    [TestCase("EmptyPopup", "PopupView is null on attached for OtherQuestion")]
    [TestCase(null, "Container for presenter OtherQuestion not found")]
    public void PopupThatCannotOpenEndsItsTask(string? template, string error)
    {
        AssetCatalogue.Add<SceneObject>("BrokenPopup", () => throw new InvalidOperationException("no such picture"));
        var container = template is null ? null : _popups.AddContainer(template);
        if (container is not null)
            _popups.registry.BindPopup<OtherQuestion>(container);

        // The second round shows that the first failure left neither the container nor the manager
        // stuck.
        for (var i = 0; i < 2; i++)
        {
            var answer = _popups.manager.ShowPopup(new OtherQuestion(_popups.sounds, queue));
            _popups.Run(3);
            Assert.That((answer.IsCompleted, _popups.manager.isAnyOpened), Is.EqualTo((true, false)));
            // Without a container the value is null, which passes as not true; an existing
            // container must be switched off again.
            Assert.That(container?.sceneObject.isActive, Is.Not.True);
        }

        Assert.That(logger.errors, Has.Count.EqualTo(2).And.All.Contains(error));
    }

    [Test]
    public void PopupWithoutAnimationsIsThereAtOnce()
    {
        (_container.openAnimation, _container.closeAnimation) = (null, null);
        // With no animations to wait for, two frames are enough to open and one to close, against
        // three for each with them.
        var question = _popups.Ask();
        _popups.manager.ShowPopup(question);
        _popups.Run(2);
        Assert.That(State(), Is.EqualTo(PopupContainerStatus.Opened));

        question.Hide();
        _popups.Run();
        Assert.That(State(), Is.EqualTo(PopupContainerStatus.Closed));
    }

    private PopupContainerStatus State() => _container.status;

    /// <summary>
    /// The manager tells popups apart by presenter type, so a popup that is to stand beside a
    /// Question needs a type of its own.
    /// </summary>
    private sealed class Message(ISoundManager sound, IReactiveNodeSystem queue) : TarvexPopupPresenter(sound, queue);
}
