using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>
/// Queues what the player asks for while the agent's hands are busy: each thing once, one after the other. What is asked for with free hands may also interrupt
/// an activity, such as reloading. Walking up to something, or opening what is not locked, needs no hands.
/// </summary>
public sealed class ArenaHands(ArenaWorld world, IntentEntity intent) : IExecuteSystem, ICleanupSystem
{
    private readonly List<(object thing, Action begin, ActivityType? activity)> _asked = [];
    private bool _isFirst = true;

    /// <summary>Whether a request waits.</summary>
    public bool areAsked => _asked.Count > 0 || reached != 0;

    /// <summary>Whether no request waits, and nothing is going on that one would interrupt.</summary>
    public bool areFree => !areAsked && isIdle;

    /// <summary>The entity that the player wants to use, 0 for none. All other requests come first.</summary>
    public uint reached { get; set; }

    private bool isIdle => isNothingBegun && world.myAgent.GetActivity() is ActivityType.Move or ActivityType.Manage or ActivityType.Attack;

    private bool isNothingBegun => intent is { consumeComp: null, grenadeComp: null, actionComp: null or { type: ActionIntentType.Attack } };

    /// <param name="thing">What the request is about. A new one about the same thing replaces it.</param>
    /// <param name="activity">None if it takes no time: then only a blow hinders it.</param>
    public void Ask(object thing, Action begin, ActivityType? activity = null)
    {
        var place = _asked.FindIndex(wish => wish.thing == thing);
        if (place < 0)
            _asked.Add((thing, begin, activity));
        else
            _asked[place] = (thing, begin, activity);
    }

    /// <summary>False in the tick in which a charm is used: a new intent would replace the charm's before that is carried out.</summary>
    public bool CanStart(ActivityType activity) => intent.actionComp is not { type: ActionIntentType.Charm }
        && world.myAgent.CanStartActivity(activity) == AgentExtensions.CanStartActivityResult.Ok;

    public void Execute()
    {
        if (world.myAgent.GetActivity().IsKindOfDeath())
            Cleanup();

        if (_asked.Count > 0 && _asked.MinBy(wish => GetTurn(wish.activity)) is var next && CanBegin(next.activity))
        {
            _asked.Remove(next);
            _isFirst = !areAsked;
            next.begin();
        }
        else if (reached != 0 && isNothingBegun && (_isFirst || isIdle))
        {
            intent.SetAction(ActionIntentType.Interact, reached);
            reached = 0;
            _isFirst |= !areAsked;
        }
    }

    public void Cleanup()
    {
        _asked.Clear();
        reached = 0;
        _isFirst = true;
    }

    /// <summary>What takes no time comes first, and reloading last, so that bandages don't wait for it; all else in the order of the requests.</summary>
    private static int GetTurn(ActivityType? activity) => activity switch
    {
        null => 0,
        ActivityType.Reload => 2,
        _ => 1,
    };

    private bool CanBegin(ActivityType? activity) =>
        activity is { } next ? (_isFirst || isIdle) && CanStart(next) : !DragUtils.IsWeaponBusy(world.myAgent);
}
