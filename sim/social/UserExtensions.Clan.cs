/*
 * Answers what a user may do with a clan by returning a bool or a result code, and changes nothing
 * itself. The checks return at the first condition that fails, so the order of the ifs decides
 * which error a caller sees. The role comes from the member entry that FindMember finds in the
 * given clan by the user's id, not from user.clan. GetClanFieldStats goes the other way: it walks
 * the players in the user's field and keeps those whose ids are found in the user's clan.
 */
namespace Tarvex.Core;

// What a player may do with a clan.
public static partial class UserExtensions
{
    public const uint ClanMinLevel = 10;
    public const uint ClanPrice = 500;

    /// <summary>How many of one clan can go to a farm together.</summary>
    public const int MaxRoomMates = 3;

    /// <summary>Those of the clan who are in the same location.</summary>
    public readonly record struct ClanFieldStats(int membersCount, int membersPower);

    /// <summary>
    /// For somebody who is not in the clan the lookup gives null, which is not equal to Admin, so
    /// outsiders get false.
    /// </summary>
    public static bool IsClanAdmin(this ITarvexUserEntity user, IClan clan) => user.FindMember(clan)?.userComp!.role == ClanMemberRole.Admin;
    public static bool CanEditClan(this ITarvexUserEntity user, IClan clan) => user.IsClanAdmin(clan);
    public static bool CanRejectClanRequest(this ITarvexUserEntity user, IClan clan) => user.IsClanAdmin(clan);

    public static CanCreateClanResult CanCreateClan(this ITarvexUserEntity user)
    {
        if (user.clan is not null)
            return CanCreateClanResult.UserIsInClanError;
        // A missing growth fails the pattern as well and counts as a low level. Level 10 itself
        // passes.
        if (user.growth is not { level: >= ClanMinLevel })
            return CanCreateClanResult.UserHasLowLevelError;

        return user.CanPay(ClanPrice, 0) ? CanCreateClanResult.Ok : CanCreateClanResult.UserCannotPay;
    }

    /// <summary>An admin leaves last.</summary>
    public static CanLeaveClanResult CanLeaveClan(this ITarvexUserEntity user, IClan clan)
    {
        if (user.clan is null || user.FindMember(clan) is not { } member)
            return CanLeaveClanResult.UserIsNotInClanError;

        // An admin with a member count of 1 is the last one and may go; with 2 the answer is
        // ClanIsNotEmptyError.
        return member.userComp!.role == ClanMemberRole.Admin && clan.memberSpace.count > 1
            ? CanLeaveClanResult.ClanIsNotEmptyError
            : CanLeaveClanResult.Ok;
    }

    public static CanKickFromClanResult CanKickFromClan(this ITarvexUserEntity user, Guid userToKick, IClan clan)
    {
        // Comes before the role check, so kicking oneself is InvalidOperation for admins and
        // others alike.
        if (user.auth?.id == userToKick)
            return CanKickFromClanResult.InvalidOperation;
        if (!user.IsClanAdmin(clan))
            return CanKickFromClanResult.UserIsNotAdminError;

        return clan.FindMember(userToKick) is null ? CanKickFromClanResult.UserToKickIsNotInClanError : CanKickFromClanResult.Ok;
    }

    public static CanAcceptClanRequestResult CanAcceptClanRequest(this ITarvexUserEntity user, IClan clan)
    {
        if (!user.IsClanAdmin(clan))
            return CanAcceptClanRequestResult.UserIsNotAdminError;

        // Without an infoComp the capacity is null and the comparison false, so no limit applies.
        return clan.memberSpace.count >= clan.entity.infoComp?.capacity ? CanAcceptClanRequestResult.ClanIsOvercrowdedError : CanAcceptClanRequestResult.Ok;
    }

    public static ClanFieldStats GetClanFieldStats(this IUser user)
    {
        // The zero default also stands for "no clan" and "in no field", so callers can't tell
        // these from an empty count.
        if (user.clan is not { } clan || user.realm.GetCurrentFieldSpace(user.entity).space is not { } field)
            return default;

        var (count, power) = (0, 0u);
        foreach (var player in field.players)
        {
            if (clan.FindMember(player.playerComp!.user) is null)
                continue;

            count++;
            power += player.powerComp?.val ?? 0;
        }

        return new ClanFieldStats(count, (int)power);
    }

    private static ClanMemberEntity? FindMember(this ITarvexUserEntity user, IClan clan) => clan.FindMember(user.auth?.id ?? Guid.Empty);

    public static ClanMemberEntity? FindMember(this IClan clan, Guid user)
    {
        foreach (var member in clan.memberSpace)
        {
            // A member without a userComp compares as null and never matches.
            if (member.userComp?.id == user)
                return member;
        }

        return null;
    }
}
