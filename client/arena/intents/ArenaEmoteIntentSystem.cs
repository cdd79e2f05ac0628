/*
 * Handles a waiting emote request by dropping it, keeping it for a later try, or sending the
 * matching operation. It is dropped if that activity already runs, or during death or
 * TradePromote.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Plays an emote as soon as the hands are free. All other requests come first: a dance lasts a minute.</summary>
public sealed class ArenaEmoteIntentSystem(
    ITarvexCore core, ArenaWorld world, ArenaHands hands, INotificationManager notify, IntentEntity intent)
    : IntentSystem<IntentEmoteComponent>(intent)
{
    protected override IntentAction Execute(IntentEmoteComponent emote)
    {
        var activity = world.myAgent.GetActivity();
        if (activity == emote.type || activity.IsKindOfDeath() || activity == ActivityType.TradePromote)
            return Drop;
        // A running emote may be replaced although the hands are not free then, but CanStart must
        // agree in both cases.
        if (!hands.CanStart(emote.type) || !hands.areFree && !activity.IsEmote())
            return Keep;

        _intentEntity.RemoveActionComp();
        if (emote.type == ActivityType.EmotePooFail)
            world.meArena?.TryShowSpeech(notify, world.myAgent.CanPoo(core.world.me).GetTerm());
        if (emote.type.IsEmote())
            core.ops.Emote(emote.type);
        else if (emote.type == ActivityType.Poo)
            core.ops.Poo();
        return Drop;
    }
}
