/*
 * Starts the activity that suits the thing an agent wants to use. Execute checks the target and
 * its distance, raises the event for the user, then either starts a plain activity or goes through
 * TryStartUnlockActivity for locked things and graffiti. The activity does the rest.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Uses the thing in front: picks it up, opens it, paints it or steps into it.</summary>
public sealed class InteractCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputInteractComponent>(space, realm)
{
    /// <summary>
    /// Unlock and Paint throw here, as their activity depends on the target; GetUnlockActityType
    /// chooses it.
    /// </summary>
    public static ActivityType GetActivityByInteraction(Interaction interaction) => interaction switch
    {
        Interaction.Gather => ActivityType.Gather,
        Interaction.OpenBox => ActivityType.OpenBox,
        Interaction.Teleport => ActivityType.Teleport,
        _ => throw new ArgumentOutOfRangeException(nameof(interaction)),
    };

    /// <summary>
    /// Graffiti goes first, then the chest's own activity, and UnlockDefault if neither says
    /// otherwise.
    /// </summary>
    public static ActivityType GetUnlockActityType(FieldEntity target) =>
        target.graffitiComp is not null ? ActivityType.Paint : target.GetChestInfo()?.unlock?.activity ?? ActivityType.UnlockDefault;

    protected override void Execute(FieldEntity agent, InputInteractComponent command, Tick issuedTick)
    {
        // A target that is gone, denied, not interactable or too far away ends the command without
        // a word.
        if (_space.GetEntity(command.target) is not { deniedComp: null, interactableComp: { } interactable } target
            || agent.DistanceTo(target, FieldExtensions.GetDistanceContext.Interact) > TarvexRefsWorld.InteractionDistanceServer)
            return;

        var interaction = interactable.interaction;
        // Raised before the activity is tried, so it does not prove that one started.
        agent.GetServerUser()?.eventSpace.CreateEntity().SetInteracted(target.id, interaction);
        switch (interaction)
        {
            case Interaction.Gather or Interaction.OpenBox or Interaction.Teleport:
                if (agent.TryStartActivity(GetActivityByInteraction(interaction), target))
                    agent.OrientTowards(target);
                break;
            // The condition covers both Unlock and Paint. When it fails, nothing starts.
            case Interaction.Unlock or Interaction.Paint when target.lockedComp is not null && !_space.IsInUse(target):
                agent.TryStartUnlockActivity(target, GetUnlockActityType(target));
                break;
        }
    }
}
