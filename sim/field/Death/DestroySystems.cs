namespace Tarvex.Core.Systems.Field;

public sealed class DestroySystem(FieldSpace space) : AbstractFieldSystem<FieldDestroyedComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldDestroyedComponent destroyed) => EntityAction.DropEntity;
}

/// <summary>Bodies lie for a while.</summary>
public sealed class DestroyDeadSystem(FieldSpace space) : AbstractFieldSystem<FieldDeadComponent>(space)
{
    private static readonly uint KeepTicks = TimeExtensions.InTicks(seconds: 5);

    protected override EntityAction Execute(FieldEntity entity, FieldDeadComponent dead) =>
        entity.playerComp is null && entity.currentTick >= dead.tick + KeepTicks ? EntityAction.DropEntity : EntityAction.Keep;
}

/// <summary>
/// Leaves bare bodies, once all deaths of the tick are judged: of two who beat each other at once, each is paid. A body still says whose it is,
/// for those who go flat by what he did before.
/// </summary>
public sealed class StripDeadSystem(FieldSpace space) : AbstractFieldSystem<FieldDeadComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldDeadComponent dead)
    {
        if (entity.playerComp is { } player)
            entity.SetFallen(player.user);
        entity.RemoveNameComp().RemoveEquipmentComp().RemoveInventoryComp().RemovePerksComp().RemoveGrowthComp().RemoveStatsComp().RemovePlayerComp();
        return EntityAction.Keep;
    }
}
