/*
 * Turns a plan into finished scenery, the props of placed entities and a roof for each barn. Build
 * trims the plan to the wanted part, adds glows and vents, lays the ground, then hands each thing
 * to ThingModels.Add. BuildGround makes a closed room or open land, depending on the floor; open
 * land also gets plants and adornments, and slabs where it is paved. The helpers share one
 * PlaceBuilder and its random, so a draw added or moved can change the look of what is built after
 * it.
 */
using System.Numerics;
using Game.Art.Places;
using Game.Art.Props;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Locations;

/// <summary>A location's scenery, and those of its entities that bring no look of their own.</summary>
public sealed record Location(string prefab, LocationStyle style, Place scenery, IReadOnlyList<(string ident, Prop prop, Vector3 place, float yaw)> placed)
{
    public required Vector2 size { get; init; }
    public IReadOnlyList<RoofModel> roofs { get; init; } = [];
}

/// <summary>A roof over a room that one can walk into.</summary>
/// <param name="light">Shown when the roof is gone.</param>
/// <param name="size">Of the room.</param>
public sealed record RoofModel(Vector3 place, MeshData body, MeshData light, Vector2 size);

/// <summary>Builds a location from its plan.</summary>
public static class LocationModels
{
    // What one sees beyond the border, from its last cell.
    private const float Margin = 13;

    /// <summary>
    /// Inset with a negative margin widens the rectangle: a plan of 60 by 40 is built from -13 to
    /// 73 along x and from -13 to 53 along z.
    /// </summary>
    public static Location Build(LocationPlan plan) => Build(plan, new Rect(0, 0, plan.size.X, plan.size.Y).Inset(-Margin));

    /// <param name="part">Only this is built, and looks as it does in the whole.</param>
    public static Location Build(LocationPlan plan, Rect part)
    {
        var style = LocationStyle.Of(plan.prefab);
        // Things stay if their area overlaps the part, entities only if their very point lies in
        // it. Size and paths are kept whole, since the ground is measured from the full location.
        // What follows sees the trimmed lists, so a barn outside the part gets no roof.
        plan = plan with
        {
            things = [.. plan.things.Where(thing => IsSeen(thing.area))],
            placed = [.. plan.placed.Where(thing => part.Contains(new Vector2(thing.place.X, thing.place.Z)))],
        };
        var place = new PlaceBuilder(seed: plan.things.Count);
        if (style.isDim)
            DimCorners(place, plan);
        foreach (var boiler in plan.things.Where(thing => thing.kind == "boiler"))
        {
            place.Glow(boiler.place + new Vector3(-0.7f, 0.4f, -0.7f), 5, new Vector3(0.9f, 0.4f, 0.1f));
            // 3.6 is the height for a half width of 1.15, at which ThingModels builds a boiler at
            // scale 1. A half width of 2.3 lifts the vent to 7.2.
            place.AddVent(boiler.place + new Vector3(0, 3.6f * boiler.halfWidth / 1.15f, 0), boiler.halfWidth);
        }

        BuildGround(place, plan, style, part);
        foreach (var thing in plan.things)
        {
            place.Begin(thing.place);
            place.Block(thing.place, thing.halfWidth * 2, thing.halfDepth * 2);
            ThingModels.Add(place, thing, style);
        }

        // Resources share the look of Tuft but keep their own ident in the result. An entity whose
        // name PropModels does not list is dropped without an error.
        var placed = from entity in plan.placed
                     let name = entity.isResource ? "Tuft" : entity.ident
                     where PropModels.Names.Contains(name)
                     select (entity.ident, PropModels.Get(name), entity.place, entity.yaw);
        return new Location(plan.prefab, style, place.Finish(style.light), [.. placed])
        {
            size = plan.size,
            roofs = [.. plan.things.Where(thing => thing.kind == "barn").Select(barn => BuildRoof(barn, plan, place.random))],
        };

        bool IsSeen(Rect area) => area.right > part.x && area.x < part.right && area.bottom > part.y && area.y < part.bottom;
    }

    /// <summary>
    /// Barn.BuildRoof gets the boards near the barn, as offsets from its middle. Near means within
    /// the full width and depth, not the half: for a half width of 4, boards less than 8 away along
    /// x count.
    /// </summary>
    private static RoofModel BuildRoof(Thing barn, LocationPlan plan, Random random)
    {
        var (width, depth) = (barn.halfWidth * 2, barn.halfDepth * 2);
        var walls = from thing in plan.things
                    where thing.kind == "boards" && MathF.Abs(thing.place.X - barn.place.X) < width && MathF.Abs(thing.place.Z - barn.place.Z) < depth
                    select (thing.place - barn.place, thing.yaw, thing.halfWidth * 2);
        return new RoofModel(barn.place, Barn.BuildRoof(width, depth, walls, random), Barn.BuildLight(width, depth), new Vector2(width, depth));
    }

    /// <summary>
    /// Closed rooms are built from the plan's size alone and return early; only open land looks at
    /// the part. There the terrain comes first, because Pave and Plant ask it where the paths run.
    /// </summary>
    private static void BuildGround(PlaceBuilder place, LocationPlan plan, LocationStyle style, Rect part)
    {
        var area = new Rect(0, 0, plan.size.X, plan.size.Y);
        if (style.isDim)
        {
            if (style.floor == Floor.Planks)
                LinenRoom.Build(place, plan.size);
            else
                Cellar.Build(place, plan.size);
            Litter(place, area, 0.04f);
            return;
        }

        if (style.floor == Floor.Tiles)
        {
            var hasMachinesInFront = plan.things.Any(thing => thing.kind == "machines" && thing.place.X < 5);
            TiledRoom.Build(place, plan.size, style.tiles, near: hasMachinesInFront ? 3.6f : -0.5f);
            Litter(place, area, 0.012f);
            return;
        }

        var terrain = new Terrain(style.district, style.pathWidth, [.. plan.paths.Select(path => LeadOut(path, area))])
        {
            area = part, step = style.floor == Floor.Paving ? 1 : 0.5f,
        };
        terrain.Build(place.flat);
        if (style.floor == Floor.Paving)
            Pave(place, plan, terrain);
        // Barns and streams must be listed here to stay bare, as Scatter knows nothing of things:
        // it asks only the paths and these rectangles.
        List<Rect> clearings = [style.clearing, .. plan.things.Where(thing => thing.kind is "barn" or "stream").Select(thing => thing.area)];
        Plant(place, area, terrain, style, clearings);
        Litter(place, area.Intersect(part), 0.007f);
        Adorn(place, plan, style);
    }

    // A path that reaches the border goes on behind it: somebody came that way.
    private static Vector3[] LeadOut(Vector3[] path, Rect area)
    {
        // Each end is judged by itself and takes its direction from its neighbour, so a path must
        // have two points or more. One that comes from (4, 0, 9) and ends at (0, 0, 9) gets (-13,
        // 0, 9) added.
        return [.. Beyond(path[0], path[1]), .. path, .. Beyond(path[^1], path[^2])];

        Vector3[] Beyond(Vector3 end, Vector3 before) =>
            area.Inset(0.5f).Contains(new Vector2(end.X, end.Z)) ? [] : [end + Vector3.Normalize(end - before) * Margin];
    }

    // Small things in the ways of people, none of which stop anybody.
    private static void Adorn(PlaceBuilder place, LocationPlan plan, LocationStyle style)
    {
        foreach (var tree in plan.things.Where(thing => thing.kind == "tree"))
        {
            if (style.fruit != 0)
                place.flat.Windfall(tree.place, style.fruit, place.random);
            else
                place.flat.FallenLeaves(tree.place, 1.9f, style.leaves[place.random.Next(style.leaves.Length)], place.random);
        }

        Join("post", widest: 7, style.gateway);
        if (style.floor != Floor.Paving && !style.isLate)
            return;

        var top = new Vector3(0, 2.6f, 0);
        if (style.isLate)
            Join("lamp", widest: 7.5f, (place, from, to) => place.mesh.Lanterns(from + top, to + top));
        else
            Join("lamp", widest: 13, (place, from, to) => place.mesh.Bunting(from + top, to + top));

        foreach (var bench in plan.things.Where(thing => thing.kind == "bench").Where((_, i) => i % 3 == 0))
            place.flat.Hopscotch(bench.place + new Vector3(2.2f, 0, 1.4f), bench.yaw + 40);

        // Hangs something between things of a kind that stand closer than the limit. Looking only
        // at later ends takes each pair once: three posts near each other give 1-2, 1-3 and 2-3.
        void Join(string kind, float widest, Action<PlaceBuilder, Vector3, Vector3> hang)
        {
            var ends = plan.things.Where(thing => thing.kind == kind).Select(thing => thing.place).ToArray();
            for (var i = 0; i < ends.Length; i++)
                foreach (var next in ends.Skip(i + 1).Where(next => Vector3.Distance(next, ends[i]) < widest))
                {
                    place.Begin(next);
                    hang(place, ends[i], next);
                }
        }
    }

    // Odd socks and lost pegs.
    private static void Litter(PlaceBuilder place, Rect area, float perSquareMetre)
    {
        var random = place.random;
        // The bound is a fraction, which rounds the tries up: 600 square metres at 0.012 make 7.2,
        // so eight tries. A refused spot is not replaced, so fewer things may lie there.
        for (var i = 0; i < area.width * area.height * perSquareMetre; i++)
        {
            var at = new Vector3(random.Between(area.x + 1, area.right - 1), 0, random.Between(area.y + 1, area.bottom - 1));
            if (!place.IsFree(at, 0.4f))
                continue;

            place.flat.Place(at, random.Next(360)).Paint(Palette.Dyes[random.Next(Palette.Dyes.Length)]);
            // One try in three is a sock, the others are pegs, which paint over the dye just
            // drawn. The sock's last box is slightly wider and higher than the leg, so its band
            // does not lie in the same plane.
            if (i % 3 == 0)
                place.flat.Box(new Vector3(0, 0.03f, 0), new Vector3(0.2f, 0.06f, 0.5f))
                    .Box(new Vector3(0.13f, 0.03f, 0.2f), new Vector3(0.36f, 0.06f, 0.2f)).Paint(Palette.Linen)
                    .Box(new Vector3(0, 0.034f, -0.22f), new Vector3(0.205f, 0.06f, 0.09f));
            else
                place.flat.Paint(Palette.Wood, 1.35f).Box(new Vector3(0, 0.02f, 0), new Vector3(0.05f, 0.04f, 0.24f))
                    .Part(new Vector3(0.04f, 0.02f, 0), 0, 9).Box(default, new Vector3(0.05f, 0.04f, 0.24f));
        }
    }

    // Slabs wherever people walk, with holes where nobody does.
    private static void Pave(PlaceBuilder place, LocationPlan plan, Terrain terrain)
    {
        const float size = 1.15f;
        for (var z = 0.6f; z < plan.size.Y - 8; z += size)
        {
            // Every second row is shifted by half a slab: z = 0.6 starts at x = 8, z = 1.75 at
            // 8.575. Beginning at 0.6 keeps z / size about halfway between whole numbers, where
            // rounding cannot flip the row.
            for (var x = 8 + (int)(z / size) % 2 * size / 2; x < plan.size.X - 8; x += size)
            {
                var at = new Vector3(x, 0.03f, z);
                if (!terrain.area.Contains(new Vector2(x, z)))
                    continue;

                var wear = 0.5f + 0.5f * MathF.Sin(x * 0.31f + 2) * MathF.Cos(z * 0.27f);
                // Wear lies between 0 and 1, and a path nearby lowers it. With wear 0.9 a slab is
                // missing where PathAt is 0 and laid where it is 0.5; the random limit frays the
                // edges of the holes.
                if (wear - terrain.PathAt(at) < place.random.Between(0.6f, 0.75f))
                    place.flat.Place(at, place.random.Between(-2, 2)).Paint(Palette.SeenAs(0xDCCBAE) * place.random.Between(0.88f, 1.06f))
                        .Slab(size - 0.06f, size - 0.06f);
            }
        }
    }

    /// <param name="clearings">Where nothing grows.</param>
    private static void Plant(PlaceBuilder place, Rect area, Terrain terrain, LocationStyle style, List<Rect> clearings)
    {
        var random = place.random;
        // Off the meadow the style's own wildness is ignored, and grass gets 0.62 * 0.15, about
        // 0.09 tries per square metre. On the meadow grass has a factor of its own, so a style can
        // have grass without flowers.
        var wildness = style.floor == Floor.Meadow ? style.wildness : 0.15f;
        Scatter(area, 0.62f * (style.floor == Floor.Meadow ? style.grass : wildness),
            at => place.flat.Grass(at, Palette.SeenAs(style.district.ground), random));
        Scatter(area, 0.06f * wildness, at => place.flat.Flowers(at, random));
        Scatter(area, 0.03f, at => place.flat.Pebbles(at, random));
        Scatter(area, 0.012f, at => place.mesh.Stones(at, random));
        Scatter(area, 0.01f * wildness, at => place.mesh.Mushrooms(at, random));
        if (style.plates != 0)
            // At heights of their own, since many lie over each other.
            Scatter(area, 0.09f, at => place.flat.Place(at + new Vector3(0, 0.012f + MathF.Abs(at.X) % 1 * 0.02f, 0), random.Next(90))
                .Paint(style.plates, random.Between(0.8f, 1.2f))
                .Box(default, new Vector3(random.Between(0.4f, 1), 0.03f, random.Between(0.3f, 0.7f))));
        if (style.grow is { } grow)
            Scatter(area, 0.09f, at => grow(place.mesh, at, random));
        // One can walk through bushes.
        Scatter(area, 0.012f * wildness, at =>
        {
            if (place.IsFree(at, 0.7f))
                place.mesh.Bush(at, random.Between(0.5f, 1), 0x6E9440, random);
        });
        // The wood around keeps one in, and what it hides need not be built.
        foreach (var side in (ReadOnlySpan<Rect>)[
            new(-Margin, -Margin, area.width + 2 * Margin, Margin - 1), new(-Margin, area.height + 1, area.width + 2 * Margin, Margin - 1),
            new(-Margin, -1, Margin - 1, area.height + 2), new(area.width + 1, -1, Margin - 1, area.height + 2)])
            Scatter(side, 0.09f, at =>
            {
                // The strips are 12 deep and start 1 beyond the border. The two along x take the
                // corners, so these are not planted twice. Without a build no number is drawn for
                // the choice, and a tree is put.
                if (style.build is { } build && random.Next(3) == 0)
                    build(place.mesh, at, random);
                else
                    place.mesh.Tree(at, random.Between(0.9f, 1.4f), style.leaves[random.Next(style.leaves.Length)], random);
            });

        // Tries random spots and calls put on those off the paths and clearings. Cutting the
        // rectangle to the terrain's area lowers the count with it, so a part is as dense as the
        // whole. A density of 0 makes no tries.
        void Scatter(Rect where, float perSquareMetre, Action<Vector3> put)
        {
            where = where.Intersect(terrain.area);
            for (var i = 0; i < where.width * where.height * perSquareMetre; i++)
            {
                var at = new Vector3(random.Between(where.x, where.right), 0, random.Between(where.y, where.bottom));
                if (terrain.PathAt(at) < 0.05f && !clearings.Exists(clearing => clearing.Contains(new Vector2(at.X, at.Z))))
                    put(at);
            }
        }
    }

    private static void DimCorners(PlaceBuilder place, LocationPlan plan)
    {
        foreach (var thing in plan.things.Where(thing => thing.kind == "tank"))
            place.Glow(thing.place + new Vector3(-1.2f, 0.5f, -1.4f), 12, new Vector3(0.9f, 0.5f, 0.2f));
        foreach (var corner in (ReadOnlySpan<Vector3>)[new(-6, 0, -6), new(plan.size.X, 0, 0), new(0, 0, plan.size.Y)])
            place.Glow(corner, 14, new Vector3(-0.5f, -0.55f, -0.5f));
    }
}
