/*
 * Sends broken, absurd or too many messages from one client and checks that the server goes on and
 * other players are left alone. Messages supplies the cases for NobodyElseNotices, either as bytes
 * written by hand or as input that Encode turns into bytes. SendRaw then sends them over the
 * connection of a player who has properly joined the game. The other tests deal with floods,
 * requests with empty arguments, players who never join, overlong steps and endless work in the
 * main loop. Each test builds its own game or loop, so they share no state.
 */
using System.Reflection;

namespace Tarvex.Server.Tests;

/// <summary>What a changed client may send, over a proper connection. Nobody else may notice, and nothing may be gained by it.</summary>
public sealed class HostileInputTests
{
    /// <summary>
    /// The greatest number there is, used here not only as a tick but also for ids, slots and
    /// amounts.
    /// </summary>
    private static readonly uint FarTick = uint.MaxValue;

    /// <summary>
    /// The first rows are written by hand because Encode only yields messages that are complete.
    /// The later ones are complete but ask for impossible things.
    /// </summary>
    private static IEnumerable<TestCaseData> Messages()
    {
        yield return Raw("nothing");
        yield return Raw("half a tick", 1, 2);
        yield return Raw("no end", 1, 2, 3, 4, 1, 1);
        yield return Raw("a command that does not exist", 1, 2, 3, 4, 1, 5, 0, 0);
        yield return Raw("a number beyond all commands", 1, 2, 3, 4, 1, 0xFF, 0xFF, 0x03, 0);
        yield return Raw("a text longer than the message", 1, 2, 3, 4, 1, 18, 0xFF, 0xFF, 0xFF, 0x7F, 65, 0);
        yield return Raw("two million events", 1, 2, 3, 4, 1, 0xC4, 0, 0x80, 0x89, 0x7A, 1, 1, 0, 0);
        // The cast keeps the low eight bits: i = 37 gives 259 and so 3.
        yield return Raw("seventy thousand bytes of rubbish", [.. Enumerable.Range(0, 70000).Select(i => (byte)(i * 7))]);

        yield return Commands("a tick that never comes", input => input.SetMeta((Tick)FarTick));
        yield return Commands("a walk to the end of the world", input => input.SetMove(1, 1, 1_000_000));
        yield return Commands("a walk backwards at light speed", input => input.SetMove(1, 1, -1_000_000));
        yield return Commands("attacks and uses of things that are not there", input => input.SetAttack(FarTick).SetInteract(FarTick)
            .SetUpdateAttackTarget(FarTick).SetThrowGrenade(Fixed.FromRaw(int.MaxValue), Fixed.FromRaw(int.MinValue)));
        yield return Commands("items from places that are not there", input => input.SetDragItem(0xFF, FarTick, FarTick, FarTick)
            .SetSplitItem(FarTick, 0xFF, FarTick, FarTick).SetMoveItem(0xFF, FarTick, FarTick, FarTick, FarTick)
            .SetDropItem(FarTick, 0xFF, FarTick)
            .SetConsumeItem(FarTick, (InventoryCode)0xFF, FarTick).SetPutAll(FarTick, FarTick, FarTick));
        yield return Commands("every kind of request, with wild numbers", input =>
        {
            // Ids without a name have no component and are skipped. A request with an id above 108
            // is covered only if the limit is raised.
            for (uint compId = 2; compId <= 108; compId++)
            {
                if (input.space.GetComponentName(compId) != "")
                    input.EnsureComponent(compId);
            }
        });
        yield return Commands("developer commands", input => input.SetAdminGiveItem(51, 1000, 0, 0, 0, 0).SetAdminAddMoney(1_000_000)
            .SetAdminAddXp(1_000_000).SetAdminEnter(SmallWorld.FarmPin));
    }

    [TestCaseSource(nameof(Messages))]
    public void NobodyElseNotices(byte[] message)
    {
        using var game = new SteppedGame();
        var (witness, hostile) = (game.AddPlayer("Wool"), game.AddPlayer("Felt"));
        var before = Describe(hostile);
        var (position, log) = (witness.position, game.log.messages.Count);

        // Sent three times, since the same message again must neither do more harm nor log the
        // same error again, which the check for unique errors relies on.
        for (var i = 0; i < 3; i++)
        {
            hostile.SendRaw(message);
            game.Run(ms: 300);
        }

        // The sender may be thrown out for it, so he gets up to a minute to come back. Describe
        // needs him in a place again.
        game.RunUntil(() => hostile.core.sessionStatus == SessionStatus.Online && hostile.agent is not null, withinMs: 60000);
        // A counter of 1 means that the witness has kept his first connection.
        Assert.That((witness.core.connectCounter, witness.position), Is.EqualTo((1, position)));
        Assert.That(Describe(hostile), Is.EqualTo(before));
        Assert.That(game.log.errors, Is.Unique.And.None.Contains("Exception"));
        Assert.That(game.log.messages.Count - log, Is.LessThan(10));

        // The secret must not appear in the log in either of its written forms.
        var secret = hostile.account.secret;
        Assert.That(string.Join('\n', game.log.messages), Does.Not.Contain(secret.ToZBase32()).And.Not.Contain(secret.ToString()));
    }

    [Test]
    public void FloodEndsTheSessionOfWhoeverSendsIt()
    {
        using var game = new SteppedGame();
        var (witness, hostile) = (game.AddPlayer("Wool"), game.AddPlayer("Felt"));
        // The game runs for 20 ms after every fiftieth message, so all 2000 arrive within 800 ms
        // of game time.
        for (var i = 0; i < 2000; i++)
        {
            hostile.SendRaw([1, 2, 3, 4, 1, 0, 0]);
            if (i % 50 == 0)
                game.Run(ms: 20);
        }

        // More than one connection shows that the first session was ended and the client has come
        // back.
        game.RunUntil(() => hostile.core.connectCounter > 1);
        Assert.That((witness.core.connectCounter, witness.core.sessionStatus), Is.EqualTo((1, SessionStatus.Online)));
    }

    /// <summary>A button stays busy until its answer comes.</summary>
    [TestCase("in a place")]
    [TestCase("on the map")]
    [TestCase("flat")]
    public void EveryRequestIsAnsweredWhereverItComesFrom(string where)
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Felt");
        if (where == "on the map")
            game.Change(() => game.server.locations.Leave(player.serverUser!));
        if (where == "flat")
            game.Change(() => player.serverUser!.entity.SetHealth(0, 100));
        game.Run(ms: 500);

        var me = player.core.world.me;
        Assert.That((me.location is null, me.dead is not null), Is.EqualTo((where == "on the map", where == "flat")));

        // The requests are found by reflection, so a new one is covered at once. All are sent
        // before the game runs on. Two with the same name would make ToDictionary throw.
        var requests = typeof(ITarvexOps).GetMethods().Where(method => method.ReturnType.IsAssignableTo(typeof(Task)))
            .ToDictionary(method => method.Name, Ask);
        game.Run(ms: 1000);
        // Without this, the next check would also pass if no request had been found.
        Assert.That(requests, Has.Count.GreaterThan(50));
        Assert.That(requests.Where(request => !request.Value.IsCompletedSuccessfully).Select(request => request.Key), Is.Empty);
        Assert.That(game.errors, Has.None.Contains("Exception"));

        Task Ask(MethodInfo method) => (Task)method.Invoke(player.core.ops, [.. method.GetParameters().Select(GetEmpty)])!;
        // Value types get their zero value and all else an empty text, so a parameter of any other
        // reference type would make Invoke throw.
        static object? GetEmpty(ParameterInfo parameter) =>
            parameter.ParameterType.IsValueType ? Activator.CreateInstance(parameter.ParameterType) : "";
    }

    [Test]
    public void NobodyStaysOutOfReachByNotJoining()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Felt");
        // Enters on the server alone. The client never calls Join here, so it is the walking that
        // makes him a target.
        game.Change(() => game.server.locations.Enter(player.serverUser!, game.server.realm.refs.pinInfoSpace.GetEntity(SmallWorld.FarmPin)!));
        game.Run(ms: 500);
        Assert.That(player.serverAgent!.CanBeAttackTarget(), Is.False, "still loading");

        player.Walk(1, 0);
        game.Run(ms: 500);
        Assert.That(player.serverAgent!.CanBeAttackTarget(), Is.True);
    }

    [TestCase(1_000_000_000)]
    [TestCase(300_000_000)]
    public void NobodyLeapsByALongDirection(int raw)
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Felt");
        var from = player.serverPosition;
        player.Walk(Fixed.FromRaw(raw), Fixed.FromRaw(raw));
        game.Run(ms: 500);
        // The lower limit shows that such a direction still moves him, the upper one that its
        // length gains him nothing.
        Assert.That(player.serverPosition.DistanceTo(from), Is.GreaterThan((Fixed)1).And.LessThan((Fixed)4));
    }

    [Test]
    public void NobodyGetsFartherByMoreSteps()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Felt");
        var from = player.serverPosition;
        var step = Encode(input => input.SetMove(1, 0, 1));
        // Ten idle seconds come first, so that time saved up by standing still is part of what the
        // upper limit has to hold.
        game.Run(ms: 10_000);
        for (var i = 0; i < 90; i++)
        {
            player.SendRaw(step);
            player.SendRaw(step);
            game.Run(ms: 100);
        }

        // Nine seconds of walking, and five more for commands that a bad connection could have held up.
        Assert.That(player.serverPosition.x - from.x, Is.GreaterThan((Fixed)9).And.LessThan((Fixed)14.5f));
    }

    [Test]
    public void WhoeverAsksWithoutEndDoesNotStopTheGame()
    {
        var (loop, answers) = (new MainLoop(new ServerLog()), 0);
        Ask();
        loop.Execute(forMs: 50);
        Assert.That(answers, Is.GreaterThan(0).And.LessThan(1000));

        // Each answer asks again before it returns, so the loop never runs out of work within its
        // 50 ms. Every round sleeps for at least 1 ms, and the limit of 1000 ends the test even if
        // the loop does not stop by itself.
        void Ask() => loop.Run(() =>
        {
            Thread.Sleep(1);
            if (++answers < 1000)
                Ask();
            return answers;
        });
    }

    private static string Describe(SteppedClient player)
    {
        var user = player.serverUser!.entity;
        // Nearness is enough, since a player who had to reconnect need not stand on the very same
        // point.
        var isNear = player.serverPosition.DistanceTo(new FixedPoint(20, 10)) < 10;
        var itemCount = user.inventoryComp!.slots.Count(slot => !slot.isEmpty);
        return $"{user.moneyComp!.bollars} {user.growthComp!.xp} {user.pinComp!.id} {itemCount} {isNear}";
    }

    private static TestCaseData Raw(string name, params byte[] message) => new TestCaseData(message).SetArgDisplayNames(name);

    private static TestCaseData Commands(string name, Action<InputEntity> fill) => Raw(name, Encode(fill));

    /// <summary>The commands of one tick, as a client sends them.</summary>
    internal static byte[] Encode(Action<InputEntity> fill)
    {
        // The input lives in a space of its own with a ticker fixed at 1, so no game is needed to
        // write it.
        var input = new InputSpace(new SimpleTicker { currentTick = (Tick)1 }).CreateEntity();
        fill(input);

        var stream = new VeskWriteStream(256);
        stream.WriteTick((Tick)1);
        stream.WriteU8(1);
        stream.WriteEntity(input);
        stream.WriteLEB(0);
        return stream.span.ToArray();
    }
}
