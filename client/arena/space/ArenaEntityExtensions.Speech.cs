using System.Numerics;
using Ostrel;
using TarvexLib;

namespace Game;

public static partial class ArenaEntityExtensions
{
    // In metres. Bubbles over speakers who stand farther apart seldom cover each other.
    private const float BubbleReach = 3;

    private static readonly Vector2 SpeechShift = new(0, 25);

    /// <summary>Whether somebody right beside is speaking. Small talk then waits for another time, as its bubble would cover the other one.</summary>
    public static bool IsBesideSpeaker(this ArenaEntity entity)
    {
        foreach (var other in entity.space.GetGroup<ArenaSpeechComponent>())
        {
            if (other.speechComp!.view.instance is not null && other.agentComp is { } speaker && entity.agentComp is { } listener
                && Vector3.Distance(speaker.view.anchor, listener.view.anchor) < BubbleReach)
                return true;
        }

        return false;
    }

    /// <summary>One bubble at a time: an agent that is speaking is not interrupted.</summary>
    public static void TryShowSpeech(this ArenaEntity entity, INotificationManager notifications, string term)
    {
        if (entity.speechComp?.view.instance is null && entity.agentComp is { view: var view })
            entity.SetSpeech(notifications.Show(view, NotificationType.Speech, new NotifyInfo(Lang.Tr(term), view.anchor, SpeechShift)));
    }

    /// <summary>Says one of the terms, but not what somebody has just said.</summary>
    public static void TryShowSpeech(this ArenaEntity entity, INotificationManager notifications, IReadOnlyList<string> terms)
    {
        var world = entity.space.world;
        var index = world.random.Range(0, terms.Count - 1);
        if (terms[index] == world.lastSpeech)
            index = (index + 1) % terms.Count;
        world.lastSpeech = terms[index];
        entity.TryShowSpeech(notifications, terms[index]);
    }
}
