using Tarvex.Core.Systems.Field;

namespace Tarvex.Core.Tests;

public sealed class FieldSystemTests
{
    [TestCase(PinKind.Home, 95)]
    [TestCase(PinKind.FarmPVESolo, 96)]
    [TestCase(PinKind.Match, 97)]
    public void ClientRunsAPartOfWhatTheServerRuns(PinKind kind, int serverCount)
    {
        var game = new TestGame(kind);
        var server = Names(new FieldSystem(game.field, game, new ServerFieldContext()));
        var client = Names(new FieldSystem(game.field, game, new ClientFieldContext(game.AddPlayer().agent)));

        Assert.Multiple(() =>
        {
            Assert.That(server, Has.Length.EqualTo(serverCount));
            Assert.That(client, Has.Length.EqualTo(43));
            Assert.That(server.Where(client.Contains), Is.EqualTo(client), "in the same order");
        });
    }

    private static string[] Names(FieldSystem field) =>
        field.systems.Select(system => (system is MeasureSystem measured ? measured.system : system).GetType().Name).ToArray();
}
