using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>All that waits in the menu, on the button that opens it. New players cannot look at it there yet.</summary>
public sealed class HudMenuCounterPresenter(ITarvexWorld world, IClanManager clans, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(world.tasks, SetDirty);
        Bind(clans.changedSignal, SetDirty);
    }

    protected override int Count() => world.IsAdvancedUIVisible() ? world.tasks.CountWaiting() + clans.CountWaiting() : 0;
}
