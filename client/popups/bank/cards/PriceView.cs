/*
 * Draws the price of a position as a button face with a row on it: coin, old price, price, and a
 * text for what costs no chachings. Build makes all of them at once, and OnChanged shows those
 * that the presenter has a text for. It binds no click of its own, as the card around it takes the
 * touch.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Looks like a buy button, but belongs to the card that it lies on.</summary>
public sealed class PriceView : TarvexView<PricePresenter>
{
    private static readonly Ink PriceInk = Ink.Strong with { color = KitColors.Black };

    public required Image back { get; init; }
    public required TextLabel priceOldLabel { get; init; }
    public required SceneObject chachingsRoot { get; init; }
    public required TextLabel priceLabel { get; init; }
    public required TextLabel priceFreeLabel { get; init; }

    public static PriceView Build()
    {
        var coin = PanelParts.Picture(Const.RichSprites.UiChachings, KitColors.White);
        coin.rect.sizeDelta = new Vector2(36);
        var view = new PriceView
        {
            back = PanelParts.Picture("button", KitColors.White), priceOldLabel = OldPrice(),
            chachingsRoot = coin.sceneObject, priceLabel = PanelParts.Text(PriceInk, fit: TextFit.Free),
            priceFreeLabel = PanelParts.Text(PriceInk, fit: TextFit.Free),
        };
        var row = new SceneObject("Price")
        {
            parts =
            {
                new StackLayout
                {
                    isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f), padding = new Margins(0, KitSprites.ButtonEdge, 0, 0),
                },
            },
            children = { coin, view.priceOldLabel, view.priceLabel, view.priceFreeLabel },
        };
        // The object needs no variable: the view is one of its parts, and callers reach it through
        // the view's sceneObject.
        _ = new SceneObject("Price")
        {
            parts = { view }, children = { view.back.sceneObject.Everywhere(), row.Everywhere() },
        };
        return view;
    }

    /// <summary>A number that is struck through.</summary>
    public static TextLabel OldPrice()
    {
        var label = PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black.Fade(0.6f) }, fit: TextFit.Free);
        // Unarranged keeps the line out of any layout. Its anchors span the label at half height,
        // so it follows the width of the number, Spacing.S wider in all and 3 thick. As a child of
        // the label it also goes when the label is hidden.
        var line = PanelParts.Fill(ColorProvider.Get(Colors.Default.Red)).sceneObject.Unarranged();
        (line.rect.anchorMin, line.rect.anchorMax, line.rect.sizeDelta) = (new Vector2(0, 0.5f), new Vector2(1, 0.5f), new Vector2(Spacing.S, 3));
        label.sceneObject.children.Add(line);
        return label;
    }

    public override void OnChanged()
    {
        // Just a price in chachings gets the look of buying; ads, waits and free positions get the
        // second one. The free text takes its colour from that look, while the price keeps its
        // black ink.
        var price = _presenter.price;
        var look = ButtonParts.EnabledLook(price.isPriceChachingsVisible ? ButtonKind.Buy : ButtonKind.Second);
        (back.color, priceFreeLabel.color) = (look.back, look.body);
        Show(priceOldLabel, price.priceOldText);
        Show(priceLabel, price.priceChachingsText);
        Show(priceFreeLabel, _presenter.priceFreeText);
        // The coin belongs to the price, so it must not stand beside a text like the one for a
        // free position.
        chachingsRoot.SetActive(price.isPriceChachingsVisible);
    }

    private static void Show(TextLabel label, string text)
    {
        // An empty label is switched off and not merely left blank, so that it claims no spacing
        // in the row.
        label.SetSafeActive(text.Length > 0);
        label.text = text;
    }
}
