/*
 * Checks that a sound played in the arena is loud enough in the final mix, both at the player's
 * own place and a few metres off. Each case starts a whole game and plays one clip from a scene
 * object. It then lets the game and the mixer advance in turn, collecting the highest sample,
 * which has to reach a fixed share of the clip's own peak.
 */
using System.Numerics;
using Game.Art.Sounds;
using Game.Tests.app;
using TarvexLib;
using Vessel.Audio;
using Vessel.Scene;

namespace Game.Tests.arena;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class HearingTests : IDisposable
{
    /// <summary>
    /// The game steps and the mixed blocks share this length, so 500 ms are heard as 25 blocks.
    /// </summary>
    private const int BlockMs = 20;

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>In a running place, as the mixer gives it out: at the volume that the game begins with.</summary>
    [TestCase(SoundName.StepAsphalt1, 0)]
    [TestCase(SoundName.PistolFire, 0)]
    [TestCase(SoundName.MobSmall1Agro0, 3)]
    public void OneHearsOneselfAndWhoComesNear(string name, float metresAway)
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.Run(ms: 500);
        ((SoundManager)_game.flow.soundManager).SetVolumes();
        AudioWorld.mixer.Advance(60);
        // The loudest sample is taken from the whole mix, so music left audible could pass the
        // test in place of the sound.
        AudioWorld.mixer.music.level = -80;

        var place = new SceneObject("Sound");
        // The distance is added along X to where the player's figure stands in the scene.
        place.transform.position =
            ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).arenaWorld.meArena!.agentComp!.view.transform.position + new Vector3(metresAway, 0, 0);
        _game.flow.soundManager.Play(name, place.transform);

        var loudest = 0f;
        var block = new float[SoundClip.SampleRate * BlockMs / 1000 * 2];
        for (var ms = 0; ms < 500; ms += BlockMs)
        {
            _game.Run(BlockMs);
            AudioWorld.mixer.Mix(block);
            loudest = MathF.Max(loudest, block.Max(MathF.Abs));
        }

        var clip = SoundBook.Find(name)!;
        // A clip that peaks at 0.5 has to reach more than 0.5 / 2.5 = 0.2 in the mix.
        Assert.That(loudest, Is.GreaterThan(Enumerable.Range(0, clip.length).Max(i => MathF.Abs(clip[i])) / 2.5f));
    }
}
