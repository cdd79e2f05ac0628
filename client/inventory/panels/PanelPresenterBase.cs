using TarvexLib;

namespace Game;

/// <summary>A panel of the item window.</summary>
public abstract class PanelPresenterBase(PlayerPopupPresenter owner) : TarvexSingleReactivePresenter(owner.flow.rps), ISlotsPanel
{
    /// <summary>The sign of its tab.</summary>
    public virtual string tabIconName => Const.Sprites.EquipBackpack;

    /// <summary>What the window says while the panel shows.</summary>
    public abstract string title { get; }

    /// <summary>It shows messages and other panels.</summary>
    protected PlayerPopupPresenter _owner => owner;
}
