using System.Numerics;
using Game;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;
using Raylib = Raylib_cs.Raylib;

namespace Play.Tests;

/// <summary>Somebody in front of the window: sees what is on it, and has a mouse and a keyboard.</summary>
internal sealed class Player(string pictures)
{
    private const int PatienceSeconds = 20;

    // A step to the side below this share of the way is not worth a second key.
    private const float KeyShare = 0.38f;

    private readonly List<FixedPoint> _path = [];
    private int _pictureCount;

    public Hands hands { get; } = new();
    public ITarvexCore core => QzInject.StaticContainer.Resolve<ITarvexCore>()!;
    public TarvexAppFlow flow => See<ProtoApp>()!.flow!;
    public ITarvexFieldEntity? agent => core.world.GetCurrentFieldSpace()?[core.world.me.location?.agentId ?? 0];
    public ArenaWorld arena => ((ArenaScenePresenter)flow.sceneManager.currentScene!).arenaWorld;
    public HudView hud => See<HudView>()!;
    public FixedPoint position => agent?.placement is { } placement ? new FixedPoint(placement.x, placement.y) : FixedPoint.zero;

    /// <summary>The place is shown, and no loading screen covers it.</summary>
    public bool isInPlace => agent is not null && See<ArenaSceneView>() is not null
        && See<StartScreenView>() is { rootTransform.isActive: false } && See<LocationScreenView>() is { rootTransform.isActive: false };

    public IEnumerable<ITarvexFieldEntity> enemies =>
        arena.field.Where(entity => entity.mob is not null && entity.IsHostileTo(agent!) && !entity.GetActivity().IsKindOfDeath());

    public bool isFlat => core.world.me.dead is not null;

    /// <param name="what">For the message when it never happens.</param>
    /// <param name="seconds">Of the game's own time: on a busy machine its frames are long, and each counts as a tenth of a second at most.</param>
    public async Task WaitFor(string what, Func<bool> condition, int seconds = PatienceSeconds)
    {
        for (var passed = 0f; !condition(); passed += Time.deltaTime)
        {
            await Time.NextFrame();
            if (passed > seconds)
            {
                TakePicture("too late");
                throw new TimeoutException($"Not within {seconds} seconds: {what}");
            }
        }
    }

    /// <summary>Waits for a text on the screen, and clicks on it.</summary>
    public async Task Click(string term)
    {
        SceneObject? label = null;
        await WaitFor(term, () => (label = Find(Lang.Tr(term))) is not null);
        await Click(label!);
    }

    public async Task Click(SceneObject thing)
    {
        // What still moves would be gone from under the pointer.
        var place = CenterOf(thing);
        await WaitFor($"a click on {thing}", () => place == (place = CenterOf(thing)) && IsWithinReach(thing));
        hands.MoveTo(place);
        hands.Press(isDown: true);
        hands.Press(isDown: false);
    }

    /// <summary>Clicks only if nothing lies over the thing now.</summary>
    /// <param name="isCovered">A hint lies over it that has to be read, and takes the click.</param>
    public bool TryClick(SceneObject thing, bool isCovered = false)
    {
        if (!isCovered && !IsWithinReach(thing))
            return false;

        hands.MoveTo(CenterOf(thing));
        hands.Press(isDown: true);
        hands.Press(isDown: false);
        return true;
    }

    /// <summary>Pulls the knob of a button, and lets go.</summary>
    public Task Pull(SceneObject button, Vector2 pixels) => Hold(button, async () =>
    {
        await Time.Delay(0.3f);
        hands.MoveTo(CenterOf(button) + pixels);
        await Time.Delay(0.5f);
    });

    /// <summary>Takes something and lets go of it over something else.</summary>
    public async Task Drag(SceneObject thing, SceneObject to)
    {
        await WaitFor($"a hand on {thing}", () => IsWithinReach(thing));
        await Hold(thing, async () =>
        {
            var (from, goal) = (CenterOf(thing), CenterOf(to));
            foreach (var share in new[] { 0.3f, 0.6f, 1 })
            {
                hands.MoveTo(Vector2.Lerp(from, goal, share));
                await Time.Delay(0.1f);
            }
        });
    }

    /// <summary>Keeps the mouse pressed on a button.</summary>
    public async Task Hold(SceneObject button, Func<Task> meanwhile)
    {
        hands.MoveTo(CenterOf(button));
        hands.Press(isDown: true);
        await meanwhile();
        hands.Press(isDown: false);
    }

    public void Press(string key)
    {
        hands.Hold(key);
        hands.Hold();
    }

    /// <summary>Walks around obstacles, on the keys that point there. A player who gets stuck takes a step to the side.</summary>
    public Task WalkTo(ITarvexFieldEntity target, Func<bool> isThere) => WalkTo(target.GetPosition, isThere);

    public Task WalkTo(FixedPoint target, Func<bool> isThere) => WalkTo(() => target, isThere);

    private async Task WalkTo(Func<FixedPoint> target, Func<bool> isThere)
    {
        const double patience = 0.5;

        // Each time in another direction, and farther.
        var (place, movedTime, side, tries) = (position, Time.time, new[] { "w", "d", "s", "a" }, 0);
        await WaitFor($"the way to {target()}", () =>
        {
            var stuck = Time.time - movedTime - patience;
            if (position.DistanceTo(place) > (Fixed)(stuck > 0 ? 0.3f * Math.Min(tries + 1, 3) : 0.3f))
                (place, movedTime, tries) = (position, Time.time, stuck > 0 ? tries + 1 : tries);
            hands.Hold(isThere() ? [] : stuck > 0 ? [side[(tries + (int)(stuck / patience)) % side.Length]] : FindKeys(target()));
            return isThere();
        });
    }

    /// <summary>Saves the picture of the frame before.</summary>
    public void TakePicture(string name)
    {
        var image = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(image, Path.Combine(pictures, $"{++_pictureCount:D2} {name}.png"));
        Raylib.UnloadImage(image);
    }

    /// <summary>The first visible component of a kind.</summary>
    public static T? See<T>() where T : Component => Loop.roots.Select(root => See<T>(root, _ => true)).FirstOrDefault(found => found is not null);

    /// <summary>Nothing lies over it, and its popup is fully open.</summary>
    public static bool IsWithinReach(SceneObject thing)
    {
        if (!CanvasGroup.AllowsInteraction(thing.transform))
            return false;

        // The graphic that stops the pointer may be a part of it, or the button that a text stands on.
        return UiWorld.FindTop(Screen.ToUi(CenterOf(thing)))?.transform is { } top && (IsWithin(top, thing.transform) || IsWithin(thing.transform, top));
    }

    public int CountObjects()
    {
        return Loop.roots.Sum(Count);

        static int Count(SceneObject thing)
        {
            var count = 1;
            foreach (var child in thing.children)
                count += Count(child);
            return count;
        }
    }

    private static T? See<T>(SceneObject root, Func<T, bool> isWanted) where T : Component
    {
        if (!root.isActiveInHierarchy)
            return null;
        if (root.Get<T>() is { } own && isWanted(own))
            return own;

        foreach (var child in root.children)
        {
            if (See(child, isWanted) is { } found)
                return found;
        }

        return null;
    }

    private string[] FindKeys(FixedPoint destination)
    {
        core.world.GetCurrentFieldSpace()!.navGrid.Navigate(position, destination, NavGridLayer.Walk, _path, steps: 1000);
        if (_path.Count < 2)
            return [];

        var way = Vector2.Normalize((_path[1] - _path[0]).ToV2());
        var onScreen = Vector3.Transform(way.ToV3(), Quaternion.Inverse(Const.Camera.Rotation));
        var keys = new List<string>();
        if (MathF.Abs(onScreen.X) > KeyShare)
            keys.Add(onScreen.X > 0 ? "d" : "a");
        if (MathF.Abs(onScreen.Y) > KeyShare)
            keys.Add(onScreen.Y > 0 ? "w" : "s");
        return [.. keys];
    }

    private static SceneObject? Find(string text) => Loop.roots.Select(root => See<TextLabel>(root, label => label.text == text))
        .FirstOrDefault(found => found is not null)?.sceneObject;

    private static Vector2 CenterOf(SceneObject thing)
    {
        var rect = thing.rect;
        return Screen.FromUi(Vector3.Transform(new Vector3(rect.localMin + rect.size / 2, 0), thing.transform.localToWorld));
    }

    private static bool IsWithin(Transform? place, Transform whole)
    {
        while (place is not null && place != whole)
            place = place.parent;
        return place is not null;
    }
}
