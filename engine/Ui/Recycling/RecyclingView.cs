using System.Numerics;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>
/// The content of a scroll view that has objects only for the items near its window, and uses them again and again. Lines may have
/// different heights: each is measured when it shows, until then it counts as high as the template.
/// </summary>
public abstract class RecyclingView<THolder> : LayoutGroup where THolder : ItemHolder, new()
{
    private readonly List<THolder> _shown = [];
    private readonly Stack<THolder> _spare = new();
    private readonly List<float> _heights = [];
    private readonly List<float> _starts = [];
    private ScrollView? _scroll;
    private int _target = ItemHolder.Nothing;

    /// <summary>What all items look like; it must come from a template.</summary>
    public SceneObject itemTemplate { get; set; } = null!;

    public int count { get; private set; }

    /// <summary>The first and the last line that can be seen at least in part; (0, 0) when there is none.</summary>
    public (int first, int last) visibleLines => count == 0 ? (0, 0) : FindLines(extra: 0);

    internal abstract int itemsPerLine { get; }

    private protected RectTransform rect => sceneObject.rect;

    private ScrollView scroll => _scroll ??= sceneObject.GetAbove<ScrollView>()
        ?? throw new InvalidOperationException($"{sceneObject.name} lies in no scroll view.");

    private RectTransform window => scroll.viewport ?? scroll.rect;

    private int lineCount => (count + itemsPerLine - 1) / itemsPerLine;

    /// <summary>All items are new: each holder is bound again.</summary>
    public void ResetItems(int newCount)
    {
        for (var i = _shown.Count - 1; i >= 0; i--)
            Park(i);
        count = newCount;
        _heights.Clear();
        LayoutPass.MarkChanged();
        // At once, or the scroll view would take a list that is scrolled in the same frame for one that ends above its window.
        rect.SetLength(LayoutPass.Down, Measure(LayoutPass.Down));
        ShowLines();
    }

    /// <summary>Brings the item's line to the upper edge at once, as far as the list is long enough.</summary>
    public void ScrollTo(int index)
    {
        scroll.StopMovement();
        _target = index / itemsPerLine;
        LayoutPass.MarkChanged();
        MoveToTarget();
        ShowLines();
    }

    /// <summary>The holder that shows the item now, if it can be seen.</summary>
    public THolder? FindHolder(int index)
    {
        var (first, last) = visibleLines;
        return index / itemsPerLine >= first && index / itemsPerLine <= last ? HolderOf(index) : null;
    }

    internal sealed override float Measure(int axis)
    {
        if (axis == LayoutPass.Across)
            return rect.size.X;

        Place();
        return lineCount == 0 ? padding.Both(axis) : _starts[^1] - spacing + padding.bottom;
    }

    internal sealed override void Arrange(int axis)
    {
        if (axis == LayoutPass.Across)
        {
            foreach (var holder in _shown)
                PlaceAcross(holder);
            return;
        }

        Place();
        var above = Top();
        foreach (var holder in _shown)
        {
            var line = holder.itemIndex / itemsPerLine;
            var height = HeightOf(holder);
            var change = height - _heights[line];
            if (change == 0)
                continue;

            // What lies above the window grows upwards, or the rest would jump.
            if (_starts[line] + _heights[line] <= above)
                rect.anchoredPosition += new Vector2(0, change);
            _heights[line] = height;
        }

        rect.SetLength(axis, Measure(axis));
        foreach (var holder in _shown)
        {
            var line = holder.itemIndex / itemsPerLine;
            holder.root.rect.SetSpan(axis, _starts[line], _heights[line]);
        }

        MoveToTarget();
        _target = ItemHolder.Nothing;
    }

    /// <summary>Shows the item of the holder's index on it.</summary>
    protected abstract void Bind(THolder holder);

    /// <summary>The holder is about to show another item, or none.</summary>
    protected virtual void Recycle(THolder holder)
    {
    }

    protected override void OnUpdate() => ShowLines();

    protected override void OnAwake()
    {
        // It grows downwards from the upper edge of the window.
        (rect.anchorMin, rect.anchorMax) = (rect.anchorMin with { Y = 1 }, rect.anchorMax with { Y = 1 });
        rect.pivot = rect.pivot with { Y = 1 };
    }

    private protected virtual float HeightOf(THolder holder) => LayoutPass.Measure(holder.root, LayoutPass.Down);

    private protected abstract void PlaceAcross(THolder holder);

    private void ShowLines()
    {
        if (count == 0)
            return;

        // One line more on each side, so that it stands ready when the player scrolls on.
        var (firstLine, lastLine) = FindLines(extra: 1);
        var first = firstLine * itemsPerLine;
        var last = Math.Min(count, (lastLine + 1) * itemsPerLine) - 1;
        for (var i = _shown.Count - 1; i >= 0; i--)
        {
            if (_shown[i].itemIndex < first || _shown[i].itemIndex > last)
                Park(i);
        }

        for (var index = first; index <= last; index++)
        {
            if (HolderOf(index) is null)
                Show(index);
        }
    }

    private THolder? HolderOf(int index)
    {
        foreach (var holder in _shown)
        {
            if (holder.itemIndex == index)
                return holder;
        }

        return null;
    }

    private void Show(int index)
    {
        if (!_spare.TryPop(out var holder))
        {
            holder = new THolder { root = itemTemplate.Copy(transform) };
            holder.CollectViews();
        }

        holder.itemIndex = index;
        holder.root.SetActive(true);
        _shown.Add(holder);
        Bind(holder);
        LayoutPass.MarkChanged();
    }

    private void Park(int place)
    {
        var holder = _shown[place];
        _shown.RemoveAt(place);
        Recycle(holder);
        holder.itemIndex = ItemHolder.Nothing;
        holder.root.SetActive(false);
        _spare.Push(holder);
    }

    /// <summary>Finds where each line begins. Thousands of additions cost less than keeping a tree of sums.</summary>
    private void Place()
    {
        var usual = itemTemplate.rect.size.Y;
        while (_heights.Count < lineCount)
            _heights.Add(usual);
        _heights.RemoveRange(lineCount, _heights.Count - lineCount);

        _starts.Clear();
        var start = padding.top;
        foreach (var height in _heights)
        {
            _starts.Add(start);
            start += height + spacing;
        }

        _starts.Add(start);
    }

    private (int first, int last) FindLines(int extra)
    {
        Place();
        var top = Top();
        return (Math.Max(0, LineAt(top) - extra), Math.Min(lineCount - 1, LineAt(top + window.size.Y - 0.01f) + extra));
    }

    private int LineAt(float place)
    {
        var found = _starts.BinarySearch(place);
        return Math.Clamp(found >= 0 ? found : ~found - 1, 0, lineCount - 1);
    }

    /// <summary>How much of the list lies above the window.</summary>
    private float Top()
    {
        var edge = window.transform.ToWorld(new Vector3(window.UpperLeft(), 0));
        return rect.UpperLeft().Y - rect.ToLocal(edge.AsVector2()).Y;
    }

    private void MoveToTarget()
    {
        if (_target < 0 || _target >= lineCount)
            return;

        Place();
        var room = MathF.Max(0, Measure(LayoutPass.Down) - window.size.Y);
        rect.anchoredPosition += new Vector2(0, MathF.Min(_starts[_target] - padding.top, room) - Top());
    }
}
