/*
 * Builds a window with a grid of the gear an arena admits. Build hands the grid to the slot pool
 * as parent, and OnAttached fills the pool from the presenter.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class MatchTierPopupView : TarvexPopupView<MatchTierPopupPresenter>
{
    private const int Columns = 5;
    private const float CellSize = 112;
    /// <summary>
    /// The width follows from the grid: five cells of 112 make 560, plus four gaps and an edge of
    /// Spacing.Xl on either side. Change the columns or the cell size and the window follows; the
    /// height is fixed.
    /// </summary>
    private static readonly Vector2 Size = new(2 * Spacing.Xl + Columns * CellSize + (Columns - 1) * Spacing.M, 392);

    public required TextLabel titleLabel { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Shirt);
        var grid = new SceneObject("Gear") { parts = { new GridLayout { columns = Columns, cellSize = new Vector2(CellSize), spacing = Spacing.M } } };
        window.root.children.Add(grid.At(window.content));
        window.root.Add(new MatchTierPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title,
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = grid.transform },
        });
        return window.root;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        BindList(slots, _presenter.slots, needDetach: false);
    }
}
