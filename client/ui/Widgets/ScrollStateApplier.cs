/*
 * Compares the content with its window in each update and switches scrolling on or off
 * accordingly. The bar is adjusted then, and also whenever the scroll view reports a change while
 * this component is enabled.
 */
using System.Numerics;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Keeps a scroll view still, and its bar away, while everything fits into it.</summary>
public sealed class ScrollStateApplier : Component
{
    private const float MinBarSize = 0.15f;

    public required ScrollView scroll { get; init; }

    private bool isScrollable
    {
        get
        {
            var (content, window) = (scroll.content.size, (scroll.viewport ?? scroll.rect).size);
            // Equal sizes count as fitting: 600 in 600 stays still.
            return scroll.isHorizontal ? content.X > window.X : content.Y > window.Y;
        }
    }

    protected override void OnEnabled()
    {
        scroll.content.anchoredPosition = scroll.content.anchoredPosition with { X = 0 };
        scroll.onChanged.Add(UpdateBar);
    }

    protected override void OnDisabled() => scroll.onChanged.Remove(UpdateBar);

    protected override void OnUpdate()
    {
        // Read before it is overwritten, so the position is reset only in the update that turns
        // scrolling off.
        var wasEnabled = scroll.isEnabled;
        scroll.isEnabled = isScrollable;
        UpdateBar(default);

        // It would stay where it was scrolled to.
        if (wasEnabled && !scroll.isEnabled)
            scroll.content.anchoredPosition = Vector2.Zero;
    }

    private void UpdateBar(Vector2 position)
    {
        if ((scroll.isHorizontal ? scroll.horizontalBar : scroll.verticalBar) is not { } bar)
            return;

        bar.isEnabled = true;
        // Only the handle's object is hidden; the bar itself stays enabled.
        bar.handle?.sceneObject.SetActive(isScrollable);
        if (bar.size < MinBarSize)
            bar.size = MinBarSize;
    }
}
