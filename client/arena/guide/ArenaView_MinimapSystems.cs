using System.Numerics;
using Ostrel;
using TarvexLib;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Keeps the minimap's eye over the player.</summary>
/// <param name="ground">A picture of the place, taken on arrival, for machines that are too slow to draw it twice.</param>
public sealed class ArenaView_MinimapCameraSystem(ArenaWorld arenaWorld, ArenaView_MinimapCameraSystem.Config config, SceneObject? ground)
    : IExecuteSystem
{
    private static readonly uint MarksAndHouse = RaycastExtension.GetLayerMask(Const.Layers.MiniMap, Const.Layers.Ground);

    public void Execute()
    {
        if (arenaWorld.meArena?.instanceComp?.sceneObject is { } me)
            config.target.localPosition = me.transform.localPosition;
        config.camera.flatSize = arenaWorld.currentMinimapCameraSize;

        config.camera.layers = LocalSettings.IsLowGraphics ? MarksAndHouse : uint.MaxValue;
        ground?.SetSafeActive(LocalSettings.IsLowGraphics);
    }

    /// <param name="target">Carries the camera.</param>
    public readonly record struct Config(Transform target, Camera camera);
}

/// <summary>Draws the marks. Those that one always sees stay at the rim when they are too far away.</summary>
public sealed class ArenaView_DrawMinimapSystem(ArenaWorld world) : IStartupSystem, IExecuteSystem
{
    private const float Rim = 0.9f;

    // Above all roofs, and below the eye.
    private const float MarkHeight = 25;

    private readonly Space<ArenaSpace, ArenaEntity>.Group _minimapGroup = world.arenaSpace.GetGroup<ArenaMinimapComponent>();

    public void Startup() => Execute();

    public void Execute()
    {
        var me = world.meArena?.instanceComp?.sceneObject;
        foreach (var entity in _minimapGroup)
        {
            var minimap = entity.minimapComp!;
            if (minimap.view.spriteName != minimap.name || minimap.view.colorId != minimap.colorId)
                minimap.view.Set(minimap.name, minimap.colorId);
            if (entity.instanceComp?.sceneObject is not { } thing)
                continue;

            var place = thing.transform.position;
            if (minimap.isFollowing && me is not null)
                place = Pin(place, me.transform.position);
            minimap.view.spriteRenderer.transform.position = place with { Y = MarkHeight };
        }
    }

    private Vector3 Pin(Vector3 place, Vector3 middle)
    {
        var (way, reach) = (place - middle, world.currentMinimapCameraSize * Rim);
        var distance = way.Length();
        return distance < reach ? place : middle + way * (reach / distance);
    }
}
