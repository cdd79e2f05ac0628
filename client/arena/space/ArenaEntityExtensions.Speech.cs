using System.Numerics;
using Ostrel;
using TarvexLib;

namespace Game;

public static partial class ArenaEntityExtensions
{
    private static readonly Vector2 SpeechShift = new(0, 25);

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
