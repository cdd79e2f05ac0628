/*
 * Covers the life of a clan as two players see it: founding, inviting, asking, joining, chatting,
 * leaving and being thrown out. Each test gets a fresh game with a founder who can afford one clan
 * and another player who starts without any. Operations go through the clients, and Wait runs the
 * game until they are answered; a further short run lets the change reach both clients before
 * their view is checked. Most checks compare the member list as one string from Describe.
 */
namespace Tarvex.Server.Tests;

public sealed class ClanTests
{
    private SteppedGame _game = null!;
    private SteppedClient _founder = null!;
    /// <summary>
    /// Replaced by a new client when the player comes back, so don't keep the old one in a local
    /// variable across a return.
    /// </summary>
    private SteppedClient _other = null!;

    private ITarvexOps head => _founder.core.ops;
    /// <summary>
    /// Read anew at each use, so it follows the other player to a new client.
    /// </summary>
    private ITarvexOps guest => _other.core.ops;

    [SetUp]
    public void SetUp()
    {
        _game = new SteppedGame();
        (_founder, _other) = (_game.AddPlayer("Wool"), _game.AddPlayer("Felt"));
        // Level 10 is the lowest that may found a clan, and 600 covers the price of 500 once, with
        // 100 left over.
        _game.Change(() => _founder.serverUser!.entity.SetGrowth(1000, 10).SetMoney(600, 0));
        _game.Run(ms: 200);
    }

    /// <summary>
    /// A test also fails if the game has collected errors, even when its own checks hold.
    /// </summary>
    [TearDown]
    public void TearDown()
    {
        Assert.That(_game.errors, Is.Empty);
        _game.Dispose();
    }

    [Test]
    public void OneFoundsAClanAndTheOtherIsAskedTalksAndLeaves()
    {
        Found(ClanAccess.Private);
        Assert.That(_founder.core.world.me.money!.bollars, Is.EqualTo(100));

        // Part of a name is enough and case doesn't matter: "FEL" finds Felt.
        var found = _game.Wait(head.FindUser("FEL")).Single();
        Assert.That((found.guid, found.name, found.status), Is.EqualTo((_other.account.id, "Felt", ClanMembershipStatus.None)));
        Assert.That(_game.Wait(head.SendClanInvite(found.guid)), Is.True);
        Assert.That(_game.Wait(head.FindUser("Felt")).Single().status, Is.EqualTo(ClanMembershipStatus.Invited));

        var invite = _game.Wait(guest.GetClanInvites()).Single();
        Assert.That((invite.clanName, invite.clanSize), Is.EqualTo(("Socks", 1)));
        Assert.That(_game.Wait(guest.AcceptClanInvite(invite.clanId)), Is.True);
        Assert.That(_game.Wait(guest.GetClanInvites()), Is.Empty);
        foreach (var client in new[] { _founder, _other })
        {
            Assert.That(Describe(client), Is.EqualTo("Wool Admin 3, Felt User 3"));
            Assert.That(client.agent!.clan?.name, Is.EqualTo("Socks"));
        }

        Assert.That(_game.Wait(guest.SendMessage(ChatType.Clan, "Dry socks?")), Is.True);
        _game.Run(ms: 200);
        Assert.That(_founder.core.world.clan.entity.chatComp!.space.entities.Last().messageComp!.text, Is.EqualTo("Dry socks?"));

        Assert.That(_game.Wait(head.LeaveClan()), Is.False, "the founder stays until the last");
        Assert.That(_game.Wait(guest.LeaveClan()), Is.True);
        _game.Run(ms: 200);
        // The defaults are typed nulls, since a bare null in a tuple has no type. All three views
        // must agree: the user's own clan, the one shown on the agent, and the member list.
        Assert.That((_other.core.world.me.clan, _other.agent!.clan, Describe(_other)), Is.EqualTo((default(ITarvexUserClan), default(ITarvexFieldClan), "")));
        Assert.That(Describe(_founder), Is.EqualTo("Wool Admin 3"));

        // The same call was refused while Felt was a member. Alone, the founder may go, and the
        // clan goes with him.
        Assert.That(_game.Wait(head.LeaveClan()), Is.True);
        Assert.That(_game.Wait(guest.FindClan("")), Is.Empty, "nobody is left");
    }

    [Test]
    public void WhoAskedWhileAwayIsAMemberOnReturn()
    {
        Found(ClanAccess.Private);
        var clan = _game.Wait(guest.FindClan("ock")).Single();
        // A private clan can't be joined directly; it takes a request that the founder accepts.
        Assert.That(_game.Wait(guest.JoinClan(clan.guid)), Is.False, "not without a word");
        Assert.That(_game.Wait(guest.SendClanRequest(clan.guid)), Is.True);
        Assert.That(_game.Wait(guest.FindClan("ock")).Single().status, Is.EqualTo(ClanMembershipStatus.Requested));
        // The request must outlive the connection, and be accepted while the player is away.
        _game.Remove(_other);
        _game.Run(ms: 70000);

        Assert.That(_game.Wait(head.GetClanRequests()).Single().userName, Is.EqualTo("Felt"));
        Assert.That(_game.Wait(head.AcceptClanRequest(_other.account.id)), Is.True);
        _game.Run(ms: 200);
        // Felt has no number after his role because he isn't online.
        Assert.That(Describe(_founder), Is.EqualTo("Wool Admin 3, Felt User"));

        // Also a server that is killed remembers it.
        _game.Run(ms: 4000);
        _game.RestartServer(isKill: true);
        // The other player left before the restart and needs a new client; the founder's client is
        // kept.
        _other = _game.AddClient(_other.account);
        // Serves as the check: it waits until both clients show the same two members online.
        _game.RunUntil(() => Describe(_founder) == "Wool Admin 3, Felt User 3" && Describe(_other) == Describe(_founder));
    }

    [TestCase(false)]
    [TestCase(true, Description = "on return")]
    public void WhoIsShownOutHearsItOnce(bool isAway)
    {
        Found(ClanAccess.Public);
        var clan = _founder.serverUser!.clan!.id;
        _game.Wait(guest.JoinClan(clan));
        _game.Run(ms: 200);
        if (isAway)
        {
            _game.Remove(_other);
            // Waits until the server has let go of the user, so that the news has to be kept for
            // his return.
            _game.RunUntil(() => _other.serverUser is null, withinMs: 90000);
        }

        // Deliberately not waited for when he is online: the news could come and go before
        // CountNews starts to look.
        head.KickFromClan(_other.account.id);
        if (isAway)
        {
            _game.Run(ms: 500);
            _other = _game.AddClient(_other.account);
        }

        Assert.That(CountNews(), Is.EqualTo(1));
        Assert.That(_other.core.world.me.clan, Is.Null);

        _game.Wait(guest.JoinClan(clan));
        _game.Run(ms: 200);
        // Not waited for either, so that CountNews would see news if leaving wrongly caused any.
        guest.LeaveClan();
        Assert.That((CountNews(), _other.core.world.me.clan), Is.EqualTo((0, default(ITarvexUserClan))), "by choice");
    }

    [Test]
    public void NobodyGetsOrGivesWhatIsNotTheirs()
    {
        Found(ClanAccess.Private);
        var (clan, founder, me) = (_game.Wait(guest.FindClan("Socks")).Single().guid, _founder.account.id, _other.account.id);
        // All of these calls are started before Refuse waits for the first, as arguments are
        // evaluated beforehand.
        Refuse("a stranger lets himself in", guest.AcceptClanInvite(clan), guest.AcceptClanRequest(me), guest.SendClanInvite(me), guest.JoinClan(clan));
        _game.Wait(guest.SendClanRequest(clan));
        Refuse("and not after a request", guest.AcceptClanRequest(me), guest.AcceptClanInvite(clan));
        // Felt has only asked so far, so he can't be kicked as a member.
        Refuse("nobody else has asked", head.AcceptClanRequest(Guid.NewGuid()), head.SendClanInvite(Guid.NewGuid()), head.KickFromClan(me));

        _game.Wait(head.AcceptClanRequest(me));
        _game.Run(ms: 200);
        Refuse("a plain member rules", guest.KickFromClan(founder), guest.SendClanInvite(Guid.NewGuid()), guest.RejectClanRequest(me));
        Refuse("one clan is enough", guest.JoinClan(clan), guest.SendClanRequest(clan), guest.AcceptClanInvite(clan));
        Assert.That(_game.Wait(guest.EditClan("Mine", ClanImage.First, ClanAccess.Public)), Is.EqualTo(EditClanResult.NotOk));
        Assert.That(_game.Wait(guest.GetClanRequests()), Is.Empty);
        // None of the refused calls may have changed who is in the clan or as what.
        Assert.That(Describe(_founder), Is.EqualTo("Wool Admin 3, Felt User 3"));

        Assert.That(_game.Wait(head.KickFromClan(me)), Is.True);
        _game.Run(ms: 200);
        Assert.That(_other.core.world.me.clan, Is.Null);
        Refuse("no longer a member", guest.SendMessage(ChatType.Clan, "Why?"));
    }

    /// <summary>
    /// In turn: a level too low by one, an access value outside the enum, a bad name, a bad
    /// description, a name taken apart from its case, and a success in other letters with a digit,
    /// beside a rival clan.
    /// </summary>
    [TestCase("Socks", "", ClanAccess.Public, CreateClanResult.NotOk, 9u)]
    [TestCase("Socks", "", (ClanAccess)7, CreateClanResult.NotOk)]
    [TestCase("Odd socks", "", ClanAccess.Public, CreateClanResult.BadName)]
    [TestCase("Socks", "<b>", ClanAccess.Public, CreateClanResult.BadDescription)]
    [TestCase("SOCKS", "", ClanAccess.Public, CreateClanResult.Existing, 10u, true)]
    [TestCase("Носки2", "We wash.", ClanAccess.Public, CreateClanResult.Ok, 10u, true)]
    public void NameAndPriceDecideWhoFoundsAClan(
        string name, string description, ClanAccess access, CreateClanResult expected, uint level = 10, bool hasRival = false)
    {
        if (hasRival)
            Found(ClanAccess.Public);
        // Exactly the price, so that a success leaves 0 and a refusal must leave all 500.
        _game.Change(() => _other.serverUser!.entity.SetGrowth(1000, level).SetMoney(500, 0));

        Assert.That(_game.Wait(guest.CreateClan(name, description, ClanImage.Third, access)), Is.EqualTo(expected));
        Assert.That(_other.serverUser!.entity.moneyComp!.bollars, Is.EqualTo(expected == CreateClanResult.Ok ? 0 : 500));
    }

    [Test]
    public void FullClanTakesNobody()
    {
        Found(ClanAccess.Public);
        var clan = _founder.serverUser!.clan!;
        // With room for one, the founder alone fills the clan. Even a public clan then takes
        // neither members nor requests, until room for a second is made below.
        _game.Change(() => clan.info.Set("", ClanImage.First, ClanAccess.Public, capacity: 1));
        Refuse("no bed", guest.JoinClan(clan.id), guest.SendClanRequest(clan.id));

        _game.Change(() => clan.info.Set("", ClanImage.First, ClanAccess.Public, capacity: 2));
        Assert.That(_game.Wait(guest.JoinClan(clan.id)), Is.True);
    }

    /// <summary>How often the other hears within five seconds that the clan is lost.</summary>
    private int CountNews()
    {
        // A set of ticks, because frames are shorter than an event may stay visible: the same tick
        // seen in two frames counts once.
        var ticks = new HashSet<Tick>();
        // 250 frames of 20 ms make the five seconds.
        for (var frame = 0; frame < 250; frame++)
        {
            _game.Run(ms: 20);
            if (_other.core.world.events.Any(it => it.GetComponent(TarvexMeta.UserEventSpaceComponentIds.ClanLost) is not null))
                ticks.Add(_other.core.world.me.currentTick);
        }

        return ticks.Count;
    }

    /// <summary>
    /// Takes 500 from the founder, so with the money from SetUp it works once per test.
    /// </summary>
    private void Found(ClanAccess access)
    {
        Assert.That(_game.Wait(head.CreateClan("Socks", "", ClanImage.First, access)), Is.EqualTo(CreateClanResult.Ok));
        _game.Run(ms: 200);
    }

    /// <summary>
    /// For operations that answer with a bool; the reason is shown if one of them succeeds.
    /// </summary>
    private void Refuse(string reason, params Task<bool>[] operations)
    {
        foreach (var operation in operations)
            Assert.That(_game.Wait(operation), Is.False, reason);
    }

    /// <summary>The members as the client sees them: who, as what, and where.</summary>
    private static string Describe(SteppedClient client) => string.Join(", ", client.core.world.clan.memberSpace.entities
        .Select(member => $"{member.userComp!.name} {member.userComp.role} {member.onlineComp?.pinId}".Trim()));
}
