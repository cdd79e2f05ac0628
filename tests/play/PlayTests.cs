using Game;
using Ostrel;
using Ostrel.Testing;
using Tarvex.Testing;
using Vessel.Storage;

namespace Play.Tests;

/// <summary>Each story plays in a program of its own, so some run side by side.</summary>
[Platform("Linux"), Parallelizable(ParallelScope.All)]
public sealed class PlayTests
{
    /// <summary>A process holds one game at a time.</summary>
    public static readonly Lock OneGame = new();

    [TestCase(nameof(Stories.WayToTown))]
    [TestCase(nameof(Stories.FirstDay))]
    [TestCase(nameof(Stories.ServerDies))]
    [TestCase(nameof(Stories.AwayFromTheWindow))]
    public void StoryComesToItsEnd(string story)
    {
        var (code, output, errors) = GameProgram.Play(story);
        Assert.That((code, errors), Is.EqualTo((0, "")), output);
    }

    [TestCase(nameof(Stories.Farm))]
    [TestCase(nameof(Stories.TenVisits))]
    [TestCase(nameof(Stories.Windows))]
    public void StoryOfTheSecondHourComesToItsEnd(string story)
    {
        var (code, output, errors) = GameProgram.Play(story, PassFirstHour);
        Assert.That((code, errors), Is.EqualTo((0, "")), output);
    }

    /// <summary>A player who knows the beginning stands before the map.</summary>
    public static void PassFirstHour(string folder)
    {
        using var _ = OneGame.EnterScope();
        using var game = new SteppedGame(RealWorld.Create, folder: Path.Combine(folder, "server"));
        var player = game.AddPlayer("Nell");
        player.SkipStory();
        player.WalkOut(game);
        game.server.Stop();

        new LocalCredentialsStorage(folder, new TestLogger()).Set(Regions.Europe, player.account.id, new VeskSpan(player.account.secret.ToArray()));
        Preferences.Open(Path.Combine(folder, "preferences.json"));
        Preferences.Set(TarvexLib.PreferenceKey.License, 1);
        Preferences.Set(TarvexLib.PreferenceKey.LastBuildNumberForPatchnotes, (int)FakePlatformController.Version.code);
        Preferences.Save();
    }
}
