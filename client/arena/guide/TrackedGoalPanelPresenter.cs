using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface ITrackedGoalPanelView : ITarvexView
{
    bool isAnimating { get; }

    void OnTimer();
    void OnToggled();
}

/// <summary>What the player is after: the goal of the task that they follow, and when their match begins.</summary>
public sealed class TrackedGoalPanelPresenter(
    ITarvexCore core, ITarvexTaskSpace taskSpace, IRareTick rareTick, ILangManager lang, ITickChangingObserver observer, PopupFactory popupFactory,
    ISoundManager sound, IVibrator vibrator, IReactiveNodeSystem queue) : TarvexSingleReactivePresenter<ITrackedGoalPanelView>(queue)
{
    private ITarvexTaskEntity? _trackedTask;

    public bool isTaskPanelVisible { get; private set; }
    public bool isMatchPanelVisible { get; private set; }
    public string matchLabel { get; private set; } = "";
    public string matchTimerLabel { get; private set; } = "";
    public string goalLabel { get; private set; } = "";
    public string progressLabel { get; private set; } = "";
    public string timerLabel { get; private set; } = "";

    public bool isPanelVisible => isTaskPanelVisible || isMatchPanelVisible;
    public bool isProgressVisible => progressLabel.Length > 0;
    public bool isTimerVisible => timerLabel.Length > 0;
    public bool isBottomLabelsRootVisible => isProgressVisible || isTimerVisible;

    /// <summary>Whether it is unfolded, which the device remembers.</summary>
    public bool isOpened => LocalSettings.IsTrackedPanelOpened;

    private bool _isAnimating => _view?.isAnimating == true;

    public void OnToggleClicked()
    {
        if (_isAnimating)
            return;

        Click();
        LocalSettings.IsTrackedPanelOpened.Set(!isOpened);
        _view?.OnToggled();
    }

    public void OnTaskClicked()
    {
        if (_isAnimating || _trackedTask is null)
            return;

        Click();
        popupFactory.ShowTaskAt(_trackedTask).Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(rareTick.tickSignal, UpdateTimer);
        Bind(lang.langChangedSignal, SetDirty);
        With(observer).Bind(taskSpace, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        matchLabel = Lang.Tr(Terms.UiArenaMatchTimer);
        _trackedTask = taskSpace.GetTrackedTask();
        isTaskPanelVisible = false;
        if (_trackedTask?.GetInfo() is { } info)
        {
            var step = _trackedTask.step?.val ?? 1u;
            isTaskPanelVisible = true;
            goalLabel = info.GetGoalName(step);
            progressLabel = _trackedTask.GetGoalProgressLabel(step);
        }

        UpdateTimer();
    }

    private void UpdateTimer()
    {
        // The match's own location has a clock of its own.
        var me = core.world.me;
        isMatchPanelVisible = me.match is not null && core.refs.pinInfo[me.pin?.id ?? 0]?.kind?.val != PinKind.Match;
        matchTimerLabel = me.match is { } match ? TimeHelper.FormatTimeSpan(Math.Max(0, match.startTick - core.time.serverTick)) : "";
        timerLabel = _trackedTask?.GetTimeLeftLabel() ?? "";
        _view?.OnTimer();
    }

    private void Click()
    {
        vibrator.TryVibrate(Vibrator.Type.HudButton);
        sound.Play(SoundName.UiClick);
    }
}
