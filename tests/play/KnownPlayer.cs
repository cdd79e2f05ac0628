using Game;
using Ostrel;
using Ostrel.Testing;
using Tarvex.Testing;
using Vessel.Storage;

namespace Play.Tests;

/// <summary>A data folder with which the game starts for somebody who has played before.</summary>
internal static class KnownPlayer
{
    /// <param name="pass">What the player has done before leaving for the map.</param>
    public static void Create(string folder, Action<SteppedGame, SteppedClient> pass)
    {
        using var game = new SteppedGame(RealWorld.Create, folder: Path.Combine(folder, "server"));
        var player = game.AddPlayer("Nell");
        pass(game, player);
        player.WalkOut(game);
        game.server.Stop();

        new LocalCredentialsStorage(folder, new TestLogger()).Set(Regions.Europe, player.account.id, new VeskSpan(player.account.secret.ToArray()));
        Preferences.Open(Path.Combine(folder, "preferences.json"));
        Preferences.Set(TarvexLib.PreferenceKey.License, 1);
        Preferences.Set(TarvexLib.PreferenceKey.LastBuildNumberForPatchnotes, (int)FakePlatformController.Version.code);
        Preferences.Save();
    }
}
