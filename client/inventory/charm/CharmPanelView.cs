/*
 * Shows the charm bench: a description, a row of charm slots, and below it either an explanation
 * or the result. Build stacks several parts on the same area, and OnChanged makes sure that those
 * which overlap aren't seen together. It relies on the presenter's flags for that: a finished
 * charm empties the explanation, and an explanation hides the expected charm. OnAttached sets the
 * fixed texts and binds the slots and the button.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class CharmPanelView : BenchPanelView<CharmPanelPresenter>
{
    private const float ResultSize = 128;

    public static readonly Template template = new("Charm panel", Build);

    public required TextLabel benchDescLabel { get; init; }
    public required SceneObject mergePanel { get; init; }
    public required TextLabel mergeLabel { get; init; }
    public required ListViewPool<SlotView> slots { get; init; }
    public required TextLabel infoLabel { get; init; }
    public required TextLabel resultLabel { get; init; }
    public required ItemSlotView expectSlot { get; init; }
    public required SlotView resultSlot { get; init; }
    public required TarvexTextButton mergeButton { get; init; }

    protected override Component _notifyRoot => mergeButton;

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var row = new SceneObject("Charms") { parts = { new GridLayout { spacing = Spacing.S, align = new Vector2(0.5f, 1) } } };
        var view = new CharmPanelView
        {
            head = BenchHead.Build(rest.CutTop(Spacing.Touch, Spacing.Xs)),
            benchDescLabel = PanelParts.Paragraph(Ink.Small), mergePanel = new SceneObject("Merge"),
            mergeLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            slots = new ListViewPool<SlotView> { template = SlotView.template, parent = row.transform },
            infoLabel = PanelParts.Paragraph(Ink.Body, TextAlign.Center), resultLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            expectSlot = ItemSlotView.template.Create().Get<ItemSlotView>()!, resultSlot = SlotView.template.Create().Get<SlotView>()!,
            mergeButton = ButtonParts.TextButton(),
        };
        var panel = new SceneObject { parts = { view }, children = { view.head, view.benchDescLabel.sceneObject.At(rest.CutTop(60, Spacing.M)) } }.Everywhere();
        // As high as its content: 40 for the caption, a gap, and one slot. Changing the cuts
        // inside mergePanel means changing this sum too.
        panel.children.Add(view.mergePanel.At(rest.CutTop(40 + Spacing.M + Spacing.Slot, Spacing.Xl)));
        // Measured from mergePanel's own corner. The 200 is just room to cut from and does not set
        // the panel's height.
        var merge = new Rect(0, 0, rest.width, 200);
        view.mergePanel.children.Add(view.mergeLabel.sceneObject.At(merge.CutTop(40, Spacing.M)));
        view.mergePanel.children.Add(row.At(merge.CutTop(Spacing.Slot)));

        // Placed without cutting, so it lies over the result caption and the top of the result
        // below. That works because OnChanged blanks the caption and both result slots are off
        // while there is an explanation.
        panel.children.Add(view.infoLabel.sceneObject.At(rest with { height = 80 }));
        panel.children.Add(view.resultLabel.sceneObject.At(rest.CutTop(40, Spacing.M)));
        // A square of 128 in the middle of a strip as wide as the panel. The expected and the
        // finished charm share it, and at most one of them is active.
        var result = Rect.Around(rest.CutTop(ResultSize).center, ResultSize, ResultSize);
        panel.children.Add(view.expectSlot.sceneObject.At(result));
        panel.children.Add(view.resultSlot.sceneObject.At(result));
        panel.children.Add(view.mergeButton.sceneObject.Around(new Vector2(0.5f, 0), new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    public override void OnChanged()
    {
        infoLabel.text = _presenter.infoLabel;
        // With no explanation, the caption tells whether the charm below is already made or just
        // expected.
        resultLabel.text = _presenter.infoLabel != ""
            ? "" : Lang.Tr(_presenter.isResultPanelVisible ? Terms.UiMergeCharmResultSlot : Terms.UiMergeCharmExpectSlot);
        // Not the same as isMergePanelVisible: the charm slots have to stay on screen while an
        // explanation is shown, or the player could not put the first charm on an empty bench.
        mergePanel.SetActive(!_presenter.isResultPanelVisible);
        expectSlot.sceneObject.SetActive(_presenter.isMergePanelVisible);
        resultSlot.sceneObject.SetActive(_presenter.isResultPanelVisible);
        // Slots past usedCount are hidden but stay bound. With 5 views and a usedCount of 3,
        // indexes 0 to 2 are seen.
        foreach (var (i, slot) in slots.views.Index())
            slot.sceneObject.SetActive(i < _presenter.usedCount);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (benchDescLabel.text, mergeLabel.text) = (_presenter.benchDescLabel, Lang.Tr(Terms.UiMergeCharmMergeSlots));
        // The types are spelled out because the list holds CharmSlotPresenter, while the view is
        // bound as one for the base SlotPresenter.
        BindList<SlotView, SlotPresenter>(slots, _presenter.slots, needDetach: true);
        // Without a result slot the view stays unbound; the presenter then keeps
        // isResultPanelVisible false, so it is never shown.
        if (_presenter.resultSlot is { } made)
            Bind(resultSlot, made);
        Bind(expectSlot, _presenter.expectSlot);
        Bind(mergeButton, _presenter.mergeButton);
    }
}
