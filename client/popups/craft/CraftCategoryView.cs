/*
 * Shows a heading with its recipe cards in a grid below it. Build makes the heading and an empty
 * grid; when a presenter is attached, the pool fills the grid from the card template, and each
 * card view gets its own card presenter.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class CraftCategoryView : TarvexView<CraftCategoryPresenter>
{
    private const int Columns = 2;
    private const float HeadHeight = 56;

    public required TextLabel titleLabel { get; init; }
    public required ListViewPool<CraftCardView> cards { get; init; }

    /// <summary>
    /// The row step is a card's height plus the gap, as in the grid; it must change together with
    /// the grid's spacing.
    /// </summary>
    public SmartScrollCategoryView block => new(sceneObject.rect, Columns, CraftCardView.Height + Space.M);

    /// <param name="width">Of all columns together.</param>
    public static CraftCategoryView Build(float width)
    {
        // The gaps are taken off before dividing: two columns in a width of 620 with a gap of 20
        // give cells of 300.
        var cards = new SceneObject("Cards")
        {
            parts =
            {
                new GridLayout { columns = Columns, cellSize = new Vector2((width - Space.M * (Columns - 1)) / Columns, CraftCardView.Height), spacing = Space.M },
            },
        };
        var view = new CraftCategoryView
        {
            titleLabel = PanelParts.Text(Ink.Heading),
            cards = new ListViewPool<CraftCardView> { template = CraftCardView.template, parent = cards.transform },
        };
        view.titleLabel.sceneObject.Add(new LayoutElement { preferredHeight = HeadHeight });
        // The object need not be kept in a variable, as the view is one of its parts and reaches
        // it through sceneObject.
        _ = new SceneObject("Category")
        {
            parts = { view, new StackLayout { stretches = true } }, children = { view.titleLabel, cards },
        };
        return view;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        BindList(cards, _presenter.cardPresenters, needDetach: false);
    }
}
