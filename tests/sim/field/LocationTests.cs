/*
 * Checks who may enter a pin, how long a farm is held open and how a location's hash is put
 * together. The first test's cases describe pin and player in words, which it turns into refs and
 * components before it asks CanEnter. The farm test runs ticks and compares the hold with the
 * recorded visits.
 */
using static Tarvex.Core.PinExtenions.CanEnterResult;

namespace Tarvex.Core.Tests;

public sealed class LocationTests
{
    private const uint PinId = 5;

    // What the pin is like, and the player. The first reason to refuse is the one that is told.
    [TestCase("FarmPVESolo visible", "", Ok)]
    [TestCase("FarmPVESolo", "elsewhere", PinIsHidden)]
    [TestCase("FarmPVESolo visible pass", "elsewhere", UserIsElsewhere)]
    [TestCase("Clan visible", "", ClanLocLockedByClan)]
    [TestCase("Clan visible", "clan", Ok)]
    [TestCase("FarmPVECoop visible pass", "", UserHasNoClan)]
    [TestCase("FarmPVECoop visible pass", "clan", UserHasNoPass)]
    [TestCase("Match visible level10", "level9", UserHasLowLevel)]
    [TestCase("Match visible level10", "level10", Ok)]
    [TestCase("", "", NotOk)]
    public void PlacesLetInWhomTheyAreFor(string pin, string player, PinExtenions.CanEnterResult result)
    {
        var game = new TestGame(addRefs: refs =>
        {
            var info = refs.pinInfoSpace.EnsureEntity(PinId);
            if (pin != "")
                info.SetKind(Enum.Parse<PinKind>(pin.Split(' ')[0]));
            if (pin.Contains("pass"))
                info.SetPassRestriction();
            if (pin.Contains("level10"))
                info.SetLevelRestriction(10);
        });
        var place = new PinSpace(game, game).EnsureEntity(PinId);
        if (pin.Contains("visible"))
            place.SetVisible();

        var user = game.AddPlayer().entity;
        // AddPlayer puts the user into a location, which stays only for "elsewhere". Left in place
        // for the others, it would be told as UserIsElsewhere before a missing pass.
        if (player != "elsewhere")
            user.RemoveLocationComp();
        if (player == "clan")
            user.EnsureClanComp();
        if (player.StartsWith("level"))
            user.SetGrowth(0, uint.Parse(player[5..]));

        Assert.That((user.CanEnter(place), user.CanEnter(null)), Is.EqualTo((result, NotOk)));
    }

    [Test]
    public void AFarmLivesOnForAMinuteAfterItsLastPlayer()
    {
        var game = new TestGame(PinKind.FarmPVESolo, refs => refs.pinInfoSpace.GetEntity(1)!.SetLifetime(minLocationTicks: 0, minUserTicks: 900));
        var player = game.AddPlayer(20, 20);
        game.RunTick();
        var start = game.currentTick;
        Assert.That(game.location.holdComp!.tick, Is.EqualTo(start + 900), "the first visit counts for more");

        game.RunTicks(400);
        // By now the last visit decides: start + 400 and 600 ticks more make start + 1000, later
        // than the start + 900 of the first visit.
        Assert.That(game.location.holdComp.tick, Is.EqualTo(start + 1000));
        Assert.That((game.location.traceComp!.userFirstVisits[player.id], game.location.traceComp.userLastVisits[player.id]), Is.EqualTo((start, start + 400)));
    }

    /// <summary>
    /// The hash packs 8 bits of owner, 10 of location and 14 of extra, lowest first: 2 + 5 * 256 +
    /// 3 * 262144 = 787714. In the second case 0x101 keeps its 1, while 1024 and 0x4000 lie just
    /// above their parts and vanish.
    /// </summary>
    [TestCase(2, 5u, 3u, 787714u)]
    [TestCase(0x101, 1024u, 0x4000u, 1u, Description = "only the low parts count")]
    public void ALocationIsKnownByOneNumber(int owner, uint location, uint extra, uint hash) =>
        Assert.That(LocationExtensions.CalcLocationHash(owner, location, extra), Is.EqualTo(hash));
}
