/*
 * Carries out the charm, poo and interact actions that the player has asked for. Execute chooses
 * by type; Drop ends the intent, while Keep leaves it for another run, as when the player is still
 * walking. An interaction goes through Interact, which walks up to the target, checks whether it
 * may be used and only then sends the request. What has to wait for the player's hands is passed
 * on to ArenaHands.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Uses what the player stands before, or walks up to it, and lets a charm or a full belly work.</summary>
public sealed class ArenaActionIntentSystem(
    INotificationOwner owner, ITarvexCore core, ArenaWorld world, ArenaHands hands, IntentEntity intent, INotificationManager notify, IVibrator vibrator)
    : ApproachIntentSystem<IntentActionComponent>(intent, world, core.ops)
{
    protected override IntentAction Execute(IntentActionComponent action)
    {
        switch (action.type)
        {
            case ActionIntentType.Charm:
                UseCharm();
                return Drop;
            case ActionIntentType.Poo:
                if (_world.myAgent.CanPoo(core.world.me) == AgentExtensions.CanPooResult.Ok)
                    _ops.Poo();
                return Drop;
            case ActionIntentType.Interact:
                if (_world.field[action.target] is not { placement: not null, interactable: { } interactable } target
                    || Interact(target, interactable.interaction) == Drop)
                    return Drop;
                // Reached only when Interact returned Keep, so the player is too far away or busy.
                // If the hands are free and nothing else is asked of them, only the walk is left,
                // and the intent stays here to take the next step.
                if (!hands.areAsked && hands.CanStart(ActivityType.Gather))
                    return Keep;

                // Left to ArenaHands until the hands are free: here, the player's next request would replace it.
                hands.reached = target.id;
                return Drop;
            // Attack and Reload share this component but are handled by ArenaAttackIntentSystem,
            // so they must be kept here.
            default:
                return Keep;
        }
    }

    /// <summary>
    /// The order of the checks matters. Distance comes first, so that refusals are told only to a
    /// player who stands before the target; the request is sent only after each check has passed.
    /// </summary>
    private IntentAction Interact(ITarvexFieldEntity target, Interaction interaction)
    {
        var me = _world.myAgent;
        if (me.DistanceTo(target, FieldExtensions.GetDistanceContext.Interact) > TarvexRefsWorld.InteractionDistanceClient)
        {
            // MoveTowards measures to the target's position, so its thickness is added: with a
            // reach of 2 and a thickness of 1, a point 3 away is near enough.
            MoveTowards(target, TarvexRefsWorld.InteractionDistanceClient + target.GetThickness(FieldExtensions.GetDistanceContext.Interact));
            return Keep;
        }

        if (target.denied is { } denied)
        {
            _world.meArena?.TryShowSpeech(notify, denied.reason == DenyReason.Task03_KillMob ? Terms.SpeechTask3CantOpenChest : Terms.SpeechDenied);
            return Drop;
        }

        if (interaction is Interaction.Unlock or Interaction.Chest)
        {
            // The player is already unlocking, so a repeated request is dropped without a message.
            if (me.GetActivity().IsUnlock())
                return Drop;

            if (!me.CanInteractWithChest(target))
            {
                _world.meArena?.TryShowSpeech(notify, Terms.NotifyChestAlreadyOpening);
                return Drop;
            }
        }

        // These kinds need the agent to be free to gather. Chest and the remaining kinds are not
        // listed and go ahead without waiting.
        if (interaction is Interaction.Unlock or Interaction.Gather or Interaction.Paint or Interaction.OpenBox or Interaction.Teleport
            && MustWaitFor(ActivityType.Gather))
            return Keep;

        // Comes after the wait, so the room is judged when gathering could really begin.
        if (interaction == Interaction.Gather && !CanTakeResource())
        {
            _world.ShowRefusal(notify, owner, Lang.Tr(Terms.NotifyFullInventory));
            return Drop;
        }

        // A move still pending could lead the player away from what they are about to use.
        _intentEntity.RemoveMoveComp();
        switch (interaction)
        {
            // These need no window, so only the request is sent; the cases below also set a popup
            // for the target.
            case Interaction.Gather or Interaction.Paint or Interaction.OpenBox or Interaction.Teleport:
                _ops.Interact(target.id);
                break;
            case Interaction.Unlock:
                _ops.Interact(target.id);
                _intentEntity.SetPopup(target.id);
                break;
            // Takes in each kind not named above, Chest among them. Default matches no case:
            // nothing is sent, and the intent is dropped.
            case not Interaction.Default:
                _ops.Interact(target.id);
                _intentEntity.SetPopup(target.id);
                // Ends sneaking: nobody trades from under a hamper.
                if (me.IsInStealth())
                    _intentEntity.SetStealth();
                break;
        }

        return Drop;
    }

    /// <summary>A resource that finds no room would be lost.</summary>
    private bool CanTakeResource() => core.refs.itemInfo.FirstOrDefault(item => item.resource is not null) is { } resource
        && core.world.me.inventory?.CanAcceptAnyOfStack(core.refs, resource.id) == true;

    /// <summary>
    /// The phone vibrates only when the charm is really used; otherwise the player is told the
    /// reason.
    /// </summary>
    private void UseCharm()
    {
        var result = _world.myAgent.CanUseCharm();
        if (result != AgentExtensions.CanUseCharmResult.Ok)
        {
            _world.ShowRefusal(notify, owner, result.GetLang());
            return;
        }

        vibrator.TryVibrate(Vibrator.Type.PlayerUseCharm);
        _ops.UseCharm();
    }
}
