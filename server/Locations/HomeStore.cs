namespace Tarvex.Server;

/// <summary>What players have built at home, and clans in their house, with all that lies in it.</summary>
public sealed class HomeStore(Saves saves)
{
    public void Save(Guid owner, FieldSpace space)
    {
        var stream = new VeskWriteStream(4096);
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

    public void Load(Guid owner, FieldSpace space)
    {
        if (saves.Read(SaveKind.Home, owner) is not { } saved)
            return;

        foreach (var building in space.entities.Where(entity => entity.buildingComp is not null).ToList())
            building.Destroy();

        // The ids belong to the old field: here other things may have them.
        var stream = new VeskReadStream(saved);
        while (stream.ReadILEB() != 0)
        {
            var building = space.CreateEntity();
            building.ReadFrom(stream);
            building.EnsurePrefabComponents();
        }
    }
}
