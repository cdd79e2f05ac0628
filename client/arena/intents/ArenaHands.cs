using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>
/// What the player asks for while his hands are busy comes right after: each thing once, one after the other. What he asks for with free hands may
/// also cut short what he is doing, such as reloading.
/// </summary>
public sealed class ArenaHands(ArenaWorld world, IntentEntity intent) : IExecuteSystem, ICleanupSystem
{
    private readonly List<(object thing, Action begin, ActivityType? activity)> _asked = [];
    private bool _isFirst = true;

    /// <summary>Something waits for them.</summary>
    public bool areAsked => _asked.Count > 0;

    /// <summary>Nothing waits, and nothing is going on that could be cut short.</summary>
    public bool areFree => !areAsked && isIdle;

    private bool isIdle => world.myAgent.GetActivity() is ActivityType.Move or ActivityType.Manage
        && intent is { consumeComp: null, grenadeComp: null, actionComp: null or { type: ActionIntentType.Attack } };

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

    public bool CanStart(ActivityType activity) => world.myAgent.CanStartActivity(activity) == AgentExtensions.CanStartActivityResult.Ok;

    public void Execute()
    {
        if (world.myAgent.GetActivity().IsKindOfDeath())
            Cleanup();
        if (!areAsked)
            return;

        var next = _asked.MinBy(wish => GetTurn(wish.activity));
        if (!CanBegin(next.activity))
            return;

        _asked.Remove(next);
        _isFirst = !areAsked;
        next.begin();
    }

    public void Cleanup()
    {
        _asked.Clear();
        _isFirst = true;
    }

    /// <summary>
    /// As he has asked, but bandages don't wait until a weapon is loaded, nor anything behind the window that opens when he reaches for something.
    /// </summary>
    private static int GetTurn(ActivityType? activity) => activity switch
    {
        null => 0,
        ActivityType.Reload => 2,
        ActivityType.Gather => 3,
        _ => 1,
    };

    private bool CanBegin(ActivityType? activity) =>
        activity is { } next ? (_isFirst || isIdle) && CanStart(next) : !DragUtils.IsWeaponBusy(world.myAgent);
}
