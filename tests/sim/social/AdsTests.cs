/*
 * Checks when a player may watch an ad, for the monolith and for a position of the bank, by
 * setting the stored state directly and asking once, without a tick.
 */
using static Tarvex.Core.UserExtensions.CanViewAdsResult;

namespace Tarvex.Core.Tests;

public class AdsTests
{
    /// <summary>
    /// The clock stands at 1000, and a cooldown that ends at 1000 still holds. With null the user
    /// has no ads state at all.
    /// </summary>
    [TestCase(AdsKind.Monolith, 999u, Ok)]
    [TestCase(AdsKind.Monolith, 1000u, MonolithCooldown)]
    [TestCase(AdsKind.Monolith, null, NotOk)]
    [TestCase((AdsKind)1, 1000u, NotOk)]
    public void TheMonolithRests(AdsKind kind, uint? cooldownTick, UserExtensions.CanViewAdsResult result)
    {
        var user = new TestGame { currentTick = (Tick)1000 }.AddPlayer().entity;
        if (cooldownTick is { } tick)
            user.SetAds((Tick)tick, Tick.Zero);
        Assert.That(user.CanViewAds(kind), Is.EqualTo(result));
    }

    /// <summary>
    /// Without a state nothing counts as seen. Position 3 has a state but no info, and that is not
    /// enough.
    /// </summary>
    [TestCase(1u, null, Ok)]
    [TestCase(1u, 2u, Ok)]
    [TestCase(1u, 3u, LimitReached)]
    [TestCase(2u, 3u, NotOk, Description = "is paid for")]
    [TestCase(3u, 3u, NotOk, Description = "does not exist")]
    public void TheBankPaysForSoManyAds(uint position, uint? views, UserExtensions.CanViewAdsResult result)
    {
        var game = new TestGame(addRefs: refs =>
        {
            refs.bankInfoSpace.EnsureEntity(1).SetAdInfo(max: 3, "ad");
            refs.bankInfoSpace.EnsureEntity(2).SetPrice(0, 5);
        });
        var bank = new BankSpace(game, game);
        if (views is { } count)
            bank.EnsureEntity(position).SetAdInfo(count);
        Assert.That(game.AddPlayer().entity.CanViewBankAds(bank, position), Is.EqualTo(result));
    }
}
