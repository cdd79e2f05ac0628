namespace Tarvex.Server.Tests;

public sealed class ShopTests
{
    private const uint Tailor = 2;

    [Test]
    public void ShopsFollowThePlayersTier()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        foreach (var (level, tier) in new[] { (11u, 1u), (12u, 2u), (20u, 3u) })
        {
            game.Change(() => player.serverUser!.entity.SetGrowth(player.core.refs.levelInfo[level]!.level!.xp, level));
            game.Run(ms: 300);
            var tiers = player.core.world.shops[Tailor]!.inventory!.slots.Select(slot => slot.GetItemInfo()!.tier!.val).ToList();
            Assert.That(tiers, Has.Count.EqualTo(8).And.Contains(tier).And.All.InRange(tier, tier + 1));
        }
    }
}
