namespace Tarvex.Core.Systems.Field;

/// <summary>Answers requests to a building or shop, and says in the log why it refuses.</summary>
/// <param name="refusal">Stands before the reason.</param>
public abstract class StationOperationSystem<T>(FieldSpace space, IServerRealm realm, string refusal) : FieldOperationSystem<T>(space, realm)
    where T : class, IOperationComponent<bool>
{
    protected bool Fail(IServerUser user, string reason)
    {
        user.LogError(refusal + reason);
        return false;
    }

    protected static bool IsNear(FieldEntity agent, FieldEntity station) =>
        agent.DistanceTo(station, FieldExtensions.GetDistanceContext.Interact) <= TarvexRefsWorld.InteractionDistanceServer;
}
