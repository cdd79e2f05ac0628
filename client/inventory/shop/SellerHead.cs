/*
 * Shows who runs a shop, in a block at the top of its panel. Seller.Of turns a shop's type into
 * texts and an icon name, Build lays out the labels and the icon, and Show fills them in from a
 * Seller.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <param name="desc">What they say.</param>
public sealed record Seller(string name, string category, string icon, string desc)
{
    public static Seller Of(ITarvexShopInfoEntity? shop)
    {
        // A missing shop, or one without a type, is presented as a Resource shop, so the head has
        // something to show.
        var type = shop?.type?.type ?? ShopType.Resource;
        // The description depends on a fresh random source, so a second call may give other words.
        // Keep the Seller for as long as the text should stay the same.
        return new Seller(type.GetShopSellerName(), type.GetShopTypeName(), Const.GetIconByShopType(type), type.GetShopSellerDesc(new QzRandom()));
    }
}

/// <summary>Who sells here.</summary>
public sealed class SellerHead : TarvexAsset
{
    public const float Height = 176;

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required Image icon { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel categoryLabel { get; init; }
    public required TextLabel descLabel { get; init; }

    public static SellerHead Build(Rect place)
    {
        var head = new SellerHead
        {
            icon = PanelParts.Picture(Const.Sprites.UiBank, ColorProvider.Get(Colors.Default.GreyLight)), nameLabel = PanelParts.Text(Ink.Heading),
            categoryLabel = PanelParts.Text(Ink.Small), descLabel = PanelParts.Paragraph(Ink.Body),
        };
        var rest = new Rect(0, 0, place.width, place.height);
        var row = rest.CutTop(72, Spacing.S);
        // The order of the cuts matters: the icon takes the left of the row first, the name gets
        // all that remains, and the category then takes the bottom 32 of that same space.
        _ = new SceneObject("Seller")
        {
            parts = { head },
            children =
            {
                head.icon.sceneObject.At(Rect.Around(row.CutLeft(64, Spacing.M).center, 56, 56)), head.nameLabel.sceneObject.At(row),
                head.categoryLabel.sceneObject.At(row.CutBottom(32)), head.descLabel.sceneObject.At(rest),
            },
        }.At(place);
        return head;
    }

    public void Show(Seller seller)
    {
        (nameLabel.text, categoryLabel.text, descLabel.text) = (seller.name, seller.category, seller.desc);
        // The name's area is as high as the whole row, so without a category below it the name is
        // centred.
        nameLabel.verticalAlign = seller.category == "" ? 0.5f : 0;
        icon.sprite = _lazyView.instance!.sprites.Get(seller.icon);
    }
}
