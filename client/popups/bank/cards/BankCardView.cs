/*
 * Lays out one card that serves goods, savings and subscriptions alike, and switches its pieces on
 * or off to suit the presenter. Build creates the pieces once and lets several share a place:
 * description, slots and savings account in the middle, price, take button and waiting text at the
 * bottom. OnAttached then writes what stays fixed for a presenter and binds the child views.
 * OnChanged rereads what can change while the card is shown, such as visibility, badges and the
 * state of a subscription.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Shows every kind of position: the picture, the name, something to say about it, and the price.</summary>
public sealed class BankCardView : TarvexView<BankProductCardPresenter>
{
    /// <summary>
    /// Build works out the lower margins of its rows from this, so the card has to be laid out at
    /// this height for the rows to keep theirs.
    /// </summary>
    public const float Height = 372;

    private const float SlotSize = 64;
    private const float PictureSize = 150;

    public static readonly Template template = new("Bank card", Build);

    public required TarvexButton button { get; init; }
    public required Image itemIcon { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required SceneObject slotsRoot { get; init; }
    /// <summary>
    /// Holds MaxVisibleSlotsCount views. The presenter gives no more than that: of five stacks it
    /// shows three and puts "+2" into the counter.
    /// </summary>
    public required ItemSlotView[] slots { get; init; }
    public required TextLabel counterLabel { get; init; }
    public required BankAccountView bankAccount { get; init; }
    public required PriceView priceView { get; init; }
    public required TarvexTextButton takeButton { get; init; }
    public required TextLabel takenLabel { get; init; }
    public required BankBadgeView badge { get; init; }

    /// <summary>Of a subscription.</summary>
    public required SceneObject timer { get; init; }

    public required TextLabel timerLabel { get; init; }

    public override void OnChanged()
    {
        // A position that can't be bought at the moment hides its whole card, so this is checked
        // again on each change and not just on attaching.
        sceneObject.SetActive(_presenter.isVisible);
        badge.Show(_presenter.badgeLabel, _presenter.badgeColorIdx, _presenter.saleLabel);

        var subscription = _presenter as BankSubscriptionCardPresenter;
        // True for a card that is no subscription and for one not yet bought. While a subscription
        // runs, the card can't be clicked and the price goes, which frees the bottom row for the
        // take button or the waiting text.
        button.isEnabled = subscription is not { isActive: true };
        priceView.sceneObject.SetActive(button.isEnabled);
        takenLabel.text = subscription?.takenLabel ?? "";
        timerLabel.text = subscription?.periodLabel ?? "";
        // The period is empty for other products and once no periods are left, and then the clock
        // goes together with its text.
        timer.SetActive(timerLabel.text.Length > 0);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        itemIcon.Show(_presenter.iconName);
        (nameLabel.text, descLabel.text) = (_presenter.nameLabel, _presenter.descLabel);
        counterLabel.SetSafeActive(_presenter.counterLabel.Length > 0);
        counterLabel.text = _presenter.counterLabel;
        slotsRoot.SetActive(_presenter.slots.Count > 0);
        BindList(slots, _presenter.slots);
        bankAccount.SetSafeActive(_presenter.bankAccount is not null);
        if (_presenter.bankAccount is { } account)
            Bind(bankAccount, account);
        // The description lies in the same rectangle as the slots and the account, so it gives way
        // to either of them.
        descLabel.SetSafeActive(_presenter.slots.Count == 0 && _presenter.bankAccount is null);
        // Other products have no presenter for this button. For a subscription, the presenter's
        // Validate shows it just while there is a reward to take.
        takeButton.SetSafeActive(_presenter is BankSubscriptionCardPresenter);
        if (_presenter is BankSubscriptionCardPresenter subscription)
            Bind(takeButton, subscription.takeButton);
        Bind(priceView, _presenter.pricePresenter);
        Bind(button.onClick, _presenter.OnCardClicked);
    }

    private static SceneObject Build()
    {
        var card = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        card.isTouchable = true;
        var (timer, days) = PanelParts.SignBadge(Sign.Clock);
        var view = new BankCardView
        {
            button = new TarvexButton { contentRoot = card.sceneObject, hasScale = true }, itemIcon = PanelParts.Sign(Sign.Gift, KitColors.White),
            nameLabel = PanelParts.Text(Ink.Strong, TextAlign.Center), descLabel = PanelParts.Text(Ink.Small, TextAlign.Center, fit: TextFit.Wrap),
            slotsRoot = new SceneObject("Contents") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) } } },
            slots = [.. Enumerable.Range(0, BankProductCardPresenter.MaxVisibleSlotsCount).Select(_ => ItemSlotView.template.Create().Get<ItemSlotView>()!)],
            counterLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free), bankAccount = BankAccountView.Build(), priceView = PriceView.Build(),
            takeButton = ButtonParts.TextButton(), takenLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center), badge = BankBadgeView.Build(),
            timer = timer, timerLabel = days,
        };
        foreach (var slot in view.slots)
        {
            slot.sceneObject.Add(new LayoutElement { preferredWidth = SlotSize, preferredHeight = SlotSize });
            view.slotsRoot.children.Add(slot);
        }

        // Comes after the slots, so that the row ends with the number of the stacks left out.
        view.slotsRoot.children.Add(view.counterLabel);
        var parts = card.sceneObject.children;
        parts.Add(view.itemIcon.sceneObject.Hanging(new Vector2(0.5f, 1), new Vector2(PictureSize), new Vector2(0, -Spacing.M)));
        AddRow(view.nameLabel.sceneObject, PictureSize + Spacing.M + Spacing.Xs, 36);
        // Three parts on one place, right below the name, which is 36 high. OnAttached decides
        // which of them show.
        foreach (var part in new[] { view.descLabel.sceneObject, view.slotsRoot, view.bankAccount.sceneObject })
            AddRow(part, PictureSize + Spacing.M + Spacing.S + 36, 76);
        // These share the bottom row without covering each other: the price needs an inactive
        // subscription or none, the button a reward that is due, and the text an active
        // subscription with nothing due.
        foreach (var part in new[] { view.priceView.sceneObject, view.takeButton.sceneObject, view.takenLabel.sceneObject })
            AddRow(part, Height - Spacing.M - 68, 68);
        parts.Add(view.badge);
        parts.Add(new SceneObject("Days") { parts = { new StackLayout { isHorizontal = true, align = Vector2.UnitX } }, children = { timer } }
            .Hanging(Vector2.One, new Vector2(200, 36), new Vector2(-Spacing.M, -Spacing.M)));
        return new SceneObject { parts = { view, view.button }, children = { card.sceneObject.Everywhere() } };

        // Turns a top and a height into margins. For the price row the lower one is 372 - (372 -
        // Spacing.M - 68) - 68, which is Spacing.M again.
        void AddRow(SceneObject part, float top, float height)
        {
            parts.Add(part);
            part.rect.Fill(Spacing.M, Height - top - height, Spacing.M, top);
        }
    }
}
