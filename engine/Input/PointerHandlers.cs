namespace Vessel.Input;

// Each event goes to the nearest object that handles its kind, from the topmost graphic under the pointer upwards in the scene.

public interface IPointerDown
{
    void OnPointerDown(Pointer pointer);
}

/// <summary>Follows each press. It comes early when a drag begins that belongs to another object.</summary>
public interface IPointerUp
{
    void OnPointerUp(Pointer pointer);
}

/// <summary>
/// Pressed and released on the same object, and not dragged in between. Comes after the up. For a moment, another click at the same place counts
/// only for what got the first.
/// </summary>
public interface IPointerClick
{
    /// <summary>What a click is about. The row of a list shows one thing after the other: there it is the thing, not the row.</summary>
    object subject => this;

    void OnPointerClick(Pointer pointer);
}

/// <summary>Unlike the others, this reaches all objects above the graphic.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(Pointer pointer);
}

public interface IPointerExit
{
    void OnPointerExit(Pointer pointer);
}

public interface IDrag
{
    /// <summary>The pointer went down where a drag may begin.</summary>
    void OnTouched(Pointer pointer)
    {
    }

    void OnBeginDrag(Pointer pointer)
    {
    }

    void OnDrag(Pointer pointer);

    void OnEndDrag(Pointer pointer)
    {
    }
}

/// <summary>Something was released over it; whoever was dragged hears of the end afterwards.</summary>
public interface IDrop
{
    void OnDrop(Pointer pointer);
}

public interface IWheel
{
    void OnWheel(Pointer pointer);
}

/// <summary>Can be chosen for the keyboard: by a press, or by <see cref="Controls.Select"/>.</summary>
public interface IKeyboardTarget
{
    /// <summary>Whether a press here leaves the keyboard to whatever has it.</summary>
    bool leavesKeyboard => false;

    void OnSelected(bool isSelected);
}

/// <summary>The enter key, on what is chosen.</summary>
public interface ISubmit
{
    void OnSubmit();
}
