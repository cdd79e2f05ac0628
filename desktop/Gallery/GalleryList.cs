/*
 * Builds a clickable, scrollable column of entry names on a canvas of its own. Create makes the
 * scene objects and one row per entry; a click hands the row's index to the callback and changes
 * nothing here. The owner then calls Mark to colour the row that is shown.
 */
using System.Numerics;
using Vessel.Gallery;
using Vessel.Input;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Tarvex.Desktop.Gallery;

/// <summary>The names of all entries at the left edge. A click shows one, the wheel scrolls.</summary>
internal sealed class GalleryList : Component, IWheel
{
    private const float Width = 280;
    private const float RowHeight = 38;
    private const int OverEverything = 10_000;

    private readonly List<Row> _rows = [];

    public static GalleryList Create(IReadOnlyList<GalleryEntry> entries, Action<int> show)
    {
        var canvas = new SceneObject("Gallery list");
        canvas.Add<Canvas>().order = OverEverything;
        var list = new SceneObject("Rows") { parts = { new Image { color = Rgba.Hex(0x1E2028, 0.8f) } } };
        canvas.children.Add(list);
        list.rect.anchor = new Vector2(0, 1);
        // As tall as all rows together, even beyond the screen; OnWheel derives the scroll range
        // from this height.
        list.rect.size = new Vector2(Width, entries.Count * RowHeight);

        var rows = list.Add<GalleryList>();
        foreach (var (i, entry) in entries.Index())
            rows.Add(entry.name, i, show);
        return rows;
    }

    public void Mark(int shown)
    {
        // Recolours all rows, so the earlier mark goes without being remembered.
        foreach (var (i, row) in _rows.Index())
            row.label.color = Rgba.Hex(i == shown ? 0xD9FD38u : 0xE4E4F4u);
    }

    public void OnWheel(Pointer pointer)
    {
        const float step = 3 * RowHeight;

        var rect = sceneObject.rect;
        // What doesn't fit on the screen: 30 rows are 1140 high, which leaves 420 to scroll at a
        // screen height of 720. A list that fits gets 0 and stays put.
        var room = MathF.Max(0, rect.size.Y - Screen.uiSize.Y);
        // A negative wheel value raises the list and brings later rows into view.
        rect.anchoredPosition = new Vector2(0, Math.Clamp(rect.anchoredPosition.Y - pointer.wheel.Y * step, 0, room));
    }

    /// <summary>
    /// Must be called in the order of the entries, because Mark takes a row's place in the list for
    /// its index.
    /// </summary>
    private void Add(string name, int index, Action<int> show)
    {
        var row = new Row(() => show(index));
        var line = new SceneObject(name) { parts = { new Image { color = Rgba.Hex(0, 0) }, row } };
        sceneObject.children.Add(line);
        line.children.Add(new SceneObject("Name") { parts = { row.label } });
        // Anchored at the top left with y pointing up, so row 2 lies at -76.
        line.rect.anchor = new Vector2(0, 1);
        (line.rect.anchoredPosition, line.rect.size) = (new Vector2(0, -index * RowHeight), new Vector2(Width, RowHeight));
        row.label.text = name;
        row.label.rect.Fill(16, 0, 8, 0);
        _rows.Add(row);
    }

    private sealed class Row(Action click) : Component, IPointerClick
    {
        public TextLabel label { get; } = new() { fontSize = 22, fit = TextFit.OneLine };

        public void OnPointerClick(Pointer pointer) => click();
    }
}
