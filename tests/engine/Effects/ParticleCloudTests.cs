/*
 * Checks how many particles a ParticleCloud holds while it emits and after their life is over.
 */
using System.Numerics;
using Vessel.Effects;

namespace Vessel.Tests.Effects;

public sealed class ParticleCloudTests
{
    [Test]
    public void BurstsAndStreamAddUpAndEverythingDies()
    {
        var cloud = new ParticleCloud(new ParticleKind { bursts = [(0, 5), (0.5f, 3)], perSecond = 10, life = 2 }, new Random(1));
        for (var time = 0f; time < 0.999f; time += 0.1f)
            cloud.Emit(time, time + 0.1f, Matrix4x4.Identity);
        // Bursts of 5 and 3 plus 10 a second for one second make 18.
        Assert.That(cloud.count, Is.EqualTo(18).Within(1));

        cloud.Step(1.9f);
        Assert.That(cloud.count, Is.GreaterThan(0));
        cloud.Step(0.2f);
        Assert.That(cloud.count, Is.Zero);
    }
}
