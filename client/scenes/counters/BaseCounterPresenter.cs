using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>How much waits behind a button. It counts anew whenever something tells of a change.</summary>
public abstract class BaseCounterPresenter(IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue)
{
    public int counter { get; private set; }
    public bool isCounterVisible => counter > 0;
    public string counterText => counter.ToPooledString();

    protected abstract int Count();

    protected sealed override void Validate()
    {
        base.Validate();
        counter = Count();
    }
}
