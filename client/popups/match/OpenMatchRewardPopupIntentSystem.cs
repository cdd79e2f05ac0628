using Tarvex.Core;
using TarvexLib;
using Ids = Tarvex.Core.TarvexMeta.UserEventSpaceComponentIds;

namespace Game;

/// <summary>Keeps the result of a match until the player is out of it.</summary>
public sealed class MatchFinishedEventListener(ITarvexWorld world, IntentEntity intent) : EventListener<ITarvexUserEventMatchFinished>(Ids.MatchFinished)
{
    protected override void Process(ITarvexUserEventMatchFinished happened) => intent.SetOpenMatchRewardPopup(new MatchResult(
        world.me.auth!.id, happened.infoId, happened.points, happened.place, happened.playerKillCount, happened.mobKillCount, happened.deathCount,
        happened.leaderboardGain, [.. happened.inbox]));
}

/// <summary>Shows the result of a match as soon as no scene is loading, and until it was read.</summary>
public sealed class OpenMatchRewardPopupIntentSystem(
    ITarvexWorld world, IntentEntity intentEntity, ISceneManager sceneManager, PopupFactory factory)
    : IntentSystem<IntentOpenMatchRewardPopupComponent>(intentEntity)
{
    /// <summary>Keeps the result when the connection is lost, so that the player still sees it.</summary>
    public override void Cleanup() { }

    protected override IntentAction Execute(IntentOpenMatchRewardPopupComponent intent)
    {
        if (intent.result.account != world.me.auth?.id)
            return Drop;

        // Players who lie flat see only the death popup.
        if (sceneManager.isLoading || world.me.dead is not null)
            return Keep;

        Show(intent.result).Forget();
        return Drop;
    }

    private async Task Show(MatchResult result)
    {
        var visit = factory.popup.visit;
        await factory.ShowMatchReward(result);
        if (visit.IsCancellationRequested)
            _intentEntity.SetOpenMatchRewardPopup(result);
    }
}
