namespace Tarvex.Server.Tests;

public sealed class SessionTests
{
    [Test]
    public void PlayerLogsInGetsACharacterAndWalks()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        var from = player.serverAgent!.placementComp!.x;

        player.Walk(1, 0);
        game.Run(ms: 1000);
        player.Stop();
        game.Run(ms: 500);

        Assert.That(player.serverAgent!.placementComp!.x - from, Is.GreaterThan((Fixed)3));
        Assert.That(player.agent!.placement!.x, Is.EqualTo(player.serverAgent!.placementComp!.x));
        Assert.That(game.log.errors.Concat(player.log.errors), Is.Empty);
    }
}
