/*
 * Plays the game by itself, one decision at a time. PlayUntil loops until its condition holds, and
 * on each round Act does the first thing that applies, from a dialog or hint down to walking on in
 * GoOn. Do and DoNothing note the last deed and its time, which pace the next one and name it in
 * error messages. Beside this loop, WatchLock runs as a task of its own and reports through
 * _wasCaught.
 */
using System.Numerics;
using Game;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Play.Tests;

/// <summary>A new player, who walks and fights by keys.</summary>
/// <param name="isHeedful">
/// Does what hints, trails and the map say. Otherwise does only what the game forces, and goes to whatever is in sight.
/// </param>
internal sealed class Newcomer(Player player, bool isHeedful = true)
{
    // With nothing to do for this long, the player closes what is open, or goes on.
    private const double Patience = 1.5;
    private const float ThrowReach = 5;

    /// <summary>
    /// In the order of the visits, with repeats, so the last index of a pin tells how long ago it
    /// was visited.
    /// </summary>
    private readonly List<uint> _visitedPins = [];
    /// <summary>
    /// The place last walked in, and where the player stood when GoOn first ran there.
    /// </summary>
    private ITarvexFieldSpace? _place;
    private FixedPoint _arrival;
    private string _done = "";
    private double _doneTime;
    private Task? _watch;
    private bool _wasCaught;

    private TarvexAppFlow flow => player.flow;
    private ITarvexUserEntity me => player.core.world.me;

    /// <summary>Whether the open window shows things to take, and the bag has room.</summary>
    private bool canLoot => flow.playerPopup.playerPopupPresenter is { isAttached: true, selectedPanel: LootPanelPresenter { target.inventory: { } loot } }
        && !loot.IsEmpty() && me.inventory?.IsFull() == false;

    public bool IsAt(string pin) => player.isInPlace && player.core.refs.pinInfo[me.pin?.id ?? 0]?.identInfo?.name == pin;

    public async Task PlayUntil(string what, Func<bool> isDone, int seconds = 120)
    {
        // Started by the first call and kept for the later ones, so there is one watcher per
        // player.
        _watch ??= WatchLock();
        for (var passed = 0f; !isDone(); passed += Time.deltaTime)
        {
            await Time.NextFrame();
            if (_wasCaught)
                throw new InvalidOperationException($"Beaten while everything was locked, after {_done}");

            if (passed > seconds)
            {
                player.TakePicture("lost");
                throw new TimeoutException($"Not within {seconds} seconds: {what}. The last thing was {_done}");
            }

            await Act();
        }

        // Otherwise a key could stay down into whatever the story does next.
        player.hands.Hold();
        player.TakePicture(what);
    }

    /// <summary>The first blow may come while a hint waits, but not a second one.</summary>
    private async Task WatchLock()
    {
        // Health holds the value of the frame before. Behind a lock, 100, 90, 90, 80 counts 0, 1,
        // 1, 2 blows, and the second one ends the watch. It starts at 0, so the first frame cannot
        // count as a blow, and missing health never does. Without a lock the count goes back to 0.
        for (int blows = 0, health = 0; !_wasCaught; health = me.health?.val ?? 0, await Time.NextFrame())
        {
            blows = !flow.lockManager.hasLock ? 0 : me.health?.val < health ? blows + 1 : blows;
            _wasCaught = blows > 1;
        }

        player.TakePicture("beaten behind a lock");
    }

    /// <summary>
    /// The order decides. Hints come before closing popups, or the player would close the very
    /// window that a hint points into. After a click on 'enter', that branch is skipped, so a popup
    /// that is still open gets closed once the patience is over; 'close' is then the last deed, and
    /// 'enter' can be tried again.
    /// </summary>
    private async Task Act()
    {
        if (flow.sceneManager.isLoading)
            player.hands.Hold();
        else if (Player.See<DeathPopupView>() is { } end)
            await DoNothing("rest", () => player.TryClick(end.rebornButton.sceneObject));
        else if (Player.See<DialogView>() is { } dialog)
            await Do("listen", () => player.TryClick(dialog.nextButton.sceneObject));
        else if (FindHint() is { } hint)
            await Follow(hint, FindElement(hint.element)!);
        else if (canLoot && FindElement(TutorElementName.TakeAllButton) is { } all && Player.IsWithinReach(all))
            await Do("take all", () => player.TryClick(all));
        else if (_done != "enter" && FindElement(TutorElementName.PinPopup_SoloEnterButton) is { } enter)
            await Do("enter", () => player.TryClick(enter));
        else if (flow.popup.isAnyOpened)
            await DoNothing("close", () => player.Press("Escape"));
        else if (flow.sceneManager.currentScene is MapScenePresenter map)
            await DoNothing("travel", () => Travel(map));
        else if (player.isInPlace && me.dead is null)
            await GoOn();
        else
            player.hands.Hold();
    }

    /// <summary>
    /// A heedless player follows a hint only if it is marked isOnly while a lock is held. Hints
    /// whose element cannot be found are passed over, so Act can rely on the element being there.
    /// </summary>
    private TutorHint? FindHint()
    {
        foreach (var hint in flow.tutor.hints)
        {
            if ((isHeedful || hint.isOnly && flow.lockManager.hasLock) && FindElement(hint.element) is not null)
                return hint;
        }

        return null;
    }

    /// <summary>
    /// Attack, walking and grenade need more than a click. Of the others, a tooltip hint is known
    /// by its translated label and held for a second, one with a source is dragged, and the rest
    /// are clicked. If the source is out of reach nothing happens, and the next round tries again.
    /// </summary>
    private async Task Follow(TutorHint hint, SceneObject element)
    {
        if (hint.element == TutorElementName.ArenaAttackButton)
            await Fight();
        else if (hint.element == TutorElementName.ArenaDpadButton)
            await GoOn();
        else if (hint.element == TutorElementName.ArenaGrenadeButton)
            await Throw(element);
        else if (hint.label == Lang.Tr(Terms.UiTutorHintTooltip))
            await Do(hint.element, () => player.Hold(element, () => Time.Delay(1)));
        else if (hint.from is null)
            await Do(hint.element, () => player.TryClick(element, isCovered: hint.isRead));
        else if (FindElement(hint.from) is { } source && Player.IsWithinReach(source))
            await Do(hint.element, () => player.Drag(source, element));
    }

    /// <summary>Fights whoever can be hit; otherwise follows the trail, or goes to what is in sight.</summary>
    private async Task GoOn()
    {
        // Runs once per place, since a new field is another object.
        if (_place != player.arena.field)
            (_place, _arrival) = (player.arena.field, player.position);

        var trail = isHeedful ? FindTrail() : null;
        var (goal, near) = (trail ?? FindSight(), player.arena.currentInteractionTarget);
        if (player.arena.currentAttackTarget != 0)
            await Fight();
        else if (CanUse(near))
            await Do("use", () => player.TryClick(player.hud.interactButton.sceneObject));
        else if (!IsLeaving())
            await player.WalkTo(goal, HasNews);
        else
            player.hands.Hold();

        // At the edge of the place, there is nothing to do but to wait.
        bool IsLeaving() => player.agent?.border is not null && (trail is null || me.taskTarget!.source == TaskTargetSource.SpawnSpace);

        // On a trail only the target of the task counts, not each hamper along the way.
        bool CanUse(uint id) => player.arena.field[id] is { } thing && (trail is not null ? me.HasTaskTarget(thing) : IsNew(thing));

        // Ends the walk as soon as Act could choose something else, or when the goal has moved.
        // The hint for walking is left out, because it would stop the very walk that it asks for.
        bool HasNews() => !player.isInPlace || IsLeaving() || player.arena.currentAttackTarget != 0 || flow.popup.isAnyOpened || me.dialog is not null
            || CanUse(player.arena.currentInteractionTarget) || (trail is not null ? FindTrail() : FindSight()) != goal
            || FindHint() is { } hint && hint.element != TutorElementName.ArenaDpadButton;
    }

    /// <summary>
    /// A locked hamper counts even with a full bag; an open one only if it holds something and the
    /// bag has room. Without an inventory, it counts only if locked.
    /// </summary>
    private bool IsNew(ITarvexFieldEntity thing) =>
        thing is { chest: not null, denied: null, placement: not null }
            && (thing.locked is not null || thing.inventory?.IsEmpty() == false && me.inventory?.IsFull() == false);

    /// <summary>The nearest hamper or mob, and when none is left, the way back out.</summary>
    private FixedPoint FindSight()
    {
        var field = player.arena.field;
        // Null when there is neither hamper nor enemy.
        var sight = field.Where(IsNew).Concat(player.enemies).MinBy(thing => thing.GetPosition().DistanceTo(player.position));
        if (sight is not null)
            return sight.GetPosition();

        // The way to a spawn place is taken even by a player who otherwise ignores trails.
        if (me.taskTarget is { source: TaskTargetSource.SpawnSpace } && FindTrail() is { } door)
            return door;

        var (width, height) = ((Fixed)field.info.size!.w, (Fixed)field.info.size.h);
        // One point just inside each edge, level with the arrival. In a field of 40 by 30 entered
        // at (3, 12), they lie 2, 36, 11 and 17 away, so the way out is (1, 12).
        FixedPoint[] edges = [new(1, _arrival.y), new(width - 1, _arrival.y), new(_arrival.x, 1), new(_arrival.x, height - 1)];
        return edges.MinBy(edge => edge.DistanceTo(_arrival));
    }

    /// <summary>
    /// Gives up after 5 seconds even if the target still stands, so that Act can look at hints and
    /// popups again.
    /// </summary>
    private async Task Fight()
    {
        player.hands.Hold("space");
        var end = Time.time + 5;
        while (player.isInPlace && player.arena.currentAttackTarget != 0 && Time.time < end)
            await Time.NextFrame();
        player.hands.Hold();
    }

    private async Task Throw(SceneObject button)
    {
        if (player.enemies.MinBy(enemy => enemy.GetPosition().DistanceTo(player.position)) is not { } enemy)
            return;

        // Also stops when the enemy dies on the way; the throw then goes to where it lies.
        await player.WalkTo(enemy, () => player.position.DistanceTo(enemy.GetPosition()) < (Fixed)ThrowReach || enemy.GetActivity().IsKindOfDeath());
        var way = Vector2.Normalize((enemy.GetPosition() - player.position).ToV2());
        // Turns the direction on the ground into one on the screen. Y changes its sign because
        // pixels count downwards.
        var onScreen = Vector3.Transform(way.ToV3(), Quaternion.Inverse(Const.Camera.Rotation));
        await player.Pull(button, new Vector2(onScreen.X, -onScreen.Y) * 50);
        _done = "grenade";
    }

    /// <summary>
    /// Chooses the place to which the followed task leads. Without one, or if the player ignores tasks, it is the one visited longest ago.
    /// </summary>
    private void Travel(MapScenePresenter map)
    {
        // 0 stands for no goal, also when a link on the way from task to pin is missing. Then the
        // visible pin with the lowest last index wins: after visits to 4, 7, 4, an unvisited 9 has
        // -1 and goes first, then 7 with 1, then 4 with 2.
        var goal = isHeedful && player.core.world.tasks.GetTrackedTask() is { step: { } step } task
            ? task.GetInfo()!.goalInfoSubspace!.space[step.val]?.trackedPin?.pinId ?? 0
            : 0;
        var pin = map.pinPresenters.FirstOrDefault(pin => pin.info.id == goal)
            ?? map.pinPresenters.Where(pin => pin.isVisible).MinBy(pin => _visitedPins.LastIndexOf(pin.info.id))!;
        // A pin out of reach is first brought into view, and a later round clicks it. Only a click
        // that was made counts as a visit, and repeated clicks on the same pin count once.
        if (FindElement(TutorElementName.PinButton(pin.info)) is not { } button || !player.TryClick(button))
            map.mapControllerPresenter.MoveCameraTo(pin.info);
        else if (_visitedPins.LastOrDefault() != pin.info.id)
            _visitedPins.Add(pin.info.id);
    }

    /// <summary>
    /// The target is either a thing in the field, whose position may change, or a fixed spawn
    /// place. Null means that there is no trail now, also when the thing is gone.
    /// </summary>
    private FixedPoint? FindTrail()
    {
        if (me.taskTarget is not { } target)
            return null;
        if (target.source == TaskTargetSource.FieldSpace)
            return player.arena.field[target.id]?.GetPosition();

        return player.arena.field.info.spawnInfoSubspace?.space[target.id]?.placement is { } place ? new FixedPoint(place.x, place.y) : null;
    }

    private static SceneObject? FindElement(string name) => TutorElement.Find(name)?.sceneObject;

    /// <summary>
    /// Whether the deed worked is not asked: a click that found its target covered is noted as
    /// well, and Act decides anew after the pause.
    /// </summary>
    private async Task Do(string what, Action act)
    {
        player.hands.Hold();
        act();
        (_done, _doneTime) = (what, Time.time);
        await Time.Delay(0.4f);
    }

    /// <summary>
    /// The time is taken after the deed, so patience counts from the end of a long drag.
    /// </summary>
    private async Task Do(string what, Func<Task> act)
    {
        player.hands.Hold();
        await act();
        (_done, _doneTime) = (what, Time.time);
        await Time.Delay(0.4f);
    }

    /// <summary>
    /// Until the patience is over, this only lets go of the keys. After a deed at 10.0, the next
    /// one comes later than 11.5, and as it sets the time again, repeats keep that distance.
    /// </summary>
    private async Task DoNothing(string what, Action then)
    {
        player.hands.Hold();
        if (Time.time - _doneTime > Patience)
            await Do(what, then);
    }
}
