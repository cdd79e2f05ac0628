using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>
/// What the player asks for while his hands are busy comes right after: each thing once, one after the other. What he asks for with free hands may
/// also cut short what he is doing, such as reloading. To walk up to something, or to open what is not locked, he needs no hands.
/// </summary>
public sealed class ArenaHands(ArenaWorld world, IntentEntity intent) : IExecuteSystem, ICleanupSystem
{
    private readonly List<(object thing, Action begin, ActivityType? activity)> _asked = [];
    private bool _isFirst = true;

    /// <summary>Something waits for them.</summary>
    public bool areAsked => _asked.Count > 0 || reached != 0;

    /// <summary>Nothing waits, and nothing is going on that could be cut short.</summary>
    public bool areFree => !areAsked && isIdle;

    /// <summary>What he reaches for, 0 if nothing. All else that he asks for comes first.</summary>
    public uint reached { get; set; }

    private bool isIdle => isNothingBegun && world.myAgent.GetActivity() is ActivityType.Move or ActivityType.Manage or ActivityType.Attack;

    private bool isNothingBegun => intent is { consumeComp: null, grenadeComp: null, actionComp: null or { type: ActionIntentType.Attack } };

    /// <param name="thing">Asked for again, it takes the place of the older wish.</param>
    /// <param name="activity">None if it takes no time: then only a blow hinders it.</param>
    public void Ask(object thing, Action begin, ActivityType? activity = null)
    {
        var place = _asked.FindIndex(wish => wish.thing == thing);
        if (place < 0)
            _asked.Add((thing, begin, activity));
        else
            _asked[place] = (thing, begin, activity);
    }

    /// <summary>Nothing in the tick of a charm: that takes no time itself, and what begins would take the place of its wish.</summary>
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

    /// <summary>As he has asked, but bandages don't wait until a weapon is loaded.</summary>
    private static int GetTurn(ActivityType? activity) => activity switch
    {
        null => 0,
        ActivityType.Reload => 2,
        _ => 1,
    };

    private bool CanBegin(ActivityType? activity) =>
        activity is { } next ? (_isFirst || isIdle) && CanStart(next) : !DragUtils.IsWeaponBusy(world.myAgent);
}
