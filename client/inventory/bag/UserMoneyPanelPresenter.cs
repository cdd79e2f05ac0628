using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The player's purse.</summary>
/// <param name="buy">Leads to what the bank has of a kind of money. Without it, the purse only tells.</param>
public sealed class UserMoneyPanelPresenter(
    ITarvexUserEntity user, ITickChangingObserver observer, IReactiveNodeSystem queue, Action<BankCategory>? buy = null)
    : TarvexSingleReactivePresenter(queue)
{
    public bool canBuy => buy is not null;
    public string bollarsLabel { get; private set; } = "";
    public string chachingsLabel { get; private set; } = "";

    public void OnBuyBollarsClicked() => buy?.Invoke(BankCategory.Bollars);

    public void OnBuyChachingsClicked() => buy?.Invoke(BankCategory.Chachings);

    protected override void OnAttached()
    {
        base.OnAttached();
        if (user.money is { } money)
            With(observer).Bind(money, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        if (user.money is not { } money)
            return;

        bollarsLabel = money.bollars.ToStringWithSeparatedThousandths();
        chachingsLabel = money.chaching.ToStringWithSeparatedThousandths();
    }
}
