namespace TarvexLib;

/// <summary>A long list or grid as the presenter of its items sees it. The recycling views of the engine do most of it already.</summary>
public interface ISkrolMvpView<T> where T : class, ITarvexPresenter
{
    /// <summary>What it takes its items from; none while it is detached.</summary>
    SkrolMvpWrapperPresenter<T>? presenter { get; set; }

    /// <summary>The first and the last line that can be seen; (0, 0) without any.</summary>
    (int first, int last) visibleLines { get; }

    bool IsItemVisible(int index);
    void ResetItems(int newCount);

    /// <summary>Brings an item to the upper edge and ends all movement.</summary>
    void ScrollTo(int index);
}
