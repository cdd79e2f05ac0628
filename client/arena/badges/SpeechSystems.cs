using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the player think aloud now and then.</summary>
public sealed class ArenaPlayerSpeechSystem(ArenaWorld world, INotificationManager notify) : IStartupSystem, IExecuteSystem
{
    private const int TicksPerSecond = 10;
    private const int MinPause = 100;
    private const int MaxPause = 200;
    private const double SpeechChance = 0.3;

    private Tick _nextSpeechTick;

    public void Startup() => _nextSpeechTick = world.myAgent.currentTick + TicksPerSecond * world.random.Range(MinPause, MaxPause);

    public void Execute()
    {
        if (_nextSpeechTick > world.myAgent.currentTick)
            return;

        Startup();
        if (world.random.Chance(SpeechChance))
            world.meArena?.TryShowSpeech(notify, Terms.SpeechThoughtPool);
    }
}

/// <summary>Forgets bubbles that have burst.</summary>
public sealed class ArenaRemoveSpeechSystem(ArenaSpace space) : AbstractArenaSystem<ArenaSpeechComponent>(space)
{
    protected override EntityAction Execute(ArenaEntity entity, ArenaSpeechComponent speech) =>
        speech.view.instance is null ? EntityAction.DropComponents : EntityAction.Keep;
}
