using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

public enum GrenadeButtonStatus
{
    Close = 0,
    Aim = 1,

    /// <summary>Released: the grenade is to be thrown.</summary>
    Ready = 2,
}

/// <summary>Becomes a stick under the finger: drag to aim, let go to throw, or do so over the cross or in the middle to keep the grenade.</summary>
public sealed class GrenadeButtonPresenter(
    ArenaWorld arenaWorld, ITarvexInventorySlot slot, ITickChangingObserver observer, IVibrator vibrator, IReactiveNodeSystem queue, IMultitouch mt)
    : HudButtonPresenter(queue, mt), IExecuteSystem
{
    private const float StickRange = 96;
    private const float Near = 0.00001f;

    // A mere click must not throw the grenade at the player's own feet.
    private const float LeastPull = 0.1f;

    private double _pressedTime;
    private double _releasedTime;

    public string countLabel { get; private set; } = "";
    public string iconName { get; private set; } = "";
    public bool isIconVisible { get; private set; }
    public GrenadeButtonStatus status { get; private set; }

    /// <summary>Where the knob is, from the middle of the button.</summary>
    public Vector2 dpadPosition { get; private set; }

    /// <summary>Where to, on the screen, and how far: 1 at most.</summary>
    public Vector2 intent { get; private set; }

    public bool isDpadVisible => _isPressed && !arenaWorld.field.IsPeaceful();
    public bool isBtnVisible => !isDpadVisible;

    /// <summary>For how long the player has aimed, in seconds, or did so the last time.</summary>
    public double aimTime => (_isPressed ? Time.time : _releasedTime) - _pressedTime;

    public override void OnPointerDown()
    {
        if (!isEnabled)
            return;

        vibrator.TryVibrate(Vibrator.Type.GrenadeDpad);
        (status, _pressedTime) = (GrenadeButtonStatus.Aim, Time.time);
        (dpadPosition, intent) = (Vector2.Zero, Vector2.Zero);
        base.OnPointerDown();
    }

    /// <param name="point">From the middle of the button, not from where the finger came down.</param>
    /// <param name="isClosing">The finger is over the cross.</param>
    public void OnDrag(Vector2 point, bool isClosing)
    {
        if (!isEnabled || !_isPressed)
            return;

        status = isClosing ? GrenadeButtonStatus.Close : GrenadeButtonStatus.Aim;
        var length = point.Length();
        intent = !isClosing && length > Near ? point / length * MathF.Min(length, StickRange) / StickRange : Vector2.Zero;
        if (!isClosing)
            dpadPosition = intent * StickRange;
        SetDirty();
    }

    public void OnPointerUp(bool isClosing)
    {
        if (_isPressed)
            _releasedTime = Time.time;
        status = isClosing || intent.Length() < LeastPull ? GrenadeButtonStatus.Close : GrenadeButtonStatus.Ready;
        OnPointerUp();
    }

    public void Execute()
    {
        var canThrow = !slot.isEmpty && arenaWorld.myAgent.GetActivity() != ActivityType.ThrowGrenade;
        if (canThrow == isEnabled)
            return;

        isEnabled.Set(canThrow);
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(slot, SetDirty);
    }

    protected override void Reset()
    {
        status = GrenadeButtonStatus.Close;
        base.Reset();
    }

    protected override void Validate()
    {
        base.Validate();
        var info = slot.GetItemInfo();
        isIconVisible = info is not null;
        iconName = info?.GetIconName() ?? "";
        countLabel = info is null ? "" : slot.stack.count.ToPooledString();
    }
}
