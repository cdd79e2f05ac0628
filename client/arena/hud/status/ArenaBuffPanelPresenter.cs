using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What helps or hinders the player at the moment.</summary>
/// <param name="world">None outside any location, where only what the player ate counts.</param>
public sealed class ArenaBuffPanelPresenter(
    ITarvexUserEntity user, ITickChangingObserver observer, IRareTick rareTick, IReactiveNodeSystem queue, ArenaWorld? world)
    : TarvexSingleReactivePresenter(queue)
{
    public bool isFoodBonusVisible { get; private set; }
    public bool isResurrectBonusVisible { get; private set; }
    public bool isSlowDownBonusVisible { get; private set; }
    public bool isStunBonusVisible { get; private set; }
    public bool isMonolithBonusVisible { get; private set; }

    /// <summary>Empty while no charm works.</summary>
    public string sharmEffectSpriteId { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(user, SetDirty);
        With(observer).Bind(world?.myAgent, SetDirty);

        // What runs out by time changes no state, so look every second.
        Bind(rareTick.tickSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        isFoodBonusVisible = user.foodBonus is not null;
        isResurrectBonusVisible = user.resurrection?.finishTick > user.currentTick;
        isMonolithBonusVisible = user.monolithBonus is not null;
        if (world is null)
            return;

        isStunBonusVisible = world.myAgent.GetActivity() == ActivityType.Stun;
        isSlowDownBonusVisible = world.myAgent.IsSlowedDown(user.currentTick);
        sharmEffectSpriteId = world.myAgent.GetCharmSprite();
    }
}

internal static class BuffExtensions
{
    public static bool IsSlowedDown(this ITarvexFieldEntity agent, Tick now) =>
        agent.grenadeSlowDown?.finishTick > now || agent.charmSlowDown?.finishTick > now || agent.HasItemEffectSlowdownEnemiesFactor();

    /// <summary>The sign of the charm that works on the agent; empty if none does.</summary>
    public static string GetCharmSprite(this ITarvexFieldEntity agent) =>
        agent.space.refs.itemInfo[agent.charmEffect?.charmId ?? 0]?.charm?.charmEffectType.GetSharmEffectSpriteId() ?? "";
}
