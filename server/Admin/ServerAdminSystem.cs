/*
 * Bundles the developers' command systems for one player into a single compound. The constructor
 * builds each system with the same ServerUser, so they all act on that player's state. Systems
 * that move the player also share the LocationKeeper, and the one that adds leaderboard points
 * gets the Leaderboards. The systems hold the logic themselves, and this class only puts them
 * together.
 */
namespace Tarvex.Server;

/// <summary>What developers' commands do outside the fields. Never in production.</summary>
public sealed class ServerAdminSystem : CompoundSystem
{
    /// <summary>
    /// A new command system has to be added here to become part of the compound.
    /// </summary>
    public ServerAdminSystem(ServerUser user, LocationKeeper locations, Leaderboards leaderboards)
    {
        Add(new AdminRestoreHealthSystem(user));
        Add(new AdminDecreaseHealthSystem(user));

        Add(new AdminGiveItemSystem(user));
        Add(new AdminClearInventorySystem(user));
        Add(new AdminFreeCraftSystem(user));

        Add(new AdminAddXpSystem(user));
        Add(new AdminAddPerkPointsSystem(user));
        Add(new AdminAddMoneySystem(user));
        Add(new AdminSetAbSystem(user));

        Add(new AdminEnterSystem(user, locations));
        Add(new AdminLeaveSystem(user, locations));

        // Jumping ahead in the story can take the player out of a place, so this system needs the
        // locations as well.
        Add(new AdminFastTrackSystem(user, locations));
        Add(new AdminStartTaskSystem(user));
        Add(new AdminFinishTaskSystem(user));
        Add(new AdminExpireTaskSystem(user));
        Add(new AdminIncreaseSoloTaskChanceSystem(user));
        Add(new AdminResetSoloTaskCounterSystem(user));

        Add(new AdminMatchRegisterSystem(user));
        Add(new AdminMatchStartSystem(user));
        Add(new AdminMatchFinishSystem(user));
        Add(new AdminMatchProlongSystem(user));

        Add(new AdminAddChatDecorSystem(user));
        Add(new AdminAddLeaderboardBadgeSystem(user));
        Add(new AdminAddLeaderboardPointsSystem(user, leaderboards));
        Add(new AdminAddLeaderboardRewardSystem(user));

        Add(new AdminAddDiaryExpSystem(user));
        Add(new AdminUnlockDiaryPremiumSystem(user));
        Add(new AdminSetDiaryLeftTimeSystem(user));

        Add(new AdminStartOfferPosSystem(user));
        Add(new AdminFillBankAccountSystem(user));
        Add(new AdminResetAdLimitsSystem(user));

        Add(new AdminSetTradeParamsSystem(user));
        Add(new AdminResetDailyTradeParamsSystem(user));
    }
}
