/*
 * Builds chests and enemies from their info entities, and ties a mob to the spawn it came from.
 * Both creators check the info before they create anything, so a null result leaves no half-made
 * entity behind. Loot is rolled by script while the chest is being made, and the inventory is
 * sized to fit it.
 */
namespace Tarvex.Core;

/// <summary>Puts things and mobs into a field.</summary>
public static class FieldGeneratorExtensions
{
    private const int SlotsInRow = 5;
    private const int MaxRows = 10;
    private const int MostRolls = 20;

    private static readonly Fixed MobThickness = Fixed.FromRaw(40);

    public static FieldEntity? CreateChest(this FieldSpace space, ChestInfoEntity info, FixedPlacement placement, TarvexScript script)
    {
        if (info.prefabComp is not { } prefab || space.refs.prefabInfo.FindByIdent(prefab.name) is null)
            return null;

        var chest = space.CreateEntity().SetPlacement(placement).SetChest(info.id).EnsurePrefabComponents();
        // Surprise is asked first, so such a chest is opened as a box even if it has an unlock,
        // though the lock below is still set.
        chest.SetInteractable(
            info.kindComp?.val == ChestKind.Surprise ? Interaction.OpenBox : info.unlockComp is null ? Interaction.Chest : Interaction.Unlock);
        if (info.lootComp is { } loot)
            FillLoot(chest, loot.script, script);
        if (info.unlockComp is { } unlock)
            chest.SetLocked(unlock.duration);
        if (info.surpriseMobComp is not null && QzRandom.global.Chance(TarvexRefsWorld.AutoOpenBoxChance))
            chest.SetAutoOpen();
        return chest;
    }

    public static FieldEntity? CreateEnemy(this FieldSpace space, MobInfoEntity info, FixedPlacement placement, Team team)
    {
        if (info is not { statsComp: { } stats, weaponComp: { } weapon })
            return null;

        var mob = space.CreateEntity()
            .SetMob(info.id)
            .SetPlacement(placement)
            .SetVelocity(stats.speed)
            .SetThickness(MobThickness)
            .SetHealth((int)stats.health, stats.health)
            .SetActivity(ActivityType.Move, Tick.Zero, 0)
            .SetEnemy(team)
            .SetPlacementHistory()
            .SetStats(stats.armor, 0, 0)
            .SetEquipmentSize(EquipmentSlot.Weapon + 1);
        // Needs the equipment size set above, which makes room up to and including the weapon
        // slot.
        mob.equipmentComp!.slots[EquipmentSlot.Weapon].Set(new InventoryStack(weapon.id, 1).WithDefaults(space.refs));
        return mob;
    }

    public static FieldEntity LinkSpawnEntity(this FieldEntity mob, SpawnInfoEntity spawn, FieldEntity? owner)
    {
        mob.SetSpawnRef(spawn.id, owner?.id ?? 0);
        if (spawn.patrolPathComp is not null)
            mob.SetPatrol(0);
        // The guard post is where the mob stands now, so the placement must be set before this is
        // called. An owner of null was stored above as id 0.
        if (spawn.guardComp is not null && mob.placementComp is { } placement)
            mob.SetGuard(placement.x, placement.y, placement.r);
        return mob;
    }

    private static void FillLoot(FieldEntity chest, string lootScript, TarvexScript script)
    {
        // Drawn again while it is empty: nobody should open a lock for nothing.
        var pool = new StackPool(isStackable: true);
        for (var i = 0; i < MostRolls && pool.items.Count == 0; i++)
            script.Invoke(lootScript, pool);

        // Rounds up to whole rows, and an empty pool still gets one: 0 to 5 stacks make 1 row, 6
        // make 2, and 60 are held down to 10.
        var rows = Math.Min((pool.items.Count - 1) / SlotsInRow + 1, MaxRows);
        chest.SetInventorySize((uint)(rows * SlotsInRow));
        var slots = chest.inventoryComp!.slots;
        if (pool.items.Count > slots.Count)
            chest.space.realm.LogError($"{lootScript} gives {pool.items.Count} stacks, but a chest holds {slots.Count}");

        // Stacks beyond the last slot are left out, after the error above has told of them.
        for (var i = 0; i < Math.Min(pool.items.Count, slots.Count); i++)
            slots[i].Set(pool.items[i]);
    }
}
