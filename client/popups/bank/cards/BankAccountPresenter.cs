/*
 * Works out the amount, the fill and the time left of the player's savings. It follows the rare
 * tick as well as the bank, because the time left shrinks even when the bank does not change.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>How much has gathered in the player's savings, and when they are full.</summary>
public sealed class BankAccountPresenter(ITarvexBankInfoEntity info, ITarvexCore core, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    /// <summary>The player has such an account.</summary>
    public bool isActive { get; private set; }

    public string currentAmountLabel => Lang.Tr(Terms.UiBankBankAccountAmountTitle);
    public string timerLabel => Lang.Tr(Terms.UiBankBankAccountTimerTitle);
    public string currentAmount { get; private set; } = "";
    public string timer { get; private set; } = "";
    public float barValue { get; private set; }
    public bool isFull { get; private set; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(flow.rareTick.tickSignal, SetDirty);
        With(flow.clientObserver).Bind(core.world.bank, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var account = core.world.bank[info.id]?.account;
        // Needs both the player's account and the position's terms. Without them the other values
        // stay as they were, and isActive tells the view to hide them.
        isActive = account is not null && info.account is not null;
        if (!isActive)
            return;

        var (amount, terms) = (account!.amount, info.account!);
        currentAmount = $"{amount} / {terms.capacity}";
        barValue = (float)amount / terms.capacity;
        isFull = amount >= terms.capacity;
        // Time left is a refill period for each missing unit, less what has passed since the last
        // award. With capacity 10, amount 7, period 100, last award at tick 1000 and now 1040,
        // that is 300 - 40 = 260 ticks. The cast makes the product 64-bit. Full savings skip this
        // and keep the last text.
        if (!isFull)
            timer = TimeHelper.FormatTimeSpan(
                (long)(uint)terms.refillPeriod * (terms.capacity - amount) + (account.lastAwardedTick - core.world.me.currentTick));
    }
}
