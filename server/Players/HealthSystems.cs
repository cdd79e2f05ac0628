namespace Tarvex.Server;

/// <summary>Raises the player's level when there is enough experience for it.</summary>
public sealed class LevelUpSystem(ServerUser user) : IExecuteSystem
{
    public void Execute()
    {
        if (user.entity.growthComp is not { } growth)
            return;

        var level = growth.level;
        while (user.realm.refs.levelInfoSpace.GetEntity(level + 1)?.levelComp is { } next && next.xp <= growth.xp)
            level++;
        if (level == growth.level)
            return;

        var before = user.GetMaxHealth();
        growth.Set(growth.xp, level);
        user.eventSpace.CreateEntity().SetLevelUpped(before, user.GetMaxHealth());
        user.realm.GetCurrentFieldSpace(user.entity).space?.location.chatComp?.buffer.Next()
            .SetLeveledUpMessage(user.entity.nameComp?.nick ?? "", level);
    }
}

/// <summary>Keeps the most that the player's health can be. What is added comes filled.</summary>
public sealed class MaxHealthSystem(ServerUser user) : IExecuteSystem
{
    public void Execute()
    {
        if (user.entity.healthComp is not { } health || user.GetMaxHealth() is var max && max == health.max)
            return;

        var isAlive = health.val > 0;
        var added = Math.Max(0, (int)max - (int)health.max);
        health.Set(isAlive ? Math.Min(health.val + added, (int)max) : health.val, max);
    }
}

/// <summary>Spreads what medicine heals over its steps, one each second.</summary>
public sealed class HealSystem(ServerUser user) : IExecuteSystem
{
    private const uint StepTicks = TimeExtensions.TicksPerSecond;

    public void Execute()
    {
        if (user.entity is not { healComp: { } heal, healthComp: { val: > 0 } health })
            return;

        for (var i = 0; i < heal.steps.Length; i++)
        {
            if (heal.steps[i] == 0 || heal.ticks[i] > heal.currentTick)
                continue;

            // The rest is divided anew each time, so that nothing is lost by rounding.
            var amount = heal.amounts[i] / heal.steps[i];
            heal.amounts[i] -= amount;
            heal.steps[i]--;
            heal.ticks[i] = heal.currentTick + StepTicks;
            health.Set(Math.Min(health.val + (int)amount, (int)health.max), health.max);
        }
    }
}

public static class HealthExtensions
{
    private const uint HealthPerLevel = 5;

    public static uint GetMaxHealth(this ServerUser user)
    {
        var basis = user.realm.refs.mobInfoSpace.GetEntity(TarvexRefsWorld.PlayerMobId)?.statsComp?.health ?? 0;
        var level = user.entity.growthComp?.level ?? 1;
        return basis + HealthPerLevel * (level - 1) + (uint)user.entity.GetPerkValue(PerkBonusKind.MaxHp)
            + (uint)user.entity.GetFoodBonus(FoodBonusKind.MaxHp);
    }
}
