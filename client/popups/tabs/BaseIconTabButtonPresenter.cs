using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>One of the tabs at the side of a window.</summary>
public sealed class BaseIconTabButtonPresenter(IReactiveNodeSystem queue, ITabOwner owner, int index, Sign sign, string label)
    : TarvexSingleReactivePresenter(queue)
{
    public int index { get; } = index;
    public string iconName { get; init; } = sign.ToString();
    public string label { get; private set; } = label;

    /// <summary>The tutorial knows it by this name.</summary>
    public string tutorId { get; init; } = "";

    public bool isSelected => owner.IsTabSelected(index);

    /// <summary>Says what is special there; empty if nothing is.</summary>
    public string badgeLabel { get; init; } = "";

    public string badgeColorIdx { get; init; } = Colors.Bank.New;

    /// <summary>Of what waits there.</summary>
    public BaseCounterPresenter? counter { get; init; }

    public void SetLabel(string label)
    {
        this.label = label;
        SetDirty();
    }

    public void OnClicked() => owner.OnTabClicked(index);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(owner.tabChangedSignal, SetDirty);
    }
}
