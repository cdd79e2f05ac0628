/*
 * Keeps a flag and the scale of the object in step: the pointer entering sets both, its leaving
 * undoes them.
 */
using System.Numerics;
using Vessel.Input;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Grows while something is dragged over it.</summary>
public sealed class DragCloseButton : Component, IPointerEnter, IPointerExit
{
    private static readonly Vector3 DisabledScale = Vector3.One;
    private static readonly Vector3 EnabledScale = new(1.5f);

    public bool isPressed { get; private set; }

    public void OnPointerEnter(Pointer pointer) => Set(true);
    public void OnPointerExit(Pointer pointer) => Set(false);

    /// <summary>
    /// Resetting at both ends keeps a button that vanished under the pointer from coming back
    /// enlarged and pressed.
    /// </summary>
    protected override void OnEnabled() => Set(false);
    protected override void OnDisabled() => Set(false);

    private void Set(bool isPressed)
    {
        this.isPressed = isPressed;
        transform.localScale = isPressed ? EnabledScale : DisabledScale;
    }
}
