namespace Tarvex.Server;

/// <summary>Only for the living: the others are reborn.</summary>
public sealed class AdminRestoreHealthSystem(ServerUser user) : ServerCommandSystem<InputAdminRestoreHealthComponent>(user)
{
    protected override void Execute(InputAdminRestoreHealthComponent command)
    {
        if (_user.entity.healthComp is { val: > 0 } health)
            health.Set((int)health.max, health.max);
    }
}

/// <summary>Takes a fifth of the most there can be. On the map nobody can fall, so a little stays there.</summary>
public sealed class AdminDecreaseHealthSystem(ServerUser user) : ServerCommandSystem<InputAdminDecreaseHealthComponent>(user)
{
    protected override void Execute(InputAdminDecreaseHealthComponent command)
    {
        if (_user.entity.healthComp is { val: > 0 } health)
            health.Set(Math.Max(health.val - (int)health.max / 5, _user.entity.locationComp is null ? 1 : 0), health.max);
    }
}
