using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The player's purse.</summary>
/// <param name="show">Shows what the bank has of a kind of money; by default, it opens the bank there.</param>
public sealed class UserMoneyPanelPresenter(ITarvexCore core, TarvexAppFlow flow, Action<BankCategory>? show = null)
    : TarvexSingleReactivePresenter(flow.rps)
{
    public string bollarsLabel { get; private set; } = "";
    public string chachingsLabel { get; private set; } = "";

    /// <summary>New players don't know the bank yet.</summary>
    public bool canBuy { get; private set; }

    private ITarvexUserMoney? money => core.world.me.money;

    public void OnBuyClicked(BankCategory category)
    {
        flow.soundManager.Play(SoundName.UiClick);
        if (show is not null)
            show(category);
        else
            flow.popupFactory.ShowBankCategory(category).Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(flow.clientObserver).Bind(money, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        canBuy = core.world.IsAdvancedUIVisible();
        bollarsLabel = (money?.bollars ?? 0).ToStringWithSeparatedThousandths();
        chachingsLabel = (money?.chaching ?? 0).ToStringWithSeparatedThousandths();
    }
}
