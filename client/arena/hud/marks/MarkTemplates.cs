/*
 * Registers the templates of the marks under the names by which the mark systems ask for them. Add
 * hands the catalogue a build function for each name, and each function puts together a scene
 * object with the view component its system later looks up. Flat marks come from Lay, which turns
 * a sprite onto the ground. Add has to run before the first mark is created, because CreateMark
 * throws for a template it can't find.
 */
using System.Numerics;
using Game.Art.Effects;
using Game.Art.Props;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Assets;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Builds what lies on the ground only for the player: under a target, around a thing, where a grenade would land.</summary>
internal static class MarkTemplates
{
    /// <summary>Also above the boards of a house and the rug on them.</summary>
    internal const float AboveGround = 0.1f;

    /// <summary>
    /// Side of the attack mark. ArenaView_DrawTargetSystem moves that mark but never resizes it, so
    /// this size holds for large and small targets alike.
    /// </summary>
    private const float TargetSize = 1.5f;

    public static void Add()
    {
        Add(Const.FetchablesAssets.Templates.AttackSelector, () => new SceneObject { children = { Lay(Marks.Target, TargetSize, Colors.Default.Red) } });
        Add(Const.FetchablesAssets.Templates.InteractionSelector, BuildInteractionSelector);
        Add(Const.FetchablesAssets.Templates.AimScope, BuildAimScope);
        Add(Const.FetchablesAssets.Templates.TutorMark, BuildTutorMark);
        Add(Const.FetchablesAssets.Templates.TaskRoute, BuildTaskRoute);
    }

    /// <summary>
    /// Only the build function is stored here with its name, under the Arena label.
    /// </summary>
    private static void Add(string name, Func<SceneObject> build) => AssetCatalogue.Add(new Template(name, build), Const.FetchablesLabels.Arena);

    private static SceneObject BuildInteractionSelector()
    {
        // The size of 1 is just a start: ArenaView_DrawTargetSystem overwrites it through the view
        // with the bounds of the thing. The view therefore has to hold this very renderer.
        var frame = Lay(Marks.Frame, 1, Colors.Default.White);
        return new SceneObject { parts = { new ArenaInteractionSelectorView { spriteRenderer = frame.Get<SpriteRenderer>()! } }, children = { frame } };
    }

    private static SceneObject BuildAimScope()
    {
        const float lineWidth = 0.08f;

        // Both rings have a radius of one metre.
        var (reach, noReach) = (Lay(Marks.Reach, 2, Colors.Default.GreenLight), Lay(Marks.Reach, 2, Colors.Default.Red));
        // A size of 2 is a diameter, so at scale 1 the radius is 1. AimScope can then use a radius
        // directly as scale: 3.5 gives a ring 7 across. Changing the 2 would make the rings lie
        // about reach and damage.
        var (landing, noLanding) = (Lay(Marks.Landing, 2, Colors.Default.GreenLight), Lay(Marks.NoLanding, 2, Colors.Default.Red));
        var distanceRound = new SceneObject("Reach") { children = { reach, noReach } };
        var targetRound = new SceneObject("Landing") { children = { landing, noLanding } };
        var line = new LineRenderer { width = lineWidth, endWidth = lineWidth };
        return new SceneObject
        {
            parts =
            {
                new AimScope
                {
                    // Each round holds a green and a red sprite, and the lists cut across them:
                    // one green and one red from both rounds. Scaling a round thus sizes both of
                    // its colours.
                    distanceRound = distanceRound.transform, targetRound = targetRound.transform, scopeLine = line,
                    enabledParts = [reach, landing], disabledParts = [noReach, noLanding],
                },
            },
            children = { distanceRound, targetRound, new SceneObject("Way") { parts = { line } } },
        };
    }

    private static SceneObject BuildTutorMark()
    {
        var pointer = ThingTemplates.Build(PropModels.Get(Const.FetchablesAssets.Templates.TutorMark));
        // The pointer is a child and the view's root, so it can be handled apart from the mark,
        // whose own position stays on the ground.
        var mark = new SceneObject { parts = { new ArenaTutorMarkView { root = pointer.transform } }, children = { pointer } };
        mark.Add(MinimapMark.Build(mark));
        return mark;
    }

    /// <summary>Runs from the target to the player, who sees it fade.</summary>
    private static SceneObject BuildTaskRoute()
    {
        const float width = 0.3f;

        // The same colour is used at both ends, but the far end of the line is faded by 0.2.
        var color = ColorProvider.Get(Colors.Default.GreenLight);
        return new SceneObject
        {
            parts = { new LineRenderer { width = width, endWidth = width, color = color, endColor = color.Fade(0.2f) } },
        };
    }

    /// <summary>
    /// The sprite stands upright by nature, so 90 degrees around X lays it down. Lift and turn are
    /// local, which leaves the parent free to be moved and turned around Y.
    /// </summary>
    private static SceneObject Lay(string sprite, float size, string color) => new(sprite)
    {
        parts = { new SpriteRenderer { sprite = sprite, size = new Vector2(size), color = ColorProvider.Get(color) } },
        transform = { localPosition = new Vector3(0, AboveGround, 0), localEuler = new Vector3(90, 0, 0) },
    };
}
