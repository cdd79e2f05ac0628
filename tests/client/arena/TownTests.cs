/*
 * Checks the town: that its walking paths are clear, and that its people are dressed and talk in
 * turn. The path test needs only the models and plans, while the other starts a whole game, moves
 * the user to the city and steps it frame by frame. Each test gets its own game, which is disposed
 * of afterwards.
 */
using System.Numerics;
using Game.Art.Locations;
using Game.Tests.app;
using TarvexLib;

namespace Game.Tests.arena;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class TownTests : IDisposable
{
    private const int FrameMs = 20;

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    private ArenaWorld world => ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).arenaWorld;

    [Test]
    public void WhoeverGoesRoundInTownWalksThroughNothing()
    {
        const float shoulder = 0.35f;

        var location = LocationModels.Build(LocationPlans.Get("Loc_City"));
        var ways = LocationTemplates.Build(location).children.Select(child => child.Get<PathMaker>()).OfType<PathMaker>().ToArray();
        Assert.That(ways, Is.Not.Empty);
        // Each leg between neighbouring points is sampled at about every tenth of its length, with
        // the shoulder width as the room needed. A failure names the point where the leg begins.
        foreach (var (from, to) in ways.SelectMany(way => way.points.Zip(way.points.Skip(1))))
            for (var share = 0f; share < 1; share += 0.1f)
                Assert.That(location.scenery.CanStand(Vector3.Lerp(from.transform.position, to.transform.position, share), shoulder),
                    $"{from.transform.position}");
    }

    [Test]
    public void PeopleInTownAreDressedAndTakeTurnsWhenTheyTalk()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.Change(_ => _game.server.server.locations.Enter(_game.user, _game.user.realm.refs.pinInfoSpace.FindByIdent("city")!));
        // The user is in an arena already, so that alone would not show that the move is done. The
        // pin has to have changed as well.
        _game.RunUntil(() => _game.isInArena && _game.core.world.me.pin!.id == 2);

        var strangers = world.field.Where(entity => entity.bot is not null).Select(MeshInfoExtensions.FromAgent).ToArray();
        Assert.That(strangers, Has.Length.GreaterThan(5));
        Assert.That(strangers.Where(look => look.jacket == 0), Is.Empty);

        // Single makes the test fail unless exactly one conversation has a single dialog.
        var speeches = world.conversations.Single(talk => talk.dialogs.Count == 1).dialogs[0].speeches;
        List<(DowntownCitizenView speaker, int ms)> heard = [];
        HashSet<object> bubbles = [];
        for (var ms = 0; heard.Count < speeches.Count; ms += FrameMs)
        {
            // Without this limit, people who stay silent would keep the loop running for ever.
            Assert.That(ms, Is.LessThan(25_000), "they stay silent");
            _game.Run(FrameMs);
            foreach (var speaker in speeches.Select(speech => speech.target).Distinct())
            {
                // A bubble stays up for many frames. Adding it to the set succeeds only once, so
                // each is noted with the time it was first seen.
                if (speaker.arenaEntity!.speechComp?.view is { instance: not null } bubble && bubbles.Add(bubble))
                    heard.Add((speaker, ms));
            }
        }

        Assert.That(heard.Select(line => line.speaker), Is.EqualTo(speeches.Select(speech => speech.target)));
        // Lines must start 3000 ms apart, give or take three frames, which is 60 ms.
        Assert.That(heard.Zip(heard.Skip(1), (line, next) => next.ms - line.ms), Is.All.EqualTo(3000).Within(3 * FrameMs));
        Assert.That(_game.log.errors, Is.Empty);
    }
}
