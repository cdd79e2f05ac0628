using System.Numerics;
using Vessel.Input;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Moves something large behind a window. It runs on after a throw and springs back at its ends.</summary>
public sealed class ScrollView : Widget, IDrag, IWheel
{
    // The share of the speed that is left after a second.
    private const float Slide = 0.135f;
    private const float SpringTime = 0.1f;
    private const float WheelStep = 120;
    private const float Slow = 1;

    private Vector2 _seen = new(float.NaN);
    private Vector2 _seenSize;
    private Vector2 _dragPlace;
    private Vector2 _dragStart;
    private Vector2 _lastPlace;
    private bool _isDragged;
    private Scrollbar? _horizontalBar;
    private Scrollbar? _verticalBar;

    /// <summary>Tells the normalised position whenever the content moves or grows.</summary>
    public VesselEvent<Vector2> onChanged { get; } = new();

    /// <summary>What moves. Its parent is the viewport.</summary>
    public RectTransform content { get; set; } = null!;

    /// <summary>The window; without one, the view's own rectangle.</summary>
    public RectTransform? viewport { get; set; }
    public bool isHorizontal { get; set; }
    public bool isVertical { get; set; } = true;

    /// <summary>Units a second.</summary>
    public Vector2 velocity { get; set; }

    public Scrollbar? horizontalBar
    {
        get => _horizontalBar;
        set => Connect(ref _horizontalBar, value, MoveAcross);
    }

    public Scrollbar? verticalBar
    {
        get => _verticalBar;
        set => Connect(ref _verticalBar, value, MoveDown);
    }

    /// <summary>From (0, 0) at the lower left end to (1, 1) at the upper right one.</summary>
    public Vector2 normalizedPosition
    {
        get
        {
            var hidden = Hidden();
            var (min, _) = Ends();
            var place = window.localMin - min;
            return new Vector2(hidden.X > 0 ? place.X / hidden.X : 0, hidden.Y > 0 ? place.Y / hidden.Y : 1);
        }
        set
        {
            var hidden = Hidden();
            var (min, _) = Ends();
            var move = window.localMin - value * hidden - min;
            content.anchoredPosition += new Vector2(hidden.X > 0 ? move.X : 0, hidden.Y > 0 ? move.Y : 0);
        }
    }

    private RectTransform window => viewport ?? rect;

    public void StopMovement() => velocity = Vector2.Zero;

    /// <summary>Moves the content after it has grown, so that the player goes on seeing the same part of it. This is no movement to a drag or a throw.</summary>
    public void Shift(Vector2 way)
    {
        content.anchoredPosition += way;
        _dragStart += way;
        _lastPlace += way;
    }

    public void OnTouched(Pointer pointer) => StopMovement();

    public void OnBeginDrag(Pointer pointer)
    {
        if (!canUse)
            return;

        _isDragged = true;
        _dragPlace = PlaceOf(pointer.pressPosition);
        _dragStart = _lastPlace = content.anchoredPosition;
    }

    public void OnDrag(Pointer pointer)
    {
        if (!_isDragged)
            return;

        var way = OnlyMoving(PlaceOf(pointer.position) - _dragPlace);
        content.anchoredPosition = _dragStart + way;
        var beyond = Beyond();
        content.anchoredPosition += new Vector2(Resist(beyond.X, window.size.X), Resist(beyond.Y, window.size.Y));
    }

    public void OnEndDrag(Pointer pointer) => _isDragged = false;

    public void OnWheel(Pointer pointer)
    {
        if (!canUse)
            return;

        StopMovement();
        // A mouse with one wheel moves whatever can move.
        var turn = isVertical ? pointer.wheel : new Vector2(pointer.wheel.X + pointer.wheel.Y, 0);
        content.anchoredPosition -= OnlyMoving(turn * new Vector2(-WheelStep, WheelStep));
        content.anchoredPosition += Beyond();
    }

    protected override void OnDisabled()
    {
        _isDragged = false;
        StopMovement();
    }

    protected override void OnLateUpdate()
    {
        if (content is null)
            return;

        var seconds = Time.unscaledDeltaTime;
        if (_isDragged && seconds > 0)
        {
            var speed = (content.anchoredPosition - _lastPlace) / seconds;
            velocity = Vector2.Lerp(velocity, speed, MathF.Min(1, seconds * 10));
        }
        else
        {
            Run(seconds);
        }

        _lastPlace = content.anchoredPosition;
        TellChange();
    }

    private void Run(float seconds)
    {
        var beyond = Beyond();
        if (velocity == Vector2.Zero && beyond == Vector2.Zero)
            return;

        var place = content.anchoredPosition;
        for (var axis = 0; axis < 2; axis++)
        {
            var speed = velocity[axis];
            if (beyond[axis] != 0)
            {
                place[axis] = Smoothing.Damp(place[axis], place[axis] + beyond[axis], ref speed, SpringTime, seconds);
                if (MathF.Abs(beyond[axis]) < 0.1f)
                    (place[axis], speed) = (content.anchoredPosition[axis] + beyond[axis], 0);
            }
            else
            {
                speed *= MathF.Pow(Slide, seconds);
                speed = MathF.Abs(speed) < Slow ? 0 : speed;
                place[axis] += speed * seconds;
            }

            SetAxis(axis, speed);
        }

        content.anchoredPosition = place;

        void SetAxis(int axis, float speed) => velocity = axis == 0 ? velocity with { X = speed } : velocity with { Y = speed };
    }

    private void TellChange()
    {
        if (_seen == content.anchoredPosition && _seenSize == content.size)
            return;

        (_seen, _seenSize) = (content.anchoredPosition, content.size);
        var place = normalizedPosition;
        ShowOn(_horizontalBar, LayoutPass.Across, place.X);
        ShowOn(_verticalBar, LayoutPass.Down, place.Y);
        onChanged.Invoke(place);
    }

    private void ShowOn(Scrollbar? bar, int axis, float place)
    {
        if (bar is null)
            return;

        bar.size = content.size[axis] > 0 ? window.size[axis] / content.size[axis] : 1;
        bar.SetSilently(place);
    }

    /// <summary>The corners of the content as the window sees them.</summary>
    private (Vector2 min, Vector2 max) Ends()
    {
        var place = content.transform.localPosition.AsVector2();
        return (place + content.localMin, place + content.localMin + content.size);
    }

    private Vector2 Hidden() => Vector2.Max(Vector2.Zero, content.size - window.size);

    /// <summary>How far it must move for its ends to lie within the window again. Something small stays at the upper left.</summary>
    private Vector2 Beyond()
    {
        var (min, max) = Ends();
        var (left, bottom) = (window.localMin.X, window.localMin.Y);
        var (right, top) = (left + window.size.X, bottom + window.size.Y);
        var across = min.X > left || max.X - min.X < right - left ? left - min.X : MathF.Max(0, right - max.X);
        var down = max.Y < top || max.Y - min.Y < top - bottom ? top - max.Y : MathF.Min(0, bottom - min.Y);
        return OnlyMoving(new Vector2(across, down));
    }

    /// <summary>Pulled beyond its end, it follows less and less, and never by more than the window's size.</summary>
    private static float Resist(float back, float room)
    {
        var pulled = MathF.Abs(back);
        return pulled == 0 || room <= 0 ? 0 : MathF.Sign(back) * (pulled - (1 - 1 / (pulled * 0.55f / room + 1)) * room);
    }

    private Vector2 OnlyMoving(Vector2 way) => new(isHorizontal ? way.X : 0, isVertical ? way.Y : 0);

    private Vector2 PlaceOf(Vector2 pixel) => window.ToLocal(Screen.ToUi(pixel).AsVector2());

    private void MoveAcross(float place) => normalizedPosition = normalizedPosition with { X = place };

    private void MoveDown(float place) => normalizedPosition = normalizedPosition with { Y = place };

    private static void Connect(ref Scrollbar? field, Scrollbar? bar, Action<float> move)
    {
        field?.onChanged.Remove(move);
        field = bar;
        bar?.onChanged.Add(move);
    }
}
