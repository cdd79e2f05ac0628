/*
 * Checks how often a sound placed in the scene plays, once as a loop and once with pauses. A
 * recording sound manager is bound before the object is made, and time then passes in steps of 10
 * ms.
 */
using Game.Tests.ui;
using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class LocalSoundTests : ToolkitTests
{
    /// <summary>
    /// Four pauses of at most 0.22 s fit into one second, while a fifth would end at 1 s at the
    /// earliest. A pause therefore comes before the first sound too.
    /// </summary>
    [TestCase(true, 1)]
    [TestCase(false, 4)]
    public void APlaceSoundsAllTheTimeOrAgainAndAgainTheSame(bool isLoop, int times)
    {
        var sounds = new TestSounds();
        QzInject.StaticContainer.Bind<ISoundManager>(sounds);
        var place = new SceneObject("Sound")
        {
            parts = { new ArenaLocalSoundView { soundName = SoundName.StepAsphalt_Rnd, isLoop = isLoop, minDelay = 0.2f, maxDelay = 0.22f } },
        };

        Pass(1);
        Assert.That(sounds.played, Has.Count.EqualTo(times));
        Assert.That(sounds.played.Distinct().ToArray(), Has.Length.EqualTo(1));

        place.SetActive(false);
        Pass(1);
        // One more play is tolerated after the object is switched off, but no further repetition.
        Assert.That(sounds.played, Has.Count.LessThanOrEqualTo(times + 1));
    }

    private static void Pass(float seconds)
    {
        // Stops at 0.001 instead of 0, so that the rounding left after 100 subtractions does not
        // add another step.
        for (; seconds > 0.001f; seconds -= 0.01f)
            Loop.Step(0.01f);
    }
}
