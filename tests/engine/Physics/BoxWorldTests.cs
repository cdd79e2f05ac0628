/*
 * Checks rays and triggers against boxes that are simply scene objects with a BoxShape. A ray is
 * answered at once from the places of the moment, while triggers tell of comings and goings only
 * when the loop steps.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Physics;
using Vessel.Scene;
using Vessel.Tests.Scene;

namespace Vessel.Tests.Physics;

public sealed class BoxWorldTests : SceneTests
{
    /// <summary>
    /// A mask with one bit for each layer: bit 8 stands for layer 8.
    /// </summary>
    private const uint Ground = 1 << 8;

    [TestCase(0f, 200f, Ground, 4f, Description = "the upper one of two")]
    [TestCase(2.5f, 200f, Ground, 1.5f, Description = "a turned box reaches further, but lower")]
    [TestCase(2.9f, 200f, Ground, 1f, Description = "past it to the ground")]
    [TestCase(0f, 10f, Ground, null, Description = "too far away")]
    [TestCase(0f, 200f, 1u, null, Description = "another layer")]
    public void RayHitsTheNearestBoxOfItsLayer(float x, float distance, uint layers, float? height)
    {
        AddBox("ground", new Vector3(100, 2, 100)).layer = 8;
        var block = AddBox("block", new Vector3(4, 4, 4));
        block.layer = 8;
        // Turned by 45 degrees the block reaches 2√2, about 2.83, from its centre, so this puts
        // its upper edge at height 4. At x = 2.5 its side is at 4 - 2.5 = 1.5, and at 2.9 the ray
        // passes it and meets the ground at 1.
        block.transform.localPosition = new Vector3(0, 4 - 2 * MathF.Sqrt(2), 0);
        block.transform.localEuler = new Vector3(0, 0, 45);
        // No case expects a hit on its top at height 5: a trigger does not stop a ray.
        AddBox("roof", new Vector3(100, 10, 100)).Get<BoxShape>()!.isTrigger = true;

        var isHit = BoxWorld.TryHit(new Ray(new Vector3(x, 20, 0), -Vector3.UnitY), distance, layers, out var point);
        Assert.That(isHit, Is.EqualTo(height is not null));
        if (height is { } expected)
            Assert.That(point.Y, Is.EqualTo(expected).Within(0.001));
    }

    [Test]
    public void TriggerTellsWhoComesAndGoes()
    {
        var heard = new List<string>();
        var roof = new SceneObject("roof") { parts = { new BoxShape { size = new Vector3(4, 1, 2), isTrigger = true }, new Ear(heard) } };
        // The turn swaps the sides, so the roof reaches 1 along X and 2 along Z. The agent at x =
        // 1.5 is therefore outside, and at z = 1.5 inside.
        roof.transform.localEuler = new Vector3(0, 90, 0);
        var agent = AddBox("agent", new Vector3(0.5f));

        Go(1.5f, 0);
        Go(0, 1.5f);
        // Switching the agent off inside the trigger counts as leaving, and coming back counts as
        // a new entry.
        agent.SetActive(false);
        Loop.Step(0.1f);
        agent.SetActive(true);
        Go(0, 1);
        Go(0, 9);
        Assert.That(heard, Is.EqualTo(new[] { "agent in", "agent out", "agent in", "agent out" }));

        void Go(float x, float z)
        {
            // Height 50 is far above the roof, so a trigger looks only at X and Z.
            agent.transform.localPosition = new Vector3(x, 50, z);
            Loop.Step(0.1f);
        }
    }

    private static SceneObject AddBox(string name, Vector3 size) => new(name) { parts = { new BoxShape { size = size } } };

    private sealed class Ear(List<string> heard) : Component
    {
        protected override void OnTriggerEnter(SceneObject other) => heard.Add($"{other.name} in");
        protected override void OnTriggerExit(SceneObject other) => heard.Add($"{other.name} out");
    }
}
