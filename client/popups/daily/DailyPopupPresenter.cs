/*
 * Drives the popup of daily presents: a list of day slots, a claim button and a timer for the wait
 * until the next present. Validate asks CanTakeDailyBonus and derives from its answer whether the
 * button works and the timer shows. A change of dailyBonusUpdate marks the popup dirty, while the
 * rare tick refreshes only the timer text. Claiming goes to the server operations, and the new
 * state comes back through the same binding.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IDailyPopupView : ITarvexView
{
    void UpdateTimer();
}

/// <summary>A present for each day that the player comes back.</summary>
public sealed class DailyPopupPresenter : TarvexPopupPresenter
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public DailyPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow) = (core, flow);
        claimButton = new TarvexTextButtonPresenter(flow.rps);
        // The slots are collected once, here; a player without a dailyBonus gets an empty list.
        slotPresenters = [.. core.world.me.dailyBonus?.slots.Select(slot => new DailySlotPresenter(core, flow, slot)) ?? []];
    }

    /// <summary>It comes by itself only once.</summary>
    public static bool isShowedInSession { get; set; }

    public IReadOnlyList<DailySlotPresenter> slotPresenters { get; }
    public TarvexTextButtonPresenter claimButton { get; }
    public bool isTimerPanelVisible { get; private set; }
    public string timerValueLabel { get; private set; } = "";
    public string titleLabel => Lang.Tr(Terms.UiDaily);
    public string timerLabel => Lang.Tr(Terms.UiDailyTimer);

    protected override void OnAttached()
    {
        base.OnAttached();
        claimButton.SetText(Lang.Tr(Terms.UiDailyClaimBtn));
        With(_flow.clientObserver).Bind(_core.world.me.dailyBonusUpdate, SetDirty);
        Bind(claimButton, OnClaimClicked);
        Bind(_flow.rareTick.tickSignal, UpdateTimer);
        isShowedInSession = true;
    }

    protected override void Validate()
    {
        base.Validate();
        var result = _core.world.me.CanTakeDailyBonus(_core.world.tasks);
        claimButton.SetEnabled(result == UserExtensions.CanTakeDailyBonusResult.Ok);
        isTimerPanelVisible = result == UserExtensions.CanTakeDailyBonusResult.NotNow;
        // A slot's state depends on the player's update and not only on the slot, so the slots are
        // refreshed together with the popup.
        foreach (var slot in slotPresenters)
            slot.SetDirty();
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        if (!isTimerPanelVisible)
            return;

        // With nextTick 500 and serverTick 480, the 20 ticks left are formatted. At zero, or with
        // no update, the else branch marks the popup dirty so that Validate asks again whether the
        // present can be taken.
        if (_core.world.me.dailyBonusUpdate is { } update && update.nextTick - _core.time.serverTick is var ticks and > 0)
        {
            timerValueLabel = TimeHelper.FormatTimeSpan(ticks);
            (_view as IDailyPopupView)?.UpdateTimer();
        }
        else
        {
            SetDirty();
        }
    }

    private async Task OnClaimClicked()
    {
        PlayClickSound();
        // The notice appears only on success; otherwise the popup just stays as it was.
        if (await _core.ops.TakeDailyBonus())
        {
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyDailyClaimed), NotificationType.NotifyGood);
        }
    }
}
