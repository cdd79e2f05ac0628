/*
 * Runs a client against a server over a simulated network and checks what the player is shown
 * while it is slow, broken or left behind. Delay and loss are set on the server's net, and the
 * game is then run by time or until a condition holds. One test samples shown and true positions
 * frame by frame with Track; the others follow the client until it stands on the map.
 */
using System.Numerics;
using Game.Tests.app;
using Tarvex.Core;
using Tarvex.Server;
using TarvexLib;

namespace Game.Tests.arena;

/// <summary>The arena as it is played, with the server and a network between.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class SceneTests : IDisposable
{
    private const int FrameMs = 20;

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The cast fails while another scene is current, so wait for isInArena before using this.
    /// </summary>
    private ArenaWorld world => ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).arenaWorld;

    /// <param name="farthest">How far from its true place somebody may be shown who walks 4 metres a second.</param>
    [TestCase(0, 0, 0.45f, 0.9f)]
    [TestCase(80, 120, 0.45f, 1.3f)]
    public void EverybodyGlidesHoweverSlowTheNetworkIs(int minDelayMs, int maxDelayMs, float farthest, float farthestOther)
    {
        (_game.server.net.minDelayMs, _game.server.net.maxDelayMs) = (minDelayMs, maxDelayMs);
        _game.Start();
        var other = _game.server.AddPlayer("Other");
        _game.RunUntil(() => _game.isInArena);
        GoTo("city", _game.user, other.serverUser!);
        // Being in an arena is not enough, as the player was in one before. The new pin and the
        // other player's entity must have arrived, or the lookups in the loop below would find
        // nothing.
        _game.RunUntil(() => _game.isInArena && _game.core.world.me.pin!.id == 2 && world.field.Any(entity => entity.id == other.serverAgent!.id));
        other.core.ops.Join();
        _game.Run(ms: 1000);

        other.Walk(0, 1);
        var mine = new Track();
        var others = new Track();
        // Takes 200 samples in 4 seconds. Somebody who walks 4 metres a second and glides evenly
        // moves 0.08 m in each frame.
        for (var ms = 0; ms < 4000; ms += FrameMs)
        {
            _game.core.ops.Move(0, 1, 0);
            _game.Run(FrameMs);
            mine.Add(Shown(world.myAgent), world.myAgent.GetPosition().ToV2());
            // The own agent is compared with where the client has it, the other with where the
            // server has it. So the other's figure includes the delay: 120 ms at 4 metres a second
            // is 0.48 m, hence the wider limit.
            others.Add(Shown(world.field[other.serverAgent!.id]!), other.serverPosition.ToV2());
        }

        TestContext.Out.WriteLine($"own agent {mine}, other {others}");
        Assert.That((mine.farthest, mine.longestStep), Is.LessThan((farthest, 0.1f)));
        Assert.That((others.farthest, others.longestStep), Is.LessThan((farthestOther, 0.2f)));
    }

    /// <param name="lastLine">Of the log, when a late frame begins. By its end, the player is elsewhere.</param>
    [TestCase("Session syncing", TestName = "NobodyIsBroughtToAPlaceLeftMeanwhile: before its first state is read")]
    [TestCase("SwitchScene started from None to Arena", TestName = "NobodyIsBroughtToAPlaceLeftMeanwhile: behind the loading screen")]
    [TestCase("loading scene Arena", TestName = "NobodyIsBroughtToAPlaceLeftMeanwhile: while it is built")]
    public void NobodyIsBroughtToAPlaceLeftMeanwhile(string lastLine)
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        // Loses everything that is sent, until the client notices that the session is gone.
        _game.server.net.lossChance = 1;
        _game.RunUntil(() => _game.core.sessionStatus != SessionStatus.Online);

        // Until the server has also given the session up.
        _game.Run(ms: 3000);
        _game.server.net.lossChance = 0;
        // The same lines were logged during the first start, so they are cleared to catch the ones
        // from the reconnect.
        _game.log.messages.Clear();
        _game.RunUntil(() => _game.log.messages.Exists(line => line.Contains(lastLine)));

        // Runs the server alone while the client stands still, as in one long frame. The player
        // leaves in the middle of it, so the client wakes up to news of a place that is no longer
        // right.
        _game.server.Run(ms: 300);
        _game.server.Change(() => _game.server.server.locations.Leave(_game.user));
        _game.server.Run(ms: 700);
        _game.RunUntil(() => _game.flow.sceneManager.currentScene is MapScenePresenter);
        Assert.That(_game.log.errors, Is.Empty);
    }

    /// <summary>The next place can have the same number, and then the scene would show the old one.</summary>
    [Test]
    public void APlaceThatWasLeftIsForgotten()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.WalkOut();
        _game.RunUntil(() => _game.flow.sceneManager.currentScene is MapScenePresenter);

        Assert.That(_game.core.world.locations, Is.Empty);
    }

    private void GoTo(string pin, params ServerUser[] users) => _game.Change(_ =>
    {
        foreach (var user in users)
            _game.server.server.locations.Enter(user, user.realm.refs.pinInfoSpace.FindByIdent(pin)!);
    });

    private sealed class Track
    {
        /// <summary>
        /// Null until the first sample, which therefore counts as a step of 0.
        /// </summary>
        private Vector2? _last;

        public float farthest { get; private set; }
        public float longestStep { get; private set; }

        public void Add(Vector2 shown, Vector2 real)
        {
            farthest = MathF.Max(farthest, Vector2.Distance(shown, real));
            // Shown at 0, 0.08 and 0.30 along a line, the longest step is 0.22: a jump stands out
            // even when the distance to the true place stays small.
            longestStep = MathF.Max(longestStep, Vector2.Distance(shown, _last ?? shown));
            _last = shown;
        }

        public override string ToString() => $"{farthest:0.00} m off, steps up to {longestStep:0.00} m";
    }

    /// <summary>
    /// Drops the height, so that what is drawn can be compared with positions on the ground.
    /// </summary>
    private Vector2 Shown(ITarvexFieldEntity entity) => world.GetArenaEntity(entity)!.instanceComp!.sceneObject!.transform.position.XZ();
}
