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

/// <summary>
/// Keeps the upper limit of the player's health. What a level or a meal adds to it is given as health, too. What perks and worn things add is not, or
/// changing them would heal.
/// </summary>
public sealed class MaxHealthSystem(ServerUser user) : IExecuteSystem
{
    // Null until the player's first tick.
    private uint? _filled;

    public void Execute()
    {
        var filled = user.GetFilledHealth();
        var added = filled > _filled ? (int)(filled - _filled) : 0;
        _filled = filled;
        if (user.entity.healthComp is not { } health || user.GetMaxHealth() is var max && max == health.max && added == 0)
            return;

        health.Set(health.val > 0 ? Math.Min(health.val + added, (int)max) : health.val, max);
    }
}

/// <summary>
/// Spreads what medicine heals over its steps, one each second, and shows it in the field. It runs after the fields, which begin by clearing their
/// events.
/// </summary>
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
            var before = health.val;
            health.Set(Math.Min(before + (int)amount, (int)health.max), health.max);
            if (health.val > before && user.realm.GetCurrentFieldSpace(user.entity).agent is { } agent)
                agent.CreateEvent().SetPropChanged(PropType.Health, health.val - before);
        }
    }
}

public static class HealthExtensions
{
    private const uint HealthPerLevel = 5;

    public static uint GetMaxHealth(this ServerUser user) =>
        (user.realm.refs.mobInfoSpace.GetEntity(TarvexRefsWorld.PlayerMobId)?.statsComp?.health ?? 0) + user.GetLevelHealth()
        + (uint)user.entity.GetFoodBonus(FoodBonusKind.MaxHp) + (uint)user.entity.GetPerkValue(PerkBonusKind.MaxHp);

    /// <summary>The part of the limit that is also given as health: for levels and a meal, without what a worn thing adds to the meal.</summary>
    public static uint GetFilledHealth(this ServerUser user) =>
        user.GetLevelHealth() + (user.entity.foodBonusComp is { kind: FoodBonusKind.MaxHp } meal ? meal.val : 0);

    private static uint GetLevelHealth(this ServerUser user) => HealthPerLevel * ((user.entity.growthComp?.level ?? 1) - 1);
}
