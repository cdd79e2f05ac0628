/*
 * Tells the player of their own gains and losses through notes, sounds, an effect and vibration.
 * Each listener gives its component id to EventListener, whose Process casts the component and
 * calls the override here. The listeners share no state and differ mainly in where the note goes:
 * over a mob or wall, at the arena's notifyPoint, or by a part of the interface.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Ids = Tarvex.Core.TarvexMeta.UserEventSpaceComponentIds;

namespace Game;

/// <summary>Shows how much experience the player has gained, over the beaten mob or the painted wall.</summary>
public sealed class ArenaExperienceEventListener(INotificationOwner owner, ArenaWorld world, INotificationManager notify)
    : EventListener<ITarvexUserEventExpEarned>(Ids.ExpEarned)
{
    /// <summary>
    /// The heights and the spread go to Scatter as an offset: a kill gets y 50 and x from -50 to 50
    /// by the default spread, a painting y 150 and x from -20 to 20.
    /// </summary>
    private const float KillHeight = 50;
    private const float PaintingHeight = 150;
    private const float PaintingSpread = 20;

    protected override void Process(ITarvexUserEventExpEarned happened)
    {
        var amount = happened.amount.ToPooledString();
        // The cause is read from other components of the same event entity. The mob must still be
        // in the field, be near and have a view, or no number is shown for it.
        if (happened.entity?.mobKilled is { fieldId: var killed } && world.field[killed] is { } mob && world.IsNear(mob)
            && world.GetArenaEntity(killed)?.agentComp is { view: var view })
            notify.Show(view, NotificationType.ExperiencePoints, new NotifyInfo(amount, view.anchor, world.Scatter(KillHeight)));

        // Tested on its own, not as an else. The wall is reached through its scene instance, so
        // the note belongs to owner and not to an agent view.
        if (happened.entity?.graffitiPainted is { fieldId: var painted } && world.GetArenaEntity(painted)?.instanceComp?.positionRoot is { } wall)
            notify.Show(owner, NotificationType.ExperiencePoints, new NotifyInfo(amount, wall.position, world.Scatter(PaintingHeight, PaintingSpread)));
    }
}

public sealed class ArenaLevelUpEventListener(ArenaWorld world) : EventListener<ITarvexUserEventLevelUpped>(Ids.LevelUpped)
{
    protected override void Process(ITarvexUserEventLevelUpped happened)
    {
        // Nothing is played while the player has no agent in the arena.
        if (world.meArena?.agentComp is { view: var view })
            world.PlayEffect(Const.FetchablesAssets.Templates.FXLvlUp, view.transform);
    }
}

public sealed class ArenaBrokenEventListener(
    INotificationOwner owner, ArenaWorld world, ISoundManager sound, INotificationManager notify, IVibrator vibrator)
    : EventListener<ITarvexUserEventItemBroken>(Ids.ItemBroken)
{
    protected override void Process(ITarvexUserEventItemBroken happened)
    {
        var item = world.refs.itemInfo[happened.itemId];
        var text = Lang.Tr(Terms.NotifyPlayerItemBroken, (item?.GetName(world.refs) ?? "").Bold());
        notify.Show(owner, NotificationType.ArenaNotify, new NotifyInfo(text, world.notifyPoint.position));
        // An id without item info still gives a note, and sounds like broken wear, since
        // item?.weapon is null then too.
        sound.Play(item?.weapon is null ? SoundName.BrokeWear : SoundName.BrokeWeapon);
        vibrator.TryVibrate(Vibrator.Type.PlayerEquipBroken);
    }
}

/// <summary>Shows what a charm has paid for a beaten enemy.</summary>
public sealed class ArenaCharmBollarsEarnedEventListener(INotificationOwner owner, ArenaWorld world, INotificationManager notify)
    : EventListener<ITarvexUserEventCharmBollarsEarned>(Ids.CharmBollarsEarned)
{
    protected override void Process(ITarvexUserEventCharmBollarsEarned happened) => notify.Show(
        owner, NotificationType.ArenaNotify,
        new NotifyInfo(Lang.Tr(Terms.NotifyCharmKillReward, happened.val.ToPooledString().Bold()), world.notifyPoint.position));
}

/// <summary>Shows how many points the player has earned, below the match's board.</summary>
public sealed class ArenaMatchPtsEventListener(INotificationOwner owner, MatchInfoPresenter? match, INotificationManager notify)
    : EventListener<ITarvexUserEventMatchPointsEarned>(Ids.MatchPointsEarned)
{
    /// <summary>
    /// Without a match presenter the note still appears, at the default position.
    /// </summary>
    protected override void Process(ITarvexUserEventMatchPointsEarned happened) =>
        notify.Show(owner, NotificationType.MatchPtsPoints, new NotifyInfo(happened.val.ToPooledString(), match?.GetNotifyPos() ?? default));
}

/// <summary>Shows what the player has earned for the diary, below the button that leads there.</summary>
public sealed class ArenaDiaryExperienceEventListener(ArenaScenePresenter scene, ITarvexCore core, INotificationManager notify)
    : EventListener<ITarvexUserEventDiaryExpEarned>(Ids.DiaryExpEarned)
{
    /// <summary>
    /// Added to the place that the scene gives: (500, 400, 0) becomes (380, 210, 0).
    /// </summary>
    private static readonly Vector3 Below = new(-120, -190, 0);

    protected override void Process(ITarvexUserEventDiaryExpEarned happened)
    {
        // While the diary is not active the event is dropped, not kept for later.
        if (!core.world.me.IsDiaryActive())
            return;

        var text = Lang.Tr(Terms.UiNotifyDiaryExp, happened.amount.ToPooledString());
        // The place is asked for by the same notification type that is shown below, so change both
        // together.
        var place = scene.GetNotifyPos(NotificationType.DiaryExperiencePoints) + Below;
        notify.Show(scene, NotificationType.DiaryExperiencePoints, new NotifyInfo(text, place));
    }
}

public sealed class PromoteFinishedEventListener(INotificationOwner owner, ArenaWorld world, ISoundManager sound, INotificationManager notify)
    : EventListener<ITarvexUserEventPromoteFinished>(Ids.PromoteFinished)
{
    protected override void Process(ITarvexUserEventPromoteFinished happened)
    {
        // The amount is joined on here, since the term is given no argument: 5 ends the text with
        // ": +5".
        var text = $"{Lang.Tr(Terms.UiTradePointPopularity)}: +{happened.addedPopularity}";
        notify.Show(owner, NotificationType.ArenaNotify, new NotifyInfo(text, world.notifyPoint.position));
        sound.Play(SoundName.GachaReward);
    }
}
