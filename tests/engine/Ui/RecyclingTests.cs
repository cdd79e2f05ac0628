/*
 * Scrolls long lists and grids in a window 300 units high and checks that they keep objects just
 * for the lines near it. Add builds the window and hands over the template, ResetItems then sets
 * the number of items, and the frames that follow bind and place the rows. Rows notes which items
 * are bound, so a test can see what was recycled, and gives each item its height.
 */
using System.Numerics;
using Vessel.Scene;
using Vessel.Ui;

namespace Vessel.Tests.Ui;

public sealed class RecyclingTests : UiTests
{
    private static readonly Template Row = new("Row", () => new SceneObject
    {
        rect = { sizeDelta = new Vector2(100, 50) }, parts = { new LayoutElement { preferredHeight = 50 } },
    });

    [Test]
    public void ThousandRowsNeedOnlyAWindowFull()
    {
        // A line takes 50 + 10 units, so the window shows 300 / 60 = 5 of them, numbers 0 to 4.
        // One more is bound below the edge.
        var (view, list) = Add(new Rows(_ => 50) { spacing = 10 });
        list.ResetItems(1000);
        Loop.Step(0.1f);
        Assert.That(list.visibleLines, Is.EqualTo((0, 4)));
        Assert.That(view.content.size.Y, Is.EqualTo(1000 * 60 - 10));
        Assert.That(list.Bound(), Is.EqualTo(new[] { 0, 1, 2, 3, 4, 5 }));

        for (var i = 0; i < 200; i++)
        {
            // Moving the content up scrolls down. After 200 frames it has moved 9000 units, and
            // 9000 / 60 makes 150 the first line; the rows above it must have been given back by
            // then.
            view.content.anchoredPosition += new Vector2(0, 45);
            Loop.Step(0.1f);
        }

        Assert.That(list.visibleLines, Is.EqualTo((150, 154)));
        Assert.That(list.sceneObject.children.count, Is.LessThanOrEqualTo(8));
        Assert.That((list.FindHolder(150)!.itemIndex, list.FindHolder(149)), Is.EqualTo((150, (ItemHolder?)null)));

        list.ResetItems(0);
        Loop.Step(0.1f);
        Assert.That((list.Bound(), list.visibleLines), Is.EqualTo((Array.Empty<int>(), (0, 0))));
    }

    [Test]
    public void RowsHaveTheirOwnHeights()
    {
        // A row's height is known only after Bind has set it, so the list gets two frames before
        // places are read.
        var (view, list) = Add(new Rows(index => index % 2 == 0 ? 20 : 120));
        list.ResetItems(100);
        Loop.Step(0.1f);
        Loop.Step(0.1f);
        Assert.That(PlaceOf(3), Is.EqualTo(160), "after 20, 120 and 20");

        list.ScrollTo(50);
        Loop.Step(0.1f);
        Loop.Step(0.1f);
        Assert.That(list.visibleLines.first, Is.EqualTo(50));

        // Rows above are measured only now; what is seen must not jump meanwhile.
        var place = PlaceOf(51);
        // The content goes down by 5, and so must row 51, whatever the rows above turn out to
        // measure.
        view.content.anchoredPosition -= new Vector2(0, 5);
        Loop.Step(0.1f);
        Loop.Step(0.1f);
        Assert.That(PlaceOf(51), Is.EqualTo(place + 5).Within(0.01));

        list.ResetItems(200);
        list.ScrollTo(100);
        Loop.Step(0.1f);
        Loop.Step(0.1f);
        Assert.That(list.visibleLines.first, Is.EqualTo(100), "new items can be scrolled at once");

        // The last row cannot reach the window's top, since nothing follows it; the list stops at
        // its end, where the normalized position is 0.
        list.ScrollTo(199);
        Loop.Step(0.1f);
        Loop.Step(0.1f);
        Assert.That(view.normalizedPosition.Y, Is.EqualTo(0).Within(0.001), "the list ends with the window");

        // From the window's upper edge to the row's.
        float PlaceOf(int index)
        {
            var row = list.FindHolder(index)!.root.rect;
            // Positions count up from the middle of a canvas 1080 high, so its upper edge is at
            // 540. The pivot's share of the height leads from the row's position to its upper
            // edge.
            return 540 - row.transform.position.Y - row.size.Y * (1 - row.pivot.Y);
        }
    }

    [Test]
    public void GridFillsItsWidth()
    {
        var (view, _) = Add(new Cells { spacing = 10 });
        var grid = view.content.sceneObject.Get<Cells>()!;
        // Lines are rows of cells here: 3 * 100 + 2 * 10 fits into 330, so 100 items need 34 rows.
        // Items 4 and 5 share the second row and must still differ in place.
        grid.ResetItems(100);
        Loop.Step(0.1f);
        Assert.That(grid.visibleLines, Is.EqualTo((0, 4)));
        Assert.That(view.content.size.Y, Is.EqualTo(34 * 60 - 10), "three in a row");
        Assert.That(grid.FindHolder(5)!.root.rect.anchoredPosition, Is.Not.EqualTo(grid.FindHolder(4)!.root.rect.anchoredPosition));
    }

    private (ScrollView view, T list) Add<T>(T list) where T : Component
    {
        var content = new SceneObject("Content") { rect = { sizeDelta = new Vector2(330, 0) }, parts = { list } };
        var view = new ScrollView { content = content.rect };
        var window = At(0, 0, 330, 300, new Image(), view);
        window.children.Add(content);
        canvas.children.Add(window);
        if (list is Rows rows)
            rows.itemTemplate = Row.sample;
        if (list is Cells cells)
            cells.itemTemplate = Row.sample;
        return (view, list);
    }

    private sealed class Rows(Func<int, float> height) : RecyclingList<ItemHolder>
    {
        private readonly HashSet<int> _bound = [];

        public int[] Bound() => [.. _bound.Order()];

        protected override void Bind(ItemHolder holder)
        {
            // Fails if an item is bound again before it was recycled; Recycle fails for one that
            // was not bound. Both need itemIndex to name the same item.
            Assert.That(_bound.Add(holder.itemIndex));
            holder.root.Get<LayoutElement>()!.preferredHeight = height(holder.itemIndex);
        }

        protected override void Recycle(ItemHolder holder) => Assert.That(_bound.Remove(holder.itemIndex));
    }

    private sealed class Cells : RecyclingGrid<ItemHolder>
    {
        protected override void Bind(ItemHolder holder)
        {
        }
    }
}
