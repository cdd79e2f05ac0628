/*
 * Checks that a Binder ends what it has bound: signals, events, systems and attached presenters.
 * The tests bind, raise, call TearAll and raise again, while the views, presenters and signals
 * write to shared Notes, whose order is then compared. Both the reverse order of ending and its
 * completeness after a failure matter here.
 */
using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.ui.Mvp;

public sealed class BinderTests : ToolkitTests
{
    private readonly Binder _binder = new();
    private readonly Notes _notes = new();

    [Test]
    public void NewestBindingEndsFirst()
    {
        var signal = new WatchedSignal(_notes);
        var view = TestView.Make(_notes);
        var click = new VesselEvent();
        // Runs in the middle of TearAll. The click bound last must already be silent, so it leaves
        // no note, while the signal bound first must still be there.
        view.detached = () =>
        {
            click.Invoke();
            _notes.Add(signal.isBound ? "still-bound" : "torn");
        };

        _binder.Bind(signal, () => { });
        _binder.Bind(view, new PlainPresenter(_notes));
        _binder.Bind(click, () => _notes.Add("click"));
        click.Invoke();
        Assert.That(_notes.Read(), Is.EqualTo("Vnew P+ V+ V= click"));

        _binder.TearAll();
        // The second call finds nothing left and must add no note.
        _binder.TearAll();
        Assert.That(_notes.Read(), Is.EqualTo("V- still-bound P- tear"));
    }

    [Test]
    public void EveryKindOfBindingEnds()
    {
        var container = new ProxySystem();
        var text = new VesselEvent<string>();
        var changed = new QzSignalEmitter<int>();
        container.Startup();

        // The second round shows that a binder can be used again after TearAll, and that the
        // sources accept new listeners.
        for (var round = 0; round < 2; round++)
        {
            _binder.Bind(container, new NotingSystem(_notes));
            _binder.Bind(text, _notes.Add);
            _binder.Bind(changed, value => _notes.Add($"{value}"));
            Raise();
            Assert.That(_notes.Read(), Is.EqualTo("run text 7"));

            _binder.TearAll();
            Raise();
            Assert.That(_notes.Read(), Is.Empty);
        }

        void Raise()
        {
            container.Execute();
            text.Invoke("text");
            changed.Emit(7);
        }
    }

    /// <summary>
    /// The view throws while TearAll runs. The error is logged instead of passed on, both sides
    /// still count as detached, and the older signal is torn as well.
    /// </summary>
    [Test]
    public void FailureLeavesNoOlderListenerBehind()
    {
        var signal = new WatchedSignal(_notes);
        var view = TestView.Make(_notes);
        view.detached = () => throw new InvalidOperationException("broken view");
        var presenter = new PlainPresenter(_notes);
        _binder.Bind(signal, () => { });
        _binder.Bind(view, presenter);

        _binder.TearAll();

        Assert.That((signal.isBound, view.isAttached, presenter.isAttached), Is.EqualTo((false, false, false)));
        Assert.That(logger.errors, Has.One.Contains("broken view"));
    }

    /// <summary>
    /// The view already has a presenter, so this Bind is refused with a message. If the binder
    /// recorded it all the same, TearAll would detach a presenter it never attached.
    /// </summary>
    [Test]
    public void RefusedAttachIsNotOursToEnd()
    {
        var view = TestView.Make(_notes);
        var rightful = new PlainPresenter(_notes);
        view.Attach(rightful);

        _binder.Bind(view, new PlainPresenter(_notes));
        _binder.TearAll();

        Assert.That(view.presenter, Is.SameAs(rightful));
        Assert.That(logger.messages, Is.EqualTo(new[] { $"Second attach of {typeof(PlainPresenter)}!" }));
    }

    [Test]
    public void OwnerMayLeaveInsideTheFirstCallOfASignal()
    {
        // The signal calls its listener inside Bind, so TearAll runs before Bind has returned. A
        // binding recorded only afterwards would survive, and Emit would add a second call.
        var signal = new QzSignalEmitter(emitOnBind: true);
        _binder.Bind(signal, () =>
        {
            _notes.Add("call");
            _binder.TearAll();
        });
        signal.Emit();

        Assert.That(_notes.Read(), Is.EqualTo("call"));
    }

    /// <summary>
    /// Keeps only whether it is bound and never calls its listener; what counts is the moment of
    /// Tear.
    /// </summary>
    private sealed class WatchedSignal(Notes notes) : IQzSignal
    {
        public bool isBound { get; private set; }

        public void Bind(Action callback) => isBound = true;

        public void Tear(Action callback)
        {
            isBound = false;
            notes.Add("tear");
        }
    }

    private sealed class NotingSystem(Notes notes) : IExecuteSystem
    {
        public void Execute() => notes.Add("run");
    }
}
