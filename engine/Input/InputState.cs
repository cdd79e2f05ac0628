using System.Numerics;

namespace Vessel.Input;

/// <summary>The keys that we ask for; letters have the number of their character.</summary>
public enum Key
{
    A = 'A', D = 'D', S = 'S', W = 'W',
    Escape = 256, Enter = 257, Backspace = 259,
}

public readonly record struct PointerEvent(int button, bool isDown, Vector2 position);

/// <summary>What the player did since the last frame. Clicks are a list, not a state: a quick one begins and ends between two frames.</summary>
public sealed class InputState
{
    public List<PointerEvent> pointerEvents { get; } = [];
    public List<char> typed { get; } = [];
    public HashSet<Key> held { get; } = [];

    /// <summary>Pressed in this frame, or repeated because it is held.</summary>
    public HashSet<Key> pressed { get; } = [];

    public void Clear()
    {
        pointerEvents.Clear();
        typed.Clear();
        held.Clear();
        pressed.Clear();
    }
}
