/*
 * Shows a task at a pin with its icon, texts and, if the task is timed, a countdown. The presenter
 * takes the fixed texts from the pin when built and, once attached, refreshes the countdown on
 * each rare tick; SetDirty then has the view copy it. The popup answers true when the player
 * presses the button, and false when the time runs out.
 */
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Tells that something is going on somewhere. Answers whether the player wants to see where.</summary>
public sealed class TaskPresentPopupPresenter : TarvexPopupPresenter<bool>
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly ITarvexTaskEntity _task;

    public TaskPresentPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexTaskEntity task, ITarvexPinInfoEntity pin) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow, _task) = (core, flow, task);
        (desc1Label, desc2Label) = pin.GetNameAndDesc();
        // A pin without an icon gets the general event picture.
        pinIconName = pin.icon?.name ?? Const.Sprites.MapEvent;
        okButton = new TarvexTextButtonPresenter(flow.rps);
        okButton.SetText(Lang.Tr(Terms.UiShowButton));
    }

    public string titleLabel => Lang.Tr(Terms.UiSoloPopupTitle);
    public string desc1Label { get; }
    public string desc2Label { get; }
    public string pinIconName { get; }
    /// <summary>
    /// Read from the task each time, so it turns false if solo goes away while the popup is open.
    /// </summary>
    public bool isTimerVisible => _task.solo is not null;
    /// <summary>
    /// Stays empty until OnRareTick first runs.
    /// </summary>
    public string timerLabel { get; private set; } = "";
    public TarvexTextButtonPresenter okButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(okButton.onClick, OnOkClicked);
        // Without a timer there is nothing to count, and OnRareTick would close the popup, as it
        // takes a missing solo for the end.
        if (isTimerVisible)
            Bind(_flow.rareTick.tickSignal, OnRareTick);
    }

    private void OnRareTick()
    {
        // Zero still counts as running: with a finish at 100, tick 100 formats 0, while tick 101
        // gives -1 and closes the popup.
        if (_task.solo is { } solo && solo.finishTick - _core.time.serverTick is var left and >= 0)
            timerLabel = TimeHelper.FormatTimeSpan(left);
        else
            Hide(false);
        SetDirty();
    }

    private void OnOkClicked()
    {
        PlayClickSound();
        Hide(true);
    }
}

public sealed class TaskPresentPopupView : TarvexPopupView<TaskPresentPopupPresenter>
{
    public required TextLabel titleLabel { get; init; }
    public required TextLabel desc1Label { get; init; }
    public required TextLabel desc2Label { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required Image pinIcon { get; init; }
    public required TarvexTextButton okButton { get; init; }

    public static SceneObject Build()
    {
        var view = new TaskPresentPopupView
        {
            titleLabel = DialogParts.Title(), desc1Label = PanelParts.Text(Ink.Heading, TextAlign.Center), desc2Label = DialogParts.Message(),
            timerLabel = PanelParts.Text(Ink.Strong with { color = ColorProvider.Get(Colors.Default.Orange) }, TextAlign.Center),
            pinIcon = DialogParts.Picture(), okButton = DialogParts.Button(),
        };
        // The picture sits inside a parent, and it is that parent which takes a place in the
        // column.
        return DialogParts.Build(
            view, Sign.Map, Colors.Default.Orange,
            [view.titleLabel, view.pinIcon.transform.parent!.sceneObject.rect, view.desc1Label, view.desc2Label, view.timerLabel], [view.okButton],
            hasCross: true);
    }

    public override void OnChanged()
    {
        timerLabel.SetSafeActive(_presenter.isTimerVisible);
        timerLabel.text = _presenter.timerLabel;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, desc1Label.text, desc2Label.text) = (_presenter.titleLabel, _presenter.desc1Label, _presenter.desc2Label);
        DialogParts.Show(pinIcon, _presenter.pinIconName);
        Bind(okButton, _presenter.okButton);
    }
}
