/*
 * Tells which charm an agent wears, whether its effect is running and whether it can be used. The
 * charm comes from the equipment slot, the running effect from the charm effect component, and the
 * readiness from the madness collected in the charm counter.
 */
using static Tarvex.Core.AgentExtensions.CanUseCharmResult;

namespace Tarvex.Core;

public static partial class FieldExtensions
{
    /// <summary>The charm that the agent wears.</summary>
    public static ITarvexItemInfoEntity? GetCharmInfo(this ITarvexFieldEntity agent) =>
        agent.equipment is { slots.Count: > EquipmentSlot.Charm } equipment
            ? agent.space.refs.itemInfo[equipment.slots[EquipmentSlot.Charm].stack.itemId] : null;

    /// <summary>Whether the worn charm has this effect right now, and how strong it is.</summary>
    public static bool GetCharmBonus(this ITarvexFieldEntity agent, CharmEffectType type, out uint value)
    {
        var charm = agent.charmEffect is null ? null : agent.GetCharmInfo()?.charm;
        // Without a charm, null never equals the type, so the value below is read from a charm
        // that exists.
        var applies = charm?.charmEffectType == type;
        value = applies ? charm!.effectValue : 0;
        return applies;
    }
}

public static partial class AgentExtensions
{
    public static CanUseCharmResult CanUseCharm(this ITarvexFieldEntity agent)
    {
        if (agent.charmEffect is not null)
            return AlreadyUsed;
        if (agent.GetCharmInfo()?.charm is not { } charm)
            return HasNotCharm;

        // Reaching the charge exactly is enough: 50 of 50 will do. A missing counter means not
        // yet.
        return agent.charmCounter is { } counter && counter.madness >= charm.charge ? CanUseCharmResult.Ok : NotYet;
    }
}
