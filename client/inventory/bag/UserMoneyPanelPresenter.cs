using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The player's purse.</summary>
public sealed class UserMoneyPanelPresenter(ITarvexUserEntity user, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    public string bollarsLabel { get; private set; } = "";
    public string chachingsLabel { get; private set; } = "";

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
