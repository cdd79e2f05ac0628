/*
 * Collects what the figure is drawn from: the body, the weapon for battle and the bag. A change in
 * the observed equipment marks the presenter dirty, and Validate then reads all three afresh from
 * the user.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>How the player looks at the moment, in what they wear and hold.</summary>
public sealed class PlayerDollPresenter(ITarvexUserEntity user, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    public MeshInfo meshInfo { get; private set; }
    public ITarvexItemInfoEntity? weaponInfo { get; private set; }
    public ITarvexItemInfoEntity? bagInfo { get; private set; }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(user.equipment, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        meshInfo = user.FromUser();
        weaponInfo = user.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).info;
        // Null when there is no equipment or no bag slot.
        bagInfo = user.equipment?.GetSlot(EquipmentSlot.Bag)?.GetItemInfo();
    }
}
