using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class ArenaEmoteIntentSystem(ITarvexCore core, ArenaWorld world, INotificationManager notify, IntentEntity intent)
    : IntentSystem<IntentEmoteComponent>(intent)
{
    protected override IntentAction Execute(IntentEmoteComponent emote)
    {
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
