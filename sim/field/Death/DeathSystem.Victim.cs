/*
 * Takes from a player what death costs, on the server. HandleTargetPlayer counts the death, and
 * outside a match goes on to mark the user dead, note the killer, take the money and lower the
 * experience. One pool links the money steps: it is filled while the slots are emptied, then
 * copied to the chest and to the list of losses. The lasting changes go to the user entity, since
 * the body in the field is stripped at the end of the tick.
 */
namespace Tarvex.Core.Systems.Field;

// What a death costs.
public sealed partial class DeathSystem
{
    private const uint HoldTicks = 1800;
    private const string MercyLocation = "Loc_Farm_1";

    private void HandleTargetPlayer(FieldEntity? source, FieldEntity target)
    {
        target.CountDeath();
        // In a match only the count is kept; money, experience and the user's state stay as they
        // are.
        if (_space.location.GetKind() == PinKind.Match)
            return;

        // Traces and hold ticks belong to the location, so they are written even if the user is
        // not found.
        UpdateCorpseTraces(target);
        _space.location.AddHoldTicks(HoldTicks);
        if (target.GetServerUser() is not { } user)
        {
            LogError($"user for target agent[{target.playerComp!.user}] is not found ");
            return;
        }

        var pinId = _space.location.pinComp?.id ?? 0;
        user.TrackEconomy(TrackAction.Death);
        user.entity.SetLastDeath(pinId, GetDeathCause(source, target), isBankHandled: false);
        var killer = source is null ? null : GetUser(source);
        // Without a known user as killer, the one noted at an earlier death has to go, or it would
        // be taken for this one.
        if (killer is not null)
            SetKiller(user.entity, killer);
        else
            user.entity.RemoveKillerComp();
        // The killer's name comes from the user first, then from the agent, which is how a mob
        // with a name gets in; otherwise it is empty.
        if (target.GetServerClan()?.entity.chatComp is { } chat)
            chat.buffer.Next().SetDiedMessage(target.nameComp?.nick ?? "", killer?.entity.nameComp?.nick ?? source?.nameComp?.nick ?? "", pinId);

        user.entity.RemoveHealComp().SetDead(user.entity.currentTick, source?.mobComp?.id ?? 0);
        var pool = GetStacksAndClearInventory(user.entity);
        CreateCorpseChest(target, pool);
        DecreaseXp(user.entity);
        NoteLosses(user.entity, pool);
    }

    /// <summary>
    /// A body already stripped has no playerComp, so its owner is looked up in _fallen. Find gives
    /// a default entry when nothing matches, and the realm is then asked for the empty Guid.
    /// </summary>
    private IUser? GetUser(FieldEntity agent) => _realm.GetUser(agent.playerComp?.user ?? _fallen.Find(it => it.body.instance == agent).user);

    private static DeathCause GetDeathCause(FieldEntity? source, FieldEntity target)
    {
        if (source is null)
            return DeathCause.Unknown;
        // Has to come before the mob id is looked at: player agents carry a mob id too, and a
        // suicide would otherwise count as Player.
        if (source == target)
            return DeathCause.Self;

        return source.mobComp?.id switch
        {
            null => DeathCause.Unknown,
            TarvexRefsWorld.PlayerMobId => DeathCause.Player,
            _ => DeathCause.Mob,
        };
    }

    /// <summary>Reads the killer's user, not the agent: on the field, only a body may be left.</summary>
    private void SetKiller(UserEntity user, IUser killer)
    {
        // Whatever the killer lacks is noted as 0 or an empty text, so a killer without weapon or
        // clan still gives a full record.
        var (source, weapon) = (killer.entity, killer.entity.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).info);
        var look = source.lookComp;
        user.SetKiller(
            source.nameComp?.nick ?? "",
            weapon?.id ?? 0,
            GetDressIndex(source, DressPart.Jacket),
            GetDressIndex(source, DressPart.Pants),
            GetDressIndex(source, DressPart.Boots),
            GetDressIndex(source, DressPart.Hat),
            bagId: source.equipmentComp?.GetSlot(EquipmentSlot.Bag)?.itemId ?? 0,
            clanName: killer.clan?.entity.nameComp?.nick ?? "",
            source.powerComp?.val ?? 0,
            source.growthComp?.level ?? 0,
            attack: weapon?.weaponComp?.damage ?? 0,
            source.statsComp?.armor ?? 0,
            look?.gender ?? Gender.Male,
            look?.face ?? 0,
            look?.skinColor ?? 0,
            look?.woolColor ?? 0,
            look?.hairColor ?? 0);
    }

    private uint GetDressIndex(UserEntity user, DressPart part) =>
        user.equipmentComp?.GetSlot((uint)part) is { isEmpty: false } slot ? _space.refs.itemInfo[slot.itemId]?.dress?.index ?? 0 : 0;

    /// <summary>Only money is lost, and not what is in the safe slots.</summary>
    private StackPool GetStacksAndClearInventory(UserEntity user)
    {
        var pool = new StackPool(isStackable: false);
        // Nothing is taken unless both components are there.
        if (user.inventoryComp is not { } inventory || user.equipmentComp is not { } equipment)
            return pool;

        // Mercy works once. It is used up even if the user carried no money, and it spares only
        // the money: DecreaseXp still runs afterwards.
        if (user.firstDeathMercyComp is { wasUsed: false } && _space.info.prefabComp?.name == MercyLocation)
        {
            user.SetFirstDeathMercy(wasUsed: true);
            return pool;
        }

        // Safe slots are the first ones of the inventory: with 2 of them, slots 0 and 1 are passed
        // over. Equipment has no such exception.
        Take(inventory.slots.Skip(user.GetSafeSlotsCount()));
        Take(equipment.slots);
        return pool;

        void Take(IEnumerable<InventorySlot> slots)
        {
            foreach (var slot in slots)
            {
                if (slot.isEmpty || !slot.IsMoney())
                    continue;

                // The stack is read before Clear empties the slot.
                pool.items.Add(slot.stack);
                slot.Clear();
            }
        }
    }

    private void UpdateCorpseTraces(FieldEntity agent)
    {
        var trace = _space.location.EnsureTraceComp();
        // A later death overwrites the tick, so the trace holds the latest one for each user and
        // clan.
        if (agent.playerComp is { } player)
            trace.userDeaths[player.user] = agent.currentTick;
        if (agent.clanComp is { } clan)
            trace.clanDeaths[clan.id] = agent.currentTick;
    }

    /// <summary>Nobody loses a level by it.</summary>
    private void DecreaseXp(UserEntity user)
    {
        // At the last level there is no next one to measure the loss by, so nothing is lost.
        if (user.growthComp is not { } growth || _space.refs.levelInfo[growth.level]?.level is not { } current
            || _space.refs.levelInfo[growth.level + 1]?.level is not { } next)
            return;

        // The loss is a part of the span between two levels, not of what the player has. From 1000
        // to 2000 with a loss of 5 percent it is 50: 1500 becomes 1450, while 1020 stops at 1000.
        // Working in double keeps the subtraction from wrapping below zero.
        var rest = Math.Max(current.xp, growth.xp - TarvexRefsWorld.DeathXpLossPercent / 100.0 * ((double)next.xp - current.xp));
        // If the experience lies below the level's own threshold, the floor above would raise it;
        // the smaller value keeps a death from paying.
        growth.Set((uint)Math.Min(rest, growth.xp), growth.level);
    }

    private static void NoteLosses(UserEntity user, StackPool pool)
    {
        var lost = user.EnsureDeathLostItemsComp();
        foreach (var stack in pool.items)
        {
            // The three lists run in parallel: one index describes one stack, so they must grow
            // together. New losses are added behind those already there.
            lost.items.Add(stack.itemId);
            lost.counts.Add(stack.count);
            lost.durs.Add(stack.durability);
        }

        // The lists are changed in place, so the component has to be marked by hand.
        if (pool.items.Count > 0)
            lost.MarkChanged();
    }
}
