/*
 * Holds the chosen tab of the window and passes changes both ways. A tab click stores the index
 * and then scrolls the list to it; scrolling by the player reports an index, which only moves the
 * selection.
 */
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>A window with tabs at the side and one long list, which keep in step.</summary>
public abstract class SmartScrollPopupPresenter : TarvexPopupPresenter, ISmartScrollOwner
{
    private readonly QzSignalEmitter _tabChangedSignal = new(emitOnBind: false);

    protected SmartScrollPopupPresenter(TarvexAppFlow flow) : base(flow.soundManager, flow.rps) => scroll = new SmartScrollPresenter(this, flow.lockManager);

    public override bool isFullScreen => true;
    public IQzSignal tabChangedSignal => _tabChangedSignal;
    public int selectedTabIdx { get; protected set; }
    public SmartScrollPresenter scroll { get; }

    public virtual void OnTabClicked(int index)
    {
        PlayClickSound();
        // The index must be stored before scrolling, since the view reads selectedTabIdx to find
        // its target.
        OnScrollValueChanged(index);
        scroll.ScrollToSelected(immediate: false);
    }

    public virtual void OnScrollValueChanged(int index)
    {
        // Scrolling reports the same index many times; only a change emits the signal.
        if (index != selectedTabIdx)
            ShowTab(index);
    }

    protected void ShowTab(int index)
    {
        selectedTabIdx = index;
        _tabChangedSignal.Emit();
        SetDirty();
    }
}
