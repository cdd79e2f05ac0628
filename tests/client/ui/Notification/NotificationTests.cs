/*
 * Checks how messages shown through NotificationManager become toast views, age and disappear. The
 * setup offers one toast template, builds the view system for NotifyError and starts it; Show then
 * returns a handle whose instance is the view for as long as the message lasts. Time passes only
 * in Run, which steps the frame loop and then executes the view system. The views hang under
 * _root, so its child count tells how many were made.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui.Notification;

public sealed class NotificationTests : ToolkitTests
{
    private readonly AssetProvider<SceneObject> _templates = new();
    private NotificationManager _manager = null!;
    private NotificationViewSystem _system = null!;
    private SceneObject _root = null!;

    [SetUp]
    public void AddSystem()
    {
        _templates.Add("Toast", new Template("Toast", () =>
        {
            var (group, label) = (new CanvasGroup(), new TextLabel());
            // The group and the label are parts of the object and are also handed to the toast,
            // which needs both references. Its duration of 2 seconds sets the steps checked below.
            return new SceneObject { parts = { group, label, new Toast { canvasGroup = group, label = label, duration = 2 } } };
        }).sample);
        _manager = new NotificationManager(logger);
        _root = new SceneObject("Toasts");
        var config = new NotificationConfig(_root.Add<Canvas>(), _root.transform, null);
        _system = new NotificationViewSystem(_templates, _manager, config, NotificationType.NotifyError, "Toast", 1);
        // Startup registers the system with the manager, so it must come before any Show; without
        // it Show throws.
        _system.Startup();
    }

    [Test]
    public void MessagesShowTogetherAndEnd()
    {
        var messages = new[] { "a", "b", "c" }.Select(text => new NotifyInfo(text, Vector3.One));
        // ToArray makes each Show run once. A lazy sequence would show the messages again whenever
        // the handles are read.
        var handles = messages.Select(message => _manager.Show(NotificationType.NotifyError, message)).ToArray();
        var toast = (Toast)handles[2].instance!;
        Assert.That((_root.children.count, toast.label!.text, toast.sceneObject.isActive), Is.EqualTo((3, "c", true)));

        Run(4);
        // Frames of 0.5 seconds against a duration of 2 give steps of 0.25, so the fourth frame
        // reaches 1 and ends the message.
        Assert.That(toast.steps, Is.EqualTo(new[] { 0.25f, 0.5f, 0.75f, 1 }));
        Assert.That(handles.Select(handle => handle.instance), Is.All.Null);
        Assert.That(_root.children.Select(child => child.isActive), Is.EqualTo(new[] { false, false, false }));

        for (var i = 0; i < 3; i++)
            _manager.Show(NotificationType.NotifyError, new NotifyInfo("again", Vector3.One));
        // Three new messages take the three hidden views, so the count stays at 3. The old handle
        // remains empty although its former view is in use again.
        Assert.That((_root.children.count, handles[2].instance), Is.EqualTo((3, (BaseNotificationView?)null)), "the views are used again");
    }

    [Test]
    public void MessageEndsWithItsOwner()
    {
        var owner = new Owner { isActive = true };
        var toast = (Toast)_manager.Show(owner, NotificationType.NotifyError, new NotifyInfo("hit", default)).instance!;
        Run(1);
        // The owner goes inactive after one frame. The next one hides the toast without another
        // step, long before its 2 seconds are over.
        owner.isActive = false;
        Run(1);
        Assert.That((toast.steps.Count, toast.sceneObject.isActive), Is.EqualTo((1, false)));
    }

    [Test]
    public void EachKindBelongsToOneScene()
    {
        // Startup has taken this type already, so registering it again is only logged. Cleanup
        // gives it back, so the unregister after it finds nothing and logs the second error, while
        // a Show from then on throws.
        _manager.RegisterSystem(_system, NotificationType.NotifyError);
        _manager.Show(NotificationType.NotifyError, new NotifyInfo("last words", default));
        _system.Cleanup();
        _manager.UnregisterSystem(NotificationType.NotifyError);
        Loop.Step(0.1f);

        Assert.That(_root.children.count, Is.Zero);
        Assert.That(logger.errors, Is.EqualTo(new[] { "<b>10</b> notification typeId already used", "<b>10</b> don't exist" }));
        Assert.That(() => _manager.Show(NotificationType.NotifyError, default),
            Throws.InvalidOperationException.With.Message.EqualTo("System with <b>10</b> notification typeId didn't registered"));
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            // Half a second for each frame; the view system is not driven by the loop here and has
            // to be executed by hand.
            Loop.Step(0.5f);
            _system.Execute();
        }
    }

    private sealed class Owner : INotificationOwner
    {
        public bool isActive { get; set; }
    }

    private sealed class Toast : BaseNotificationView
    {
        public readonly List<float> steps = [];

        protected override void DoAnimate(float progress) => steps.Add(progress);
    }
}
