/*
 * Decides when speech bubbles appear and when they are forgotten. The player has one timer in the
 * system itself, while each citizen keeps its next tick in its speech component; both draw a new
 * pause at random and hold back beside another speaker. ArenaRemoveSpeechSystem drops the speech
 * component once its bubble is gone or the speaker has died.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the player think aloud now and then.</summary>
public sealed class ArenaPlayerSpeechSystem(ArenaWorld world, INotificationManager notify) : IStartupSystem, IExecuteSystem
{
    private const int MinPause = 100;
    private const int MaxPause = 200;
    private const double SpeechChance = 0.3;

    private Tick _nextSpeechTick;

    /// <summary>
    /// Also draws each later pause, not just the first. The range is in seconds and multiplied into
    /// ticks.
    /// </summary>
    public void Startup() => _nextSpeechTick = world.myAgent.currentTick + TimeExtensions.TicksPerSecond * world.random.Range(MinPause, MaxPause);

    public void Execute()
    {
        if (_nextSpeechTick > world.myAgent.currentTick)
            return;

        // The new pause is set before the dice are thrown, so a failed chance costs a whole pause
        // instead of being tried again at once.
        Startup();
        if (world.random.Chance(SpeechChance) && world.meArena is { } me && !me.IsBesideSpeaker())
            me.TryShowSpeech(notify, Terms.SpeechThoughtPool);
    }
}

/// <summary>Lets citizens chatter while the player is near.</summary>
public sealed class ArenaNpcSpeechSystem(ArenaWorld arenaWorld, ITarvexWorld world, INotificationManager notify)
    : AbstractArenaSystem<ArenaNpcSpeechComponent>(arenaWorld.arenaSpace)
{
    private const float SpeechDist = 7;

    // Nobody speaks the moment that the player comes by.
    private const int MinGreetingDelay = 30;
    /// <summary>
    /// Added to a tick as it is, so it counts in ticks, unlike the player's pauses above.
    /// </summary>
    private const int MaxGreetingDelay = 50;

    protected override EntityAction Execute(ArenaEntity entity, ArenaNpcSpeechComponent speech)
    {
        if (entity.instanceComp?.sceneObject is not { } citizen || arenaWorld.meArena?.instanceComp?.sceneObject is not { } me)
            return EntityAction.Keep;

        if (Vector3.Distance(citizen.transform.position, me.transform.position) >= SpeechDist)
        {
            // Zero stands for nobody near. Whoever walks away and returns is therefore greeted
            // after a fresh short delay, not by what was left of the old one.
            speech.nextSpeechTick = Tick.Zero;
            return EntityAction.Keep;
        }

        var now = world.me.currentTick;
        if (speech.nextSpeechTick == Tick.Zero)
            speech.nextSpeechTick = now + arenaWorld.random.Range(MinGreetingDelay, MaxGreetingDelay);
        if (speech.nextSpeechTick > now)
            return EntityAction.Keep;

        // During a dialog or beside another speaker the turn is skipped, yet the next delay is
        // drawn all the same, so the words are not made up for right afterwards.
        if (world.me.dialog is null && !entity.IsBesideSpeaker())
            entity.TryShowSpeech(notify, speech.pool);
        speech.nextSpeechTick = now + arenaWorld.random.Range(speech.minDelay, speech.maxDelay);
        return EntityAction.Keep;
    }
}

/// <summary>Forgets bubbles that have burst. Those of speakers who fall do so at once: the words would hang over an empty place.</summary>
public sealed class ArenaRemoveSpeechSystem(ArenaSpace space) : AbstractArenaSystem<ArenaSpeechComponent>(space)
{
    protected override EntityAction Execute(ArenaEntity entity, ArenaSpeechComponent speech)
    {
        if (speech.view.instance is { } bubble)
        {
            // Only a confirmed death cuts the words short. If no field entity is found the result
            // is null, which is not true, and the bubble may finish.
            if (entity.space.world.GetFieldEntityFor(entity)?.GetActivity().IsKindOfDeath() != true)
                return EntityAction.Keep;
            // Has to come before the component is dropped, as the bubble is reached through it.
            bubble.Hide();
        }

        return EntityAction.DropComponents;
    }
}
