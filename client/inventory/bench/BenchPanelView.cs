/*
 * Joins the head's arrows to the presenter's steps and gives messages a point to rise from, which
 * a derived view moves by overriding _notifyRoot. Derived views call the base OnAttached before
 * filling their own parts.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Scene;

namespace Game;

public abstract class BenchPanelView<T> : TarvexView<T>, INotifyAreaView where T : BenchPanelPresenter
{
    public required BenchHead head { get; init; }

    /// <summary>Messages rise there.</summary>
    protected virtual Component _notifyRoot => head;

    public Vector3 GetNotifyPos(Enum? notifyType = null) => _notifyRoot.transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        head.Show(_presenter);
        Bind(head.previousBenchButton.onClick, _presenter.OnPreviousBenchClicked);
        Bind(head.nextBenchButton.onClick, _presenter.OnNextBenchClicked);
    }
}
