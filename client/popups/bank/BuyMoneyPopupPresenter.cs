/*
 * Answers true through Hide when the buy button is clicked and makes no purchase itself, so the
 * caller has to act on the answer. The money kind picks only the wording, while the name, picture
 * and price come from the bank position.
 */
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.UserExtensions;

namespace Game;

/// <summary>Offers a pack of the money that the player lacks. It answers whether they want it.</summary>
public sealed class BuyMoneyPopupPresenter(
    ITarvexCore core, ITarvexBankInfoEntity info, MoneyKind kind, ISoundManager sound, IReactiveNodeSystem queue) : TarvexPopupPresenter<bool>(sound, queue)
{
    public string titleLabel => Lang.Tr(kind == MoneyKind.Bollars ? Terms.UiBollarsPopupTitle : Terms.UiChachingsPopupTitle);

    public string descLabel =>
        Lang.Tr(kind == MoneyKind.Bollars ? Terms.UiBollarsPopupDesc : Terms.UiChachingsPopupDesc, [info.GetName().Bold()]);

    /// <summary>
    /// Empty when the position has no icon.
    /// </summary>
    public string imageName => info.icon?.name ?? "";
    public TarvexBankButtonPresenter buyButton { get; } = new(core.world.bank, queue, info);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(buyButton.onClick, OnBuyClicked);
    }

    private void OnBuyClicked()
    {
        PlayClickSound();
        Hide(true);
    }
}
