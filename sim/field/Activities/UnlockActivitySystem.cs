/*
 * Finishes work on a locked entity. Each tick the target is looked up through the agent's
 * reference, and once the lock's duration has passed the lock is removed and the target's
 * components decide what follows: a chest opens, graffiti is painted, a building becomes usable.
 * Opening a chest goes on to loot block, counter, event and bonus loot, of which the last two need
 * a server user.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Opens locks, paints walls and brings wrecks to life: whatever takes its time.</summary>
public sealed class UnlockActivitySystem(FieldSpace space, IFieldContext ctx) : AbstractActivitySystem(space, ctx)
{
    private const uint PaintXp = 200;
    private const uint CorpseChestId = 1;

    private readonly IRealm _realm = space.realm;

    protected override bool IsValid(ActivityType type) => type.IsUnlock();

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        // The lock doubles as the sign that work remains: when one agent finishes, others busy
        // with the same target end here.
        if (_space.GetEntity(agent.referenceComp?.target ?? 0) is not { lockedComp: not null } target)
            return ActivityAction.Finish;
        if (agent.currentTick < startedTick + agent.GetLockedDuration(target))
            return ActivityAction.Keep;

        // Both go before the branches, because a chest or building receives its new interaction
        // there. Painted graffiti gets none.
        target.RemoveLockedComp().RemoveInteractableComp();
        if (target.chestComp is { } chest)
            UnlockChest(agent, target, chest.id);
        else if (target.graffitiComp is not null)
            Paint(agent, target);
        else if (target.buildingComp is not null)
            target.SetInteractable(Interaction.Building);

        return ActivityAction.Finish;
    }

    private void UnlockChest(FieldEntity agent, FieldEntity target, uint chestId)
    {
        target.SetInteractable(Interaction.Chest);
        // A player who opens the chest gets a loot block in their name for a while; a mob sets
        // none. The else branch is needed because the pattern leaves the variable unassigned when
        // it does not match, and it is read again below.
        if (agent.playerComp is { } player)
            target.SetLootBlock(agent.currentTick + TarvexRefsWorld.LootBlockDuration, agent.id);
        else
            player = null;

        // Chests with the corpse id do not add to the location's count.
        if (chestId != CorpseChestId)
        {
            var counter = _space.location.EnsureChestsCounterComp();
            counter.Set(counter.count + 1, counter.max);
        }

        // Mobs stop here, and so does a realm whose user is not a server user.
        if (player is null || _realm.GetUser(player.user) is not IServerUser user)
            return;

        user.eventSpace.CreateEntity().SetChestOpened(chestId, _space.location.pinComp?.id ?? 0);
        user.TrackIn(_space, TrackGroup.Loot, TrackAction.Chest, item: (int)chestId, itemExt: DescribeCorpse(agent, target));
        AddBonusLoot(agent, target);
    }

    /// <summary>
    /// Tells whose corpse was opened: null for no corpse, 1 for the agent's own, 2 for a clan
    /// mate's, 0 for anyone else's. The own corpse is tested before the clan, so that it is not
    /// reported as a mate's.
    /// </summary>
    private static int? DescribeCorpse(FieldEntity agent, FieldEntity target) => target.playerCorpseComp switch
    {
        null => null,
        var corpse when corpse.user == agent.playerComp?.user => 1,
        var corpse when agent.clanComp is { } clan && corpse.clan == clan.id => 2,
        _ => 0,
    };

    private void AddBonusLoot(FieldEntity agent, FieldEntity target)
    {
        // The chance stands last and is drawn just for a chest with bonus loot and an agent whose
        // equipment has the effect.
        if (target.GetChestInfo()?.bonusLoot is not { } bonus || agent.equipmentComp?.HasEffect(ItemEffectKind.LootBonus) != true
            || !QzRandom.global.Chance(TarvexRefsWorld.ItemEffectLootBonusChance))
            return;

        var pool = new StackPool(isStackable: true);
        ((IServerRealm)_realm).script.Invoke(bonus.script, pool);
        // One stack at most is added, the first of the pool, and it needs an empty slot in the
        // chest.
        if (pool.items.Count > 0 && target.inventoryComp?.container.slots.FirstOrDefault(slot => slot.isEmpty) is { } free)
            free.Set(pool.items[0]);
    }

    /// <summary>
    /// The lock is already gone by now, so an agent without a server user still finishes the wall
    /// but earns nothing.
    /// </summary>
    private void Paint(FieldEntity agent, FieldEntity target)
    {
        if (agent.GetServerUser() is not { } user)
            return;

        user.entity.AddXp(PaintXp);
        user.eventSpace.CreateEntity().SetExpEarned(PaintXp).SetGraffitiPainted(target.id, _space.location.pinComp?.id ?? 0);
    }
}
