/*
 * Shows the state of the tasks popup's presenter in the parts that Build has created. OnAttached
 * runs the one-time work: it sets the translated captions and binds the nested views to their
 * presenters. OnChanged then handles what depends on the selection, first choosing between the
 * task and the hint. Goals, slots, categories and buttons are not touched there, since they follow
 * presenters of their own. TaskRewardRow is the small helper for a reward that is just a number.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class TaskPopupView : TarvexPopupView<TaskPopupPresenter>, INotifyAreaView
{
    public required TextLabel title { get; init; }
    public required UserHealthPanelView healthPanel { get; init; }
    public required UserMoneyPanelView moneyPanel { get; init; }
    public required SceneObject selectedRoot { get; init; }
    public required SceneObject unselectedRoot { get; init; }
    public required TextLabel hintLabel { get; init; }
    public required TextLabel taskNameLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    /// <summary>
    /// The whole badge with its clock sign, kept apart from the label so that both can be hidden
    /// together.
    /// </summary>
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required TextLabel rewardsLabel { get; init; }
    public required ItemSlotView[] slots { get; init; }
    public required TaskRewardRow experience { get; init; }
    public required TaskRewardRow bollars { get; init; }
    public required TaskRewardRow diary { get; init; }
    public required SceneObject trackedRoot { get; init; }
    public required TextLabel trackedLabel { get; init; }
    public required TarvexTextButton trackBtn { get; init; }
    public required TarvexTextButton rewardBtn { get; init; }
    public required TarvexTextButton switchToDiary { get; init; }
    public required TaskGoalView[] goals { get; init; }
    public required TaskCategoryView activeCategory { get; init; }
    public required TaskCategoryView temporaryCategory { get; init; }
    public required TaskCategoryView completedCategory { get; init; }

    /// <summary>
    /// Notes appear at the reward button whatever their type, as taking a reward is what raises one
    /// here.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType) => rewardBtn.transform.position;

    public override void OnChanged()
    {
        selectedRoot.SetActive(_presenter.selected is not null);
        unselectedRoot.SetActive(_presenter.selected is null);
        // The parts below selectedRoot keep their last content, which is hidden along with it.
        if (_presenter.selected is not { } card)
            return;

        (taskNameLabel.text, descLabel.text) = (_presenter.taskNameLabel, _presenter.descLabel);
        // The colour follows the category that the card was sorted into, so a temporary task's
        // name can differ in colour from an active one's.
        taskNameLabel.color = ColorProvider.Get(Const.GetColorByTaskCategory(card.category));
        timerRoot.SetActive(_presenter.timerLabel.Length > 0);
        timerLabel.text = _presenter.timerLabel;
        trackedRoot.SetActive(_presenter.isTracked);

        experience.Show(_presenter.experienceValueLabel);
        bollars.Show(_presenter.bollarsValueLabel);
        diary.Show(_presenter.diaryValueLabel);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        title.text = Lang.Tr(Terms.UiTasks);
        hintLabel.text = Lang.Tr(Terms.UiTasksSelectHint);
        rewardsLabel.text = Lang.Tr(Terms.UiTasksRewardsTitle);
        trackedLabel.text = Lang.Tr(Terms.UiTasksTracked);
        experience.label.text = Lang.Tr(Terms.UiTasksExp);
        bollars.label.text = Lang.Tr(Terms.UiTasksBollars);
        diary.label.text = Lang.Tr(Terms.UiTasksDiaryExp);
        Bind(healthPanel, _presenter.userHealthPanel);
        Bind(moneyPanel, _presenter.userMoneyPanel);
        // Zip stops at the shorter side without a word. Both sides are built with MostGoals, so 5
        // views meet 5 goals; the slots below rely on MostItems in the same way.
        foreach (var (view, goal) in goals.Zip(_presenter.goals))
            Bind(view, goal);
        foreach (var (view, slot) in slots.Zip(_presenter.slots))
            Bind(view, slot);
        Bind(activeCategory, _presenter.activeCategory);
        Bind(temporaryCategory, _presenter.temporaryCategory);
        Bind(completedCategory, _presenter.completedCategory);
        Bind(trackBtn, _presenter.trackBtn);
        Bind(rewardBtn, _presenter.rewardBtn);
        Bind(switchToDiary, _presenter.switchToDiary);
    }
}

/// <summary>What a task pays, where that is only a number.</summary>
public sealed record TaskRewardRow(SceneObject root, TextLabel label, TextLabel value)
{
    /// <param name="text">None if the task pays nothing of it.</param>
    public void Show(string? text)
    {
        // Only null hides the row. A text such as "0" is still shown as a value.
        root.SetActive(text is not null);
        value.text = text ?? "";
    }
}
