/*
 * Checks three pieces of scenery that share no state: the puffs of a fog grid, the layer of an
 * agent's outline, and the flicker of a neon sign. The fog is generated and read directly, the
 * outline needs an arena with its entities created, and the sign lives by stepping the loop.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class DecorTests : ui.ToolkitTests
{
    [TestCase(0, 0, 2, 2, "")]
    [TestCase(3, 2, 1, 1, "0 0 0")]
    [TestCase(4, 40, 2, 2, "0 1 2 2")]
    public void MistHasAPuffInEachCellAndLaterTilesOnlyFurtherAlong(int columns, int rows, int across, int down, string lastTiles)
    {
        var fog = new FastFog { size = new Vector3(8, 1, 8), gridResolution = (columns, rows), uvGrid = (across, down) };
        fog.Generate();

        // Puffs come column by column, so each chunk of one column's rows gives its highest tile.
        // Tile offsets are fractions: in a 2 by 2 sheet, y 0.5 counts 2 and x 0.5 counts 1. Chunk
        // refuses a size of 0, hence the Max for an empty grid.
        var last = fog.puffs.Chunk(Math.Max(1, rows)).Select(column => column.Max(puff => puff.tile.y * across * down + puff.tile.x * across));
        Assert.That(string.Join(' ', last), Is.EqualTo(lastTiles));
        Assert.That(fog.puffs, Is.All.Matches<FastFog.Puff>(puff => MathF.Abs(puff.place.X) <= 4 && MathF.Abs(puff.place.Z) <= 4));
    }

    [Test]
    public void OnlyTheOwnAgentShowsThroughTreesAndHouses()
    {
        QzInject.StaticContainer.Bind<ISoundManager>(new ui.TestSounds());
        var arena = new TestArena();
        var mob = arena.AddMob(12, 10);
        new ArenaCreateSystem(arena.world).Execute();
        var own = ViewOf(arena.me);
        Assert.That((LayerOf(own), LayerOf(ViewOf(mob))), Is.EqualTo((Const.Layers.XRay, Const.Layers.Default)));

        ArenaAgentView ViewOf(FieldEntity agent) => arena.world.GetArenaEntity(agent)!.agentComp!.view;

        // Turns the layer number back into a name; Single throws if the outline is on neither
        // layer.
        string LayerOf(ArenaAgentView view) => new[] { Const.Layers.Default, Const.Layers.XRay }
            .Single(layer => RaycastExtension.GetLayer(layer) == view.outlineMeshRenderer.sceneObject.layer);
    }

    /// <summary>
    /// After a quarter of a second the linear curve gives 0.5 at speed 2. Speed 0 gives 0.25, the
    /// same as speed 1 would.
    /// </summary>
    [TestCase(2, 0.5f)]
    [TestCase(0, 0.25f)]
    public void SignFlickersInItsOwnTimeUntilItGoes(float speed, float brightness)
    {
        var sign = new SceneObject("Sign") { parts = { new MeshRenderer { mesh = new MeshBuilder().Box(default, Vector3.One).Build() } } };
        sign.Add(new GlowNeon { multiplay = speed, neonFlicker = Curve.Linear });
        Loop.Step(0.25f);
        Assert.That(Glow(), Is.EqualTo(brightness).Within(0.001f));

        sign.DestroyNow();
        Assert.That(Glow(), Is.EqualTo(1));

        float Glow()
        {
            var block = new PropertyBlock();
            sign.Get<Renderer>()!.GetProperties(block);
            // The 1 is the fallback for a block without the property, so after the sign is
            // destroyed an unset value and full brightness read the same.
            return block.GetFloat(ShaderProperty.IdOf("_neonFlicker"), 1);
        }
    }
}
