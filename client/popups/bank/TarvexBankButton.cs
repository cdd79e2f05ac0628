/*
 * Shows the price of a bank position on a button. The presenter's Validate turns the position's
 * price data into texts and flags, and the view's DrawBody copies these onto labels and icons that
 * share one row. Clicking buys nothing by itself: the popup that owns the button binds to the
 * click and decides what follows.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Buys what the bank offers. It shows the price as that changes.</summary>
public sealed class TarvexBankButtonPresenter(ITarvexBankSpace bankSpace, IReactiveNodeSystem queue, ITarvexBankInfoEntity? position = null)
    : TarvexSmartButtonPresenter(queue)
{
    /// <summary>
    /// May be null until SetBankInfo is called. Validate then stops early and the defaults stand,
    /// which show the buy label alone.
    /// </summary>
    private ITarvexBankInfoEntity? _bankInfoEntity = position;

    public string buyLabel { get; } = Lang.Tr(Terms.UiBankBuyButton);
    public string priceCoinsText { get; private set; } = "";
    public string oldPriceText { get; private set; } = "";
    public string priceFreeText { get; private set; } = "";
    public bool isPriceCoinsVisible { get; private set; }
    public bool isOldPriceVisible { get; private set; }
    public bool isPriceFreeVisible { get; private set; }

    /// <summary>Nobody knows what will be in it.</summary>
    public bool isGatcha { get; private set; }

    public bool isBuyLabelActive { get; private set; } = true;

    /// <summary>
    /// Lets one button serve another position. The texts change only when Validate next runs, hence
    /// the SetDirty.
    /// </summary>
    public void SetBankInfo(ITarvexBankInfoEntity position)
    {
        _bankInfoEntity = position;
        SetDirty();
    }

    protected override void Validate()
    {
        base.Validate();
        if (_bankInfoEntity is not { } position)
            return;

        // Asked anew on each validation, since the price depends on the state of the bank as well
        // as on the position.
        var price = position.GetPriceData(bankSpace).Describe(bankSpace);
        (isPriceCoinsVisible, isOldPriceVisible) = (price.isPriceChachingsVisible, price.isPriceOldVisible);
        (priceCoinsText, oldPriceText) = (price.priceChachingsText, price.priceOldText);

        var isAccount = position.account is not null;
        // Savings borrow the free label for a text of their own, so it shows for them even when
        // the price data does not say free.
        isPriceFreeVisible = price.isPriceFreeVisible || isAccount;
        priceFreeText = Lang.Tr(isAccount ? Terms.UiBankTakeAllButton : Terms.UiBankFreeButton);
        // Any one of the three entries is enough. The cast gives the operands of ?? a common type.
        // A free position is not marked, so it shows the buy label and the free label without the
        // gift icon.
        isGatcha = !price.isPriceFreeVisible && (position.gacha ?? (object?)position.x5 ?? position.x10) is not null;
        // A plain paid position shows the buy label and its price, a paid gacha the gift icon in
        // place of that label, and savings only their own text beside any price.
        isBuyLabelActive = !isGatcha && !isAccount;
    }
}

public sealed class TarvexBankButton : TarvexPaintedButton<TarvexBankButtonPresenter>
{
    public required Image gachaIcon { get; init; }
    public required TextLabel buyLabel { get; init; }
    public required TextLabel priceFreeLabel { get; init; }
    public required TextLabel priceOldLabel { get; init; }
    public required Image chachingsIcon { get; init; }
    public required TextLabel priceLabel { get; init; }

    public static TarvexBankButton Build()
    {
        var back = PanelParts.Fill(Rgba.White, Round.Card);
        back.isTouchable = true;
        var button = new TarvexBankButton
        {
            back = back, contentRoot = back.sceneObject, hasScale = true, enabledLook = ButtonParts.EnabledLook(ButtonKind.Buy),
            pressedLook = ButtonParts.PressedLook(), disabledLook = ButtonParts.DisabledLook(),
            gachaIcon = Icon(PanelParts.Sign(Sign.Gift, KitColors.Black)), buyLabel = Text(Ink.Strong), priceFreeLabel = Text(Ink.Strong),
            priceOldLabel = PriceView.OldPrice(), chachingsIcon = Icon(PanelParts.Picture(Const.RichSprites.UiChachings, KitColors.White)),
            priceLabel = Text(Ink.Strong),
        };
        // Hidden parts are switched off in DrawBody, so this one row serves each mix of icon,
        // label and price.
        back.sceneObject.Add(new StackLayout
        {
            isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f), padding = new Margins(0, KitSprites.ButtonEdge, 0, 0),
        });
        // The order here is the order in the row: the old price stands between the coin icon and
        // the current price.
        foreach (var part in (ReadOnlySpan<Component>)
            [button.gachaIcon, button.buyLabel, button.priceFreeLabel, button.chachingsIcon, button.priceOldLabel, button.priceLabel])
            back.sceneObject.children.Add(part);
        // The new object is not kept in a variable because the button is one of its parts, and
        // callers reach it through the button's sceneObject.
        _ = new SceneObject("Buy") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;

        static TextLabel Text(Ink ink) => PanelParts.Text(ink, fit: TextFit.Free);

        static Image Icon(Image icon)
        {
            icon.rect.sizeDelta = new Vector2(36);
            return icon;
        }
    }

    /// <summary>
    /// Refreshes the contents along with the colour. The old price and the coin icon are not
    /// tinted, so they keep their own colours in each look of the button.
    /// </summary>
    protected override void DrawBody(Rgba color)
    {
        gachaIcon.color = buyLabel.color = priceFreeLabel.color = priceLabel.color = color;
        gachaIcon.SetSafeActive(_presenter.isGatcha);
        Show(buyLabel, _presenter.isBuyLabelActive, _presenter.buyLabel);
        Show(priceFreeLabel, _presenter.isPriceFreeVisible, _presenter.priceFreeText);
        Show(priceOldLabel, _presenter.isOldPriceVisible, _presenter.oldPriceText);
        Show(priceLabel, _presenter.isPriceCoinsVisible, _presenter.priceCoinsText);
        chachingsIcon.SetSafeActive(_presenter.isPriceCoinsVisible);
    }

    /// <summary>
    /// The text is set even while the label is hidden, so nothing outdated is left when it appears.
    /// </summary>
    private static void Show(TextLabel label, bool isVisible, string text)
    {
        label.SetSafeActive(isVisible);
        label.text = text;
    }
}
