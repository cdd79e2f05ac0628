using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>
/// Places what layouts arrange, once a frame and only after a change. First all widths, then all heights: a text is as high as its width
/// makes it.
/// </summary>
public static class LayoutPass
{
    internal const int Across = 0;
    internal const int Down = 1;

    private static int _changes;
    private static int _seen = -1;

    /// <summary>Arranges a part of the UI at once, for code that reads its sizes in the same frame.</summary>
    public static void Rebuild(RectTransform rect)
    {
        Arrange(rect.sceneObject, Across);
        Arrange(rect.sceneObject, Down);
    }

    internal static void MarkChanged() => _changes++;

    /// <summary>Lets the canvases follow the screen.</summary>
    internal static void FitCanvases()
    {
        foreach (var canvas in UiWorld.canvases)
            canvas.Fit();
    }

    internal static void Run()
    {
        FitCanvases();
        if (_seen == _changes)
            return;

        foreach (var canvas in UiWorld.canvases)
        {
            if (canvas.isOutermost)
                Rebuild(canvas.rect);
        }

        // What the pass itself has changed is in order already.
        _seen = _changes;
    }

    /// <summary>How long an object wants to be along an axis.</summary>
    /// <param name="isGrowing">It takes what is left over, so its present length is no wish.</param>
    internal static float Measure(SceneObject thing, int axis, bool isGrowing = false)
    {
        var rect = thing.rect;
        var (least, preferred) = thing.Get<LayoutElement>()?.WishOf(axis) ?? (LayoutElement.None, LayoutElement.None);
        if (preferred >= 0)
            return MathF.Max(least, preferred);

        var content = thing.Get<LayoutGroup>() is { isEnabled: true } group ? group.Measure(axis)
            : rect.graphic is TextLabel label ? label.Measure(axis)
            : isGrowing || least >= 0 ? 0
            : rect.size[axis];
        return MathF.Max(least, content);
    }

    private static void Arrange(SceneObject thing, int axis)
    {
        if (thing.transform.rect is { } rect)
        {
            if (thing.Get<SizeFitter>() is { isActiveAndEnabled: true } fitter && fitter.Fits(axis))
                rect.SetLength(axis, Measure(thing, axis));
            if (thing.Get<LayoutGroup>() is { isActiveAndEnabled: true } group)
                group.Arrange(axis);
        }

        foreach (var child in thing.children)
        {
            if (child.isActive)
                Arrange(child, axis);
        }
    }
}
