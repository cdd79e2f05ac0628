/*
 * Lays out one row of the inbox, with the slot on the left, the take button on the right and the
 * texts between them. Build makes the row for a given width, OnAttached binds slot and button to
 * their own presenters, and OnChanged writes the texts and the badge.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class InboxCardView : TarvexView<InboxCardPresenter>
{
    private const float Height = 128;

    public required ItemSlotView slotView { get; init; }
    public required TextLabel stackNameLabel { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required BankBadgeView newBadge { get; init; }
    public required TarvexTextButton takeButton { get; init; }

    public static SceneObject Build(float width)
    {
        var view = new InboxCardView
        {
            slotView = ItemSlotView.template.Create().Get<ItemSlotView>()!, stackNameLabel = PanelParts.Text(Ink.Strong),
            timerLabel = PanelParts.Text(Ink.Small with { color = ColorProvider.Get(Colors.Default.Orange) }), newBadge = BankBadgeView.Build(),
            takeButton = ButtonParts.TextButton(),
        };
        // Each cut takes its piece off area, and the children are made in the order they are
        // written. So slot and button must come before the texts, which get what is left.
        var area = new Rect(0, 0, width, Height).Inset(Spacing.M, Spacing.M);
        var card = new SceneObject
        {
            parts = { view },
            children =
            {
                PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.Everywhere(),
                view.slotView.sceneObject.At(area.CutLeft(Spacing.Slot, Spacing.M)),
                view.takeButton.sceneObject.At(area.CutRight(220, Spacing.M).Inset(0, Spacing.S)),
                new SceneObject("Texts")
                {
                    parts = { new StackLayout { stretches = true, spacing = Spacing.Xs, align = new Vector2(0, 0.5f) } },
                    children = { view.newBadge, view.stackNameLabel, view.timerLabel },
                }.At(area),
            },
        };
        // The pieces were placed for exactly this size, so it has to match the width and Height
        // that area began with.
        card.rect.sizeDelta = new Vector2(width, Height);
        return card;
    }

    public override void OnChanged()
    {
        (stackNameLabel.text, timerLabel.text) = (_presenter.stackNameLabel, _presenter.timerLabel);
        // Most entries don't spoil, and without the empty label the stack can centre the name
        // alone.
        timerLabel.SetSafeActive(_presenter.timerLabel.Length > 0);
        newBadge.SetSafeActive(_presenter.isNewVisible);
        // The badge view has two labels. The empty sale switches off the second, so just the one
        // for new entries can show, and SetSafeActive above hides the whole view for the others.
        newBadge.Show(Lang.Tr(Terms.UiBankBadgeNew), Colors.Bank.New, sale: "");
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(slotView, _presenter.slotPresenter);
        Bind(takeButton, _presenter.takeButtonPresenter);
    }
}
