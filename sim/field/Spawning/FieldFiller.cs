/*
 * Walks the spawn table of a field and creates one thing at most for each spawn that has a
 * placement. The stage's scripts first fill a common pool, from which chests and graffiti are then
 * drawn until it runs out. CreateThing picks the kind of thing by the components of the spawn, and
 * Fill then applies the spawn's own name and thickness. Mobs go through CreateMob, which links
 * them to their spawn and dresses those with a look.
 */
namespace Tarvex.Core;

/// <summary>
/// Puts into a new field what its spawn table asks for. Mobs that come again and again are left to <see cref="Systems.Field.MobRebornSystem"/>.
/// </summary>
public static class FieldFiller
{
    private static readonly uint GraffitiTicks = TimeExtensions.InTicks(seconds: 5);

    /// <param name="homeTier">Of a home, or of the clan's house: how many rooms it has.</param>
    public static void Fill(this FieldSpace space, StageInfoComponent<PinInfoEntity> plan, IServerRealm realm, uint homeTier)
    {
        // One pool serves the whole field, so an id handed to one spawn is not handed out again
        // unless the scripts put it in twice.
        using var pool = ChunkPool.Instantiate();
        foreach (var script in plan.chunkScripts)
            realm.script.Invoke(script, pool);

        foreach (var spawn in space.info.spawnInfoSubspaceComp?.space.entities ?? [])
        {
            if (spawn.placementComp is not { } placement)
                continue;

            var at = new FixedPlacement(placement.x, placement.y, placement.r);
            if (space.CreateThing(spawn, at, plan, pool, realm, homeTier) is not { } thing)
                continue;

            if (spawn.identComp is { } ident)
                thing.SetIdent(ident.name);
            // Comes after creation on purpose: the prefab may have set a thickness already, and
            // the spawn's own must win.
            if (spawn.thicknessComp is { } thickness)
                thing.SetThickness(thickness.radius);
        }
    }

    private static FieldEntity? CreateThing(
        this FieldSpace space, SpawnInfoEntity spawn, FixedPlacement at, StageInfoComponent<PinInfoEntity> plan, ChunkPool pool,
        IServerRealm realm, uint homeTier)
    {
        // The first matching component decides, so the order matters for a spawn that has several
        // of them.
        if (spawn.chestComp is { } chest)
            return space.CreateChest(chest.id, at, realm);
        if (spawn.chestKindComp is { } kind)
            return space.CreateChest(pool.GetChestList(kind.val).Take(), at, realm);
        // A mob that doesn't belong here ends in null instead of trying the later cases. A spawn
        // without a wave is always let in, a shared one only on a coop farm.
        if (spawn.enemyComp is { } enemy)
            return IsHere(spawn.wavedComp?.waveType, space.location.GetKind()) ? space.CreateMob(spawn, at, enemy.mobId, realm) : null;
        if (spawn.miniBossComp is not null)
        {
            if (plan.miniBossScript == "")
                return null;

            // A pool of its own keeps the bosses apart from the field's common pool. The last mob
            // the script yields is taken.
            using var bosses = ChunkPool.Instantiate();
            realm.script.Invoke(plan.miniBossScript, bosses);
            return space.CreateMob(spawn, at, bosses.mobs.Take(), realm);
        }

        if (spawn.homeComp is not null)
            return space.CreateAt(at).SetHome(homeTier).EnsurePrefabComponents();
        if (spawn.resourceComp is not null)
            return space.CreateAt(at).SetResource().SetInteractable(Interaction.Gather);
        // Once the ids are used up the remaining spots stay bare: two ids for five spawns give two
        // graffiti.
        if (spawn.graffitiComp is not null)
            return pool.graffiti.Take() is var id and not 0 ? space.CreateGraffiti(at, id) : null;
        if (spawn.teleportComp is { } teleport)
            return space.CreateAt(at).SetTeleport(teleport.group, 0).SetInteractable(Interaction.Teleport).EnsurePrefabComponents();
        if (spawn.shopComp is { } shop)
            return space.CreateAt(at).SetShop(shop.id).SetInteractable(Interaction.Shop);
        if (spawn.buildingComp is { } building)
            return space.CreateAt(at).SetBuilding(building.id).EnsurePrefabComponents().EnsureBuildingComponents();
        if (spawn.doorComp is { } door)
            return space.CreateAt(at).SetDoor(door.orx, door.ory);

        // A service that offers no known interaction is still placed, as a bare entity. A spawn
        // that matches nothing yields null and is skipped by Fill.
        return GetService(spawn) is { } interaction ? space.CreateAt(at).SetInteractable(interaction)
            : spawn.serviceEntityComp is not null ? space.CreateAt(at)
            : null;
    }

    /// <summary>Shared waves are only for farms where groups play. Dynamic ones come later.</summary>
    private static bool IsHere(WaveType? wave, PinKind kind) => wave != WaveType.Dynamic && (wave != WaveType.Shared || kind.IsFarmCoop());

    private static Interaction? GetService(SpawnInfoEntity spawn) => spawn switch
    {
        { tradePointComp: not null } => Interaction.TradePoint,
        { monolithComp: not null } => Interaction.Monolith,
        { barbershopComp: not null } => Interaction.Barbershop,
        { matchTicketOfficeComp: not null } => Interaction.Match,
        { clanBuilderComp: not null } => Interaction.ClanCraft,
        _ => null,
    };

    private static FieldEntity CreateAt(this FieldSpace space, FixedPlacement at) =>
        space.CreateEntity().SetPlacement(at.pos.x, at.pos.y, at.rot);

    private static FieldEntity? CreateChest(this FieldSpace space, uint chestId, FixedPlacement at, IServerRealm realm) =>
        realm.refs.chestInfoSpace.GetEntity(chestId) is { } info ? space.CreateChest(info, at, realm.script) : null;

    /// <summary>
    /// Null when the mob is unknown, or when CreateEnemy refuses it for want of stats or a weapon;
    /// the rest of the chain is then skipped.
    /// </summary>
    private static FieldEntity? CreateMob(this FieldSpace space, SpawnInfoEntity spawn, FixedPlacement at, uint mobId, IServerRealm realm)
    {
        var team = spawn.friendComp is null ? Team.EnemyA : Team.Player;
        return space.refs.mobInfoSpace.GetEntity(mobId) is { } info
            ? space.CreateEnemy(info, at, team)?.LinkSpawnEntity(spawn, null).Disguise(info, realm)
            : null;
    }

    /// <summary>Gives a face and clothes to those who pass for players.</summary>
    public static FieldEntity Disguise(this FieldEntity mob, MobInfoEntity info, IServerRealm realm)
    {
        if (info.lookComp is not { } look)
            return mob;

        mob.SetBot(Guid.NewGuid()).SetLook(look.gender, look.face, look.skinColor, look.woolColor, look.hairColor);
        // Slots are indexed by the enum's value, so one more than Hat is needed for the Hat slot
        // to exist. The size has to be set before the clothes are put in below.
        mob.SetEquipmentSize(EquipmentSlot.Hat + 1);
        var clothes = new StackPool(isStackable: false);
        if (info.equipmentComp is { } equipment)
            realm.script.Invoke(equipment.script, clothes);
        foreach (var stack in clothes.items)
        {
            // Stacks that are unknown or can't be worn are passed over. The slot follows from the
            // part the item dresses, not from the order in the pool.
            if (realm.refs.itemInfoSpace.GetEntity(stack.itemId)?.dressComp is { } dress)
                mob.equipmentComp!.slots[(int)dress.part].Set(stack);
        }

        return mob;
    }

    private static FieldEntity CreateGraffiti(this FieldSpace space, FixedPlacement at, uint id) => space.CreateAt(at)
        .SetGraffiti(id)
        .SetInteractable(Interaction.Paint)
        .SetLocked(GraffitiTicks)
        .EnsurePrefabComponents();

    /// <summary>Takes the last of the ids; 0 when none is left.</summary>
    private static uint Take(this List<uint> ids)
    {
        // Callers rely on 0 meaning none, so it can't serve as a real id. Taking from the end
        // spares the list from shifting: 7, 9, 12 gives 12, then 9.
        if (ids.Count == 0)
            return 0;

        var id = ids[^1];
        ids.RemoveAt(ids.Count - 1);
        return id;
    }
}
