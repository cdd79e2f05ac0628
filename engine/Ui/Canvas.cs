/*
 * Draws one canvas's part of the scene into the quad list and finds which object lies topmost
 * under a point. Both jobs first climb the ancestors, because enabled masks and groups up there
 * still count for a nested canvas, then walk down through the active children. Each walk stops at
 * another enabled canvas, which is drawn and searched by its own calls. The search goes through
 * children in the reverse of the drawing order, so the two must change together.
 */
using System.Numerics;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>
/// Shows all graphics below it. The topmost canvas of a tree fills the screen; one within another keeps its rectangle and only sorts
/// itself anew.
/// </summary>
public sealed class Canvas : Component
{
    public RectTransform rect => sceneObject.rect;

    /// <summary>Higher ones are drawn later and touched first.</summary>
    public int order { get; set; }

    /// <summary>Of equal orders, the nearer canvas is drawn later. Nothing gets smaller with the distance.</summary>
    public float planeDistance { get; set; } = 100;

    /// <summary>No other canvas lies above it.</summary>
    internal bool isOutermost => transform.parent?.sceneObject.GetAbove<Canvas>() is null;

    internal override void OnAttached() => rect.canvas = this;

    protected override void OnEnabled() => UiWorld.Add(this);

    protected override void OnDisabled() => UiWorld.Remove(this);

    /// <summary>Follows the screen's size.</summary>
    internal void Fit()
    {
        if (!isOutermost)
            return;

        rect.anchor = new Vector2(0.5f);
        rect.size = Screen.uiSize;
        transform.position = new Vector3(0, 0, planeDistance);
    }

    /// <summary>
    /// Masks are tested all the way up, but groups only as far as the first that ignores its
    /// parents. One group that lets touches through makes the start value false.
    /// </summary>
    internal SceneObject? FindTop(Vector2 point)
    {
        var isCaught = true;
        var isDecided = false;
        for (var above = transform.parent; above is not null; above = above.parent)
        {
            if (above.rect is not { } around)
                continue;
            if (around.mask is { isActiveAndEnabled: true } mask && !mask.Contains(point))
                return null;
            if (isDecided || around.group is not { isActiveAndEnabled: true } group)
                continue;

            isCaught &= group.catchesTouches;
            isDecided = group.ignoresParents;
        }

        return FindTop(sceneObject, point, isCaught);
    }

    /// <summary>
    /// The masks' order does not matter, since each clip is intersected with the one before.
    /// </summary>
    internal void Draw(QuadList quads)
    {
        var alpha = 1f;
        var clips = 0;
        for (var above = transform.parent; above is not null; above = above.parent)
        {
            if (above.rect?.mask is { isActiveAndEnabled: true } mask)
            {
                mask.Push(quads);
                clips++;
            }
        }

        // A loop of its own, as a group that ignores its parents ends the fading but not the
        // clipping. Two groups of 0.5 give 0.25.
        for (var above = transform.parent; above is not null; above = above.parent)
        {
            if (above.rect?.group is not { isActiveAndEnabled: true } group)
                continue;

            alpha *= group.alpha;
            if (group.ignoresParents)
                break;
        }

        Draw(sceneObject, quads, alpha);
        for (; clips > 0; clips--)
            quads.PopClip();
    }

    /// <param name="isCaught">False below a group that lets touches through.</param>
    private SceneObject? FindTop(SceneObject thing, Vector2 point, bool isCaught)
    {
        var rect = thing.transform.rect;
        // A disabled canvas does not stop the walk; its content belongs to this one.
        if (rect?.canvas is { isActiveAndEnabled: true } other && other != this)
            return null;

        if (rect?.group is { isActiveAndEnabled: true } group)
            isCaught = group.catchesTouches && (isCaught || group.ignoresParents);

        // The mask hides only the children; the object's own graphic is still tested below.
        if (rect?.mask is not { isActiveAndEnabled: true } mask || mask.Contains(point))
        {
            // The last child is drawn last and so lies on top. The search goes on even when
            // isCaught is false, because a deeper group may ignore its parents and catch again.
            for (var i = thing.children.count - 1; i >= 0; i--)
            {
                if (thing.children[i].isActive && FindTop(thing.children[i], point, isCaught) is { } found)
                    return found;
            }
        }

        return isCaught && rect?.graphic is { isTouchable: true, isActiveAndEnabled: true } && rect.IsUnder(point) ? thing : null;
    }

    private void Draw(SceneObject thing, QuadList quads, float alpha)
    {
        var rect = thing.transform.rect;
        if (rect?.canvas is { isActiveAndEnabled: true } other && other != this)
            return;

        if (rect?.group is { isActiveAndEnabled: true } group)
            alpha = group.ignoresParents ? group.alpha : alpha * group.alpha;
        if (alpha <= 0)
            return;

        // Comes before the mask is pushed, so an object's own mask does not cut its graphic.
        if (rect?.graphic is { isActiveAndEnabled: true } graphic)
            graphic.Show(quads, alpha);

        var mask = rect?.mask is { isActiveAndEnabled: true } found ? found : null;
        mask?.Push(quads);
        foreach (var child in thing.children)
        {
            if (child.isActive)
                Draw(child, quads, alpha);
        }

        if (mask is not null)
            quads.PopClip();
    }
}
