/*
 * Models the country as one coloured height field with small landmarks, houses and trees on it.
 * LandAt is the base: HeightAt and ColorAt shape and paint the ground from it, and BuildObjects
 * uses it to stay off the shore. Build lays the ground, then the landmarks, then the objects; the
 * last two must keep that order because landmarks block the space that objects check. PinOf and
 * FromMap convert between model and map, with depth shortened by the camera's pitch.
 */
using System.Numerics;
using Game.Art.Places;
using Vessel.Models;

namespace Game.Art.Pictures;

/// <summary>
/// The whole country as a model on a table, for the map: each district has its own ground, and its own things stand there.
/// </summary>
public static class Country
{
    /// <summary>How the map's camera looks down at it, without perspective.</summary>
    public const float Pitch = 54;

    /// <summary>Units of the map for one metre of the model, from left to right.</summary>
    public const float UnitsPerMetre = 64;

    /// <summary>
    /// Edge of a ground cell. Half the step means four times the quads; at 0.55 there are about 124
    /// by 153.
    /// </summary>
    private const float Step = 0.55f;
    private const float HalfWidth = 34;
    private const float HalfDepth = 42;
    private const float WaterLevel = -0.35f;
    private const uint Water = 0x3F9AC0;
    private const uint Sand = 0xE8D5A4;
    private const uint Road = 0xEBD9B0;

    /// <summary>
    /// About 0.81: a metre of depth covers some 52 units of the map, against 64 across.
    /// </summary>
    private static readonly float Foreshortening = MathF.Sin(float.DegreesToRadians(Pitch));

    /// <summary>
    /// DistrictAt gives a point to the nearest centre, so one kind can have several centres with
    /// their own ground colours, as the meadows do.
    /// </summary>
    private static readonly (Vector2 center, uint ground, District kind)[] Districts =
    [
        (new(-13, -6), 0xA5BA5D, District.Meadow), (new(-14, 6), 0x93B35A, District.Meadow), (new(-3, -15), 0x9DB65C, District.Meadow),
        (new(-1, -2), 0xC9B79C, District.Town), (new(10, -8), 0x7FAE9E, District.Canals), (new(13, 5), 0x8A919C, District.Boilers),
        (new(-1, 11), 0x3F7F4F, District.Jungle),
    ];

    /// <summary>By the ident of the pin; x and z of the model.</summary>
    private static readonly Dictionary<string, (Vector2 place, Action<MeshBuilder, Random> build)> Landmarks = new()
    {
        ["home"] = (new(-9, 2), (mesh, random) =>
        {
            // Landmarks are built around their own origin and in larger units; BuildLandmarks
            // shrinks them to 0.3.
            mesh.Add(new CottageStyle(5, 4, 0xE8D8B6, 0xC2553A, 0x3F7F8C, 0), default, 30, random);
            mesh.Fence(new Vector3(-5, 0, -4), new Vector3(3, 0, -5), random);
        }),
        ["city"] = (new(-0.5f, -2), (mesh, random) =>
        {
            mesh.Monolith(new Vector3(0, 0, 3), 0);
            mesh.GreatPeg(default, 20, 1.6f);
            mesh.Bunting(new Vector3(-7, 4, 0), new Vector3(0, 5, 1));
            mesh.Bunting(new Vector3(0, 5, 1), new Vector3(7, 4, 0));
        }),
        ["farm_1"] = (new(-11.6f, -3.4f), (mesh, random) =>
        {
            for (var i = 0; i < 4; i++)
                mesh.ClothesLine(new Vector3(-5, 0, i * 2.6f - 4), new Vector3(5, 0, i * 2.6f - 4.4f), random);
        }),
        ["farm_2"] = (new(-3, -13), (mesh, random) =>
        {
            mesh.GreatScales(new Vector3(0, 0, 1), 0, 1.7f);
            foreach (var (i, x) in ((float[])[-5, 5]).Index())
                mesh.Stall(new Vector3(x, 0, 0), 0, Palette.Dyes[i], random);
        }),
        ["farm_2_pvp"] = (new(1.8f, -12.2f), (mesh, random) =>
        {
            foreach (var (i, x) in ((float[])[-3, 3]).Index())
                mesh.Stall(new Vector3(x, 0, 0), 0, Palette.Dyes[i * 4], random);
            mesh.Lamp(new Vector3(0, 0, 1), 0);
        }),
        ["farm_3"] = (new(10, -7), (mesh, random) =>
        {
            for (var i = 0; i < 3; i++)
                mesh.Vat(new Vector3(i * 4.4f - 4.4f, 0, i % 2 * 3), 1.4f, ((uint[])[0xE8619A, 0x2FA7A0, 0xE5A93A])[i]);
        }),
        ["farm_4"] = (new(14, 5), (mesh, random) =>
        {
            mesh.Boiler(new Vector3(-3, 0, 2), 0, 1.5f, random);
            mesh.GreatIron(new Vector3(4, 0, -1), 30, 1.9f, 0x8A3F36);
        }),
        ["farm_8"] = (new(0, 11), (mesh, random) => Glasshouse(mesh)),
        ["arena"] = (new(8, 0.6f), (mesh, random) =>
        {
            mesh.Drum(new Vector3(0, 0, 2), 30, 2.6f);
            mesh.Foam(new Vector3(-4, 0, -1), 2, random);
        }),
        ["arena_tier_1"] = (new(5.2f, -3), (mesh, random) => mesh.Foam(default, 3, random)),
        ["arena_tier_2"] = (new(11.6f, -2.2f), (mesh, random) => mesh.Drum(default, 60, 1.9f)),
        ["arena_tier_3"] = (new(8.6f, 4), (mesh, random) => mesh.Boiler(default, 0, 1.5f, random)),
        ["task01_stage1"] = (new(-15.5f, 5.6f), (mesh, random) => mesh.Shelf(default, 0, 9, 5.4f, 3, random)),
        ["task01_stage2"] = (new(-12.2f, 8), (mesh, random) => mesh.Stairs(default, 0, 4, 7, 5)),
        ["task03_farm1"] = (new(-17, -1.4f), (mesh, random) =>
        {
            foreach (var at in (ReadOnlySpan<Vector3>)[new(-4, 0, 0), new(1, 0, 2), new(4.4f, 0, -2)])
            {
                mesh.Tree(at, 1.5f, 0x7F9E45, random);
                mesh.Fruit(at, 1.5f, 0xE4573D, random);
            }
        }),
        ["task04_caravan"] = (new(-7.5f, -11), (mesh, random) => mesh.Caravan(default, 10, 9, 4.4f)),
        ["event_d1_solo_killall"] = (new(-17, -6.2f), (mesh, random) => mesh.ClothesLine(new Vector3(-4, 0, 0), new Vector3(4, 0, 1), random)),
        ["event_d1_solo_killboss"] = (new(-7.2f, -5.4f), (mesh, random) => mesh.Well(default, 0x5E7FA0, random)),
        ["event_d2_solo_killall"] = (new(11.5f, -11.5f), (mesh, random) => mesh.Vat(default, 2, 0xC4527F)),
        ["event_d2_solo_killboss"] = (new(15.5f, -5), (mesh, random) => mesh.DryingFrame(default, 0, 0x7560A8)),
        ["event_d3_solo_killall"] = (new(18, 1), (mesh, random) => mesh.GreatIron(default, 200, 1.8f, 0x8A3F36)),
        ["event_d3_solo_killboss"] = (new(11.5f, 9.5f), (mesh, random) => mesh.Boiler(default, 0, 1.5f, random)),
        ["clan"] = (new(3.2f, 4.6f), (mesh, random) => mesh.Add(new CottageStyle(8, 5, 0xDCD0E0, 0x7F6BB0, 0xE5A93A, 0),
            default, 20, random)),
    };

    /// <summary>
    /// One unbroken line through these landmarks. Names that come twice let it branch, as from
    /// arena to farm_4 and back. It must stay below Landmarks, which has to be filled first; an
    /// ident missing there throws.
    /// </summary>
    private static readonly Vector2[] Roads = [.. ((string[])["task01_stage1", "home", "city", "arena", "farm_4", "arena", "farm_3",
        "city", "farm_2",
        "task04_caravan", "farm_1", "task03_farm1", "home", "clan", "farm_8"]).Select(ident => Landmarks[ident].place)];

    /// <summary>
    /// Inside this class the name hides the record District of Game.Art.
    /// </summary>
    private enum District { Meadow, Town, Canals, Boilers, Jungle }

    /// <summary>Where a landmark's pin belongs, in units of the map.</summary>
    public static Vector2 PinOf(string landmark) => ToMap(Landmarks[landmark].place);

    /// <summary>The place in the model that lies below a point of the map.</summary>
    public static Vector3 FromMap(Vector2 point) => new(point.X / UnitsPerMetre, 0, point.Y / UnitsPerMetre / Foreshortening);

    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 5);
        BuildGround(place.flat);
        BuildLandmarks(place);
        BuildObjects(place);
        return place.Finish(light => light.fogStart = float.MaxValue);
    }

    /// <summary>
    /// The reverse of FromMap for points at height 0: home at (-9, 2) lands at about (-576, 104).
    /// </summary>
    private static Vector2 ToMap(Vector2 place) => new Vector2(place.X, place.Y * Foreshortening) * UnitsPerMetre;

    /// <summary>How far inland a place lies; below 0 is water.</summary>
    private static float LandAt(Vector2 place)
    {
        var bays = 0.1f * MathF.Sin(place.X * 0.9f + place.Y * 0.4f) + 0.07f * MathF.Sin(place.Y * 1.3f - place.X * 0.5f);
        // 1 is the coast of an ellipse with half axes 22 and 19, 0 its middle; the bays shift it
        // by up to 0.17 either way.
        var shore = (place / new Vector2(22, 19)).Length() + bays;
        // Distance from a winding middle line less half the width: negative within 0.6 of it,
        // which makes a river 1.2 wide from left to right.
        var river = MathF.Abs(place.X - 4.6f - 1.4f * MathF.Sin(place.Y * 0.4f)) - 0.6f;
        // The product of the sines reaches 0.5 at most, so islands get to 0.16 at their peaks and
        // are mostly under water.
        var islands = 0.5f * MathF.Sin(place.X * 0.37f + 1) * MathF.Sin(place.Y * 0.33f) - 0.34f;
        // The lower of coast and river wins, so the river cuts through the land. Islands count
        // beyond 1.3 alone; nearer in, -9 keeps them from filling river and bays. At (0, 0) coast
        // and river both give 6.
        return MathF.Max(MathF.Min((1 - shore) * 6, river * 1.5f), shore > 1.3f ? islands * 5 : -9);
    }

    private static float HeightAt(Vector2 place)
    {
        var land = LandAt(place);
        var hills = 0.25f + 0.2f * MathF.Sin(place.X * 0.8f) * MathF.Sin(place.Y * 0.9f);
        // Land starts at height 0 and reaches its full hills of 0.05 to 0.45 once LandAt is 1, so
        // there is no step at the shore. Deep water is cut off at one flat level.
        return land < 0 ? MathF.Max(land, WaterLevel) : hills * MathF.Min(land, 1);
    }

    private static float DistanceToRoad(Vector2 place)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i + 1 < Roads.Length; i++)
        {
            var edge = Roads[i + 1] - Roads[i];
            // Moves the point by up to 0.5 along both axes, so straight stretches look winding.
            var bend = MathF.Sin(place.X * 0.7f + place.Y * 0.5f) * 0.5f;
            // Clamped so that the nearest point lies on the stretch and not beyond its ends.
            // Neighbours in Roads must differ, or the length is 0 and the share not a number.
            var share = Math.Clamp(Vector2.Dot(place - Roads[i], edge) / edge.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.Distance(place + new Vector2(bend), Roads[i] + edge * share));
        }

        return nearest;
    }

    private static (uint ground, District kind) DistrictAt(Vector2 place)
    {
        // Bends the borders between districts by up to 1.2 along each axis.
        var bend = new Vector2(MathF.Sin(place.Y * 0.7f), MathF.Sin(place.X * 0.8f)) * 1.2f;
        var (_, ground, kind) = Districts.MinBy(district => Vector2.Distance(district.center, place + bend));
        return (ground, kind);
    }

    /// <summary>
    /// The road goes first, so it also crosses water, like a bridge. Next come water below -0.2,
    /// sand up to 0.3 and the district's ground. Water darkens with depth: the factor is 1.19 at
    /// its edge and stops at 0.89 from -1.2 down.
    /// </summary>
    private static Vector3 ColorAt(Vector2 place) => LandAt(place) switch
    {
        _ when DistanceToRoad(place) < 0.5f => Palette.SeenAs(Road),
        < -0.2f and var land => Palette.SeenAs(Water) * (1.25f + 0.3f * MathF.Max(land, -1.2f)),
        < 0.3f => Palette.SeenAs(Sand),
        _ => Palette.SeenAs(DistrictAt(place).ground),
    };

    private static void BuildGround(MeshBuilder mesh)
    {
        var tint = mesh.tint;
        mesh.tint = 0.045f;
        mesh.Place(default);
        for (var x = -HalfWidth; x < HalfWidth; x += Step)
        {
            for (var z = -HalfDepth; z < HalfDepth; z += Step)
            {
                mesh.Paint(ColorAt(new Vector2(x, z) + new Vector2(Step / 2)));
                mesh.Quad(At(x, z), At(x, z + Step), At(x + Step, z + Step), At(x + Step, z));
            }
        }

        mesh.tint = tint;

        // Moved a little, or the country would look like a chessboard.
        static Corner At(float x, float z)
        {
            // The shift depends on the grid point alone, so neighbouring quads share their corners
            // without gaps. At 0.2 it stays below half a step, so cells can't fold over.
            var place = new Vector2(x + 0.2f * MathF.Sin(z * 9.7f + x * 3.1f), z + 0.2f * MathF.Sin(x * 8.3f - z * 2.7f));
            return new Corner(new Vector3(place.X, HeightAt(place), place.Y), Vector3.UnitY);
        }
    }

    private static void BuildLandmarks(PlaceBuilder place)
    {
        const float size = 0.3f;
        foreach (var (at, build) in Landmarks.Values)
        {
            // A separate builder, because a landmark may call Place itself, as Glasshouse does;
            // the finished mesh is then set down as a whole at the right height and size.
            var mesh = new MeshBuilder();
            build(mesh, place.random);
            place.mesh.Place(new Vector3(at.X, HeightAt(at), at.Y), 0, size).Add(mesh.Build(), Matrix4x4.Identity);
            place.Block(new Vector3(at.X, 0, at.Y), 3.4f, 3);
        }
    }

    private static void BuildObjects(PlaceBuilder place)
    {
        const float gap = 1.05f;
        var (random, placed) = (place.random, new List<Vector2>());
        for (var i = 0; i < 4200; i++)
        {
            var at = new Vector2(random.Between(-HalfWidth, HalfWidth), random.Between(-HalfDepth, HalfDepth));
            // A failed try is dropped, so 4200 is an upper limit. Land of 0.4 keeps objects off
            // the sand, which ends at 0.3, and 0.9 keeps them off the road, which reaches 0.5 to
            // either side. Neighbours must be 1.05 apart, compared squared to save the root.
            if (LandAt(at) < 0.4f || DistanceToRoad(at) < 0.9f || !place.IsFree(new Vector3(at.X, 0, at.Y), 0.3f)
                || placed.Exists(other => Vector2.DistanceSquared(other, at) < gap * gap))
                continue;

            placed.Add(at);
            Build(place.mesh, random, DistrictAt(at).kind, new Vector3(at.X, HeightAt(at), at.Y));
        }
    }

    private static void Build(MeshBuilder mesh, Random random, District kind, Vector3 place)
    {
        // One draw decides both what is built and the colour of a roof or tree. Cases are tried in
        // order, so the second Boilers case covers 0.5 to 0.75, and what is left over, such as a
        // quarter of Town, becomes a tree.
        var chance = random.NextSingle();
        switch (kind)
        {
            case District.Town when chance < 0.75f:
                House(mesh, random, place, 0xEADCBE, chance < 0.4f ? 0xC2553Au : 0x4C7FB8u);
                break;
            case District.Canals when chance < 0.35f:
                House(mesh, random, place, 0xD8E2DC, chance < 0.17f ? 0xC77BE0u : 0x2FA7A0u);
                break;
            case District.Boilers when chance < 0.5f:
                mesh.Place(place, 0, random.Between(0.8f, 1.3f)).Paint(0x6B7480)
                    .Lathe(9, (0.36f, 0), (0.36f, 0.6f), (0.2f, 0.75f), (0.14f, 1.5f), (0, 1.5f)).Paint(0xF08A3C)
                    .Lathe(9, (0.372f, 0.2f), (0.372f, 0.34f));
                break;
            case District.Boilers when chance < 0.75f:
                mesh.Place(place, random.Next(360), random.Between(0.6f, 1.2f)).Paint(0x6B7480)
                    .Lathe(6, (0.4f, -0.1f), (0.32f, 0.2f), (0, 0.34f));
                break;
            case District.Meadow when chance < 0.1f:
                House(mesh, random, place, 0xEADCBE, 0xC2553A);
                break;
            case District.Jungle:
                mesh.Tree(place, random.Between(0.45f, 0.62f), 0x4E9A4E, random);
                break;
            default:
                mesh.Tree(place, random.Between(0.3f, 0.45f), chance < 0.6f ? 0x5F8F45u : 0x8FB043u, random);
                break;
        }
    }

    /// <summary>
    /// The roof is a lathe with four sides, turned by 45 degrees to line up with the walls. It
    /// starts at 0.56, below the wall top of 0.6, so no gap shows.
    /// </summary>
    private static void House(MeshBuilder mesh, Random random, Vector3 place, uint walls, uint roof) => mesh
        .Place(place, random.Between(-25, 25), random.Between(0.8f, 1.15f)).Paint(walls)
        .Box(new Vector3(0, 0.3f, 0), new Vector3(0.8f, 0.6f, 0.66f))
        .Turn(0, 45).Paint(roof).Lathe(4, (0.72f, 0.56f), (0.12f, 1.1f), (0, 1.1f));

    // Ferns on the inside, mostly.
    private static void Glasshouse(MeshBuilder mesh)
    {
        mesh.Place(default).Paint(0x9FE0D8, glow: 0.15f).Lathe(12, (4.6f, 0), (4.6f, 2), (3.6f, 4), (1.6f, 5.2f), (0, 5.5f))
            .Paint(0xF2F5F0);
        // Six turns of 30 degrees with a post on both sides make twelve, as many as the glass has
        // sides.
        for (var i = 0; i < 6; i++)
            mesh.Part(default, 0, i * 30).Box(new Vector3(0, 1, 4.55f), new Vector3(0.3f, 2, 0.3f))
                .Box(new Vector3(0, 1, -4.55f), new Vector3(0.3f, 2, 0.3f));
        // The rings are 0.15 wider than the glass and cover the heights where its slope changes:
        // 2, 4 and 5.2.
        foreach (var (radius, y) in (ReadOnlySpan<(float, float)>)[(4.75f, 1.9f), (3.75f, 3.9f), (1.75f, 5.1f)])
            mesh.Part(default).Lathe(12, (radius, y), (radius, y + 0.3f));
        mesh.Part(new Vector3(0, 5.5f, 0)).Paint(0x4E9A4E).Ball(0.9f, 7, 5);
    }
}
