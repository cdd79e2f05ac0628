/*
 * Keeps one category's task cards, its folded state and its heading, whose text depends on the
 * number of cards.
 */
using TarvexLib;

namespace Game;

public interface ITaskCategoryView : ITarvexView
{
    /// <summary>Shows the cards that there are now.</summary>
    void Reattach();
}

/// <summary>A heading with the tasks below it, which can be folded away.</summary>
public sealed class TaskCategoryPresenter(TaskCategory category, IReactiveNodeSystem queue, bool isOpen)
    : TarvexSingleReactivePresenter<ITaskCategoryView>(queue)
{
    public TaskCategory category { get; } = category;
    public List<TaskCardPresenter> cards { get; } = [];
    public bool isOpen { get; private set; } = isOpen;
    public string titleLabel { get; private set; } = "";
    public bool isOpenButtonVisible => cards.Count > 0;

    /// <summary>
    /// Call this after changing cards: the view does not bind the list again by itself, and the
    /// heading needs the new count. Without a view, only the dirty mark is set.
    /// </summary>
    public void Reattach()
    {
        _view?.Reattach();
        SetDirty();
    }

    public void OnOpenClick()
    {
        isOpen = !isOpen;
        SetDirty();
    }

    protected override void Validate()
    {
        base.Validate();
        // The cards are marked too, so that their timers are worked out again along with the
        // heading.
        foreach (var card in cards)
            card.SetDirty();
        titleLabel = category.GetLang(cards.Count);
    }
}
