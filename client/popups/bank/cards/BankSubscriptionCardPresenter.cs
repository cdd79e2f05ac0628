using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Chachings for each day. Once it is bought, the card hands them out.</summary>
public sealed class BankSubscriptionCardPresenter : BankProductCardPresenter
{
    public BankSubscriptionCardPresenter(ITarvexBankInfoEntity info, ITarvexCore core, TarvexAppFlow flow) : base(info, core, flow)
    {
        takeButton = new TarvexTextButtonPresenter(flow.rps);
        takeButton.SetText(Lang.Tr(Terms.UiTasksTakeRewardBtn));
    }

    public TarvexTextButtonPresenter takeButton { get; }

    /// <summary>How long it lasts. Empty once it has ended: what is left then is the last reward.</summary>
    public string periodLabel => (state?.GetLeftSubscriptionPeriods() ?? (int)info.subscription!.period) is var left and > 0
        ? Lang.Tr(Terms.UiBankBankSubscriptionEndFrom, left)
        : "";

    public bool isActive => state is not null;
    public bool canTake => state?.subscription is { } terms && terms.nextAwardTick < _core.world.me.currentTick;

    /// <summary>When there is something to take again; empty while there is.</summary>
    public string takenLabel { get; private set; } = "";

    private ITarvexBankEntity? state => _core.world.bank[info.id] is { subscription: not null } bought ? bought : null;

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_flow.rareTick.tickSignal, SetDirty);
        Bind(takeButton, OnTakeClicked);
    }

    protected override void Validate()
    {
        base.Validate();
        takeButton.SetVisible(canTake);
        takenLabel = "";
        if (state?.subscription is not { } terms)
            return;

        (badgeLabel, badgeColorIdx, saleLabel) = (Lang.Tr(Terms.UiBankBadgeActive), Colors.Bank.Active, "");
        if (!canTake)
            takenLabel = Lang.Tr(Terms.UiBankBankSubscriptionNextReward, TimeHelper.FormatTimeSpan(terms.nextAwardTick - _core.time.serverTick));
    }

    private async Task OnTakeClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        await _flow.bankController.TakeChachingsFromBankSubscription(info);
        SetDirty();
    }
}
