/*
 * Answers the player's questions about clans and other players without changing anything.
 * Membership comes from ClanKeeper, while invites and requests are read from the lists that each
 * clan holds. The answers are lazy queries, so most of the work is done when the result is read.
 */
namespace Tarvex.Server;

public sealed class FindClanSystem(ServerUser user, ClanKeeper clans) : UserOperationSystem<InputFindClanComponent, IEnumerable<ClanInfo>>(user)
{
    protected override IEnumerable<ClanInfo> Execute(InputFindClanComponent command)
    {
        // Looked up once for the whole answer: a player who has a clan gets Busy for each clan
        // found.
        var isBusy = clans.FindOf(_user.id) is not null;
        return clans.Find(command.name).Take(ClanKeeper.MaxFound).Select(clan => new ClanInfo
        {
            guid = clan.id, name = clan.name, image = clan.info.image, access = clan.info.access, size = clan.memberSpace.count,
            capacity = clan.info.capacity, status = isBusy ? ClanMembershipStatus.Busy : clan.GetStatus(_user.id),
        });
    }
}

/// <summary>Lists players who are not in the player's own clan.</summary>
public sealed class FindUserSystem(ServerUser user, ClanKeeper clans, AccountStore accounts)
    : UserOperationSystem<InputFindUserComponent, IEnumerable<UserInfo>>(user)
{
    protected override IEnumerable<UserInfo> Execute(InputFindUserComponent command)
    {
        // Players whose lastSeenTick is null come first. The sorting has to precede Take, or they
        // could be lost in the cut to 50.
        var found = accounts.FindByPartOfNick(command.name)
            .Where(account => account.id != _user.id && (_user.clan is not { } clan || clans.FindOf(account.id) != clan))
            .OrderByDescending(account => _realm.FindUser(account.id) is { lastSeenTick: null })
            .Take(ClanKeeper.MaxFound);
        // Belonging to a clan outweighs an invite or a request. If the asking player has no clan,
        // the others are Busy or None.
        return found.Select(account => new UserInfo
        {
            guid = account.id, name = account.nick, level = account.level,
            status = clans.FindOf(account.id) is not null ? ClanMembershipStatus.Busy
                : _user.clan?.GetStatus(account.id) ?? ClanMembershipStatus.None,
        });
    }
}

public sealed class GetClanInvitesSystem(ServerUser user) : UserOperationSystem<InputGetClanInvitesComponent, IEnumerable<ClanInvite>>(user)
{
    /// <summary>
    /// Invites are kept by the clans and not by the player, hence the walk through all clans.
    /// </summary>
    protected override IEnumerable<ClanInvite> Execute(InputGetClanInvitesComponent command) =>
        _realm.clans.Where(clan => clan.invites.Contains(_user.id)).Select(clan => new ClanInvite
        {
            clanId = clan.id, clanName = clan.name, clanSize = clan.memberSpace.count, clanCapacity = clan.info.capacity,
            clanImage = clan.info.image,
        });
}

public sealed class GetClanRequestsSystem(ServerUser user, AccountStore accounts)
    : UserOperationSystem<InputGetClanRequestsComponent, IEnumerable<ClanRequest>>(user)
{
    protected override IEnumerable<ClanRequest> Execute(InputGetClanRequestsComponent command)
    {
        // Anyone but the clan's admin gets an empty list and no error.
        var requests = _user.clan is { } clan && _user.entity.IsClanAdmin(clan) ? clan.requests : [];
        // OfType drops the nulls of ids for which no account is found.
        return requests.Select(accounts.Find).OfType<Account>()
            .Select(account => new ClanRequest { userId = account.id, userName = account.nick, userLevel = account.level });
    }
}
