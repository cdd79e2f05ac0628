using System.Numerics;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Names the part that turns with the entity, where that is not all of it.</summary>
public sealed class RotationRootLink : Component
{
    public Transform root = null!;
}

/// <summary>Says where the tutorial puts its mark.</summary>
public sealed class TutorMarkLink : Component
{
    public Transform anchor = null!;
}

/// <summary>The frame around something that a hand would take: its middle and half of its size, on the ground.</summary>
public sealed class SelectorBounds : Component
{
    public Vector2 offset;
    public Vector2 extent = new(0.5f);
}

public sealed class ArenaInteractionSelectorView : Component
{
    public SpriteRenderer spriteRenderer = null!;
}
