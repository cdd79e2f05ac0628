/*
 * Plays whole stories in the finished program and asks that each ends with code 0 and without
 * errors. The tests differ in the data folder that the game finds: a new one, one with a player
 * who is further on, or one where a server already runs. GameProgram.Play calls the preparing
 * method before it starts the game. Prepare builds the advanced players in the process of the
 * tests, where OneGame lets in one game at a time.
 */
using System.Diagnostics;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;

namespace Play.Tests;

/// <summary>Each story plays in a program of its own, so some run side by side.</summary>
[Platform("Linux"), Parallelizable(ParallelScope.All)]
public sealed class PlayTests
{
    /// <summary>A process holds one game at a time.</summary>
    public static readonly Lock OneGame = new();

    /// <summary>
    /// Only the name is used here; the story itself runs in the other process, which gets the name
    /// through its environment.
    /// </summary>
    [TestCase(nameof(Stories.WayToTown))]
    [TestCase(nameof(Stories.OwnWay))]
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

    [Test]
    public void ServerThatWasStartedAloneIsJoinedAndWaitedFor()
    {
        // Declared out here so that the finally block reaches a server that the callback started.
        Process? host = null;
        try
        {
            var (code, output, errors) = GameProgram.Play(nameof(Stories.ServerOfFriends), before: data =>
            {
                var folder = Path.Combine(data, "server");
                host = GameProgram.StartServer(folder);
                // Looks every 50 milliseconds, for up to 120 seconds. The game starts only after
                // this callback, so it finds a server whose port is already known.
                Assert.That(() => ServerFolder.ReadPort(folder), Is.Not.Null.After(1000 * GameProgram.Seconds, 50));
            });
            Assert.That((code, errors), Is.EqualTo((0, "")), output);
        }
        finally
        {
            // The story ends it, unless it breaks off before.
            host?.Kill();
        }
    }

    [Test]
    public void WayGoesOnToTheThirdFarm()
    {
        var (code, output, errors) = GameProgram.Play(nameof(Stories.WayToThirdFarm), PassFirstFarm);
        Assert.That((code, errors), Is.EqualTo((0, "")), output);
    }

    /// <summary>A player who knows the beginning stands before the map.</summary>
    public static void PassFirstHour(string folder) => Prepare(folder, (_, player) => player.SkipStory());

    /// <summary>A player with the first money stands before the map.</summary>
    private static void PassFirstFarm(string folder) => Prepare(folder, (game, player) => game.Change(() =>
    {
        // Changes the user on the server, not the client's copy, and does so within game.Change.
        var (user, refs) = (player.serverUser!, game.server.realm.refs);
        // The earlier tasks lose their active and step components, so that the third one, started
        // below, is the one under way.
        foreach (var task in (uint[])[1, 2])
            user.taskSpace.EnsureEntity(task).SetCompleted().RemoveActiveComp().RemoveStepComp();
        user.entity.SetGrowth(600, 3);
        user.StartTask(refs.taskInfoSpace.GetEntity(3)!, step: 2);
        user.Give(refs.itemInfoSpace.FindByIdent("bat_0")!.id, 1);
        // Puts one piece of each straight into its slot, so the player sets out equipped.
        foreach (var (slot, item) in (ReadOnlySpan<(uint, string)>)[(EquipmentSlot.Weapon, "task1_stage_1_rifle_1"), (EquipmentSlot.Jacket, "jacket_01")])
            user.entity.equipmentComp!.GetSlot(slot)!.Set(new InventoryStack(refs.itemInfoSpace.FindByIdent(item)!.id, 1).WithDefaults(refs));
    }));

    private static void Prepare(string folder, Action<SteppedGame, SteppedClient> pass)
    {
        // Held until the method returns, so for the whole life of the stepped game and for the
        // static Preferences that KnownPlayer writes. The story plays after that, outside the
        // lock, and can run beside others.
        using var _ = OneGame.EnterScope();
        KnownPlayer.Create(folder, pass);
    }
}
