/*
 * Builds the scenery of a location, one thing at a time, by a table that leads from a thing's kind
 * to its builder. LocationModels.Build calls Begin and Block for a thing and then Add, which looks
 * the builder up and runs it. Simple kinds are lambdas in the table, the others are methods below
 * it. They write into the shared PlaceBuilder, and many draw from its random, so the order of
 * draws inside a builder is part of the look. Things carry half sizes, which is why builders
 * double them wherever a full width or depth is wanted.
 */
using System.Numerics;
using Game.Art.Places;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Locations;

/// <summary>Scenery by kind. It fills the obstacle that stands for it, so nobody walks through a wall or bumps into air.</summary>
internal static class ThingModels
{
    private delegate void Build(PlaceBuilder place, Thing thing, LocationStyle style);

    /// <summary>
    /// A division such as halfWidth / 1.3f turns the obstacle's size into a scale: a vat is 1.3 in
    /// half width at scale 1, so a half width of 2.6 doubles it. The barn lays only its floor here;
    /// LocationModels.BuildRoof makes its roof apart, so that it can be hidden. The path builds
    /// nothing but needs its entry, because Add fails for a kind that is not in the table.
    /// </summary>
    private static readonly Dictionary<string, Build> Builders = new()
    {
        ["cottage"] = Cottage, ["shop"] = Shop, ["shed"] = Shed, ["wall"] = Wall, ["tank"] = Tank, ["shelf"] = Shelf, ["hedge"] = Hedge,
        ["stall"] = Stall, ["tree"] = Tree,
        ["caravan"] = (place, thing, _) => place.mesh.Caravan(thing.place, thing.yaw, thing.halfWidth * 2, thing.halfDepth * 2),
        ["barn"] = (place, thing, _) => place.flat.Floor(thing.place - new Vector3(0, 0.04f, 0), thing.halfWidth * 2, thing.halfDepth * 2, 0xA98A5E,
            isTiled: false, place.random),
        ["gate"] = (place, thing, _) => place.mesh.BarnGate(thing.place, thing.yaw, thing.halfWidth * 2, place.random),
        ["boards"] = (place, thing, _) => place.mesh.LowWall(thing.place, thing.yaw, thing.halfWidth * 2, place.random),
        ["well"] = (place, thing, _) => place.mesh.Well(thing.place, 0x5E7FA0, place.random),
        ["hamper"] = (place, thing, _) => place.mesh.Hamper(thing.place, thing.yaw + place.random.Next(90)),
        ["washtub"] = (place, thing, _) => place.mesh.WashTub(thing.place, 0x6FB4C8, place.random),
        ["crate"] = (place, thing, _) => place.mesh.Crate(thing.place, thing.yaw),
        ["barrel"] = (place, thing, style) => place.mesh.Barrel(thing.place, Dye(place, style)),
        ["haybale"] = (place, thing, _) => place.mesh.HayBale(thing.place, thing.yaw + 90),
        ["sack"] = (place, thing, _) => place.mesh.Sack(thing.place, 0xD0BC92, place.random),
        ["lamp"] = (place, thing, _) => place.mesh.Lamp(thing.place, thing.yaw + 20),
        ["scarecrow"] = (place, thing, _) => place.mesh.SockScarecrow(thing.place, thing.yaw), ["fence"] = Fence, ["line"] = Line,
        ["towels"] = Towels,
        ["bench"] = (place, thing, _) => place.mesh.Bench(thing.place, thing.yaw), ["table"] = Table, ["fountain"] = Fountain,
        ["washer"] = (place, thing, _) => place.mesh.WashingMachine(thing.place, thing.yaw, 0xE8E2D6, thing.halfWidth * 2), ["bed"] = Bed,
        ["bush"] = (place, thing, _) => place.mesh.Bush(thing.place, place.random.Between(0.7f, 1.1f), 0x6E9440, place.random),
        ["rug"] = (place, thing, style) => place.flat.Rug(thing.place, thing.halfWidth, Dye(place, style)), ["path"] = (_, _, _) => { },
        ["scales"] = (place, thing, _) => place.mesh.GreatScales(thing.place, thing.yaw, 1),
        ["drum"] = (place, thing, _) => place.mesh.Drum(thing.place, thing.yaw, thing.halfWidth),
        ["foam"] = Foam,
        ["machines"] = Machines, ["counter"] = (place, thing, _) => place.mesh.TicketOffice(thing.place, thing.yaw),
        ["winners"] = (place, thing, _) => place.mesh.WinnersBoard(thing.place, thing.yaw),
        ["plans"] = (place, thing, _) => place.mesh.PlansBoard(thing.place, thing.yaw),
        ["spot"] = (place, thing, _) => place.mesh.FoamSpot(thing.place, thing.halfWidth, place.random),
        ["mangle"] = (place, thing, style) => place.mesh.Mangle(thing.place, thing.yaw, Dye(place, style)),
        ["frame"] = (place, thing, style) => place.mesh.DryingFrame(thing.place, thing.yaw, Dye(place, style)),
        ["board"] = (place, thing, style) => place.mesh.IroningBoard(thing.place, thing.yaw, thing.halfDepth * 2, Dye(place, style)),
        ["stairs"] = (place, thing, _) => place.mesh.Stairs(thing.place, thing.yaw, thing.halfWidth * 2, thing.halfDepth * 2, 1.6f),
        ["vat"] = (place, thing, style) => place.mesh.Vat(thing.place, thing.halfWidth / 1.3f, Dye(place, style)),
        ["boiler"] = (place, thing, _) => place.mesh.Boiler(thing.place, thing.yaw, thing.halfWidth / 1.15f, place.random),
        ["hall"] = Hall, ["stream"] = Stream, ["canal"] = Canal,
        ["bridge"] = (place, thing, _) => place.mesh.BoardBridge(thing.place, thing.yaw, thing.halfWidth * 2, thing.halfDepth * 2, Palette.Linen),
        ["pipe"] = (place, thing, style) => place.mesh.LyingPipe(thing.place, thing.yaw, thing.halfWidth * 2,
            place.random.Next(3) == 0 ? 0x5A626Cu : style.metal),
        ["iron"] = (place, thing, _) => place.mesh.GreatIron(thing.place, thing.yaw, thing.halfWidth / 0.7f, 0x8A3F36),
        ["puddle"] = (place, thing, style) => place.flat.Puddle(thing.place, thing.halfWidth, Dye(place, style), place.random), ["grating"] = Grating,
        ["panes"] = (place, thing, _) => place.mesh.Panes(thing.place, thing.yaw, thing.halfWidth * 2, place.random),
        ["palm"] = (place, thing, _) => place.mesh.Palm(thing.place, place.random.Between(0.85f, 1.15f), 0x4FA052, place.random),
        ["sprinkler"] = (place, thing, _) => place.Sprinkler(thing.place, thing.yaw),
        ["pot"] = (place, thing, style) => place.mesh.GreatPot(thing.place, thing.halfWidth, style.district.accent, place.random),
        ["peg"] = (place, thing, _) => place.mesh.GreatPeg(thing.place, thing.yaw + 20, 1.5f),
        ["flowers"] = (place, thing, _) => place.mesh.Planter(thing.place, Plants.FlowerColors[place.random.Next(Plants.FlowerColors.Length)], place.random),
        ["ladder"] = (place, thing, _) => place.mesh.Ladder(thing.place, GameView.Yaw),
        ["fruit"] = (place, thing, style) => place.mesh.FruitBasket(thing.place, thing.halfWidth, style.fruit, place.random),
        ["cart"] = (place, thing, style) =>
            place.mesh.Handcart(thing.place, thing.yaw, style.fruit == 0 ? style.dyes : new ReadOnlySpan<uint>([style.fruit]), place.random),
        ["buttons"] = (place, thing, _) => place.mesh.ButtonHeap(thing.place, thing.halfWidth, place.random),
        ["rack"] = (place, thing, _) => LinenRoom.Rack(place, thing.place, thing.yaw, thing.halfWidth * 2),
        ["masonry"] = (place, thing, _) => Cellar.Masonry(place, thing.area),
        ["pier"] = (place, thing, _) => Cellar.Masonry(place, thing.area, height: 2.6f),
        ["door"] = (place, thing, _) => place.mesh.Door(thing.place, thing.yaw),
        ["flight"] = Flight, ["bucket"] = Bucket,
        ["post"] = (place, thing, style) => place.mesh.GatePost(thing.place, style.metal),
        ["sign"] = (place, thing, _) => place.mesh.Signpost(thing.place, place.random),
        ["fire"] = (place, thing, _) => place.Campfire(thing.place), ["wheel"] = (place, thing, _) => place.mesh.Wheel(thing.place, thing.yaw),
        ["luggage"] = (place, thing, _) => place.mesh.Luggage(thing.place, thing.yaw, place.random),
        ["planter"] = (place, thing, style) => place.mesh.Planter(thing.place, thing.yaw, thing.halfWidth * 2, thing.halfDepth * 2,
            style.district.accent, place.random),
    };

    public static IReadOnlyCollection<string> Kinds => Builders.Keys;

    /// <summary>
    /// Throws KeyNotFoundException for an unknown kind, so a new kind in the content needs an entry
    /// first.
    /// </summary>
    public static void Add(PlaceBuilder place, Thing thing, LocationStyle style) => Builders[thing.kind](place, thing, style);

    /// <summary>
    /// Each call draws anew. A builder that needs one colour several times has to keep the result,
    /// as Shop does for its stripes.
    /// </summary>
    private static uint Dye(PlaceBuilder place, LocationStyle style) => style.dyes[place.random.Next(style.dyes.Length)];

    /// <summary>
    /// The ends of a long thing: half its width to either side of its middle, turned by its yaw.
    /// With yaw 0, a middle of (10, 0, 5) and a half width of 3 they are (7, 0, 5) and (13, 0, 5).
    /// </summary>
    private static (Vector3 from, Vector3 to) EndsOf(Thing thing)
    {
        var way = Vector3.Transform(new Vector3(thing.halfWidth, 0, 0), Projection.Euler(0, thing.yaw));
        return (thing.place - way, thing.place + way);
    }

    private static void Cottage(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        ReadOnlySpan<(uint wall, uint roof, uint trim)> looks =
            [(0xE8D8B6, 0xC2553A, 0x3F7F8C), (0xD6DAD2, 0x5E7FA0, 0xC9803A), (0xE6C9A8, 0x7F9450, 0x8A4A6A), (0xDCD0E0, 0x8A5A78, 0x4F7F5A),
                (0xEADFC8, 0xB98A3A, 0x4C6F9A)];
        // One draw picks wall, roof and trim together, so colours from different rows never mix.
        var (wall, roof, trim) = looks[place.random.Next(looks.Length)];
        place.mesh.Add(new CottageStyle(thing.halfWidth * 2, thing.halfDepth * 2, wall, roof, trim, place.random.Between(-0.5f, 0.5f)),
            thing.place, thing.yaw, place.random);
    }

    private static void Shop(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        Cottage(place, thing, style);
        // The awning takes 85 percent of the front, in whole stripes of 0.5: a half width of 3
        // gives 5.1 / 0.5 = 10.2, so 10 stripes.
        var stripes = (int)(thing.halfWidth * 1.7f / 0.5f);
        var color = Dye(place, style);
        place.mesh.Place(thing.place, thing.yaw);
        for (var i = 0; i < stripes; i++)
        {
            // Centres the stripes on the door side's middle: with 10 of them x runs from -2.25 to
            // 2.25. Slope and hanging edge both name this x in full, since a Part is measured from
            // the last Place and not from the Part before it.
            var x = (i + 0.5f - stripes / 2f) * 0.5f;
            place.mesh.Part(new Vector3(x, 2.66f, -thing.halfDepth - 0.55f), -24).Paint(i % 2 == 0 ? color : 0xF2EBDDu)
                .Box(default, new Vector3(0.5f, 0.07f, 1.25f))
                .Part(new Vector3(x, 2.26f, -thing.halfDepth - 1.12f)).Box(default, new Vector3(0.5f, 0.28f, 0.05f));
        }
    }

    private static void Towels(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        const float thickness = 0.34f;

        // The upper bound is exclusive, so there are 3, 4 or 5 towels. In dim places a pile of 3
        // or 4 carries a light at count * thickness, 1.36 for four; thickness must stay the one
        // given to Towels, or the light would float or sink in.
        var count = place.random.Next(3, 6);
        place.mesh.Towels(thing.place, thing.yaw, count, new Vector3(thing.halfWidth * 2, thickness, thing.halfDepth * 2), place.random);
        // There is no daylight, and those who sat it out could not sleep without a light.
        if (style.isDim && count < 5)
            place.mesh.NightLight(thing.place + new Vector3(0.2f, count * thickness, -0.2f));
    }

    private static void Shed(PlaceBuilder place, Thing thing, LocationStyle style) => place.mesh.Shed(thing.place, thing.yaw,
        thing.halfWidth * 2, thing.halfDepth * 2, place.random);

    /// <summary>
    /// The floor decides what a wall is. Sills are built from the thing's area, which lies along x
    /// or z, and may be stretched past the border. The default case serves planks and tiles.
    /// </summary>
    private static void Wall(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        switch (style.floor)
        {
            case Floor.Paving: place.mesh.Monolith(thing.place, thing.yaw); break;
            case Floor.Meadow: place.mesh.BrickWall(thing.place, thing.yaw, thing.halfWidth * 2, 1.6f, place.random); break;
            case Floor.Cellar: Cellar.Sill(place, TowardsViewer(thing.area)); break;
            default: LinenRoom.Sill(place, TowardsViewer(thing.area)); break;
        }
    }

    // What stands at the border goes on behind it: nobody gets there, but one sees some of it.
    private static Rect TowardsViewer(Rect area)
    {
        const float border = 0.5f;
        const float reach = 8;

        // Only the sides at low x and low z are stretched, and the far edges stay put because the
        // sizes are worked out from them. An area from x = 0.2 to 6.2 becomes one from -8 with a
        // width of 14.2.
        var (left, near) = (area.x < border ? -reach : area.x, area.y < border ? -reach : area.y);
        return new Rect(left, near, area.right - left, area.bottom - near);
    }

    /// <summary>
    /// The puddle is a quarter wider than the foam, so that a wet rim shows around it.
    /// </summary>
    private static void Foam(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        place.flat.Puddle(thing.place, thing.halfWidth * 1.25f, 0x8FD0DC, place.random);
        place.mesh.Foam(thing.place, thing.halfWidth, place.random);
    }

    private static void Machines(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        const float step = 1.24f;
        var (from, to) = EndsOf(thing);
        // Rounds to the nearest whole number of machines and spreads them evenly, so the row stays
        // centred: a half width of 3.1 gives 6.2 / 1.24 = 5, standing at 0.1, 0.3, 0.5, 0.7 and
        // 0.9 of the way. A half width below 0.31 gives none.
        var count = (int)MathF.Round(thing.halfWidth * 2 / step);
        for (var i = 0; i < count; i++)
        {
            var at = Vector3.Lerp(from, to, (i + 0.5f) / count);
            place.mesh.WashingMachine(at, thing.yaw, place.random.Next(4) == 0 ? 0xE9C7B0u : 0xEDEAE2u, 1.15f);
            if (place.random.Next(4) == 0)
                place.mesh.Towels(at + new Vector3(0, 1.45f, 0), thing.yaw, 2, new Vector3(1, 0.24f, 0.8f), place.random);
        }
    }

    private static void Tank(PlaceBuilder place, Thing thing, LocationStyle style) => place.mesh.HotTank(thing.place, thing.halfWidth);

    /// <summary>
    /// The yaw is snapped to 0 or 90 by the same test as in Thing.area: 20 and 180 become 0, while
    /// 270 becomes 90. The shelf thus lies along the area that the thing covers.
    /// </summary>
    private static void Shelf(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        // Open towards the viewer.
        place.mesh.Shelf(thing.place, MathF.Abs(MathF.Sin(float.DegreesToRadians(thing.yaw))) > 0.5f ? 90 : 0, thing.halfWidth * 2, 5.4f, 3, place.random);
    }

    // Up to a door.
    private static void Flight(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        // Used for both the stairs and the foot of the door, so the door stays on the top step.
        // The door's offset is turned by the yaw to keep it at the same end of the flight.
        const float height = 3.2f;
        place.mesh.Stairs(thing.place, thing.yaw, thing.halfWidth * 2, thing.halfDepth * 2, height);
        place.mesh.Door(thing.place + Vector3.Transform(new Vector3(0, height, thing.halfDepth - 0.1f), Projection.Euler(0, thing.yaw)), thing.yaw);
    }

    private static void Bucket(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        place.flat.Puddle(thing.place, place.random.Between(0.7f, 1.1f), 0x7FA6B4, place.random);
        place.mesh.Bucket(thing.place, place.random);
    }

    private static void Hedge(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        var (from, to) = EndsOf(thing);
        // Rounding up keeps neighbours at most 0.8 apart, so the hedge has no gaps: a half width
        // of 2 gives five balls, one of 2.1 gives six that stand 0.7 apart.
        var count = (int)MathF.Ceiling(thing.halfWidth * 2 / 0.8f);
        for (var i = 0; i < count; i++)
            place.mesh.Place(Vector3.Lerp(from, to, (i + 0.5f) / count) + new Vector3(0, 0.5f, 0), place.random.Next(360))
                .Paint(0x5F8A3C, place.random.Between(0.86f, 1.1f))
                .Ball(place.random.Between(0.55f, 0.68f), 8, 5, 0.95f);
    }

    private static void Stall(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        if (!style.isLate)
        {
            place.mesh.Stall(thing.place, thing.yaw, Dye(place, style), place.random);
            return;
        }

        place.mesh.Stall(thing.place, thing.yaw, Dye(place, style), place.random, otherStripe: 0x4B4470);
        // The light's offset is turned with the stall, so it keeps its spot on it whatever the
        // yaw.
        place.mesh.NightLight(thing.place + Vector3.Transform(new Vector3(1.1f, 1.05f, -0.55f), Projection.Euler(0, thing.yaw)));
    }

    private static void Tree(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        // Kept for the fruit as well, which has to fit the crown it hangs in.
        var size = place.random.Between(0.85f, 1.2f);
        place.mesh.Tree(thing.place, size, style.leaves[place.random.Next(style.leaves.Length)], place.random);
        if (style.fruit != 0)
            place.mesh.Fruit(thing.place, size, style.fruit, place.random);
    }

    private static void Hall(PlaceBuilder place, Thing thing, LocationStyle style) => place.mesh.Hall(thing.place, thing.yaw,
        new Vector3(thing.halfWidth * 2, 3.4f, thing.halfDepth * 2), style.brick, style.roof, place.random);

    /// <summary>
    /// The water runs between the thing's ends, as wide as its depth. Hot water also gets a vent
    /// every 7 from the first end on: a half width of 10 makes a stream of 20 with vents at 0, 7
    /// and 14. With no width the loop does not run, so nothing is divided by zero.
    /// </summary>
    private static void Stream(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        var (from, to) = EndsOf(thing);
        place.Stream(from, to, thing.halfDepth * 2, style.water);
        if (!style.isHot)
            return;

        const float gap = 7;
        for (var at = 0f; at < thing.halfWidth * 2; at += gap)
            place.AddVent(Vector3.Lerp(from, to, at / (thing.halfWidth * 2)), 1.2f);
    }

    private static void Canal(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        var (from, to) = EndsOf(thing);
        // Only kerbs are made here, for a width 0.5 less than the thing's depth: a half depth of 2
        // passes 3.5.
        place.Kerbs(from, to, thing.halfDepth * 2 - 0.5f);
    }

    private static void Grating(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        place.flat.Grating(thing.place, thing.yaw, thing.halfWidth);
        // This vent does not depend on isHot: a grating has one in every style.
        place.AddVent(thing.place, 0.9f);
    }

    private static void Fence(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        var (from, to) = EndsOf(thing);
        place.mesh.Fence(from, to, place.random);
    }

    private static void Line(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        var (from, to) = EndsOf(thing);
        place.mesh.ClothesLine(from, to, place.random);
    }

    /// <summary>
    /// Borrows the look of a prop, so the name must match one that PropModels has. The matrix only
    /// moves it.
    /// </summary>
    private static void Table(PlaceBuilder place, Thing thing, LocationStyle style) =>
        place.mesh.Add(Props.PropModels.Get("Building_home_decor_table").Assemble(), Matrix4x4.CreateTranslation(thing.place));

    private static void Fountain(PlaceBuilder place, Thing thing, LocationStyle style)
    {
        var mesh = place.mesh;
        // Points are radius and height. The basin's inner side slopes from 0.2 inside the rim at
        // height 0.5 to 0.25 at height 0.3, so at 0.36 it is 0.235 inside. The water begins at
        // 0.22, a little within the stone, which leaves no gap between them.
        mesh.Place(thing.place).Paint(Palette.Stone, 1.15f).Lathe(14, (thing.halfWidth, 0), (thing.halfWidth, 0.45f),
            (thing.halfWidth - 0.2f, 0.5f), (thing.halfWidth - 0.25f, 0.3f)).Paint(0x5FB0CC)
            .Lathe(14, (thing.halfWidth - 0.22f, 0.36f), (0, 0.38f));
        // Two pegs as tall as a house hold the water up.
        mesh.GreatPeg(thing.place, 45, 1.25f);
        // Place is called again because GreatPeg was given a place and a yaw of its own, and the
        // drops below are measured from the fountain's middle, unturned.
        mesh.Place(thing.place).Paint(0xF2F8F8, glow: 0.15f);
        // Steps of 2.2 radians, about 126 degrees, scatter seven drops around a circle of radius
        // 1.1 without two falling on one spot. Their sizes repeat as 0.1, 0.13 and 0.16. The
        // circle does not grow with the basin.
        for (var i = 0; i < 7; i++)
            mesh.Part(new Vector3(MathF.Sin(i * 2.2f) * 1.1f, 0.38f, MathF.Cos(i * 2.2f) * 1.1f)).Ball(0.1f + i % 3 * 0.03f, 5, 3, 0.6f);
    }

    /// <summary>
    /// The three crops are equally likely; the last case stands for 2, the only other number
    /// Next(3) gives.
    /// </summary>
    private static void Bed(PlaceBuilder place, Thing thing, LocationStyle style) =>
        place.mesh.VegetableBed(thing.place, thing.yaw, thing.halfWidth * 2, place.random.Next(3) switch { 0 => 0xE5812E, 1 => 0xC95A6A,
            _ => 0x8FBF4A }, place.random);
}
