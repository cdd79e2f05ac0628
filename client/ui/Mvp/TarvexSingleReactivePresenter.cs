using Ostrel;

namespace TarvexLib;

/// <summary>Its view is drawn for the first time by the queue, not while it attaches.</summary>
public interface IReactivePresenter;

/// <summary>Counts how often its owner was drawn.</summary>
public interface ITicking
{
    ushort currentTick { get; }
}

/// <summary>
/// Redraws once in a frame, however often it was marked dirty: first <see cref="Validate"/> works out what to show, then the view copies
/// it. What is marked dirty in there is not drawn again.
/// </summary>
public abstract class TarvexSingleReactivePresenter<TView>(IReactiveNodeSystem queue)
    : TarvexSinglePresenter<TView>, IReactiveNode, ITicking, IReactivePresenter where TView : class, ITarvexView
{
    private readonly IReactiveNodeSystem _rps = queue;

    public ushort currentTick { get; private set; }
    public ushort changedTick { get; private set; }

    /// <summary>Whether it is to be drawn.</summary>
    public bool isChanged => changedTick == currentTick;

    public virtual void SetDirty()
    {
        if (isAttached && !isChanged)
            Schedule();
    }

    void IReactiveNode.Update()
    {
        try
        {
            Validate();
        }
        catch (Exception exception)
        {
            _logger.LogException(exception);
        }

        try
        {
            EmitChanged();
        }
        finally
        {
            currentTick++;
        }
    }

    /// <summary>Works out what the view shows.</summary>
    protected virtual void Validate() { }

    /// <summary>Call it before binding anything.</summary>
    protected override void OnAttached()
    {
        base.OnAttached();
        Schedule();
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        (currentTick, changedTick) = (0, 0);
    }

    private void Schedule()
    {
        _rps.Schedule(this);
        changedTick = currentTick;
    }
}

public abstract class TarvexSingleReactivePresenter(IReactiveNodeSystem queue) : TarvexSingleReactivePresenter<ITarvexView>(queue);
