/*
 * Lays out the equipment panel and keeps it filled: the figure in the middle, a column of slots on
 * either side, name, level, badge and health between them, and a table of stats below. Build
 * creates the views and places them by cutting strips off rectangles, so the order of the cuts
 * decides what room is left for later ones. Once a presenter is there, OnAttached hands its child
 * presenters to the slots, the figure and the health panel, while OnChanged copies the plain
 * texts. Slot views are found by slot number in Build and by position in OnAttached, so the
 * presenter's list must follow the slot numbers.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class EquipPanelView : TarvexView<EquipPanelPresenter>
{
    private const int StatRows = 5;
    private const float StatHeight = 34;

    /// <summary>The slots at the left and at the right of the figure, from top to bottom.</summary>
    private static readonly int[][] Sides =
    [
        [EquipmentSlot.Hat, EquipmentSlot.Jacket, EquipmentSlot.Pants, EquipmentSlot.Boots, EquipmentSlot.Charm],
        [EquipmentSlot.Weapon, EquipmentSlot.Quick, EquipmentSlot.Quick2, EquipmentSlot.Grenade, EquipmentSlot.Bag],
    ];

    public required TextLabel nameLabel { get; init; }
    public required TextLabel lvlLabel { get; init; }
    public required SceneObject lbBadgeLabelRoot { get; init; }
    public required TextLabel lbBadgeLabel { get; init; }
    public required PlayerDollView dollView { get; init; }
    public required UserHealthPanelView healthPanel { get; init; }
    public required (TextLabel name, TextLabel value)[] stats { get; init; }

    /// <summary>By the index of their slots.</summary>
    public required SlotView[] slots { get; init; }

    public static EquipPanelView Build(Rect place)
    {
        var (trophy, count) = (PanelParts.Sign(Sign.Trophy, KitColors.Black),
            PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, fit: TextFit.Free));
        trophy.rect.sizeDelta = new Vector2(24);
        var view = new EquipPanelView
        {
            nameLabel = PanelParts.Text(Ink.Heading, TextAlign.Center), lvlLabel = PanelParts.Text(Ink.Small, TextAlign.Center),
            lbBadgeLabelRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), trophy, count), lbBadgeLabel = count,
            dollView = PlayerDollView.Build(), healthPanel = UserHealthPanelView.Build(),
            stats = [.. Enumerable.Range(0, StatRows).Select(_ => (PanelParts.Text(Ink.Body), PanelParts.Text(Ink.Strong, TextAlign.Right)))],
            slots = [.. Sides.SelectMany(side => side).Select(_ => SlotView.template.Create().Get<SlotView>()!)],
        };

        // Starts at 0, 0 because the children are placed inside the panel, and only the panel
        // itself goes to the given place.
        var rest = new Rect(0, 0, place.width, place.height);
        // Five rows of 34 make 170. The two margins added here are the ones that Inset takes off
        // again further down, so the rows fill the block exactly.
        var facts = rest.CutBottom(StatRows * StatHeight + 2 * Spacing.M, Spacing.M);
        var panel = new SceneObject("Equipment") { parts = { view } }.At(place);
        var back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Ashe).Fade(0.5f), Round.Card);
        back.sceneObject.Add(new QzGradient
        {
            axis = QzGradient.AxisType.Vertical, firstColor = KitColors.Black, secondColor = ColorProvider.Get(Colors.Default.Ashe).Fade(0.5f),
        });
        panel.children.Add(back.sceneObject.At(rest));

        var area = rest.Inset(Spacing.M, Spacing.M);
        var columns = new[] { area.CutLeft(Spacing.Slot, Spacing.S), area.CutRight(Spacing.Slot, Spacing.S) };
        // The centre is taken after the columns are cut but before the labels and the health panel
        // are, so the figure is centred on the full height between the slots.
        panel.children.Add(view.dollView.sceneObject.At(Rect.Around(area.center + new Vector2(0, 8), 456, 456)));
        panel.children.Add(view.nameLabel.sceneObject.At(area.CutTop(38)));
        panel.children.Add(view.lvlLabel.sceneObject.At(area.CutTop(30)));
        panel.children.Add(view.lbBadgeLabelRoot);
        view.lbBadgeLabelRoot.rect.anchorMin = view.lbBadgeLabelRoot.rect.anchorMax = new Vector2(0, 1);
        // The rectangle counts downwards and the anchored position upwards, hence the minus. By
        // now area.y lies below the name and the level.
        view.lbBadgeLabelRoot.rect.anchoredPosition = new Vector2(area.center.X, -area.y - 24);
        panel.children.Add(view.healthPanel.sceneObject.At(area.CutBottom(Spacing.Touch)));
        foreach (var (column, side) in columns.Zip(Sides))
        {
            // What the slots leave of the height is shared by the gaps between them, one fewer
            // than the slots: with slots of 100 in a column of 600, four gaps of 25. A side
            // therefore needs at least two slots.
            var (cells, gap) = (column, (column.height - side.Length * Spacing.Slot) / (side.Length - 1));
            // The constant is used as an index, so the ten in Sides must be the numbers 0 to 9,
            // each once. A higher one would run past the array, and a repeated one would leave
            // another view without a place.
            foreach (var slot in side)
                panel.children.Add(view.slots[slot].sceneObject.At(cells.CutTop(Spacing.Slot, gap)));
        }

        panel.children.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(facts));
        facts = facts.Inset(Spacing.L, Spacing.M);
        foreach (var (name, value) in view.stats)
        {
            var row = facts.CutTop(StatHeight);
            // The value takes its 110 from the right first, and the name gets what remains of the
            // row.
            panel.children.Add(value.sceneObject.At(row.CutRight(110, Spacing.S)));
            panel.children.Add(name.sceneObject.At(row));
        }

        return view;
    }

    public override void OnChanged()
    {
        (nameLabel.text, lvlLabel.text) = (_presenter.nameLabel, _presenter.lvlLabel);
        lbBadgeLabelRoot.SetActive(_presenter.lbBadgeLabel != "");
        lbBadgeLabel.text = _presenter.lbBadgeLabel;
        // Pairs by position and stops at the shorter list: a sixth stat would not show, and a row
        // without a stat keeps its old text.
        foreach (var ((name, value), stat) in stats.Zip(_presenter.stats))
            (name.text, value.text) = (stat.name, stat.value);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        foreach (var (slot, presenter) in slots.Zip(_presenter.slotPresenters))
            Bind(slot, presenter);
        Bind(dollView, _presenter.doll);
        Bind(healthPanel, _presenter.healthPanel);
    }
}
