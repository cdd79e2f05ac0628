using Tarvex.Core.Systems.User;

namespace Tarvex.Core;

/// <summary>What developers' commands do to a player. Never in production.</summary>
public sealed class UserAdminSharedSystem : CompoundSystem
{
    public UserAdminSharedSystem(IUser user) => Add(new AdminMinimizeInboxLifeTimeCommandSystem(user));
}
