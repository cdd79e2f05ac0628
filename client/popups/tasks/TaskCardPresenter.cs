/*
 * Supplies one task card with its texts and marks. Validate works out the title and the time left,
 * so the timer moves on when the card is marked dirty, which TaskCategoryPresenter does for its
 * cards; the marks are read from the task and the owner when asked.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class TaskCardPresenter(
    TaskPopupPresenter owner, TaskCategory category, ITarvexTaskEntity taskEntity, ITarvexTaskInfoEntity taskInfo, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    public TaskCategory category { get; } = category;
    public ITarvexTaskEntity taskEntity { get; } = taskEntity;
    public ITarvexTaskInfoEntity taskInfo { get; } = taskInfo;

    public string titleLabel { get; private set; } = "";

    /// <summary>Empty for what can wait.</summary>
    public string timerLabel { get; private set; } = "";

    public bool isTracked => taskEntity.tracked is not null;
    public bool isReward => taskEntity.reward is not null;
    /// <summary>
    /// Compares references, so the owner must hold this very presenter and not another one for the
    /// same task.
    /// </summary>
    public bool isSelected => owner.selected == this;

    public void OnClicked() => owner.OnCardSelected(this);

    protected override void Validate()
    {
        base.Validate();
        titleLabel = taskInfo.GetName();
        timerLabel = taskEntity.GetTimeLeftLabel() ?? "";
    }
}
