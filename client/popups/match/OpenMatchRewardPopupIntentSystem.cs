using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Ids = Tarvex.Core.TarvexMeta.UserEventSpaceComponentIds;

namespace Game;

/// <summary>Keeps the result of a match until the player is out of it.</summary>
public sealed class MatchFinishedEventListener(IntentEntity intent) : EventListener<ITarvexUserEventMatchFinished>(Ids.MatchFinished)
{
    protected override void Process(ITarvexUserEventMatchFinished happened) => intent.SetOpenMatchRewardPopup(new MatchResult(
        happened.infoId, happened.points, happened.place, happened.playerKillCount, happened.mobKillCount, happened.deathCount,
        happened.leaderboardGain, [.. happened.inbox]));
}

/// <summary>Shows the result of a match as soon as no scene is loading.</summary>
public sealed class OpenMatchRewardPopupIntentSystem(IntentEntity intentEntity, ISceneManager sceneManager, PopupFactory factory)
    : IntentSystem<IntentOpenMatchRewardPopupComponent>(intentEntity)
{
    protected override IntentAction Execute(IntentOpenMatchRewardPopupComponent intent)
    {
        if (sceneManager.isLoading)
            return Keep;

        factory.ShowMatchReward(intent.result).Forget();
        return Drop;
    }
}
