using TarvexLib;

namespace Game;

/// <summary>Leads to one of the panels beside the bag.</summary>
/// <param name="index">Of the panel. Where there is none, there is no tab.</param>
public sealed class PlayerPopupTabButtonPresenter(PlayerPopupPresenter owner, int index) : TarvexSingleReactivePresenter(owner.flow.rps)
{
    public string iconName => panel?.tabIconName ?? "";

    /// <summary>A single panel needs no tab.</summary>
    public bool isVisible => panel is not null && owner.panelPresenters.Count > 1;

    public bool isSelected => panel is not null && owner.selectedPanel == panel;

    private PanelPresenterBase? panel => owner.panelPresenters.ElementAtOrDefault(index);

    public void OnClicked()
    {
        if (panel is { } chosen)
            owner.OnTabClicked(chosen);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(owner.tabsChangedSignal, SetDirty);
    }
}
