namespace Tarvex.Server;

/// <summary>Answers requests that nobody else has answered, so that no button of the player stays busy.</summary>
public static class Refusals
{
    public static void RefuseUnanswered(this ServerUser user)
    {
        for (uint compId = 1; compId <= user.input.space.maxComponentId; compId++)
        {
            if (user.input.GetComponent(compId) is IOperationComponent request && !user.IsAnswered(request.guid))
                Refuse(request, user.operationResultSpace.CreateEntity().SetMeta(request.guid));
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

    private static void Refuse(IOperationComponent request, OperationResultEntity answer)
    {
        switch (request)
        {
            case InputEnterComponent:
                answer.SetUIntResult((uint)EnterResult.NotOk);
                break;
            case InputCheckNameComponent:
                answer.SetUIntResult((uint)CheckNameResult.Wrong);
                break;
            case InputCreateClanComponent:
                answer.SetUIntResult((uint)CreateClanResult.Failed);
                break;
            case InputEditClanComponent:
                answer.SetUIntResult((uint)EditClanResult.Failed);
                break;
            case InputBuyComponent or InputTakeLeaderboardPersonalRewardComponent or InputTakeBollarsFromBankAccountComponent
                or InputTakeChachingsFromBankSubscriptionComponent or InputTakeAdsBankRewardComponent:
                answer.SetUIntResult(0);
                break;
            case InputFindUserComponent:
                answer.EnsureUserInfoComp();
                break;
            case InputFindClanComponent:
                answer.EnsureClanInfoComp();
                break;
            case InputGetClanInvitesComponent:
                answer.EnsureClanInvitesComp();
                break;
            case InputGetClanRequestsComponent:
                answer.EnsureClanRequestsComp();
                break;
            case InputGetLocationsComponent:
                answer.EnsureLocationInfoComp();
                break;
            case InputGetMatchesComponent:
                answer.EnsureMatchInfoComp();
                break;
            case InputTakeDiaryRewardComponent or InputTakeAllDiaryRewardsComponent:
                answer.EnsureUIntsResultComp();
                break;
            default:
                answer.SetBoolResult(0);
                break;
        }
    }
}
