/*
 * Answers where a player is and what the player may do there, and joins a player to the agent in
 * the field. The questions read the player's components and the reference tables and change
 * nothing; a missing component leads to a plain answer such as false, 0 or Ok. Timers are compared
 * with the player's currentTick. LinkAgent is the part that writes, on both entities.
 */
namespace Tarvex.Core;

public static partial class UserExtensions
{
    public const uint HomePinId = 1;

    /// <summary>In bollars, like that of a look.</summary>
    public const uint NamePrice = 1000;

    public const uint LookPrice = 1000;

    public static bool IsAtHome(this ITarvexUserEntity user) => user.pin?.id == HomePinId;

    /// <summary>Tells whether the player has changed the location: 0 is none.</summary>
    public static uint GetCurrentLocationHash(this ITarvexUserEntity user, IClan? clan)
    {
        if (user.location is not { } location || user.pin is not { } pin || user.space.refs.pinInfo[pin.id] is not { } info)
            return 0;

        var owner = info.DeduceOwner();
        // The clan's id goes in for a pin that the clan owns, and 0 for other owners or when no
        // clan was given.
        return LocationExtensions.CalcLocationHash((int)owner, location.locId, owner == PinOwner.Clan ? clan?.entity.id ?? 0 : 0);
    }

    public static uint GetCurrentLocationHash(this ITarvexCore core) => core.world.me.GetCurrentLocationHash(core.world.clan);

    /// <summary>The ticks until the player may rename again.</summary>
    public static Tick TimeoutToNameChange(this ITarvexUserEntity user) =>
        user.nameChangeTimer is { } timer && user.currentTick <= timer.nextTick ? (Tick)(uint)(timer.nextTick - user.currentTick) : Tick.Zero;

    /// <summary>
    /// The place is judged before the timer, so WrongLocation hides a Timeout. With nextTick 500,
    /// tick 480 leaves 20 and gives Timeout; at 500 nothing is left and the answer is Ok. The price
    /// is not looked at here.
    /// </summary>
    public static CanChangeNameResult CanChangeName(this ITarvexUserEntity user)
    {
        if (user.location is not null && user.space.refs.pinInfo[user.pin?.id ?? 0]?.identInfo is { } ident
            && TarvexRefsWorld.NotRenameableLocations.Contains(ident.name))
            return CanChangeNameResult.WrongLocation;

        return user.TimeoutToNameChange() == Tick.Zero ? CanChangeNameResult.Ok : CanChangeNameResult.Timeout;
    }

    public static bool IsHintShown(this ITarvexUserEntity user, int index) => user.hints?.val.Contains((uint)index) == true;
    public static bool NeedToShowFirstRatePopup(this ITarvexUserEntity user) => user.ratePopup?.status == RatePopupStatus.ReadyToShowFirst;
    public static bool NeedToShowSecondRatePopup(this ITarvexUserEntity user) => user.ratePopup?.status == RatePopupStatus.ReadyToShowSecond;
    /// <summary>
    /// A player who has not been warned yet may be warned at once, later ones from nextPresentTick
    /// itself on.
    /// </summary>
    public static bool CanPresentFarmWarning(this ITarvexUserEntity user) =>
        user.farmWarningPresented is not { } presented || presented.nextPresentTick <= user.currentTick;

    /// <summary>From now on the player and the agent in the field have one name, one health, one inventory and so on.</summary>
    public static void LinkAgent(this UserEntity user, FieldEntity agent)
    {
        // The direction matters: the agent's component takes over the container of the player's,
        // not the reverse. A component that is not listed here stays separate.
        agent.EnsureNameComp().Link(user.EnsureNameComp().container);
        agent.EnsureHealthComp().Link(user.EnsureHealthComp().container);
        agent.EnsureEquipmentComp().Link(user.EnsureEquipmentComp().container);
        agent.EnsureInventoryComp().Link(user.EnsureInventoryComp().container);
        agent.EnsureGrowthComp().Link(user.EnsureGrowthComp().container);
        agent.EnsurePerksComp().Link(user.EnsurePerksComp().container);
        agent.EnsureStatsComp().Link(user.EnsureStatsComp().container);
        agent.EnsureLookComp().Link(user.EnsureLookComp().container);
        agent.EnsurePowerComp().Link(user.EnsurePowerComp().container);
        agent.EnsureResurrectionComp().Link(user.EnsureResurrectionComp().container);
        agent.EnsureLeaderboardBadgeComp().Link(user.EnsureLeaderboardBadgeComp().container);
    }
}
