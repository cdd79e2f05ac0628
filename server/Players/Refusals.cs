/*
 * Goes through the input of a tick and writes a refusal for each operation request whose guid has
 * no result yet, so it must run after the systems that answer.
 */
namespace Tarvex.Server;

/// <summary>Answers requests that nobody else has answered, so that no button of the player stays busy.</summary>
public static class Refusals
{
    public static void RefuseUnanswered(this ServerUser user)
    {
        var left = user.input.componentCount;
        // Ids may have gaps, so the loop counts components found: with ids 2 and 5 it ends after
        // 5.
        for (uint compId = 1; left > 0; compId++)
        {
            if (user.input.GetComponent(compId) is not { } component)
                continue;

            left--;
            if (component is IOperationComponent request && !user.IsAnswered(request.guid))
                request.Refuse(user.operationResultSpace.CreateEntity().SetMeta(request.guid));
        }
    }

    private static bool IsAnswered(this ServerUser user, Guid guid)
    {
        foreach (var answer in user.operationResultSpace)
        {
            if (answer.metaComp?.guid == guid)
                return true;
        }

        return false;
    }
}
