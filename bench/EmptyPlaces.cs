using Ostrel;
using Tarvex.Testing;

namespace Bench;

/// <summary>Ten farms that everybody has left, and that wait for somebody to come back. Wanted: a tenth of what they cost with players.</summary>
internal static class EmptyPlaces
{
    private const int PlaceCount = 10;
    private const int CalmTicks = 600;
    private const uint FarmPin = 11;

    public static void Run()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var (user, server) = (game.AddPlayer("Wool").serverUser!, game.server);
        var farm = server.realm.refs.pinInfoSpace.GetEntity(FarmPin)!;
        server.locations.Leave(user);
        server.locations.RemoveEmpty();
        for (var i = 0; i < PlaceCount; i++)
            server.locations.Start(farm, user)!.SetHold(Tick.MaxValue);

        for (var i = 0; i < CalmTicks; i++)
            Advance();
        Console.WriteLine($"a tick {Measure.Of(10, Advance)}");

        void Advance()
        {
            server.realm.ticker.currentTick += 1;
            server.locations.Execute();
        }
    }
}
