/*
 * Shows a craft bench with a small picture, a grid of what it makes and a line about upgrading.
 * Build cuts the panel from top to bottom, and OnAttached sets the texts and binds the slots.
 * Nothing needs renewing on later changes, as the presenter's slots are fixed at construction.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class CraftBenchPanelView : BenchPanelView<CraftBenchPanelPresenter>
{
    /// <summary>
    /// Five columns by four rows hold 20 slots, enough for the 16 that the presenter offers at
    /// most.
    /// </summary>
    private const int Columns = 5;
    private const int Rows = 4;

    // So that the rows find room below it.
    private const float PictureSize = 88;

    public static readonly Template template = new("Craft bench panel", Build);

    public required BenchPicture picture { get; init; }
    public required TextLabel createLabel { get; init; }
    public required ListViewPool<CraftBenchSlotView> slots { get; init; }

    /// <summary>Shows while the bench can get better.</summary>
    public required TextLabel upgradeLabel { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        // Made before the view because the pool needs its transform as parent.
        var grid = new SceneObject("Things") { parts = { new GridLayout { columns = Columns, spacing = Spacing.S } } };
        // PictureSize goes both into the height cut for the picture and into its Build; the two
        // must agree, or the description gets the wrong room.
        var view = new CraftBenchPanelView
        {
            head = BenchHead.Build(rest.CutTop(Spacing.Touch, Spacing.S)),
            picture = BenchPicture.Build(rest.CutTop(BenchPicture.GetHeight(PictureSize), Spacing.S), PictureSize),
            createLabel = PanelParts.Text(Ink.Heading),
            slots = new ListViewPool<CraftBenchSlotView> { template = CraftBenchSlotView.template, parent = grid.transform },
            upgradeLabel = PanelParts.Text(Ink.Small),
        };
        return new SceneObject
        {
            parts = { view },
            children =
            {
                view.head, view.picture, view.createLabel.sceneObject.At(rest.CutTop(40, Spacing.S)),
                grid.At(rest.CutTop(Rows * (Spacing.Slot + Spacing.S))), view.upgradeLabel.sceneObject.At(rest.CutTop(32)),
            },
        }.Everywhere();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        picture.Show(_presenter);
        (createLabel.text, upgradeLabel.text) = (Lang.Tr(Terms.UiCraftBenchCanCreate), Lang.Tr(Terms.UiCraftBenchUpgrade));
        upgradeLabel.sceneObject.SetActive(_presenter.isHintVisible);
        BindList(slots, _presenter.slots, needDetach: true);
    }
}
