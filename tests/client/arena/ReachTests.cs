using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;

namespace Game.Tests.arena;

public sealed class ReachTests
{
    /// <summary>Who walks up to a thing must stop within reach of it, or he tries for ever.</summary>
    [Test]
    public void WhatStandsInTheWayCanBeTouchedFromAllSides()
    {
        var place = new FixedPoint(Fixed.FromRaw(1007), Fixed.FromRaw(1013));
        foreach (var prefab in RealWorld.Create().prefabInfoSpace)
        {
            if (prefab is not { thicknessComp: { } thickness, spawnInfoSubspaceComp: { } parts })
                continue;

            var grid = new NavGrid(20, 20, rStep: 4, gap: Fixed.FromRaw(20));
            grid.FillObstaclesFrom(parts.space, new FixedPlacement(place, 0));
            for (var angle = 0; angle < 360; angle += 10)
            {
                var (sin, cos) = Math.SinCos(angle * Math.PI / 180);
                var stop = grid.Raycast(place + new FixedPoint((Fixed)(6 * cos), (Fixed)(6 * sin)), place, NavGridLayer.Walk).pos;
                Assert.That((float)stop.DistanceTo(place), Is.LessThanOrEqualTo((float)thickness.radius), $"{prefab.identInfoComp!.name} from {angle}");
            }
        }
    }
}
