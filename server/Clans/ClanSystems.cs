/*
 * Carries out what players ask for in clan matters: founding, editing, joining, inviting, kicking
 * and leaving. Most requests go through one of two base classes, whose sealed Execute does the
 * shared checks, calls the hook of the subclass and notes the clan as changed if the hook answers
 * true. That note is needed because invites and requests lie outside the clan's spaces, where
 * ClanKeeper finds changes by itself. Entering a clan ends in ClanKeeper.Add, which also strikes
 * the player from the waiting lists of all clans.
 */
using static Tarvex.Core.UserExtensions;

namespace Tarvex.Server;

public sealed class CreateClanSystem(ServerUser user, ClanKeeper clans) : UserOperationSystem<InputCreateClanComponent, CreateClanResult>(user)
{
    protected override CreateClanResult Execute(InputCreateClanComponent command)
    {
        // The keeper is asked for the clan because it knows of a new membership at once, while the
        // player's own component follows later in ClanMemberSystem. An enum can hold a number that
        // has no name, so both values are checked before they are stored.
        if (_user.entity.createdComp is null || clans.FindOf(_user.id) is not null || _user.entity.CanCreateClan() != CanCreateClanResult.Ok
            || !Enum.IsDefined(command.image) || !Enum.IsDefined(command.access))
            return CreateClanResult.NotOk;
        if (!TextValidation.ClanName.IsValid(command.name))
            return CreateClanResult.BadName;
        if (!TextValidation.ClanDescription.IsValid(command.description))
            return CreateClanResult.BadDescription;
        // Upper and lower case make no difference: with "Wolves" there, "wolves" is refused.
        if (_realm.clans.Any(clan => clan.name.Equals(command.name, StringComparison.OrdinalIgnoreCase)))
            return CreateClanResult.Existing;

        // Payment follows the last check that can refuse, so a refusal costs nothing.
        _user.entity.PayUnchecked(ClanPrice, 0);
        clans.Create(_user, command.name, command.description, command.image, command.access);
        return CreateClanResult.Ok;
    }
}

public sealed class EditClanSystem(ServerUser user) : UserOperationSystem<InputEditClanComponent, EditClanResult>(user)
{
    protected override EditClanResult Execute(InputEditClanComponent command)
    {
        if (_user.clan is not { } clan || !_user.entity.CanEditClan(clan) || !Enum.IsDefined(command.image) || !Enum.IsDefined(command.access))
            return EditClanResult.NotOk;
        if (!TextValidation.ClanDescription.IsValid(command.description))
            return EditClanResult.BadDescription;

        // The capacity is passed on as it was, since it follows from the beds in the house and not
        // from the player. The info lies in the clan's spaces, so saving notices the change
        // without NoteChange.
        clan.info.Set(command.description, command.image, command.access, clan.info.capacity);
        return EditClanResult.Ok;
    }
}

/// <summary>A request of a player who has no clan, to one clan.</summary>
public abstract class ClanlessTaskSystem<T>(ServerUser user, ClanKeeper clans) : UserTaskSystem<T>(user) where T : class, IOperationComponent<bool>
{
    protected readonly ClanKeeper _clans = clans;

    /// <summary>
    /// The hook comes last in the condition because it makes the change itself; by then the player
    /// is known to have no clan and the clan to exist. If it answers false, nothing is noted for
    /// saving.
    /// </summary>
    protected sealed override bool Execute(T command)
    {
        if (_user.entity.createdComp is null || _clans.FindOf(_user.id) is not null || _realm.FindClan(GetClanId(command)) is not { } clan
            || !Execute(clan))
            return false;

        _clans.NoteChange(clan);
        return true;
    }

    protected abstract Guid GetClanId(T command);
    /// <summary>
    /// Makes the change and answers true, or leaves the clan as it was and answers false.
    /// </summary>
    protected abstract bool Execute(ServerClan clan);

    /// <summary>
    /// Room is checked here for both ways in: with a capacity of 5 the fifth member gets in and the
    /// sixth does not. Add would throw for a player who already has a clan, which Execute has ruled
    /// out before.
    /// </summary>
    protected bool Join(ServerClan clan, bool isAllowed)
    {
        if (!isAllowed || clan.isFull)
            return false;

        _clans.Add(clan, _user.id);
        return true;
    }
}

public sealed class JoinClanSystem(ServerUser user, ClanKeeper clans) : ClanlessTaskSystem<InputJoinClanComponent>(user, clans)
{
    protected override Guid GetClanId(InputJoinClanComponent command) => command.clanId;
    /// <summary>
    /// Any other access needs an invite or an accepted request.
    /// </summary>
    protected override bool Execute(ServerClan clan) => Join(clan, clan.info.access == ClanAccess.Public);
}

public sealed class AcceptClanInviteSystem(ServerUser user, ClanKeeper clans) : ClanlessTaskSystem<InputAcceptClanInviteComponent>(user, clans)
{
    protected override Guid GetClanId(InputAcceptClanInviteComponent command) => command.clanId;
    /// <summary>
    /// An invite counts whatever the clan's access is. It need not be removed here, as Add does
    /// that.
    /// </summary>
    protected override bool Execute(ServerClan clan) => Join(clan, clan.invites.Contains(_user.id));
}

public sealed class RejectClanInviteSystem(ServerUser user, ClanKeeper clans) : ClanlessTaskSystem<InputRejectClanInviteComponent>(user, clans)
{
    protected override Guid GetClanId(InputRejectClanInviteComponent command) => command.clanId;
    /// <summary>
    /// Remove answers false if there was no invite, and then the clan is not noted as changed.
    /// </summary>
    protected override bool Execute(ServerClan clan) => clan.invites.Remove(_user.id);
}

public sealed class SendClanRequestSystem(ServerUser user, ClanKeeper clans) : ClanlessTaskSystem<InputSendClanRequestComponent>(user, clans)
{
    protected override Guid GetClanId(InputSendClanRequestComponent command) => command.clanId;

    protected override bool Execute(ServerClan clan)
    {
        // Any status but None means that an invite or a request is already waiting, so a player is
        // never listed twice. The 50th request is still taken, the next one is refused.
        if (clan.isFull || clan.GetStatus(_user.id) != ClanMembershipStatus.None || clan.requests.Count >= ClanKeeper.MaxWaiting)
            return false;

        clan.requests.Add(_user.id);
        return true;
    }
}

/// <summary>What the head of a clan does with another player.</summary>
public abstract class ClanAdminTaskSystem<T>(ServerUser user, ClanKeeper clans) : UserTaskSystem<T>(user) where T : class, IOperationComponent<bool>
{
    protected readonly ClanKeeper _clans = clans;

    /// <summary>
    /// The rights are checked before the hook sees the other player's id. That id comes straight
    /// from the command, so each hook has to check it for itself.
    /// </summary>
    protected sealed override bool Execute(T command)
    {
        if (_user.clan is not { } clan || !_user.entity.IsClanAdmin(clan) || !Execute(clan, GetUserId(command)))
            return false;

        _clans.NoteChange(clan);
        return true;
    }

    protected abstract Guid GetUserId(T command);
    protected abstract bool Execute(ServerClan clan, Guid other);
}

public sealed class SendClanInviteSystem(ServerUser user, ClanKeeper clans, AccountStore accounts)
    : ClanAdminTaskSystem<InputSendClanInviteComponent>(user, clans)
{
    protected override Guid GetUserId(InputSendClanInviteComponent command) => command.userId;

    protected override bool Execute(ServerClan clan, Guid other)
    {
        // The pattern refuses both an unknown account and one with an empty nick. Room in the clan
        // is not looked at until the invite is accepted.
        if (accounts.Find(other) is not { nick: not "" } || _clans.FindOf(other) is not null
            || clan.GetStatus(other) != ClanMembershipStatus.None || clan.invites.Count >= ClanKeeper.MaxWaiting)
            return false;

        clan.invites.Add(other);
        return true;
    }
}

public sealed class AcceptClanRequestSystem(ServerUser user, ClanKeeper clans) : ClanAdminTaskSystem<InputAcceptClanRequestComponent>(user, clans)
{
    protected override Guid GetUserId(InputAcceptClanRequestComponent command) => command.userId;

    protected override bool Execute(ServerClan clan, Guid other)
    {
        // The request must still be waiting: it is gone if the player withdrew into another clan
        // or was rejected, and nobody can be added who did not ask.
        if (_user.entity.CanAcceptClanRequest(clan) != CanAcceptClanRequestResult.Ok || !clan.requests.Contains(other))
            return false;

        _clans.Add(clan, other);
        return true;
    }
}

public sealed class RejectClanRequestSystem(ServerUser user, ClanKeeper clans) : ClanAdminTaskSystem<InputRejectClanRequestComponent>(user, clans)
{
    protected override Guid GetUserId(InputRejectClanRequestComponent command) => command.userId;
    protected override bool Execute(ServerClan clan, Guid other) => clan.requests.Remove(other);
}

public sealed class KickFromClanSystem(ServerUser user, ClanKeeper clans) : ClanAdminTaskSystem<InputKickFromClanComponent>(user, clans)
{
    protected override Guid GetUserId(InputKickFromClanComponent command) => command.userId;

    protected override bool Execute(ServerClan clan, Guid other)
    {
        if (_user.entity.CanKickFromClan(other, clan) != CanKickFromClanResult.Ok)
            return false;

        // Remove also writes the farewell into the chat and drops the clan if nobody is left.
        _clans.Remove(clan, other);
        return true;
    }
}

public sealed class LeaveClanSystem(ServerUser user, ClanKeeper clans) : UserTaskSystem<InputLeaveClanComponent>(user)
{
    protected override bool Execute(InputLeaveClanComponent command)
    {
        if (_user.clan is not { } clan || _user.entity.CanLeaveClan(clan) != CanLeaveClanResult.Ok)
            return false;

        clans.Remove(clan, _user.id);
        // Clearing the components right here makes the player agree with the keeper again, so
        // ClanMemberSystem finds no difference and does not report the clan as lost. NoteChange is
        // not needed: the member space shows its own change, and Remove notes a clan that has
        // ended.
        _user.entity.RemoveClanComp().RemoveClanStateComp();
        return true;
    }
}
