using Vessel.Scene;

namespace Vessel.Input;

/// <summary>Keys, the pointer, and what is chosen for typing.</summary>
public static class Controls
{
    /// <summary>Filled by the window before each frame.</summary>
    public static InputState input { get; set; } = new();

    public static Pointer pointer { get; } = new();

    /// <summary>Whether several fingers count at once. A mouse is always alone.</summary>
    public static bool isMultitouch { get; set; } = true;

    /// <summary>What the keyboard belongs to.</summary>
    public static SceneObject? selected { get; private set; }

    /// <summary>While the player types, keys are letters and steer nothing.</summary>
    internal static bool isTyping { get; set; }

    public static bool IsHeld(Key key) => !isTyping && input.held.Contains(key);

    /// <summary>Whether it went down in this frame.</summary>
    public static bool IsPressed(Key key) => !isTyping && input.pressed.Contains(key);

    /// <summary>
    /// For a click whose effect shows only now. Unless another click came since, the time in which a second one may belong to it begins anew.
    /// </summary>
    /// <param name="subject">What it was about.</param>
    public static void EndClick(object subject) => PointerRouter.EndClick(subject);

    public static void Select(SceneObject? thing)
    {
        if (selected == thing)
            return;

        var before = selected;
        selected = thing;
        if (before is not null)
            PointerRouter.Tell<IKeyboardTarget>(before, static (handler, _) => handler.OnSelected(false));
        if (thing is not null && selected == thing)
            PointerRouter.Tell<IKeyboardTarget>(thing, static (handler, _) => handler.OnSelected(true));
    }
}
