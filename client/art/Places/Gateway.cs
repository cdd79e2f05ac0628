/*
 * Makes the gates of the places: GatePost sets up one post, and the other public methods each hang
 * a different thing between two of them. Those take the posts' spots on the ground and lift them
 * with Top, so Height ties posts and hangings together. They want the whole PlaceBuilder because
 * some also need its random, its flat layer or its vents. Place sets the frame that the following
 * shapes are measured in, and Paint colours what comes after it, so the order within the chains
 * matters.
 */
using System.Numerics;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>Where one comes in: two posts beside the path, and over it hangs what the place is about.</summary>
public static class Gateway
{
    private const float Height = 3.3f;

    /// <param name="metal">0 is wood.</param>
    public static void GatePost(this MeshBuilder mesh, Vector3 place, uint metal)
    {
        if (metal == 0)
            mesh.Place(place, 8).Paint(0x8A6540).Box(new Vector3(0, Height / 2, 0), new Vector3(0.22f, Height, 0.22f), 0.85f).Paint(Palette.Stone)
                .Lathe(7, (0.4f, 0), (0.32f, 0.26f), (0, 0.32f));
        else
            mesh.Place(place).Paint(metal).Lathe(8, (0.17f, 0), (0.17f, Height)).Paint(metal, 0.72f).Lathe(8, (0.38f, 0), (0.38f, 0.12f), (0.2f, 0.16f))
                .Lathe(8, (0.25f, Height - 0.2f), (0.25f, Height + 0.1f), (0, Height + 0.1f));
        // For whoever is late.
        mesh.NightLight(place + new Vector3(0, Height + 0.1f, 0));
    }

    /// <summary>
    /// The gate's own posts carry the line, so it brings none, and it hangs 0.1 below their top.
    /// </summary>
    public static void Washing(PlaceBuilder place, Vector3 from, Vector3 to) => place.mesh.ClothesLine(from, to, place.random, hasPosts: false, Height - 0.1f);

    public static void Lanterns(PlaceBuilder place, Vector3 from, Vector3 to) => place.mesh.Lanterns(Top(from), Top(to));

    public static void Buttons(PlaceBuilder place, Vector3 from, Vector3 to)
    {
        const int count = 7;

        var mesh = place.mesh;
        // Placed at the origin without a turn, so the ends of the beam can be given in world
        // coordinates.
        mesh.Place(default).Paint(Palette.Wood).Tube(Top(from), Top(to), 0.09f, 0.09f, 5);
        for (var i = 0; i < count; i++)
        {
            var drop = i % 2 == 0 ? 0.85f : 0.5f;
            // The half step centres each button in its seventh of the beam: the first hangs at
            // 1/14, the last at 13/14. The drop alternates so that neighbours hang at different
            // heights.
            mesh.Place(Vector3.Lerp(Top(from), Top(to), (i + 0.5f) / count), GameView.Yaw)
                .Paint(Palette.Linen).Tube(default, new Vector3(0, -drop, 0), 0.02f, 0.02f)
                .Part(new Vector3(0, -drop, 0), -60).Paint(Palette.Dyes[i % 7]).Lathe(11, (0.34f, 0), (0.36f, 0.06f), (0.29f, 0.1f), (0.24f, 0.05f), (0, 0.05f))
                .Paint(Palette.Ink);
            // These are the button's holes. They rely on the tilted frame and the Ink left by the
            // chain above, and sit on its inner face at 0.05.
            foreach (var side in Sides.Both)
                mesh.Box(new Vector3(side * 0.09f, 0.06f, 0), new Vector3(0.08f, 0.02f, 0.08f));
        }
    }

    /// <summary>Cloth that was hung up wet, and what it dripped.</summary>
    public static void DyedCloth(PlaceBuilder place, Vector3 from, Vector3 to, ReadOnlySpan<uint> dyes)
    {
        const int count = 6;

        var (mesh, random) = (place.mesh, place.random);
        mesh.Place(default).Paint(Palette.DarkWood).Tube(Top(from), Top(to), 0.1f, 0.1f, 5);
        for (var i = 0; i < count; i++)
        {
            // The dyes repeat when there are fewer than six, but there has to be at least one, as
            // % by a length of 0 throws. The spot stays on the ground here because the puddle
            // below needs it there.
            var (at, length, dye) = (Vector3.Lerp(from, to, (i + 0.5f) / count), random.Between(0.7f, 1.4f), dyes[i % dyes.Length]);
            // Less 90 degrees, local x runs along the beam and the cloth hangs flat in the gate.
            // The longest, 1.4 and a hem of 0.08 below it, ends about 1.8 above the ground.
            mesh.Place(Top(at), GameView.YawTo(from, to) - 90).Part(default, random.Between(-5, 5)).Paint(dye)
                .Box(new Vector3(0, -length / 2, 0), new Vector3(0.56f, length, 0.06f))
                .Paint(dye, 0.8f).Box(new Vector3(0, -length, 0), new Vector3(0.57f, 0.16f, 0.07f));
            if (i % 2 == 0)
                place.flat.Puddle(at, random.Between(0.25f, 0.4f), dye, random);
        }
    }

    public static void SteamPipe(PlaceBuilder place, Vector3 from, Vector3 to)
    {
        var middle = (Top(from) + Top(to)) / 2;
        place.mesh.Pipe(Palette.Copper, 0.2f, Top(from), middle, Top(to));
        place.mesh.Place(middle, GameView.Yaw).Part(new Vector3(0, 0, -0.26f), -90)
            .Paint(Palette.Brass).Lathe(12, (0.5f, 0), (0.5f, 0.12f), (0.42f, 0.12f)).Paint(0xF2ECDC)
            .Lathe(12, (0.42f, 0.1f), (0, 0.1f)).Paint(0xD9573F)
            .Part(new Vector3(0.08f, 0.1f, -0.4f), 0, 0, -40).Box(default, new Vector3(0.07f, 0.36f, 0.03f));
        place.AddVent(middle + new Vector3(0, 0.3f, 0), 0.7f);
    }

    /// <summary>The frame of a greenhouse door. The greenhouse has left by it.</summary>
    public static void PaneArch(PlaceBuilder place, Vector3 from, Vector3 to)
    {
        const float rise = 1.1f;

        // Measured from the middle of the beam, the posts stand at -half and half along x, which
        // the shapes below count on.
        var (mesh, yaw, half) = (place.mesh, GameView.YawTo(from, to) - 90, Vector3.Distance(from, to) / 2);
        mesh.Place((Top(from) + Top(to)) / 2, yaw).Paint(0xE6EBE2).Box(default, new Vector3(half * 2, 0.12f, 0.14f));
        foreach (var side in Sides.Both)
        {
            // The slope is at half its rise above half / 2, so an upright of rise / 2 = 0.55 just
            // meets it.
            mesh.Tube(new Vector3(side * half, 0, 0), new Vector3(0, rise, 0), 0.08f, 0.08f, 4)
                .Box(new Vector3(side * half / 2, rise / 4, 0), new Vector3(0.08f, rise / 2, 0.1f));
            // The glass is painted within the loop, so the frame's colour is put back at the end
            // for the second side. Both outlines go up first and come down to the right, and a
            // changed one should keep that direction.
            mesh.Paint(0x9FD8D0, glow: 0.12f).Extrude(0.03f, 0,
                side < 0 ? [(-half * 0.92f, 0.06f), (-half / 2, rise * 0.46f), (-half / 2, 0.06f)] : [(0.06f, 0.06f), (0.06f, rise * 0.9f), (half / 2, 0.06f)])
                .Paint(0xE6EBE2);
        }

        place.mesh.Fern(from, 0.9f, place.random);
        place.mesh.Fern(to, 0.7f, place.random);
    }

    private static Vector3 Top(Vector3 post) => post + new Vector3(0, Height, 0);
}
