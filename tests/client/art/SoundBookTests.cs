/*
 * Demands that the first block of the reward is louder than the loudest block of the reel, which
 * is started again for each of 80 blocks, over two seconds. Each has its own mixer.
 */
using Game.Art.Sounds;
using Vessel.Audio;

namespace Game.Tests.art;

public sealed class SoundBookTests
{
    private const int StepsPerSecond = 40;

    [Test]
    public void TheRewardIsHeardOverTheReel()
    {
        var (reel, reward) = (new Mixer(), new Mixer());
        var (reelLevel, block) = (0f, new float[SoundClip.SampleRate / StepsPerSecond * 2]);
        for (var i = 0; i < 2 * StepsPerSecond; i++)
        {
            Play(reel, "gacha_open");
            reel.Mix(block);
            reelLevel = MathF.Max(reelLevel, GetLevel(block));
        }

        Play(reward, "gacha_reward");
        reward.Mix(block);
        Assert.That(GetLevel(block), Is.GreaterThan(reelLevel));
    }

    private static void Play(Mixer mixer, string name) => mixer.Play(SoundBook.Find(name)!, mixer.sounds, new VoiceVolume(1, 1));

    /// <summary>
    /// The root of the mean square: 0.3 and -0.3 give 0.3, where a plain average would give 0.
    /// </summary>
    private static float GetLevel(float[] samples) => MathF.Sqrt(samples.Average(sample => sample * sample));
}
