/*
 * Passes an activity of the field on to the view, once for each start. ArenaActivitySystem calls
 * ApplyActivity again and again; the activity component on the arena entity remembers what was
 * shown last, and only a real change gets through. Then the old activity is stopped, and Play
 * picks the view's method by type and looks up the durations and targets it needs.
 */
using Tarvex.Core;
using static Tarvex.Core.ActivityType;
using static Tarvex.Core.WeaponExtensions;

namespace Game;

public static partial class ArenaEntityExtensions
{
    /// <summary>
    /// If the shown start is 104 and the given one 100, they are the same activity; with 105 shown
    /// it would begin anew.
    /// </summary>
    private const int SameStartTicks = 5;

    /// <summary>Lets an agent's view show what the agent does, if it does something new.</summary>
    /// <param name="target">The view of the agent that this is done to, if there is one.</param>
    public static void ApplyActivity(this ArenaEntity entity, ITarvexActivity activity, ArenaAgentView? target)
    {
        if (entity.agentComp is not { } agent)
            return;

        var shown = entity.EnsureActivityComp();
        // Prediction and server need not agree on the very tick.
        if (shown.type == activity.type && Math.Abs(shown.startedTick - activity.startedTick) < SameStartTicks)
        {
            // ArenaIdlePlaySystem plays its idle clips as Move with an index; an agent that starts
            // to walk must drop that index.
            if (shown.type == Move && entity.dynamicPlacementComp is { speed: > 0 })
                agent.view.util.ResetAnimationIndex();
            return;
        }

        // Kept because the next line overwrites it and the check below needs it.
        var before = shown.type;
        (shown.type, shown.startedTick) = (activity.type, activity.startedTick);
        agent.view.StopActivity();
        // After an attack, a return to Move only stops what was shown. Move after Move with a new
        // start is played.
        if (activity.type != Move || before == Move)
            entity.Play(agent, activity.type, target);
    }

    private static void Play(this ArenaEntity entity, ArenaAgentComponent agent, ActivityType type, ArenaAgentView? target)
    {
        var (view, world) = (agent.view, entity.space.world);
        if (world.GetFieldEntityFor(entity) is not { } fieldEntity)
            return;

        switch (type)
        {
            case UnlockDefault or UnlockBang:
                // Without a reference the lookup uses id 0; PlayUnlock copes with finding nothing.
                view.PlayUnlock(world.field[fieldEntity.reference?.target ?? 0], type);
                break;
            case Attack:
                // Where no weapon or duration is found, 0 makes GetSpeed choose normal speed.
                // Reload does the same.
                view.PlayAttack(target, fieldEntity.GetWeapon(WeaponGetContext.Battle).weaponComp?.duration ?? 0);
                break;
            case Reload:
                view.PlayReload(fieldEntity.GetWeapon(WeaponGetContext.Battle).info?.charge?.duration ?? 0);
                break;
            case Death or FakeDeath:
                view.PlayDeath(agent, fieldEntity, world.random);
                break;
            case Aim:
                view.PlayAim();
                break;
            case Consume or FakeHeal or ConsumeBandage or ConsumePotion:
                view.PlayConsume(type);
                break;
            case Confused:
                view.PlayConfused();
                break;
            case Paint:
                view.PlayPaint(world);
                break;
            case OpenBox:
                view.PlayOpenBox();
                break;
            case Poo:
                view.PlayPoo();
                break;
            case ConsumeConfetti:
                view.PlayConfetti(type);
                break;
            default:
                view.PlayActivity(type);
                break;
        }
    }
}
