/*
 * Builds the felted mobs from computed shapes. Build runs BuildBody twice with the same arguments,
 * for the surface and for the hull, gives both the weapon and joins them with a size. BuildBody
 * adds legs and arms first, then the trunk and head of the kind. State passes through the
 * BodyMesh: what is added goes to the bones chosen last. Locks, BuildFace and Tuft rely on the
 * choice of their caller, while BuildLeg, BuildArm and BuildEars make their own.
 */
using System.Numerics;
using Game.Art.Motion;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>
/// The names become part of the mob names in Characters. A new kind would fall into the last case
/// of the switches below and get the size, arm thickness and body of Big, but thin legs, because
/// BuildLeg asks for Big by name.
/// </summary>
public enum FeltedKind { Small, Middle, Big }

/// <summary>
/// Vavs that were out in the hot rain. Small ones shrank inside their clothes, middle ones matted into locks, and a big one is three
/// friends who share a body. Threads in the district's colour hang loose.
/// </summary>
public static class FeltedModel
{
    private const uint Dark = 0x5A5049;

    public static BodyModel Build(FeltedKind kind, uint accent, string? weapon = null)
    {
        var size = kind switch { FeltedKind.Small => 0.84f, FeltedKind.Middle => 1.05f, _ => 1.5f };
        var (surface, hull) = (BuildBody(kind, accent, isHull: false), BuildBody(kind, accent, isHull: true));
        // The scale is divided by the size because the size applies to the whole model, weapon
        // included. For Big, 1.1 / 1.5 is 0.733, and times 1.5 that is 1.1 again, so a small mob
        // and a big one hold a weapon of the same size.
        VavModel.Equip(surface, weapon, bag: null, 1.1f / size);
        VavModel.Equip(hull, weapon, bag: null, 1.1f / size);
        return new BodyModel(surface.Build(), hull.Build(), size, weapon is null ? WeaponStyle.Fists : Items.Weapons.StyleOf(weapon));
    }

    private static Vector3 Felt(float brightness) => Rgba.Hex(Palette.Felt).rgb * brightness;

    private static MeshAssembly BuildBody(FeltedKind kind, uint accent, bool isHull)
    {
        var body = new BodyMesh(isHull);
        foreach (var side in Sides.Both)
        {
            BuildLeg(body, kind, side);
            BuildArm(body, kind, accent, side);
        }

        switch (kind)
        {
            case FeltedKind.Small: BuildSmall(body, accent); break;
            case FeltedKind.Middle: BuildMiddle(body, accent); break;
            default: BuildBig(body, accent); break;
        }

        // Handed over before its final Build, so that Equip can still add to it.
        return new MeshAssembly().Add(body.mesh.Build());
    }

    /// <summary>
    /// A negative side is the left one, and it also mirrors x. The steps thigh + 1 and thigh + 2
    /// count on the bones of one leg following each other in Bone, from the hip down.
    /// </summary>
    private static void BuildLeg(BodyMesh body, FeltedKind kind, int side)
    {
        var thick = kind == FeltedKind.Big ? 1.25f : 1;
        var thigh = side < 0 ? Bone.LeftThigh : Bone.RightThigh;
        body.Bend(thigh, thigh + 1, 0.08f).Part(new Vector3(0.12f * thick * side, 0, 0)).Paint(Dark)
            .Lathe(6, (0.1f * thick, 0.1f), (0.1f * thick, 0.4f), (0.14f * thick, 0.74f));
        body.Hold(thigh + 2);
        body.Hard(mesh => mesh.Part(new Vector3(0.12f * thick * side, 0, 0.05f)).Stretch(thick, 1, 1.35f * thick)
            .Fleece(Felt(0.85f), 4, 0.1f, (0.13f, 0), (0.14f, 0.09f), (0, 0.18f)));
    }

    private static void BuildArm(BodyMesh body, FeltedKind kind, uint accent, int side)
    {
        var thick = kind switch { FeltedKind.Small => 0.95f, FeltedKind.Middle => 1.05f, _ => 1.4f };
        var x = side * (kind == FeltedKind.Big ? 0.36f : 0.27f);
        var arm = side < 0 ? Bone.LeftArm : Bone.RightArm;
        body.Bend(arm, arm + 1, 0.06f).Part(new Vector3(x, 0, 0)).Paint(Palette.Felt, 0.92f)
            .Lathe(6, (0.088f * thick, 0.86f), (0.085f * thick, 1.04f), (0.11f * thick, 1.22f), (0, 1.34f));
        body.Hold(arm + 2);
        body.mesh.Part(new Vector3(x, 0.76f, 0.01f)).Paint(Dark)
            .Lathe(6, (0, -0.13f * thick), (0.1f * thick, -0.05f), (0.09f * thick, 0.05f), (0.05f, 0.11f));
        body.Hold(arm + 1);
        body.Detail(mesh => mesh.Part(new Vector3(x, 0.92f, 0)).Paint(accent).Lathe(6, (0.1f * thick, -0.02f), (0.1f * thick, 0.02f))
            .LooseThread(new Vector3(side * 0.08f, 0, 0.05f), new Vector3(side * 0.2f, 0.02f, 0.1f),
                new Vector3(side * 0.22f, -0.18f, 0.12f),
                0.016f));
    }

    // A ball of felt in the jumper that once fitted.
    private static void BuildSmall(BodyMesh body, uint accent)
    {
        body.Trunk().Fleece(Felt(1), 5, 0.1f, (0.16f, 0.62f), (0.31f, 0.78f), (0.29f, 1), (0.24f, 1.14f));
        Locks(body, new Vector3(0, 0.8f, 0), 0.27f, 10, 0.22f);
        // Locks has moved the placement to its own centre, so the jumper goes back to the origin
        // first. It still follows the trunk, since no other bone was held in between.
        body.mesh.Place(default).Paint(accent, 0.82f).Lathe(9, (0.285f, 1), (0.295f, 1.07f), (0.24f, 1.24f), (0.14f, 1.34f));
        body.Hold(Bone.Head).Part(new Vector3(0, 1.3f, 0))
            .Fleece(Felt(1.06f), 6, 0.1f, (0.16f, -0.03f), (0.32f, 0.1f), (0.31f, 0.26f), (0.17f, 0.4f), (0, 0.43f));
        BuildFace(body, new Vector3(0, 1.5f, 0), 0.285f, 1.2f, 0);
        BuildEars(body, accent, new Vector3(0, 1.58f, 0), 0.27f, 1);
        Tuft(body, accent, new Vector3(0.03f, 1.7f, 0), 1);
    }

    // Locks hang from head and shoulders, and nobody combs them.
    private static void BuildMiddle(BodyMesh body, uint accent)
    {
        body.Trunk().Fleece(Felt(0.95f), 5, 0.12f, (0.22f, 0.6f), (0.3f, 0.76f), (0.27f, 1), (0.29f, 1.18f), (0.14f, 1.36f));
        Locks(body, new Vector3(0, 0.86f, 0), 0.26f, 11, 0.3f);
        Locks(body, new Vector3(0, 1.28f, 0), 0.22f, 9, 0.26f);
        body.Detail(mesh => mesh.Place(default).Paint(accent).Part(new Vector3(0, 0.96f, 0), 0, 0, 26)
            .Lathe(9, (0.3f, -0.03f), (0.3f, 0.03f))
            .Part(new Vector3(0, 1, 0), 0, 0, -22).Paint(accent, 0.75f).Lathe(9, (0.3f, -0.02f), (0.3f, 0.02f)));
        body.Hold(Bone.Head).Part(new Vector3(0, 1.36f, 0)).Fleece(Felt(1.05f), 6, 0.1f, (0.15f, -0.03f), (0.25f, 0.1f),
            (0.24f, 0.28f), (0, 0.42f));
        body.Hard(mesh =>
        {
            mesh.Place(default);
            // Nine locks from 62 to 298 degrees, with 0 at the front, leave the face free. Their
            // lengths go 0.47, 0.52, 0.57 and start again, while tilt and shade alternate.
            for (var i = 0; i < 9; i++)
                mesh.Part(new Vector3(0, 1.7f, 0), 0, 62 + i * 29.5f).Turn(i % 2 == 0 ? 148 : 134)
                    .Paint(Palette.Felt, i % 2 == 0 ? 0.8f : 1.15f)
                    .Lathe(3, (0.06f, 0.02f), (0.085f, 0.24f), (0, 0.47f + i % 3 * 0.05f));
        });
        BuildFace(body, new Vector3(0, 1.54f, 0), 0.235f, 1.05f, 9);
        BuildEars(body, accent, new Vector3(0, 1.64f, 0), 0.2f, 1.1f);
        Tuft(body, accent, new Vector3(-0.04f, 1.76f, 0), 1);
    }

    // "We hit him? We greet him." All three still wear the jumper, as far as it goes.
    private static void BuildBig(BodyMesh body, uint accent)
    {
        body.Trunk().Stretch(1.2f, 1, 0.95f)
            .Fleece(Felt(0.94f), 7, 0.1f, (0.22f, 0.56f), (0.36f, 0.72f), (0.37f, 0.94f), (0.34f, 1.16f), (0.2f, 1.34f), (0, 1.38f));
        // This has to come before Locks, because it uses the placement and stretch that the trunk
        // has just set.
        body.mesh.Paint(accent, 0.7f).Lathe(10, (0.365f, 0.94f), (0.375f, 1), (0.365f, 1.14f), (0.33f, 1.22f));
        Locks(body, new Vector3(0, 0.82f, 0), 0.36f, 12, 0.26f);
        Locks(body, new Vector3(0, 1.3f, 0), 0.31f, 8, 0.2f);
        // Sewn together, in a hurry.
        body.Detail(mesh =>
        {
            mesh.Place(default).Paint(Palette.Linen).Part(new Vector3(0.05f, 0.96f, 0.385f), -6, 0, 8);
            for (var i = 0; i < 6; i++)
                mesh.Ribbon(0.026f, new Vector3(-0.05f, i * 0.08f - 0.2f, 0.01f), new Vector3(0.05f, i * 0.08f - 0.17f, 0.01f));
            // The seam is a ribbon 0.5 wide but only 0.016 long, which makes a thin upright strip.
            // At 0.006 it lies behind the stitches, which are at 0.01.
            mesh.Ribbon(0.5f, new Vector3(-0.008f, 0, 0.006f), new Vector3(0.008f, 0, 0.006f));
        });
        // The three heads share one bone and so nod together. The roll of x * -50 leans the outer
        // two away from the middle, by 14.5 and -15 degrees, and x * 40 slants their brows by
        // about 12.
        foreach (var (x, y, z, size, brightness) in (ReadOnlySpan<(float, float, float, float, float)>)
            [(0, 1.54f, 0.03f, 1, 1.1f), (-0.29f, 1.39f, 0.08f, 0.82f, 1), (0.3f, 1.43f, 0.03f, 0.88f, 0.9f)])
        {
            body.Hold(Bone.Head).Part(new Vector3(x, y, z), 0, 0, x * -50)
                .Fleece(Felt(brightness), 5, 0.1f, (0.13f * size, -0.17f * size), (0.22f * size, -0.04f), (0.2f * size, 0.1f * size),
                    (0, 0.2f * size));
            BuildFace(body, new Vector3(x, y, z), 0.2f * size, 0.86f * size, x * 40);
            Tuft(body, accent, new Vector3(x, y + 0.16f * size, z), 0.6f);
        }

        BuildEars(body, accent, new Vector3(0, 1.62f, 0), 0.17f, 0.8f);
    }

    // Matted wool hangs in locks; they tell felt from stone.
    private static void Locks(BodyMesh body, Vector3 center, float width, int count, float length) => body.Detail(mesh =>
    {
        for (var i = 0; i < count; i++)
        {
            // The half step keeps a lock from hanging exactly in front: 10 locks stand at 18, 54
            // and so on up to 342 degrees. The later turn of 158 lets them hang 22 degrees off the
            // vertical.
            var yaw = (i + 0.5f) * 360 / count;
            mesh.Place(center).Part(Vector3.Transform(new Vector3(0, 0, width), Projection.Euler(0, yaw)), 0, yaw).Turn(158)
                .Paint(Palette.Felt, (i % 3) switch { 0 => 1.2f, 1 => 0.78f, _ => 0.98f })
                .Lathe(3, (0, -0.05f), (0.08f, length * 0.4f), (0, length * (1 + i % 2 * 0.25f)));
        }
    });

    // What is left of the socks.
    private static void BuildEars(BodyMesh body, uint accent, Vector3 place, float width, float size)
    {
        body.Hold(Bone.Head);
        foreach (var side in Sides.Both)
        {
            var (from, toe) = (place + new Vector3(side * width, 0.04f, 0), place + new Vector3(side * (width + 0.16f * size),
                -0.02f * size, 0));
            body.mesh.Paint(Palette.Felt, 0.85f).Tube(from, toe, 0.05f * size, 0.07f * size, 4)
                .Paint(accent, 0.85f).Tube(toe, toe + new Vector3(side * 0.05f, -0.08f, 0) * size, 0.075f * size, 0.02f, 4);
        }
    }

    // Pale eyes under one heavy brow, seen from above.
    private static void BuildFace(BodyMesh body, Vector3 center, float radius, float size, float lean) => body.Detail(mesh =>
    {
        const float tilt = -30;
        foreach (var side in Sides.Both)
        {
            // Dividing by the radius keeps the distance between the eyes, measured along the
            // surface, in step with size alone. At size 1 and radius 0.26 the angle is 21 degrees;
            // a small mob gets 21 * 1.2 * 0.26 / 0.285, about 23. The radius must not be zero.
            var yaw = side * 21 * size * 0.26f / radius;
            Look(yaw, 0).Paint(0xF3E7B8, glow: 0.25f).Disc(0.07f * size, 0.07f * size, 7);
            // Pupil and brow lie 0.014 and 0.02 further out than the eye, as flat shapes at one
            // depth would flicker through each other.
            Look(yaw * 0.86f, 0.014f).Paint(Palette.Ink).Disc(0.03f * size, 0.038f * size, 6);
            Look(yaw, 0.02f).Turn(0, 0, side * 17 + lean).Paint(Dark, 0.75f)
                .Ribbon(0.05f * size, new Vector3(-0.085f, 0.064f, 0) * size, new Vector3(0.085f, 0.064f, 0) * size);
        }

        mesh.Place(center).Turn(tilt + 27).Paint(Palette.Ink).Ribbon(0.024f * size,
            new Vector3(-0.07f * size, -0.018f, radius * 0.97f), new Vector3(0, 0.01f, radius * 1.03f),
                new Vector3(0.07f * size, -0.018f, radius * 0.97f));

        // Starts from the centre at each call, so the turn of one shape does not carry over to the
        // next.
        MeshBuilder Look(float yaw, float height) =>
            mesh.Place(center).Part(Vector3.Transform(new Vector3(0, 0, radius + height), Projection.Euler(tilt, yaw))).Turn(tilt, yaw);
    });

    private static void Tuft(BodyMesh body, uint accent, Vector3 place, float size) => body.Detail(mesh =>
    {
        mesh.Place(default).Part(place).Paint(accent);
        // Each thread rises and then droops: at size 1 the first goes from x 0.048 over 0.16, at
        // height 0.16, to 0.304 at height 0.06. The roots keep their spread at other sizes; only
        // the rest is scaled.
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(0.16f, 0.05f), (-0.12f, 0.1f), (-0.03f, -0.17f)])
            mesh.LooseThread(new Vector3(x * 0.3f, -0.03f, z * 0.3f), new Vector3(x, 0.16f, z) * size,
                new Vector3(x * 1.9f, 0.06f, z * 1.9f) * size,
                0.02f);
    });
}
