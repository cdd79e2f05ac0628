using TarvexLib;

namespace Game;

/// <summary>A screen whose tabs are also the headings of one long list.</summary>
public interface ISmartScrollOwner : ITabOwner
{
    /// <summary>The player has scrolled to these things. Called again and again while they do.</summary>
    void OnScrollValueChanged(int index);
}

public interface ISmartScrollView : ITarvexView
{
    void ScrollToSelected(bool immediate);
    void EnableUserScrolling(bool value);
}

/// <summary>Keeps the list and the tabs in step: a tab scrolls to its things, and scrolling chooses the tab.</summary>
public sealed class SmartScrollPresenter(ISmartScrollOwner owner, LockManager lockManager) : TarvexSinglePresenter<ISmartScrollView>
{
    public int selectedTabIndex => owner.selectedTabIdx;

    /// <summary>A card among the shown ones of the chosen tab that the next scrolling brings into view; -1 for the first.</summary>
    public int selectedPosIndex { get; private set; } = -1;

    public void FocusOnPosition(int index) => selectedPosIndex = index;

    public void OnPositionFocusDone() => selectedPosIndex = -1;

    public void ScrollToSelected(bool immediate) => _view?.ScrollToSelected(immediate);

    public void OnScrollValueChanged(int index) => owner.OnScrollValueChanged(index);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(lockManager.changedSignal, () => _view?.EnableUserScrolling(!lockManager.hasLock));
    }
}
