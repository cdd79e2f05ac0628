/*
 * Checks the life of views and their pairing with presenters: the order of hooks on attach, detach
 * and destruction, lists of views bound to lists of presenters, a presenter shared by several
 * views, and the place where messages appear. Test views and presenters write short marks into the
 * shared _notes, and the tests compare the whole sequence, so a hook that moves, repeats or goes
 * missing changes the text. A view is created when it is first attached or, if it is active, by
 * the next Loop.Step.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.ui.Mvp;

public sealed class ViewTests : ToolkitTests
{
    private readonly Notes _notes = new();

    [Test]
    public void HooksRunInOrder()
    {
        var child = TestView.Make(_notes, "child");
        var view = TestView.Make(_notes);
        var presenter = new PlainPresenter(_notes);
        // The child is bound from within the parent's attach hook, so its whole attach and first
        // draw fall between the parent's "V+" and "V=". On detach the child goes first, and the
        // second Detach adds nothing.
        view.attached = () => view.binder.Bind(child, new PlainPresenter(_notes));

        view.Attach(presenter);
        Assert.That(_notes.Read(), Is.EqualTo("Vnew P+ V+ childnew P+ child+ child= V="));

        Loop.Step(0.1f);
        view.Detach();
        view.Detach();
        Assert.That(_notes.Read(), Is.EqualTo("child- P- V- P-"), "what is created once stays so");

        view.Attach(presenter);
        _notes.Read();
        // Destroying an attached view runs the full detach before "Vend", so the presenter is let
        // go as well and not left holding a dead view.
        view.sceneObject.DestroyNow();
        Assert.That(_notes.Read(), Is.EqualTo("child- P- V- P- Vend"));
        Assert.That(presenter.isAttached, Is.False);
    }

    [Test]
    public void OnlyWhatWasCreatedIsDeleted()
    {
        var unseen = TestView.Make(_notes);
        // Switched off before the first frame, this view is never created, so its destruction must
        // not run the delete hook either; only "seen" gets both marks.
        unseen.sceneObject.SetActive(false);
        var seen = TestView.Make(_notes, "seen");
        Loop.Step(0.1f);

        unseen.sceneObject.DestroyNow();
        seen.sceneObject.DestroyNow();
        Assert.That(_notes.Read(), Is.EqualTo("seennew seenend"));
    }

    [Test]
    public void PresenterForgetsOnlyTheViewItHas()
    {
        var (first, second) = (TestView.Make(_notes), TestView.Make(_notes));
        var presenter = new PlainPresenter(_notes);
        // The presenter passes to the second view while the first still refers to it. The late
        // detach of the first must not cut the link to the second.
        first.Attach(presenter);
        second.Attach(presenter);

        first.Detach();
        Assert.That(presenter.isAttached);
        second.Detach();
        Assert.That(presenter.isAttached, Is.False);
    }

    /// <summary>
    /// With five views for three presenters the last two views are switched off. With two views for
    /// three presenters both are shown, the third presenter is left out and every bind logs one
    /// error.
    /// </summary>
    [TestCase(5, 3, "11100", 0)]
    [TestCase(2, 3, "11", 1)]
    public void RowShowsAViewForEachPresenter(int viewCount, int presenterCount, string shown, int errors)
    {
        var panel = TestView.Make(_notes);
        var views = Enumerable.Range(0, viewCount).Select(_ => TestView.Make(_notes)).ToList();
        var presenters = Enumerable.Range(0, presenterCount).Select(_ => new PlainPresenter(_notes)).ToList();

        // Binding the same lists twice must end in the same pairs; the errors are logged in each
        // round, hence 2 * errors below.
        for (var round = 0; round < 2; round++)
            panel.BindList(views, presenters, needDetach: true);

        Assert.That(string.Concat(views.Select(view => view.sceneObject.isActive ? 1 : 0)), Is.EqualTo(shown));
        // Take cuts the expected presenters to the number of views, and the comparison also holds
        // them to their order.
        Assert.That(views.Where(view => view.isAttached).Select(view => view.presenter), Is.EqualTo(presenters.Take(viewCount)));
        Assert.That(logger.errors, Has.Count.EqualTo(2 * errors).And.All.EqualTo($"Not enough views for {typeof(TarvexPresenter)}"));
        Assert.That(logger.messages, Is.Empty);
    }

    [Test]
    public void PoolGrowsWithTheListAndKeepsItsViews()
    {
        var panel = TestView.Make(_notes);
        var pool = new ListViewPool<TestView, TarvexPresenter>
        {
            template = new Template("Row", () => new SceneObject { parts = { new TestView() } }),
            parent = panel.transform,
        };

        // One presenter, then three, then two: the pool grows to three rows, and the third is then
        // detached and hidden but stays under the panel for later use.
        foreach (var count in new[] { 1, 3, 2 })
            panel.BindList(pool, Enumerable.Range(0, count).Select(_ => new PlainPresenter(_notes)).ToList());

        Assert.That(pool.views.Select(view => view.isAttached), Is.EqualTo(new[] { true, true, false }));
        Assert.That(panel.transform.children.count, Is.EqualTo(3));
        Assert.That(pool.views[2].sceneObject.isActive, Is.False);
    }

    [Test]
    public void MultiPresenterListensFromTheFirstViewToTheLast()
    {
        // "P+" comes with the first view only and "P-" after the last one has gone. In between,
        // one EmitChanged redraws both views in the order in which they were attached.
        var presenter = new SharedPresenter(_notes);
        var (first, second) = (TestView.Make(_notes, "1"), TestView.Make(_notes, "2"));
        first.Attach(presenter);
        second.Attach(presenter);
        _notes.Add("|");
        presenter.EmitChanged();
        first.Detach();
        second.Detach();

        Assert.That(_notes.Read(), Is.EqualTo("1new P+ 1+ 1= 2new 2+ 2= | 1= 2= 1- 2- P-"));
    }

    [Test]
    public void MessagesAppearWhereTheViewSays()
    {
        var presenter = new PlainPresenter(_notes);
        // With no view to ask, the position is zero; once attached, the view decides.
        Assert.That(presenter.GetNotifyPos(), Is.EqualTo(Vector3.Zero));

        var view = new SceneObject().Add<OfferView>();
        view.Attach(presenter);
        Assert.That(presenter.GetNotifyPos(), Is.EqualTo(Vector3.UnitX));
        Assert.That(presenter.GetNotifyPos(OfferPlace.Price), Is.EqualTo(Vector3.UnitY));
    }

    private enum OfferPlace
    {
        Price,
    }

    private sealed class OfferView : TarvexView, INotifyAreaView
    {
        /// <summary>
        /// A null type does not match the pattern, so a call without a type gets UnitX, like any
        /// other kind that is not Price.
        /// </summary>
        public Vector3 GetNotifyPos(Enum? notifyType) => notifyType is OfferPlace.Price ? Vector3.UnitY : Vector3.UnitX;
    }

    private sealed class SharedPresenter(Notes notes) : TarvexMultiPresenter
    {
        protected override void OnAttached() => notes.Add("P+");
        protected override void OnDetached() => notes.Add("P-");
    }
}
