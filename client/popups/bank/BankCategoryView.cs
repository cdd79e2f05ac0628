/*
 * Draws one bank category as a heading above a grid of product cards. Build creates the objects
 * and the card pool, and OnAttached fills both from the presenter. Build sets no cell size, so
 * SetWidth has to be called with the available width as well.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class BankCategoryView : TarvexView<BankCategoryPresenter>
{
    /// <summary>
    /// Three columns have two gaps between them: with a gap of 20, a width of 1000 gives cells of
    /// (1000 - 40) / 3 = 320.
    /// </summary>
    private const int Columns = 3;
    private const float HeadHeight = 52;

    public required TextLabel titleLabel { get; init; }
    public required GridLayout grid { get; init; }
    public required ListViewPool<BankCardView> cards { get; init; }

    /// <summary>
    /// The row step is the card height plus the grid's gap, so it has to change together with the
    /// spacing in Build.
    /// </summary>
    public SmartScrollCategoryView block => new(sceneObject.rect, Columns, BankCardView.Height + Spacing.M);

    public static BankCategoryView Build()
    {
        var grid = new GridLayout { columns = Columns, spacing = Spacing.M };
        var cards = new SceneObject("Cards") { parts = { grid } };
        var view = new BankCategoryView
        {
            titleLabel = PanelParts.Text(Ink.Heading), grid = grid,
            cards = new ListViewPool<BankCardView> { template = BankCardView.template, parent = cards.transform },
        };
        view.titleLabel.sceneObject.Add(new LayoutElement { preferredHeight = HeadHeight });
        _ = new SceneObject("Category")
        {
            parts = { view, new StackLayout { stretches = true, spacing = Spacing.S } }, children = { view.titleLabel, cards },
        };
        return view;
    }

    /// <summary>Of all columns together.</summary>
    public void SetWidth(float width) => grid.cellSize = new Vector2((width - Spacing.M * (Columns - 1)) / Columns, BankCardView.Height);

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        BindList(cards, _presenter.products, needDetach: false);
    }
}
