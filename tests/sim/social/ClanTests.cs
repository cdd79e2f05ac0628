/*
 * Checks who may found, leave, kick from or run a clan, and how strong a clan counts as at the
 * player's location. NUnit builds a new instance for each case, so the game, player and clan carry
 * nothing over. Join and TestClan write the clan's member list alone. The player's own link to a
 * clan is set apart, with SetClan or the clan property, and some cases leave the two in
 * disagreement on purpose.
 */
using static Tarvex.Core.UserExtensions;

namespace Tarvex.Core.Tests;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class ClanTests
{
    private readonly TestGame _game = new();
    private readonly TestPlayer _player;
    private readonly TestClan _clan;

    public ClanTests() => (_player, _clan) = (_game.AddPlayer(), new TestClan(_game));

    /// <summary>
    /// Each row after the first adds a fault, and the newest one wins: being in a clan is checked
    /// first, then the level (10 is enough), then the money (500 is enough).
    /// </summary>
    [TestCase(false, 10u, 500u, CanCreateClanResult.Ok)]
    [TestCase(false, 10u, 499u, CanCreateClanResult.UserCannotPay)]
    [TestCase(false, 9u, 499u, CanCreateClanResult.UserHasLowLevelError)]
    [TestCase(true, 9u, 499u, CanCreateClanResult.UserIsInClanError)]
    public void FoundersNeedExperienceAndMoney(bool isInClan, uint level, uint bollars, CanCreateClanResult result)
    {
        _player.entity.SetGrowth(0, level).SetMoney(bollars, 0);
        if (isInClan)
            _player.entity.SetClan(Guid.NewGuid());
        Assert.That(_player.entity.CanCreateClan(), Is.EqualTo(result));
    }

    /// <summary>
    /// Leaving needs both a clan on the player and an entry in this clan's list; the last two rows
    /// lack one each. The clan id set below is random, so its presence counts, not its value.
    /// </summary>
    [TestCase(true, ClanMemberRole.User, 1, CanLeaveClanResult.Ok)]
    [TestCase(true, ClanMemberRole.Admin, 0, CanLeaveClanResult.Ok)]
    [TestCase(true, ClanMemberRole.Admin, 1, CanLeaveClanResult.ClanIsNotEmptyError)]
    [TestCase(true, null, 1, CanLeaveClanResult.UserIsNotInClanError, Description = "but in another one")]
    [TestCase(false, ClanMemberRole.Admin, 1, CanLeaveClanResult.UserIsNotInClanError)]
    public void AnAdminLeavesLast(bool isInClan, ClanMemberRole? role, int others, CanLeaveClanResult result)
    {
        Join(role);
        _clan.AddStrangers(others);
        if (isInClan)
            _player.entity.SetClan(Guid.NewGuid());
        Assert.That(_player.entity.CanLeaveClan(_clan), Is.EqualTo(result));
    }

    /// <summary>
    /// The target is compared with the player first, then the role is checked, then the target's
    /// membership. So a plain member who names a stranger gets UserIsNotAdminError.
    /// </summary>
    [TestCase(ClanMemberRole.Admin, "member", CanKickFromClanResult.Ok)]
    [TestCase(ClanMemberRole.Admin, "stranger", CanKickFromClanResult.UserToKickIsNotInClanError)]
    [TestCase(ClanMemberRole.User, "stranger", CanKickFromClanResult.UserIsNotAdminError)]
    [TestCase(null, "member", CanKickFromClanResult.UserIsNotAdminError)]
    [TestCase(null, "self", CanKickFromClanResult.InvalidOperation)]
    [TestCase(ClanMemberRole.Admin, "self", CanKickFromClanResult.InvalidOperation)]
    public void AdminsKickOthers(ClanMemberRole? role, string whom, CanKickFromClanResult result)
    {
        Join(role);
        var member = Guid.NewGuid();
        _clan.Add(member);
        var target = whom switch { "self" => _player.id, "member" => member, _ => Guid.NewGuid() };
        Assert.That(_player.entity.CanKickFromClan(target, _clan), Is.EqualTo(result));
    }

    [TestCase(ClanMemberRole.Admin, 19, 20u, CanAcceptClanRequestResult.Ok)]
    [TestCase(ClanMemberRole.Admin, 20, 20u, CanAcceptClanRequestResult.ClanIsOvercrowdedError)]
    [TestCase(ClanMemberRole.Admin, 20, null, CanAcceptClanRequestResult.Ok, Description = "no limit is known")]
    [TestCase(ClanMemberRole.User, 20, 20u, CanAcceptClanRequestResult.UserIsNotAdminError)]
    [TestCase(null, 19, 20u, CanAcceptClanRequestResult.UserIsNotAdminError)]
    public void AdminsAcceptAsManyAsTheClanHolds(ClanMemberRole? role, int members, uint? capacity, CanAcceptClanRequestResult result)
    {
        Join(role);
        // Join may have added the player already: for 19 members an admin needs 18 strangers, a
        // null role all 19.
        _clan.AddStrangers(members - (int)_clan.memberSpace.count);
        if (capacity is { } max)
            _clan.entity.SetInfo("", default, default, max);
        Assert.That(_player.entity.CanAcceptClanRequest(_clan), Is.EqualTo(result));

        // Editing and rejecting depend on the role alone, so a full clan changes neither.
        var isAdmin = role == ClanMemberRole.Admin;
        Assert.That((_player.entity.CanEditClan(_clan), _player.entity.CanRejectClanRequest(_clan)), Is.EqualTo((isAdmin, isAdmin)));
    }

    [Test]
    public void TheClanIsAsStrongAsItsMembersInTheSameLocation()
    {
        _player.entity.SetPower(30);
        Assert.That(_player.GetClanFieldStats(), Is.EqualTo(new ClanFieldStats(0, 0)), "no clan");

        var friend = _game.AddPlayer();
        friend.entity.SetPower(12);
        // Not a member, so the 500 must stay out. The strangers have no player here and the member
        // created last has no user, which leaves 2 members with 30 + 12 = 42.
        _game.AddPlayer().entity.SetPower(500);
        _clan.AddStrangers(3);
        _clan.Add(_player.id);
        _clan.Add(friend.id);
        _clan.memberSpace.CreateEntity();
        _player.clan = _clan;
        Assert.That(_player.GetClanFieldStats(), Is.EqualTo(new ClanFieldStats(2, 42)));

        _player.entity.RemoveLocationComp();
        Assert.That(_player.GetClanFieldStats(), Is.EqualTo(new ClanFieldStats(0, 0)), "on the map");
    }

    /// <summary>
    /// A null role leaves the player out of the member list.
    /// </summary>
    private void Join(ClanMemberRole? role)
    {
        if (role is { } known)
            _clan.Add(_player.id, known);
    }
}
