/*
 * Decides whether a user may consume the item in a slot, and applies what it does. CanConsume goes
 * first, since UncheckedConsume repeats none of its checks. UncheckedConsume changes the slots on
 * both client and server; perk points, bonuses, healing, mines and tracking follow on the server
 * only. Mines have their own pair of helpers, CanLayMine for the place and LayMine for the
 * placing.
 */
namespace Tarvex.Core;

// Eating, drinking, healing, reading, and laying mines.
public static partial class UserExtensions
{
    private const int MaxMinesOfPlayer = 3;

    /// <param name="agent">The user's own, null outside any field.</param>
    public static CanConsumeResult CanConsume(this ITarvexUserEntity user, ITarvexInventorySlot slot, ITarvexFieldEntity? agent)
    {
        if (user.consumeBlock is not null || slot.isEmpty || slot.GetItemInfo() is not { consumable: not null } item)
            return CanConsumeResult.NotOk;
        if (user.HasTierMismatch(item))
            return CanConsumeResult.TierMismatch;
        // Without an agent a mine ends here with NotHere, whereas other items can still be
        // consumed outside a field.
        if (item.mine is { } mine && CanLayMine(agent, mine) is var result and not CanConsumeResult.Ok)
            return result;
        // A second resurrection potion is refused while the first still works, so it is not used
        // up for nothing.
        if (item.bonus?.kind == FoodBonusKind.Resurrection && ((UserEntity)user).CanResurrect())
            return CanConsumeResult.EffectAlreadyOn;

        // Outside a field there is no agent whose current activity could stand in the way.
        return agent is null || agent.CanStartActivity(item.GetConsumeActivity()) == AgentExtensions.CanStartActivityResult.Ok
            ? CanConsumeResult.Ok
            : CanConsumeResult.NotOk;
    }

    /// <summary>The client predicts only what happens to the slots.</summary>
    public static void UncheckedConsume(this IUser user, ITarvexItemInfoEntity item, InventorySlot slot)
    {
        var entity = user.entity;
        // Removed before the leftover is added, so that a slot emptied by this can take the
        // leftover. The item is passed in separately because the slot may hold nothing from here
        // on.
        slot.Remove(1);
        if (((ItemInfoEntity)item).useResultComp is { } rest)
            entity.GetSlots().AddStack(user.realm.refs, rest.itemId, 1);

        if (user is not IServerUser server)
            return;

        if (item.perk is { } perk)
        {
            var points = server.perkSpace.EnsureEntity(perk.perkId).EnsurePointsComp();
            points.Set(AddUpTo(points.val, perk.points));
        }

        // Resurrection runs on its own timer and leaves a food bonus alone. Only the duration of
        // other bonuses is lengthened by the Food perk.
        if (item.bonus is { kind: FoodBonusKind.Resurrection } potion)
            entity.SetResurrection(entity.currentTick + potion.duration);
        else if (item.bonus is { } bonus)
            entity.SetFoodBonus(bonus.kind, bonus.val, entity.currentTick + entity.IncByPerk(PerkBonusKind.Food, bonus.duration));

        if (item.heal is { } heal)
            entity.EnsureHealComp().Add(entity.IncByPerk(PerkBonusKind.Heal, heal.amount), heal.steps);
        // Other ways of consuming, such as drinking, do not raise this count.
        if (item.consumable?.type == ConsumeType.Eat)
            entity.SetFoodConsumed((entity.foodConsumedComp?.count ?? 0) + 1);

        var (field, agent) = user.realm.GetCurrentFieldSpace(entity);
        if (agent is not null && item.mine is not null)
            LayMine(agent, item);

        server.eventSpace.CreateEntity().SetItemConsumed(item.id);
        var track = server.Track(TrackGroup.Use, TrackAction.Use, item: (int)item.id, target: slot.IsQuick() ? 1 : 0);
        if (field is not null)
            track.SetTier(field.GetPlayerStats(entity.authComp?.id ?? Guid.Empty).userLocId);
    }

    private static uint IncByPerk(this UserEntity user, PerkBonusKind kind, uint value) =>
        (uint)QzMath.IncByPercent(value, user.GetPerkValue(kind), 0.0001f);

    private static CanConsumeResult CanLayMine(ITarvexFieldEntity? agent, ITarvexItemInfoMine mine)
    {
        // The pattern also fails for a null agent, so being outside a field and being in a
        // peaceful one give the same answer.
        if (agent is not FieldEntity { space: { } field } || field.IsPeaceful())
            return CanConsumeResult.NotHere;

        foreach (var other in field.GetGroup<FieldMineComponent>())
        {
            // The larger radius of the two mines counts, and the border itself is still too near:
            // radii 2 and 3 refuse a distance of 3. The user's own mines count as well.
            if (field.refs.itemInfo[other.mineComp!.infoId]?.mine is { } otherMine
                && other.GetPosition().DistanceTo(agent.GetPosition()) <= Fixed.Max(mine.radius, otherMine.radius))
                return CanConsumeResult.NotNearMine;
        }

        return CanConsumeResult.Ok;
    }

    /// <summary>A player's fourth mine makes the oldest disappear.</summary>
    private static void LayMine(FieldEntity agent, ITarvexItemInfoEntity item)
    {
        var field = agent.space;
        var owner = agent.playerComp?.user ?? Guid.Empty;
        // Copied into an array first, so that destroying a mine does not disturb the group while
        // it is being read.
        var mines = field.GetGroup<FieldMineComponent>().Where(mine => mine.mineComp!.userId == owner).ToArray();
        // The oldest is the one with the lowest changedTick. It goes before the new mine is
        // created, so the new one cannot be picked.
        if (mines.Length >= MaxMinesOfPlayer)
            mines.MinBy(mine => (uint)mine.changedTick)!.Destroy();

        field.CreateEntity().SetPlacement(agent.EnsurePlacementComp().GetPlacement())
            .SetMine(item.id, owner, agent.clanComp?.id ?? Guid.Empty, Team.Player);
        agent.GetServerUser()?.TrackIn(field, TrackGroup.Mine, TrackAction.Done, item: (int)item.id);
    }
}
