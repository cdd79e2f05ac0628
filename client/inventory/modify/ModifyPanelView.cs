/*
 * Builds and drives a bench panel where the player picks a modification card, sees the materials
 * it needs and presses a button. Build makes the object tree without a presenter; OnAttached then
 * sets the fixed texts and binds the material slots and the button, and OnChanged follows the
 * presenter's cards and selection. Two roots share one area, and the number of cards decides which
 * of them shows. The list bound last is remembered, so a change of selection alone does not bind
 * the cards again.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ModifyPanelView : BenchPanelView<ModifyPanelPresenter>
{
    private const int Columns = 5;

    private static readonly Vector2 CardSize = new(252, 262);

    public static readonly Template template = new("Modify panel", Build);

    /// <summary>
    /// The list the cards were last bound to, compared by reference in OnChanged and emptied on
    /// detach.
    /// </summary>
    private IReadOnlyList<ModifyCardPresenter> _shownCards = [];

    public required TextLabel benchDescLabel { get; init; }
    public required SceneObject unselectedRoot { get; init; }
    public required TextLabel unselectedLabel { get; init; }
    public required SceneObject selectedRoot { get; init; }
    public required TextLabel modifyLabel { get; init; }
    public required ListViewPool<ModifyCardView> cards { get; init; }
    public required SceneObject requiredRoot { get; init; }
    public required TextLabel requiredLabel { get; init; }
    public required ItemSlotView[] requiredSlots { get; init; }

    /// <summary>Shows while the bench can get better.</summary>
    public required TextLabel hintLabel { get; init; }

    public required TarvexTextButton modifyButton { get; init; }

    protected override Component _notifyRoot => modifyButton;

    public static SceneObject Build()
    {
        // CutTop takes a strip off the top and leaves the remainder in this variable, so the order
        // of the cuts is the order on the screen. Moving one shifts whatever is cut after it.
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var grid = new SceneObject("Cards") { parts = { new GridLayout { columns = 2, spacing = Spacing.S, cellSize = CardSize } } };
        var view = new ModifyPanelView
        {
            head = BenchHead.Build(rest.CutTop(Spacing.Touch, Spacing.Xs)), benchDescLabel = PanelParts.Paragraph(Ink.Small),
            unselectedRoot = new SceneObject("Unselected"),
            unselectedLabel = PanelParts.Paragraph(Ink.Body, TextAlign.Center), selectedRoot = new SceneObject("Selected"),
            modifyLabel = PanelParts.Text(Ink.Heading),
            cards = new ListViewPool<ModifyCardView> { template = ModifyCardView.template, parent = grid.transform },
            requiredRoot = new SceneObject("Materials"), requiredLabel = PanelParts.Text(Ink.Heading),
            requiredSlots = [.. Enumerable.Range(0, 4).Select(_ => ItemSlotView.template.Create().Get<ItemSlotView>()!)],
            hintLabel = PanelParts.Paragraph(Ink.Small), modifyButton = ButtonParts.TextButton(),
        };
        var panel = new SceneObject { parts = { view }, children = { view.head, view.benchDescLabel.sceneObject.At(rest.CutTop(60, Spacing.M)) } }.Everywhere();
        // Both roots get the whole remainder and lie on top of each other, which works because
        // OnChanged activates one and deactivates the other.
        panel.children.Add(view.unselectedRoot.At(rest));
        panel.children.Add(view.selectedRoot.At(rest));

        // Starts at zero because what follows is placed inside unselectedRoot, not inside the
        // panel.
        var well = new Rect(0, 0, rest.width, 240);
        view.unselectedRoot.children.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(well));
        view.unselectedRoot.children.Add(PanelParts.Sign(Sign.Hammer, ColorProvider.Get(Colors.Default.Ashe)).sceneObject
            .At(Rect.Around(well.center - new Vector2(0, 40), 88, 88)));
        view.unselectedRoot.children.Add(view.unselectedLabel.sceneObject.At(well.CutBottom(88).Inset(Spacing.L, 0)));

        rest = new Rect(0, 0, rest.width, rest.height);
        view.selectedRoot.children.Add(view.modifyLabel.sceneObject.At(rest.CutTop(40, Spacing.S)));
        view.selectedRoot.children.Add(grid.At(rest.CutTop(CardSize.Y, Spacing.M)));
        // The height adds up what goes inside: 40 for the heading, the gap and a single row of
        // slots. The four slots fit that row because it has five columns.
        view.selectedRoot.children.Add(view.requiredRoot.At(rest.CutTop(40 + Spacing.S + Spacing.Slot, Spacing.S)));
        var materials = new Rect(0, 0, rest.width, 200);
        view.requiredRoot.children.Add(view.requiredLabel.sceneObject.At(materials.CutTop(40, Spacing.S)));
        foreach (var (i, slot) in view.requiredSlots.Index())
            view.requiredRoot.children.Add(slot.sceneObject.At(materials.Slot(i, Columns)));

        var bottom = new Vector2(0.5f, 0);
        // Counted from the bottom edge: the button is 84 high with its centre at 42, so it ends at
        // 84. The hint is 56 high with its centre at 124, so it starts at 96 and leaves a gap of
        // 12.
        panel.children.Add(view.hintLabel.sceneObject.Around(bottom, new Vector2(0, 84 + 40), new Vector2(PlayerPopupView.StationWidth, 56)));
        panel.children.Add(view.modifyButton.sceneObject.Around(bottom, new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    public override void OnChanged()
    {
        unselectedRoot.SetActive(_presenter.cards.Count == 0);
        selectedRoot.SetActive(_presenter.cards.Count > 0);
        requiredRoot.SetActive(_presenter.selectedCard is not null);
        // This compares references, not contents. The presenter has to hand over a new list for
        // the cards to be bound again; one changed in place is not noticed here.
        if (_shownCards == _presenter.cards)
            return;

        _shownCards = _presenter.cards;
        BindList(cards, _shownCards, needDetach: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (benchDescLabel.text, unselectedLabel.text) = (_presenter.benchDescLabel, _presenter.unselectedLabel);
        (modifyLabel.text, requiredLabel.text) = (Lang.Tr(Terms.UiUpgradeBenchChooseMod), Lang.Tr(Terms.UiCraftRequiredMaterials));
        hintLabel.text = Lang.Tr(Terms.UiUpgradeBenchUpgrade);
        // Read once per attach; OnChanged does not touch the hint.
        hintLabel.sceneObject.SetActive(_presenter.isHintVisible);
        // Zip stops at the shorter side, so slot views beyond the presenter's slots stay unbound.
        foreach (var (slot, presenter) in requiredSlots.Zip(_presenter.requiredSlots))
            Bind(slot, presenter);
        Bind(modifyButton, _presenter.modifyButton);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Forgetting the list makes the next attach bind its cards even if the presenter still
        // holds the same list object.
        _shownCards = [];
    }
}
