/*
 * Decides whether the daily bonus button is hidden, offers a claim or counts down. Validate
 * derives the three flags from one CanTakeDailyBonus result, and the rare tick then refreshes only
 * the countdown text through UpdateTimer. When the countdown runs out, UpdateTimer marks the
 * presenter dirty, so that the next validation asks the world again.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IDailyButtonView : ITarvexView
{
    void OnTimerUpdate();
}

/// <summary>Leads to the daily bonus, and says when the next one comes.</summary>
public sealed class DailyButtonPresenter(
    ITarvexWorld world, ITarvexTime time, IRareTick rareTick, PopupFactory factory, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter<IDailyButtonView>(queue)
{
    public bool isVisible { get; private set; }
    public bool isButtonLabelVisible { get; private set; }
    public bool isTimerLabelVisible { get; private set; }
    public string timerLabel { get; private set; } = "";
    public string buttonLabel => Lang.Tr(Terms.UiDailyClaimBtn);

    public void OnClicked() => factory.ShowDaily().Forget();

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(rareTick.tickSignal, UpdateTimer);
        Bind(Lang.langChangedSignal, SetDirty);
        With(observer).Bind(world.me.dailyBonusUpdate, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var result = world.me.CanTakeDailyBonus(world.tasks);
        isVisible = result != UserExtensions.CanTakeDailyBonusResult.UserIsNotReady;
        isTimerLabelVisible = result == UserExtensions.CanTakeDailyBonusResult.NotNow;
        isButtonLabelVisible = result == UserExtensions.CanTakeDailyBonusResult.Ok;
        // Has to follow the flags, because UpdateTimer reads isTimerLabelVisible. Without this
        // call a countdown that has just appeared would show an old text until the next rare tick.
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        if (!isTimerLabelVisible)
            return;

        if (world.me.dailyBonusUpdate is { } update && update.nextTick - time.serverTick is var ticks and > 0)
        {
            timerLabel = TimeHelper.FormatTimeSpan(ticks);
            _view?.OnTimerUpdate();
        }
        else
        {
            // With nextTick 500 and serverTick 500 nothing is left, so the state itself has to be
            // worked out anew. A missing dailyBonusUpdate ends here too.
            SetDirty();
        }
    }
}
