namespace Tarvex.Server;

/// <summary>What players have built at home, and clans in their house, with all that lies in it.</summary>
public sealed class HomeStore(Saves saves)
{
    // The first form begins with the id of an entity, which is never this number.
    private const byte Version = 0x7E;

    public void Save(Guid owner, FieldSpace space)
    {
        var stream = new VeskWriteStream(4096) { hasLengths = true };
        stream.WriteU8(Version);
        foreach (var entity in space)
        {
            if (entity.buildingComp is null)
                continue;

            stream.WriteILEB((int)entity.id);
            stream.WriteEntity(entity);
        }

        stream.WriteLEB(0);
        saves.Write(SaveKind.Home, owner, stream.span);
    }

    /// <param name="visitor">Gets what has no place there any more.</param>
    public void Load(Guid owner, FieldSpace space, ServerUser visitor)
    {
        if (saves.Read(SaveKind.Home, owner) is not { } saved)
            return;

        foreach (var building in space.entities.Where(entity => entity.buildingComp is not null).ToList())
            building.Destroy();

        // The ids belong to the old field: here other things may have them.
        var bytes = saved.AsSpan()[0] == Version ? saved.Slice(1) : FirstForm.ConvertSpace("field", new VeskReadStream(saved));
        var stream = new VeskReadStream(bytes) { hasLengths = true };
        while (stream.ReadILEB() != 0)
        {
            var building = space.CreateEntity();
            building.ReadFrom(stream);
            building.BringBackTimers();
            foreach (var stack in building.Renew())
                visitor.AddToInbox(stack.itemId, stack.count);
        }
    }
}

internal static class SavedBuildingExtensions
{
    /// <summary>
    /// Gives a saved building the capacity of today, and the recipe that its next tier has today. Returns the things that find no room.
    /// </summary>
    public static IEnumerable<InventoryStack> Renew(this FieldEntity building)
    {
        var refs = building.space.refs;
        var things = TakeOut(building.inventoryComp);
        var parts = TakeOut(building.collectionComp);
        building.RemoveCollectionComp().EnsurePrefabComponents().EnsureBuildingComponents();

        // Things keep their slots, as far as there are as many.
        var slots = building.inventoryComp?.slots ?? [];
        foreach (var (index, stack) in things.Where(thing => thing.index < slots.Count))
            slots[index].Set(stack);
        foreach (var (_, stack) in things.Where(thing => thing.index >= slots.Count))
        {
            if (stack.count - slots.AddStack(refs, stack) is var left and > 0)
                yield return stack.WithCount(left);
        }

        foreach (var (_, stack) in parts)
        {
            var left = stack.count;
            for (var i = 0; i < building.collectionComp?.slots.Count; i++)
            {
                var (slot, wanted) = (building.collectionComp.slots[i], building.GetCollectionRecipe()!.stacks[i]);
                if (wanted.itemId != stack.itemId || slot.count >= wanted.count)
                    continue;

                var taken = Math.Min(left, wanted.count - slot.count);
                slot.Set(stack.WithCount(slot.count + taken));
                left -= taken;
            }

            if (left > 0)
                yield return stack.WithCount(left);
        }
    }

    private static List<(int index, InventoryStack stack)> TakeOut(InventoryComponent<FieldEntity>? inventory)
    {
        var stacks = (inventory?.slots ?? []).Where(slot => !slot.isEmpty).Select(slot => ((int)slot.index, slot.stack)).ToList();
        foreach (var (index, _) in stacks)
            inventory!.slots[index].Clear();
        return stacks;
    }
}
