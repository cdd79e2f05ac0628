using Tarvex.Core.Systems.Field;

namespace Tarvex.Server;

/// <summary>Counts what a tick has brought for a goal.</summary>
public static class GoalEvents
{
    private const DamageKind Doubled = DamageKind.DoubleStealth | DamageKind.DoublePerk | DamageKind.DoubleCrossbow;

    public static uint Count(ServerUser user, GoalKind kind, GoalInfoEntity goal)
    {
        var count = kind switch
        {
            GoalKind.Atm => CountDeposits(user),
            GoalKind.GrenadeMultiDamage => CountCrowds(user, goal),
            // Players can be there already when the task begins: whoever left the game in town comes back there on the next day.
            GoalKind.Visit when user.entity is { locationComp: not null, pinComp: { } pin } && goal.Wants(pin.id, 0) => 1u,
            _ => 0u,
        };
        foreach (var happened in user.eventSpace)
            count += Count(happened, kind, goal, user);
        return count;
    }

    /// <summary>Whether anything is left there that would count. Most goals need nothing that others could take away.</summary>
    public static bool IsPossibleIn(this GoalInfoEntity goal, FieldSpace field)
    {
        if (goal.kindComp is not { val: GoalKind.Kill or GoalKind.Chest or GoalKind.Graffiti or GoalKind.Box } kind)
            return true;

        var pin = field.location.pinComp?.id ?? 0;
        return field.entities.Any(thing => (kind.val, thing) switch
        {
            (GoalKind.Kill, { mobComp: { } mob, deadComp: null }) => goal.Wants(pin, mob.id),
            (GoalKind.Chest, { chestComp: { } chest, lockedComp: not null }) => goal.Wants(pin, chest.id) && !IsBag(field.refs, chest.id),
            (GoalKind.Graffiti, { graffitiComp: not null, lockedComp: not null }) => true,
            (GoalKind.Box, _) => thing.GetChestInfo()?.kind?.val == ChestKind.Surprise,
            _ => false,
        });
    }

    /// <summary>Adds to the goal of the step, and returns how far it is.</summary>
    public static uint AddProgress(this TaskEntity task, byte step, uint count)
    {
        if (count == 0 && task.progressComp?.counts.Count >= step)
            return task.progressComp.counts[step - 1];

        var progress = task.EnsureProgressComp();
        while (progress.counts.Count < step)
            progress.counts.Add(0);
        progress.counts[step - 1] += count;
        progress.MarkChanged();
        return progress.counts[step - 1];
    }

    private static uint Count(UserEventEntity happened, GoalKind kind, GoalInfoEntity goal, ServerUser user) => (kind, happened) switch
    {
        (GoalKind.Kill, { mobKilledComp: { self: false } killed }) when goal.Wants(killed.pinId, killed.mobId) => 1,
        (GoalKind.Chest, { chestOpenedComp: { } opened }) when goal.Wants(opened.pinId, opened.chestId) && !IsBag(goal.space.refs, opened.chestId) => 1,
        (GoalKind.Consume, { itemConsumedComp: { } consumed }) when goal.Wants(user.entity.pinComp?.id ?? 0, consumed.id) => 1,
        (GoalKind.GrenadeDamage, { grenadeDamageMadeComp: { } damage }) when goal.Wants(damage.pinId, damage.grenadeId) => damage.amount,
        (GoalKind.WeaponDamage, { weaponDamageMadeComp: { } damage }) when goal.Wants(damage.pinId, damage.weaponId) => damage.amount,
        (GoalKind.WeaponDoubleDamage, { weaponDamageMadeComp: { } damage })
            when ((DamageKind)damage.kind & Doubled) != 0 && goal.Wants(damage.pinId, damage.weaponId) => damage.amount,
        (GoalKind.BananaPeel, { bananaPeelSucceededComp: not null }) when goal.Wants(user.entity.pinComp?.id ?? 0, 0) => 1,
        (GoalKind.Graffiti, { graffitiPaintedComp: { } painted }) when goal.Wants(painted.pinId, 0) => 1,
        (GoalKind.Box, { boxOpenedComp: { } box }) when goal.Wants(box.pinId, 0) => 1,
        (GoalKind.Build, { buildingPlacedComp: { } placed }) when IsDecor(user, placed.targetId) => 1,
        (GoalKind.Match, { matchFinishedComp: not null }) => 1,
        (GoalKind.WinMatch, { matchFinishedComp.place: 1 }) => 1,
        _ => 0,
    };

    /// <summary>Whether it holds the things of somebody who died: these do not count as a chest.</summary>
    private static bool IsBag(ITarvexRefsWorld refs, uint chestId) => refs.chestInfo[chestId]?.ident?.name == DeathSystem.CorpseChest;

    private static bool IsDecor(ServerUser user, uint buildingId) =>
        user.realm.GetCurrentFieldSpace(user.entity).space?.GetEntity(buildingId)?.buildingComp is { } building
        && user.realm.refs.buildingInfoSpace.GetEntity(building.infoId)?.decorComp is not null;

    private static uint CountDeposits(ServerUser user)
    {
        var count = 0u;
        foreach (var track in user.trackSpace)
            count += track.actionComp is { group: TrackGroup.Atm, name: TrackAction.Deposit } ? 1u : 0;
        return count;
    }

    /// <summary>Counts grenades that have hurt several at once, each with the second target that it has hurt.</summary>
    private static uint CountCrowds(ServerUser user, GoalInfoEntity goal)
    {
        var count = 0u;
        foreach (var happened in user.eventSpace)
        {
            if (happened.grenadeDamageMadeComp is { } damage && goal.Wants(damage.pinId, damage.grenadeId) && CountBefore(happened, damage.grenadeId) == 1)
                count++;
        }

        return count;

        int CountBefore(UserEventEntity last, uint grenadeId)
        {
            var hurt = 0;
            foreach (var happened in user.eventSpace)
            {
                if (happened == last)
                    break;
                hurt += happened.grenadeDamageMadeComp?.grenadeId == grenadeId ? 1 : 0;
            }

            return hurt;
        }
    }

    /// <summary>Goals without a list take any place, and any kind. A place also stands for its version for clans.</summary>
    private static bool Wants(this GoalInfoEntity goal, uint pinId, uint kindId) =>
        (goal.pinsComp is not { val.Count: > 0 } pins || pins.val.Any(id => id == pinId || goal.space.refs.pinInfo[id]?.coopPinRef?.id == pinId))
        && (kindId == 0 || goal.parametersComp is not { val.Count: > 0 } kinds || kinds.val.Contains(kindId));
}
