/*
 * Puts recycling lists and grids into a scroll view of 300 by 300 and checks which row presenters
 * have a view attached. Show wraps a list for the tests that go through SkrolMvpWrapperPresenter,
 * while ListFollowsItsCollection gives a ScrollRectRecycler its provider directly. Both ways use
 * AddScroll, and the list must be in its scroll view before presenters are attached. Whether a
 * presenter is attached is the common measure of having a view.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui.Scroll;

public sealed class SkrolTests : CanvasTests
{
    /// <summary>
    /// A row is 50 high, so a viewport of 300 shows six of them, with indexes 0 to 5.
    /// </summary>
    private static readonly Template Row = new("Row", () => new SceneObject
    {
        rect = { sizeDelta = new Vector2(100, 50) }, parts = { new RowView() },
    });

    /// <summary>
    /// Three cells of 100 fit the width of 300, so 300 items in a grid fill as many lines as 100
    /// items in a list. That is why both cases expect the range (0, 5).
    /// </summary>
    [TestCase(false, 100)]
    [TestCase(true, 300)]
    public void OnlyWhatIsSeenHasAView(bool isGrid, int count)
    {
        var rows = Enumerable.Range(0, count).Select(_ => new RowPresenter()).ToList();
        var list = new SkrolMvpWrapperPresenter<RowPresenter>(rows);
        var view = isGrid ? Show(new SkrolMvpGridView<RowPresenter, RowView> { itemTemplate = Row.sample })
            : Show(new SkrolMvpListView<RowPresenter, RowView> { itemTemplate = Row.sample });
        // Before a view is attached, the range (0, 0) alone could be taken for item 0 being seen,
        // so IsItemVisible is asked as well.
        Assert.That((list.IsItemVisible(0), list.GetVisibleRange()), Is.EqualTo((false, (0, 0))));

        view.Attach(list);
        Loop.Step(FrameSeconds);
        Assert.That(list.GetVisibleRange(), Is.EqualTo((0, 5)));
        Assert.That((list.IsItemVisible(rows[0]), list.IsItemVisible(rows[^1])), Is.EqualTo((true, false)));
        Assert.That(list.IsItemVisible(new RowPresenter()), Is.False);
        // The bound is loose, 20 for the list and 60 for the grid, and leaves room for some views
        // outside the visible range.
        Assert.That(rows.Count(row => row.isAttached), Is.LessThan(count / 5));

        view.skrolMvpView.ScrollTo(count - 1);
        Loop.Step(FrameSeconds);
        Loop.Step(FrameSeconds);
        Assert.That((rows[0].isAttached, rows[^1].isAttached), Is.EqualTo((false, true)));

        // The list is scrolled to its end when its items are replaced. The one new item must still
        // show up at index 0, and the old last row must let go of its view.
        list.ResetItems([rows[5]]);
        Loop.Step(FrameSeconds);
        Assert.That((list.ItemIndex(rows[5]), rows[5].isAttached, rows[^1].isAttached), Is.EqualTo((0, true, false)));
    }

    [Test]
    public void LeavingViewEmptiesTheListThatWasGiven()
    {
        var row = new RowPresenter();
        // Kept in a variable because the wrapper empties this very list on Detach. The row has its
        // own variable, so it can be handed over again afterwards.
        List<RowPresenter> rows = [row];
        var list = new SkrolMvpWrapperPresenter<RowPresenter>(rows);
        var view = Show(new SkrolMvpListView<RowPresenter, RowView> { itemTemplate = Row.sample });
        view.Attach(list);
        view.Detach();
        Assert.That((rows.Count, row.isAttached), Is.EqualTo((0, false)));

        list.ResetItems([row]);
        view.Attach(list);
        Assert.That(row.isAttached);
    }

    [Test]
    public void ListFollowsItsCollection()
    {
        var rows = new Rows { items = { new RowPresenter(), new RowPresenter() } };
        var list = new ScrollRectRecycler { itemTemplate = Row.sample };
        AddScroll(list);
        // No frame is stepped in this test, so the rows must be attached within the call. Two rows
        // take 100 of the 300 in height, so both are in sight.
        list.SetProvider(rows);
        Assert.That(rows.items, Has.All.Property("isAttached").True);

        var added = new RowPresenter();
        rows.Insert(1, added);
        Assert.That((added.isAttached, list.FindHolder(1)!.itemIndex), Is.EqualTo((true, 1)));

        rows.RemoveAt(1);
        Assert.That((added.isAttached, list.count), Is.EqualTo((false, 2)));

        // Taking the provider away must release the views, though the collection still holds its
        // two rows.
        list.SetProvider(null);
        Assert.That(rows.items, Has.All.Property("isAttached").False);
    }

    private SkrolMvpWrapperView<RowPresenter> Show<T>(T list) where T : Component, ISkrolMvpView<RowPresenter>
    {
        AddScroll(list);
        return canvas.Add(new SkrolMvpWrapperView<RowPresenter> { skrolMvpView = list });
    }

    private void AddScroll(Component list)
    {
        // The content starts without height; only its width of 300 is given.
        var content = new SceneObject("Content") { rect = { sizeDelta = new Vector2(300, 0) }, parts = { list } };
        Add(0, 0, 300, 300, new Image(), new ScrollView { content = content.rect }).children.Add(content);
    }

    private sealed class RowPresenter : TarvexSinglePresenter;

    private sealed class RowView : TarvexView<RowPresenter>;

    private sealed class Rows : IPresenterCollection
    {
        public event Action<int>? OnItemAdded;
        public event Action<int>? OnItemRemoved;

        public List<RowPresenter> items { get; } = [];
        public int count => items.Count;

        public TarvexPresenter GetPresenter(int index) => items[index];

        public void Insert(int index, RowPresenter item)
        {
            // The list changes before the event is raised, so a handler that reads count or
            // GetPresenter sees the new state. After a removal the index no longer leads to the
            // removed item.
            items.Insert(index, item);
            OnItemAdded?.Invoke(index);
        }

        public void RemoveAt(int index)
        {
            items.RemoveAt(index);
            OnItemRemoved?.Invoke(index);
        }
    }
}
