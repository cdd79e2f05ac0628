/*
 * Hands each took-over event to the runner, which weighs it against earlier takeovers.
 */
using Tarvex.Core;

namespace Game;

public sealed class TookOverEventListener(TarvexRunnerSystem runner)
    : EventListener<ITarvexUserEventTookOver>(TarvexMeta.UserEventSpaceComponentIds.TookOver)
{
    protected override void Process(ITarvexUserEventTookOver happened) => runner.NoteTakeover();
}
