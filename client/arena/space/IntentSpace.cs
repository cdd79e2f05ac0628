using Ostrel;

namespace Game;

/// <summary>
/// What the player wants and has not got yet. It has one entity for the whole run: the screen sets a component there, and the system that can
/// fulfil the wish takes it away.
/// </summary>
public sealed partial class IntentSpace : Space<IntentSpace, IntentEntity>
{
    private const uint Capacity = 2;

    public IntentSpace() : base(MaxComponentId, Capacity) => RegisterComponents();

    protected override IntentEntity NewEntity() => new(this);
}

public sealed partial class IntentEntity(IntentSpace space) : Space<IntentSpace, IntentEntity>.Entity(space);
