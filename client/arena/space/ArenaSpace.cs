using Ostrel;

namespace Game;

/// <summary>What the client adds to the entities of the location's field so that they can be seen, and things that exist here alone.</summary>
public sealed partial class ArenaSpace : Space<ArenaSpace, ArenaEntity>
{
    private const uint Capacity = 2;

    public ArenaSpace(ArenaWorld world) : base(MaxComponentId, Capacity)
    {
        this.world = world;
        RegisterComponents();
    }

    public ArenaWorld world { get; }

    protected override ArenaEntity NewEntity() => new(this);
}

public sealed partial class ArenaEntity(ArenaSpace space) : Space<ArenaSpace, ArenaEntity>.Entity(space);
