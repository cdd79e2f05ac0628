/*
 * Takes entities out of the field: those marked as destroyed when the system next runs, bodies
 * after a delay.
 */
namespace Tarvex.Core.Systems.Field;

public sealed class DestroySystem(FieldSpace space) : AbstractFieldSystem<FieldDestroyedComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldDestroyedComponent destroyed) => EntityAction.DropEntity;
}

/// <summary>Bodies lie for a while.</summary>
public sealed class DestroyDeadSystem(FieldSpace space) : AbstractFieldSystem<FieldDeadComponent>(space)
{
    private static readonly uint KeepTicks = TimeExtensions.InTicks(seconds: 5);

    /// <summary>
    /// DeathSystem must have taken off the playerComp as well, or the body stays however much time
    /// has passed.
    /// </summary>
    protected override EntityAction Execute(FieldEntity entity, FieldDeadComponent dead) =>
        entity.playerComp is null && entity.currentTick >= dead.tick + KeepTicks ? EntityAction.DropEntity : EntityAction.Keep;
}
