/*
 * Fills a town with things that move by themselves once Add has run. Send turns a list of ground
 * points into a closed, rounded path and sets a walker or the cart going along it, while signs are
 * hung over those placed things whose ident is found in Goods. Strider reads back how far its
 * object really moved and feeds that to the animator, so legs keep up with whatever carries them.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Items;
using Game.Art.Locations;
using Game.Art.Places;
using Tarvex.Core;
using TarvexLib;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Scene;

namespace Game;

/// <summary>What moves in Pegtown: people on errands, the cart that fetches the washing, and signs in the wind.</summary>
internal static class Bustle
{
    /// <summary>
    /// Strider also uses this as the upper limit for the animation speed, so a faster pace here
    /// quickens the legs as well.
    /// </summary>
    private const float WalkingPace = 1.5f;
    private const float CartPace = 1.1f;

    // What hangs over a shop, by the ident of its counter.
    private static readonly Dictionary<string, string> Goods = new()
    {
        ["shop_weapon"] = "pistol_1", ["shop_clothes"] = "hat_01", ["shop_resource"] = "wood", ["shop_perk"] = "book_50", ["shop_heal"] = "medkit",
        ["shop_food"] = "pizza", ["antique"] = "antique_globe",
    };

    /// <summary>
    /// One full swing to both sides; it begins and ends at 0, so a repeat does not jerk.
    /// </summary>
    private static readonly Curve Swing = new(new(0, 0), new(0.25f, 1), new(0.5f, 0), new(0.75f, -1), new(1, 0));

    // Each way ends where it begins.
    private static readonly (MeshInfo look, Vector2[] way)[] Walkers =
    [
        (new(Gender.Female, 1, 2, 1, 2, 1, 3, 0, 3), [new(43.8f, 9.4f), new(43.6f, 20), new(45, 27), new(46.2f, 20), new(46, 9.4f)]),
        (new(Gender.Male, 2, 1, 2, 1, 0, 0, 0, 1), [new(80, 35), new(75.5f, 37.6f), new(66.5f, 37.6f), new(62, 35), new(66.5f, 32.4f), new(75.5f, 32.4f)]),
    ];

    private static readonly Vector2[] CartWay = [new(45, 30.4f), new(48.9f, 31.9f), new(49, 36.8f), new(45, 39.4f), new(41.2f, 37.4f), new(41.1f, 32.4f)];

    public static void Add(SceneObject town, Location location)
    {
        foreach (var (look, way) in Walkers)
            town.Send(BuildWalker(look), way, WalkingPace);
        town.Send(BuildCart(), CartWay, CartPace);
        foreach (var (ident, _, place, _) in location.placed)
        {
            if (Goods.TryGetValue(ident, out var goods))
                town.children.Add(BuildSign(place, goods));
        }
    }

    /// <summary>Lets somebody go round and round.</summary>
    private static void Send(this SceneObject town, SceneObject who, Vector2[] way, float pace)
    {
        var path = new PathMaker();
        town.children.Add(new SceneObject("Way") { parts = { path } });
        // The first point is added again at the end, because Round cuts the edges between
        // neighbours and would otherwise leave the way home out.
        foreach (var point in Round([.. way, way[0]]))
            path.AddPoint(new Vector3(point.X, 0, point.Y));
        who.Add(new PathWalker { pathMaker = path, speed = pace, shouldRotateToNextPoint = true });
        town.children.Add(who);
    }

    // Nobody turns on the spot, so corners are cut twice.
    private static List<Vector2> Round(List<Vector2> way)
    {
        // Each cut puts two points on every edge, at a quarter and at three quarters, and drops
        // the old corners. A way of 5 points comes in closed with 5 edges, becomes 10 points and a
        // closing one, then 20 and a closing one.
        for (var cuts = 0; cuts < 2; cuts++)
        {
            var rounder = new List<Vector2>();
            for (var i = 0; i + 1 < way.Count; i++)
            {
                rounder.Add(Vector2.Lerp(way[i], way[i + 1], 0.25f));
                rounder.Add(Vector2.Lerp(way[i], way[i + 1], 0.75f));
            }

            // Closes the ring again, for the next cut and for the finished path.
            rounder.Add(rounder[0]);
            way = rounder;
        }

        return way;
    }

    private static SceneObject BuildWalker(MeshInfo look)
    {
        var walker = CitizenTemplates.BuildPasserBy(look, out var animator);
        walker.Add(new Strider { animator = animator });
        return walker;
    }

    private static SceneObject BuildCart()
    {
        var mesh = new MeshBuilder();
        // The fixed seed gives the cart the same random draws each time it is built.
        mesh.Handcart(default, 0, Palette.Dyes, new Random(3));
        var cart = ThingTemplates.Show(mesh.Build());
        var pusher = BuildWalker(new MeshInfo(Gender.Male, 1, 2, 2, 2, 1, 3, 0, 1));
        // The pusher walks behind as a child of the cart. His local place never changes, but
        // Strider measures the world position, so he still takes steps.
        pusher.transform.localPosition = new Vector3(0, 0, -1.75f);
        return new SceneObject("Cart") { children = { cart, pusher } };
    }

    private static SceneObject BuildSign(Vector3 counter, string goods)
    {
        const float height = 4.5f;
        const float toFront = 1;

        var sign = ThingTemplates.Show(Town.BuildSign(ItemModels.Build(goods)));
        sign.transform.localPosition = counter + new Vector3(0, height, toFront);
        // The duration depends on where the counter stands, so that signs swing out of step: x =
        // 32 gives 2.6 + 2 * 0.17 = 2.94.
        sign.Add(new Mover
        {
            rotationType = Mover.RotationType.DirectSetAngle, rotationZAxis = new MoverParam(Swing, speedModif: 4), duration = 2.6f + counter.X % 5 * 0.17f,
        });
        return sign;
    }

    /// <summary>Plays the walking clip as fast as the object is moved.</summary>
    private sealed class Strider : Component
    {
        private static readonly int MoveSpeed = AnimatorValues.IdOf("MoveSpeed");

        private Vector3 _last;

        public required Animator animator { get; init; }

        protected override void OnLateUpdate()
        {
            // Without the check a frame of no length would divide by zero. In the first frame
            // _last is still the origin, which can look like a huge leap; the limit holds it to
            // the walking pace.
            if (Time.deltaTime > 0)
                animator.values[MoveSpeed] = MathF.Min(WalkingPace, Vector3.Distance(transform.position, _last) / Time.deltaTime);
            _last = transform.position;
        }
    }
}
