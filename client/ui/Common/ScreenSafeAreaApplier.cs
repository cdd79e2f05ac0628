/*
 * Moves the edges of a panel away from the covered margins of the screen, when its object is
 * enabled and whenever ApplySafeArea is called. The Extent of each side decides how much of its
 * margin counts. Apply turns the results into shares of the screen, then into lengths within the
 * parent, and gives the panel one or the other, depending on the method. A changed Extent, method
 * or panel shows only after the next call.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Keeps a panel within the part of the screen that nothing covers.</summary>
public sealed class ScreenSafeAreaApplier : Component
{
    public enum Method
    {
        Anchor = 0,
        Offset = 1,
    }

    public Extent left { get; init; } = new();
    public Extent right { get; init; } = new();
    public Extent top { get; init; } = new();
    public Extent bottom { get; init; } = new();
    public Method method { get; set; }
    public RectTransform? panel { get; set; }

    public Vector2 anchorMin { get; private set; }
    public Vector2 anchorMax { get; private set; }
    public Vector2 offsetMin { get; private set; }
    public Vector2 offsetMax { get; private set; }

    public void ApplySafeArea() => Apply(Screen.size, Screen.safeArea);

    public void Apply(Vector2 screen, Rect safeArea)
    {
        if (panel is null || !sceneObject.isActiveInHierarchy)
            return;

        // The safe area is measured from the top but anchors from the bottom, so Y is turned
        // round. With 100 of 2000 pixels covered at the left, extend on and extendPercent 0.5,
        // anchorMin.X is 50 / 2000 = 0.025.
        anchorMin = new Vector2(left.Of(safeArea.x), bottom.Of(screen.Y - safeArea.bottom)) / screen;
        anchorMax = Vector2.One - new Vector2(right.Of(screen.X - safeArea.right), top.Of(safeArea.y)) / screen;

        // Offsets are lengths within the parent, so the shares are scaled by its size: 0.025 of a
        // width of 1000 is 25. A panel without a parent takes its own size.
        var room = (panel.transform.parent?.sceneObject.rect ?? panel).size;
        (offsetMin, offsetMax) = (anchorMin * room, (anchorMax - Vector2.One) * room);

        var isAnchored = method == Method.Anchor;
        (panel.anchorMin, panel.anchorMax) = isAnchored ? (anchorMin, anchorMax) : (Vector2.Zero, Vector2.One);
        (panel.offsetMin, panel.offsetMax) = isAnchored ? (Vector2.Zero, Vector2.Zero) : (offsetMin, offsetMax);

        // The offsets are worked out for both methods, so this also undoes an anchored margin: 25
        // inwards becomes -25.
        foreach (var over in left.Overshoot())
            over.offsetMin = over.offsetMin with { X = -offsetMin.X };
        foreach (var over in right.Overshoot())
            over.offsetMax = over.offsetMax with { X = -offsetMax.X };
        foreach (var over in bottom.Overshoot())
            over.offsetMin = over.offsetMin with { Y = -offsetMin.Y };
    }

    protected override void OnEnabled() => ApplySafeArea();

    /// <summary>How one side keeps away from what is covered.</summary>
    public sealed class Extent
    {
        public bool extend { get; set; }

        /// <summary>The share of the covered part that counts.</summary>
        public float extendPercent { get; set; } = 1;

        /// <summary>What reaches out to the edge of the screen all the same.</summary>
        public List<RectTransform> overshoot { get; init; } = [];

        internal float Of(float covered) => extend ? covered * extendPercent : 0;

        internal IEnumerable<RectTransform> Overshoot() => extend ? overshoot : [];
    }
}
