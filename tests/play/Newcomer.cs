using System.Numerics;
using Game;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Play.Tests;

/// <summary>A new player who does what hints, trails and the map say, and nothing else. Walks and fights by keys.</summary>
internal sealed class Newcomer(Player player)
{
    // Whoever has nothing to do for so long closes what is open, or goes on.
    private const double Patience = 1.5;
    private const float ThrowReach = 5;

    private string _done = "";
    private double _doneTime;

    private TarvexAppFlow flow => player.flow;
    private ITarvexUserEntity me => player.core.world.me;

    public async Task PlayUntil(string what, Func<bool> isDone, int seconds = 120)
    {
        for (var passed = 0f; !isDone(); passed += Time.deltaTime)
        {
            await Time.NextFrame();
            if (passed > seconds)
            {
                player.TakePicture("lost");
                throw new TimeoutException($"Not within {seconds} seconds: {what}. The last thing was {_done}");
            }

            await Act();
        }

        player.hands.Hold();
        player.TakePicture(what);
    }

    private async Task Act()
    {
        if (flow.sceneManager.isLoading || me.dead is not null)
            player.hands.Hold();
        else if (Player.See<DialogView>() is { } dialog)
            await Do("listen", () => player.TryClick(dialog.nextButton.sceneObject));
        else if (flow.tutor.hints.Count > 0 && FindElement(flow.tutor.hints[0].element) is { } element)
            await Follow(flow.tutor.hints[0], element);
        else if (flow.popup.isAnyOpened)
            await DoNothing("close", () => player.Press("Escape"));
        else if (flow.sceneManager.currentScene is MapScenePresenter)
            await DoNothing("travel", Travel);
        else if (player.isInPlace)
            await GoOn();
    }

    private async Task Follow(TutorHint hint, SceneObject element)
    {
        if (hint.element == TutorElementName.ArenaAttackButton)
            await Fight();
        else if (hint.element == TutorElementName.ArenaDpadButton)
            await GoOn();
        else if (hint.element == TutorElementName.ArenaGrenadeButton)
            await Throw(element);
        else if (hint.from is null)
            await Do(hint.element, () => player.TryClick(element, isCovered: hint.isRead));
        else if (FindElement(hint.from) is { } source)
            await Do(hint.element, () => player.Drag(source, element));
    }

    /// <summary>To whoever can be hit, or else along the trail.</summary>
    private async Task GoOn()
    {
        var target = FindTarget();
        if (player.arena.currentAttackTarget != 0)
            await Fight();
        else if (target is { } place && !IsLeaving())
            await player.WalkTo(place, HasNews);
        else
            player.hands.Hold();

        // Where the trail ends, one only waits.
        bool IsLeaving() => me.taskTarget?.source == TaskTargetSource.SpawnSpace && player.agent?.border is not null;

        bool HasNews() => !player.isInPlace || IsLeaving() || player.arena.currentAttackTarget != 0 || flow.popup.isAnyOpened || me.dialog is not null || FindTarget() != target
            || flow.tutor.hints.Any(hint => hint.element != TutorElementName.ArenaDpadButton);
    }

    private async Task Fight()
    {
        player.hands.Hold("space");
        var end = Time.realtime + 5;
        while (player.isInPlace && player.arena.currentAttackTarget != 0 && Time.realtime < end)
            await Time.NextFrame();
        player.hands.Hold();
    }

    private async Task Throw(SceneObject button)
    {
        if (player.enemies.MinBy(enemy => enemy.GetPosition().DistanceTo(player.position)) is not { } enemy)
            return;

        await player.WalkTo(enemy, () => player.position.DistanceTo(enemy.GetPosition()) < (Fixed)ThrowReach || enemy.GetActivity().IsKindOfDeath());
        var way = Vector2.Normalize((enemy.GetPosition() - player.position).ToV2());
        var onScreen = Vector3.Transform(way.ToV3(), Quaternion.Inverse(Const.Camera.Rotation));
        await player.Pull(button, new Vector2(onScreen.X, -onScreen.Y) * 50);
        _done = "grenade";
    }

    /// <summary>Where the followed task leads, or the door that is open.</summary>
    private void Travel()
    {
        if (FindElement(TutorElementName.PinPopup_SoloEnterButton) is { } enter)
            player.TryClick(enter);
        else if (player.core.world.tasks.GetTrackedTask() is { step: { } step } task
            && player.core.refs.pinInfo[task.GetInfo()!.goalInfoSubspace!.space[step.val]?.trackedPin?.pinId ?? 0] is { } pin
            && FindElement(TutorElementName.PinButton(pin)) is { } button)
            player.TryClick(button);
    }

    private FixedPoint? FindTarget()
    {
        if (me.taskTarget is not { } target)
            return null;
        if (target.source == TaskTargetSource.FieldSpace)
            return player.arena.field[target.id]?.GetPosition();

        return player.arena.field.info.spawnInfoSubspace?.space[target.id]?.placement is { } place ? new FixedPoint(place.x, place.y) : null;
    }

    private static SceneObject? FindElement(string name) => TutorElement.Find(name)?.sceneObject;

    private async Task Do(string what, Action act)
    {
        player.hands.Hold();
        act();
        (_done, _doneTime) = (what, Time.realtime);
        await Time.Delay(0.4f);
    }

    private async Task Do(string what, Func<Task> act)
    {
        player.hands.Hold();
        await act();
        (_done, _doneTime) = (what, Time.realtime);
        await Time.Delay(0.4f);
    }

    private async Task DoNothing(string what, Action then)
    {
        player.hands.Hold();
        if (Time.realtime - _doneTime > Patience)
            await Do(what, then);
    }
}
