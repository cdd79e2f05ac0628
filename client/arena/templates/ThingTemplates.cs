/*
 * Builds scene objects from props, homes and meshes. Build does the common part: it shows the
 * body, adds the selection frame and, where the prop calls for them, an anchor for the tutorial
 * mark, doors and a painting. The builders for teleports, chests, mines and buildings call it
 * first and add their own views to the result. Homes and zones are put together without it, and
 * Show is the step from mesh to object that the rest shares.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Effects;
using Game.Art.Lights;
using Game.Art.Locations;
using Game.Art.Props;
using TarvexLib;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Physics;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Builds what stands and lies about: chests, buildings, painted walls, mines.</summary>
internal static class ThingTemplates
{
    /// <summary>The mark of the tutorial stands two metres above the ground, where it would stick in higher things.</summary>
    private const float HighestBelowMark = 1.8f;

    public static SceneObject Build(Prop prop)
    {
        var thing = Show(prop.body);
        thing.Add(FrameAround(prop.body));
        // Measured from the ground, not from the foot of the mesh, since the mark's height counts
        // from there as well.
        if (prop.body.bounds.max.Y > HighestBelowMark)
            AddMarkLink(thing, prop.body.bounds.max.Y);
        if (prop.leaves.Count > 0)
            AddDoors(thing, prop);
        if (prop.painting is not null)
        {
            // An object of its own, so that the view can handle the painting apart from the wall
            // behind it.
            var painting = Show(prop.painting);
            thing.children.Add(painting);
            thing.Add(new ArenaGraffityView { graffityView = painting });
            thing.Add(MinimapMark.Build(thing));
        }

        return thing;
    }

    public static SceneObject BuildTeleport(Prop prop)
    {
        var teleport = Build(prop);
        teleport.Add(MinimapMark.Build(teleport));
        return teleport;
    }

    public static SceneObject BuildChest(Prop prop)
    {
        var chest = Build(prop);
        chest.Add(new ArenaChestView());
        chest.Add(MinimapMark.Build(chest));
        chest.Add(BoxAround(prop.body));
        return chest;
    }

    public static SceneObject BuildMine(Prop prop)
    {
        // BuildZone puts the ZoneView on the object it returns, not on a child, so the lookup
        // below finds it.
        var (mine, zone) = (Build(prop), BuildZone());
        mine.children.Add(zone);
        mine.Add(new ArenaMineView { zoneView = zone.Get<ZoneView>()! });
        return mine;
    }

    public static SceneObject BuildBuilding(Prop prop)
    {
        var building = Build(prop);
        // Collected after Build, when the doors and the painting are already in place.
        building.Add(new BuildingView { meshRenderers = [.. building.FindMeshes()] });
        return building;
    }

    public static SceneObject BuildHome(HomeModel home)
    {
        // The newest room is kept apart from the body so that HomeView can get at its renderer
        // alone. Show gives every object a MeshRenderer, so that lookup finds one.
        var (body, newest, focus) = (Show(home.body), Show(home.newest), new SceneObject("Focus") { transform = { localPosition = home.focus } });
        // The ground's layer, so that the map shows it on slow machines, too.
        body.layer = newest.layer = RaycastExtension.GetLayer(Const.Layers.Ground);
        return new SceneObject
        {
            parts = { new HomeView { focusPoint = focus.transform, newRoom = [newest.Get<MeshRenderer>()!] } },
            children = { body, newest, focus },
        };
    }

    /// <summary>A ring on the ground with a radius of one metre.</summary>
    public static SceneObject BuildZone()
    {
        var ring = new SceneObject("Ring")
        {
            parts = { new SpriteRenderer { sprite = Marks.Zone, size = new Vector2(2), color = Rgba.Hex(0xFF6A3A) } },
            transform = { localPosition = new Vector3(0, MarkTemplates.AboveGround, 0), localEuler = new Vector3(90, 0, 0) },
        };
        // A level in between without a turn of its own: whatever is done to it leaves the ring's
        // tilt alone.
        var round = new SceneObject("Round") { children = { ring } };
        return new SceneObject("Zone") { parts = { new ZoneView { targetRound = round.transform } }, children = { round } };
    }

    public static SceneObject Show(MeshData mesh)
    {
        var thing = new SceneObject { parts = { new MeshRenderer { mesh = mesh } } };
        thing.AddLamps(Lamp.FindIn(mesh));
        return thing;
    }

    /// <summary>
    /// Takes the full size, unlike FrameAround, which works with half sizes.
    /// </summary>
    public static BoxShape BoxAround(MeshData mesh) =>
        new() { center = (mesh.bounds.min + mesh.bounds.max) / 2, size = mesh.bounds.max - mesh.bounds.min };

    /// <summary>The frame on the ground, a little larger than the thing, which would hide it otherwise.</summary>
    private static SelectorBounds FrameAround(MeshData mesh)
    {
        const float margin = 0.2f;

        var (min, max) = mesh.bounds;
        // The extent reaches from the middle to the edge, so the margin is added on each side. For
        // x from -1 to 3, the offset is 1 and the extent 2.2, which frames -1.2 to 3.2.
        return new()
        {
            offset = new Vector2(min.X + max.X, min.Z + max.Z) / 2,
            extent = new Vector2(max.X - min.X, max.Z - min.Z) / 2 + new Vector2(margin),
        };
    }

    /// <summary>
    /// With a top of 3, the anchor is at 2.2 and the mark at 3.2. At the limit of 1.8 they are at 1
    /// and 2, the same height as without an anchor, so the mark does not jump between things just
    /// below and just above it.
    /// </summary>
    private static void AddMarkLink(SceneObject thing, float top)
    {
        // The mark stands a metre above its anchor, and as near to this thing as to one that just fits below it.
        var anchor = new SceneObject("Mark") { transform = { localPosition = new Vector3(0, top - 0.8f, 0) } };
        thing.children.Add(anchor);
        thing.Add(new TutorMarkLink { anchor = anchor.transform });
    }

    private static void AddDoors(SceneObject thing, Prop prop)
    {
        var doors = new Transform[prop.leaves.Count];
        foreach (var (i, leaf) in prop.leaves.Index())
        {
            // The door hangs below a hinge because ArenaDoorView overwrites the door's own
            // rotation. The hinge keeps the place and direction of the closed leaf, and the door
            // turns from zero within it.
            var door = Show(leaf.mesh);
            var hinge = new SceneObject("Hinge") { children = { door } };
            // The scale of the leaf's matrix is dropped; place and rotation are all that the hinge
            // takes.
            Matrix4x4.Decompose(leaf.place, out _, out var rotation, out var place);
            (hinge.transform.localPosition, hinge.transform.localRotation) = (place, rotation);
            thing.children.Add(hinge);
            doors[i] = door.transform;
        }

        // Needs at least one leaf, which Build checks before the call. A single leaf, such as a
        // lid, leaves doorR null, and the view skips it. The order of the leaves decides which way
        // each turns.
        thing.Add(new ArenaDoorView { doorL = doors[0], doorR = doors.ElementAtOrDefault(1), angle = prop.openAngle });
    }
}
