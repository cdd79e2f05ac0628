/*
 * Builds a town square as a finished Place, with shops, street furniture and thirteen posed
 * figures. Build sends terrain, paving, shops and furniture through one PlaceBuilder. The last
 * three share its seeded Random, so the same town comes out each time, but moving or adding a step
 * changes the look of what follows. Finish then turns the meshes into a Place, and the signs and
 * the crowd come after it because they are added to the Place itself.
 */
using System.Numerics;
using Game.Art.Items;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>Shops, gossip, and lines from roof to roof.</summary>
public static class Pegtown
{
    // Colours that go well together; players choose what they like.
    private static readonly (int wool, int skin, int hair)[] Looks = [(3, 0, 3), (0, 3, 1), (2, 0, 1), (1, 0, 3), (3, 3, 0),
        (2, 2, 3), (0, 0, 0),
        (1, 3, 1), (4, 0, 1)];

    /// <summary>
    /// Has to carry the same 10 degrees as the bench at Seen(3.7, 3.3) in PlaceSquare. Seats and
    /// gaze of the two sitters derive from it, so turning the bench alone would leave them askew.
    /// </summary>
    private static readonly Vector3 BenchFront = Vector3.Transform(-Vector3.UnitZ, Projection.Euler(0, 10));

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 21);
        new Terrain(Palette.Town, 2.2f, [Seen(-16, -1), Seen(0, -0.4f), Seen(16, -1.6f)], [Seen(0.4f, 0), Seen(0.8f, 16)])
            .Build(place.flat);
        PavePlaza(place);
        var signs = PlaceShops(place);
        PlaceSquare(place.mesh, place.random);

        var finished = place.Finish();
        // The signs were kept out of place.mesh, so the search for lamps inside Finish does not
        // see them. They are still drawn with the objects, shadows included.
        finished.objects.Add(signs.Build());
        AddCrowd(finished);
        return finished;
    }

    private static MeshAssembly PlaceShops(PlaceBuilder place)
    {
        var signs = new MeshAssembly();
        foreach (var (style, at, stripe, sign) in (ReadOnlySpan<(CottageStyle, Vector3, uint, string)>)
            [
                (new CottageStyle(5, 4, 0xE9DCC2, 0x4C7FB8, 0xC9803A, 0.35f), Seen(-7.6f, 6.2f), 0x4C7FB8, "rifle_1"),
                (new CottageStyle(4.6f, 4, 0xE6C9A8, 0xC2553A, 0x3F7F8C, -0.3f), Seen(-0.9f, 9.2f), 0xD9573F, "hat_01"),
                (new CottageStyle(5, 4, 0xD8DCC8, 0x7F9450, 0x8A4A6A, 0.4f), Seen(8.4f, 6.4f), 0x6E9E58, "medkit"),
            ])
        {
            place.mesh.Add(style, at, 0, place.random);
            // The blocked rectangle lies along the axes and fits because the cottage is added with
            // yaw 0; the front below relies on that too when it steps half a depth towards -z.
            place.Block(at, style.width, style.depth);
            place.mesh.ShopFront(at - new Vector3(0, 0, style.depth / 2), 0, style.width * 0.8f, stripe, ItemModels.Build(sign), signs);
        }

        return signs;
    }

    /// <summary>
    /// Gets the mesh and not the builder, so nothing placed here becomes a wall for CanStand.
    /// </summary>
    private static void PlaceSquare(MeshBuilder mesh, Random random)
    {
        mesh.ClothesLine(Seen(-4.8f, 4.4f), Seen(5.4f, 4.6f), random, hasPosts: false, height: 4.2f);
        mesh.ClothesLine(Seen(-11.6f, 0.2f), Seen(-7.4f, 1), random, height: 2.5f);
        mesh.GreatPeg(Seen(0.6f, 2.2f), 45, 1.35f);
        mesh.Monolith(Seen(8.8f, 1.1f), 20);
        mesh.Atm(Seen(-4.4f, 2.7f), 20);
        mesh.Stall(Seen(-7.8f, -2.6f), 25, 0xE5A93A, random);
        mesh.Bench(Seen(3.7f, 3.3f), 10);
        mesh.Bench(Seen(5.4f, -3.9f), 200);
        mesh.Lamp(Seen(-2.4f, 0.6f), 20);
        mesh.Lamp(Seen(4.6f, 0.5f), 200);
        mesh.Planter(Seen(-1.2f, 3.2f), 0xE5586E, random);
        mesh.Planter(Seen(2.3f, 3), 0xF3D25C, random);
        mesh.Planter(Seen(-4.6f, -4.8f), 0xE5586E, random);
        mesh.Planter(Seen(8.6f, -2.2f), 0x9080E0, random);
        mesh.Tree(Seen(12.4f, 3), 1, 0x8FA83E, random);
        mesh.Tree(Seen(-11.6f, 0.3f), 1, 0xD9A23A, random);
    }

    private static void PavePlaza(PlaceBuilder place)
    {
        var random = place.random;
        for (var x = -9; x <= 9; x++)
        {
            for (var z = -9; z <= 9; z++)
            {
                // Odd rows shift by half of the 0.9 pitch. For negative odd z the remainder is -1,
                // which shifts the other way, a whole pitch apart, so the pattern still fits: x =
                // 0, z = -3 lands at -0.45, -2.7.
                var at = new Vector3(x * 0.9f + z % 2 * 0.45f, 0.006f, z * 0.9f);
                // A fresh limit for each stone frays the edge: below 5.5 all stay, from 8 on none,
                // and at 6.75 about half.
                if (at.Length() < random.Between(5.5f, 8))
                    place.flat.Place(at, random.Between(-4, 4)).Paint(Palette.SeenAs(Palette.Town.path) * random.Between(0.9f, 1.07f))
                        .Box(default, new Vector3(0.82f, 0.035f, 0.82f));
            }
        }
    }

    /// <summary>
    /// Swapping X and Z and negating one gives a direction at right angles to BenchFront, so side
    /// slides along the seat.
    /// </summary>
    private static Vector3 OnBench(float side) => Seen(3.7f, 3.3f) + side * new Vector3(BenchFront.Z, 0, -BenchFront.X);

    private static void AddCrowd(Place place)
    {
        ReadOnlySpan<(Vector3 at, Vector3 to, Clip clip)> crowd =
        [
            (Seen(-0.7f, -1.7f), Seen(0.9f, -2), Clips.Wave), (Seen(0.9f, -2), Seen(-0.7f, -1.7f), CitizenClips.Idles[4]),
            (Seen(-4.3f, 1.1f), Seen(-4.4f, 3), Clips.Open), (Seen(-6.9f, -4), Seen(-7.8f, -2.6f), CitizenClips.Idles[3]),
            (Seen(6.6f, -0.6f), Seen(8.6f, 1.6f), CitizenClips.Idles[14]), (Seen(7.8f, -1), Seen(8.8f, 1.6f), Clips.Eat),
            (Seen(2.9f, -4.6f), Seen(-2, -5), Clips.Walk), (Seen(2.5f, 0.1f), Seen(3, -4), Clips.Dance),
            (Seen(-1.8f, 5), Seen(-2.4f, -1), Clips.Walk), (Seen(5, 3.2f), Seen(7.4f, 6.2f), Clips.Walk),
            (Seen(-3.2f, -3.3f), Seen(3, -2), Clips.Run), (OnBench(-0.4f), OnBench(-0.4f) + BenchFront, CitizenClips.Idles[101]),
            (OnBench(0.45f), OnBench(0.45f) + BenchFront, CitizenClips.Idles[12]),
        ];
        for (var i = 0; i < crowd.Length; i++)
        {
            var (at, to, clip) = crowd[i];
            // Remainders of different lengths mix the features without chance. Figure 5 gets
            // Looks[5], "bag_1_box" and 2.35 seconds; figure 9 starts again at Looks[0], but with
            // the other Sex than figure 0.
            var (wool, skin, hair) = Looks[i % Looks.Length];
            var look = VavLook.Of((Sex)(i % 2), i % 3, wool, skin, hair);
            var bag = i % 4 == 2 ? "bag_2" : i % 4 == 1 ? "bag_1_box" : null;
            place.Add(VavModel.Build(look, new VavDress(i % 3 + 1, i % 2 + 1, i % 3 + 1, i % 3 == 0 ? i % 2 + 1 : 0), null, bag),
                at, YawTo(at, to),
                clip, i * 0.37f + 0.5f);
        }
    }
}
