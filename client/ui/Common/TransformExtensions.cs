using System.Numerics;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

public static class TransformExtensions
{
    public static void EnsureParent(this Transform transform, Transform parent) => transform.SetParent(parent, keepsWorldPlace: false);

    /// <summary>Destroys them at once.</summary>
    public static void ClearChildren(this Transform root)
    {
        foreach (var child in root.children.ToArray())
            child.DestroyNow();
    }
}

public static class RectTransformExtensions
{
    public static void SetAnchoredPositionX(this RectTransform rect, float x) =>
        rect.anchoredPosition = rect.anchoredPosition with { X = x };

    public static void SetAnchoredPositionY(this RectTransform rect, float y) =>
        rect.anchoredPosition = rect.anchoredPosition with { Y = y };

    /// <summary>Covers a part of the parent's height, from 0 at the bottom to 1.</summary>
    public static void SetVerticalSizeByAnchor(this RectTransform rect, float min, float max) =>
        rect.Cover(new Vector2(0, min), new Vector2(1, max));

    /// <summary>Covers a part of the parent's width, from 0 at the left to 1.</summary>
    public static void SetHorizontalSizeByAnchor(this RectTransform rect, float min, float max) =>
        rect.Cover(new Vector2(min, 0), new Vector2(max, 1));

    private static void Cover(this RectTransform rect, Vector2 min, Vector2 max)
    {
        rect.anchorMin = Vector2.Clamp(min, Vector2.Zero, Vector2.One);
        rect.anchorMax = Vector2.Clamp(max, Vector2.Zero, Vector2.One);
        (rect.anchoredPosition, rect.sizeDelta) = (Vector2.Zero, Vector2.Zero);
    }
}
