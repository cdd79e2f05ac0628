using System.Numerics;
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>A joystick that appears under the finger. All its points are in the coordinates of the area that can be touched.</summary>
public sealed class DpadPresenter : HudButtonPresenter
{
    private const float StickRange = 64;
    private const float Near = 0.00001f;

    private static readonly Vector2 DefaultPosition = new(200);

    private readonly bool _useFixedPosition;
    private readonly QzSignalEmitter _touchedSignal = new(emitOnBind: false);

    /// <param name="useFixedPosition">The joystick stays where it is, and the finger must find it.</param>
    public DpadPresenter(IReactiveNodeSystem queue, IMultitouch mt, bool useFixedPosition = false) : base(queue, mt)
    {
        _useFixedPosition = useFixedPosition;
        ResetPosition();
    }

    public IQzSignal touched => _touchedSignal;

    /// <summary>Where to, on the screen, and how far: 1 at most.</summary>
    public Vector2 intent { get; private set; }

    public Vector2 dpadOuterPosition { get; private set; }

    /// <summary>From the middle of the base.</summary>
    public Vector2 dpadInnerPosition { get; private set; }

    public void OnPointerDown(Vector2 point)
    {
        _touchedSignal.EmitSafe();
        dpadOuterPosition = _useFixedPosition ? DefaultPosition : point;
        intent = Vector2.Zero;
        OnPointerDown();
    }

    public void OnDrag(Vector2 point)
    {
        if (!_isPressed)
            return;

        var way = point - dpadOuterPosition;
        var length = way.Length();
        intent = length > Near ? way / length * MathF.Min(length, StickRange) / StickRange : Vector2.Zero;
        dpadInnerPosition = intent * StickRange;
        SetDirty();
    }

    public override void OnPointerUp()
    {
        ResetPosition();
        base.OnPointerUp();
    }

    private void ResetPosition() => (dpadOuterPosition, dpadInnerPosition, intent) = (DefaultPosition, Vector2.Zero, Vector2.Zero);
}
