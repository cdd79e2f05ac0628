using System.Numerics;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>
/// The rectangle of an object of the UI, with y upwards. Its anchors are points of the parent's rectangle from (0, 0) at the lower left
/// to (1, 1) at the upper right. Where they lie apart, the rectangle grows with its parent.
/// </summary>
public sealed class RectTransform : Component
{
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100);

    // These follow from the values above and the parent. While stale, so is everything below.
    private bool _isStale = true;
    private Vector2 _size;
    private Vector2 _reference;
    private float _depth;

    // What else lies on the object, so that drawing need not search for it.
    internal Canvas? canvas;
    internal CanvasGroup? group;
    internal ClipMask? mask;
    internal Graphic? graphic;

    public Vector2 anchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value);
    }

    public Vector2 anchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value);
    }

    /// <summary>The point of the rectangle that it is placed by, turned and scaled about; from (0, 0) to (1, 1) as well.</summary>
    public Vector2 pivot
    {
        get => _pivot;
        set => Change(ref _pivot, value);
    }

    /// <summary>Puts both anchors and the pivot at one point: the rectangle then keeps its size and its distance to that corner.</summary>
    public Vector2 anchor
    {
        set => (anchorMin, anchorMax, pivot) = (value, value, value);
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 anchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition == value)
                return;

            _anchoredPosition = value;
            if (!_isStale)
                transform.Place(new Vector3(_reference + value, _depth));
        }
    }

    /// <summary>How much larger than the distance of its anchors it is.</summary>
    public Vector2 sizeDelta
    {
        get => _sizeDelta;
        set => Change(ref _sizeDelta, value);
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 offsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set
        {
            var change = value - offsetMin;
            sizeDelta -= change;
            anchoredPosition += change * (Vector2.One - _pivot);
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 offsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var change = value - offsetMax;
            sizeDelta += change;
            anchoredPosition += change * _pivot;
        }
    }

    /// <summary>The real size. Setting it keeps the anchors.</summary>
    public Vector2 size
    {
        get
        {
            Resolve();
            return _size;
        }
        set => sizeDelta = value - (_anchorMax - _anchorMin) * ParentSize();
    }

    /// <summary>The lower left corner in its own coordinates, whose origin is the pivot.</summary>
    public Vector2 localMin => -size * _pivot;

    /// <summary>Lets it cover its parent, but for a margin.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        (offsetMin, offsetMax) = (new Vector2(left, bottom), -new Vector2(right, top));
    }

    /// <summary>Whether a point of the UI's world lies in it.</summary>
    public bool IsUnder(Vector2 world)
    {
        var share = (ToLocal(world) - localMin) / size;
        return share is { X: >= 0 and < 1, Y: >= 0 and < 1 };
    }

    /// <summary>A point of the UI's world in its own coordinates, as the viewer sees it: a turned rectangle is hit where it shows.</summary>
    public Vector2 ToLocal(Vector2 world)
    {
        ref readonly var matrix = ref transform.localToWorld;
        var offset = world - new Vector2(matrix.M41, matrix.M42);
        var determinant = matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21;
        return new Vector2(offset.X * matrix.M22 - offset.Y * matrix.M21, offset.Y * matrix.M11 - offset.X * matrix.M12) / determinant;
    }

    internal Vector2 UpperLeft() => new Vector2(-_pivot.X, 1 - _pivot.Y) * size;

    internal override void OnAttached()
    {
        var place = transform.localPosition;
        transform.rect = this;
        _isStale = false;
        MarkStale();
        if (place != Vector3.Zero)
            MoveTo(place);
    }

    internal void MoveTo(Vector3 local)
    {
        Resolve();
        _depth = local.Z;
        _anchoredPosition = new Vector2(local.X, local.Y) - _reference;
        transform.Place(local);
    }

    /// <summary>Changes one side and keeps the pivot in its place.</summary>
    internal void SetLength(int axis, float length)
    {
        var changed = size;
        if (changed[axis] == length)
            return;

        changed[axis] = length;
        size = changed;
    }

    /// <summary>Places one side within the parent, counted from its left or upper edge.</summary>
    internal void SetSpan(int axis, float start, float length)
    {
        SetLength(axis, length);
        if (transform.parent?.rect is not { } parent)
            return;

        var local = transform.localPosition;
        local[axis] = axis == LayoutPass.Across
            ? parent.localMin.X + start + length * _pivot.X
            : parent.localMin.Y + parent.size.Y - start - length * (1 - _pivot.Y);
        MoveTo(local);
    }

    internal void CopyFrom(RectTransform other)
    {
        (anchorMin, anchorMax, pivot) = (other._anchorMin, other._anchorMax, other._pivot);
        (sizeDelta, anchoredPosition, _depth) = (other._sizeDelta, other._anchoredPosition, other._depth);
    }

    internal void MarkStale()
    {
        if (_isStale || sceneObject is null)
            return;

        _isStale = true;
        transform.MarkMoved();
        foreach (var child in transform.children)
            child.transform.rect?.MarkStale();
    }

    internal void Resolve()
    {
        if (!_isStale)
            return;

        var parent = transform.parent?.rect;
        var parentSize = ParentSize();
        _isStale = false;
        _size = (_anchorMax - _anchorMin) * parentSize + _sizeDelta;
        _reference = (_anchorMin + (_anchorMax - _anchorMin) * _pivot - (parent?._pivot ?? Vector2.Zero)) * parentSize;
        transform.Place(new Vector3(_reference + _anchoredPosition, _depth));
    }

    private Vector2 ParentSize() => sceneObject is null ? Vector2.Zero : transform.parent?.rect?.size ?? Vector2.Zero;

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;

        field = value;
        MarkStale();
        LayoutPass.MarkChanged();
    }
}
