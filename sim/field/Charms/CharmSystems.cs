/*
 * Takes a charm through its life. Using it empties the counter and sets an effect with a finish
 * tick; the other systems remove that effect when its time is up or the charm changes, and heal
 * while it runs. They share two components on the agent, the counter and the effect, and both
 * carry the charm's id.
 */
namespace Tarvex.Core.Systems.Field;

public sealed class UseCharmCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputUseCharmComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputUseCharmComponent command, Tick issuedTick)
    {
        if (agent.CanUseCharm() != AgentExtensions.CanUseCharmResult.Ok || agent.GetCharmInfo() is not { charm: { } charm } info)
            return;

        // The id is read before the counter is replaced and written back with it, so
        // CharmChangeWatchSystem sees no change of charm.
        var charmId = agent.EnsureCharmCounterComp().charmId;
        var duration = QzMath.IncByPercent(TimeExtensions.InTicks(seconds: charm.duration), agent.GetPerkValue(PerkBonusKind.CharmDuration), 0.0001f);
        agent.SetCharmCounter(charmId, 0).SetCharmEffect(charmId, agent.currentTick + duration);
        agent.GetServerUser()?.TrackIn(_space, TrackGroup.Charm, TrackAction.Activate, item: (int)info.id);
    }
}

/// <summary>Another charm starts with an empty counter.</summary>
public sealed class CharmChangeWatchSystem(FieldSpace space) : AbstractFieldSystem<FieldCharmCounterComponent>(space)
{
    protected override EntityAction Execute(FieldEntity agent, FieldCharmCounterComponent counter)
    {
        // An agent that has no charm slot loses its counter.
        if (agent.equipmentComp?.GetSlot(EquipmentSlot.Charm) is not { } slot)
            return EntityAction.DropComponents;

        if (slot.itemId != counter.charmId)
        {
            counter.Set(slot.itemId, 0);
            // GetCharmBonus looks at the charm being worn, not at the id in the effect. An effect
            // left running would pass to the new charm for free.
            agent.RemoveCharmEffectComp();
        }

        return EntityAction.Keep;
    }
}

/// <summary>
/// The finish tick itself no longer belongs to the effect: the component is dropped as soon as that
/// tick is reached.
/// </summary>
public sealed class CharmEffectRemoveSystem(FieldSpace space) : AbstractFieldSystem<FieldCharmEffectComponent>(space)
{
    protected override EntityAction Execute(FieldEntity agent, FieldCharmEffectComponent effect) =>
        agent.currentTick >= effect.finishTick ? EntityAction.DropComponents : EntityAction.Keep;
}

public sealed class CharmRegenerationEffectSystem(FieldSpace space) : AbstractFieldSystem<FieldCharmEffectComponent>(space)
{
    private const int Period = 10;

    protected override EntityAction Execute(FieldEntity agent, FieldCharmEffectComponent effect)
    {
        if (agent.healthComp is not { } health)
            return EntityAction.DropComponents;
        // Pulses are counted back from the finish, not forward from the start: an effect from 100
        // to 145 heals at 105, 115, 125 and 135.
        if ((effect.finishTick - agent.currentTick) % Period != 0)
            return EntityAction.Keep;

        // The effect component exists for every kind of charm, so the kind is checked before
        // healing.
        if (agent.GetCharmBonus(CharmEffectType.HealthRegeneration, out var amount) && amount > 0)
        {
            health.SetClamped(health.val + (int)amount);
            agent.CreateEvent().SetPropChanged(PropType.Health, (int)amount);
        }

        return EntityAction.Keep;
    }
}
