using System.Numerics;

namespace TarvexLib;

public enum TouchType
{
    BeginDrag = 0,
    Drag = 1,
    EndDrag = 2,
    Click = 3,
    PointerDown = 4,
}

/// <param name="mousePos">In pixels of the screen.</param>
/// <param name="rectPos">The same point in the coordinates of the controller's rectangle.</param>
public readonly record struct Touch(TouchType type, Vector2 mousePos, Vector2 rectPos);
