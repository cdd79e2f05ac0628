/*
 * Builds harvest scenery by appending simple shapes to a caller's MeshBuilder. Each method first
 * calls Place to set its own frame at the given spot, then adds tubes, lathed profiles, balls or
 * boxes with Part offsets measured from there. The methods that scatter fruit draw from the
 * caller's Random, so an added or removed draw changes whatever is drawn later from the same seed.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>What people bring when something is ripe, and the cart that takes it away.</summary>
public static class Harvest
{
    /// <summary>It leans away from where it looks, against the tree behind it.</summary>
    public static void Ladder(this MeshBuilder mesh, Vector3 foot, float yaw)
    {
        // Counts the gaps, not the rungs: the loop runs from 1 to 6, which puts the lowest rung at
        // 2.7 / 7 = 0.39 and leaves both ends of the poles free.
        const int rungs = 7;
        // Here up is the whole way from foot to top, not a unit vector, and side is half the width
        // at the foot.
        var (up, side) = (new Vector3(0, 2.7f, 1), new Vector3(0.3f, 0, 0));
        mesh.Place(foot, yaw).Paint(Palette.Wood, 1.15f).Tube(side, up + side * 0.7f, 0.05f, 0.045f, 5).Tube(-side, up - side * 0.7f, 0.05f, 0.045f, 5);
        for (var i = 1; i < rungs; i++)
            mesh.Tube(up * ((float)i / rungs) - side * 1.1f, up * ((float)i / rungs) + side * 1.1f, 0.035f, 0.035f, 4);
    }

    public static void FruitBasket(this MeshBuilder mesh, Vector3 place, float radius, uint fruit, Random random)
    {
        mesh.Place(place).Paint(0xC79A5E).Lathe(9, (radius * 0.75f, 0), (radius, 0.45f), (radius * 0.9f, 0.47f), (0, 0.36f)).Paint(0xA87C46)
            .Lathe(9, (radius * 0.92f, 0.18f), (radius * 0.96f, 0.27f));
        // Heights cycle through 0.44, 0.50 and 0.56. With a ball radius of 0.14, even the highest
        // row dips near the 0.36 filling, so no gap shows.
        for (var i = 0; i < 8; i++)
            mesh.Part(random.OnGround(radius * 0.62f) + new Vector3(0, 0.44f + i % 3 * 0.06f, 0)).Paint(fruit, random.Between(0.88f, 1.12f))
                .Ball(0.14f, 6, 4);
    }

    /// <summary>Below a tree that nobody picked in time.</summary>
    public static void Windfall(this MeshBuilder mesh, Vector3 tree, uint fruit, Random random)
    {
        // The centre lies at 0.1 and the radius is 0.12, so each fruit sinks 0.02 into the ground
        // instead of hovering.
        for (var i = 0; i < 6; i++)
            mesh.Place(tree + random.OnGround(1.6f) + new Vector3(0, 0.1f, 0)).Paint(fruit, random.Between(0.82f, 1.05f)).Ball(0.12f, 5, 4);
    }

    /// <summary>Two wheels and a load. Whoever pushes it walks behind, at -z.</summary>
    public static void Handcart(this MeshBuilder mesh, Vector3 place, float yaw, ReadOnlySpan<uint> load, Random random)
    {
        mesh.Place(place, yaw).Paint(Palette.Wood).Box(new Vector3(0, 0.62f, 0.1f), new Vector3(1.1f, 0.12f, 1.7f));
        // One sign serves two directions: left and right for the boards, handles, legs and wheels,
        // front and back for the end boards.
        foreach (var side in Sides.Both)
        {
            mesh.Paint(Palette.Wood, 1.12f).Part(new Vector3(side * 0.56f, 0.84f, 0.1f), 0, 0, side * -9).Box(default, new Vector3(0.08f, 0.42f, 1.69f));
            mesh.Part(new Vector3(0, 0.84f, 0.1f + side * 0.85f)).Box(default, new Vector3(1.09f, 0.36f, 0.08f));
            mesh.Part(new Vector3(side * 0.42f, 0.78f, -1.1f), 8).Box(default, new Vector3(0.08f, 0.08f, 1));
            mesh.Part(new Vector3(side * 0.42f, 0.3f, -0.6f)).Box(default, new Vector3(0.08f, 0.6f, 0.08f));
            // The roll of 90 lays the lathe axis along x as an axle. The hub sits at 0.42, the
            // same as the outer radius, so the wheel just touches the ground.
            mesh.Part(new Vector3(side * 0.68f, 0.42f, 0.25f), 0, 0, 90).Paint(0xC4553F)
                .Lathe(12, (0.32f, -0.05f), (0.42f, -0.05f), (0.42f, 0.05f), (0.32f, 0.05f), (0.32f, -0.05f)).Paint(Palette.DarkWood)
                .Lathe(6, (0, -0.07f), (0.1f, -0.07f), (0.1f, 0.07f), (0, 0.07f))
                .Box(default, new Vector3(0.66f, 0.05f, 0.07f)).Box(default, new Vector3(0.07f, 0.05f, 0.66f));
        }

        // Nine pieces in a 3 by 3 grid: i % 3 picks the column, i / 3 the row, and the middle row
        // lies 0.1 higher. Colours repeat when load is shorter than nine, but it must hold at
        // least one, since the remainder divides by its length.
        for (var i = 0; i < 9; i++)
            mesh.Part(new Vector3((i % 3 - 1) * 0.32f, 0.9f + i / 3 % 2 * 0.1f, 0.1f + (i / 3 - 1) * 0.5f), random.Next(16), random.Next(90))
                .Paint(load[i % load.Length], random.Between(0.9f, 1.08f)).Ball(0.28f, 6, 3, 0.75f);
    }
}
