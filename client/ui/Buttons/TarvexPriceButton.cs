/*
 * Shows a label, a price and the icon of the money it is paid in. The presenter keeps the three
 * and marks itself dirty on each change; the view writes them out in DrawBody.
 */
using Tarvex.Core;
using Vessel.Maths;
using Vessel.Ui;

namespace TarvexLib;

public sealed class TarvexPriceButtonPresenter(IReactiveNodeSystem queue) : TarvexSmartButtonPresenter(queue)
{
    public string priceLabel { get; private set; } = "";
    public string valueLabel { get; private set; } = "";
    public string moneyIconName { get; private set; } = Const.RichSprites.UiBollars;

    public void SetTexts(string label, string value)
    {
        (priceLabel, valueLabel) = (label, value);
        SetDirty();
    }

    /// <summary>
    /// Passes the current value along, so that changing one text leaves the other as it is.
    /// </summary>
    public void SetText(string label) => SetTexts(label, valueLabel);

    public void SetPriceValue(string value) => SetTexts(priceLabel, value);

    public void SetMoneyIcon(UserExtensions.MoneyKind kind)
    {
        moneyIconName = Const.RichSprites.GetIconName(kind);
        SetDirty();
    }
}

public sealed class TarvexPriceButton : TarvexPaintedButton<TarvexPriceButtonPresenter>
{
    /// <summary>
    /// On a scale to 255, so the icon keeps 40 percent of its opacity.
    /// </summary>
    private const byte DisabledAlpha = 102;

    public required TextLabel priceLabel { get; init; }
    public required TextLabel valueLabel { get; init; }
    public required Image priceIcon { get; init; }

    protected override void DrawBody(Rgba color)
    {
        (priceLabel.text, valueLabel.text) = (_presenter.priceLabel, _presenter.valueLabel);
        priceLabel.color = valueLabel.color = color;
        priceIcon.sprite = UiWorld.FindSprite(_presenter.moneyIconName);
        // Just the alpha follows the state. The icon keeps its own red, green and blue, unlike the
        // labels, which take the body colour.
        priceIcon.color = priceIcon.color with { a = _presenter.isEnabled ? byte.MaxValue : DisabledAlpha };
    }
}
