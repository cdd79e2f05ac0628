/*
 * Shows the two sums of the player's money, each with an icon and a plus button that leads to the
 * bank. Build puts the parts together, OnChanged copies the presenter's labels, and clicks go back
 * to the presenter with the kind of money.
 */
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class UserMoneyPanelView : TarvexView<UserMoneyPanelPresenter>
{
    private const float IconSize = 32;

    public required TextLabel bollarsLabel { get; init; }
    public required TextLabel chachingsLabel { get; init; }
    public required TarvexButton buyBollarsButton { get; init; }
    public required TarvexButton buyChachingsButton { get; init; }

    /// <summary>One sum beside the other, right-aligned.</summary>
    /// <param name="plusKind">Of the buttons that lead to the bank.</param>
    public static UserMoneyPanelView Build(ButtonKind plusKind = ButtonKind.Second)
    {
        var view = new UserMoneyPanelView
        {
            bollarsLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free), chachingsLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
            buyBollarsButton = Plus(), buyChachingsButton = Plus(),
        };
        _ = new SceneObject("Money")
        {
            parts = { view, new StackLayout { isHorizontal = true, spacing = Spacing.L, align = new(1, 0.5f) } },
            children =
            {
                Sum(Sign.Bollar, view.bollarsLabel, view.buyBollarsButton), Sum(Sign.Chaching, view.chachingsLabel, view.buyChachingsButton),
            },
        };
        return view;

        // Takes the label and button from the view instead of making them, because OnChanged and
        // OnAttached need the same ones.
        static SceneObject Sum(Sign sign, TextLabel label, TarvexButton buyButton)
        {
            var icon = PanelParts.Sign(sign, KitColors.White);
            icon.rect.sizeDelta = new(IconSize);
            return new SceneObject("Sum")
            {
                parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new(1, 0.5f) } }, children = { icon, label, buyButton },
            };
        }

        TarvexButton Plus()
        {
            var plus = ButtonParts.IconButton(Sign.Plus, plusKind);
            // The row is arranged by a StackLayout, so the button states its size through a
            // LayoutElement rather than through its rect.
            plus.sceneObject.Add(new LayoutElement { preferredWidth = Spacing.Touch, preferredHeight = Spacing.Touch });
            return plus;
        }
    }

    public override void OnChanged()
    {
        (bollarsLabel.text, chachingsLabel.text) = (_presenter.bollarsLabel, _presenter.chachingsLabel);
        // Only the plus buttons depend on canBuy; the sums stay visible for players who don't have
        // the bank yet.
        buyBollarsButton.SetSafeActive(_presenter.canBuy);
        buyChachingsButton.SetSafeActive(_presenter.canBuy);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // The category tells the presenter which button was clicked; whether the bank opens or a
        // given callback runs is decided there.
        Bind(buyBollarsButton.onClick, () => _presenter.OnBuyClicked(BankCategory.Bollars));
        Bind(buyChachingsButton.onClick, () => _presenter.OnBuyClicked(BankCategory.Chachings));
    }
}
