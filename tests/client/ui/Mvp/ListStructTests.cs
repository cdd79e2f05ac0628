/*
 * Checks lists whose rows follow a set of plain values. ChatPresenter turns values into row
 * presenters, ChatView makes a row from the template for them, and each RowView writes its value
 * as text. Changes reach the views through the reactive queue, which the test has to run before it
 * reads the rows.
 */
using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.ui.Mvp;

public sealed class ListStructTests : ToolkitTests
{
    /// <summary>
    /// The widgets hang below the row as its root, so a row can be hidden while its own object
    /// stays active in the list.
    /// </summary>
    private static readonly Template Row = new("Row", () =>
    {
        var widgets = new SceneObject("Widgets");
        return new SceneObject { parts = { new RowView { root = widgets } }, children = { widgets } };
    });

    [Test]
    public void RowsFollowTheValues()
    {
        var list = new SceneObject("List");
        var view = list.Add(new ChatView { itemTemplate = Row, container = list.transform });
        var chat = new ChatPresenter(queue);
        view.Attach(chat);

        chat.Show(1, 2, 3);
        Assert.That(Read(), Is.EqualTo("1 2 3"));
        // Fewer values hide the surplus rows instead of removing them, so three rows remain and
        // two read as a dash.
        chat.Show(4);
        Assert.That(Read(), Is.EqualTo("4 - -"));
        chat.Show();
        Assert.That(Read(), Is.EqualTo("- - -"));

        view.Detach();
        // Values set while no view is attached must show up at the next attach.
        chat.Show(5, 6, 7, 8);
        view.Attach(chat);
        Assert.That(Read(), Is.EqualTo("5 6 7 8"));
        // Row presenters are reused: through all the changes each index is made once, and only the
        // fourth value needs a new one.
        Assert.That(chat.made, Is.EqualTo(new[] { 0, 1, 2, 3 }));

        string Read()
        {
            // Without this the rows would still show the state before the last Show.
            queue.Execute();
            // Hidden rows are told by their root, as their text is not cleared.
            return string.Join(' ', list.children.Select(row => row.Get<RowView>()!).Select(row => row.root.isActive ? row.text : "-"));
        }
    }

    [Test]
    public void NewestOfARingComeLast()
    {
        var chat = new ChatPresenter(queue);
        // The ring holds 30, so of 1 to 40 it keeps 11 to 40. The newest 20 are 21 to 40, shown
        // from old to new.
        var ring = new QzRingBuffer<int>(30);
        for (var i = 1; i <= 40; i++)
            ring.Push(i);

        chat.ShowNewest(ring, 20);
        Assert.That(Enumerable.Range(0, chat.itemsCount).Select(i => chat.GetItemPresenter(i).value), Is.EqualTo(Enumerable.Range(21, 20)));
    }

    private sealed class RowPresenter(IReactiveNodeSystem queue) : ListStructItemPresenter<int>(queue);

    private sealed class ChatPresenter(IReactiveNodeSystem queue) : ListStructPresenter<int, RowPresenter>(queue)
    {
        private readonly IReactiveNodeSystem _queue = queue;

        public readonly List<int> made = [];

        public void Show(params int[] values) => SetItems(values);
        public void ShowNewest(QzRingBuffer<int> values, int maxCount) => SetItems(values, maxCount);

        protected override RowPresenter CreateItemPresenter(int index)
        {
            // Notes each creation, which lets the test tell reuse from making anew.
            made.Add(index);
            return new RowPresenter(_queue);
        }
    }

    private sealed class RowView : ListStructItemView<int, RowPresenter>
    {
        public string text = "";

        protected override void OnValueChanged() => text = $"{_presenter.value}";
    }

    private sealed class ChatView : ListStructView<int, ChatPresenter, RowPresenter, RowView>;
}
