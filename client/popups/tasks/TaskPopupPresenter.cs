/*
 * Sorts the player's tasks into three categories of cards and keeps what the tasks popup shows for
 * the selected one. Clicks and changes in the task space set the selection and mark the presenter
 * dirty; Validate then derives the texts, goals, slots and buttons from it. Tracking and taking a
 * reward are sent through the core's ops. When the task space changes, Reattach builds the cards
 * anew, so a card should not be held across that; the selection is carried over by task id.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The player's tasks: what is open, what they ask for and what they pay. One of them can be followed.</summary>
public sealed class TaskPopupPresenter : TarvexPopupPresenter
{
    public const int MostGoals = 5;
    public const int MostItems = 2;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly ITarvexTaskSpace _taskSpace;
    /// <summary>
    /// Holds the same three objects as the category properties, so that clearing, searching and
    /// refreshing reach each of them.
    /// </summary>
    private readonly TaskCategoryPresenter[] _categories;

    public TaskPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow, _taskSpace) = (core, flow, core.world.tasks);
        // Goal numbers start at 1, so they run from 1 to 5 here, while the slots below are counted
        // from 0.
        goals = [.. Enumerable.Range(1, MostGoals).Select(i => new TaskGoalPresenter((uint)i, flow.rps))];
        activeCategory = new TaskCategoryPresenter(TaskCategory.Active, flow.rps, isOpen: true);
        temporaryCategory = new TaskCategoryPresenter(TaskCategory.Temporary, flow.rps, isOpen: true);
        completedCategory = new TaskCategoryPresenter(TaskCategory.Completed, flow.rps, isOpen: false);
        _categories = [activeCategory, temporaryCategory, completedCategory];
        (userHealthPanel, userMoneyPanel) = (new UserHealthPanelPresenter(core.world.me, flow), new UserMoneyPanelPresenter(core, flow));
        trackBtn = new TarvexTextButtonPresenter(flow.rps);
        rewardBtn = new TarvexTextButtonPresenter(flow.rps);
        switchToDiary = new TarvexTextButtonPresenter(flow.rps);
        slots = [.. Enumerable.Range(0, MostItems).Select(_ => new GoodsSlotPresenter(core.refs, flow))];
        // Has to come after _categories is filled, because it clears those categories and adds the
        // cards to them.
        SetPresenters();
    }

    public override bool isFullScreen => true;
    public UserHealthPanelPresenter userHealthPanel { get; }
    public UserMoneyPanelPresenter userMoneyPanel { get; }
    public IReadOnlyList<TaskGoalPresenter> goals { get; }
    public TaskCategoryPresenter activeCategory { get; }
    public TaskCategoryPresenter temporaryCategory { get; }
    public TaskCategoryPresenter completedCategory { get; }
    public TarvexTextButtonPresenter trackBtn { get; }
    public TarvexTextButtonPresenter rewardBtn { get; }
    public TarvexTextButtonPresenter switchToDiary { get; }

    public TaskCardPresenter? selected { get; private set; }
    public string taskNameLabel { get; private set; } = "";
    public string descLabel { get; private set; } = "";

    /// <summary>Empty for what can wait.</summary>
    public string timerLabel { get; private set; } = "";

    /// <summary>What one gets for it, as far as there is room.</summary>
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }

    /// <summary>
    /// The task's info only decides whether there is a number at all; the amount is worked out for
    /// this player. Null, also when nothing is selected, makes the view hide the row.
    /// </summary>
    public string? experienceValueLabel => selected?.taskInfo is { experience: not null } task ? Format(_core.world.me.GetExperience(task)) : null;
    public string? bollarsValueLabel => selected?.taskInfo is { bollars: not null } task ? Format(_core.world.me.GetBollars(task)) : null;

    /// <summary>
    /// Null as well while the player's diary is inactive, whatever the task would pay.
    /// </summary>
    public string? diaryValueLabel =>
        _core.world.me.IsDiaryActive() ? selected?.taskInfo.diaryExperience?.val.ToStringWithSeparatedThousandths() : null;

    public bool isTracked { get; private set; }

    private static string Format(uint value) => value.ToStringWithSeparatedThousandths();

    /// <summary>Before the popup shows.</summary>
    public void SelectCard(ITarvexTaskEntity task) => selected = FindCard(task.id);

    public void OnCardSelected(TaskCardPresenter card)
    {
        PlayClickSound();
        if (selected != card)
        {
            selected = card;
            SetDirty();
        }

        // Sent on each click, even when the card was selected already and nothing needs to be
        // redrawn.
        _core.ops.TaskAck(card.taskEntity.id);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        trackBtn.SetText(Lang.Tr(Terms.UiTasksTrack));
        rewardBtn.SetText(Lang.Tr(Terms.UiTasksTakeRewardBtn));
        switchToDiary.SetText(Lang.Tr(Terms.UiPopupDiaryTitle));
        switchToDiary.SetVisible(_core.world.me.IsDiaryActive() && _core.world.IsAdvancedUIVisible());
        Bind(switchToDiary.onClick, OnShowDiaryClicked);
        Bind(trackBtn.onClick, OnTrackClicked);
        Bind(rewardBtn, OnRewardClicked);
        With(_flow.clientObserver).Bind(_taskSpace, Reattach);
        // The time left is only read in Validate, so without this tick the timer would stand still
        // until something else changed.
        Bind(_flow.rareTick.tickSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        foreach (var category in _categories)
            category.SetDirty();

        // Comparing with true lets a missing selection count as not completed.
        var isCompleted = selected?.taskEntity.IsCompleted() == true;
        isTracked = !isCompleted && selected?.taskEntity.tracked is not null;
        // Hidden once the task is tracked, because the "followed" label then takes the same place
        // in the popup.
        trackBtn.SetVisible(selected is not null && !isCompleted && !isTracked);
        rewardBtn.SetVisible(selected?.taskEntity.reward is not null);
        // Texts, goals and slots keep their old values here; the view hides them all as long as
        // nothing is selected.
        if (selected is null)
            return;

        (taskNameLabel, descLabel) = selected.taskInfo.GetNameAndDesc();
        // The view tells from an empty text that the badge has to go, so a missing time becomes ""
        // too.
        timerLabel = isCompleted ? "" : selected.taskEntity.GetTimeLeftLabel() ?? "";
        foreach (var goal in goals)
            goal.SetGoal(selected.taskEntity, selected.category);
        // Past the last stack the slot gets the default one: a recipe with one stack fills slot 0
        // and resets slot 1. Stacks beyond MostItems are not shown.
        foreach (var (i, slot) in slots.Index())
            slot.SetStack(selected.taskInfo.recipe.GetStacks().ElementAtOrDefault(i));
    }

    private void OnShowDiaryClicked()
    {
        _flow.popupFactory.ShowDiary().Forget();
        Hide();
    }

    private void OnTrackClicked()
    {
        PlayClickSound();
        if (selected is not null)
            _core.ops.TaskTrack(selected.taskEntity.id);
    }

    private async Task OnRewardClicked()
    {
        // Counted before the request, to see afterwards whether the inbox has grown. With 2 before
        // and 3 after, the player is told about a delivery; with 2 and 2 there is only the sound.
        var waiting = _core.world.inbox.Count();
        // The card is kept in a local, so selecting another one during the wait does not change
        // which reward is taken. If the request fails, neither note nor sound follows.
        if (selected is not { } card || !await _core.ops.TakeReward(card.taskEntity.id))
            return;

        if (_core.world.inbox.Count() > waiting)
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyItemsDelivered), NotificationType.NotifyGood);
        _sound.Play(SoundName.QuestReward);
    }

    private void SetPresenters()
    {
        // Reattach runs this again, so the old cards have to go first or each task would be listed
        // twice.
        foreach (var category in _categories)
            category.cards.Clear();

        foreach (var task in _taskSpace.OrderBy(task => task.id))
        {
            // A task without a category or without info gets no card, and so cannot be selected
            // either.
            if (FindCategory(task) is { } category && task.GetInfo() is { } info)
                category.cards.Add(new TaskCardPresenter(this, category.category, task, info, _flow.rps));
        }
    }

    /// <summary>
    /// The order of the arms matters. A finished and rewarded task goes to the completed ones
    /// before the second arm could drop it for having neither an active part nor a reward. A
    /// temporary task skips the first arm, so it disappears once both are null.
    /// </summary>
    private TaskCategoryPresenter? FindCategory(ITarvexTaskEntity task) => task switch
    {
        _ when task.IsCompletedAndRewarded() && !task.IsTemporary() => completedCategory,
        { active: null, reward: null } => null,
        _ => task.IsTemporary() ? temporaryCategory : activeCategory,
    };

    private TaskCardPresenter? FindCard(uint taskId) =>
        _categories.SelectMany(category => category.cards).FirstOrDefault(card => card.taskEntity.id == taskId);

    private void Reattach()
    {
        // Only the id outlives SetPresenters, which replaces the card objects. If the task has no
        // card afterwards, selected becomes null and the popup goes back to its hint.
        var selectedId = selected?.taskEntity.id ?? 0;
        SetPresenters();
        foreach (var category in _categories)
            category.Reattach();
        selected = FindCard(selectedId);
        SetDirty();
    }
}
