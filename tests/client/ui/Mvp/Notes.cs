/*
 * Provides presenters and a view that write a short mark for each hook into a Notes, so that tests
 * can compare the order of calls as one line of text. A view and its presenter are given the same
 * Notes, which puts their marks in one sequence. Tests can hang an action on most hooks to act, or
 * to throw, in the middle of a call.
 */
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.ui.Mvp;

/// <summary>Notes down which hooks ran, in order.</summary>
public sealed class Notes
{
    private readonly List<string> _lines = [];

    public void Add(string line) => _lines.Add(line);

    /// <summary>
    /// Reading empties the notes, so each check sees only what happened since the one before.
    /// </summary>
    public string Read()
    {
        var text = string.Join(' ', _lines);
        _lines.Clear();
        return text;
    }
}

public sealed class PlainPresenter(Notes notes) : TarvexSinglePresenter
{
    public Action? attached;
    public Binder binder => _binder;

    protected override void OnAttached()
    {
        notes.Add("P+");
        attached?.Invoke();
    }

    protected override void OnDetached() => notes.Add("P-");
}

public sealed class ReactivePresenter(ReactiveNodeSystem queue, Notes notes, string name = "P") : TarvexSingleReactivePresenter(queue)
{
    /// <summary>
    /// Runs after the mark is written, so the mark stays even if this action throws.
    /// </summary>
    public Action? validating;

    protected override void Validate()
    {
        notes.Add(name + "?");
        validating?.Invoke();
    }
}

public sealed class TestView : TarvexView
{
    public Notes notes = new();
    public string name = "V";
    public Action? attached;
    public Action? changed;
    /// <summary>
    /// Like the other actions, called after the hook's own mark; whatever it notes follows that
    /// mark.
    /// </summary>
    public Action? detached;
    public Binder binder => _binder;
    public TarvexPresenter presenter => _presenter;

    /// <summary>
    /// Notes and name are set before Add, so the mark from OnCreated already lands in the caller's
    /// notes under the right name.
    /// </summary>
    public static TestView Make(Notes notes, string name = "V") => new SceneObject(name).Add(new TestView { notes = notes, name = name });

    /// <summary>
    /// The type arguments are needed: they pick the inherited generic method, where a plain call
    /// would come back to this one without end.
    /// </summary>
    public void BindList(IReadOnlyList<TestView> views, IReadOnlyList<TarvexPresenter> presenters, bool needDetach = false) =>
        BindList<TestView, TarvexPresenter>(views, presenters, needDetach);

    /// <summary>
    /// Always asks for detaching; the named argument leads to the inherited overload, as this one
    /// has no such parameter.
    /// </summary>
    public void BindList(ListViewPool<TestView, TarvexPresenter> pool, IReadOnlyList<TarvexPresenter> presenters) =>
        BindList(pool, presenters, needDetach: true);

    public override void OnChanged()
    {
        notes.Add(name + "=");
        changed?.Invoke();
    }

    protected override void OnCreated() => notes.Add(name + "new");

    protected override void OnDeleted()
    {
        // The base goes first, so marks it causes stand before the end mark.
        base.OnDeleted();
        notes.Add(name + "end");
    }

    protected override void OnAttached()
    {
        notes.Add(name + "+");
        attached?.Invoke();
    }

    protected override void OnDetached()
    {
        notes.Add(name + "-");
        detached?.Invoke();
    }
}
