/*
 * Checks how the task window sorts tasks, shows their goals and keeps the selection when tasks
 * change. The constructor fills the task space before the window exists, selects the followed task
 * and then shows the window, so each test begins with the same six tasks. Later changes are
 * written to the task space and reach the window through the client observer, which the tests
 * execute by hand.
 */
using Game.Tests.app;
using Tarvex.Core;

namespace Game.Tests.popups;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class TaskPopupTests : IDisposable
{
    private const uint Followed = 3;

    private readonly TestGame _game = new();
    private readonly TaskSpace _tasks;
    private readonly TaskPopupPresenter _popup;

    public TaskPopupTests()
    {
        _tasks = (TaskSpace)_game.core.world.tasks;
        // One task for each place: 1 is finished, 2 is finished with a reward to collect, 3 and 32
        // are active, 4 is active and daily, and 53 has a step but was not activated.
        _tasks.EnsureEntity(1).SetCompleted();
        _tasks.EnsureEntity(2).SetCompleted().SetReward();
        _tasks.EnsureEntity(Followed).SetActive().SetStep(2).SetTracked(true);
        _tasks.EnsureEntity(32).SetActive().SetStep(1).EnsureProgressComp().counts.Add(7);
        _tasks.EnsureEntity(4).SetActive().SetStep(1).SetDaily(default);
        _tasks.EnsureEntity(53).SetStep(1);

        _game.flow.StartFrames();
        _popup = _game.flow.popupFactory.Tasks();
        // The card is selected before the window is shown, so the goals of task 3 are what the
        // tests find.
        _popup.SelectCard(_tasks.GetEntity(Followed)!);
        _game.flow.popup.ShowPopup(_popup);
        _game.RunUntil(() => _popup.isAttached);
        _game.Run(ms: 100);
    }

    public void Dispose() => _game.Dispose();

    [Test]
    public void TasksLieWhereTheyBelong()
    {
        Assert.That(
            (Ids(_popup.activeCategory), Ids(_popup.temporaryCategory), Ids(_popup.completedCategory)), Is.EqualTo(("2 3 32", "4", "1")),
            "a reward still waits for 2, and 53 is not open");
    }

    [Test]
    public void GoalsAheadStayASurprise()
    {
        // Step 2 makes two goals visible: the first is done and the second is the tracked one.
        // Later goals stay hidden.
        var goals = _popup.goals.Where(goal => goal.isVisible).Select(goal => (goal.isCompleted, goal.isTracked));
        Assert.That(goals, Is.EqualTo(new[] { (true, false), (false, true) }));

        // Index 2 is task 32, as the active cards are 2, 3 and 32. Its count of 7 was set in the
        // constructor.
        _popup.OnCardSelected(_popup.activeCategory.cards[2]);
        _game.Run(ms: 100);
        Assert.That(_popup.goals[0].titleLabel, Does.EndWith(": (7/20)"));
    }

    [Test]
    public void ChoiceOutlivesAChangeOfTheTasks()
    {
        // The selection follows the task into another category instead of staying with the old
        // card.
        _tasks.GetEntity(Followed)!.RemoveActiveComp().SetCompleted();
        ((Ostrel.IExecuteSystem)_game.flow.clientObserver).Execute();
        _game.Run(ms: 100);
        Assert.That((_popup.selected?.taskEntity.id, _popup.selected?.category),
            Is.EqualTo(((uint?)Followed, (TarvexLib.TaskCategory?)TarvexLib.TaskCategory.Completed)));

        // Neither active nor completed, the task has no category left, so the selection becomes
        // null.
        _tasks.GetEntity(Followed)!.RemoveCompletedComp();
        ((Ostrel.IExecuteSystem)_game.flow.clientObserver).Execute();
        _game.Run(ms: 100);
        Assert.That(_popup.selected, Is.Null);
    }

    [Test]
    public void TheDiaryIsOneClickAwayWhileThereIsOne()
    {
        Assert.That(_popup.switchToDiary.isVisible, Is.False);
        _popup.OnCloseClicked();
        _game.RunUntil(() => !_popup.isAttached);

        ((UserEntity)_game.core.world.me).SetDiary(default, exp: 0, awardedLevel: 0, isPaid: false, isWelcomePopupShown: true, isActive: true);
        // A second window is made after the diary is set, because the first one was built while
        // there was none.
        var popup = _game.flow.popupFactory.Tasks();
        _game.flow.popup.ShowPopup(popup);
        _game.Press(popup.switchToDiary);
        _game.RunUntil(() => _game.flow.popup.GetOpened<DiaryPopupPresenter>()?.isAttached == true);
    }

    private static string Ids(TaskCategoryPresenter category) => string.Join(' ', category.cards.Select(card => card.taskEntity.id));
}
