/*
 * Stands up a popup manager, a registry and the animation system that works on both, so that a
 * test can open popups and move time by hand. AddContainer builds the scene objects of one popup
 * and hangs them under a common root, and Ask makes a presenter that shares the test's sounds and
 * reactive queue. Run then steps the clock, the animations and the queue, in that order, once for
 * each frame.
 */
using Ostrel;
using TarvexLib;
using Vessel.Assets;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui.Popup;

/// <summary>A screen with popups, frame by frame.</summary>
public sealed class TestPopups
{
    private readonly PopupAnimationSystem _animations;
    private readonly ReactiveNodeSystem _queue;
    private readonly SceneObject _root = new("Popups");

    public readonly TarvexPopupManager manager;
    public readonly TarvexPopupRegistry registry;
    public readonly TestSounds sounds = new();

    public TestPopups(IQzLogger logger, ReactiveNodeSystem queue)
    {
        _queue = queue;
        manager = new TarvexPopupManager(logger);
        registry = new TarvexPopupRegistry(logger);
        _animations = new PopupAnimationSystem(manager, registry, logger);
        _animations.Startup();
    }

    /// <summary>A question that comes and goes in 0.25 seconds.</summary>
    public TarvexPopupContainer AddContainer(string template = "QuestionPopup")
    {
        var container = new TarvexPopupContainer
        {
            assetRef = new AssetReference(template),
            shadeGO = new SceneObject("Shade"),
            shadeImage = new Image(),
            shadeCanvasGroup = new CanvasGroup(),
            shadeButton = new TarvexButton(),
            openAnimation = new TarvexPopupAnimation(0.25f, Curve.Linear, Curve.Linear, Curve.Constant(40)),
            closeAnimation = new TarvexPopupAnimation(0.25f, Curve.Constant(0), Curve.Constant(0), Curve.Constant(0)),
        };
        container.shadeGO.Add(container.shadeImage);
        var popup = new SceneObject("Container") { parts = { container, container.shadeCanvasGroup, container.shadeButton } };
        popup.transform.SetParent(_root.transform, keepsWorldPlace: false);
        // The parts and the parent are in place before the container is told to create itself.
        container.EnsureCreated();
        return container;
    }

    public Question Ask() => new(sounds, _queue);

    /// <summary>
    /// A frame lasts 0.1 seconds, so an animation of 0.25 seconds needs three of them: two reach
    /// only 0.2.
    /// </summary>
    public void Run(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            // The clock moves first, so the animations work with the new time. The queue comes
            // last and can handle what they set off within the same frame.
            Loop.Step(0.1f);
            _animations.Execute();
            _queue.Execute();
        }
    }
}

public class Question(ISoundManager sound, IReactiveNodeSystem queue) : TarvexPopupPresenter<string>(sound, queue)
{
    public bool isAskedAgain;

    /// <summary>
    /// Read from the field at each call, so a test can change the answer after the presenter was
    /// made.
    /// </summary>
    public override bool isMultiShow => isAskedAgain;
    public override bool isFullScreen => true;
}

public sealed class OtherQuestion(ISoundManager sound, IReactiveNodeSystem queue) : Question(sound, queue);

public sealed class QuestionView : TarvexPopupView<Question>;
