/*
 * Moves two marks, one to the current attack target and one around the current interaction target.
 * Both targets are ids held by the world; FindInstance turns them into something visible or null,
 * and null hides the mark. The attack mark only follows its target, while Frame also turns and
 * resizes the other one to fit the thing.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Marks whom an attack would hit, and what a hand would take.</summary>
public sealed class ArenaView_DrawTargetSystem(ArenaWorld world) : IStartupSystem, IExecuteSystem
{
    /// <summary>
    /// Shared by things that bring no bounds of their own, so it must not be changed.
    /// </summary>
    private static readonly SelectorBounds DefaultBounds = new();

    private SceneObject _attackMark = null!;
    private SceneObject _interactMark = null!;

    public void Startup()
    {
        _attackMark = world.CreateMark(Const.FetchablesAssets.Templates.AttackSelector).instanceComp!.sceneObject!;
        _interactMark = world.CreateMark(Const.FetchablesAssets.Templates.InteractionSelector).instanceComp!.sceneObject!;
    }

    public void Execute()
    {
        var attacked = FindInstance(world.currentAttackTarget)?.sceneObject;
        _attackMark.SetActive(attacked is not null);
        if (attacked is not null)
            _attackMark.transform.position = attacked.transform.position;

        var touched = FindInstance(world.currentInteractionTarget);
        _interactMark.SetActive(touched is not null);
        if (touched is not null)
            Frame(touched);
    }

    private void Frame(ArenaInstanceComponent thing)
    {
        var bounds = thing.sceneObject!.Get<SelectorBounds>() ?? DefaultBounds;
        var rotation = thing.rotationRoot!.rotation;
        // The offset is flat and given in the thing's own directions. It is laid onto the ground
        // plane and turned with the thing before it is added, or the frame would slip off as soon
        // as the thing is rotated.
        _interactMark.transform.position = thing.positionRoot!.position + Vector3.Transform(bounds.offset.XYToXZ(), rotation);
        _interactMark.transform.rotation = rotation;
        // The extent is half a side: 0.5 by 1 gives a frame of 1 by 2.
        _interactMark.Get<ArenaInteractionSelectorView>()!.spriteRenderer.size = bounds.extent * 2;
    }

    /// <summary>
    /// Id 0 means no target. An entity whose scene object is not there counts as none too, which is
    /// why the callers may use sceneObject without a check.
    /// </summary>
    private ArenaInstanceComponent? FindInstance(uint target) =>
        target != 0 && world.GetArenaEntity(target)?.instanceComp is { sceneObject: not null } instance ? instance : null;
}
