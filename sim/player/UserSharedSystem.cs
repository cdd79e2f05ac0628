using Tarvex.Core.Systems.User;

namespace Tarvex.Core;

/// <summary>What happens to a player in each tick, wherever the player is. Armour comes before the power that it is part of.</summary>
public sealed class UserSharedSystem : CompoundSystem
{
    public UserSharedSystem(IUser user)
    {
        Add(new UserConsumeItemCommandSystem(user));
        Add(new UserDragItemCommandSystem(user));
        Add(new UserMoveItemCommandSystem(user));
        Add(new UserSplitItemSystem(user));
        Add(new UserDropItemCommandSystem(user));
        Add(new UserFinishDialogCommandSystem(user));
        Add(new UserRemoveConsumeBlockSystem(user));
        Add(new UserExpireFoodBonusSystem(user));
        Add(new UserPresentFarmWarningCommandSystem(user));
        Add(new UserArmorSystem(user));
        Add(new UserSpeedSystem(user));
        Add(new UserPowerSystem(user));
        Add(new InventorySizeSystem(user));
    }
}
