using System.Numerics;

namespace Vessel.Input;

public readonly record struct PointerEvent(int button, bool isDown, Vector2 position);

/// <summary>What the player did since the last frame. Clicks are a list, not a state: a quick one begins and ends between two frames.</summary>
public sealed class InputState
{
    public List<PointerEvent> pointerEvents { get; } = [];

    /// <summary>Where the pointer is now, in pixels from the upper left corner.</summary>
    public Vector2 pointer;

    /// <summary>Turns of the wheel, away from the player and to the right.</summary>
    public Vector2 wheel;

    public List<char> typed { get; } = [];
    public HashSet<Key> held { get; } = [];

    /// <summary>Those that went down.</summary>
    public HashSet<Key> pressed { get; } = [];

    /// <summary>Those that were held long enough to count once more.</summary>
    public HashSet<Key> repeated { get; } = [];

    public void Clear()
    {
        wheel = Vector2.Zero;
        pointerEvents.Clear();
        typed.Clear();
        held.Clear();
        pressed.Clear();
        repeated.Clear();
    }
}
