using System.Diagnostics;
using System.Numerics;
using Game;
using Ostrel;
using Raylib_cs;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Play.Tests;

/// <summary>Somebody in front of the window: sees what is on it, and has a mouse and a keyboard.</summary>
internal sealed class Player(string pictures)
{
    private const int PatienceSeconds = 20;

    private int _pictureCount;

    public ITarvexCore core => QzInject.StaticContainer.Resolve<ITarvexCore>()!;
    public ITarvexFieldEntity? agent => core.world.GetCurrentFieldSpace()?[core.world.me.location?.agentId ?? 0];
    public FixedPoint position => agent?.placement is { } placement ? new FixedPoint(placement.x, placement.y) : FixedPoint.zero;

    /// <summary>The place is there, and no curtain before it.</summary>
    public bool isInPlace => agent is not null && See<ArenaSceneView>() is not null
        && See<StartScreenView>() is { rootTransform.isActive: false } && See<LocationScreenView>() is { rootTransform.isActive: false };

    /// <param name="what">For the message when it never happens.</param>
    public async Task WaitFor(string what, Func<bool> condition, int seconds = PatienceSeconds)
    {
        for (var end = Time.realtime + seconds; !condition(); await Time.NextFrame())
        {
            if (Time.realtime > end)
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
        await Use($"mousemove {(int)place.X} {(int)place.Y} click 1");
    }

    /// <summary>Takes something and lets go of it over something else.</summary>
    public async Task Drag(SceneObject thing, SceneObject to)
    {
        await WaitFor($"a hand on {thing}", () => IsWithinReach(thing));
        var (from, goal) = (CenterOf(thing), CenterOf(to));
        var half = (from + goal) / 2;
        await Use($"mousemove {(int)from.X} {(int)from.Y} mousedown 1 sleep 0.1 mousemove {(int)half.X} {(int)half.Y} sleep 0.1 mousemove {(int)goal.X} {(int)goal.Y} sleep 0.1 mouseup 1");
    }

    /// <summary>Keeps a button down.</summary>
    public async Task Hold(SceneObject button, Func<Task> meanwhile)
    {
        var place = CenterOf(button);
        await Use($"mousemove {(int)place.X} {(int)place.Y} mousedown 1");
        await meanwhile();
        await Use("mouseup 1");
    }

    public Task Press(string key) => Use($"key {key}");

    public async Task Hold(string key, Func<Task> meanwhile)
    {
        await Use($"keydown {key}");
        await meanwhile();
        await Use($"keyup {key}");
    }

    /// <summary>Of the frame before.</summary>
    public void TakePicture(string name)
    {
        var image = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(image, Path.Combine(pictures, $"{++_pictureCount:D2} {name}.png"));
        Raylib.UnloadImage(image);
    }

    /// <summary>The first visible component of a kind.</summary>
    public static T? See<T>() where T : Component => Loop.roots.Select(root => See<T>(root, _ => true)).FirstOrDefault(found => found is not null);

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

    private static SceneObject? Find(string text) => Loop.roots.Select(root => See<TextLabel>(root, label => label.text == text))
        .FirstOrDefault(found => found is not null)?.sceneObject;

    private static Vector2 CenterOf(SceneObject thing)
    {
        var rect = thing.rect;
        return Screen.FromUi(Vector3.Transform(new Vector3(rect.localMin + rect.size / 2, 0), thing.transform.localToWorld));
    }

    /// <summary>Nothing lies over it, and its popup is fully open.</summary>
    private static bool IsWithinReach(SceneObject thing)
    {
        if (!CanvasGroup.AllowsInteraction(thing.transform))
            return false;

        // A label lies on its button, and a button below its own face.
        return UiWorld.FindTop(Screen.ToUi(CenterOf(thing)))?.transform is { } top && (IsIn(thing.transform, top) || IsIn(top, thing.transform));

        static bool IsIn(Vessel.Scene.Transform? place, Vessel.Scene.Transform whole)
        {
            while (place is not null && place != whole)
                place = place.parent;
            return place is not null;
        }
    }

    private static async Task Use(string input)
    {
        using var tool = Process.Start("xdotool", input);
        await tool.WaitForExitAsync();
    }
}
