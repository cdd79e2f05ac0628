using Ostrel;

namespace Game;

/// <summary>A screen with a row of tabs. It knows which one is chosen; the tabs only ask.</summary>
public interface ITabOwner
{
    IQzSignal tabChangedSignal { get; }

    /// <summary>-1 while none is chosen.</summary>
    int selectedTabIdx { get; }

    void OnTabClicked(int index);
}

public static class TabOwnerExtensions
{
    public static bool IsTabSelected(this ITabOwner owner, int index) => owner.selectedTabIdx == index;
}
