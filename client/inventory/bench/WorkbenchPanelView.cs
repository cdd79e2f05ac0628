/*
 * Lays out and feeds the crafting panel: a grid of recipe cards, the materials of the chosen
 * recipe, the result with its queue and time, and a strip of buttons at the bottom. Build makes
 * the scene tree once per instance and hands the pieces to the view through its required
 * properties. OnAttached then writes the fixed texts and binds the parts to their presenters,
 * while OnChanged copies over the values that move during work. The view decides nothing itself;
 * what is shown comes from WorkbenchPanelPresenter.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class WorkbenchPanelView : BenchPanelView<WorkbenchPanelPresenter>
{
    private const int Columns = 4;

    private static readonly Vector2 CardSize = new(122, 138);

    public static readonly Template template = new("Workbench panel", Build);

    public required ListViewPool<WorkbenchCardView> cards { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel requiredLabel { get; init; }
    public required ItemSlotView[] slots { get; init; }
    public required SlotView resultSlot { get; init; }
    public required ItemSlotView resultFakeSlot { get; init; }
    public required SceneObject progressRoot { get; init; }
    public required TextLabel queueLabel { get; init; }
    public required TextLabel queueValueLabel { get; init; }
    public required TextLabel timeRemainingLabel { get; init; }
    public required TextLabel timeRemainingValueLabel { get; init; }
    public required Image barMask { get; init; }
    public required TarvexTextButton createButton { get; init; }
    public required TarvexTextButton createMaxButton { get; init; }
    public required TarvexTextButton cancelButton { get; init; }
    public required TarvexTextButton takeAllButton { get; init; }

    public static SceneObject Build()
    {
        // Each CutTop takes a strip off this rectangle and leaves the remainder, so the order of
        // the cuts is the order on screen from top to bottom. The head is cut inside the
        // initializer below, before the grid; swapping them would put the cards above the head.
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var grid = new SceneObject("Recipes") { parts = { new GridLayout { columns = Columns, spacing = Spacing.S, cellSize = CardSize } } };
        var bar = HudParts.Bar(ColorProvider.Get(Colors.Default.Orange), out var barMask);
        var view = new WorkbenchPanelView
        {
            head = BenchHead.Build(rest.CutTop(Spacing.Touch, Spacing.M)),
            cards = new ListViewPool<WorkbenchCardView> { template = WorkbenchCardView.template, parent = grid.transform },
            nameLabel = PanelParts.Text(Ink.Heading), requiredLabel = PanelParts.Text(Ink.Small, TextAlign.Right),
            slots = [.. Enumerable.Range(0, WorkbenchPanelPresenter.MostMaterials).Select(_ => ItemSlotView.template.Create().Get<ItemSlotView>()!)],
            resultSlot = SlotView.template.Create().Get<SlotView>()!, resultFakeSlot = ItemSlotView.template.Create().Get<ItemSlotView>()!,
            progressRoot = new SceneObject("Progress"), queueLabel = PanelParts.Text(Ink.Small),
            queueValueLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Right),
            timeRemainingLabel = PanelParts.Text(Ink.Small), timeRemainingValueLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Right), barMask = barMask,
            createButton = ButtonParts.TextButton(), createMaxButton = ButtonParts.TextButton(ButtonKind.Second),
            cancelButton = ButtonParts.TextButton(ButtonKind.Second), takeAllButton = ButtonParts.TextButton(),
        };

        // The grid strip is two card rows and one gap high: 2 * 138 + Spacing.S.
        var panel = new SceneObject { parts = { view }, children = { view.head, grid.At(rest.CutTop(2 * CardSize.Y + Spacing.S, Spacing.M)) } }.Everywhere();
        // The right 140 units go to the required label first; the name then gets what is left.
        // Placing the name first would lay it under the other label.
        var caption = rest.CutTop(40, Spacing.Xs);
        panel.children.Add(view.requiredLabel.sceneObject.At(caption.CutRight(140)));
        panel.children.Add(view.nameLabel.sceneObject.At(caption));
        var materials = rest.CutTop(Spacing.Slot, Spacing.M);
        // There is a place for MostMaterials slots whatever the recipe, so the slots keep their
        // position and width when another recipe is chosen.
        foreach (var (i, slot) in view.slots.Index())
            panel.children.Add(slot.sceneObject.At(materials.Slot(i, WorkbenchPanelPresenter.MostMaterials)));

        var result = rest.CutTop(Spacing.Slot);
        // The real and the fake result slot get the same place. OnChanged turns on exactly one of
        // them, so they must be switched together.
        var place = result.CutLeft(Spacing.Slot, Spacing.M);
        panel.children.Add(view.resultFakeSlot.sceneObject.At(place));
        panel.children.Add(view.resultSlot.sceneObject.At(place));
        panel.children.Add(view.progressRoot.At(result));
        // The rows below are children of progressRoot, so they are measured from its own corner
        // and not from that of the panel. They take 32 + 32 + 18 units and one gap of Spacing.S.
        var progress = new Rect(0, 0, result.width, result.height);
        AddValue(progress.CutTop(32), view.queueLabel, view.queueValueLabel);
        AddValue(progress.CutTop(32, Spacing.S), view.timeRemainingLabel, view.timeRemainingValueLabel);
        view.progressRoot.children.Add(bar.At(progress.CutTop(18)));

        // The buttons hang from the middle of the bottom edge, so a column's centre is turned into
        // a distance from half the width: the middle column gets 0, the left one a negative
        // number. The height offset 42 is half of 84, which puts the lower side of the button on
        // the edge.
        var bottom = new Vector2(0.5f, 0);
        var buttons = new Rect(0, 0, PlayerPopupView.StationWidth, 84).Columns(3, Spacing.S);
        foreach (var (button, column) in new[] { view.cancelButton, view.createMaxButton, view.createButton }.Zip(buttons))
            panel.children.Add(button.sceneObject
                .Around(bottom, new Vector2(column.center.X - PlayerPopupView.StationWidth / 2, 42), new Vector2(column.width, 84)));
        view.createButton.OfferToTutor(TutorElementName.WbCraftButton);
        view.takeAllButton.OfferToTutor(TutorElementName.TakeAllButton);
        // Spans the same strip as the three buttons above. This view never hides either, so
        // whoever changes their visibility has to do it through the button presenters.
        panel.children.Add(view.takeAllButton.sceneObject.Around(bottom, new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;

        // Cuts the value's 140 units off the right before the name takes the remainder of the row;
        // the order of the two lines matters.
        void AddValue(Rect row, TextLabel name, TextLabel value)
        {
            view.progressRoot.children.Add(value.sceneObject.At(row.CutRight(140)));
            view.progressRoot.children.Add(name.sceneObject.At(row));
        }
    }

    protected override Component _notifyRoot => createButton;

    public override void OnChanged()
    {
        nameLabel.text = _presenter.nameLabel;
        // The two conditions are opposites, so the shared place is neither empty nor drawn twice.
        resultSlot.sceneObject.SetActive(_presenter.isResultSlotVisible);
        resultFakeSlot.sceneObject.SetActive(!_presenter.isResultSlotVisible);
        progressRoot.SetActive(_presenter.isWorkbenchInProgress);
        (queueValueLabel.text, timeRemainingValueLabel.text) = (_presenter.queueValueLabel, _presenter.timeRemainingValueLabel);
        // Expects a share of the whole, not seconds.
        barMask.SetFillAmount(_presenter.timeRemainingValueNormalized);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        requiredLabel.text = Lang.Tr(Terms.UiCraftRequiredMaterials);
        (queueLabel.text, timeRemainingLabel.text) = (Lang.Tr(Terms.UiWorkbenchQueue), Lang.Tr(Terms.UiWorkbenchTimeRemaining));
        BindList(cards, _presenter.cards, needDetach: true);
        // Zip stops at the shorter list: with fewer presenters than views, the last views stay
        // unbound.
        foreach (var (slot, presenter) in slots.Zip(_presenter.recipeSlots))
            Bind(slot, presenter);
        // The presenter may have no result slot. The view is then left unbound, and
        // isResultSlotVisible has to stay false for it to remain hidden.
        if (_presenter.resultSlot is { } result)
            Bind(resultSlot, result);
        Bind(resultFakeSlot, _presenter.resultFakeSlot);
        Bind(createButton, _presenter.createButton);
        Bind(createMaxButton, _presenter.createMaxButton);
        Bind(cancelButton, _presenter.cancelButton);
        Bind(takeAllButton, _presenter.takeAllButton);
    }
}
