/*
 * Turns the root by the pointer's horizontal movement while it is held. The last turn is kept as
 * the spin, which goes on after release and dies down in OnUpdate. Once it is slow enough, the
 * root eases back to its unrotated state.
 */
using System.Numerics;
using Vessel.Input;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Lets the player turn a figure. After a throw it spins on, and at last it looks ahead again.</summary>
public sealed class HeroRotation : Component, IPointerDown, IPointerUp
{
    private const float Slowdown = 2;

    // Degrees per frame.
    private const float SlowestSpin = 1;

    private float _prevX;
    private float _spin;
    private bool _isDrag;

    public Transform? root { get; set; }

    /// <summary>Degrees per pixel.</summary>
    public float speed { get; set; } = 0.5f;

    public void OnPointerDown(Pointer pointer) => (_isDrag, _prevX) = (true, pointer.position.X);

    public void OnPointerUp(Pointer pointer) => _isDrag = false;

    protected override void OnEnabled() => Reset();

    protected override void OnDisabled() => Reset();

    protected override void OnUpdate()
    {
        if (root is null)
            return;

        if (_isDrag)
        {
            var x = Controls.pointer.position.X;
            // Ten pixels to the left give 5 degrees at the default speed. A pointer at rest gives
            // 0, so holding still before release throws nothing.
            _spin = (_prevX - x) * speed;
            _prevX = x;
            root.Rotate(0, _spin, 0);
            return;
        }

        // A frame of 0.1 seconds takes away a fifth of the spin. The clamp keeps a very long frame
        // from reversing it.
        _spin -= _spin * Math.Clamp(Slowdown * Time.deltaTime, 0, 1);
        if (MathF.Abs(_spin) > SlowestSpin)
            root.Rotate(0, _spin, 0);
        else
            root.localRotation = Quaternion.Lerp(root.localRotation, Quaternion.Identity, Math.Clamp(Time.deltaTime, 0, 1));
    }

    private void Reset()
    {
        (_isDrag, _spin) = (false, 0);
        root?.localRotation = Quaternion.Identity;
    }
}
