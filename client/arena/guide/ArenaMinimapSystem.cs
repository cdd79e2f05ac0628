using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Says which mark each entity has on the minimap, and whom one sees there from any distance.</summary>
public sealed class ArenaMinimapSystem(ITarvexWorld world, ArenaWorld arenaWorld) : IStartupSystem, IExecuteSystem
{
    private const string None = "";

    private readonly Space<ArenaSpace, ArenaEntity>.Group _minimapGroup = arenaWorld.arenaSpace.GetGroup<ArenaMinimapComponent>();

    // Whether the task's target is a place, and not something that stands there.
    private bool isTargetAPlace => world.me.taskTarget?.source == TaskTargetSource.SpawnSpace;

    public void Startup() => Execute();

    public void Execute()
    {
        foreach (var entity in _minimapGroup)
        {
            var minimap = entity.minimapComp!;
            var fieldEntity = arenaWorld.GetFieldEntityFor(entity);
            (minimap.name, minimap.colorId) = FindMark(entity, fieldEntity, minimap);
            minimap.isFollowing = IsFollowing(entity, fieldEntity);
        }
    }

    private (string name, string colorId) FindMark(ArenaEntity entity, ITarvexFieldEntity? fieldEntity, ArenaMinimapComponent current)
    {
        if (entity.tutorMarkComp is not null)
            return (isTargetAPlace ? Const.Sprites.MinimapQuest : None, Colors.Default.GreenLight);

        return fieldEntity switch
        {
            { mob: not null } => FindAgentMark(entity, fieldEntity),
            { chest: not null } => FindChestMark(entity, fieldEntity),
            { graffiti: not null } => (fieldEntity.locked is null ? None : Const.Sprites.MinimapGraffity, Colors.Default.White),
            { teleport: not null } => (Const.Sprites.MinimapTeleport, Colors.Default.White),
            _ => (current.name, current.colorId),
        };
    }

    private (string, string) FindAgentMark(ArenaEntity entity, ITarvexFieldEntity agent)
    {
        if (agent.dead is not null || !entity.IsMeshVisible())
            return (None, Colors.Default.White);
        if (agent == arenaWorld.myAgent)
            return (Const.Sprites.MinimapPlayer, Colors.Minimap.Me);
        if (!agent.IsHostileTo(arenaWorld.myAgent))
            return (Const.Sprites.MinimapPlayer, Colors.Minimap.Friend);

        var name = entity.agentComp?.view is { hasCustomMinimap: true } view ? view.minimapName : Const.Sprites.MinimapNeutral;
        return (agent.IsInStealth() ? None : name, Colors.Minimap.Enemy);
    }

    private (string, string) FindChestMark(ArenaEntity entity, ITarvexFieldEntity chest)
    {
        if (chest.interactable is null || entity.underRoofComp is not null && !IsMyCorpse(chest))
            return (None, Colors.Default.White);
        if (chest.playerCorpse is not null)
            return (Const.Sprites.MinimapDead, Colors.Default.White);
        if (chest.mobCorpse is not null)
            return (Const.Sprites.MinimapDeadEnemy, Colors.Default.Red);

        var isLocked = chest.locked is not null;
        return (arenaWorld.refs.chestInfo[chest.chest!.id]?.kind?.val is ChestKind.DumpsterSmall or ChestKind.DumpsterBig
            ? isLocked ? Const.Sprites.MinimapTrash : Const.Sprites.MinimapTrashEmpty
            : isLocked ? Const.Sprites.MinimapChest : Const.Sprites.MinimapChestEmpty, Colors.Default.White);
    }

    private bool IsFollowing(ArenaEntity entity, ITarvexFieldEntity? fieldEntity)
    {
        if (entity.tutorMarkComp is not null)
            return isTargetAPlace;
        if (fieldEntity is null)
            return false;
        if (fieldEntity is { chest: not null, interactable: not null })
            return IsMyCorpse(fieldEntity);

        return world.me.HasTaskTarget(fieldEntity) || arenaWorld.myAgent.clan is { } clan && fieldEntity.clan?.id == clan.id;
    }

    private bool IsMyCorpse(ITarvexFieldEntity chest) => chest.playerCorpse is { } corpse && corpse.user == world.me.auth?.id;
}
