/*
 * Shows a heading above a grid of cards, as one group of a SmartScrollView. Build sets up the
 * grid, a pool of cards and the block by which the scroll view measures the group; OnAttached
 * fills the heading and binds the pool to the presenter's cards.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class CardCategoryView<TView, TCard> : TarvexView<CardCategoryPresenter<TCard>>
    where TView : TarvexView<TCard>
    where TCard : class, ITarvexPresenter
{
    private const float HeadHeight = 56;

    public required TextLabel titleLabel { get; init; }
    public required ListViewPool<TView> cards { get; init; }
    public required SmartScrollCategoryView block { get; init; }

    /// <param name="width">Of all columns together.</param>
    /// <param name="height">Of a card.</param>
    public static CardCategoryView<TView, TCard> Build(Template card, float width, int columns, float height)
    {
        // Gaps lie only between columns: with three columns, two gaps come off the width before it
        // is divided by three.
        var cards = new SceneObject("Cards")
        {
            parts =
            {
                new GridLayout { columns = columns, cellSize = new Vector2((width - Spacing.M * (columns - 1)) / columns, height), spacing = Spacing.M },
            },
        };
        var category = new SceneObject("Category");
        // The block holds the group's own rect, so the scroll view reads the height that the group
        // has at that moment. Its row height includes the gap, as in the grid: three rows down is
        // 3 * (height + Spacing.M).
        var view = new CardCategoryView<TView, TCard>
        {
            titleLabel = PanelParts.Text(Ink.Heading), cards = new ListViewPool<TView> { template = card, parent = cards.transform },
            block = new SmartScrollCategoryView(category.rect, columns, height + Spacing.M),
        };
        view.titleLabel.sceneObject.Add(new LayoutElement { preferredHeight = HeadHeight });
        category.Add(view);
        category.Add(new StackLayout { stretches = true });
        category.children.Add(view.titleLabel);
        category.children.Add(cards);
        return view;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        BindList(cards, _presenter.cards, needDetach: false);
    }
}
