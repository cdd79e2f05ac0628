/*
 * Lays out the recycler's input, info line, preview, results and buttons, and keeps them in step
 * with the presenter. What stays for the whole attachment is bound in OnAttached; the result cells
 * are bound in OnChanged, when the presenter hands out a new list. Preview and results share one
 * area, so what is seen there depends on the presenter's state.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class RecyclerPanelView : BenchPanelView<RecyclerPanelPresenter>
{
    private const int Columns = 5;

    public static readonly Template template = new("Recycler panel", Build);

    /// <summary>
    /// The list last bound, by which OnChanged tells whether there is a new one.
    /// </summary>
    private IReadOnlyList<SlotPresenter> _shownResult = [];

    public required TextLabel benchDescLabel { get; init; }
    public required SlotView recycleSlot { get; init; }
    public required TextLabel infoLabel { get; init; }
    public required ItemSlotView[] expectSlots { get; init; }
    public required ListViewPool<SlotView> resultSlots { get; init; }
    public required TarvexTextButton recycleButton { get; init; }
    public required TarvexTextButton takeAllButton { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var grid = new SceneObject("Result") { parts = { new GridLayout { columns = Columns, spacing = Spacing.S } } };
        var view = new RecyclerPanelView
        {
            head = BenchHead.Build(rest.CutTop(Spacing.Touch, Spacing.Xs)),
            benchDescLabel = PanelParts.Paragraph(Ink.Small), recycleSlot = SlotView.template.Create().Get<SlotView>()!,
            infoLabel = PanelParts.Text(Ink.Body, TextAlign.Center, fit: TextFit.Wrap),
            expectSlots = [.. Enumerable.Range(0, 2 * Columns).Select(_ => ItemSlotView.template.Create().Get<ItemSlotView>()!)],
            resultSlots = new ListViewPool<SlotView> { template = SlotView.template, parent = grid.transform },
            recycleButton = ButtonParts.TextButton(), takeAllButton = ButtonParts.TextButton(),
        };
        var panel = new SceneObject { parts = { view }, children = { view.head, view.benchDescLabel.sceneObject.At(rest.CutTop(60, Spacing.M)) } }.Everywhere();
        // The strip spans the panel's width, and the slot sits at its centre.
        panel.children.Add(view.recycleSlot.sceneObject.At(Rect.Around(rest.CutTop(Spacing.Slot, Spacing.L).center, Spacing.Slot, Spacing.Slot)));
        panel.children.Add(view.infoLabel.sceneObject.At(rest.CutTop(72, Spacing.M)));
        foreach (var (i, slot) in view.expectSlots.Index())
            panel.children.Add(slot.sceneObject.At(rest.Slot(i, Columns)));
        // The grid gets the same area as the preview cells, as nothing is cut from rest after the
        // info line.
        panel.children.Add(grid.At(rest));
        // The presenter shows either recycle or take all, so both can have the same place. The
        // offset of 42 is half the height of 84.
        foreach (var button in new[] { view.recycleButton, view.takeAllButton })
            panel.children.Add(button.sceneObject.Around(new Vector2(0.5f, 0), new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    /// <summary>
    /// Messages rise from where the buttons lie, not from the head.
    /// </summary>
    protected override Component _notifyRoot => takeAllButton;

    public override void OnChanged()
    {
        infoLabel.text = _presenter.infoLabel;
        // Other changes, such as a new info text, must not rebind the cells.
        if (_shownResult == _presenter.resultSlots)
            return;

        _shownResult = _presenter.resultSlots;
        BindList(resultSlots, _shownResult, needDetach: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        benchDescLabel.text = _presenter.benchDescLabel;
        // Without an input slot on the bench the view's slot stays unbound.
        if (_presenter.recycleSlot is { } input)
            Bind(recycleSlot, input);
        // Ten cells here meet the presenter's ten; Zip would leave out a surplus on either side.
        foreach (var (slot, presenter) in expectSlots.Zip(_presenter.expectSlots))
            Bind(slot, presenter);
        Bind(recycleButton, _presenter.recycleButton);
        Bind(takeAllButton, _presenter.takeAllButton);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Forgets the bound list, so that OnChanged binds again after the next attaching even if
        // the presenter still holds the same one.
        _shownResult = [];
    }
}
