/*
 * Keeps an object's place, turn and size relative to its parent, and works out the world matrix
 * only when somebody reads it. Setters store the local value and mark the object and everything
 * below it as moved. Reading localToWorld rebuilds the marked matrices from the top down to this
 * object and clears their marks. Where there is a rectangle, it decides the position and is
 * resolved before the position or the matrix is used.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Ui;

namespace Vessel.Scene;

/// <summary>Where an object is, relative to the one that it hangs below.</summary>
public sealed class Transform(SceneObject owner)
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _localToWorld;

    // While it is set, it is set for everything below as well.
    private bool _isMoved = true;
    private ChildList? _children;

    public SceneObject sceneObject { get; } = owner;
    public Transform? parent { get; private set; }
    public ChildList children => _children ??= new ChildList(this);

    public Vector3 localPosition
    {
        get
        {
            rect?.Resolve();
            return _localPosition;
        }
        set
        {
            if (rect is null)
                Place(value);
            else
                rect.MoveTo(value);
        }
    }

    public Quaternion localRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value)
                return;

            _localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 localScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value)
                return;

            _localScale = value;
            MarkMoved();
        }
    }

    /// <summary>Pitch, yaw and roll in degrees; the roll is applied first, the yaw last.</summary>
    public Vector3 localEuler
    {
        get => Projection.ToEuler(_localRotation);
        set => localRotation = Projection.Euler(value.X, value.Y, value.Z);
    }

    public Vector3 position
    {
        get => localToWorld.Translation;
        set => localPosition = parent is null ? value : parent.ToLocal(value);
    }

    public Quaternion rotation
    {
        // Concatenate applies its first argument first: the object's own turn, then the parent's.
        // The setter takes the parent's turn off again in that order.
        get => parent is null ? _localRotation : Quaternion.Concatenate(_localRotation, parent.rotation);
        set => localRotation = parent is null ? value : Quaternion.Concatenate(value, Quaternion.Inverse(parent.rotation));
    }

    public Vector3 euler
    {
        get => Projection.ToEuler(rotation);
        set => rotation = Projection.Euler(value.X, value.Y, value.Z);
    }

    public Vector3 right => Vector3.Transform(Vector3.UnitX, rotation);
    public Vector3 up => Vector3.Transform(Vector3.UnitY, rotation);
    public Vector3 forward => Vector3.Transform(Vector3.UnitZ, rotation);

    /// <summary>
    /// The reference leads to the field itself, so a later rebuild shows through it; copy the
    /// matrix to keep a value.
    /// </summary>
    public ref readonly Matrix4x4 localToWorld
    {
        get
        {
            if (_isMoved)
            {
                rect?.Resolve();
                _localToWorld = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
                _localToWorld.Translation = _localPosition;
                // Reading the parent's matrix cleans the parent first, which keeps clean objects
                // from hanging below moved ones. MarkMoved relies on that.
                if (parent is not null)
                    _localToWorld *= parent.localToWorld;
                _isMoved = false;
            }

            return ref _localToWorld;
        }
    }

    /// <summary>Its number among its parent's children.</summary>
    public int siblingIndex
    {
        get => parent?.children.items.IndexOf(sceneObject) ?? 0;
        set
        {
            var index = siblingIndex;
            if (parent is null || index == Math.Clamp(value, 0, parent.children.count - 1))
                return;

            parent.children.items.RemoveAt(index);
            // The count is read again because the removal made it one less: of three children, the
            // first set to int.MaxValue lands at 2, the end.
            parent.children.items.Insert(Math.Clamp(value, 0, parent.children.count), sceneObject);
            LayoutPass.MarkChanged();
        }
    }

    /// <summary>Only objects of the UI have one.</summary>
    internal RectTransform? rect { get; set; }

    /// <param name="keepsWorldPlace">Otherwise it keeps its place relative to the parent, and so moves.</param>
    public void SetParent(Transform? newParent, bool keepsWorldPlace = true)
    {
        if (parent == newParent)
            return;

        // A circle of parents would keep Depth and WorldScale from ever ending.
        for (var above = newParent; above is not null; above = above.parent)
        {
            if (above == this)
                throw new InvalidOperationException($"{sceneObject.name} cannot hang below itself.");
        }

        // Read before the links change, since the same getters would afterwards answer with the
        // new parent's place, turn and scale.
        var (place, turn, size) = keepsWorldPlace ? (position, rotation, WorldScale()) : default;
        var before = parent;
        var hadGroups = CanvasGroup.IsAbove(before);
        before?.children.items.Remove(sceneObject);
        parent = newParent;
        newParent?.children.items.Add(sceneObject);

        // Needed even if the local values stay the same, because the stored matrix still contains
        // the old parent's.
        MarkMoved();
        if (rect is not null)
        {
            rect.MarkStale();
            LayoutPass.MarkChanged();
        }

        if (keepsWorldPlace)
        {
            (position, rotation) = (place, turn);
            // Divided axis by axis: a world size of 6 below a parent of size 2 becomes 3.
            localScale = newParent is null ? size : size / newParent.WorldScale();
        }

        sceneObject.OnParentChanged(before);
        if (hadGroups || CanvasGroup.IsAbove(newParent))
            CanvasGroup.TellBelow(this);
    }

    public void SetLast() => siblingIndex = int.MaxValue;

    /// <summary>Turns it about its own axes, in degrees.</summary>
    public void Rotate(float pitch, float yaw, float roll) =>
        localRotation = Quaternion.Normalize(Quaternion.Concatenate(Projection.Euler(pitch, yaw, roll), _localRotation));

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, localToWorld);

    /// <summary>
    /// A matrix that has no inverse, as with a scale of 0 on one axis, gives zero instead of an
    /// exception.
    /// </summary>
    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(localToWorld, out var toLocal) ? Vector3.Transform(world, toLocal) : Vector3.Zero;

    /// <summary>Less than 0 when it comes before the other one, reading the scene from the top to the bottom.</summary>
    internal int CompareOrder(Transform other)
    {
        var (first, second) = (this, other);
        var (depth, otherDepth) = (Depth(), other.Depth());
        // The deeper one climbs until both are level: from depths 3 and 1, first goes up two steps
        // and second stays.
        for (; depth > otherDepth; depth--)
            first = first.parent!;
        for (var left = otherDepth; left > depth; left--)
            second = second.parent!;
        // They are the same, or one hangs below the other, and then the upper one comes first.
        // Depth is counted anew because the loop has lowered the variable.
        if (first == second)
            return Depth().CompareTo(otherDepth);

        // Both climb in step until they are siblings; at the top of the scene both parents are
        // null, and Loop.roots gives the order.
        while (first.parent != second.parent)
            (first, second) = (first.parent!, second.parent!);
        var siblings = first.parent?.children.items ?? Loop.roots;
        return siblings.IndexOf(first.sceneObject).CompareTo(siblings.IndexOf(second.sceneObject));
    }

    /// <summary>Sets the place without asking the rectangle.</summary>
    internal void Place(Vector3 local)
    {
        if (_localPosition == local)
            return;

        _localPosition = local;
        MarkMoved();
    }

    internal void CopyPlace(Transform other)
    {
        // The rectangle is copied first, because setting localPosition goes through rect.MoveTo
        // where there is one.
        if (other.rect is not null)
            sceneObject.rect.CopyFrom(other.rect);
        (localPosition, localRotation, localScale) = (other.localPosition, other._localRotation, other._localScale);
    }

    internal void MarkMoved()
    {
        // Everything below is marked as well, so several moves between two reads walk the tree
        // only once.
        if (_isMoved)
            return;

        _isMoved = true;
        if (_children is null)
            return;

        foreach (var child in _children)
            child.transform.MarkMoved();
    }

    private int Depth()
    {
        var depth = 0;
        for (var above = parent; above is not null; above = above.parent)
            depth++;
        return depth;
    }

    private Vector3 WorldScale()
    {
        var scale = _localScale;
        for (var above = parent; above is not null; above = above.parent)
            scale *= above._localScale;
        return scale;
    }
}
