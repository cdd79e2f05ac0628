/*
 * Checks how marked presenters are redrawn through the queue. SetDirty only marks a presenter;
 * queue.Execute later runs its validation, noted as "P?", and then its view's change hook, noted
 * as "V=". Presenters and views write into one shared Notes, and Read returns what was noted since
 * the last Read, so each check sees only the steps before it. Attach leaves every test with a
 * presenter that has a view, has been drawn once and has nothing waiting.
 */
using Ostrel;
using TarvexLib;

namespace Game.Tests.ui.Mvp;

public sealed class ReactiveTests : ToolkitTests
{
    private readonly Notes _notes = new();
    private ReactivePresenter _presenter = null!;
    private TestView _view = null!;

    [SetUp]
    public void Attach()
    {
        _presenter = new ReactivePresenter(queue, _notes);
        _view = TestView.Make(_notes);
        _view.Attach(_presenter);
        // Attaching runs the view's create and attach hooks at once, but the first draw waits for
        // Execute. Both reads also empty the notes, so a test starts from nothing.
        Assert.That(_notes.Read(), Is.EqualTo("Vnew V+"), "the queue draws it");
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo("P? V="));
    }

    [Test]
    public void ManyChangesGiveOneRedraw()
    {
        // Ten marks before one pass give one entry in the queue, and the second Execute finds it
        // empty, so "P? V=" stands there once and not ten times.
        for (var i = 0; i < 10; i++)
            _presenter.SetDirty();
        queue.Execute();
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo("P? V="));

        // Both hooks now mark the presenter in the middle of its own draw. If such marks were
        // kept, the second Execute would add another "P? V=", and a screen like this would be
        // redrawn in every pass.
        _presenter.validating = _view.changed = _presenter.SetDirty;
        _presenter.SetDirty();
        queue.Execute();
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo("P? V="), "marks made while it is drawn are dropped");
    }

    [Test]
    public void WithoutAViewNothingIsDrawn()
    {
        // The mark comes before the detach, so the entry is still in the queue: validation runs,
        // but there is no view left to draw, hence "P?" without "V=". A mark made after the detach
        // is not queued at all.
        _presenter.SetDirty();
        _view.Detach();
        _notes.Read();
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo("P?"), "it stood in the queue");

        _presenter.SetDirty();
        queue.Execute();
        Assert.That(_notes.Read(), Is.Empty);

        // Each attach queues a draw and the detach between them does not take the first one back,
        // so one pass draws twice.
        _view.Attach(_presenter);
        _view.Detach();
        _view.Attach(_presenter);
        _notes.Read();
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo("P? V= P? V="));
    }

    [Test]
    public void ChildIsDrawnInTheSamePass()
    {
        var child = new ReactivePresenter(queue, _notes, "child");
        TestView.Make(_notes, "childview").Attach(child);
        queue.Execute();
        _notes.Read();

        // The parent marks the child while the pass is already running. Unlike a mark on itself,
        // this one is kept, and the child follows in the same Execute.
        _presenter.validating = child.SetDirty;
        _presenter.SetDirty();
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo("P? V= child? childview="));
    }

    [Test]
    public void FailingScreenIsLoggedAndDrawnAgain()
    {
        // Validation throws and the view throws, yet each round still notes "P? V=" and goes on to
        // the other screen. A failure must neither stop the pass nor keep the presenter from being
        // marked again.
        _presenter.validating = () => throw new InvalidOperationException("no data");
        _view.changed = () => throw new InvalidOperationException("no widget");
        var other = new ReactivePresenter(queue, _notes, "other");
        TestView.Make(_notes, "otherview").Attach(other);
        queue.Execute();
        _notes.Read();

        for (var i = 0; i < 2; i++)
        {
            _presenter.SetDirty();
            other.SetDirty();
            queue.Execute();
            Assert.That(_notes.Read(), Is.EqualTo("P? V= other? otherview="));
        }

        // Two rounds with two failures each give four errors. Only the first line of each is
        // compared, as the text after it is not fixed.
        Assert.That(logger.errors.Select(error => error.Split('\n')[0]), Is.EqualTo(new[]
        {
            "System.InvalidOperationException: no data", "System.InvalidOperationException: no widget",
            "System.InvalidOperationException: no data", "System.InvalidOperationException: no widget",
        }));
    }

    [Test]
    public void CounterGoesRound()
    {
        // 70,000 passes are more than a 16-bit number can count (65,535), so a pass counter of
        // that width would have started again from zero; one mark must still give exactly one
        // redraw.
        for (var i = 0; i < 70_000; i++)
        {
            _presenter.SetDirty();
            queue.Execute();
        }

        _notes.Read();
        _presenter.SetDirty();
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo("P? V="));
    }

    [TestCase(false, false, true)]
    [TestCase(false, true, true)]
    [TestCase(true, true, false)]
    [TestCase(true, false, true)]
    public void InputRedrawsWhenSet(bool before, bool after, bool isRedrawn)
    {
        // The pass and the read after this clear away whatever making the input has caused, so
        // only Set is measured. Setting true over true is ignored, while false over false still
        // redraws.
        var input = new Input<bool>(_presenter, before);
        queue.Execute();
        _notes.Read();

        input.Set(after);
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo(isRedrawn ? "P? V=" : ""));
        Assert.That((bool)input, Is.EqualTo(after));
    }

    [Test]
    public void OutputTellsWhatChangedInThisRedraw()
    {
        var output = new Output<int>(_presenter, 1);
        var seen = new List<bool>();
        // The flag is read inside the redraw, after validation has set the value. From 1, the
        // values 2, 2, 3 give changed, unchanged, changed.
        _view.changed = () => seen.Add(output.IsChanged);

        foreach (var value in new[] { 2, 2, 3 })
        {
            _presenter.validating = () => output.Set(value);
            _presenter.SetDirty();
            queue.Execute();
        }

        Assert.That(seen, Is.EqualTo(new[] { true, false, true }));
        // The last redraw did change 2 to 3, but the flag holds only until the pass is over.
        Assert.That(output.IsChanged, Is.False);
    }

    [Test]
    public void ChangedObjectRedrawsItsScreen()
    {
        var signals = new Signals();
        _presenter.SetDirty();
        queue.Execute();
        _notes.Read();

        // The emitter calls a handler as soon as it is bound and again on Emit, so "perks" is
        // noted twice. The presenter is marked twice as well, but before one pass, so it is drawn
        // once.
        new SignalBinder<string>(signals, _view.binder).Bind("perks", () => _notes.Add("perks")).Bind("bag", _presenter.SetDirty);
        signals.emitter.Emit();
        queue.Execute();
        Assert.That(_notes.Read(), Is.EqualTo("perks perks P? V="), "once when bound, once when changed");
    }

    private sealed class Signals : IQzSignalProvider<string>
    {
        public readonly QzSignalEmitter emitter = new(emitOnBind: true);

        /// <summary>
        /// The same emitter is given for every name, so a single Emit reaches both bindings.
        /// </summary>
        public IQzSignal GetSignal(string observee) => emitter;
    }
}
